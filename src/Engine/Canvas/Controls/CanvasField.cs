namespace Diya;

/// <summary>A text that the player writes.</summary>
public sealed partial class CanvasField : CanvasControl, IDraggable
{
    readonly TextEditor editor = new();
    bool hasJustBegun;
    /// <summary>The press has left everything selected, and the finger that slips on it changes nothing.</summary>
    bool keepsAll;

    /// <summary>After every change, by the player or through <see cref="Text"/>.</summary>
    public event Action<string>? Changed;

    /// <summary>Return was pressed.</summary>
    public event Action<string>? Submitted;

    /// <summary>The keyboard has left the field, by whatever road.</summary>
    public event Action<string>? EditingEnded;

    public CanvasFieldText? Label { get; set; }

    /// <summary>Shown while the field is empty.</summary>
    public CanvasLabel? Placeholder { get; set; }

    /// <summary>The longest text that can be typed; 0 for any.</summary>
    public int Limit { get; set; }

    /// <summary>Takes digits only, and a minus before them.</summary>
    public bool IsWholeNumber { get; set; }

    public bool IsMultiLine { get; set; }

    /// <summary>Shows a dot for each letter, and gives nothing to the clipboard.</summary>
    public bool IsPassword { get; set; }

    public string Text
    {
        get => editor.Text;
        set
        {
            var before = Text;
            SetSilently(value);
            if (Text != before) Guarded.Raise(Changed, Text);
        }
    }

    public int CaretPosition
    {
        get => editor.Caret;
        set
        {
            editor.MoveTo(value);
            Show();
        }
    }

    public bool IsFocused => CanvasFocus.Field == this;

    internal override bool DragsAtOnce => true;
    private protected override ControlStates OwnStates => IsFocused ? ControlStates.Focused : default;

    public void SetSilently(string? text)
    {
        editor.SetText(text ?? "");
        Show();
    }

    public void OnDrag(CanvasPointer pointer)
    {
        if (!IsFocused || keepsAll || Label is null) return;
        editor.MoveTo(Label.IndexAt(pointer.Position), select: true);
        Show();
    }

    internal override void Press(CanvasPointer pointer)
    {
        var begins = hasJustBegun;
        hasJustBegun = false;
        // Who clicks a number means to write another, and nobody mends a password that cannot be read.
        keepsAll = begins && (IsWholeNumber || IsPassword);
        if (keepsAll) return;
        KeepComposed();
        var index = Label?.IndexAt(pointer.Position) ?? Text.Length;
        if (pointer.Clicks == 2) editor.SelectWord(index);
        else if (pointer.Clicks > 2) editor.SelectAll();
        else editor.MoveTo(index, (pointer.Modifiers & Modifiers.Shift) != 0);
        Show();
    }

    protected internal override void OnEnabled() => Show();
    protected internal override void OnCopied(Component original) => editor.SetText(((CanvasField)original).Text);

    protected internal override void OnDisabled()
    {
        if (IsFocused) CanvasFocus.Lose();
    }

    void Show()
    {
        Placeholder.Live()?.Enabled = Text.Length + composed.Length == 0;
        if (Label.Live() is not { } label) return;
        label.Wrap = IsMultiLine;
        var shown = Text.Insert(editor.Caret, composed);
        label.Plain = IsPassword ? new('•', shown.Length) : shown;
        // What is being composed shows as selected.
        label.Mark(IsFocused ? (editor.Anchor, editor.Caret + composed.Length) : null);
        if (IsFocused) TextEntry.Move(label.Box.OnScreen);
    }
}
