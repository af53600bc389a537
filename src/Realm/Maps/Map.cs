using System.Numerics;

namespace Realm;

/// <summary>A scene as its file in <c>content/maps</c> describes it.</summary>
public sealed class Map
{
    /// <summary>Where players arrive; every map has it.</summary>
    public const string Gate = "Gate";

    readonly (Vector2 Middle, Vector2 Half)[] halls;

    /// <summary>A map with nothing but a gate.</summary>
    public Map(string scene) : this(scene, Definition.Empty) => Places[Gate] = default;

    internal Map(string scene, Definition sheet)
    {
        Scene = scene;
        Sheet = sheet;
        var places = sheet.Part("places");
        foreach (var name in places.Keys) Places[name] = places.Place(name);
        var ramparts = sheet.Part("land").Parts("walls").Select(static wall => wall.Points("through"));
        Walls = new([.. ramparts, .. sheet.Parts("halls").SelectMany(Partition)]);
        Sanctuaries = new(this);
        halls = [.. sheet.Parts("halls").Select(hall => (PlaceOf(hall).OnGround, hall.Point("size") / 2))];
    }

    public string Scene { get; }

    /// <summary>The number by which the client knows the scene.</summary>
    public int Id => Sheet.Id;

    /// <summary>The whole file, from which each feature reads its own lists: "people", "spawns", "portals", "zones".</summary>
    public Definition Sheet { get; }

    /// <summary>Whether there are only private copies of it.</summary>
    public bool IsPrivate => Sheet.Flag("private");

    public Dictionary<string, Place> Places { get; } = new(StringComparer.OrdinalIgnoreCase);

    public Walls Walls { get; }
    public Sanctuaries Sanctuaries { get; }

    /// <summary>The place where an entry of any file puts something: <c>"at": "Market", "offset": [2, 0, 1]</c>.</summary>
    public Place PlaceOf(Definition entry) => Places.TryGetValue(entry.Text("at", Gate), out var place)
        ? place + entry.Place("offset")
        : throw entry.Fault($"is at \"{entry.Text("at")}\", which is no place of {Scene}");

    /// <summary>Whether somebody of that girth stands free of the outer walls of halls. Those of other maps are known to clients only.</summary>
    public bool HasRoom(Place place, float girth) => halls.Length == 0 || Array.Exists(halls, hall =>
        MathF.Abs(place.X - hall.Middle.X) <= hall.Half.X - girth && MathF.Abs(place.Z - hall.Middle.Y) <= hall.Half.Y - girth);

    /// <summary>The wall on both sides of the arch that leads north out of a hall. No straight way between two creatures meets another.</summary>
    Vector2[][] Partition(Definition hall)
    {
        const float HalfArch = 3.4f, HalfThick = 1;
        if (!hall.Flag("opensNorth")) return [];
        var size = hall.Point("size");
        var arch = PlaceOf(hall).OnGround + new Vector2(0, size.Y / 2 + HalfThick);
        return [.. ((float[])[-1, 1]).Select(side => (Vector2[])[arch + new Vector2(side * HalfArch, 0), arch + new Vector2(side * size.X, 0)])];
    }

    internal static IEnumerable<Map> ReadAll(string folder, DefinitionBook book)
    {
        var sheets = Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal).Select(Path.GetFileNameWithoutExtension)
            .ToDictionary(static scene => scene!, scene => book.Read(Path.Combine(folder, $"{scene}.json"), $"maps/{scene}"));
        foreach (var (scene, sheet) in sheets)
        {
            var map = new Map(scene, sheet.Has("like") ? sheet.Over(ModelOf(sheet)) : sheet);
            yield return map.Places.ContainsKey(Gate) ? map : throw map.Sheet.Fault($"has no place \"{Gate}\"");
        }

        Definition ModelOf(Definition sheet) =>
            sheets.GetValueOrDefault(sheet.Text("like")) ?? throw sheet.Fault($"is like \"{sheet.Text("like")}\", which is no map");
    }
}
