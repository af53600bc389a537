namespace Diya;

/// <summary>A text, or whatever is put into it, that does something when it is pressed by pointer or key.</summary>
public class Button : TextElement
{
    public const string ClassName = "button";

    public Button()
    {
        Classes.Add(ClassName);
        Focusable = true;
    }

    public Button(string text, Action? clicked = null) : this()
    {
        Text = text;
        Clicked += clicked;
    }

    /// <summary>Called when the button is pressed, before the <see cref="Click"/> event goes round.</summary>
    public event Action? Clicked;

    internal override int WiredCount => base.WiredCount + (Clicked?.GetInvocationList().Length ?? 0);
    internal override bool IsPressable => true;
    internal override void Press() => Clicked?.Invoke();

    protected internal override void Respond(UiEvent happened)
    {
        if (happened.Target == this) Pressing.ByKey(this, happened);
        base.Respond(happened);
    }
}
