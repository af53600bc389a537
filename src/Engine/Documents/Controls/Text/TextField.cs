namespace Diya;

/// <summary>The characters that a field takes, which decide the keys of a phone's keyboard.</summary>
public enum Keypad { Text, Numbers }

/// <summary>A text that the player can write.</summary>
public class TextField : Control<string>
{
    public const string ClassName = "text-field";
    bool password, multiLine, writing;

    public TextField() : base("")
    {
        Classes.Add(ClassName);
        Focusable = true;
        Input = new(this);
        AddInner(Input);
        On<FocusOut>(_ => Commit());
    }

    /// <summary>The part that holds the text and has the keyboard.</summary>
    public TextInput Input { get; }

    protected internal override Element FocusTarget => Input;

    /// <summary>The value changes only when the player is done: with Return or when the keyboard goes elsewhere.</summary>
    public bool Delayed { get; set; }

    /// <summary>The longest text that can be written, in 16-bit units; 0 for no limit.</summary>
    public int Length
    {
        get => Input.Editor.MaxLength;
        set => Input.Editor.MaxLength = value;
    }

    /// <summary>Shows dots, and never gives the text to the clipboard.</summary>
    public bool Password
    {
        get => password;
        set
        {
            password = value;
            Input.Changed();
        }
    }

    public bool MultiLine
    {
        get => multiLine;
        set
        {
            Input.Editor.MultiLine = multiLine = value;
            Classes.Set("text-field--lines", value);
            if (value && Scroller is null)
            {
                Scroller = new();
                Scroller.OnChange(Input.ScrollTo);
                AddInner(Scroller);
            }
            Input.Changed();
        }
    }

    /// <summary>Stands beside text of several lines that is longer than its field.</summary>
    public Scroller? Scroller { get; private set; }

    public bool ReadOnly { get; set; }
    public Keypad Keypad { get; set; }

    /// <summary>Shown while nothing is written.</summary>
    public string Placeholder
    {
        get => PlaceholderLabel?.Text ?? "";
        set
        {
            if (PlaceholderLabel is null)
            {
                if (value.Length == 0) return;
                PlaceholderLabel = Part(new Label(), "text-field__placeholder");
                Input.Add(PlaceholderLabel);
            }
            PlaceholderLabel.Text = value;
            Input.Changed();
        }
    }

    public Label? PlaceholderLabel { get; private set; }

    public int Caret
    {
        get => Input.Editor.Caret;
        set => Input.MoveCaret(value);
    }

    public void SelectAll() => Input.Select(0, Input.Text.Length);

    /// <summary>A press beside the text goes to the letter next to it.</summary>
    protected internal override void Respond(UiEvent happened)
    {
        if (happened is PointerDown { Button: 0 } press && press.Target == this) Input.Press(press);
    }

    protected override string Limit(string value) => value ?? "";

    protected override void ShowValue()
    {
        if (!writing) Input.SetText(Value);
    }

    /// <summary>The player wrote something.</summary>
    internal void Written(string text)
    {
        if (Delayed) return;
        writing = true;
        try
        {
            Value = text;
        }
        finally
        {
            writing = false;
        }
        // Whoever overrides the value, or listens to it, may have set another one.
        if (Value != text) Input.Refuse(Value);
    }

    /// <summary>Takes over what was written, where that waits.</summary>
    internal void Commit()
    {
        if (Input.Text != Value) Value = Input.Text;
    }
}
