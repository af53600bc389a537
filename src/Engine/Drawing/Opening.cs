using SkiaSharp;

namespace Diya;

/// <summary>What the player sees first: the game's emblem on a dark ground. It fades once the first scene stands there complete.</summary>
static class Opening
{
    const float FadeSeconds = 0.4f, LongestSeconds = 20;
    /// <summary>The emblem's height as a share of the screen's.</summary>
    const float EmblemHeight = 0.12f;

    static Picture? emblem;
    static bool isUp;
    static double end;

    /// <summary>Shows it at once, before the first frame.</summary>
    public static void Show()
    {
        if (!Screen.IsVisible || Clock.SteppedBy is not null || Engine.Options.Emblem is not { } name) return;
        emblem = Resources.Load<Picture>(name);
        (isUp, end) = (true, double.MaxValue);
        Paint(1);
        Screen.ShowNow();
    }

    static void Draw()
    {
        if (!isUp || !Screen.IsVisible) return;
        if (end == double.MaxValue && (Clock.Frame > 2 && FirstUse.Waiting == 0 || Clock.UnscaledTime > LongestSeconds)) end = Clock.UnscaledTime + FadeSeconds;
        var left = end == double.MaxValue ? 1 : Maths.Clamp01((float)(end - Clock.UnscaledTime) / FadeSeconds);
        isUp = left > 0;
        Paint(left);
        // What lies below has to be painted again under the next, fainter one.
        Screen.Repaint();
    }

    static void Paint(float opacity)
    {
        var canvas = Screen.Surface!.Canvas;
        canvas.DrawRect(0, 0, Screen.Width, Screen.Height, Paints.FillWith(Colour.Black, opacity));
        if (emblem is not { Size: { X: > 0, Y: > 0 } size }) return;
        var height = Screen.Height * EmblemHeight;
        var width = height * size.X / size.Y;
        emblem.Paint(canvas, new((Screen.Width - width) / 2, (Screen.Height - height) / 2, width, height), Colour.White.WithAlpha(opacity));
    }

    [OnLoad(LoadPhase.Reset, 110)]
    static void Reset()
    {
        (isUp, emblem) = (false, null);
        Engine.Each(FrameMoment.Draw, Draw);
    }
}
