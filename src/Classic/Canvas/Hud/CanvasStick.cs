/*
 * Turns one finger's drag into values for the "Horizontal" and "Vertical" virtual axes. A press
 * claims the stick and counts as a first drag; each drag goes through Push, which moves the handle
 * and writes both axes. Release, or the end of the wiring, runs LetGo, which frees the stick and
 * recentres it.
 */
namespace Selvane;

/// <summary>A stick on the screen, for players without keys. It feeds the two axes by which the player walks.</summary>
public sealed class CanvasStick : ListeningComponent, IPressable, IDraggable
{
    public CanvasBox handle = null!;

    VirtualAxis across = null!, ahead = null!;
    float opacityAtRest;

    /// <summary>The finger that holds it; others are not heard.</summary>
    int? held;

    float Range => (Object.Box!.Width - handle.Width) / 2;

    public void OnPointerDown(CanvasPointer pointer)
    {
        if (held is not null) return;
        held = pointer.Id;
        Get<CanvasGroup>()?.Opacity = 1;
        OnDrag(pointer);
    }

    public void OnDrag(CanvasPointer pointer)
    {
        if (pointer.Id == held && Object.Box!.TryLocalPoint(pointer.Position, out var point)) Push(point - Object.Box.Rect.Centre);
    }

    public void OnPointerUp(CanvasPointer pointer)
    {
        if (pointer.Id == held) LetGo();
    }

    protected override void OnCreated()
    {
        opacityAtRest = Get<CanvasGroup>()?.Opacity ?? 1;
        Object.Active = FingerPlay.IsOn;
    }

    protected override void Listen(Wiring wiring)
    {
        across = VirtualAxis.Register("Horizontal", wiring);
        ahead = VirtualAxis.Register("Vertical", wiring);
        wiring.AtEnd(LetGo);
    }

    void LetGo()
    {
        held = null;
        Get<CanvasGroup>()?.Opacity = opacityAtRest;
        Push(Vector2.Zero);
    }

    void Push(Vector2 way)
    {
        // A longer pull is cut to the rim, so each axis stays within -1 and 1: with a Range of 50,
        // a pull of (120, 0) becomes (50, 0) and Horizontal reads 1.
        if (way.Length > Range) way = way.Normalised * Range;
        handle.AnchoredPosition = way;
        across.Value = way.X / Range;
        ahead.Value = way.Y / Range;
    }
}
