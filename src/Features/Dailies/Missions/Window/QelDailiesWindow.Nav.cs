/*
 * Keeps the chosen page, shows it and paints the rail, where each page has a line on its standing
 * and a pip with the number of rewards waiting. Show stores the page at once but touches elements
 * only while the window is up; ShowPage then sets the classes of the rail and pages, lands a
 * turning wheel and restarts the effects of the page shown. Standing turns a snapshot into the
 * count and the line that PaintNav writes.
 */
namespace Qel;

// The rail of pages, with what waits on each.
public sealed partial class QelDailiesWindow
{
    public enum Page { Missions, Chest, Month, Spin }

    const string NotOpen = "Not open yet";

    /// <summary>
    /// Indexed by the number of a Page, so the rows must keep the order of the enum. Tag is built
    /// into element names and classes, such as dl_nav_chest and dl__bg--chest, so it has to match
    /// the layout.
    /// </summary>
    static readonly (string Tag, string Subtitle, string Ground)[] pages =
    [
        ("missions", "TODAY'S MISSIONS", "zurorud"),
        ("chest", "THE WEEKLY CHEST", "forge"),
        ("month", "THE THIRTY-DAY LADDER", "shambala"),
        ("spin", "THE WHEEL OF FORTUNE", "high-vedid"),
    ];

    Page page;

    /// <summary>The page is chosen also when the window cannot open yet.</summary>
    public static void OpenPage(int index)
    {
        // An index out of range goes to the nearest page: -1 gives Missions and 9 gives Spin.
        Instance?.Show((Page)Math.Clamp(index, 0, pages.Length - 1));
        Open();
    }

    public void Show(Page wanted)
    {
        // Compared before page is overwritten; tapping the page already shown refreshes it without
        // its entrance animation.
        var isAnother = wanted != page;
        page = wanted;
        if (IsUp) ShowPage(isAnother);
    }

    void BuildNav(Wiring wiring)
    {
        foreach (var one in Enum.GetValues<Page>()) wiring.Tap(Need($"dl_nav_{TagOf(one)}"), () => Show(one));
        QelRailFx.Attach(Need("dl_nav"));
    }

    static string TagOf(Page page) => pages[(int)page].Tag;

    void ShowPage(bool entering)
    {
        var ground = Need("dl_bg");
        foreach (var one in Enum.GetValues<Page>())
        {
            var tag = TagOf(one);
            var isOn = one == page;
            Need($"dl_nav_{tag}").Classes.Set("nav__b--on", isOn);
            Need($"dl_nav_{tag}").Classes.Set("rw-ri--on", isOn);
            Need($"dl_page_{tag}").Classes.Set("page--on", isOn);
            Need($"dl_bar_{tag}").Classes.Set("bar--on", isOn);
            Glimmer.Live(Need($"dl_nav_{tag}_sheen"), isOn);
            ground.Classes.Set($"dl__bg--{tag}", isOn);
        }
        Set("dl_sub", pages[(int)page].Subtitle);
        QelWindowGround.Paint(ground, pages[(int)page].Ground);
        if (entering && !ReduceMotion) Need($"dl_page_{TagOf(page)}").PlayIn("k-pane-in", clearMs: 380);

        // The turn lands first, then the effects of whichever page was shown stop, and only then
        // do those of the new page start.
        CutTurnShort();
        StopPageFx();
        if (page == Page.Chest) chestAura = QelDailiesFx.ChestAura.Play(Need("dl_chest_aura"));
        if (page != Page.Spin) return;
        if (prizes.Count == 0) source.RequestSpinPrizes();
        wheel.ResumeFx();
    }

    void StopPageFx()
    {
        chestAura?.Pause();
        chestAura = null;
        wheel.StopFx();
    }

    /// <summary>Darkens a page that the server has not opened. True when it is to be painted.</summary>
    bool Light(Page which, bool? isOn)
    {
        // A null isOn counts as not open. The level lock makes a page inert but not dark, and it
        // does not change the result, so a locked page is still painted.
        Element content = Need($"dl_page_{TagOf(which)}"), bar = Need($"dl_bar_{TagOf(which)}");
        content.Classes.Set("page--dark", isOn is not true);
        bar.Classes.Set("bar--dark", isOn is not true);
        content.IsInert = bar.IsInert = isOn is not true || lockShown;
        return isOn is true;
    }

    void PaintNav()
    {
        foreach (var one in Enum.GetValues<Page>())
        {
            // Before the first snapshot the line is empty and the count zero, which also clears
            // the pip.
            var (waiting, line) = snap is null ? (0, "") : Standing(one, snap);
            Set($"dl_nav_{TagOf(one)}_s", line);
            var pip = Need<Label>($"dl_nav_{TagOf(one)}_n");
            pip.Text = waiting > 0 ? $"{waiting}" : "";
            pip.Classes.Set("nav__n--on", waiting > 0);
        }
    }

    /// <summary>
    /// Missions and the chest hang on the same switch, missionsOn. A page whose switch is off fails
    /// its guard and falls through to NotOpen.
    /// </summary>
    static (int Waiting, string Line) Standing(Page page, DailiesSnapshot snapshot) => page switch
    {
        Page.Missions when snapshot.missionsOn => MissionsStanding(snapshot),
        Page.Chest when snapshot.missionsOn => ChestStanding(snapshot),
        Page.Month when snapshot.calendarOn => MonthStanding(snapshot),
        Page.Spin when snapshot.spinOn => snapshot.spinFreeAvailable ? (1, "Your free turn is ready") : (0, "Next free turn at the reset"),
        _ => (0, NotOpen),
    };

    static (int, string) MissionsStanding(DailiesSnapshot snapshot) => Ready(snapshot).Count() switch
    {
        0 => (0, $"{snapshot.daily.Count(static mission => mission.claimed || mission.Complete)} of {snapshot.daily.Count} done today"),
        1 => (1, "1 reward to claim"),
        var ready => (ready, $"{ready} rewards to claim"),
    };

    /// <summary>
    /// The highest tier serves as the goal in points: with tiers 20, 60 and 100, 35 points and no
    /// chest ready, the line is "35 of 100 points". DefaultIfEmpty makes the goal 0 when there are
    /// no chests, where Max would throw.
    /// </summary>
    static (int, string) ChestStanding(DailiesSnapshot snapshot) => snapshot.chests.Count(chest => IsReady(chest, snapshot)) switch
    {
        0 => (0, $"{snapshot.weekPoints} of {snapshot.chests.Select(static chest => chest.tier).DefaultIfEmpty().Max()} points"),
        1 => (1, "A chest is ready"),
        var ready => (ready, $"{ready} chests are ready"),
    };

    /// <summary>
    /// The arms are tried in order, so a claimable day wins over the streak. Min holds the last
    /// line within the ladder: a next slot of 31 on 30 days reads "Day 30 of 30".
    /// </summary>
    static (int, string) MonthStanding(DailiesSnapshot snapshot) => snapshot switch
    {
        { CalClaimable: true } => (1, $"Day {snapshot.calNextSlot} is ready"),
        { calClaimedToday: true, calStreak: >= 2 } => (0, $"Claimed today  ·  {snapshot.calStreak} days running"),
        { calClaimedToday: true } => (0, "Claimed today"),
        _ => (0, $"Day {Math.Min(snapshot.calNextSlot, snapshot.calDays)} of {snapshot.calDays}"),
    };
}
