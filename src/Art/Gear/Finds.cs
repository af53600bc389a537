/*
 * Makes the templates of things lying on the ground. Register looks up what follows the prefix in
 * makers, and Mould runs the modelling method found there and wraps its mesh in a template. The
 * modelling methods paint first and then draw, mostly with Lathe, whose pairs are a height and the
 * radius there. Ground level is height 0, so profiles must not start below it unless a matrix
 * lifts them.
 */
namespace Diya.Art;

/// <summary>Small things as they are found on the ground, a little larger than life: "Finds/Potion" stands on its origin.</summary>
static class Finds
{
    const string Prefix = "Finds/";

    static readonly Colour leather = Colour.Parse("#A06A3C"), gold = Colour.Parse("#E9BE6A"), steel = Colour.Parse("#C9D3DE"),
        stone = Colour.Parse("#77747C"), leaf = Colour.Parse("#6DB35C"), paper = Colour.Parse("#E6CFA0"), garnet = Colour.Parse("#8E2630");

    /// <summary>
    /// Names must match in upper and lower case, unlike those of Gear; an unknown one yields no
    /// template. The colours are read only when a maker runs.
    /// </summary>
    static readonly Dictionary<string, Action<Shape>> makers = new()
    {
        ["Pouch"] = Pouch, ["Potion"] = Potion, ["Ore"] = static shape => Ore(shape, steel, crystals: 3), ["RichOre"] = static shape => Ore(shape, gold, crystals: 6), ["Ingot"] = Ingots, ["Herb"] = Herb, ["Gem"] = Gem, ["Jewel"] = Ring,
        ["Armor"] = static shape => Roll(shape, garnet, gold, 0.11f), ["Hide"] = static shape => Roll(shape, leather, paper, 0.09f),
        ["Plans"] = static shape => Roll(shape, paper, garnet, 0.05f),
        ["FewCoins"] = static shape => Coins(shape, 2), ["Coins"] = static shape => Coins(shape, 4), ["Hoard"] = static shape => Coins(shape, 7),
    };

    [OnLoad(StartStep.GameParts)]
    static void Register() =>
        Resources.AddMaker<Template>(Prefix, static path => makers.TryGetValue(path[Prefix.Length..], out var make) ? Mould(path, make) : null);

