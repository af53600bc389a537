using System.Numerics;

namespace Realm;

/// <summary>A rectangle of a map with a margin all around, which makes one of no size a circle.</summary>
public readonly record struct Zone(Vector2 Middle, Vector2 Size, float Radius)
{
    public static Zone Of(Map map, Definition entry) => new(map.PlaceOf(entry).OnGround, entry.Point("size"), entry.Float("radius"));

    public bool Holds(Place place) => Vector2.Max(Vector2.Abs(place.OnGround - Middle) - Size / 2, Vector2.Zero).Length() <= Radius;
}
