/*
 * Turns keyboard input into changes of the field's text between BeginTyping and EndTyping. Take
 * sorts the events, TakeKey picks the deed for a key, and changes to the text or caret run through
 * Edit, which sets the editor's limits, checks the result, redraws and reports. Text still being
 * composed waits in composed, apart from Text, until it is written.
 */
namespace Diya;

public sealed partial class CanvasField
{
    string composed = "";

    internal void BeginTyping()
    {
        hasJustBegun = true;
        editor.SelectAll();
        TextEntry.Start(Box.OnScreen, IsPassword, IsWholeNumber);
        Show();
    }

    internal void EndTyping()
    {
        KeepComposed();
        TextEntry.Stop();
        Show();
        Guarded.Raise(EditingEnded, Text);
    }

    /// <summary>True when the key or text did something here.</summary>
    internal bool Take(InputEvent happened)
    {
        switch (happened.Kind)
        {
            case InputKind.Text:
                composed = "";
                return Edit(() => editor.Write(happened.Text ?? ""));
            case InputKind.Composition:
                composed = happened.Text ?? "";
                // A composition replaces the selection, so that is erased first; otherwise a null
                // change still lets Edit redraw.
                return Edit(composed.Length > 0 && editor.HasSelection ? () => editor.Erase(back: false) : null);
            default:
                return happened.Kind == InputKind.KeyDown && TakeKey(happened.Key, happened.Modifiers);
        }
    }

    bool TakeKey(Key key, Modifiers modifiers)
    {
        var select = (modifiers & Modifiers.Shift) != 0;
        switch (key)
        {
            // Must stand before the plain Return case below, which gives up the focus and submits.
            case Key.Return or Key.KeypadEnter when IsMultiLine: return Edit(() => editor.Write("\n"));
            case Key.UpArrow or Key.DownArrow when IsMultiLine && Label is { } label:
                return Edit(() => editor.MoveTo(label.IndexBeside(editor.Caret, lines: key == Key.UpArrow ? -1 : 1), select));
            case Key.Home or Key.End: return Edit(() => editor.MoveTo(key == Key.Home ? 0 : Text.Length, select));
            case Key.Tab:
                Neighbour(back: select).Select();
                return true;
            case Key.Escape:
                CanvasFocus.Lose();
                return true;
            case Key.Return or Key.KeypadEnter:
                CanvasFocus.Lose();
                Guarded.Raise(Submitted, Text);
                return true;
            default: return editor.DeedOf(key, modifiers, IsPassword, mayWrite: true) is { } deed && Edit(deed);
        }
    }

    /// <summary>
    /// Returns true even when nothing changed, so the key still counts as taken.
    /// </summary>
    bool Edit(Action? change)
    {
        var before = Text;
        editor.MultiLine = IsMultiLine;
        editor.MaxLength = Limit;
        change?.Invoke();
        // A lone minus passes, so that a negative number can be begun; "4-" is refused, since only
        // a leading minus is skipped.
        if (IsWholeNumber && Text != before && Text.AsSpan(Text.StartsWith('-') ? 1 : 0).ContainsAnyExceptInRange('0', '9')) editor.Refuse(before);
        Show();
        if (Text != before) Guarded.Raise(Changed, Text);
        return true;
    }

    /// <summary>Keeps what is still being composed when the player clicks elsewhere: a Korean text would lose its last syllable otherwise.</summary>
    void KeepComposed()
    {
        if (composed is not { Length: > 0 } text) return;
        // Emptied before Edit, whose redraw and listeners would otherwise meet the same text both
        // composed and written.
        composed = "";
        Edit(() => editor.Write(text));
        TextEntry.EndComposition(text);
    }

    /// <summary>The next field of the same window, and round again.</summary>
    CanvasField Neighbour(bool back)
    {
        var window = GetInParents<CanvasGroup>()?.Object ?? Object.Root;
        // This field stays in even when unusable, so IndexOf finds it and the list is never empty.
        var fields = window.GetAllInChildren<CanvasField>().FindAll(other => other == this || other.IsUsable && other.Box.IsShown);
        // Going back adds Count - 1 instead of subtracting 1, which keeps the remainder from being
        // negative: from 0 of 3, (0 + 2) % 3 = 2.
        return fields[(fields.IndexOf(this) + (back ? fields.Count - 1 : 1)) % fields.Count];
    }
}
