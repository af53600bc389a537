/*
 * Times a press on the confirm button and calls the given action once it has lasted holdSeconds.
 * The pointer events only set and clear holdStart, so HoldTick has to be called again and again
 * for the fill to grow and the hold to complete. A press counts only between Unlock and the next
 * SetLock, and all bound roots share that one lock and one hold.
 */
namespace Qel;

/// <summary>The button that deletes a character once it has been held for three seconds. A click on it does nothing.</summary>
/// <param name="held">It was held to the end.</param>
sealed class DeletionHold(Action held) : HallPiece<DeletionHold.BoundRoot>(static root => new(root))
{
    internal sealed class BoundRoot(Element screen)
    {
        public readonly Button? deleteConfirmButton = screen.Find<Button>("qel_cs_dialogConfirmButton");
        public readonly Element? deleteHoldFill = screen.Find("qel_cs_deleteHoldFill");
        public readonly Label? holdLabel = screen.Find<Label>("qel_cs_holdLabel");
    }

    const string HoldToDelete = "HOLD TO DELETE";
    const float holdSeconds = 3;

    bool isUnlocked;
    /// <summary>When the button was pressed; null while it is not held.</summary>
    double? holdStart;

    protected override void Bind(BoundRoot bound, Wiring toElements)
    {
        if (bound.deleteConfirmButton is not { } button) return;
        toElements.On<PointerDown>(button, _ => OnHoldDown(), Way.Down);
        toElements.On<PointerUp>(button, _ => OnHoldRelease(), Way.Down);
        toElements.On<PointerLeave>(button, _ => OnHoldRelease(), Way.Down);
        toElements.On<PointerCancel>(button, _ => OnHoldRelease(), Way.Down);
    }

    /// <summary>Shown or not, it is locked.</summary>
    public void Show(bool isShown)
    {
        foreach (var bound in boundRoots) bound.deleteConfirmButton?.Displayed = isShown;
        SetLock(HoldToDelete);
    }

    public void Unlock()
    {
        isUnlocked = true;
        foreach (var bound in boundRoots) bound.deleteConfirmButton?.Enabled = true;
        // Unlocking again during a hold leaves its progress in view instead of dropping it to 0.
        if (holdStart is null) ShowHold(0, HoldToDelete);
    }

    /// <summary>Ends a hold that is under way.</summary>
    public void SetLock(string caption)
    {
        isUnlocked = false;
        holdStart = null;
        foreach (var bound in boundRoots) bound.deleteConfirmButton?.Enabled = false;
        ShowHold(0, caption);
    }

    void OnHoldDown()
    {
        if (isUnlocked) holdStart = Clock.UnscaledTime;
    }

    void OnHoldRelease()
    {
        // A pointer that leaves without a hold must not overwrite the caption of a lock.
        if (holdStart is null) return;
        holdStart = null;
        ShowHold(0, HoldToDelete);
    }

    public void HoldTick()
    {
        if (holdStart is not { } start) return;
        // After 1.2 s, 1.8 s are left: the fill stands at 40 percent and the caption counts 2.
        var left = holdSeconds - (float)(Clock.UnscaledTime - start);
        ShowHold(Maths.Clamp01(1 - left / holdSeconds), left > 0 ? $"KEEP HOLDING · {MathF.Ceiling(left)}" : "DELETING…");
        if (left > 0) return;
        // Cleared before the call, so that the next tick cannot report the same hold again.
        holdStart = null;
        held();
    }

    void ShowHold(float progress, string caption)
    {
        foreach (var bound in boundRoots)
        {
            bound.deleteHoldFill?.Style.Width = Length.Percent(progress * 100);
            bound.holdLabel?.Text = caption;
        }
    }
}
