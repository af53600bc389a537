using System.Diagnostics.CodeAnalysis;

namespace Diya;

/// <summary>How keys press a button or whatever else can be pressed.</summary>
public static class Pressing
{
    const float ShownMs = 120;

    /// <summary>Whether the pointer could press it: not while it is disabled, or a veil or another window lies over it.</summary>
    public static bool IsWithinReach([NotNullWhen(true)] this Element? element) => element is { EnabledInTree: true } && element.LiesOpen();

    /// <summary>
    /// Has Return press an element, as <see cref="Wiring.Return(float, Func{bool})"/> wants it: false leaves the key to others. One that is
    /// disabled for now keeps the key and does nothing.
    /// </summary>
    public static bool TakeReturn(this Element? element)
    {
        if (element is null || !element.LiesOpen()) return false;
        if (element.EnabledInTree) element.Send(UiEvent.Take<Submit>());
        return true;
    }

    static bool LiesOpen(this Element element) =>
        element is { IsShown: true, Panel: { } panel } && element.Holds(Router.Pick(panel.ToScreen(element.PanelArea.Centre)) as Element);

    internal static void ByKey(Element element, UiEvent happened)
    {
        switch (happened)
        {
            case KeyDown { Repeated: false, Key: Key.Return or Key.KeypadEnter or Key.Space } when !KeyboardFocus.CameByPress:
                happened.Prevent();
                element.Send(UiEvent.Take<Submit>());
                break;
            case Submit:
                element.SetState(ElementStates.Pressed, true);
                element.Schedule.Once(() => element.SetState(ElementStates.Pressed, false), ShownMs);
                element.Press();
                element.Send(UiEvent.Take<Click>());
                break;
        }
    }
}
