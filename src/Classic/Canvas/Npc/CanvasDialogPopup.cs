namespace Selvane;

/// <summary>
/// A message, or a question, before the world. Whoever shows it makes its object active first; its layout says what the buttons do.
/// </summary>
public sealed class CanvasDialogPopup : CanvasPart
{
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

    protected override void OnStarted() => instance = instance.Live() ?? this;

    void Write(string text, bool isQuestion, bool showButton)
    {
        (textElement, RichTextElement).Write(text);
        okButton?.Object.Active = showButton;
        yesButton?.Object.Active = isQuestion;
        noButton?.Object.Active = isQuestion;
    }
}
