namespace Qel;

// The line that types itself out. What is still to come stands there faintly, so that no word jumps to the next row.
public sealed partial class QelDialogueWindow
{
    const int TypingMs = 30, LettersAStroke = 2;

    string body = "";
    int typed;
    ScheduledJob? typer;

    /// <summary>A line with so many of its characters typed. The cut falls neither into a tag nor between the halves of a character.</summary>
    public static string PartlyTyped(string line, int typed)
    {
        var cut = Math.Clamp(typed, 0, line.Length);
        var opening = line.AsSpan(0, cut).LastIndexOf('<');
        if (opening >= 0) cut = Math.Max(cut, line.IndexOf('>', opening) + 1);
        if (cut < line.Length && char.IsLowSurrogate(line[cut])) cut++;
        return cut < line.Length ? $"{line[..cut]}<color=#3C382FAA>{line[cut..]}</color>" : line;
    }

    void StartTyping(string text)
    {
        // Half a line is in no phrase book.
        body = QelLocalize.T(text);
        typed = 0;
        typer?.Pause();
        Need<ScrollView>("dlg_linescroll").Offset = default;
        if (body.Length == 0 || CalmMotion.IsOn) typed = body.Length;
        else typer = Need("dlg_line").Schedule.Every(TypingMs, Type, TypingMs);
        PaintLine();
    }

    void Type()
    {
        typed += LettersAStroke;
        if (typed < body.Length) PaintLine();
        else FinishTyping();
    }

    void FinishTyping()
    {
        typed = body.Length;
        typer?.Pause();
        PaintLine();
    }

    void PaintLine()
    {
        Need<Label>("dlg_line").Text = PartlyTyped(body, typed);
        Need("dlg_skip").Displayed = typed < body.Length;
    }
}
