namespace Qel;

/// <summary>
/// A piece of the HUD stays whole or goes: what an open window would cut comes back as soon as the window has closed or moved. Each piece
/// bears the class "hud-piece".
/// </summary>
static class WholePieces
{
    const string Mark = "hud-piece", Cut = "hud-piece--cut";
    const float LookSeconds = 0.1f;
    /// <summary>In pixels: what a rim or a shadow may share with a window.</summary>
    const float Slack = 5;

    static readonly List<Rect> windows = [];
    static List<Element> cut = [];
    static double lookedAt;

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        cut = [];
        lookedAt = double.NegativeInfinity;
        Engine.Each(FrameStep.Animation, Frame);
    }

    static void Frame()
    {
        if (Clock.UnscaledTime - lookedAt < LookSeconds) return;
        lookedAt = Clock.UnscaledTime;
        windows.Clear();
        var lowest = GameWindow.AddPlaces(windows);
        if (QelEmoteWindow.List is { IsShown: true, Panel: { } listPanel } list)
        {
            windows.Add(InPixels(list));
            lowest = MathF.Min(lowest, listPanel.Order);
        }
        if (windows.Count == 0 && cut.Count == 0) return;
        var before = cut;
        cut = [];
        if (windows.Count > 0 && QelHudSystem.Instance is { IsDisplayed: true })
            foreach (var panel in Panel.TopDown)
                if (panel.Order < lowest) cut.AddRange(panel.Root.FindAllByClass(Mark).FindAll(IsCut));
        foreach (var piece in before)
            if (!cut.Contains(piece)) piece.Classes.Remove(Cut);
        foreach (var piece in cut) piece.Classes.Add(Cut);
    }

    static bool IsCut(Element piece)
    {
        if (!piece.IsShown) return false;
        var area = InPixels(piece).Grown(-Slack);
        return windows.Exists(window => window.Overlaps(area));
    }

    /// <summary>Where a shown element is on the screen.</summary>
    public static Rect InPixels(Element shown)
    {
        var (area, scale) = (shown.PanelArea, shown.Panel!.PixelsPerUnit);
        return new(area.X * scale, area.Y * scale, area.Width * scale, area.Height * scale);
    }
}
