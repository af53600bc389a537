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
        ["Mace"] = Weapons.Mace, ["Pickaxe"] = Weapons.Pickaxe, ["Bow"] = Weapons.Bow, ["Shield"] = Weapons.Shield, ["Hat"] = Weapons.Turban, ["Wings"] = Weapons.Wings,
    };

    static readonly Dictionary<string, (Mesh Mesh, Matter[] Matters)> made = [];

    public static IEnumerable<string> All => smiths.Keys;

    [OnLoad(LoadPhase.Reset, -500)]
    static void Reset()
    {
        made.Clear();
        Resources.AddMaker<Template>("Gear/", path => path[(path.IndexOf('/') + 1)..] is var name && smiths.ContainsKey(name) ? new(name, root => Build(root, name)) : null);
    }

    static void Build(SceneObject root, string name)
    {
        if (!made.TryGetValue(name, out var cut))
        {
            var shape = new Shape();
            smiths[name](shape);
            made[name] = cut = (shape.ToMesh(name), shape.Matters);
        }
        root.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Materials) = (cut.Mesh, Surfaces.For(cut.Matters)));
    }
}
