using static Diya.Art.TempleTown;

namespace Diya.Art;

/// <summary>
/// Where the souls of players wait: a row of cusped arches on a terrace in the lake, with a lotus of stone before each.
/// All arches open along +Z, where the moon stands, so it is behind the head of whoever is looked at from the front.
/// </summary>
public static class HallOfSouls
{
    /// <summary>The bays on each side of the great arch in the middle.</summary>
    const int BaysASide = 3;
    /// <summary>Where the arches stand, and where the terrace ends before and behind them, along Z.</summary>
    const float ArchAt = 1.5f, Front = -2.1f, Back = 2.6f;
    /// <summary>The lotus is made narrower than the pavilion's, and a little lower.</summary>
    static readonly Vector3 lotusSize = new(0.44f, 0.8f, 0.44f);

    static readonly Colour stone = new(0.62f, 0.47f, 0.42f);
    static readonly CuspedArch great = new(HalfOpening: 1.4f, Spring: 2.9f, HalfWall: 1.95f, Top: 5.35f, HalfThickness: 0.3f);
    static readonly CuspedArch lesser = new(HalfOpening: 0.9f, Spring: 2.15f, HalfWall: 1.25f, Top: 3.8f, HalfThickness: 0.22f);

    /// <summary>The layer of those who get the light of a stage.</summary>
    public const int SoulLayer = Layers.Targetable;

    public static Vector3 TowardsTheMoon => Quaternion.FromAngles(-6.5f, 0, 0) * Vector3.Forward;

    /// <summary>The top of the lotus under the great arch.</summary>
    public static Vector3 Forge => new(0, LotusStone.Height * lotusSize.Y, 0);

    /// <summary>The tops of the other lotuses: first the one left of the middle, then on to the right and round again.</summary>
    public static IEnumerable<Vector3> Pedestals =>
        from bay in (int[])[-1, 1, 2, 3, -3, -2]
        select Forge with { X = Math.Sign(bay) * (great.HalfWall + (2 * Math.Abs(bay) - 1) * lesser.HalfWall) };

    /// <summary>The place of a single figure: under the great arch, with the moon behind it.</summary>
    public static SceneObject AddSpawnPoint(SceneObject owner)
    {
        var place = owner.Child("Spawn Point");
        place.Layer = SoulLayer;
        place.SetPlace(Forge, Quaternion.About(Vector3.Up, 180));
        return place;
    }

    [Template("Stages/HallOfSouls")]
    static void Build(SceneObject hall)
    {
        var air = TownAir.Surround(hall, OpenLake);
        air.StillMoon = TowardsTheMoon;
        air.MoonSize = 0.088f;
        air.HillHeight = 0.04f;
        Put(hall, "Great arch", Vector3.Zero, 0, static bay => RaiseBay(bay, great));
        foreach (var (index, pedestal) in Pedestals.Index())
        {
            var x = pedestal.X;
            Put(hall, $"Arch {index}", new(x, 0, 0), 0, static bay => RaiseBay(bay, lesser));
            Put(hall, $"Lamp {index}", new(x - MathF.CopySign(lesser.HalfWall, x), 0, 0.55f), 0, RaiseLamp);
        }
        foreach (var side in (float[])[-1, 1])
            Put(hall, $"End {side}", new(side * (great.HalfWall + 2 * BaysASide * lesser.HalfWall), 0, 0), 0, end => RaiseEnd(end, side));
        LightTheSouls(hall);
        Furnish(hall);
    }

    /// <summary>The flame over the great lotus, which burns while nobody stands there.</summary>
    [Template("Stages/SoulFlame")]
    static void BuildSoulFlame(SceneObject flame)
    {
        var fire = flame.Child("Fire");
        fire.LocalPosition = new(0, 0.45f, 0);
        fire.Add<Flame>(tongue => tongue.Height = 1.1f);
        fire.Add<Glow>(glow => (glow.Radius, glow.Intensity) = (2.6f, 0.6f));
        fire.Add<Light>(light =>
        {
            light.Colour = new(1, 0.7f, 0.36f);
            light.Intensity = 1.6f;
            light.Range = 3.5f;
        });
        flame.Child("Sparks").Add<Embers>(sparks => sparks.Radius = 0.45f);
    }

