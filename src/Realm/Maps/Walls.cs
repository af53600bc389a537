using System.Numerics;

namespace Realm;

/// <summary>The walls of a map as lines on the ground, and the ways around them. Houses and trees are known to clients only.</summary>
public sealed class Walls
{
    /// <summary>In metres: how far a wall counts beyond and beside its ends, and how widely its corners are rounded.</summary>
    const float Overhang = 0.7f, Berth = 2;

    static readonly Vector2[] diagonals = [new(1, 1), new(1, -1), new(-1, 1), new(-1, -1)];

    readonly (Vector2 From, Vector2 To)[] stretches;
    readonly Vector2[] corners;

    internal Walls(Vector2[][] courses)
    {
        stretches = [.. courses.SelectMany(static course => course.Zip(course.Skip(1), Outline)).SelectMany(static lines => lines)];
        corners = [.. from course in courses from point in course from diagonal in diagonals select point + diagonal * Berth];
    }

    public bool LieBetween(Place one, Place other) => LieBetween(one.OnGround, other.OnGround);

    /// <summary>The goal where the way there is free, else the first corner of the shortest way around. Who is shut in stays.</summary>
    public Place NextStop(Place from, Place goal)
    {
        if (!LieBetween(from, goal)) return goal;
        var start = from.OnGround;
        var rest = WaysTo(goal.OnGround);
        var best = start;
        var shortest = float.PositiveInfinity;
        foreach (var (i, corner) in corners.Index())
        {
            var length = Length(start, corner) + rest[i];
            if (corner != start && length < shortest) (best, shortest) = (corner, length);
        }
        return new(best.X, from.Y, best.Y);
    }

    /// <summary>How far it is on foot from each corner.</summary>
    float[] WaysTo(Vector2 goal)
    {
        var ways = Array.ConvertAll(corners, corner => Length(corner, goal));
        var open = Enumerable.Range(0, corners.Length).ToList();
        while (open.Count > 0)
        {
            var nearest = open.MinBy(corner => ways[corner]);
            open.Remove(nearest);
            foreach (var corner in open) ways[corner] = MathF.Min(ways[corner], Length(corners[corner], corners[nearest]) + ways[nearest]);
        }
        return ways;
    }

    float Length(Vector2 one, Vector2 other) => LieBetween(one, other) ? float.PositiveInfinity : Vector2.Distance(one, other);

    bool LieBetween(Vector2 one, Vector2 other)
    {
        foreach (var (from, to) in stretches)
            if (Parts(from, to, one, other) && Parts(one, other, from, to)) return true;
        return false;
    }

    /// <summary>Whether the line through the first two points has the other two on different sides.</summary>
    static bool Parts(Vector2 from, Vector2 to, Vector2 one, Vector2 other) =>
        Vector2.Cross(to - from, one - from) * Vector2.Cross(to - from, other - from) < 0;

    /// <summary>The wall, and a bar across each end, so that nobody who rounds it scrapes along its face.</summary>
    static (Vector2, Vector2)[] Outline(Vector2 from, Vector2 to)
    {
        var beyond = Vector2.Normalize(to - from) * Overhang;
        var start = from - beyond;
        var end = to + beyond;
        var beside = new Vector2(beyond.Y, -beyond.X);
        return [(start, end), (start - beside, start + beside), (end - beside, end + beside)];
    }
}
