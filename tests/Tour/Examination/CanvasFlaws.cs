/// <summary>The same flaws, on the canvases that lie over the screen. Areas are pixels from the bottom left.</summary>
static class CanvasFlaws
{
    const float Faintest = 0.05f, Slack = 2, Far = 1e6f;

    /// <param name="Window">The topmost element of its window: the one with the outermost group, or else itself.</param>
    /// <param name="View">What the masks around it leave to be seen now.</param>
    /// <param name="Reach">The same, with all that scrolling can bring into view.</param>
    sealed record Seen(CanvasBox Box, SceneObject Window, Rect View, Rect Reach)
    {
        public Rect Area => Rect.Intersect(Box.OnScreen, View);
    }

    static Rect ScreenArea => new(0, 0, Screen.Width, Screen.Height);

    public static IEnumerable<Finding> OnTheScreen()
    {
        var everywhere = new Rect(-Far, -Far, 2 * Far, 2 * Far);
        var canvases = Scenes.FindComponents<Canvas>()
            .Where(canvas => canvas is { IsActive: true, Space: CanvasSpace.Overlay } && canvas.Root == canvas);
        var all = canvases.SelectMany(canvas => Below(new(canvas.Box, canvas.Object, everywhere, everywhere))).ToArray();
        return [.. all.SelectMany(InTexts), .. InControls(all), .. all.SelectMany(InPictures)];
    }

    static IEnumerable<Seen> Below(Seen seen)
    {
        var box = seen.Box;
        if (box.Get<CanvasMask>() is { Enabled: true })
        {
            var reach = Rect.Intersect(seen.Reach, box.OnScreen);
            if (box.GetInParents<CanvasScrollView>()?.Viewport == box) (reach.Y, reach.Height) = (-Far, 2 * Far);
            seen = seen with { View = seen.Area, Reach = reach };
        }
        if (box.DrawnOpacity >= Faintest) yield return seen;
        foreach (var child in box.Object.Children.Where(child => child is { Active: true, Box: not null }))
        {
            var window = seen.Window.Get<CanvasGroup>() is null ? child : seen.Window;
            foreach (var inner in Below(seen with { Box = child.Box!, Window = window })) yield return inner;
        }
    }

    static IEnumerable<Finding> InTexts(Seen seen)
    {
        // What is typed into a field scrolls, and is the player's own.
        if (seen.Box.Get<CanvasLabel>() is not ({ Enabled: true } label and not CanvasFieldText)
            || string.IsNullOrWhiteSpace(label.ShownText)) yield break;
        var letters = TextFlaws.WithoutBlanks(label.Letters, label.FontSize);
        var box = seen.Box.Rect;
        Vector2 from = label.Object.WorldPoint(letters.Position), to = label.Object.WorldPoint(letters.Position + letters.Size);
        var area = Rect.FromEdges(from.X, from.Y, to.X, to.Y);
        var visible = Rect.Intersect(area, seen.View);
        // A mask hides what lies on another page.
        if (visible.IsEmpty || !visible.Overlaps(ScreenArea)) yield break;

        var quote = TextFlaws.Quote(label.ShownText);
        if ((!ScreenArea.Holds(visible) || !seen.Reach.Holds(area)) && label.GetInParents<Selvane.IMayLeaveScreen>() is null)
            yield return new(Flaw.CutText, label.Object, $"has its text cut off: {quote}");
        else if (box.Width > 0 && !box.Grown(TextFlaws.Overhang * label.FontSize).Holds(letters))
            yield return new(Flaw.CutText, label.Object, $"is too small for its text: {quote}");
        if (!label.IsPlain && TextFlaws.IsKey(label.Text, label.ShownText)) yield return new(Flaw.RawKey, label.Object, $"shows a key: {quote}");
    }

    static IEnumerable<Finding> InControls(Seen[] all)
    {
        var controls = Array.FindAll(all, seen => IsControl(seen.Box) && !seen.Area.IsEmpty && !IsBackdrop(seen.Area));
        foreach (var (place, upper) in controls.Index())
        {
            if (!ScreenArea.Grown(Slack).Holds(upper.Area)) yield return new(Flaw.OffScreen, upper.Box.Object, "lies outside the screen");
            foreach (var lower in controls.Take(place).Where(lower => Covers(upper, lower)))
                yield return new(Flaw.Overlap, upper.Box.Object, "covers", lower.Box.Object);
        }
    }

    static IEnumerable<Finding> InPictures(Seen seen)
    {
        if (seen.Box.Get<CanvasPicture>() is { Enabled: true, Picture: { } picture }
            && Examiner.IsStandIn(picture) && seen.Area.Overlaps(ScreenArea))
            yield return new(Flaw.StandIn, seen.Box.Object, "shows a stand-in for its picture");
    }

    /// <summary>A scroll bar may lie over the edge of its rows, and a slider that only shows is no control.</summary>
    static bool IsControl(CanvasBox box) =>
        box.Get<CanvasControl>() is { Enabled: true } and not (CanvasScrollBar or CanvasSlider { Interactable: false, Handle: null })
        || box.Get<IDropTarget>() is not null;

    static bool IsBackdrop(Rect area) => area.Width > Screen.Width / 2f && area.Height > Screen.Height / 2f;

    static bool Covers(Seen upper, Seen lower) => upper.Window == lower.Window && !lower.Box.Object.Holds(upper.Box.Object)
        && Rect.Intersect(upper.Area, lower.Area) is { Width: > Slack, Height: > Slack } && !IsInAPopUp(upper.Box.Object, lower.Box.Object);

    /// <summary>A group with a ground of its own is meant to hide what lies below it.</summary>
    static bool IsInAPopUp(SceneObject upper, SceneObject lower)
    {
        for (var at = upper.Parent!; !at.Holds(lower); at = at.Parent!)
            if (at.Get<CanvasGroup>() is not null && at.Get<CanvasPicture>() is { Enabled: true, Colour.A: > 0 }) return true;
        return false;
    }
}
