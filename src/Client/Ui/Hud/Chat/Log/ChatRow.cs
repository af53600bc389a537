/*
 * Shows one line of the filtered view in elements that the page already holds. Show runs at each
 * paint and sets what depends on the line's place in the view, while Fill renders the line itself
 * and runs only when the row receives another one. Hide clears Line, so the next Show fills the
 * row again.
 */
namespace Qel;

/// <summary>One of the log's rows. Lines pass through it; it is never made anew.</summary>
sealed class ChatRow(Element page, int number)
{
    /// <summary>Within so many seconds a speaker's next line continues the last.</summary>
    const float ContinuesWithin = 30;

    readonly Label time = page.Need<Label>($"ch_time_{number}"), chip = page.Need<Label>($"ch_chip_{number}");

    public Element Root { get; } = page.Need($"ch_row_{number}");
    public Label Who { get; } = page.Need<Label>($"ch_who_{number}");
    public Label Text { get; } = page.Need<Label>($"ch_text_{number}");

    /// <summary>Null while the row is hidden.</summary>
    public ChatLine? Line { get; private set; }

    public void Hide()
    {
        Line = null;
        Root.Displayed = false;
    }

    public void Show(List<ChatLine> view, int index, bool timestamps)
    {
        var line = view[index];
        var before = index > 0 ? view[index - 1] : null;
        Root.Displayed = true;
        // A first line has no predecessor: its null names match nothing, so the time is not
        // compared.
        Root.Classes.Set("ch__row--cont", (before?.Who, before?.Chan) == (line.Who, line.Chan) && line.At - before!.At <= ContinuesWithin);
        // The stripe follows the index in the view, not the row's number, so it moves with its
        // line while scrolling.
        Root.Classes.Set("ch__row--alt", index % 2 == 0);
        time.Displayed = timestamps;
        if (!ReferenceEquals(line, Line)) Fill(Line = line);
    }

    void Fill(ChatLine line)
    {
        time.Text = line.ClockTime;
        chip.Text = ChatChannels.ChanTag(line.Chan);
        ChatChannels.Colour(chip, "d--", line.Chan);

        // Only other players can be tapped, not sources such as "System" nor the player.
        var isSomebodyElse = ChatChannels.IsTalk(line.Chan) && line.Who.Length > 0 && line.Who != QelSafeClient.Player?.Name;
        QelPatronTag.Bind(Who, PatronTierOf(line), line.ShownWho, " ");
        Who.IgnoresPointer = !isSomebodyElse;
        Who.Classes.Set("ch__who--hit", isSomebodyElse);
        ChatChannels.Colour(Who, "c--", line.Chan);

        Text.Text = ChatText.Render(line.Text);
        Text.IgnoresPointer = !Text.Text.Contains("<link=", StringComparison.Ordinal);
    }

    /// <summary>
    /// Without an Oid, only the player's own name can yield a tier.
    /// </summary>
    static int PatronTierOf(ChatLine line) =>
        line.Oid != 0 ? QelPatronState.TierOfOid(line.Oid) : line.Who == QelSafeClient.Player?.Name ? QelPatronState.HeldTier : 0;
}
