/*
 * Lists the ranks with their head count and a sentence on what each may do, and holds the rank
 * helpers that the roster, the member card and the verbs also use. Level 0 is the highest rank and
 * larger numbers are lower ones; the comparisons on the other pages rest on that order. The
 * helpers read Src at each call, so they follow the ladder as it arrives.
 */
using Selvane;
using static Selvane.SelvaneGuildRankPermission;

namespace Qel;

// What the house has to say, and what each of its ranks may do.
public sealed partial class QelAshramWindow
{
    static readonly string[] numberWords = ["ONE", "TWO", "THREE", "FOUR", "FIVE", "SIX", "SEVEN", "EIGHT", "NINE", "TEN"];

    KeyedList<int, SelvaneGuildRank> rankRows = null!;

    void BuildHall() => rankRows = new(parts["as_ranks"], "ashram/rank", static rank => rank.rankLevel, static (row, rank) =>
    {
        ShowRank(row.Need<Label>("rank"), rank.rankLevel);
        row.Need<Label>("count").Text = $"{Src.Members.Count(member => member.rank == rank.rankLevel)}";
        row.Need<Label>("may").Text = PermProse(rank);
    }) { SelectedClass = null };

    void PaintHall()
    {
        var ranks = RanksInOrder;
        rankRows.Show(ranks);
        // The words start at one, hence the minus 1: 5 ranks read index 4, FIVE. Outside the table
        // ElementAtOrDefault gives null and the digits are used, so 11 ranks read "11".
        var count = numberWords.ElementAtOrDefault(ranks.Length - 1) ?? $"{ranks.Length}";
        parts.Write("as_ranktitle", Joined(ranks.Length == 0 ? "THE RANKS" : $"THE {count} RANKS", "WHAT EACH MAY DO"));
        parts.Write("as_noranks", ranks.Length == 0 ? "The rank ladder has not arrived from the server yet." : "");
        parts.WritePlain("as_hall_by", Joined("ANNOUNCEMENT", "AUTHOR AND TIME ARE NOT ON THE WIRE",
            Src.Omotd.Length > 0 ? $"OFFICER NOTE: {Src.Omotd.Clipped(LongestText)}" : null));
    }

    static SelvaneGuildRank[] RanksInOrder => [.. Src.Ranks.OrderBy(static rank => rank.rankLevel)];

    /// <summary>
    /// The appended 4 keeps Max from throwing on an empty ladder and is also the least result: a
    /// ladder that ends at 2 gives 4, one that ends at 6 gives 6.
    /// </summary>
    static int LowestRank => Src.Ranks.Select(static rank => rank.rankLevel).Append(4).Max();

    static string RankName(int level) => Src.RankTitle(level);

    /// <summary>
    /// Sets all three classes each time, so a chip that is reused for another rank drops its old
    /// colour. With a lowest rank of 4, levels 2 and 3 carry none of them.
    /// </summary>
    static void ShowRank(Label chip, int level)
    {
        chip.Plain = RankName(level);
        chip.Classes.Set("as-rk--maharaja", level == 0);
        chip.Classes.Set("as-rk--raja", level == 1);
        chip.Classes.Set("as-rk--tapasa", level > 1 && level >= LowestRank);
    }

    static string PermCaption(SelvaneGuildRankPermission permission) => permission switch
    {
        chat => "Guild chat",
        invite => "Invite and accept applications",
        kick => "Kick",
        promote => "Promote",
        demote => "Demote",
        setmotd => "Set the announcement",
        editPublic => "Edit public notes",
        levelUp => "Level the ashram",
        whAdd => "Warehouse deposit",
        whGet => "Warehouse withdraw",
        claimAdd => "Add a claim",
        claimEdit => "Edit a claim",
        claimAction => "Act on a claim",
        _ => $"{permission}",
    };

    static string PermProse(SelvaneGuildRank rank)
    {
        if (rank.rankLevel == 0) return "Everything: disband, edit ranks, set the emblem, level the ashram, promote and demote anyone.";
        if (rank.permissions.Count == 0) return "A member. Donate tribute, use the store, join the lobby.";
        var words = string.Join(", ", rank.permissions.Select(static permission => QelLocalize.T(PermCaption(permission)).ToLowerInvariant()));
        // Reading words[0] needs a text that is not empty, which is why a rank without permissions
        // returns earlier. Chat and invite together give "Guild chat, invite and accept
        // applications."
        return char.ToUpperInvariant(words[0]) + words[1..] + ".";
    }
}
