namespace Qel;

/// <summary>A light that runs around a frame.</summary>
/// <param name="Speed">In rounds a second.</param>
/// <param name="Width">In shares of the way round.</param>
/// <param name="Pulse">How much the light swells and fades.</param>
public sealed record RunningLight(Colour Colour, float Speed, float Width, float Intensity, float Pulse);

public sealed class VelmoorRunningBorder : CanvasShape
{
    /// <summary>The seconds from one picture to the next.</summary>
    const float Beat = 1 / 20f;
    /// <summary>The stretches that the light is drawn in, and how far it shines to either side of the line.</summary>
    const int Steps = 24;
    const float Glow = 5;

    double nextBeat;

    public VelmoorRunningBorder()
    {
        TakesPointer = false;
        Overhang = Glow;
    }

    /// <summary>Without one it is off, and costs nothing.</summary>
    public RunningLight? Light
    {
        get;
        set
        {
            field = value;
            Enabled = value is not null;
        }
    }

    protected override void OnLateFrame()
    {
        if (Clock.UnscaledTime < nextBeat) return;
        nextBeat = Clock.UnscaledTime + Beat;
        Repaint();
    }

    protected override void Draw(Brush brush)
    {
        if (Light is not { } light) return;
        var frame = brush.Area.Grown(-2);
        var mesh = brush.Mesh();
        var now = (float)Clock.UnscaledTime;
        var strength = light.Intensity * (1 + light.Pulse * MathF.Sin(now * 4));
        for (var step = 0; step <= Steps; step++)
        {
            var along = (float)step / Steps;
            var (at, outwards) = PointAt(frame, Maths.Repeat(now * light.Speed + (along - 0.5f) * light.Width * 2, 1));
            var bright = Maths.Clamp01(strength * MathF.Sin(along * MathF.PI));
            mesh.Add(at - outwards * Glow, light.Colour.WithAlpha(0));
            mesh.Add(at, light.Colour.WithAlpha(bright));
            mesh.Add(at + outwards * Glow, light.Colour.WithAlpha(0));
        }
        mesh.Grid(0, Steps + 1, 3);
    }

    /// <summary>A place on the way round, clockwise from the upper left corner, and which way leads out of the frame there.</summary>
    static (Vector2 At, Vector2 Outwards) PointAt(Rect frame, float share)
    {
        var way = share * 2 * (frame.Width + frame.Height);
        if (way < frame.Width) return (new(frame.X + way, frame.Y), new(0, -1));
        if ((way -= frame.Width) < frame.Height) return (new(frame.Right, frame.Y + way), new(1, 0));
        if ((way -= frame.Height) < frame.Width) return (new(frame.Right - way, frame.Bottom), new(0, 1));
        return (new(frame.X, frame.Bottom - (way - frame.Width)), new(-1, 0));
    }
}
