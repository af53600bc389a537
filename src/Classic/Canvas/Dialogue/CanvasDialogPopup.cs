using Qel;

namespace Selvane;

/// <summary>
/// A message, or a question, before the world. Whoever shows it makes its object active first; every button closes it.
/// </summary>
public sealed class CanvasDialogPopup : CanvasPart, INoticeDoor, IMeaningful
{
    const float KeyOrder = 33000;

    static CanvasDialogPopup? instance;

    public CanvasLabel? textElement, RichTextElement;
    public CanvasButton? okButton, yesButton, noButton;

    /// <summary>The one that started first.</summary>
    public static CanvasDialogPopup? Instance => instance.Live();

    public void ShowDialogPopup(string text, bool showButton)
    {
        Write(text, isQuestion: false, showButton);
        if (showButton) okButton?.Select();
    }

    public void ShowDialogOptionPopup(string text) => Write(text, isQuestion: true, showButton: false);

    public void Tell(string message) => Say(message, canBeClosed: true);

    /// <summary>Brings the popup up with it.</summary>
    public void Say(string message, bool canBeClosed)
    {
        Object.Active = true;
        ShowDialogPopup(message, canBeClosed);
    }

    /// <inheritdoc cref="Say"/>
    public void Ask(string question)
    {
        Object.Active = true;
        ShowDialogOptionPopup(question);
    }

    public void Close() => Object.Active = false;

    protected override void OnStarted() => instance = instance.Live() ?? this;

    protected override void OnEnabled()
    {
        Router.OnEscape(KeyOrder, Dismiss);
        Router.OnReturn(KeyOrder, TakeReturn);
    }

    protected override void OnDisabled()
    {
        Router.OffEscape(Dismiss);
        Router.OffReturn(TakeReturn);
    }

    /// <summary>A question wants a click, and is never answered with yes by a key that was meant for something else.</summary>
    bool TakeReturn()
    {
        if (okButton is not { IsActive: true } ok) return false;
        ok.Invoke();
        return true;
    }

    /// <summary>Answers no, or closes what asks nothing.</summary>
    bool Dismiss()
    {
        if ((noButton is { IsActive: true } ? noButton : okButton) is { IsActive: true } button) button.Invoke();
        return true;
    }

    void Write(string text, bool isQuestion, bool showButton)
    {
        (textElement, RichTextElement).WritePlain(text);
        okButton?.Object.Active = showButton;
        yesButton?.Object.Active = isQuestion;
        noButton?.Object.Active = isQuestion;
    }
}
