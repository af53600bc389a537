/*
 * Plays through a preview of the dungeons with fixed figures and a few values held in memory. An
 * unlocked tier and the Zivu dungeon open the same lobby through OpenLobby, where the enter, solo,
 * invite and recruit buttons only write a status line. A flute starts an hour of attunement, which
 * OnFrame counts down and WriteRuzize displays. Shown closes the lobby and clears the status, but
 * keeps the flutes and the time left.
 */
using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>
/// A look ahead at the three dungeons, with figures of its own: it asks nothing of the server, which has the real ones in the atlas.
/// </summary>
public sealed class QelDungeonPanel : CanvasWindowBase
{
    /// <summary>
    /// SeatsOfLobby is only the number in the caption of the enter button; the seats that are
    /// filled in are those of lobbySlots.
    /// </summary>
    const int SeatsOfLobby = 8, AttunedSeconds = 3600;

    /// <summary>
    /// The index is the tier number that EnterTierClicked receives. It also picks the card in
    /// vudedCards and the flag in firstClearToday, so all three must keep the same order.
    /// </summary>
    static readonly (string Name, string Path, string Time)[] tiers =
        [("EASY", "PATH OF EMBERS", "15:00"), ("MEDIUM", "PATH OF ASHES", "20:00"), ("HARD", "PATH OF RUIN", "25:00")];

    public CanvasLabel? statusLabel, runsChipLabel, ticketChipLabel, zivuStateChip, fluteCountLabel, attunedLabel, ruzizeCtaLabel;
    public CanvasLabel? lobbyHeaderLabel, enterLabel;
    /// <summary>One for each tier, with "Veil", "State" and "CTA" in it.</summary>
    public List<SceneObject> vudedCards = [];
    /// <summary>The first is the player's; the others wait for somebody.</summary>
    public List<CanvasLabel> lobbySlots = [];
    public SceneObject? attunedChip, lobbyRoot;

    readonly bool[] firstClearToday = [true, false, false];
    /// <summary>
    /// unlockedTier is the highest index that may be entered: with 1, EASY and MEDIUM are open and
    /// HARD is locked.
    /// </summary>
    readonly int unlockedTier = 1, rewardsUsed = 2, rewardCap = 5, tickets = 2;
    int flutes = 3;
    /// <summary>
    /// In seconds, so the panel starts out attuned, at 42:17.
    /// </summary>
    float attunedRemaining = 2537;

    bool IsAttuned => attunedRemaining > 0;

    public void EnterTierClicked(int tier)
    {
        // The tier must be 0 to 2, as it indexes the table. Tier 2 gives "Clear MEDIUM first to
        // unlock HARD."
        if (tier > unlockedTier) Status($"Clear {tiers[tier - 1].Name} first to unlock {tiers[tier].Name}.");
        else OpenLobby($"VUDED DUNGEON  ·  {tiers[tier].Name} — {tiers[tier].Path}  ·  {tiers[tier].Time}");
    }

    public void ZivuEnterClicked() => OpenLobby("ZIVU DUNGEON  ·  SANCTUM OF THE SOVEREIGN  ·  30:00");

    public void RuzizeCtaClicked()
    {
        // Checked before the flutes, so that none is spent while time is left.
        if (IsAttuned) Status("Ruzize opens with an upcoming update!");
        else if (flutes == 0) Status("You need a Ruzize Flute — sold by the Provisioner.");
        else
        {
            flutes -= 1;
            attunedRemaining = AttunedSeconds;
            Status("Attuned! The hour burns in real time — even while away.");
            WriteRuzize();
        }
    }

    public void LobbyEnterClicked() => Status("Dungeons open with an upcoming update — sharpen your blades!");
    public void LobbySoloClicked() => Status("Solo runs are prestige — no scaling. Coming with the dungeon update!");
    public void InviteFriendClicked() => Status("Invite your party from the social panel — lobby invites land with the update.");
    public void RecruitWorldClicked() => Status("Recruit-to-world broadcasts land with the dungeon update.");

    /// <summary>Leaves the lobby, as each change of the tab does, too.</summary>
    public void LobbyBackClicked() => lobbyRoot?.Active = false;

    protected override void Listen(Wiring wiring) { }

    protected override void Shown()
    {
        LobbyBackClicked();
        Status("");
        runsChipLabel?.Text = $"REWARD RUNS TODAY  {rewardCap - rewardsUsed} / {rewardCap}";
        ticketChipLabel?.Text = $"DUNGEON TICKETS  ×{tickets}";
        zivuStateChip?.Text = "TODAY'S CLEAR — AVAILABLE";
        foreach (var (tier, card) in vudedCards.Index())
        {
            var isLocked = tier > unlockedTier;
            card.FindFirst("Veil")?.Active = isLocked;
            Write(card, "State", isLocked ? "" : firstClearToday[tier] ? "FIRST CLEAR — CLAIMED TODAY" : "FIRST CLEAR CHEST AVAILABLE");
            Write(card, "CTA", isLocked ? "LOCKED" : "ENTER");
        }
        WriteRuzize();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!IsOpen || !IsAttuned) return;
        var second = (int)attunedRemaining;
        attunedRemaining -= Clock.UnscaledStep;
        // The labels are written only when the whole second changes, or when the time runs out.
        // The second test is needed because the cast cuts towards zero: from 0.01 to -0.01 both
        // casts give 0, and the chip and button would go on showing an attunement that has ended.
        if ((int)attunedRemaining != second || !IsAttuned) WriteRuzize();
    }

    void OpenLobby(string header)
    {
        Status("");
        lobbyHeaderLabel?.Text = header;
        // The first seat says "You" while there is no player or no name.
        foreach (var (seat, label) in lobbySlots.Index()) label.Plain = seat == 0 ? QelSafeClient.Player?.Name ?? "You" : "—";
        enterLabel?.Text = $"ENTER  ·  1 / {SeatsOfLobby}";
        lobbyRoot?.Active = true;
    }

    void WriteRuzize()
    {
        fluteCountLabel?.Text = $"×{flutes}";
        attunedChip?.Active = IsAttuned;
        var left = TimeSpan.FromSeconds(Math.Max(0, (int)attunedRemaining));
        // Uses the total minutes, so that a full 3600 seconds reads 60:00; the minutes part alone
        // would read 00:00.
        attunedLabel?.Text = string.Create(CultureInfo.InvariantCulture, $"ATTUNED — {(int)left.TotalMinutes:00}:{left.Seconds:00} REMAINING");
        ruzizeCtaLabel?.Text = IsAttuned ? "ENTER RUZIZE" : "USE FLUTE — 1 HOUR";
    }

    void Status(string msg) => statusLabel?.Text = msg;

    static void Write(SceneObject card, string name, string text) => card.FindFirst(name)?.GetInChildren<CanvasLabel>()?.Text = text;
}
