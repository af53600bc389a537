namespace Qel;

// Nobody sees the player through the crown of a tree, so it gives way as a house does.
public sealed partial class OndaraInstancedMapRenderer
{
    /// <summary>How much of a tree's height is crown, and how much of its width is dense.</summary>
    const float CrownOfHeight = 0.6f, Dense = 0.85f;
    /// <summary>From so much of its height up, branches fill the screen of a camera that stands among them.</summary>
    const float Branches = 0.2f;
    /// <summary>Half of what a trunk hides of whoever stands right behind it; in metres.</summary>
    const float Trunk = 0.4f;

    /// <summary>The places that the camera is kept on.</summary>
    Vector3? subject, secondSubject;

    /// <summary>The times at which the trees that gave way come back.</summary>
    readonly Dictionary<(int Prop, int Placement), double> backAt = [];

    /// <param name="tree">As it would stand at the origin.</param>
    bool GivesWay((int Prop, int Placement) which, in Bounds tree, in Matrix place)
    {
        if (subject is not { } end || isUndergrowth) return false;
        if (Hides(end, tree, place) || secondSubject is { } second && Hides(second, tree, place)) backAt[which] = Clock.UnscaledTime + InTheWay.StaysAway;
        return backAt.Count > 0 && Clock.UnscaledTime < backAt.GetValueOrDefault(which, double.NegativeInfinity);
    }

    bool Hides(Vector3 end, in Bounds tree, in Matrix place)
    {
        if (tree.Extents.Y * 2 < LeastTall) return IsBehindLump(end, tree, place);
        if (IsAmongBranches(tree, place) || IsBehindTrunk(end, tree, place)) return true;
        var half = tree.Extents.Y * CrownOfHeight;
        return IsThrough(end, place.Point(tree.Centre + Vector3.Up * (tree.Extents.Y - half)), new Vector3(tree.Extents.X, half, tree.Extents.X) * Dense, place);
    }

    /// <summary>A boulder or a bush hides no head, but all below it.</summary>
    bool IsBehindLump(Vector3 end, in Bounds lump, in Matrix place)
    {
        // It has edges, where a ball in its box would end.
        const float Waist = 0.9f, Edges = 1.15f;
        return IsThrough(end - Vector3.Up * Waist, place.Point(lump.Centre), lump.Extents * Edges, place);
    }

    bool IsThrough(Vector3 end, Vector3 middle, Vector3 reach, in Matrix place)
    {
        // Plants stand upright.
        reach *= place.Y.Y;
        // Where the crown is a ball of 1, the look passes through it if it comes nearer to its middle than that.
        Vector3 from = Shrunk(eye), way = Shrunk(end) - from;
        var nearest = Maths.Clamp01(-Vector3.Dot(from, way) / MathF.Max(way.SquaredLength, 1e-6f));
        return (from + way * nearest).SquaredLength < 1;

        Vector3 Shrunk(Vector3 point) => new((point.X - middle.X) / reach.X, (point.Y - middle.Y) / reach.Y, (point.Z - middle.Z) / reach.Z);
    }

    /// <summary>Seen from above, where the look passes nearest to the trunk. What stands at its end is no nearer than half a body.</summary>
    bool IsBehindTrunk(Vector3 end, in Bounds tree, in Matrix place)
    {
        const float HalfBody = 0.3f;
        var scale = place.Y.Y;
        var way = (end - eye).Flat;
        var length = way.Length;
        if (length < HalfBody) return false;
        var nearest = Math.Clamp(Vector3.Dot((place.Position - eye).Flat, way) / (length * length), 0, 1 - HalfBody / length);
        return (eye + way * nearest - place.Position).Flat.SquaredLength < Trunk * Trunk * scale * scale;
    }

    bool IsAmongBranches(in Bounds tree, in Matrix place)
    {
        var away = (eye - place.Point(tree.Centre)) * (1 / place.Y.Y);
        return away.Flat.Length < tree.Extents.X && away.Y < tree.Extents.Y && away.Y > tree.Extents.Y * (2 * Branches - 1);
    }
}
