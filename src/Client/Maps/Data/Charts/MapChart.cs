using Diya.Art;

namespace Qel;

/// <summary>The map of the scene, as the minimap and the wayfinder draw it. All of it follows from the map's description.</summary>
public sealed class MapChart : Component
{
    /// <summary>The last one: whoever comes back to a map soon finds its picture again. Each takes 20 MB.</summary>
    static (string Scene, Texture Picture)? painted;

    public MapDescription? map;
    public Landscape? land;

    /// <summary>Null in a scene that is on no map.</summary>
    public static MapChart? Current { get => field.Live(); private set; }

    public OndaraMapCoords Coords { get; } = new();
    public OndaraMapPoiSet PoiSet { get; } = new();
    public OndaraDirectory Directory { get; } = new();

    /// <summary>The name of the map that the player is on, else that of the scene.</summary>
    public static string DisplayName =>
        Current?.Coords.mapDisplayName is { } name && !string.IsNullOrWhiteSpace(name) ? name : Scenes.Active.Name;

    protected override void OnCreated()
    {
        if (map is null) return;
        Current = this;
        Coords.mapDisplayName = map.Name;
        Coords.worldOrigin = map.Origin;
        Coords.worldSize = map.Side;
        PoiSet.pois =
        [
            .. map.Portals.Select(static portal => new OndaraMapPoiSet.Poi(portal.Name, OndaraMarkerKind.Portal, portal.Position)),
            .. map.Landmarks.Select(static mark => new OndaraMapPoiSet.Poi(mark.Name, OndaraMarkerKind.Quest, mark.Position, mark.IsMinor)),
        ];
        Directory.mapName = map.Scene;
        Directory.entries = [.. Entries(map.People, OndaraFindKind.Npc), .. Entries(map.Spawns, OndaraFindKind.Mob)];
    }

    /// <summary>Begins only here, since the buildings have to stand.</summary>
    protected override void OnStarted()
    {
        if (map is null) return;
        var known = painted is { } last && last.Scene == map.Scene ? last.Picture.Live() : null;
        if (known is null && Clock.SteppedBy is null && land?.Paint is not null) _ = PaintBesideTheFrame(map, new(land));
        else if ((known ?? Paint(map)) is { } picture) Show(map, picture);
    }

    void Show(MapDescription map, Texture picture)
    {
        Coords.mapImage = picture;
        // A closed window would keep what it showed last until somebody opens it again.
        if (painted is { } last && last.Picture != picture) last.Picture.Destroy();
        painted = (map.Scene, picture);
    }

    /// <summary>Paints the map beside the frame. It takes a quarter of a second, and nobody looks at it before the loading screen has gone.</summary>
    async Task PaintBesideTheFrame(MapDescription map, MapPicture picture)
    {
        var finished = await Task.Run(picture.Paint);
        if (this.Exists()) Show(map, finished);
        else finished.Destroy();
    }

    Texture? Paint(MapDescription map) =>
        land?.Paint is not null ? new MapPicture(land).Paint()
        : Engine.Options.Screen == ScreenKind.None ? null
        : map.Halls.Length > 0 ? HallPicture.Of(map.Halls, map.Origin, map.Side)
        : map.Caverns.Length > 0 ? Caverns.Picture(map.Caverns, map.Origin, map.Side)
        : null;

    /// <summary>One name can stand for creatures of several levels, of which a player looks for one.</summary>
    static IEnumerable<OndaraDirectory.Entry> Entries(MapDescription.Inhabitant[] inhabitants, OndaraFindKind kind) =>
        inhabitants.GroupBy(static one => (one.Name, one.Level)).Select(kin => new OndaraDirectory.Entry
        {
            name = kin.Key.Name,
            kind = kind,
            positions = [.. kin.Select(static one => one.Position)],
            note = kin.First().Note,
            level = kin.Key.Level,
        });

    [OnLoad(StartStep.GameParts)]
    static void Reset() => painted = null;
}
