namespace Diya;

/// <summary>How keys press a button or whatever else can be pressed.</summary>
static class Pressing
{
    const float ShownMs = 120;

    public static void ByKey(Element element, UiEvent happened)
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
