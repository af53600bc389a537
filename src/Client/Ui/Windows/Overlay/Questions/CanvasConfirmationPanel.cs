using Qel;

namespace Selvane;

public delegate void ConfirmationResponseMulti(object[] confirmObject, bool accepted);

/// <summary>The framework's way to have something confirmed. It has no box of its own: the overlay asks.</summary>
public sealed class CanvasConfirmationPanel : Component
{
    static CanvasConfirmationPanel? instance;

    /// <summary>Of the question that was asked last, until it is answered.</summary>
    Action<bool>? pending;

    public static CanvasConfirmationPanel Instance => instance = instance.Live()
        ?? Scenes.Kept.Add("[QEL-ASK-001] Confirmation Forwarder", made => made.Add<CanvasConfirmationPanel>()).Get<CanvasConfirmationPanel>()!;

    protected override void OnCreated() => instance = instance.Live() ?? this;

    /// <param name="c">Above 0, the seconds of a countdown that ends in no.</param>
    public void ShowConfirmationBox(string message, object confirmObject, ConfirmationResponse? responseMethod, float c = 0) =>
        Raise(message, c, accepted => responseMethod?.Invoke(confirmObject, accepted));

    public void ShowConfirmationBox(string message, ConfirmationResponseMulti? responseMethod, params object[] confirmObjects) =>
        ShowConfirmationBox(message, responseMethod, 0f, confirmObjects);

    public void ShowConfirmationBox(string message, ConfirmationResponseMulti? responseMethod, float c, params object[] confirmObjects) =>
        Raise(message, c, accepted => responseMethod?.Invoke(confirmObjects, accepted));

    /// <summary>Withdraws the question that was asked last; its asker hears no.</summary>
    public void Hide() => QelOverlay.Cancel(pending);

    public void CancelClicked() => Hide();

    void Raise(string message, float seconds, Action<bool> onAnswer)
    {
        pending = Answer;
        QelOverlay.Confirm(message, pending, seconds);

        void Answer(bool accepted)
        {
            if (pending == Answer) pending = null;
            onAnswer(accepted);
        }
    }
}
