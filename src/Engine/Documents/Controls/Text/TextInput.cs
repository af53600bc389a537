namespace Diya;

/// <summary>The part of a text field that text is written in. It has the keyboard for its field.</summary>
public sealed partial class TextInput : Element
{
    const float WheelStep = 18;
    readonly TextEditor editor = new();
    readonly TextField owner;
    string composed = "";
    int composedCaret, composedMarked;
    // While moving up and down, the column that short lines make us leave for a while.
    float? column;

    internal TextInput(TextField owner)
    {
        this.owner = owner;
        Classes.Add("text-field__input");
        On<FocusIn>(_ => StartTyping());
        On<FocusOut>(_ => StopTyping());
        On<GeometryChange>(_ => ShowCaret());
        On<StyleChange>(_ => Repaint());
    }

    /// <summary>The text as it stands there now, also before the field takes it as its value.</summary>
    public string Text => editor.Text;

    internal override bool WritesText => !owner.ReadOnly;

    /// <summary>Nobody mends a password that cannot be read, and who clicks a number means another one: 25 and not 1258.</summary>
    bool IsWrittenAnew => owner.Password || owner.Keypad == Keypad.Numbers;

    internal void SetText(string text)
    {
        editor.SetText(text);
        Changed();
    }

    /// <summary>The text in front of the player: with what is being composed, and hidden when it is a password.</summary>
    internal string ShownText
    {
        get
        {
            var text = composed.Length > 0 ? editor.Text.Insert(editor.Caret, composed) : editor.Text;
            return owner.Password ? new('•', text.Length) : text;
        }
    }

    int ShownCaret => editor.Caret + (composed.Length > 0 ? composedCaret : 0);

    // What the player does

    protected internal override void Respond(UiEvent happened)
    {
        if (happened.Target != this) return;
        switch (happened)
        {
            case PointerDown { Button: 0 } press: Press(press); break;
            case PointerMove move when HasCapture(move.Pointer): MoveCaret(IndexAt(move.LocalPosition), true); break;
            case WheelTurn wheel when owner.Scroller is { High: > 0 } scroller:
                scroller.Value += wheel.Turned.Y * WheelStep;
                wheel.Stop();
                break;
            case KeyDown key:
                if (Take(key)) key.Prevent();
                break;
            case TextTyped typed when WritesText:
                composed = "";
                Edit(() => editor.Write(typed.Text));
                typed.Prevent();
                break;
            case TextComposed text when WritesText: Compose(text); break;
        }
    }

    /// <summary>Keeps what is still being composed when the player clicks elsewhere: a Korean text would lose its last syllable otherwise.</summary>
    void KeepComposed()
    {
        if (composed.Length == 0) return;
        var text = composed;
        composed = "";
        Edit(() => editor.Write(text));
        TextEntry.EndComposition(text);
    }

    internal void Press(PointerDown press)
    {
        KeepComposed();
        var index = IndexAt(ToLocal(press.Position));
        if (press.Clicks == 2) editor.SelectWord(index);
        else if (press.Clicks > 2) editor.SelectAll();
        else editor.MoveTo(index, (press.Modifiers & Modifiers.Shift) != 0);
        column = null;
        ShowCaret();
        if (press.Clicks < 2 && (HasFocus || !IsWrittenAnew)) Capture(press.Pointer);
    }

    void Compose(TextComposed text)
    {
        if (editor.HasSelection && text.Text.Length > 0) Edit(() => editor.Erase(false));
        composed = text.Text;
        composedCaret = Math.Clamp(text.Caret, 0, text.Text.Length);
        composedMarked = text.Marked;
        Changed();
        text.Prevent();
    }

    /// <summary>True when the key did something here.</summary>
    bool Take(KeyDown key)
    {
        bool select = (key.Modifiers & Modifiers.Shift) != 0, word = (key.Modifiers & (Modifiers.Control | Modifiers.Alt)) != 0;
        switch (key.Key)
        {
            case Key.UpArrow or Key.DownArrow when owner.MultiLine:
                MoveLine(key.Key == Key.UpArrow ? -1 : 1, select);
                return true;
            case Key.Home: MoveCaret(word || !owner.MultiLine ? 0 : LineEdge(0), select); return true;
            case Key.End: MoveCaret(word || !owner.MultiLine ? Text.Length : LineEdge(float.MaxValue), select); return true;
            case Key.Return or Key.KeypadEnter when owner.MultiLine && !key.IsShortcut: Edit(() => editor.Write("\n")); return true;
            case Key.Return or Key.KeypadEnter: owner.Commit(); return true;
            case Key.Escape:
                owner.Blur();
                return true;
        }
        if (editor.DeedOf(key.Key, key.Modifiers, owner.Password, WritesText) is not { } deed) return false;
        Apply(deed);
        return true;
    }

    void Edit(Action change)
    {
        if (WritesText) Apply(change);
    }

    void Apply(Action change)
    {
        column = null;
        var before = editor.Text;
        change();
        if (editor.Text != before) owner.Written(editor.Text);
        Changed();
    }

    /// <summary>The field did not take the text: its own stays.</summary>
    internal void Refuse(string text) => editor.Refuse(text);

    // Caret and selection from code

    internal TextEditor Editor => editor;

    internal void MoveCaret(int index, bool select = false)
    {
        column = null;
        editor.MoveTo(index, select);
        ShowCaret();
    }

    internal void Select(int from, int to)
    {
        editor.Select(from, to);
        ShowCaret();
    }
}
