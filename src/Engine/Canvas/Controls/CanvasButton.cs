namespace Diya;

public sealed class CanvasButton : CanvasControl, IClickable
{
    public event Action? Clicked;

    /// <summary>The click's listeners, for code that looks for one by its target and its method.</summary>
    public IEnumerable<Action> Listeners => Clicked?.GetInvocationList().Cast<Action>() ?? [];

    /// <summary>Does what a click does, whether the button can be seen and used or not.</summary>
    public void Invoke() => Guarded.Raise(Clicked);

    public void RemoveListeners() => Clicked = null;

    public void OnPointerClick(CanvasPointer pointer)
    {
        if (IsUsable && pointer.Button == 0) Guarded.Raise(Clicked);
    }
}