    /// <summary>
    /// Models at once rather than for each object, so that objects built from this template share
    /// one mesh. Matters is read after make, when it lists what was painted, one for each part of
    /// the mesh.
    /// </summary>
    static Template Mould(string name, Action<Shape> make)
    {
        var shape = new Shape();
        make(shape);
        var mesh = shape.ToMesh(name);
        var matters = shape.Matters;
        return new(name, root => root.Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = mesh;
            renderer.Materials = Surfaces.For(matters);
        }));
    }

    /// <summary>Stacks of coins, the highest in the middle.</summary>
    static void Coins(Shape shape, int stacks)
    {
        const float Radius = 0.07f, Thick = 0.028f;
        for (var stack = 0; stack < stacks; stack++)
        {
            // The first stack stands in the middle, the others one coin's width away, turned 137
            // degrees further each time.
            var foot = stack == 0 ? Vector3.Zero : Quaternion.About(Vector3.Up, stack * 137) * Vector3.Forward * (2 * Radius);
            // Outer stacks hold one to three coins, the middle one more than there are stacks: for
            // 4 stacks that is 5, 2, 3 and 1.
            var coins = stack == 0 ? stacks + 1 : 1 + stack % 3;
            for (var coin = 0; coin < coins; coin++)
            {
                // Every other coin is shifted and darker, so that the layers can be told apart.
                var at = foot + new Vector3(coin % 2 * 0.012f, coin * Thick, 0);
                shape.Paint(coin % 2 == 0 ? gold : Colour.Lerp(gold, leather, 0.35f), Matter.Metal)
                    .Lathe(at, 8, (0, Radius), (Thick, Radius), (Thick, 0));
            }
        }
    }

    static void Pouch(Shape shape)
    {
        // The last point lies below the lip, which makes the mouth of the pouch dip inwards. The
        // golden cord sits around the narrowest place, at 0.245; move both together.
        shape.Paint(leather)
            .Lathe(Vector3.Zero, 9, (0, 0.07f), (0.04f, 0.135f), (0.12f, 0.15f), (0.2f, 0.1f), (0.245f, 0.04f), (0.32f, 0.085f), (0.3f, 0));
        shape.Paint(gold, Matter.Metal).Lathe(Vector3.Zero, 9, (0.228f, 0.05f), (0.245f, 0.062f), (0.262f, 0.05f));
    }

    static void Potion(Shape shape)
    {
        // Where the liquid ends, at height 0.16 and radius 0.095, the glass begins; the cork
        // follows at 0.3. Changing one end alone opens a gap.
        shape.Paint(new Colour(0.85f, 0.12f, 0.14f), Matter.Bright)
            .Lathe(Vector3.Zero, 9, (0, 0.05f), (0.04f, 0.1f), (0.11f, 0.115f), (0.16f, 0.095f));
        shape.Paint(steel, Matter.Bright).Lathe(Vector3.Zero, 9, (0.16f, 0.095f), (0.21f, 0.035f), (0.28f, 0.032f), (0.29f, 0.048f), (0.3f, 0.03f));
        shape.Paint(leather).Lathe(Vector3.Zero, 6, (0.3f, 0.028f), (0.345f, 0.034f), (0.35f, 0));
    }

    static void Ore(Shape shape, Colour metal, int crystals)
    {
        shape.Paint(stone).Lathe(Vector3.Zero, 5, (0, 0.13f), (0.08f, 0.17f), (0.16f, 0.1f), (0.18f, 0));
        shape.Paint(metal, Matter.Metal);
        // Take uses the first so many, at most these six. The first three already stand around the
        // stone, and the rest fill the gaps between them. They start at 0.08, inside the stone,
        // which hides their open feet.
        foreach (var (turn, length) in new[] { (0, 0.32f), (130, 0.25f), (240, 0.22f), (65, 0.29f), (185, 0.3f), (300, 0.27f) }.Take(crystals))
            shape.Lathe(Matrix.From(Vector3.Zero, Quaternion.FromAngles(28, turn, 0), Vector3.One), 4,
                (0.08f, 0.06f), (length - 0.05f, 0.045f), (length, 0));
    }

    static void Ingots(Shape shape)
    {
        shape.Paint(steel, Matter.Metal);
        foreach (var at in new Vector3[] { new(0, 0, -0.07f), new(0, 0, 0.07f), new(0, 0.07f, 0) })
        {
            // The turn by 45 degrees comes before the stretch, so that the flat sides face along
            // the axes and the bar grows longer along X. The other way round it would lie askew.
            // The third bar rests at 0.07, the height of the two below.
            var bar = Matrix.From(at, Quaternion.Identity, new(2.4f, 1, 1)) * Matrix.From(Vector3.Zero, Quaternion.FromAngles(0, 45, 0), Vector3.One);
            shape.Lathe(bar, 4, (0, 0.09f), (0.07f, 0.068f), (0.07f, 0));
        }
    }

    static void Herb(Shape shape)
    {
        const int Leaves = 6;
        shape.Paint(leaf);
        for (var n = 0; n < Leaves; n++)
        {
            var (x, z) = MathF.SinCos(n * MathF.Tau / Leaves);
            shape.Tube(4, 0.3f, (Vector3.Zero, 0.01f), (new(x * 0.08f, 0.13f, z * 0.08f), 0.045f), (new(x * 0.21f, 0.17f, z * 0.21f), 0));
        }
        shape.Tube(3, 1, (Vector3.Zero, 0.01f), (new(0, 0.26f, 0), 0.008f));
        // Starts just under the top of the stem, at 0.26, so that the blossom does not float.
        shape.Paint(new Colour(1.6f, 1.2f, 0.5f), Matter.Glowing).Lathe(Vector3.Zero, 5, (0.25f, 0), (0.29f, 0.04f), (0.36f, 0));
    }

    static void Gem(Shape shape) =>
        shape.Paint(new Colour(0.75f, 0.6f, 1), Matter.Bright).Lathe(Vector3.Zero, 6, (0.02f, 0), (0.17f, 0.12f), (0.23f, 0.07f), (0.23f, 0));

    static void Ring(Shape shape)
    {
        const int Links = 12;
        // One point more than there are links: the last repeats the first and closes the band. The
        // first is the top, at height 0.11 + 0.09 = 0.2, where the stone is set.
        var band = Enumerable.Range(0, Links + 1).Select(static n => MathF.SinCos(n * MathF.Tau / Links));
        shape.Paint(gold, Matter.Metal).Tube(5, 1, [.. band.Select(static at => (new Vector3(at.Sin * 0.09f, 0.11f + at.Cos * 0.09f, 0), 0.018f))]);
        shape.Paint(new Colour(0.4f, 0.7f, 1), Matter.Glowing).Lathe(Vector3.Zero, 5, (0.2f, 0.015f), (0.24f, 0.042f), (0.27f, 0));
    }

    /// <summary>Something rolled up and tied twice, lying on its side.</summary>
    static void Roll(Shape shape, Colour cloth, Colour cord, float radius)
    {
        // Lays the lathe's upright axis on its side and lifts it by the radius, so that the cloth
        // touches the ground.
        var lying = Matrix.From(new(0, radius, 0), Quaternion.FromAngles(0, 25, 90), Vector3.One);
        shape.Paint(cloth)
            .Lathe(lying, 8, (-0.19f, 0), (-0.21f, radius * 0.8f), (-0.18f, radius), (0.18f, radius), (0.21f, radius * 0.8f), (0.19f, 0));
        shape.Paint(cord);
        // The cords begin and end at the cloth's own radius, so they must stay on its straight
        // part, between -0.18 and 0.18.
        foreach (var at in new[] { -0.1f, 0.1f }) shape.Lathe(lying, 8, (at - 0.018f, radius), (at, radius + 0.014f), (at + 0.018f, radius));
    }
}
