namespace Diya;

/// <summary>Which clicks count: a button, the modifier keys that must be down and no others, and how often in a row; 0 for any.</summary>
public readonly record struct ClickFilter(int Button = 0, Modifiers Modifiers = Modifiers.None, int Clicks = 0)
{
    public bool Fits(PointerEvent press) => press.Button == Button && press.Modifiers == Modifiers && (Clicks == 0 || press.Clicks == Clicks);
}

/// <summary>
/// Calls an action when its element is clicked in one of several ways, with any button. At first it is the left button without modifiers.
/// </summary>
public sealed class ClickManipulator(Action<PointerEvent> clicked) : Manipulator
{
    int pointer = -1, button;

    public List<ClickFilter> Filters { get; } = [new()];

    protected override void Attach(Element element)
    {
        element.On<PointerDown>(Press);
        element.On<PointerUp>(Release);
        element.On<PointerCancel>(Forget);
        element.On<Detach>(Forget);
    }

    protected override void Detach(Element element)
    {
        element.Off<PointerDown>(Press);
        element.Off<PointerUp>(Release);
        element.Off<PointerCancel>(Forget);
        element.Off<Detach>(Forget);
        pointer = -1;
    }

    void Press(PointerDown press)
    {
        foreach (var filter in Filters)
            if (filter.Fits(press)) (pointer, button) = (press.Pointer, press.Button);
    }

    void Release(PointerUp release)
    {
        if (release.Pointer != pointer || release.Button != button) return;
        pointer = -1;
        if (!release.Prevented && target is { } element && element.Covers(element.ToLocal(release.Position))) clicked(release);
    }

    void Forget(UiEvent happened) => pointer = -1;
}
