namespace Diya.Art;

/// <summary>
/// Makes what the libraries of mining and gathering name: "Mining/Rock/3", "Mining/Ore/3/5", "Mining/Herb/tulsi". Each mesh is made when
/// its template is asked for, so that a library spreads the work over frames and no copy has to wait for it.
/// </summary>
static class MiningArt
{
    const string Folder = "Mining/";

    [OnLoad(StartStep.GameParts)]
    static void Register()
    {
        Resources.AddMaker(Folder, static path => TemplateAt(path.Split('/')));
        Resources.AddMaker(Folder, static path => MaterialAt(path.Split('/')));
        Resources.AddMaker(Folder + "Streaks", static _ => Ores.Streaks());
    }

    static Template? TemplateAt(string[] path) => path switch
    {
        [_, "Rock", var shape] when Numbered(shape) is { } number => OreRocks.Whole(number),
        [_, "Pieces", var shape] when Numbered(shape) is { } number => OreRocks.Broken(number),
        [_, "Gem", var palette] when Numbered(palette) is { } number => Ores.Gem(number),
        [_, "Herb", var key] => Herbs.Growing(key),
        [_, "Bunch", var key] => Herbs.Picked(key),
        [_, "Tree", var key] => FruitTrees.Tree(key),
        [_, "Fruit", var key] => FruitTrees.Picked(key),
        _ => null,
    };

    static Material? MaterialAt(string[] path) => path switch
    {
        [_, "Ore", var shape, var palette] when (Numbered(shape), Numbered(palette)) is ({ } rock, { } colour) => Ores.Ore(rock, colour),
        [_, "Shard"] => Ores.Crystal("Shard", Lights.Gold),
        [_, "Stone"] => Ores.VeinStone(),
        [_, "Living"] => Herbs.Living(),
        _ => null,
    };

    /// <summary>Shapes and palettes are written 1 to 6, and counted from 0.</summary>
    static int? Numbered(string text) => text is [>= '1' and <= '6' and var digit] ? digit - '1' : null;

    public static void Show(this SceneObject place, Mesh mesh, Material? material) =>
        place.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material) = (mesh, material));

    public static Mesh Model(string name, Action<Shape> build)
    {
        var shape = new Shape { Allowed = [Matter.Dull] };
        build(shape);
        return shape.ToMesh(name);
    }

    /// <summary>A flat face that looks away from a point, with the picture laid on from the side that it faces most.</summary>
    public static void Facet(this Shape shape, Vector3 inside, Vector3 a, Vector3 b, Vector3 c, float metresOfPicture = 0)
    {
        var normal = Vector3.Cross(b - a, c - a).Normalised;
        if (Vector3.Dot(normal, a - inside) < 0) normal = -normal;
        shape.Triangle(Corner(a), Corner(b), Corner(c));

        int Corner(Vector3 place) => shape.Add(place, normal, metresOfPicture == 0 ? default : Laid(place) / metresOfPicture);

        Vector2 Laid(Vector3 place) =>
            MathF.Abs(normal.Y) > 0.75f ? new(place.X, place.Z)
            : MathF.Abs(normal.X) > MathF.Abs(normal.Z) ? new(place.Z, place.Y)
            : new(place.X, place.Y);
    }

    /// <summary>A five-sided crystal from its foot to its point. <paramref name="paint"/> gets how light each face is.</summary>
    public static void Prism(this Shape shape, Vector3 foot, Vector3 tip, float radius, Action<float> paint)
    {
        const int Sides = 5;
        ReadOnlySpan<float> lights = [1, 0.66f, 0.88f, 0.56f, 0.78f];
        var turn = Quaternion.FromTo(Vector3.Up, (tip - foot).Normalised);
        var shoulder = Vector3.Lerp(tip, foot, MathF.Min(0.4f, 1.5f * radius / (tip - foot).Length));
        var middle = Vector3.Lerp(foot, shoulder, 0.5f);
        for (var side = 0; side < Sides; side++)
        {
            Vector3 one = turn * Greenery.Heading((float)side / Sides) * radius, next = turn * Greenery.Heading((side + 1f) / Sides) * radius;
            paint(lights[side] * 0.8f);
            shape.Facet(middle, foot + one * 0.75f, foot + next * 0.75f, shoulder + one);
            paint(lights[side]);
            shape.Facet(middle, foot + next * 0.75f, shoulder + next, shoulder + one);
            paint(lights[side] * 0.5f + 0.75f);
            shape.Facet(middle, shoulder + one, shoulder + next, tip);
        }
    }
}
