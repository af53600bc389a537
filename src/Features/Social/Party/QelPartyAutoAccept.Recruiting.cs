/*
 * Counts nearby players who pass the party rules, and words those rules as a status line.
 * ScanWhenDue is called each frame but works only once per interval, rebuilding NearbyInvitable
 * from zero. Players who are left out go to Skip, which logs the reason while recruiting is on.
 */
using Selvane;

namespace Qel;

// Counts the players around who would be welcome. It invites nobody.
public sealed partial class QelPartyAutoAccept
{
    const float recruitInterval = 3, recruitRange = 45;
    const int MostRemembered = 400;

    /// <summary>
    /// Pairs of name and reason already logged, so a repeated scan does not write the same line
    /// again.
    /// </summary>
    readonly HashSet<(string Name, string Why)> skipLogged = [];
    double nextScan;

    public int NearbyInvitable { get; private set; }

    /// <summary>Whether somebody has a party, as far as the client can tell.</summary>
    public static bool Grouped(SelvaneObjectNode node) => !QelPartyLink.IsKnownUngrouped(node.Oid) && QelPartyLink.GroupKeyOf(node) is not null;

    /// <summary>The rules in one line; null while they are off.</summary>
    public string? StatusLine()
    {
        if (!enabledForMe && !autoRecruit) return null;
        var word = !autoRecruit ? "OPEN TO INVITES" : enabledForMe ? "OPEN + RECRUITING" : "RECRUITING";
        var level = QelPartyCore.ReadInt(QelSafeClient.Player, "level", -1);
        // The lower end stops at 1: level 4 with a band of 10 reads 1–14. An unknown level gives
        // only ±10.
        return levelBand < 1 ? $"{word} · ANY LEVEL"
            : level >= 0 ? $"{word} · {Math.Max(1, level - levelBand)}–{level + levelBand}"
            : $"{word} · ±{levelBand}";
    }

    void ScanWhenDue(SelvaneObjectNode me)
    {
        if (Clock.UnscaledTime < nextScan) return;
        nextScan = Clock.UnscaledTime + recruitInterval;
        NearbyInvitable = 0;
        foreach (var node in QelPartyCore.PlayersAround(me, recruitRange))
        {
            // Members of the player's own group are passed over silently, without a log line.
            if (GroupMemberTracker.IsGroupMember(node.Oid)) continue;
            if (Grouped(node)) Skip(node, "grouped");
            else if (Passes(me, node, out _)) NearbyInvitable++;
            else Skip(node, "filters (faction/level band)");
        }
    }

    void Skip(SelvaneObjectNode node, string why)
    {
        if (!autoRecruit) return;
        // Bounds the memory; after clearing, a known pair may be logged once more.
        if (skipLogged.Count > MostRemembered) skipLogged.Clear();
        if (skipLogged.Add((node.Name, why))) Log.Info($"[QEL-PARTY-AUTO] not inviting '{node.Name}': {why}");
    }
}
