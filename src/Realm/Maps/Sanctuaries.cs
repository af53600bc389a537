namespace Realm;

/// <summary>The zones of a map into which no creature follows anybody.</summary>
public sealed class Sanctuaries
{
    /// <summary>In metres.</summary>
    const float Stride = 0.5f;

    readonly Zone[] zones;

    internal Sanctuaries(Map map) => zones =
    [
        .. from zone in map.Sheet.Parts("zones")
           where zone.Text("kind") == "sanctuary"
           select Zone.Of(map, zone),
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

    public bool Hold(Place place)
    {
        foreach (var zone in zones)
            if (zone.Holds(place)) return true;
        return false;
    }
}
