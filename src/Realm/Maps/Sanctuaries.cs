using System.Numerics;

namespace Realm;

/// <summary>The zones of a map into which no creature follows anybody.</summary>
public sealed class Sanctuaries
{
    /// <summary>In metres.</summary>
    const float Stride = 0.5f;

    /// <summary>A rectangle with a margin all around, which makes one of no size a circle.</summary>
    readonly record struct Zone(Vector2 Middle, Vector2 Size, float Radius)
    {
        public bool Holds(Vector2 point) => Vector2.Max(Vector2.Abs(point - Middle) - Size / 2, Vector2.Zero).Length() <= Radius;
    }

    readonly Zone[] zones;

    internal Sanctuaries(Map map) => zones =
    [
        .. from zone in map.Sheet.Parts("zones")
           where zone.Text("kind") == "sanctuary"
           select new Zone(map.PlaceOf(zone).OnGround, zone.Point("size"), zone.Float("radius")),
    ];

    /// <summary>Whether a place is safe from whoever stands at another. One who was called into a sanctuary is not kept out of it.</summary>
    public bool Shelter(Place place, Place from) => Hold(place) && !Hold(from);

    /// <summary>How far a straight walk gets before it would enter one.</summary>
    public Place EndOfWalk(Place from, Place goal)
    {
        var strides = (int)MathF.Ceiling((goal - from).Length / Stride);
        var reached = from;
        for (var stride = 1; stride <= strides; stride++)
        {
            var next = from + (goal - from) * ((float)stride / strides);
            if (Shelter(next, from)) return reached;
            reached = next;
        }
        return goal;
    }

    bool Hold(Place place)
    {
        foreach (var zone in zones)
            if (zone.Holds(place.OnGround)) return true;
        return false;
    }
}
