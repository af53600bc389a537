namespace Diya;

/// <summary>Finds where windows hide the world entirely, and each other, so that no time is spent on drawing it there.</summary>
static class WorldCover
{
    /// <summary>Smaller ones are not worth it.</summary>
    const float FewestPixels = 100 * 100;

    /// <summary>The hidden part of the world ends this far inside of a window: a blur behind its edge must not take in what was left out.</summary>
    const float BlurMargin = 24;

    static void Find()
    {
        Screen.Hidden.Clear();
        if (!Screen.IsVisible || !Camera.AnyOnScreen) return;
        var panels = Panel.TopDown;
        for (var i = 0; i < panels.Count; i++)
        {
            panels[i].HiddenAreas = Screen.Hidden.Count;
            if (panels[i].Target is null) Find(panels[i].Root, panels[i].ToPixels);
        }
        foreach (var canvas in Canvas.Overlays) canvas.Drawing.Hide(Screen.Hidden, FewestPixels);
    }

    /// <summary>Whether an element lies entirely behind another panel's window.</summary>
    internal static bool Hides(Element element)
    {
        if (element.Panel is not { } panel) return false;
        var (area, scale) = (element.PanelArea, panel.PixelsPerUnit);
        var pixels = new Rect(area.X * scale, area.Y * scale, area.Width * scale, area.Height * scale);
        for (var i = Math.Min(panel.HiddenAreas, Screen.Hidden.Count) - 1; i >= 0; i--)
            if (Screen.Hidden[i].Holds(pixels)) return true;
        return false;
    }

    static void Find(Element element, in Affine parent)
    {
        var look = element.Now;
        if (look is not { Display: Display.Flex, Opacity: >= 1 } || look.Filter != default || element.Swing is not null || !element.HasPlace) return;
        var here = parent * element.InParent;
        if (!here.IsUpright || IsSmall(here.Around(element.Reach))) return;
        var area = look.Visibility == Visibility.Visible ? here.Around(BoxLooks.OpaqueArea(element.Box, look)) : default;
        area = LeftOut(area);
        if (!IsSmall(area)) Screen.Hidden.Add(area);
        // What a box with hidden overflow cuts off hides nothing.
        else if (look.Overflow == Overflow.Visible)
            for (var i = 0; i < element.Inner.Count; i++) Find(element.Inner[i], here);
    }

    /// <summary>The part of a hidden area that need not be drawn. Where it ends with the screen, nothing beside it is blurred.</summary>
    internal static Rect LeftOut(Rect area)
    {
        const float Edge = Camera.EdgeOfAWindow;
        return Gpu.IsSoftware || area.IsEmpty ? area : Rect.FromEdges(
            area.X <= Edge ? area.X : area.X + BlurMargin, area.Y <= Edge ? area.Y : area.Y + BlurMargin,
            area.Right >= Screen.Width - Edge ? area.Right : area.Right - BlurMargin,
            area.Bottom >= Screen.Height - Edge ? area.Bottom : area.Bottom - BlurMargin);
    }

    static bool IsSmall(Rect area) => area.IsEmpty || area.Width * area.Height < FewestPixels;

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        Screen.Hidden.Clear();
        Engine.Each(FrameStep.HiddenWorld, Find);
    }
}
