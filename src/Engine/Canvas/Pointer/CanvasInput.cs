namespace Diya;

/// <summary>A canvas as the router sees it.</summary>
sealed class CanvasInput(Canvas canvas) : IUiLayer
{
    const float BelowAllOverlays = -1e6f;

    public bool IsOpen => canvas.Running;

    // Just below a panel of the same order.
    public float Order => canvas.Space == CanvasSpace.World ? BelowAllOverlays + (canvas.Order ?? 0) : MathF.BitDecrement(canvas.Order ?? 0);

    public bool IsTyping => CanvasFocus.Field is not null;

    public object? Pick(Vector2 pixels) => Pick(pixels, null);

    /// <summary>The topmost box at a point that takes the pointer; with a list it collects all of them, from the top down.</summary>
    public CanvasBox? Pick(Vector2 pixels, List<CanvasBox>? all)
    {
        if (!canvas.IsLayer || canvas.Root.Space == CanvasSpace.World && canvas.Eye is null) return null;
        return canvas.Box.TryLocalPoint(pixels, out var point) ? Pick(canvas.Box, point, Groups.Of(canvas.Object), all) : null;
    }

    public object? MeaningOf(object hit)
    {
        for (var element = (hit as CanvasBox)?.Object; element is not null; element = element.Parent)
        {
            // An enumerator would be allocated.
            for (var i = 0; i < element.Components.Count; i++)
                if (element.Components[i] is IMeaningful { Meaning: { } meaning } part && ((Component)part).IsActive) return meaning;
        }
        return null;
    }

    public void OnPointerOver(in InputEvent happened, object? hit) => CanvasPointer.Get(happened.Pointer).GoOver(happened, hit);
    public void OnPointer(in InputEvent happened, object? hit) => CanvasPointer.Get(happened.Pointer).Take(happened, this);
    public bool OnKey(in InputEvent happened) => CanvasFocus.Field?.Take(happened) ?? false;
    public bool TakeKeyboard(object hit, bool last) => false;
    public void OnKeyboardLost() => CanvasFocus.Lose();

    /// <summary>Goes against the drawing order, so that the topmost comes first.</summary>
    static CanvasBox? Pick(CanvasBox box, Vector2 point, Groups groups, List<CanvasBox>? all)
    {
        var isOpen = groups is { Opacity: > 0, BlocksPointer: true };
        if (!isOpen && box.GroupsApart.Length == 0 || box.Get<CanvasMask>() is { Enabled: true } mask && !mask.Covers(point)) return null;

        var children = box.Object.Children;
        for (var i = children.Count - 1; i >= 0; i--)
        {
            if (children[i] is not { Active: true, Box: { HasCanvasApart: false, InParent.Inverse: { } inward } child }) continue;
            if (Pick(child, inward.Apply(point), groups.With(child.Object), all) is { } hit) return hit;
        }
        if (!isOpen || !box.Area.Contains(point) || box.Get<CanvasGraphic>() is not { Enabled: true, TakesPointer: true }) return null;
        all?.Add(box);
        return all is null ? box : null;
    }
}
