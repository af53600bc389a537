namespace Qel;

// Nobody sees the player through the crown of a tree, so it gives way as a house does.
public sealed partial class OndaraInstancedMapRenderer
{
    /// <summary>How much of a tree's height is crown, and how much of its width is dense.</summary>
    const float CrownOfHeight = 0.6f, Dense = 0.85f;
    /// <summary>From so much of its height up, branches fill the screen of a camera that stands among them.</summary>
    const float Branches = 0.2f;

    /// <summary>The places that the camera is kept on.</summary>
    Vector3? subject, secondSubject;

    /// <summary>The times at which the trees that gave way come back.</summary>
    readonly Dictionary<(int Prop, int Placement), double> backAt = [];

    /// <param name="tree">As it would stand at the origin.</param>
    bool GivesWay((int Prop, int Placement) which, in Bounds tree, in Matrix place)
    {
        if (subject is not { } end || tree.Extents.Y * 2 < LeastTall) return false;
        if (Hides(end, tree, place) || secondSubject is { } second && Hides(second, tree, place)) backAt[which] = Clock.UnscaledTime + InTheWay.StaysAway;
        return backAt.Count > 0 && Clock.UnscaledTime < backAt.GetValueOrDefault(which, double.NegativeInfinity);
    }

    bool Hides(Vector3 end, in Bounds tree, in Matrix place)
    {
        if (IsAmongBranches(tree, place)) return true;
        var half = tree.Extents.Y * CrownOfHeight;
        // Plants stand upright.
        var scale = place.Y.Y;
        var middle = place.Point(tree.Centre + Vector3.Up * (tree.Extents.Y - half));
        var reach = new Vector3(tree.Extents.X, half, tree.Extents.X) * (scale * Dense);
        // Where the crown is a ball of 1, the look passes through it if it comes nearer to its middle than that.
        Vector3 from = Shrunk(eye), way = Shrunk(end) - from;
        var nearest = Maths.Clamp01(-Vector3.Dot(from, way) / MathF.Max(way.SquaredLength, 1e-6f));
        return (from + way * nearest).SquaredLength < 1;

        Vector3 Shrunk(Vector3 point) => new((point.X - middle.X) / reach.X, (point.Y - middle.Y) / reach.Y, (point.Z - middle.Z) / reach.Z);
    }

    bool IsAmongBranches(in Bounds tree, in Matrix place)
    {
        var away = (eye - place.Point(tree.Centre)) * (1 / place.Y.Y);
        return away.Flat.Length < tree.Extents.X && away.Y < tree.Extents.Y && away.Y > tree.Extents.Y * (2 * Branches - 1);
    }
}
