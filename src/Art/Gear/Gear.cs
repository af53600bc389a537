namespace Diya.Art;

/// <summary>
/// Makes weapons and wear on demand: "Gear/Sword" is a template whose grip lies at its origin, with the blade along +Y and its edges along X, so that it fits any hand.
/// Hats sit on the top of the head, wings hang from the middle of the back.
/// </summary>
public static class Gear
{
    delegate void Smith(Shape shape);

    static readonly Dictionary<string, Smith> smiths = new(StringComparer.OrdinalIgnoreCase)
    {
        ["Sword"] = Weapons.Sword, ["GreatSword"] = Weapons.GreatSword, ["Dagger"] = Weapons.Dagger, ["Axe"] = Weapons.Axe, ["Spear"] = Weapons.Spear, ["Staff"] = Weapons.Staff,
        ["Mace"] = Weapons.Mace, ["Pickaxe"] = Weapons.Pickaxe, ["Bow"] = Weapons.Bow, ["Shield"] = Weapons.Shield, ["Hat"] = static shape => Cloths.Turban(shape, Detail.Near), ["Wings"] = Weapons.Wings, ["Lantern"] = Lanterns.Lantern,
        ["Helm"] = Harness.Helm, ["MoonSabre"] = Weapons.MoonSabre, ["EmberBlade"] = Weapons.EmberBlade, ["SerpentFang"] = Weapons.SerpentFang,
    };

    static readonly Dictionary<(string Name, bool Close), (Mesh Mesh, Matter[] Matters)> made = [];

    public static IEnumerable<string> All => smiths.Keys;

    [OnLoad(LoadPhase.Reset, -500)]
    static void Reset()
    {
        made.Clear();
        Resources.AddMaker<Template>("Gear/", path => path[(path.IndexOf('/') + 1)..] is var name && smiths.ContainsKey(name) ? new(name, root => Build(root, name)) : null);
    }

    static void Build(SceneObject root, string name)
    {
        var cut = Cut(name, close: false);
        root.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Materials) = (cut.Mesh, Surfaces.For(cut.Matters)));
        root.Add<GearOnStage>(gear => gear.Gear = name);
        if (name == "Lantern") Lanterns.Light(root);
    }

    internal static (Mesh Mesh, Matter[] Matters) Cut(string name, bool close)
    {
        if (made.TryGetValue((name, close), out var cut)) return cut;
        var shape = new Shape { Fine = close ? 2 : 1 };
        smiths[name](shape);
        return made[(name, close)] = (shape.ToMesh(name), shape.Matters);
    }
}
