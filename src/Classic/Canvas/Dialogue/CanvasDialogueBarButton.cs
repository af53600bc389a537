namespace Selvane;

public delegate void DialogueButtonFunction();

/// <summary>One of the buttons below a talk, which does something else on each of its pages.</summary>
public sealed class CanvasDialogueBarButton : CanvasPart, IMeaningful
{
    public CanvasLabel? buttonText, RichButtonText;
    public DialogueButtonFunction? buttonFunction;
    string caption = "";

    /// <summary>It may come up where a reply was, or another of its kind.</summary>
    public object? Meaning => caption;

    public void SetButtonFunction(DialogueButtonFunction? function, string text)
    {
        buttonFunction = function;
        caption = text;
        (buttonText, RichButtonText).Write(text);
    }

    public void DialogueButtonClicked() => buttonFunction?.Invoke();
}
