namespace Qel;

/// <summary>The ground that both pages of the fellowship stand on: the middle of the window, the line below it, questions and ways out.</summary>
sealed class FellowDesk(GameWindow window, NamedParts parts)
{
    public const string Names = "fw_rowscroll", Standings = "fwz_table";

    readonly Receipt receipt = new(parts["fw_receipt"], "fw__receipt");

    public void PaintSoon() => window.PaintSoon();

    public void LeaveFor(Action road) => window.LeaveFor(road);

    public void Ask(Question question) => question.Put(window);

    public void Say(string text, Receipt.Kind kind = Receipt.Kind.Plain) => receipt.Show(text, kind);

    public void Done(string text, Receipt.Kind kind)
    {
        QelUIAudio.Confirm();
        Say(text, kind);
        PaintSoon();
    }

    /// <summary>Another page, circle or board has been chosen.</summary>
    public void ShowAnotherPage()
    {
        parts.Get<ScrollView>("fw_rowscroll").Offset = parts.Get<ListView>("fwz_list").ScrollView.Offset = default;
        parts["fw_page"].PlayIn("k-pane-in");
        PaintSoon();
    }

    /// <param name="list">The page's own list.</param>
    /// <param name="empty">Says what will appear there; null when something has.</param>
    public void ShowMiddle(string list, string? empty)
    {
        parts.Show("fw_empty", empty is not null);
        foreach (var one in (string[])[Names, Standings]) parts.Show(one, one == list && empty is null);
        parts.Set("fw_empty_t", empty ?? "");
    }
}
