/*
 * Spans the area with a single quad, its two left corners in one colour and its two right corners
 * in the other, so that the blend needs no texture.
 */
namespace Qel;

/// <summary>A strip whose colour runs from left to right.</summary>
public sealed class VelmoorHorizontalGradientGraphic : CanvasShape
{
    public Colour leftColor = Colour.Black, rightColor = Colour.Clear;

    protected override void Draw(Brush brush)
    {
        var area = brush.Area;
        var mesh = brush.Mesh();
        foreach (var (x, colour) in ((float, Colour)[])[(area.X, leftColor), (area.Right, rightColor)])
            foreach (var y in (float[])[area.Y, area.Bottom]) mesh.Add(new(x, y), colour);
        mesh.Grid(0, 2, 2);
    }
}
