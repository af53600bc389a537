namespace Diya.Art;

/// <summary>Tells whom a plant hides from a camera. Nobody is seen through the crown of a tree, so it gives way as a house does.</summary>
public static class BehindPlants
{
    /// <summary>Whatever is lower, in metres, is a bush or a boulder.</summary>
    const float LowestTree = 5;
    /// <summary>How much of a tree's height is crown, and how much of its width is dense.</summary>
    const float CrownOfHeight = 0.6f, Dense = 0.85f;
    /// <summary>From so much of its height up, branches fill the screen of a camera that stands among them.</summary>
    const float Branches = 0.2f;
    /// <summary>Half of what a trunk hides of whoever stands right behind it; in metres.</summary>
    const float Trunk = 0.4f;

    /// <param name="eye">The camera's place.</param>
    /// <param name="end">The head of whom it is kept on.</param>
    /// <param name="plant">As it would stand at the origin.</param>
    /// <param name="place">Where it stands, upright.</param>
    public static bool Hides(Vector3 eye, Vector3 end, in Bounds plant, in Matrix place)
    {
        if (plant.Extents.Y * 2 < LowestTree) return IsBehindLump(eye, end, plant, place);
        if (IsAmongBranches(eye, plant, place) || IsBehindTrunk(eye, end, place)) return true;
        var half = plant.Extents.Y * CrownOfHeight;
        var crown = place.Point(plant.Centre + Vector3.Up * (plant.Extents.Y - half));
        return IsThrough(eye, end, crown, new Vector3(plant.Extents.X, half, plant.Extents.X) * Dense, place);
    }

    /// <summary>A boulder or a bush hides no head, but all below it.</summary>
    static bool IsBehindLump(Vector3 eye, Vector3 end, in Bounds lump, in Matrix place)
    {
        // It has edges, where a ball in its box would end.
        const float Waist = 0.9f, Edges = 1.05f;
        return IsThrough(eye, end - Vector3.Up * Waist, place.Point(lump.Centre), lump.Extents * Edges, place);
    }

    static bool IsThrough(Vector3 eye, Vector3 end, Vector3 middle, Vector3 reach, in Matrix place)
    {
        reach *= place.Y.Y;
        // Where the crown is a ball of 1, the look passes through it if it comes nearer to its middle than that.
        Vector3 from = Shrunk(eye), way = Shrunk(end) - from;
        var nearest = Maths.Clamp01(-Vector3.Dot(from, way) / MathF.Max(way.SquaredLength, 1e-6f));
        return (from + way * nearest).SquaredLength < 1;

        Vector3 Shrunk(Vector3 point) => new((point.X - middle.X) / reach.X, (point.Y - middle.Y) / reach.Y, (point.Z - middle.Z) / reach.Z);
    }

    /// <summary>Seen from above, where the look passes nearest to the trunk. What stands at its end is no nearer than half a body.</summary>
    static bool IsBehindTrunk(Vector3 eye, Vector3 end, in Matrix place)
    {
        const float HalfBody = 0.3f;
        var scale = place.Y.Y;
        var way = (end - eye).Flat;
        var length = way.Length;
        if (length < HalfBody) return false;
        var nearest = Math.Clamp(Vector3.Dot((place.Position - eye).Flat, way) / (length * length), 0, 1 - HalfBody / length);
        return (eye + way * nearest - place.Position).Flat.SquaredLength < Trunk * Trunk * scale * scale;
    }

    static bool IsAmongBranches(Vector3 eye, in Bounds tree, in Matrix place)
    {
        var away = (eye - place.Point(tree.Centre)) * (1 / place.Y.Y);
        return away.Flat.Length < tree.Extents.X && away.Y < tree.Extents.Y && away.Y > tree.Extents.Y * (2 * Branches - 1);
    }
}
