namespace Diya.Art;

/// <summary>
/// Makes weapons and wear on demand: "Gear/Sword" is a template whose grip lies at its origin, with the blade along +Y and its edges along
/// X, so that it fits any hand. Hats sit on the top of the head, wings hang from the middle of the back.
/// </summary>
public static class Gear
{
    const int CrowdTriangles = 110, FarTriangles = 50;

    delegate void Smith(Shape shape);

    static readonly Dictionary<string, Smith> smiths = new(StringComparer.OrdinalIgnoreCase)
    {
        ["Sword"] = Weapons.Sword, ["GreatSword"] = Weapons.GreatSword, ["Dagger"] = Weapons.Dagger, ["Axe"] = Weapons.Axe,
        ["Spear"] = Weapons.Spear, ["Staff"] = Weapons.Staff,
        ["Mace"] = Weapons.Mace, ["Pickaxe"] = Weapons.Pickaxe, ["Bow"] = Weapons.Bow, ["Shield"] = Weapons.Shield,
        ["Hat"] = static shape => Cloths.Turban(shape, Detail.Near), ["Wings"] = Weapons.Wings, ["Lantern"] = Lanterns.Lantern,
        ["Helm"] = Harness.Helm, ["MoonSabre"] = Weapons.MoonSabre, ["EmberBlade"] = Weapons.EmberBlade, ["SerpentFang"] = Weapons.SerpentFang,
        ["AmberSting"] = Weapons.AmberSting, ["LotusGuard"] = Weapons.LotusGuard, ["Rainbow"] = Weapons.Rainbow,
        ["SwiftPickaxe"] = Weapons.SwiftPickaxe, ["LuckyPickaxe"] = Weapons.LuckyPickaxe, ["Broom"] = Brooms.Broom,
    };

    static readonly Dictionary<(string Name, Detail Detail), (Mesh Mesh, Matter[] Matters)> made = [];

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        made.Clear();
        Resources.AddMaker<Template>("Gear/", path =>
            path[(path.IndexOf('/') + 1)..] is var name && smiths.ContainsKey(name) ? new(name, root => Build(root, name)) : null);
    }

    static void Build(SceneObject root, string name)
    {
        var cut = Cut(name, Detail.Near);
        root.Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = cut.Mesh;
            renderer.Materials = Surfaces.For(cut.Matters);
        });
        root.Add<GearDetail>(gear => gear.Gear = name);
        if (name == "Lantern") Lanterns.Light(root);
        else if (cut.Matters.AsSpan().IndexOf(Matter.Glowing) is >= 0 and var part) Halo(root, cut.Mesh, part);
    }

    /// <summary>The air shines around what glows. Along a blade it takes several lights, one beside the other.</summary>
    static void Halo(SceneObject root, Mesh mesh, int part)
    {
        var corners = mesh.TrianglesOf(part).ToArray();
        Vector3 min = corners.Select(corner => mesh.Positions[corner]).Aggregate(Vector3.Min),
            max = corners.Select(corner => mesh.Positions[corner]).Aggregate(Vector3.Max);
        var colour = mesh.Colours[corners[0]];
        var size = max - min;
        var wide = MathF.Max(size.X, size.Z);
        var many = Math.Clamp((int)(size.Y / (wide * 1.6f)), 1, 5);
        // A single small lamp lights the air much farther than the edge of a blade does.
        var (reach, strength) = many == 1 ? (4.5f, 0.6f) : (3, 0.3f);
        var halo = root.Child(GearDetail.Halo);
        for (var i = 0; i < many; i++)
        {
            var light = halo.Child($"Light {i}");
            light.LocalPosition = Vector3.Scale(min + max, new(0.5f, 0, 0.5f)) + Vector3.Up * Maths.Lerp(min.Y, max.Y, (i + 0.5f) / many);
            light.Add<Glow>(glow => (glow.Colour, glow.Radius, glow.Intensity) = (colour * (1 / MathF.Max(1, colour.R)), wide * reach, strength));
        }
    }

    /// <summary>All details of one piece of gear have the same parts, so they share its materials.</summary>
    internal static (Mesh Mesh, Matter[] Matters) Cut(string name, Detail detail)
    {
        if (made.TryGetValue((name, detail), out var cut)) return cut;
        if (detail == Detail.Near) return made[(name, detail)] = Forge(name, new());
        var (near, matters) = Cut(name, Detail.Near);
        return made[(name, detail)] = detail == Detail.Close
            ? Forge(name, new() { Fine = 2, Allowed = matters })
            : (near.Thin(detail == Detail.Crowd ? CrowdTriangles : FarTriangles), matters);
    }

    static (Mesh Mesh, Matter[] Matters) Forge(string name, Shape shape)
    {
        smiths[name](shape);
        return (shape.ToMesh(name), shape.Matters);
    }
}
