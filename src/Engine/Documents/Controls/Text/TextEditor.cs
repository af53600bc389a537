using System.Globalization;

namespace Diya;

/// <summary>
/// A text while it is written: caret, selection, undo. Positions count 16-bit units and never fall within a character.
/// </summary>
sealed partial class TextEditor
{
    readonly record struct Snapshot(string Text, int Caret, int Anchor);
    enum Deed { None, Type, Erase, Other }

    const int KeptSteps = 200;
    readonly List<Snapshot> undone = [], done = [];
    Deed lastDeed;

    public string Text { get; private set; } = "";
    public int Caret { get; private set; }
    /// <summary>The other end of the selection.</summary>
    public int Anchor { get; private set; }

    public bool MultiLine { get; set; }
    /// <summary>The longest text that can be written, in 16-bit units; no limit when 0 or less.</summary>
    public int MaxLength { get; set; }

    public int SelectionStart => Math.Min(Caret, Anchor);
    public int SelectionEnd => Math.Max(Caret, Anchor);
    public bool HasSelection => Caret != Anchor;
    public string Selected => Text[SelectionStart..SelectionEnd];

    /// <summary>Takes another text from outside. The caret stays as near as it can.</summary>
    public void SetText(string text)
    {
        if (text == Text) return;
        var atEnd = Caret == Text.Length;
        Text = text;
        Caret = Anchor = atEnd ? text.Length : Whole(Math.Min(Caret, text.Length));
        undone.Clear();
        done.Clear();
        lastDeed = Deed.None;
    }

    /// <summary>Takes back a change that a listener has refused, to the text from before it.</summary>
    public void Refuse(string text)
    {
        if (done.Count > 0 && done[^1].Text == text)
        {
            Restore(done[^1]);
            done.RemoveAt(done.Count - 1);
        }
        else
        {
            SetText(text);
        }
        lastDeed = Deed.None;
    }

    // Changing

    /// <summary>Writes text in place of the selection. What does not fit is left out.</summary>
    public void Write(string typed)
    {
        typed = Clean(typed);
        if (MaxLength > 0) typed = Cut(typed, MaxLength - (Text.Length - (SelectionEnd - SelectionStart)));
        if (typed.Length == 0 && !HasSelection) return;
        // A word typed in one go is undone in one go.
        Remember(typed.Length == 1 && !char.IsWhiteSpace(typed[0]) && !HasSelection ? Deed.Type : Deed.Other);
        Replace(SelectionStart, SelectionEnd, typed);
    }

    /// <summary>Removes the selection, or what lies between the caret and its next stop.</summary>
    public void Erase(bool back, bool word = false)
    {
        int from = SelectionStart, to = SelectionEnd;
        if (from == to)
        {
            var stop = word ? NextWord(Caret, back) : Next(Caret, back);
            (from, to) = (Math.Min(stop, Caret), Math.Max(stop, Caret));
        }
        if (from == to) return;
        Remember(HasSelection || word ? Deed.Other : Deed.Erase);
        Replace(from, to, "");
    }

    void Replace(int from, int to, string by)
    {
        Text = string.Concat(Text.AsSpan(0, from), by, Text.AsSpan(to));
        Caret = Anchor = from + by.Length;
    }

    /// <summary>A field of one line takes no line feeds, and none takes control characters.</summary>
    string Clean(string typed)
    {
        typed = typed.ReplaceLineEndings("\n").Replace('\t', ' ');
        if (!MultiLine) typed = typed.Replace('\n', ' ');
        return typed.Any(IsUnwanted) ? string.Concat(typed.Where(letter => !IsUnwanted(letter))) : typed;
    }

    static bool IsUnwanted(char letter) => char.IsControl(letter) && letter != '\n';

    static string Cut(string text, int length)
    {
        if (text.Length <= length) return text;
        var kept = 0;
        while (kept < text.Length && kept + StringInfo.GetNextTextElementLength(text, kept) is var next && next <= length) kept = next;
        return text[..kept];
    }

    // Undoing

    void Remember(Deed deed)
    {
        undone.Clear();
        if (deed == lastDeed && deed != Deed.Other) return;
        lastDeed = deed;
        if (done.Count == KeptSteps) done.RemoveAt(0);
        done.Add(new(Text, Caret, Anchor));
    }

    public void Undo() => Step(done, undone);
    public void Redo() => Step(undone, done);

    void Step(List<Snapshot> from, List<Snapshot> to)
    {
        if (from.Count == 0) return;
        to.Add(new(Text, Caret, Anchor));
        Restore(from[^1]);
        from.RemoveAt(from.Count - 1);
        lastDeed = Deed.None;
    }

    void Restore(Snapshot snapshot)
    {
        Text = snapshot.Text;
        Caret = snapshot.Caret;
        Anchor = snapshot.Anchor;
    }

    // Moving

    /// <summary>Puts the caret somewhere. With <paramref name="select"/> the other end of the selection stays.</summary>
    public void MoveTo(int position, bool select = false)
    {
        Caret = Whole(Math.Clamp(position, 0, Text.Length));
        if (!select) Anchor = Caret;
        lastDeed = Deed.None;
    }

    /// <summary>One character or word on; without <paramref name="select"/> a selection is left at its end instead.</summary>
    public void Move(bool back, bool word, bool select)
    {
        if (HasSelection && !select && !word) MoveTo(back ? SelectionStart : SelectionEnd);
        else MoveTo(word ? NextWord(Caret, back) : Next(Caret, back), select);
    }

    public void Select(int from, int to)
    {
        MoveTo(from);
        MoveTo(to, true);
    }

    public void SelectAll() => Select(0, Text.Length);

    /// <summary>Selects the word, the gap or the run of signs around a position.</summary>
    public void SelectWord(int position)
    {
        if (Text.Length == 0) return;
        position = Math.Clamp(position, 0, Text.Length - 1);
        var kind = KindOf(Text[position]);
        int from = position, to = position;
        while (from > 0 && KindOf(Text[from - 1]) == kind) from--;
        while (to < Text.Length && KindOf(Text[to]) == kind) to++;
        Select(from, to);
    }

    int Next(int from, bool back)
    {
        if (!back) return from < Text.Length ? from + StringInfo.GetNextTextElementLength(Text, from) : from;
        return Whole(from - 1);
    }

    /// <summary>The beginning of the character around a position.</summary>
    int Whole(int position)
    {
        // Characters are known from their beginning: a line feed is a safe place to start from.
        var start = position > 0 ? Text.LastIndexOf('\n', position - 1) + 1 : 0;
        while (start < position && start + StringInfo.GetNextTextElementLength(Text, start) is var next && next <= position) start = next;
        return Math.Max(0, start);
    }

    int NextWord(int from, bool back)
    {
        var at = from;
        if (back)
        {
            while (at > 0 && char.IsWhiteSpace(Text[at - 1])) at--;
            if (at == 0) return 0;
            for (var kind = KindOf(Text[at - 1]); at > 0 && KindOf(Text[at - 1]) == kind;) at--;
        }
        else
        {
            if (at == Text.Length) return at;
            for (var kind = KindOf(Text[at]); at < Text.Length && KindOf(Text[at]) == kind;) at++;
            while (at < Text.Length && char.IsWhiteSpace(Text[at])) at++;
        }
        return at;
    }

    static int KindOf(char letter) =>
        char.IsWhiteSpace(letter) ? 0
            : char.IsLetterOrDigit(letter) || letter == '_' || char.IsSurrogate(letter)
                || char.GetUnicodeCategory(letter) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark ? 1
            : 2;
}
