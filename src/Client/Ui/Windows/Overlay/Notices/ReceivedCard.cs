/*
 * Gathers what arrives within a short time into a list and paints it on a card with a fixed set of
 * rows. Receive and Announce both go through JoinBurst, which decides whether the list goes on or
 * starts anew, then change the list and call Paint to redraw it. Tick empties the list and plays
 * the card out when nothing has come for ItemLife.
 */
namespace Qel;

/// <summary>The card of what the player has just received, or of what was announced. What comes in one burst shares a card.</summary>
sealed class ReceivedCard
{
    const int CardRows = 5, ManyRows = 4;
    const float BurstGap = 0.5f, ItemLife = 3;

    sealed record ItemLine(string Name, int Count, Func<Picture?>? Icon);
    sealed record Row(Element Element, Element Icon, Label Name, Label Count);

    readonly List<ItemLine> lines = [];
    readonly Element card;
    readonly Label title, total, more;
    readonly Row[] rows;
    double lastLineAt;
    /// <summary>
    /// How many rows from the top have had their entrance, so that a repaint animates just the
    /// newcomers.
    /// </summary>
    int revealed;
    bool isAnnouncement;

    public ReceivedCard(Element screen)
    {
        card = screen.Need("ov_card");
        title = screen.Need<Label>("ov_card_t");
        total = screen.Need<Label>("ov_card_n");
        more = screen.Need<Label>("ov_card_more");
        rows = [.. Enumerable.Range(0, CardRows).Select(i => new Row(
            screen.Need($"ov_it_{i}"), screen.Need($"ov_it_ico_{i}"), screen.Need<Label>($"ov_it_n_{i}"), screen.Need<Label>($"ov_it_c_{i}")))];
        card.Displayed = false;
        QelHudFx.AttachFrameSweep(card, static () => new Colour(168 / 255f, 142 / 255f, 88 / 255f, 140 / 255f), 2.5f, 8);
    }

    public void Receive(string name, long count, Func<Picture?>? icon)
    {
        JoinBurst(announcement: false);
        // The name is the key: a repeat adds to its line and brings its own icon. Each count is
        // capped before the sum, which is taken in long, so 2,000,000,000 twice ends at
        // 2,147,483,647 and does not wrap.
        var at = lines.FindIndex(line => line.Name == name);
        if (at < 0) lines.Add(new(name, Capped(count), icon));
        else lines[at] = new(name, Capped((long)lines[at].Count + Capped(count)), icon);
        Paint();

        static int Capped(long count) => (int)Math.Clamp(count, int.MinValue, int.MaxValue);
    }

    public void Announce(string? text)
    {
        if (string.IsNullOrEmpty(text)) return;
        JoinBurst(announcement: true);
        lines.Add(new(text, 0, null));
        Paint();
    }

    /// <param name="isSeen">Its time does not run out behind a loading screen.</param>
    public void Tick(bool isSeen)
    {
        // While unseen the clock keeps restarting, which also holds the burst open: items that
        // come meanwhile share one card.
        if (!isSeen) lastLineAt = Clock.UnscaledTime;
        if (lines.Count == 0 || Clock.UnscaledTime < lastLineAt + ItemLife) return;
        // What is written on it fades with the card.
        lines.Clear();
        card.PlayOut("card--out", () => card.Displayed = false, 240);
    }

    void JoinBurst(bool announcement)
    {
        if (lines.Count == 0)
        {
            card.Displayed = true;
            card.PlayIn("ov-rise");
        }
        // Runs after the test for an empty list, so a card still up is refilled in place without
        // rising again.
        if (Clock.UnscaledTime > lastLineAt + BurstGap || announcement != isAnnouncement) Clear();
        isAnnouncement = announcement;
        lastLineAt = Clock.UnscaledTime;
    }

    void Clear()
    {
        lines.Clear();
        revealed = 0;
        foreach (var row in rows) row.Element.Classes.Remove("card__row--in");
    }

    void Paint()
    {
        title.Text = isAnnouncement ? "ANNOUNCEMENT" : "RECEIVED";
        total.Text = !isAnnouncement && lines.Count > 1 ? $"{lines.Count} ITEMS" : "";
        more.Text = $"+ {lines.Count - CardRows} more in your bag";
        more.Displayed = lines.Count > CardRows;
        card.Classes.Set("card--many", lines.Count >= ManyRows);
        foreach (var (i, row) in rows.Index())
        {
            row.Element.Displayed = i < lines.Count;
            if (i >= lines.Count) continue;
            Fill(row, lines[i]);
            // New rows follow one another by 40: with two revealed and four lines, rows 2 and 3
            // wait 16 and 56. The list is asked again when the time comes, as it may have shrunk
            // by then.
            if (i >= revealed) row.Element.Schedule.Once(() => row.Element.Classes.Set("card__row--in", i < lines.Count), (i - revealed) * 40 + 16);
        }
        revealed = Math.Min(lines.Count, CardRows);
    }

    void Fill(Row row, ItemLine line)
    {
        row.Name.Text = RichText.Escape(line.Name);
        row.Count.Text = line.Count > 1 ? $"×{QelNum.N(line.Count)}" : "";
        // Points and currencies may have none.
        var isPictured = !isAnnouncement && line.Icon is not null;
        row.Icon.Displayed = isPictured;
        row.Element.Classes.Set("card__row--pictured", isPictured);
        if (line.Icon is { } icon) LateIcon.Show(row.Icon, icon);
        else LateIcon.Clear(row.Icon);
    }
}
