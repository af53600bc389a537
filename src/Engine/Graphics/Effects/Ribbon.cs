/*
 * Turns a row of points into a strip of quads, one between each two neighbours. A derived class
 * calls Draw with its points and supplies the width through WidthAt, while colours come from the
 * optional gradient. The strip is built anew for each viewpoint, because its sides depend on where
 * the eye is.
 */
namespace Diya;

/// <summary>Draws a band through points that always shows its broad side to the camera. U runs along it, V across.</summary>
public abstract class Ribbon : Renderer
{
    readonly MeshWriter writer = new();

    public Gradient? Colours { get; set; }

    private protected void Draw(DrawList list, in Viewpoint from, ReadOnlySpan<Vector3> points)
    {
        // One point has no direction, and would make the division by Length - 1 below a division
        // by zero.
        if (points.Length < 2) return;
        writer.Begin();
        var lastSide = Side(points, 0, from.Eye) * (WidthAt(0) / 2);
        var lastColour = At(0);
        var lastAt = 0f;
        for (var i = 1; i < points.Length; i++)
        {
            // Runs by the number of points, not by distance: five points give 0, 0.25, 0.5, 0.75
            // and 1.
            var at = i / (points.Length - 1f);
            var side = Side(points, i, from.Eye) * (WidthAt(at) / 2);
            var colour = At(at);
            writer.Quad(points[i - 1] - lastSide, points[i - 1] + lastSide, points[i] + side, points[i] - side,
                Rect.FromEdges(lastAt, 0, at, 1), lastColour, colour);
            // The next quad starts with this one's end values, so the two share an edge and leave
            // no gap.
            lastSide = side;
            lastColour = colour;
            lastAt = at;
        }
        list.Add(this, writer.End(), Matrix.Identity);
    }

    /// <summary>In metres, from one end, 0, to the other, 1.</summary>
    private protected abstract float WidthAt(float at);

    Colour At(float at) => Colours?.At(at) ?? Colour.White;

    static Vector3 Side(ReadOnlySpan<Vector3> points, int at, Vector3 eye)
    {
        // Takes the direction from the neighbour before to the one after, which smooths bends; at
        // either end the point itself replaces the missing neighbour.
        var along = points[Math.Min(at + 1, points.Length - 1)] - points[Math.Max(at - 1, 0)];
        // Points close together give a tiny cross product; the factor lengthens it before
        // normalising and leaves its direction alone.
        return (Vector3.Cross(along, eye - points[at]) * 1000).Normalised;
    }

    private protected static Bounds Around(ReadOnlySpan<Vector3> points, float width)
    {
        if (points.Length == 0) return default;
        Vector3 min = points[0], max = min;
        foreach (var point in points) (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
        // Adding the whole width leaves half of it free on each side, as far as the band reaches
        // from its points.
        return new((min + max) / 2, max - min + Vector3.One * width);
    }
}
