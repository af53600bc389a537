using static Qel.FxPainting;
using static Qel.QelHudFx;

namespace Qel;

/// <summary>The sign for how good the connection is: a dot with three arcs above it.</summary>
static class SignalArcs
{
    const int SignalBars = 3;

    /// <summary>How strongly an arc shows that is not lit.</summary>
    const float Unlit = 0.18f;

    /// <param name="bars">How many arcs are lit; all without a source.</param>
    /// <param name="pulse">Whether the dot and the highest lit arc breathe.</param>
    public static Element AttachSignalArcs(Element host, Func<int>? bars, Func<Colour>? colour, Func<bool>? pulse, int seg)
    {
        var layer = AddLayer(host, "signal");
        (int Bars, Colour Colour, bool Pulses) State() => (bars?.Invoke() ?? SignalBars, Ask(colour), pulse?.Invoke() ?? false);
        var last = (Bars: -1, Colour: Colour.Clear, Pulses: false);
        AddPaint(layer, 4, (brush, area) => PaintSignal(brush, area, State(), seg));
        WhileShown(layer, 50, () =>
        {
            var now = State();
            if (now.Pulses || now != last) layer.Repaint();
            last = now;
        });
        return layer;
    }

    static void PaintSignal(Brush brush, Rect area, (int Bars, Colour Colour, bool Pulses) state, int seg)
    {
        // The size of the figure, in its own unit.
        const float Wide = 4.865f, High = 3.37f;
        var lit = Math.Clamp(state.Bars, 0, SignalBars);
        var breath = state.Pulses ? Maths.Lerp(0.34f, 1, Wave(5.4 * Now) * 0.5f + 0.5f) : 1;
        var unit = MathF.Min(area.Width / Wide, area.Height / High);
        var dot = area.Centre + new Vector2(0, (2.97f - High / 2) * unit);
        Fan(brush, dot, 0.4f * unit, Fade(state.Colour, lit > 0 ? breath : Unlit), 10);
        for (var arc = 1; arc <= SignalBars; arc++)
        {
            var middle = unit * (0.8f * arc + 0.42f);
            var colour = Fade(state.Colour, lit < arc ? Unlit : lit == arc ? breath : 1);
            Band(brush, seg, dot, middle - 0.15f * unit, middle + 0.15f * unit, -145 * Maths.Radians, -35 * Maths.Radians, colour);
        }
    }

    /// <summary>Paints a filled disc.</summary>
    public static void Fan(Brush brush, Vector2 centre, float radius, Colour colour, int seg)
    {
        if (colour.A < Unseen) return;
        var feather = brush.Pixel / 2;
        brush.Mesh().Ring(centre, seg, (0, colour), (MathF.Max(0, radius - feather), colour), (radius + feather, colour.WithAlpha(0)));
    }

    /// <summary>Paints the part of a ring between two angles.</summary>
    public static void Band(Brush brush, int seg, Vector2 centre, float inner, float outer, float from, float to, Colour colour)
    {
        if (inner < outer && colour.A >= Unseen) new SoftLine(inner, outer, brush.Pixel).Arc(brush.Mesh(), centre, from, to, seg, colour);
    }
}
