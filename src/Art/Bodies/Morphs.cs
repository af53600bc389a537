namespace Diya.Art;

/// <summary>
/// The shapes by which one person differs from another. Each is a push on points of space, not on the corners of one mesh: skin, hair and
/// clothes all give way alike.
/// </summary>
public static class Morphs
{
    /// <summary>A name for the player's sliders, the region that leads, and where a point goes when the shape is fully on.</summary>
    sealed record Push(string Name, string Region, Func<Vector3, Vector3> Move);

    /// <summary>-1 on the left and 1 on the right. What lies on the middle stays there.</summary>
    static float Side(Vector3 point) => Math.Clamp(point.X / 0.012f, -1, 1);

    static readonly Push[] pushes =
    [
        new("NoseWidth", "Head", static point => new(Side(point) * 0.008f * Faces.Near(point, 0.012f, 1.662f, 0.104f, 0.028f), 0, 0)),
        new("JawWidth", "Head", static point => new(Side(point) * 0.012f * Faces.Near(point, 0.050f, 1.625f, 0.040f, 0.060f), 0, 0)),
        new("BrowHeight", "Head", static point => new(0, 0.008f * Faces.Near(point, 0.030f, 1.716f, 0.085f, 0.036f), 0)),
        new("Belly", "Torso", static point =>
        {
            var share = Figure.Step(0.24f, 0, MathF.Abs(point.Y - 1.10f)) * Figure.Step(0.26f, 0.16f, MathF.Abs(point.X));
            return new(point.X * 0.22f * share, 0, (point.Z > 0 ? 0.095f : -0.010f) * share);
        }),
        new("Shoulders", "Torso", static point =>
            new(Side(point) * 0.026f * MathF.Max(Figure.Step(0.06f, 0.17f, MathF.Abs(point.X)) * Figure.Step(1.22f, 1.40f, point.Y),
                Figure.Step(0.24f, 0.30f, MathF.Abs(point.X)) * Figure.Step(0.84f, 0.92f, point.Y)), 0, 0)),
        new("Height", "Torso", static point => new(0, 0.035f * point.Y, 0)),
    ];

    /// <summary>The movements of a living face: lids that close, eyes that turn to the right.</summary>
    static readonly (string Name, Func<Corner, Vector3> Move)[] expressions =
    [
        ("Blink", static corner =>
        {
            var x = (MathF.Abs(corner.Place.X) - Faces.EyeX) / Faces.EyeReach;
            return corner.Feature == Feature.Lid ? new(0, -0.0108f * MathF.Max(0, 1 - x * x), 0.0008f) : Vector3.Zero;
        }),
        ("Glance", static corner => corner.Feature == Feature.Iris ? new(0.0034f, 0, -0.0004f * Side(corner.Place)) : Vector3.Zero),
    ];

    /// <summary>
    /// The shapes that move any corner of a piece, each with its twin in the other direction. The leading region's are called "Morph_…",
    /// those that go along "Follow_…".
    /// </summary>
    public static MorphShape[] For(string piece, IReadOnlyList<Corner> corners, float size)
    {
        var shapes = new List<MorphShape>();
        foreach (var push in pushes)
        {
            var moved = Enumerable.Range(0, corners.Count).Select(i => (Corner: i, Way: push.Move(corners[i].Place) * size))
                .Where(entry => entry.Way.SquaredLength > 1e-8f).ToArray();
            if (moved.Length == 0) continue;
            var name = (piece.StartsWith(push.Region, StringComparison.Ordinal) ? "Morph_" : "Follow_") + push.Name;
            int[] vertices = [.. moved.Select(entry => entry.Corner)];
            shapes.Add(new(name + "Plus", vertices, [.. moved.Select(entry => entry.Way)]));
            shapes.Add(new(name + "Minus", vertices, [.. moved.Select(entry => -entry.Way)]));
        }
        foreach (var (name, move) in expressions)
        {
            int[] moved = [.. Enumerable.Range(0, corners.Count).Where(i => move(corners[i]) != Vector3.Zero)];
            if (moved.Length > 0) shapes.Add(new(name, moved, [.. moved.Select(i => move(corners[i]) * size)]) { GoesBothWays = true });
        }
        return [.. shapes];
    }
}
