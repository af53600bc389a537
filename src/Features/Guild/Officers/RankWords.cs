/*
 * Puts a guild rank into what the player sees: a title and style class on a chip, a caption for
 * one permission, or a sentence on what the whole rank may do. PermProse builds its sentence from
 * PermCaption, except for level 0 and for a rank without permissions, which get fixed texts. No
 * state is kept, so a caller has to ask again when the ranks change.
 */
using Selvane;
using static Selvane.SelvaneGuildRankPermission;

namespace Qel;

/// <summary>How ranks of an ashram are shown, and what each may do in words.</summary>
static class RankWords
{
    public static void ShowRank(Label chip, GuildSource house, int level)
    {
        chip.Plain = house.RankTitle(level);
        chip.Classes.Set("as-rk--maharaja", level == 0);
        chip.Classes.Set("as-rk--raja", level == 1);
        // A level beyond LowestRank gets none of the three classes, so a chip used again drops its
        // former look.
        chip.Classes.Set("as-rk--tapasa", level > 1 && level >= house.LowestRank);
    }

    public static string PermCaption(SelvaneGuildRankPermission permission) => permission switch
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

    public static string PermProse(SelvaneGuildRank rank)
    {
        if (rank.rankLevel == 0) return "Everything: disband, edit ranks, set the emblem, level the ashram, promote and demote anyone.";
        if (rank.permissions.Count == 0) return "A member. Donate tribute, use the store, join the lobby.";
        var words = string.Join(", ", rank.permissions.Select(static permission => QelLocalize.T(PermCaption(permission)).ToLowerInvariant()));
        // The return for an empty permission list keeps words[0] within range. Untranslated, chat
        // and kick become "guild chat, kick" and then "Guild chat, kick."
        return char.ToUpperInvariant(words[0]) + words[1..] + ".";
    }
}
