namespace Qel;

/// <summary>The portals and landmarks that are drawn on a map.</summary>
public sealed class OndaraMapPoiSet
{
    /// <summary>So far a place lends its name, in metres.</summary>
    const float NamesWithin = 40;

    public sealed record Poi(string label, OndaraMarkerKind kind, Vector3 world, bool fullMapOnly = false);

    public List<Poi> pois = [];

    public IEnumerable<Poi> Named => pois.Where(static poi => poi.label.Length > 0);

    /// <summary>Null where no place is near.</summary>
    public string? NameNear(Vector3 point)
    {
        var nearest = Named.MinBy(poi => (poi.world - point).Flat.SquaredLength);
        return nearest is not null && (nearest.world - point).Flat.Length < NamesWithin ? nearest.label : null;
    }
}
