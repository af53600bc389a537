using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Diya.Art;

namespace Qel;

/// <summary>A scene as its file in <c>content/maps</c> describes it. The realm reads the same file, so what is listed here is there.</summary>
public sealed partial class MapDescription
{
    const string Folder = "maps";
    /// <summary>How far the floor of a gate reaches, and what else stands on the ground; in metres.</summary>
    const float GateFloor = 3.7f, Foot = 0.9f;

    static readonly Dictionary<string, MapDescription?> known = new(StringComparer.OrdinalIgnoreCase);

    [JsonIgnore] public string Scene = "";
    /// <summary>All that its file says, with what it takes over from another map.</summary>
    [JsonIgnore] public string Source = "";
    /// <summary>The number of its public instance.</summary>
    public int Id;
    public string Name = "";
    /// <summary>The corner of its square with the least X and Z, at the height of its ground.</summary>
    public Vector3 Origin;
    /// <summary>The length of the square's sides in metres: a multiple of 38.4, which is 32 cells of 1.2.</summary>
    public float Side;

    public Dictionary<string, Vector3> Places = [];
    public Inhabitant[] People = [], Spawns = [];
    public Landmark[] Landmarks = [];
    public Portal[] Portals = [];
    public Token[] Tokens = [];
    public Altar[] Altars = [];
    /// <summary>Things that the realm puts there to be used. Only their places matter here.</summary>
    public Usable[] Fixtures = [], Objects = [];
    public Sign[] Signs = [];
    public CavernSite[] Caverns = [];
    public Zone[] Zones = [];
    public PvpGround[] Pvp = [];
    /// <summary>Where riders are set down.</summary>
    public Patch[] Footways = [];
    /// <summary>Where players do not fight one another.</summary>
    public Patch[] Truces = [];
    /// <summary>Where nobody can own land.</summary>
    public Patch[] Commons = [];
    /// <summary>Journeys are planned cell by cell and over several frames, not on the walk mesh.</summary>
    public bool WalksOnGrid;
    public Playlists Music = new();

    /// <summary>Null for one below the ground, and for a scene that is put together by hand.</summary>
    public LandPlan? Land;
    public LandPalette Palette = new();
    /// <summary>The plan of a map below the ground, in place of land.</summary>
    public HallPlan[] Halls = [];
    public HallLook Look = new();
    /// <summary>Its own touch, beside other maps of the same layout: more buildings, and plants in place of the land's own.</summary>
    public LandPlan.Building[] Dressing = [];
    public LandPlan.Growth[]? Growths;
    /// <summary>Its scene is fetched, as "Scenes/" and its name in one of the downloads.</summary>
    public bool IsDownloaded;

    /// <summary>The names of all scenes that have a file.</summary>
    public static IEnumerable<string> SceneNames => Resources.FilesBelow(Folder).Select(static path => path[(Folder.Length + 1)..]);

    public static IEnumerable<MapDescription> All => SceneNames.Select(Of).OfType<MapDescription>();

    /// <summary>Null for a scene without a file, and after one line in the log for one whose file is broken.</summary>
    public static MapDescription? Of(string scene)
    {
        if (known.TryGetValue(scene, out var map)) return map;
        try
        {
            map = Read(scene);
        }
        catch (Exception fault) when (fault is JsonException or InvalidDataException or InvalidOperationException)
        {
            Log.Error($"{Folder}/{scene}.json: {fault.Message}");
        }
        return known[scene] = map;
    }

    static MapDescription? Read(string scene)
    {
        if (Parse(scene) is not { } sheet) return null;
        if (sheet["like"]?.GetValue<string>() is { } like)
            foreach (var (key, value) in Parse(like) ?? throw new InvalidDataException($"It is like \"{like}\", which is no map."))
                if (!sheet.ContainsKey(key)) sheet[key] = value?.DeepClone();
        var map = sheet.Deserialize<MapDescription>(Json.Options)!;
        map.Scene = scene;
        map.Source = sheet.ToJsonString();
        map.Locate();
        return map;
    }

    static JsonObject? Parse(string scene) => Resources.Load<string>($"{Folder}/{scene}") is { } text ? Json.Read<JsonObject>(text) : null;

    void Locate()
    {
        Places = new(Places, StringComparer.OrdinalIgnoreCase);
        if (Land is not null) (Land.Buildings, Land.Growths) = ([.. Land.Buildings, .. Dressing], Growths ?? Land.Growths);
        IEnumerable<Site> sites =
        [
            .. People, .. Spawns, .. Landmarks, .. Portals, .. Tokens, .. Signs, .. Caverns, .. Zones, .. Pvp, .. Footways, .. Truces, .. Commons,
            .. Altars, .. Fixtures, .. Objects, .. Halls, .. Dressing, .. Land?.Sites ?? [],
        ];
        foreach (var site in sites)
            site.Position = Places.TryGetValue(site.At, out var place)
                ? place + site.Offset
                : throw new InvalidDataException($"There is no place \"{site.At}\".");
        Land?.Clearings = [.. Portals.Select(static gate => Clear(gate, GateFloor)), .. Tokens.Select(static urn => Clear(urn, Foot)),
            .. Fixtures.Concat(Objects).Select(static thing => Clear(thing, thing.Model == "Objects/Arch" ? GateFloor : Foot))];

        static Patch Clear(Site site, float radius) => new() { Position = site.Position, Radius = radius };
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset() => known.Clear();
}
