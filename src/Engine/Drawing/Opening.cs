namespace Diya;

/// <summary>
/// The first picture of the game: its emblem on a dark ground. Windows come up in front of it, and the ground fades once the world behind them stands
/// there complete.
/// </summary>
static class Opening
{
    const float FadeSeconds = 0.4f, LongestSeconds = 20;
    /// <summary>The emblem's height as a share of the screen's.</summary>
    const float EmblemHeight = 0.12f;

    static bool isUp;
    static int pictures;
    static double start, end;

    /// <summary>Shows it at once, before the first frame.</summary>
    public static void Show()
    {
        if (!Screen.IsVisible || Clock.SteppedBy is not null || Engine.Options.Emblem is not { } name) return;
        isUp = true;
        Screen.Picture!.Blacken();
        if (Resources.Load<Picture>(name) is { Size: { X: > 0, Y: > 0 } } emblem) Paint(emblem);
        Screen.ShowNow();
    }

    static void Draw()
    {
        // Without a camera the ground is dark by itself.
        if (!isUp || !Screen.IsVisible || !Camera.AnyOnScreen) return;
        if (pictures++ == 0) start = Clock.UnscaledTime;
        if (end == 0 && (pictures > 2 && Screen.IsComplete || Clock.UnscaledTime - start > LongestSeconds)) end = Clock.UnscaledTime + FadeSeconds;
        var left = end == 0 ? 1 : Maths.Clamp01((float)(end - Clock.UnscaledTime) / FadeSeconds);
        isUp = left > 0;
        if (left >= 1) Screen.Picture!.Blacken();
        else if (left > 0) PicturePass.Darken(Screen.Picture!, left);
    }

    static void Paint(Picture emblem)
    {
        var height = MathF.Round(Screen.Height * EmblemHeight);
        var width = MathF.Round(height * emblem.Size.X / emblem.Size.Y);
        var place = new Rect(MathF.Floor((Screen.Width - width) / 2), MathF.Floor((Screen.Height - height) / 2), width, height);
        using var surface = new PaintSurface(Screen.Picture!);
        var canvas = surface.Begin(place);
        canvas.DrawRect(place.ToSkia(), Paints.FillWith(Colour.Black));
        emblem.Paint(canvas, place, Colour.White);
        surface.Finish();
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        isUp = false;
        pictures = 0;
        start = 0;
        end = 0;
        Engine.Each(FrameStep.Opening, Draw);
    }
}
