/*
 * Builds the templates of fruit trees and of single picked fruit from a table keyed by kind. Tree
 * and Picked are the ways in, and both give null for a key that the table lacks. Tree makes its
 * meshes first and shares them among the copies. Bear sets out the crop and hands each fruit to
 * Ripen, which calls the kind's own drawing method, shades the result and adds the stalk.
 */
namespace Diya.Art;

/// <summary>The four fruit trees, 4 high, with a child "Fruit" that bears and a child "Leaf" that does not; and their fruit.</summary>
static class FruitTrees
{
    /// <summary>They are modelled at the size they have in the world, which is twice their template's.</summary>
    const float Height = 8, Shrunk = 0.5f;
    const int Fruits = 30;
    /// <summary>In metres. From farther away a fruit is a few pixels wide.</summary>
    const float Near = 16;

    static readonly Colour shadedSide = new(0.34f, 0.24f, 0.36f), sunnySide = new(1.05f, 1.25f, 1), stalk = Colour.Parse("#4A3A22");
    static readonly Vector3 toTheSun = new Vector3(0.35f, 1, -0.3f).Normalised;

    sealed record Kind(int Seed, float Spread, string Shade, string Leaves, string Skin, Action<Shape, Vector3, float> Fruit, bool HasStalks = true);

    static readonly Dictionary<string, Kind> kinds = new()
    {
        ["apple"] = new(11, Spread: 3.3f, "#24481F", "#6CA83E", "#F03A2A", Apple),
        ["pear"] = new(12, Spread: 2.6f, "#23443A", "#5C9C78", "#F4E868", Pear),
        ["cherry"] = new(13, Spread: 3.5f, "#6A4460", "#F8D4DC", "#E01838", Cherries),
        ["plum"] = new(14, Spread: 3f, "#3C3020", "#A8A04C", "#9048F0", Plum),
    };

    public static Template? Tree(string key)
    {
        if (!kinds.TryGetValue(key, out var kind)) return null;
        var tree = Trees.Broad(key, kind.Seed, Height, kind.Spread, Colour.Parse(kind.Shade), Colour.Parse(kind.Leaves)).MakeMeshes()[0];
        var crop = MiningArt.Model("Crop", shape => Bear(shape, kind));
        var foliage = Foliage();
        // Bear rolls no dice, so this crop has its fruit at the same places and sizes as the near
        // one, and only the drawing method and the stalks differ.
        var distantCrop = MiningArt.Model("Distant crop", shape => Bear(shape, kind with { Fruit = FromAfar, HasStalks = false }));
        return new(key, root =>
        {
            // Both children show the one mesh, and 8 high at a scale of 0.5 makes the 4 of the
            // template. The crops hang under Fruit and so take the same scale.
            foreach (var name in (string[])["Fruit", "Leaf"])
                new SceneObject(name, root) { LocalScale = Vector3.One * Shrunk }.Show(tree, foliage);
            var fruit = root.Child("Fruit");
            var skin = Resources.Load<Material>("Mining/Living");
            var (near, far) = (fruit.Child("Crop"), fruit.Child("Distant crop"));
            near.Show(crop, skin);
            far.Show(distantCrop, skin);
            fruit.Add<FormByDistance>(detail => detail.Forms = [(Near, near), (float.MaxValue, far)]);
            root.Child("Leaf").Active = false;
            root.Add<GivesWayAsPlant>(way => (way.Form, way.Size) = (fruit, tree.Bounds));
        });
    }

    public static Template? Picked(string key)
    {
        if (!kinds.TryGetValue(key, out var kind)) return null;
        var mesh = MiningArt.Model(key, shape =>
        {
            // A hanging fruit is 0.135 to 0.171 in the mesh and half that in the template, so 0.07
            // is about the size it had on the tree.
            Ripen(shape, kind, Vector3.Zero, 0.07f);
            Herbs.Leaf(shape, Vector3.Up * 0.07f, new(0.08f, 0.04f, 0), 0.025f, Colour.Parse(kind.Shade), Colour.Parse("#6CA83E"));
        });
        return new(key, root => root.Show(mesh, Resources.Load<Material>("Mining/Living")));
    }

    /// <summary>On the outside of the crown and mostly on its lower half, where somebody on the ground sees them.</summary>
    static void Bear(Shape shape, Kind kind)
    {
        const float GoldenTurn = 0.381966f;
        var middle = Vector3.Up * (Height * 0.68f);
        var reach = new Vector3(kind.Spread * 0.87f, Height * 0.26f, kind.Spread * 0.87f);
        for (var i = 0; i < Fruits; i++)
        {
            // Runs from 0.4775 for the first fruit to -0.8275 for the last, so 19 of the 30 hang
            // below the middle of the crown, and the square root below never gets a negative
            // number.
            var up = 0.5f - 1.35f * (i + 0.5f) / Fruits;
            var outwards = Greenery.Heading(i * GoldenTurn) * MathF.Sqrt(1 - up * up) + Vector3.Up * up;
            Ripen(shape, kind, middle + Vector3.Scale(outwards, reach), size: 0.135f + 0.012f * (i * 7 % 4));
        }
    }

    /// <summary>Fruit glows a little so as to be seen at night, and would look flat without a shade of its own.</summary>
    static void Ripen(Shape shape, Kind kind, Vector3 at, float size)
    {
        // The tint starts from this corner, so fruit already in the shape keeps its shade. The
        // stalk is added after the tint and stays plain.
        var first = shape.Corners.Count;
        kind.Fruit(shape.Paint(Colour.Parse(kind.Skin)), at, size);
        // A corner one size towards the sun gives 1, one level with the centre 0.5 and one
        // opposite 0. The clamp is for shapes that reach beyond their size, as the pear does with
        // its top at 1.3.
        shape.Tint(first, place => Colour.Lerp(shadedSide, sunnySide, Maths.Clamp01(0.5f + 0.5f * Vector3.Dot(place - at, toTheSun) / size)));
        if (kind.HasStalks) shape.Paint(stalk).Tube(3, 1, (at + Vector3.Up * (0.5f * size), 0.09f * size), (at + new Vector3(0.2f, 1.7f, 0) * size, 0.06f * size));
    }

    static Material Foliage()
    {
        var material = new Material("Lit") { Name = "Orchard leaves", MainTexture = Resources.Load<Texture>("Plants/Spray") };
        material.SetKeyword("_ALPHATEST_ON", true);
        material.Set("_Cutoff", 0.45f);
        material.Set("_Cull", 0);
        return material;
    }

    static void FromAfar(Shape shape, Vector3 at, float size) => shape.Ball(at, Vector3.One * size, 5, 2);

    static void Apple(Shape shape, Vector3 at, float size) => shape.Ball(at, new(size, size * 0.92f, size), 9, 5);
    static void Plum(Shape shape, Vector3 at, float size) => shape.Ball(at, new(size * 0.85f, size * 1.1f, size * 0.85f), 7, 4);

    static void Pear(Shape shape, Vector3 at, float size) =>
        shape.Lathe(at, 7, (-size, 0), (-0.5f * size, 0.95f * size), (0.5f * size, 0.5f * size), (1.3f * size, 0));

    static void Cherries(Shape shape, Vector3 at, float size)
    {
        foreach (var hand in (float[])[-1, 1])
            shape.Ball(at + new Vector3(hand, 0.3f * hand, 0) * (0.62f * size), Vector3.One * (0.66f * size), 6, 3);
    }
}
