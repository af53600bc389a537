namespace Selvane;

public delegate void DialogueButtonFunction();

/// <summary>One of the buttons below a talk, which does something else on each of its pages.</summary>
public sealed class CanvasDialogueBarButton : CanvasPart
{
    public CanvasLabel? buttonText, RichButtonText;
    public DialogueButtonFunction? buttonFunction;

    public void SetButtonFunction(DialogueButtonFunction? function, string text)
    {
        buttonFunction = function;
        (buttonText, RichButtonText).Write(text);
    }

    public void DialogueButtonClicked() => buttonFunction?.Invoke();
}
