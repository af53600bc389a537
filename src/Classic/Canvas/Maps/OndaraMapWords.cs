using Qel;

namespace Selvane;

/// <summary>The words of the canvas's map for the places, people and creatures that it leads to.</summary>
public static class OndaraMapWords
{
    /// <summary>"Smith · NPC" or "Creature · Lv 7".</summary>
    public static string RowLine(Destination goal) => goal switch
    {
        { Note: { } note } => $"{note} · {KindOf(goal)}",
        { Level: > 0 } => $"{KindOf(goal)} · Lv {goal.Level}",
        _ => KindOf(goal),
    };

    /// <summary>"Smith · NPC" or "Level 7 · Creature". A spot on the map goes by the name of a place that is near.</summary>
    public static string Describe(Destination goal) => goal switch
    {
        { Kind: OndaraMarkerKind.Mob, Level: > 0 } => $"Level {goal.Level} · {KindOf(goal)}",
        { IsAlive: true } => RowLine(goal),
        { Kind: OndaraMarkerKind.Pin } => PlaceOf(goal) is { } place ? Describe(place) : "Pinned destination",
        _ => $"{KindOf(goal)} · Place",
    };

    static string KindOf(Destination goal) => goal.Kind switch
    {
        OndaraMarkerKind.Npc => "NPC",
        OndaraMarkerKind.Mob => "Creature",
        OndaraMarkerKind.Portal => "Portal",
        _ => "Landmark",
    };

    static Destination? PlaceOf(Destination spot) =>
        Destinations.Of(QelWayfinderWindow.Tab.Places, spot.World).Find(place => place.Name == spot.Name);
}
