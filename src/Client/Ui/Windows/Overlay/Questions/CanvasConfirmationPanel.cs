using Qel;

namespace Selvane;

public delegate void ConfirmationResponseMulti(object[] confirmObject, bool accepted);

/// <summary>The framework's way to have something confirmed. It has no box of its own: the overlay asks, or the set-up's box.</summary>
public sealed class CanvasConfirmationPanel : Component
{
    static CanvasConfirmationPanel? instance;

    /// <summary>Withdraws the question that was asked last; null once that is answered.</summary>
    Action? takeBack;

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

    /// <summary>Withdraws the question that was asked last. From the overlay its asker hears no, else nothing.</summary>
    public void Hide() => takeBack?.Invoke();

    public void CancelClicked() => Hide();

    void Raise(string message, float seconds, Action<bool> onAnswer)
    {
        Action? takeThisBack = null;
        if (QelOverlay.Instance is null && Door<IQuestionBox>.Window is not null)
        {
            var question = new Question { Message = RichText.Escape(message), Seconds = seconds, Yes = () => Answer(true), No = () => Answer(false) };
            takeBack = takeThisBack = question.Withdraw;
            question.Put(this);
        }
        else
        {
            takeBack = takeThisBack = () => QelOverlay.Cancel(Answer);
            QelOverlay.Confirm(message, Answer, seconds);
        }

        void Answer(bool accepted)
        {
            if (takeBack == takeThisBack) takeBack = null;
            onAnswer(accepted);
        }
    }
}
