namespace Qel;

/// <summary>A band between the middles of two elements, which it follows.</summary>
public sealed class VelmoorSkillConnection : CanvasShape
{
    /// <summary>In units: nodes that lie closer have no way between them.</summary>
    const float Shortest = 0.1f;

    public CanvasBox? start, end;
    public float thickness = 5;

    (Vector2 From, Vector2 To)? way;

    public VelmoorSkillConnection() => TakesPointer = false;

    protected override void OnLateFrame()
    {
        (Vector2, Vector2)? now = start.Live() is { } from && end.Live() is { } to ? (MiddleOf(from), MiddleOf(to)) : null;
        if (now == way) return;
        way = now;
        Repaint();
    }

    protected override void Draw(Brush brush)
    {
        if (way is not var (from, to) || (to - from).Length < Shortest) return;
        brush.BeginPath();
        brush.MoveTo(from);
        brush.LineTo(to);
        brush.Stroke(thickness, Colour.WithAlpha(1));
    }

    /// <summary>The middle of a node as the brush counts: from the upper left corner down.</summary>
    Vector2 MiddleOf(CanvasBox node)
    {
        var own = Box.Rect;
        var middle = (Vector2)Object.LocalPoint(node.Object.ToWorld.Point(node.Rect.Centre));
        return new(middle.X - own.X, own.Bottom - middle.Y);
    }
}
