/*
 * Lists missions as rows that can be followed with GO or claimed. The chip chooses the period;
 * Paint splits its missions into mining and gathering, adds the steps of the trial, and gives the
 * three keyed lists their rows. GO hands the kind to MissionGuide. A claim must first get
 * claimLock, which all rows share and whose changes cause a repaint, so every claim button goes
 * off together until Answered frees it. Tick keeps the reset clock running between paints.
 */
using Selvane;
using static Qel.QelMineNet;

namespace Qel;

/// <summary>The missions of miners and herbalists: those done once, today's and this week's.</summary>
sealed class MissionsPage : ResourcesPage
{
    enum Period { Trial, Daily, Weekly }

    public enum Verb { None, Go, Claim, Done, Next }

    /// <summary>
    /// Lower case and compared exactly, so callers lower the kind first. MissionGuide uses the same
    /// set.
    /// </summary>
    public static readonly HashSet<string> GatherKinds = ["gather", "fruit", "sacred", "species", "bloom", "maps", "grind", "brew"];

    /// <summary>Lets one claim go at a time, until the server has answered or three seconds have passed.</summary>
    readonly InFlight<string> claimLock = new(seconds: 3);

    readonly MissionGuide guide;
    readonly KeyedList<string, Errand> trialRows, miningRows, gatheringRows;
    /// <summary>
    /// Starts at the first period, Trial.
    /// </summary>
    Period chip;

    /// <summary>A row of the page: a mission, or a step of the trial.</summary>
    /// <param name="Key">Differs when the rewards do, for they are put into a row only once.</param>
    /// <param name="Kind">In lower case. It chooses the icon, and where GO leads.</param>
    public sealed record Errand(string Key, string Title, string Text, string Kind, long Progress, int Target, Verb Verb, Action Claim)
    {
        public List<(int tid, int count)> Items { get; init; } = [];
        public int Verida { get; init; }

        /// <summary>An item whose icon takes the place of the kind's.</summary>
        public int WellTid { get; init; }
    }

    public MissionsPage(Wiring wiring, Element root, IResources resources) : base(root, resources)
    {
        guide = new(resources);
        trialRows = Group("rs_trial_rows");
        miningRows = Group("rs_mining_rows");
        gatheringRows = Group("rs_gathering_rows");
        foreach (var period in Enum.GetValues<Period>()) Click(wiring, ChipOf(period), () => chip = period);
        claimLock.Changed += resources.PaintSoon;
    }

    public static int ClaimableAll() => Enum.GetValues<Period>().Sum(ClaimableIn);

    /// <summary>
    /// The trial's own reward is not among the missions, so it adds one here, even while missions
    /// are off.
    /// </summary>
    static int ClaimableIn(Period period) =>
        MissionsOf(period).Count(static mission => mission.Claimable) + (period == Period.Trial && WardensTrial.IsClaimable ? 1 : 0);

    /// <summary>
    /// A repeat that is neither daily nor weekly puts the mission under Trial. Nothing is listed
    /// while missions are off.
    /// </summary>
    static IEnumerable<Mission> MissionsOf(Period period) => MissionsOn
        ? Missions.Where(mission => period == mission.repeat switch { "daily" => Period.Daily, "weekly" => Period.Weekly, _ => Period.Trial })
        : [];

    /// <summary>
    /// Ids from 401 to 699 count as gathering whatever their kind.
    /// </summary>
    static bool Gathering(Mission mission) => GatherKinds.Contains(mission.kind.ToLowerInvariant()) || mission.id is >= 401 and <= 699;

    /// <summary>
    /// "brew" and "fruit" have icons of their own name; kinds not listed get "hub".
    /// </summary>
    static string KindIcon(string kind) => kind switch
    {
        "rich" or "confluence" or "strike" or "refine" or "rare" => "gem",
        "hollows" or "travel" => "pin",
        "grind" or "sacred" or "species" or "maps" or "gather" or "bloom" => "herb",
        "brew" or "fruit" => kind,
        _ => "hub",
    };

    /// <summary>
    /// Daily gives "rs_ch_daily", which must match the name in the layout.
    /// </summary>
    static string ChipOf(Period period) => $"rs_ch_{period.ToString().ToLowerInvariant()}";

    /// <summary>
    /// Something to claim goes before the trial, and the trial before the idle text.
    /// </summary>
    public override string TabLine =>
        Waiting > 0 ? $"{Waiting} TO CLAIM" : Trial < 2 ? "THE WARDEN'S TRIAL" : "NOTHING TO CLAIM";
    public override int Waiting => ClaimableAll();

    public void ShowTrial() => chip = Period.Trial;

    /// <summary>The server has answered, and the next claim may be made.</summary>
    public void Answered() => claimLock.Land();

    public override void Tick()
    {
        var isWeek = chip == Period.Weekly;
        Show("rs_reset", chip != Period.Trial && MissionsOn);
        SetPlain("rs_reset_k", isWeek ? "The week resets in" : "The day resets in");
        // Both times are absolute, so the time left is found by taking off Now.
        SetPlain("rs_reset_v", QelResourcesWindow.Clock((isWeek ? MissionsNextWeekAt : MissionsNextDayAt) - Now));
    }

