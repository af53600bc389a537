/*
 * Paints the hall page: the announcement, the officer note, and a row for each rank with its head
 * count and rights. Paint reads all of it from the desk's source each time. EditAnnouncement is
 * public because the window also calls it for the rail, besides the pen on this page.
 */
using Selvane;
using static Qel.GuildWords;
using static Qel.RankWords;
using static Selvane.SelvaneGuildRankPermission;

namespace Qel;

/// <summary>The messages of the house, and the rights of its ranks.</summary>
sealed class HallFace
{
    const int MotdCap = 255;

    static readonly string[] numberWords = ["ONE", "TWO", "THREE", "FOUR", "FIVE", "SIX", "SEVEN", "EIGHT", "NINE", "TEN"];

    readonly NamedParts parts;
    readonly AshramDesk desk;
    readonly KeyedList<int, SelvaneGuildRank> rankRows;

    public HallFace(Wiring wiring, Element page, AshramDesk desk)
    {
        parts = new(page);
        this.desk = desk;
        rankRows = new(parts["as_ranks"], "ashram/rank", static rank => rank.rankLevel, (row, rank) =>
        {
            ShowRank(row.Need<Label>("rank"), Src, rank.rankLevel);
            // Counted from the roster, so a rank reads 0 until the members have arrived.
            row.Need<Label>("count").Text = $"{Src.Members.Count(member => member.rank == rank.rankLevel)}";
            row.Need<Label>("may").Text = PermProse(rank);
        }) { SelectedClass = null };
        wiring.Tap(parts["as_pen2"], EditAnnouncement);
    }

    GuildSource Src => desk.Src;

    public void Paint()
    {
        parts.SetVerbatim("as_hall_ann",
            Src.Motd.Length > 0 ? Src.Motd.Clipped(LongestText) : QelLocalize.T("No announcement set."));
        parts["as_pen2"].Enabled = desk.May(setmotd);
        var ranks = Src.RanksInOrder;
        rankRows.Show(ranks);
        // The word for n stands at index n - 1: 5 ranks give FIVE. With 11 there is no word and
        // the digits are used; with 0 the title below leaves the count out.
        var count = numberWords.ElementAtOrDefault(ranks.Length - 1) ?? $"{ranks.Length}";
        parts.Set("as_ranktitle", Joined(ranks.Length == 0 ? "THE RANKS" : $"THE {count} RANKS", "WHAT EACH MAY DO"));
        parts.Set("as_noranks", ranks.Length == 0 ? "The rank ladder has not arrived from the server yet." : "");
        parts.SetPlain("as_hall_by", Joined("ANNOUNCEMENT", "AUTHOR AND TIME ARE NOT ON THE WIRE",
            Src.Omotd.Length > 0 ? $"OFFICER NOTE: {Src.Omotd.Clipped(LongestText)}" : null));
    }

    public void EditAnnouncement() => desk.Sheet.Show(new("EDIT ANNOUNCEMENT",
        "Every member reads this on the rail and large on HALL. Plain text.", "SAVE", () =>
    {
        // Only sends the text; the page shows the new announcement once Src.Motd has changed.
        Src.Command("setmotd", data: desk.Sheet.Written);
        desk.SaySent("Announcement sent", "SENT - setmotd");
        return true;
    }) { Longest = MotdCap, Text = Src.Motd });
}
