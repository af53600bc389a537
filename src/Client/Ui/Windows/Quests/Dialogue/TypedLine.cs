namespace Qel;

/// <summary>The line that types itself out. Words to come stand there faintly, so that none jumps to the next row.</summary>
sealed class TypedLine
{
    const int TypingMs = 30, LettersAStroke = 2;

    readonly ScrollView scroller;
    readonly Label line;
    readonly Element skip;
    string body = "";
    int typed;
    ScheduledJob? typer;

    public TypedLine(Wiring wiring, Element card)
    {
        scroller = card.Need<ScrollView>("dlg_linescroll");
        line = card.Need<Label>("dlg_line");
        skip = card.Need("dlg_skip");
        QelDragScroll.Enable(scroller);
        scroller.VerticalScrollerVisibility = ScrollerVisibility.Hidden;
        wiring.Click(card.Need("dlg_rule"), FinishTyping);
        wiring.Click(card.Need("dlg_body"), FinishTyping);
    }

    /// <summary>A line with so many of its characters typed. The cut falls neither into a tag nor between the halves of a character.</summary>
    public static string PartlyTyped(string line, int typed)
    {
        var cut = Math.Clamp(typed, 0, line.Length);
        var opening = line.AsSpan(0, cut).LastIndexOf('<');
        if (opening >= 0) cut = Math.Max(cut, line.IndexOf('>', opening) + 1);
        if (cut < line.Length && char.IsLowSurrogate(line[cut])) cut++;
        return cut < line.Length ? $"{line[..cut]}<color=#3C382FAA>{line[cut..]}</color>" : line;
    }

    public void StartTyping(string text)
    {
        // Half a line is in no phrase book.
        body = QelLocalize.T(text);
        typed = 0;
        Pause();
        scroller.Offset = default;
        if (body.Length == 0 || CalmMotion.IsOn) typed = body.Length;
        else typer = line.Schedule.Every(TypingMs, Type, TypingMs);
        PaintLine();
    }

    void Type()
    {
        typed += LettersAStroke;
        if (typed < body.Length) PaintLine();
        else FinishTyping();
    }

    public void FinishTyping()
    {
        typed = body.Length;
        Pause();
        PaintLine();
    }

    public void Pause() => typer?.Pause();

    void PaintLine()
    {
        line.Text = PartlyTyped(body, typed);
        skip.Displayed = typed < body.Length;
    }
}
