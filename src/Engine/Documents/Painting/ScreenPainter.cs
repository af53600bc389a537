namespace Diya;

/// <summary>
/// Brings panels and canvases onto the screen, above what the cameras drew, and into the pictures that some of them are for. They are painted before
/// the world is drawn and only laid over it afterwards: to change a picture that is in use, a software renderer first finishes all that it
/// has begun.
/// </summary>
static class ScreenPainter
{
    static readonly List<Panel> shown = [];
    static readonly List<Panel> one = [];
    static readonly List<Canvas> noCanvases = [];
    static RenderTarget? layer;
    static bool hasChanged;

    /// <summary>The picture of all panels that are shown on the screen itself; null when nothing is drawn at all.</summary>
    public static UiPicture? Picture { get; private set; }

    static void Paint()
    {
        hasChanged = false;
        if (!Screen.IsVisible || Picture is not { } picture) return;
        shown.Clear();
        for (var i = Panel.TopDown.Count - 1; i >= 0; i--)
        {
            var panel = Panel.TopDown[i];
            if (panel.Target is not { } target) shown.Add(panel);
            else if (target.Exists()) DrawInto(target, panel);
        }
        if (layer is null || (layer.Width, layer.Height) != (Screen.Width, Screen.Height))
        {
            layer?.Destroy();
            // Without a graphics processor it is only written into; with one, the painter needs a place for its masks.
            layer = new(Screen.Width, Screen.Height, "Documents") { IsFlat = Gpu.IsSoftware };
        }
        picture.PaintInto(layer);
        hasChanged = picture.Update(shown, Canvas.Overlays);
    }

    static void Show()
    {
        if (!Screen.IsVisible || Picture is not { } picture) return;
        if (Screen.StartsAnew) picture.Show();
        else if (hasChanged) picture.ShowPainted(Screen.KeepsWorld);
        if (hasChanged) Screen.MarkChanged();
        picture.Rest();
    }

    static void DrawInto(RenderTarget target, Panel panel)
    {
        one.Clear();
        one.Add(panel);
        panel.Picture!.PaintInto(target);
        panel.Picture.Update(one, noCanvases);
        panel.Picture.Rest();
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        Picture = Engine.Options.Screen == ScreenKind.None ? null : new();
        Engine.Each(FrameStep.WindowPainting, Paint);
        Engine.Each(FrameStep.WindowLayer, Show);
        Engine.AtStop(static () => Picture?.Release());
    }
}
