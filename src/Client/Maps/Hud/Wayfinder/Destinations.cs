/*
 * Gathers what the wayfinder lists under each tab and turns it into Destination records. Places
 * come from the map's named points, people and creatures from its directory, or from the live
 * markers when the directory is missing or empty. Nothing is kept between calls: each one works
 * out the nearest spots and the order anew from the position given.
 */
namespace Qel;

/// <summary>The wayfinder's lists for the present map.</summary>
public static class Destinations
{
    /// <summary>Nearest first; creatures by their level before that.</summary>
    public static List<Destination> Of(QelWayfinderWindow.Tab tab, Vector3 me)
    {
        // A directory without entries is treated as none, so that the tabs fall back on the live
        // markers and do not stay empty.
        var directory = MapChart.Current?.Directory is { entries.Count: > 0 } listed ? listed : null;
        var found = tab switch
        {
            QelWayfinderWindow.Tab.Places => MapChart.Current?.PoiSet.Named.Select(Place) ?? [],
            QelWayfinderWindow.Tab.People => directory?.All(OndaraFindKind.Npc).Select(entry => Person(entry, me))
                ?? Live(OndaraMarkerKind.Npc, me),
            _ => directory?.All(OndaraFindKind.Mob).Select(entry => Creature(entry, me)) ?? Live(OndaraMarkerKind.Mob, me),
        };
        // Only creatures from the directory carry a level; everything else has 0 and is ordered by
        // distance alone. A creature of level 3 at 90 m comes before one of level 5 at 10 m.
        return [.. found.OrderBy(static one => one.Level).ThenBy(one => Vector3.SquaredDistance(one.World, me))];
    }

    public static Destination Spot(Vector3 world) => new("Map pin", "MARKED SPOT", OndaraMarkerKind.Pin, world);

    static Destination Place(OndaraMapPoiSet.Poi poi) =>
        new(poi.label, poi.kind == OndaraMarkerKind.Portal ? "PORTAL" : "LANDMARK", poi.kind, poi.world);

    static Destination Person(OndaraDirectory.Entry entry, Vector3 me)
    {
        // Some directories fill the note with the level, which is no role.
        var isRole = !string.IsNullOrWhiteSpace(entry.note) && !entry.note.StartsWith("Level", StringComparison.OrdinalIgnoreCase);
        // "Blacksmith" gives the line "BLACKSMITH" and stays as the note; "Level 12" or a blank
        // gives "NPC" and no note.
        var note = isRole ? entry.note : null;
        return new(entry.name, note?.ToUpperInvariant() ?? "NPC", OndaraMarkerKind.Npc, OndaraDirectory.Nearest(entry, me, out _))
        {
            Note = note,
            Spawns = entry.positions,
        };
    }

    static Destination Creature(OndaraDirectory.Entry entry, Vector3 me)
    {
        // A level of 0 or less means that none is known.
        var sub = entry.level > 0 ? QelLevel.Word(entry.level, upper: true) : "CREATURE";
        var nearest = OndaraDirectory.Nearest(entry, me, out _);
        return new(entry.name, sub, OndaraMarkerKind.Mob, nearest) { Level = entry.level, Spawns = entry.positions };
    }

    /// <summary>The people in sight, for a map without a directory.</summary>
    static IEnumerable<Destination> Live(OndaraMarkerKind kind, Vector3 me) =>
        from marker in OndaraMapMarker.Active
        where marker.kind == kind && marker.Label.Length > 0
        group marker.Object.Position by marker.Label into spots
        let nearest = spots.MinBy(spot => Vector3.SquaredDistance(spot, me))
        select new Destination(spots.Key, kind == OndaraMarkerKind.Npc ? "NPC" : "CREATURE", kind, nearest) { Spawns = [.. spots] };
}
