using Selvane;

namespace Qel;

// How the player answers: by a click, a held press, Return or Escape.
sealed partial class QuestionDialog
{
    const int TheKeyboard = -2;

    (int Pointer, double Since)? hold;
    int escFrame = -1;
    bool isListening, ownsKeys;

    public bool EatsEscape => Asking is { Keys: true } || escFrame == Clock.Frame;

    /// <summary>Not in the frame in which it was shown: the key that asked must not answer too.</summary>
    bool HearsKeys => Asking is { Keys: true } && !Device.IsMobile && Clock.Frame > shownInFrame;

    public void Listen(Wiring wiring)
    {
        wiring.Click(face.Yes, () =>
        {
            if (Asking is { Hold: <= 0 }) Answer(true);
        });
        wiring.Click(face.No, () => Answer(false));
        wiring.On<PointerDown>(face.Yes, down => StartHold(down.Pointer), Way.Down);
        wiring.On<PointerUp>(face.Yes, LetGo, Way.Down);
        wiring.On<PointerCancel>(face.Yes, LetGo);
        wiring.On<CaptureLost>(face.Yes, LetGo);
        wiring.Escape(QelOverlay.SortingOrder, TakeEscape);
        wiring.Return(QelOverlay.SortingOrder, TakeReturn);
        // While an amount is typed, keys go to its field and are nobody's hotkeys. Who went to "no" by Tab means it.
        wiring.On<KeyDown>(face.Box, key =>
        {
            if (key.Repeated || face.No.HasFocus) return;
            if (key.Key == Key.Escape ? TakeEscape() : key.Key is Key.Return or Key.KeypadEnter && TakeReturn()) key.Stop();
        }, Way.Down);

        isListening = true;
        TakeKeys();
        wiring.AtEnd(() =>
        {
            isListening = false;
            StopHold();
            ReleaseKeys();
        });
    }

    bool TakeReturn()
    {
        if (!HearsKeys) return false;
        if (Asking is { Hold: > 0 }) StartHold(TheKeyboard);
        else Answer(true);
        return true;
    }

    bool TakeEscape()
    {
        if (!HearsKeys) return false;
        escFrame = Clock.Frame;
        Answer(false);
        return true;
    }

    void StartHold(int pointer)
    {
        if (Asking is { Hold: > 0 }) hold = (pointer, Clock.UnscaledTime);
    }

    void LetGo(PointerEvent happened)
    {
        if (hold?.Pointer == happened.Pointer) StopHold();
    }

    void TickHold(Ask ask)
    {
        if (hold is { Pointer: TheKeyboard } && !Input.IsHeld(Key.Return) && !Input.IsHeld(Key.KeypadEnter)) StopHold();
        if (hold is not { Since: var since }) return;
        var progress = (float)(Clock.UnscaledTime - since) / ask.Hold;
        if (progress >= 1) Answer(true);
        else face.ShowHold(progress);
    }

    void StopHold()
    {
        hold = null;
        face.ShowHold(0);
    }

    void TakeKeys()
    {
        if (!isListening || Asking is not { Keys: true }) return;
        // Or Return would go on pressing the button that asked.
        KeyboardFocus.Element?.Blur();
        if (ClientAPI.Instance.Live() is { UiElementFocused: false } client) client.UiElementFocused = ownsKeys = true;
        // A phone's keyboard would cover what can be tapped.
        if (Asking.Spec is QelOverlay.AmountSpec && !FingerPlay.IsOn) face.TypeAmount();
    }

    void ReleaseKeys()
    {
        if (face.Box.Holds(KeyboardFocus.Element)) KeyboardFocus.Element!.Blur();
        if (ownsKeys) ClientAPI.Instance.Live()?.UiElementFocused = false;
        ownsKeys = false;
    }
}
