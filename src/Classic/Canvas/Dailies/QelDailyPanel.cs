/*
 * Keeps the whole state of missions, weekly chests, calendar and free spin in its own fields,
 * which start from fixed values. Each click handler checks its condition, changes those fields,
 * writes a status line and calls Refresh. Refresh paints the labels, rows and buttons from the
 * fields, then recounts UnclaimedCount and raises BadgeChanged, through which the badges elsewhere
 * follow. A new handler that changes state has to end in Refresh too, or the window and the badges
 * keep showing the old values.
 */
namespace Selvane;

/// <summary>
/// A look ahead at the day's tasks, the month's presents and the wheel, with rewards that nobody pays: it asks nothing of the server.
/// </summary>
public sealed partial class QelDailyPanel : CanvasWindowBase
{
    const int DaysOfMonth = 30;

    sealed record Mission(string Name, string Reward, int Done, int Target, int Points)
    {
        public bool IsClaimed { get; set; }
        public bool IsFinished => Done >= Target;
    }

    /// <summary>
    /// Shares its index with chestClaimed and chestButtons, so the three have to keep the same
    /// order, and there may be no more buttons than thresholds.
    /// </summary>
    static readonly int[] chestThresholds = [5, 10, 20];

    public CanvasLabel statusLabel = null!, pointsChipLabel = null!, rerollChipLabel = null!;
    public CanvasLabel dayChipLabel = null!, streakChipLabel = null!, claimCtaLabel = null!, freeChipLabel = null!, hubSubLabel = null!;
    public List<DailyMissionRow> missionRows = [];
    public List<CanvasButton> chestButtons = [];
    public List<DailyDay> days = [];
    public CanvasButton claimCtaButton = null!;
    public CanvasToggle firstTab = null!;
    public SceneObject wheelRoot = null!;

    readonly Mission[] missions =
    [
        new("Slay 30 beasts in Vedid", "2,000 verida  ·  1 pt", 24, 30, 1),
        new("Clear any Vuded path", "4,000 verida  ·  2 pts", 1, 1, 2),
        new("Refine 5 foundation materials", "3,000 verida  ·  1 pt", 5, 5, 1),
        new("Spend 50,000 verida at any vendor", "2 pts", 12300, 50000, 2),
        new("Defeat the Zivu Sovereign", "6,000 verida  ·  3 pts", 0, 1, 3),
    ];

    readonly bool[] chestClaimed = [true, false, false];
    int weekPoints = 12, rerollsLeft = 1, claimedDays = 14, streakDays = 14;
    bool freeSpinAvailable = true;
    Routine? spinning;

    /// <summary>The number of rewards that wait to be taken, for the badges.</summary>
    public static int UnclaimedCount { get; private set; }
    /// <summary>
    /// Static, so it holds on to its listeners beyond the life of a panel; they have to unsubscribe
    /// themselves, as QelTodayBadge does when it is disabled.
    /// </summary>
    public static event Action? BadgeChanged;

    public void MissionClaimClicked(int index)
    {
        if (missions[index] is not { IsClaimed: false, IsFinished: true } mission)
        {
            Status("Not finished yet — the Vellumar is patient.");
            return;
        }
        mission.IsClaimed = true;
        weekPoints += mission.Points;
        Status($"Claimed!  +{mission.Reward}");
        Refresh();
    }

    public void ChestClaimClicked(int index)
    {
        if (chestClaimed[index]) return;
        // Stays false while points are missing, so the chest can be tried again later. With the 12
        // points of the start, the chest at 10 is granted and the one at 20 is refused.
        chestClaimed[index] = weekPoints >= chestThresholds[index];
        Status(chestClaimed[index] ? "Weekly chest claimed — check your mail!" : "More mission points needed this week.");
        Refresh();
    }

    public void RerollClicked()
    {
        // The message is chosen before the count drops, so that the last reroll still reports
        // success.
        Status(rerollsLeft > 0 ? "Mission rerolled!" : "No rerolls left today.");
        if (rerollsLeft == 0) return;
        rerollsLeft -= 1;
        missions[0] = new("Gather 10 herbs in Ruzize", "2,500 verida  ·  1 pt", 0, 10, 1);
        Refresh();
    }

    public void CalendarClaimClicked()
    {
        // Once day 30 is claimed nothing more is counted, which keeps claimedDays within the
        // month.
        if (claimedDays >= DaysOfMonth) return;
        claimedDays += 1;
        streakDays += 1;
        Status($"Day {claimedDays} claimed — check your mail!");
        Refresh();
    }

    public void BuySpinsClicked() => Status("Spin packs arrive in the webshop with the dailies update!");

    protected override void Listen(Wiring wiring) { }

    protected override void OnStarted()
    {
        // Each pass has its own index, so every handler keeps the number of its own row.
        // Subscribing here, and not in Shown, keeps a reopened window from claiming twice for one
        // click.
        foreach (var (index, row) in missionRows.Index()) row.claim.Clicked += () => MissionClaimClicked(index);
        // The badges count before anybody has opened it.
        Refresh();
    }

    protected override void Shown()
    {
        Status("");
        firstTab.IsOn = true;
        Refresh();
    }

    void Refresh()
    {
        pointsChipLabel.Text = $"MISSION POINTS THIS WEEK  {weekPoints}";
        rerollChipLabel.Text = $"REROLL  {rerollsLeft} / 1";
        foreach (var (row, mission) in missionRows.Zip(missions))
            row.Show(mission.Name, mission.Reward, mission.Done, mission.Target, mission.IsClaimed);
        foreach (var (index, chest) in chestButtons.Index())
        {
            // Claimed is asked first, so a chest that was taken never falls back to locked.
            var state = chestClaimed[index] ? "CLAIMED" : weekPoints < chestThresholds[index] ? "LOCKED" : "CLAIM NOW";
            chest.GetInChildren<CanvasLabel>()?.Text = $"{chestThresholds[index]} PTS — {state}";
        }

        // With 14 days claimed this is 15, and the cell at index 14, which shows 15, is marked as
        // today. With 30 claimed it is 31: the chip stays at 30 and the button is off.
        var today = claimedDays + 1;
        dayChipLabel.Text = $"DAY {Math.Min(today, DaysOfMonth)} OF {DaysOfMonth}";
        streakChipLabel.Text = $"STREAK  {streakDays} DAYS";
        claimCtaLabel.Text = today > DaysOfMonth ? "ALL CLAIMED!" : $"CLAIM DAY {today}";
        claimCtaButton.Interactable = today <= DaysOfMonth;
        foreach (var (index, day) in days.Index()) day.Show(index + 1, isClaimed: index < claimedDays, isToday: index == claimedDays);

        freeChipLabel.Text = freeSpinAvailable ? "FREE SPIN — READY" : "NEXT FREE  11:42:10";
        hubSubLabel.Text = freeSpinAvailable ? "FREE TODAY" : "COME BACK TOMORROW";
        // Finished missions not yet claimed, plus one for an open calendar day and one for the
        // free spin. At the start that is 2 + 1 + 1 = 4.
        UnclaimedCount = missions.Count(static mission => mission is { IsClaimed: false, IsFinished: true })
            + (claimedDays < DaysOfMonth ? 1 : 0) + (freeSpinAvailable ? 1 : 0);
        // Comes after the count is set, because the listeners read UnclaimedCount at once.
        BadgeChanged?.Invoke();
    }

    void Status(string message) => statusLabel.Text = message;
}
