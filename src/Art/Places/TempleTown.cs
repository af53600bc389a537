namespace Diya.Art;

/// <summary>
/// The temple town on the lake. A causeway of stone, 8 metres wide, runs along +Z from a landing to the stairs of the great temple; the
/// town lies behind on its quays, and to the left a pavilion stands in the water. The way lies at height 0, the lake at <see
/// cref="LakeLevel"/>.
/// </summary>
public static class TempleTown
{
    public const float LakeLevel = -0.55f;

    /// <summary>All that stands there, for someone who raises the town piece by piece. Each is added to the town's own object.</summary>
    public static IEnumerable<Action<SceneObject>> Pieces => [Air, .. Quarters(byTheShore: false), Views];

    [Template("Places/TempleTown")]
    static void Build(SceneObject town)
    {
        foreach (var piece in Pieces) piece(town);
    }

    /// <summary>For a map that brings its own lake and air, and a shore at the causeway's start.</summary>
    [Template("Places/TempleTownByTheShore")]
    static void BuildByTheShore(SceneObject town)
    {
        foreach (var piece in Quarters(byTheShore: true)) piece(town);
    }

    static Action<SceneObject>[] Quarters(bool byTheShore) =>
    [
        town => Put(town, "Great temple", new(0, 0, Causeway.End + GreatTemple.Wide), 0, GreatTemple.Build),
        town => Causeway.Build(town.Child("Causeway"), byTheShore),
        // The pavilion looks to the open lake.
        town => Put(town, "Pavilion", new(-29, 0, 20), -66, Pavilion.Build),
        town => Put(town, "Left quarter", new(-46, 0, 74), -16,
            quarter => Shore.Quarter(quarter, 23, 3, (14, 9, 2.7f, 13), (5, 22, 3.3f, 17), (-14, 20, 2.2f, 10))),
        town => Put(town, "Right quarter", new(48, 0, 76), 16,
            quarter => Shore.Quarter(quarter, 23, 12, (-14, 9, 2.6f, 12), (-3, 23, 3.5f, 18), (13, 12, 2.3f, 11))),
        town => Put(town, "Far quarter", new(0, 0, 118), 0, quarter => Shore.Quarter(quarter, 30, 7, (-15, 12, 2.6f, 13), (17, 20, 3, 15))),
        town => Light(town, byTheShore),
        town => Put(town, "Embers", new(0, 0, 14), 0, static place => place.Add<Embers>()),
        town => Put(town, "Embers at the landing", new(0, 0, -24), 0, static place => place.Add<Embers>(embers => embers.Radius = 13)),
        town => Furnish(town, byTheShore),
    ];

    /// <summary>Water as far as one can see.</summary>
    internal static Rect OpenLake => new(-450, -450, 900, 900);

    static void Air(SceneObject town) =>
        TownAir.Surround(town, OpenLake).LetItRain(Rect.FromEdges(-Causeway.HalfWidth, Causeway.Start, Causeway.HalfWidth, Causeway.End));

    internal static void Put(SceneObject town, string name, Vector3 at, float turn, Action<SceneObject> build)
    {
        var thing = new SceneObject(name, town);
        thing.SetLocalPlace(at, Quaternion.About(Vector3.Up, turn));
        build(thing);
    }

    /// <summary>Whether there is water at a point along the causeway.</summary>
    static bool IsAfloat(float z, bool byTheShore) => !byTheShore || z > Causeway.Start + 8;

    static void Light(SceneObject town, bool byTheShore)
    {
        for (var i = 0; i < 5; i++)
            foreach (var side in (float[])[-1, 1])
                Put(town, $"Lamp {i} {(side < 0 ? "left" : "right")}",
                    new(side * (Causeway.HalfWidth - 0.34f), 0.26f, Causeway.Start + 3 + i * 12.5f), 0, lamp => Lamps.Standing(lamp));
        Vector2[] floating = [new(9, 4), new(13, 16), new(7.5f, 26), new(-9, 9), new(-12, 24), new(17, 30),
            new(11, 38), new(-8, 37), new(-7, -19), new(6, -22), new(-12, -26), new(11, -17)];
        for (var i = 0; i < floating.Length; i++)
            if (IsAfloat(floating[i].Y, byTheShore))
                Put(town, $"Floating lamp {i}", new(floating[i].X, LakeLevel + 0.02f, floating[i].Y), 0, Lamps.Floating);
    }

    static void Furnish(SceneObject town, bool byTheShore)
    {
        (float X, float Z, float Turn, bool Lit)[] boats = [(6.2f, 17.6f, 4, true), (8.9f, 6.2f, 62, false),
            (-8.4f, -10.5f, 104, false), (-17, 41, 118, true), (21, 23, 74, true), (24, 62, 20, false), (-24, 64, -12, false)];
        for (var i = 0; i < boats.Length; i++)
            if (IsAfloat(boats[i].Z, byTheShore))
                Put(town, $"Boat {i}", new(boats[i].X, LakeLevel, boats[i].Z), boats[i].Turn, boat => Boats.Moor(boat, boats[i].Lit));
        foreach (var side in (float[])[-1, 1])
        {
            var name = side < 0 ? "left" : "right";
            Put(town, $"Banner {name}", new(side * 3.3f, 0, 41.2f), side < 0 ? 180 : 0, Banners.Raise);
            Put(town, $"Upper banner {name}", new(side * 5.2f, GreatTemple.SecondFloor, 49.2f), side < 0 ? 180 : 0, Banners.Raise);
        }
    }

    /// <summary>Where the login looks from.</summary>
    static void Views(SceneObject town)
    {
        Put(town, "View from the lake", new(0, 1.5f, -47), 0, place =>
            place.Add<Vista>(view =>
            {
                view.Subject = new(0, 13, 60);
                view.At = new(0.42f, 0.52f);
                view.FieldOfView = 34;
            }));
    }
}