    /// <summary>Each bay is a thing of its own, so that each is lit by the lamps that stand next to it.</summary>
    static void RaiseBay(SceneObject bay, CuspedArch arch)
    {
        var half = arch.HalfWall;
        Works.Raise(bay, stone, (0, works =>
        {
            Terrace(works, -half, half);
            arch.Build(works.Walls, ArchAt);
            arch.Line(works.Gilt, ArchAt, 0.045f);
            foreach (var x in (float[])[-half, half]) Pillar(works, new(x, 0, ArchAt - arch.HalfThickness), arch.Top);
            Crown(works, arch);
        }));
        var lotus = bay.Child("Lotus");
        lotus.LocalScale = lotusSize;
        Works.Raise(lotus, stone, (0, LotusStone.Lotus));
    }

    static void Terrace(Works works, float left, float right)
    {
        works.Terrace(new(left, LakeLevel - 1, Front), new(right, 0, Back));
        works.Floor.Steps(new((left + right) / 2, -0.72f, Front - 1.05f), right - left, rise: 0.18f, depth: 0.35f, count: 3);
    }

    static void Pillar(Works works, Vector3 foot, float top) => works.Walls.Pillar(foot, 8,
        (0, 0.27f), (0.25f, 0.27f), (0.32f, 0.18f), (0.54f * top, 0.17f), (0.56f * top, 0.23f), (0.59f * top, 0.17f),
        (top - 0.35f, 0.17f), (top - 0.2f, 0.26f), (top, 0.28f));

    /// <summary>A carved band between two ledges, and a kiosk on top.</summary>
    static void Crown(Works works, CuspedArch arch)
    {
        var (half, top) = (arch.HalfWall, arch.Top);
        works.Walls.Block(new(-half, top, ArchAt - 0.6f), new(half, top + 0.14f, ArchAt + 0.6f), bottom: true);
        works.Carved.Block(new(-half, top + 0.14f, ArchAt - 0.34f), new(half, top + 0.62f, ArchAt + 0.34f));
        works.Walls.Block(new(-half, top + 0.62f, ArchAt - 0.48f), new(half, top + 0.74f, ArchAt + 0.48f), bottom: true);
        works.Kiosk(new(0, top + 0.74f, ArchAt), width: 0.3f * half, height: 0.72f * half);
    }

    static void RaiseEnd(SceneObject end, float side)
    {
        Works.Raise(end, stone, (0, works => Terrace(works, MathF.Min(0, side * 1.4f), MathF.Max(0, side * 1.4f))));
        Put(end, "Lamp", new(0, 0, 0.55f), 0, RaiseLamp);
    }

    static void RaiseLamp(SceneObject lamp)
    {
        lamp.LocalScale = Vector3.One * 0.68f;
        Lamps.Standing(lamp);
        // It ends before the bay after the next, which has no room for a fifth lamp.
        var light = lamp.GetInChildren<Light>(inactive: true)!;
        light.Range = 4.9f;
        light.Intensity = 1.7f;
        lamp.GetInChildren<Glow>(inactive: true)!.Radius = 1.1f;
        lamp.GetInChildren<Flame>(inactive: true)!.Height = 0.36f;
    }

    /// <summary>The lamps stand behind them, so they get a warm light from the front that nothing else has.</summary>
    static void LightTheSouls(SceneObject hall)
    {
        var key = hall.Child("Key light");
        key.LocalRotation = Quaternion.FromAngles(22, 14, 0);
        key.Add<Light>(light =>
        {
            light.Shape = LightShape.Sun;
            light.Mask = Layers.Mask(SoulLayer);
            light.Colour = new(1, 0.86f, 0.7f);
            light.Intensity = 0.95f;
        });
    }

    static void Furnish(SceneObject hall)
    {
        Put(hall, "Left shore", new(-52, 0, 78), -24, static shore =>
            Shore.Quarter(shore, 23, 3, (12, 9, 3.4f, 22), (0, 20, 4.4f, 31), (-14, 14, 3, 19)));
        Put(hall, "Right shore", new(54, 0, 76), 24, static shore =>
            Shore.Quarter(shore, 23, 12, (-12, 9, 3.2f, 21), (1, 20, 4.8f, 34), (14, 12, 3, 20)));
        Vector2[] afloat = [new(-11, -14), new(-12.5f, -6), new(11, -7), new(-9, 12), new(6.5f, 16), new(14, 9)];
        foreach (var (index, at) in afloat.Index()) Put(hall, $"Floating lamp {index}", new(at.X, LakeLevel + 0.02f, at.Y), 0, Lamps.Floating);
        Put(hall, "Embers", Vector3.Zero, 0, static place => place.Add<Embers>(embers => embers.Radius = 12));
    }
}
