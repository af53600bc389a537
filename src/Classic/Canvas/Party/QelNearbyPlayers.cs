/*
 * Lists players in range who are not yet in the party, and sends them invitations. While the box
 * is shown and the left button is up, OnFrame rebuilds the list at each refreshInterval: Around
 * finds and sorts the players, Rebuild fills the rows, and PaintButtons sets what each button
 * says. Entry i of oids belongs to row i, so both must be refilled together. Invite notes its time
 * in sentAt and lockUntil, from which PaintButtons works out the waits, all in unscaled time.
 */
using Selvane;

namespace Qel;

/// <summary>The players around, who can be invited.</summary>
public sealed class QelNearbyPlayers : CanvasPart
{
    /// <summary>
    /// Stands for no filter by faction; a player whose own faction cannot be read gets it too.
    /// </summary>
    const int NoFaction = int.MinValue;

    /// <summary>In metres.</summary>
    public float range = 60;
    public int maxRows = 8;

    /// <summary>In seconds: until somebody else can be invited, until the same one can, and until the list is made anew.</summary>
    public float inviteLockout = 2, inviteCooldown = 20, refreshInterval = 0.4f;

    public SceneObject listRoot = null!, emptyState = null!;
    public PartyDrawerRow rowTemplate = null!;
    public CanvasLabel countLabel = null!, footerLabel = null!;

    readonly List<PartyDrawerRow> rows = [];
    readonly List<long> oids = [];
    readonly Dictionary<long, double> sentAt = [];
    /// <summary>
    /// lockUntil holds back all the buttons after any invitation, while sentAt holds back only the
    /// one invited.
    /// </summary>
    double nextScan, lockUntil;

    public IEnumerable<PartyDrawerRow> Rows => rows.Where(static row => row.Object.Active);

    static bool IsFull => QelPartyCore.SizeOf(SelvaneGroup.Instance) >= QelPartyCore.PartyCap;

    /// <summary>A row stands for the same player from the press to the click.</summary>
    protected override void OnFrame()
    {
        if (Clock.UnscaledTime < nextScan || !Box.IsShown || Input.IsHeld(Key.Mouse0)) return;
        nextScan = Clock.UnscaledTime + refreshInterval;
        Rebuild();
    }

    void Rebuild()
    {
        if (QelSafeClient.Player is not { } me)
        {
            Paint(0, "Not in the world yet.");
            return;
        }
        var found = Around(me);
        // Forgets whoever has joined, or has been out of the list for a scan more than a second
        // after the invitation. Invited at 10.0 and missing at 10.8, he is kept; missing at 11.2,
        // he is dropped, and can be invited anew if he returns. The search covers everyone found,
        // not just the rows shown.
        foreach (var (invited, at) in sentAt.ToArray())
            if (GroupMemberTracker.IsGroupMember(invited) || Clock.UnscaledTime - at > 1 && !found.Exists(one => one.Node.Oid == invited))
                sentAt.Remove(invited);

        rows.Fit(listRoot, rowTemplate, Math.Min(found.Count, maxRows));
        oids.Clear();
        foreach (var (place, (node, metres)) in found.Take(maxRows).Index())
        {
            oids.Add(node.Oid);
            var rank = Portrayed.TextOf(node, "pvpRankName");
            rows[place].Show(node.Name, rank.Length > 0 ? $"{rank} · {metres}m" : $"{metres}m",
                QelPartyCore.RidezLabel(QelPartyCore.ReadInt(node, "level", 0)),
                () => Invite(node.Oid));
        }
        PaintButtons();
        // The count is of everyone found: with 11 players and 8 rows it says 11, and the footer "3
        // more in range."
        Paint(found.Count, IsFull ? "Party is full — leave or remove someone to invite."
            : found.Count > maxRows ? $"{found.Count - maxRows} more in range."
            : "");
    }

    /// <summary>The nearest first. Whoever fights other players sees his own side only.</summary>
    List<(SelvaneObjectNode Node, int Metres)> Around(SelvaneObjectNode me)
    {
        var mine = me.CheckBooleanProperty("rpColorName") ? QelPartyCore.ReadInt(me, "faction", NoFaction) : NoFaction;
        // A player whose faction is unknown counts as one's own side. Metres are rounded, so ties
        // are common; the oid keeps tied rows from changing places between scans.
        return
        [
            .. QelPartyCore.PlayersAround(me, range)
                .Where(node => !GroupMemberTracker.IsGroupMember(node.Oid)
                    && (mine == NoFaction || QelPartyCore.ReadInt(node, "faction", mine) == mine))
                .Select(node => (Node: node, Metres: (int)MathF.Round(Vector3.Distance(node.Position, me.Position))))
                .OrderBy(static one => one.Metres).ThenBy(static one => one.Node.Oid),
        ];
    }

    void Paint(int count, string footer)
    {
        countLabel.Text = $"{count}";
        emptyState.Active = count == 0;
        footerLabel.Object.Active = footer.Length > 0;
        footerLabel.Text = footer;
    }

    void PaintButtons()
    {
        var now = Clock.UnscaledTime;
        foreach (var (place, oid) in oids.Index())
        {
            // Sent at 100 with a cooldown of 20, at 107.5 there are 12.5 seconds left, shown as
            // "SENT 13s".
            var wait = sentAt.TryGetValue(oid, out var at) ? at + inviteCooldown - now : 0;
            rows[place].Offer(wait > 0 ? $"SENT {Math.Ceiling(wait)}s" : "INVITE", wait <= 0 && now >= lockUntil && !IsFull);
        }
    }

    void Invite(long oid)
    {
        // Without a group nothing is sent, and no wait begins.
        if (SelvaneGroup.Instance is not { } group) return;
        group.SendInviteRequestMessage(new(oid));
        sentAt[oid] = Clock.UnscaledTime;
        lockUntil = Clock.UnscaledTime + inviteLockout;
        // Shows the wait at once instead of at the next rebuild.
        PaintButtons();
    }
}
