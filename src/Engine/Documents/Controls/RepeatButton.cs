namespace Diya;

/// <summary>A button that acts as it goes down, and again and again while it is held.</summary>
public class RepeatButton : Button
{
    const float FirstRepeatMs = 380, RepeatEveryMs = 55;

    ScheduledJob? repeating;

    /// <summary>It has acted on the press, so the release does nothing.</summary>
    internal override void Press() { }

    protected internal override void Respond(UiEvent happened)
    {
        if (happened is PointerDown { Button: 0 } press && EnabledInTree) Hold(press.Pointer);
        else if (happened is Submit && happened.Target == this) base.Press();
        base.Respond(happened);
    }

    void Hold(int pointer)
    {
        Capture(pointer);
        repeating?.Pause();
        repeating = Schedule.Every(RepeatEveryMs, () =>
        {
            if (HasCapture(pointer) && IsShown && EnabledInTree) base.Press();
            else repeating!.Pause();
        }, FirstRepeatMs);
        base.Press();
    }
}