    KeyedList<string, Errand> Group(string host)
    {
        var rows = Rows<string, Errand>(host, "errand", static errand => errand.Key, PaintErrand);
        rows.OnButton("go", errand =>
        {
            QelUIAudio.Tick();
            guide.GoFor(errand.Kind);
        });
        rows.OnButton("claim", errand =>
        {
            // Begin refuses while another claim is under way, and the press then has no effect. It
            // has to come before Claim, or two quick presses could send two.
            if (!claimLock.Begin(errand.Key)) return;
            QelUIAudio.Tick();
            errand.Claim();
        });
        return rows;
    }

    public override void Paint()
    {
        // Fills the reset line at once, without waiting for the next tick.
        Tick();
        foreach (var period in Enum.GetValues<Period>()) ChipState(ChipOf(period), period == chip, ClaimableIn(period));

        var isTrial = chip == Period.Trial;
        var when = chip == Period.Weekly ? "THIS WEEK" : "TODAY";
        // A lookup gives an empty sequence for a missing key, so both groups can be read below
        // without a test.
        var listed = MissionsOf(chip).ToLookup(Gathering, MissionRow);
        PaintGroup("rs_trial", trialRows, "THE WARDEN'S TRIAL", isTrial ? WardensTrial.Steps : []);
        PaintGroup("rs_mining", miningRows, $"MINING · {(isTrial ? "FIRST STEPS" : when)}", listed[false]);
        PaintGroup("rs_gathering", gatheringRows, $"GATHERING · {(isTrial ? "THE HERBALIST'S TRIAL" : when)}", listed[true]);

        // Count is the number of groups that have missions, so 0 means no missions at all. The
        // trial's chip never shows this note.
        Show("rs_none", !isTrial && listed.Count == 0);
        SetPlain(Need("rs_none"), "title", when);
        SetPlain("rs_none_note",
            !MissionsOn ? "The day's missions open soon." : chip == Period.Weekly ? "No missions this week." : "No missions today.");
    }

    void PaintGroup(string group, KeyedList<string, Errand> rows, string title, IEnumerable<Errand> errands)
    {
        // Must come first: whether the group is shown depends on the rows that this leaves.
        rows.Show(errands);
        Show(group, rows.Items.Count > 0);
        SetPlain(Need(group), "title", title);
    }

    /// <summary>
    /// Being claimed is tested before being claimable, so a finished mission cannot offer its
    /// reward again. The key joins the id with the rewards, so changed rewards make a new row
    /// instead of reusing one that is already filled.
    /// </summary>
    static Errand MissionRow(Mission mission) => new(
        $"{mission.id}|{mission.verida}|{mission.reward}", mission.name, mission.text, mission.kind.ToLowerInvariant(),
        mission.progress, mission.target, mission.claimed ? Verb.Done : mission.Claimable ? Verb.Claim : Verb.Go, () => Claim(mission.id))
    {
        Items = mission.Items(),
        Verida = mission.verida,
    };

    void PaintErrand(Element row, Errand errand)
    {
        row.Classes.Set("rs__task--claim", errand.Verb == Verb.Claim);
        row.Classes.Set("rs__task--done", errand.Verb == Verb.Done);
        // Rows are painted many times, so the earlier variant is cleared before SetIcon is given
        // the class for this kind.
        SetVariant(row.Need("ico"), "rs__well-ico--", null);
        SetIcon(row.Need("ico"), errand.WellTid, $"rs__well-ico--{KindIcon(errand.Kind)}");
        SetPlain(row, "t", errand.Title);
        SetPlain(row, "s", errand.Text);
        // Progress may run past the target: 12 of 10 reads "10 / 10".
        SetPlain(row, "progress", $"{Math.Min(errand.Progress, errand.Target)} / {errand.Target}");
        SetShown(row, "go", errand.Verb == Verb.Go);
        SetShown(row, "claim", errand.Verb == Verb.Claim);
        SetShown(row, "done", errand.Verb == Verb.Done);
        SetShown(row, "next", errand.Verb == Verb.Next);
        // Off for every row while any claim is under way, not just for the row that was pressed.
        SetLive(row.Need("claim"), !claimLock.IsBusy);

        var pays = row.Need("pays");
        // Rewards are added once per row; without this test each paint would add them again.
        if (pays.Children.Count > 0) return;
        foreach (var (tid, count) in errand.Items) pays.Add(Reward(tid, count));
        if (errand.Verida > 0) pays.Add(VeridaReward(errand.Verida));
    }

    static Element Reward(int tid, int count)
    {
        var reward = Make("reward");
        reward.Tooltip = ItemNames.Of(tid);
        SetIcon(reward.Need("picture"), tid);
        // A single item shows no number.
        SetPlain(reward, "count", count > 1 ? $"{count}" : "");
        return reward;
    }

    /// <summary>
    /// Takes the same template as an item's reward, but with the currency's picture and a shortened
    /// amount, and without a tooltip.
    /// </summary>
    static Element VeridaReward(int amount)
    {
        var reward = Make("reward");
        reward.Need("picture").Classes.Add("rs__coin-rwf");
        QelCurrencyArt.Apply(reward.Need("picture"), Verida);
        SetPlain(reward, "count", QelResourcesWindow.Short(amount));
        return reward;
    }
}
