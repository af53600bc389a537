namespace Qel;

/// <summary>Four arcs behind the figure, one for each chakra: its level, and as a ghost the level that is staged or expected.</summary>
public sealed class ChakraRing : Element
{
    const float RingStroke = 10;
    /// <summary>In degrees: the length of an arc, and the gap at each of its ends.</summary>
    const float Span = 80, Gap = 5;
    /// <summary>The share of an arc that it grows in a tick; about 0.9 a second.</summary>
    const float EasedInATick = 0.0297f;
    const float Faintest = 0.001f;
    const int StepsOfAnArc = 32;

    /// <summary>Clockwise from the right: muscle at the bottom left, nerve above it, heart at the bottom right, mental above it.</summary>
    static readonly float[] RingStart = [90, 180, 0, 270];

    readonly float[] shown = new float[4], target = new float[4], ghost = new float[4];

    public ChakraRing()
    {
        IgnoresPointer = true;
        AddPaintStep(Draw);
    }

    public Colour[] Tints { get; set; } = [];

    /// <summary>The fillings that an arc and its ghost are heading for, from 0 to 1.</summary>
    public (float Level, float Ghost) this[int arc] => (target[arc], ghost[arc]);

    /// <summary>Takes shares of the highest level. Their square roots are shown, so that the first levels can be seen.</summary>
    public void Aim(int arc, float level, float expected)
    {
        var aim = (MathF.Sqrt(level), MathF.Sqrt(expected));
        if (this[arc] == aim) return;
        (target[arc], ghost[arc]) = aim;
        Repaint();
    }

    public void Ease()
    {
        for (var arc = 0; arc < shown.Length; arc++)
        {
            if (shown[arc] == target[arc]) continue;
            shown[arc] = Maths.MoveTowards(shown[arc], target[arc], EasedInATick);
            Repaint();
        }
    }

    void Draw(Brush brush)
    {
        var area = ContentArea;
        if (area.Width < 8) return;
        // As a mesh: the figure before it moves in every frame, and a software renderer is slow to stroke such long curves.
        var mesh = brush.Mesh();
        var inner = FxMesh.Radius(area) - 1.5f * RingStroke;
        foreach (var (arc, tint) in Tints.Index())
        {
            Stroke(RingStart[arc] + Gap, 0, 1, tint.WithAlpha(0.16f));
            Stroke(RingStart[arc] + Gap, shown[arc], ghost[arc], tint.WithAlpha(0.42f));
            Stroke(RingStart[arc] + Gap, 0, shown[arc], tint.WithAlpha(0.95f));
        }

        void Stroke(float start, float from, float to, Colour colour)
        {
            if (to - from <= Faintest) return;
            var clear = colour.WithAlpha(0);
            var soft = brush.Pixel / 2;
            mesh.Sector(area.Centre, (start + Span * from) * Maths.Radians, (start + Span * to) * Maths.Radians, StepsOfAnArc,
                (inner - soft, clear), (inner + soft, colour), (inner + RingStroke - soft, colour), (inner + RingStroke + soft, clear));
        }
    }
}
