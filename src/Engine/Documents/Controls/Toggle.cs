namespace Diya;

/// <summary>On or off, as a check box, or as a switch with the class "switch". While it is on it has the class "toggle--on".</summary>
public class Toggle : Control<bool>
{
    public const string ClassName = "toggle";
    readonly Label caption = Part(new Label(), "toggle__text");

    public Toggle() : base(false)
    {
        Classes.Add(ClassName);
        Focusable = true;
        Face.Add(Part(new Element(), "toggle__mark"));
        AddInner(Face);
    }

    /// <summary>The part that shows the state.</summary>
    public Element Face { get; } = Part(new Element(), "toggle__box");

    /// <summary>The caption beside the box.</summary>
    public string Text
    {
        get => caption.Text;
        set
        {
            caption.Text = value;
            if (value.Length > 0 && caption.Parent is null) AddInner(caption);
        }
    }

    protected override void ShowValue() => Classes.Set("toggle--on", Value);

    internal override bool IsPressable => true;
    internal override void Press() => Value = !Value;

    protected internal override void Respond(UiEvent happened)
    {
        if (happened.Target == this) Pressing.ByKey(this, happened);
    }
}
