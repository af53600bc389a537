/*
 * Draws the icon that Kind selects from a static table of rings and open polylines. The table
 * counts in shares of the shorter side, and Draw places them about the middle of the area, so that
 * a shape keeps its proportions in a wide or tall box. Strokes are not scaled with it.
 */
namespace Qel;

public enum IconKind { Search, Filter, Sort, Paw, Artifact, Storage, Close, List, ArrowUp, ArrowDown }

/// <summary>An icon of plain lines, which stay as thin however large it is.</summary>
public sealed class VelmoorLineIconGraphic : CanvasShape
{
    const float ThinnestStroke = 0.5f;

    readonly record struct Ring(float X, float Y, float Radius);

    /// <summary>In shares of the shorter side, from the middle, Y upwards: rings, and lines through the points that follow one another.</summary>
    sealed record Shape(Ring[] Rings, float[][] Lines, float Width = 1);

    static readonly Dictionary<IconKind, Shape> shapes = new()
    {
        [IconKind.Search] = new([new(-0.08f, 0.08f, 0.24f)], [[0.09f, -0.09f, 0.34f, -0.34f]], 1.15f),
        [IconKind.Filter] = new([],
            [[0.34f, 0.29f, -0.34f, 0.29f, -0.09f, 0.02f, -0.09f, -0.3f, 0.09f, -0.2f, 0.09f, 0.02f, 0.34f, 0.29f, 0.3f, 0.29f]]),
        [IconKind.Sort] = new([],
        [
            [-0.34f, 0.27f, 0.16f, 0.27f], [-0.34f, 0.02f, 0.03f, 0.02f], [-0.34f, -0.23f, -0.09f, -0.23f],
            [0.28f, 0.25f, 0.28f, -0.28f], [0.14f, -0.14f, 0.28f, -0.28f, 0.42f, -0.14f],
        ]),
        [IconKind.Paw] = new(
            [new(-0.23f, 0.19f, 0.09f), new(-0.07f, 0.31f, 0.09f), new(0.11f, 0.3f, 0.09f), new(0.26f, 0.16f, 0.09f), new(0.01f, -0.11f, 0.24f)], []),
        [IconKind.Artifact] = new([], [Diamond(0.32f, 0.38f), Diamond(0.15f, 0.19f)]),
        [IconKind.Storage] = new([],
        [
            [-0.33f, 0.17f, 0.33f, 0.17f], [-0.28f, 0.17f, -0.23f, -0.31f, 0.23f, -0.31f, 0.28f, 0.17f],
            [-0.33f, 0.17f, -0.37f, 0.34f, 0.37f, 0.34f, 0.33f, 0.17f], [-0.07f, 0.02f, 0.07f, 0.02f],
        ]),
        [IconKind.Close] = new([], [[-0.28f, 0.28f, 0.28f, -0.28f], [-0.28f, -0.28f, 0.28f, 0.28f]], 1.2f),
        [IconKind.List] =
            new([.. Rows.Select(static y => new Ring(-0.31f, y, 0.035f))], [.. Rows.Select(static y => (float[])[-0.18f, y, 0.34f, y])]),
        [IconKind.ArrowUp] = new([], [[-0.28f, -0.14f, 0, 0.16f, 0.28f, -0.14f]]),
        [IconKind.ArrowDown] = new([], [[-0.28f, 0.14f, 0, -0.16f, 0.28f, 0.14f]]),
    };

    public IconKind Kind
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Repaint();
        }
    }

    public float StrokeWidth
    {
        get;
        set
        {
            // Raised before the comparison, so that 0.2 after 0.5 counts as no change and causes
            // no repaint.
            value = MathF.Max(value, ThinnestStroke);
            if (field == value) return;
            field = value;
            Repaint();
        }
    } = 2;

    /// <summary>
    /// A property and not a field: static fields are set in the order of the text, and the table
    /// above reads this while it is built.
    /// </summary>
    static float[] Rows => [0.25f, 0, -0.25f];

    protected override void Draw(Brush brush)
    {
        // A new kind needs an entry in the table: without one nothing is drawn, and no error tells
        // of it.
        if (!shapes.TryGetValue(Kind, out var shape)) return;
        var centre = brush.Area.Centre;
        var scale = MathF.Min(brush.Area.Width, brush.Area.Height);
        // Y is turned over, as the brush counts downwards. In an area of 40 by 20 the scale is 20,
        // so (0.34, -0.34) lies 6.8 to the right of the middle and 6.8 below it.
        Vector2 At(float x, float y) => centre + new Vector2(x, -y) * scale;

        foreach (var ring in shape.Rings)
        {
            brush.BeginPath();
            brush.Arc(At(ring.X, ring.Y), ring.Radius * scale, 0, 360);
            brush.Stroke(StrokeWidth, Colour.WithAlpha(1));
        }
        brush.BeginPath();
        foreach (var line in shape.Lines)
        {
            brush.MoveTo(At(line[0], line[1]));
            for (var i = 2; i < line.Length; i += 2) brush.LineTo(At(line[i], line[i + 1]));
        }
        brush.Stroke(StrokeWidth * shape.Width, Colour.WithAlpha(1));
    }

    /// <summary>
    /// Having closed at the top, it runs a tenth along the first edge again, so that the top is a
    /// joined corner and not two loose ends. Diamond(0.32, 0.38) ends at (0.032, 0.342).
    /// </summary>
    static float[] Diamond(float across, float up) => [0, up, across, 0, 0, -up, -across, 0, 0, up, across * 0.1f, up * 0.9f];
}
