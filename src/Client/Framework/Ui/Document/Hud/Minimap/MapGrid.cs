using Qel;

namespace Selvane;

/// <summary>Thin lines across the minimap, by which distances can be told.</summary>
public sealed class MapGrid : Element
{
    /// <summary>In layout units. Lines that would stand closer are left out.</summary>
    const float Apart = 60;

    static readonly Colour line = Colour.White.WithAlpha(0.13f);

    MinimapView view;

    public MapGrid() => AddPaintStep(Draw);

    /// <summary>Metres from line to line, or a fifth of them where much is seen.</summary>
    public float Step { get; set; } = 20;

    public void Show(MinimapView shown)
    {
        view = shown;
        Repaint();
    }

    void Draw(Brush brush)
    {
        if (view.Radius <= 2 || Step <= 0) return;
        var step = Step;
        while (step < Apart * view.MetresPerUnit) step *= 5;
        // As far as the corners, however it is turned. What lies outside is cut off.
        var reach = view.Span * 0.75f;
        var (west, south) = (view.Centre.X - reach, view.Centre.Z - reach);
        for (var x = MathF.Ceiling(west / step) * step; x < west + 2 * reach; x += step) Rule(new(x, 0, south), new(x, 0, south + 2 * reach));
        for (var z = MathF.Ceiling(south / step) * step; z < south + 2 * reach; z += step) Rule(new(west, 0, z), new(west + 2 * reach, 0, z));
        brush.Stroke(2, line);

        void Rule(Vector3 from, Vector3 to)
        {
            brush.MoveTo(view.DiscPoint(from));
            brush.LineTo(view.DiscPoint(to));
        }
    }
}
