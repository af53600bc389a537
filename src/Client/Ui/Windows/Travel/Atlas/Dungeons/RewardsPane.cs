/*
 * Fills the reward list of the selected dungeon and tier from one of three sources. Paint shows
 * the server's pool if it is there, the catalogue's samples if the server is known not to offer
 * the dungeon, and otherwise a waiting line with a timer that asks again. Requests go through
 * AskRewards, which spaces them out for each lane and tier. The answer is not handled here:
 * somebody must call Paint again, which finds the pool and stops the timer.
 */
using Dungeon = Qel.QelDungeonCatalog.Dungeon;
using RewardPool = Qel.QelDungeonClient.RewardPool;
using RewardTable = Qel.QelDungeonClient.RewardTable;
using static Qel.AtlasKit;
using static Qel.DungeonChoice;
using static Qel.RewardCards;

namespace Qel;

/// <summary>
/// The rewards for clearing the selected tier: the server's loot tables, or the catalogue's samples for a dungeon that it does not offer.
/// </summary>
sealed class RewardsPane
{
    /// <summary>
    /// The retry interval must stay longer than the ask gap, or AskRewards would swallow the
    /// timer's own requests. Twelve retries at 1.5 seconds cover about 18 seconds.
    /// </summary>
    const float RewardRetrySeconds = 1.5f, RewardAskGap = 1;
    const int RewardRetries = 12;
    /// <summary>In percent: a table that is this likely is shown as a good one.</summary>
    const int HighOdds = 80;

    /// <summary>
    /// When each lane and tier was last asked for, in unscaled seconds.
    /// </summary>
    readonly Dictionary<(string Key, int Tier), double> rewardsAskedAt = [];
    readonly Element page;
    readonly ScrollView dgRw;
    readonly DungeonChoice choice;
    /// <summary>
    /// This and the two fields below record what is on the page. Paint compares pool and tier by
    /// reference, so a new pool object is painted even if it says the same.
    /// </summary>
    RewardPool? paintedPool;
    QelDungeonCatalog.Tier? paintedTier;
    /// <summary>The language of what the tables say.</summary>
    string? paintedIn;
    ScheduledJob? rwWait;

    public RewardsPane(Element page, DungeonChoice choice)
    {
        this.page = page;
        this.choice = choice;
        dgRw = page.Need<ScrollView>("at_dg_rw");
        QelDragScroll.Enable(dgRw);
    }

    public void ComeIn() => dgRw.PlayIn("k-pane-in", 12, 360);

    /// <summary>Asks no longer for a list that is late.</summary>
    public void StopWaiting() => rwWait?.Pause();

    /// <summary>
    /// With a pool it returns early when nothing has changed. Without one it rebuilds at every
    /// call, and a wait starts again with its tries at 0.
    /// </summary>
    public void Paint()
    {
        var d = choice.Current;
        var tier = choice.SelectedTier(d);
        var lane = LaneDef(d);
        var pool = lane is null ? null : QelDungeonClient.PoolOf(lane.key, choice.TierOf(d));
        // The page is painted at every word from the server; a card under the pointer shall stay.
        if (pool is not null && ReferenceEquals(pool, paintedPool) && ReferenceEquals(tier, paintedTier) && paintedIn == QelLocalize.CurrentLanguage) return;
        paintedIn = QelLocalize.CurrentLanguage;
        paintedPool = pool;
        paintedTier = tier;
        // Must come before a new wait starts: the timer's callback pauses whatever job this field
        // holds, so an old one left running would stop the new one instead of itself.
        rwWait?.Pause();
        dgRw.Clear();
        dgRw.Classes.Set("dg__rw--tables", pool is not null);
        page.Set("atz_dg_rwcap", tier is { word.Length: > 0 } ? $"WHAT IT PAYS  ·  {tier.word.ToUpperInvariant()}" : "WHAT IT PAYS");
        // A missing lane means that the dungeon is not offered only once the client's data is
        // known. Until then the pane waits instead of showing samples.
        var showsSamples = lane is null && QelDungeonClient.Known;
        page.Need("at_dg_rwtemp").Displayed = showsSamples;
        page.Set("at_dg_rwnote", "");
        if (tier is null) return;
        if (pool is not null) PaintLaneRewards(pool);
        else if (showsSamples) PaintSamples(d, tier);
        else WaitForPool(d);
    }

    /// <summary>A server that refuses makes the page paint again, and that must not ask again at once.</summary>
    public void AskRewards(string key, int tier)
    {
        // Asked at 10.0 and refused, the repaint at 10.2 is dropped here without a word, while the
        // timer's try at 11.5 goes through.
        if (rewardsAskedAt.TryGetValue((key, tier), out var then) && Clock.UnscaledTime - then < RewardAskGap) return;
        rewardsAskedAt[(key, tier)] = Clock.UnscaledTime;
        QelDungeonClient.RequestRewards(key, tier);
    }

    void WaitForPool(Dungeon d)
    {
        const float Gap = RewardRetrySeconds * 1000;
        var tier = choice.TierOf(d);
        var tries = 0;
        dgRw.Add(Lb("Reading the chest list…", "rwt__empty"));
        if (LaneDef(d) is { } asked) AskRewards(asked.key, tier);
        // The answer paints the page, and that ends the wait.
        rwWait = dgRw.Schedule.Every(Gap, () =>
        {
            // Ends when the page is hidden, another dungeon is selected or the thirteenth tick
            // comes. While there is no lane to ask about, the ticks 1, 4, 7 and 10 ask for the
            // status instead, which may bring one.
            if (!page.Displayed || choice.Current != d || ++tries > RewardRetries) rwWait!.Pause();
            else if (LaneDef(d) is { } lane) AskRewards(lane.key, tier);
            else if (tries % 3 == 1) QelDungeonClient.RequestStatus();
        }, Gap);
    }

    void PaintSamples(Dungeon d, QelDungeonCatalog.Tier tier)
    {
        var samples = new Element { Classes = { "rwt__row" } };
        foreach (var reward in tier.rewards) samples.Add(SampleCard(reward));
        dgRw.Add(samples);
        var beta = d.id == "vuded" ? "Beta: rewards are temporary while players test. Real loot comes later. " : "";
        page.Set("at_dg_rwnote",
            $"{beta}What a {tier.word.ToLowerInvariant()} clear can bring. Tap one to read it. Temporary until the loot tables are set.");
    }

    void PaintLaneRewards(RewardPool pool)
    {
        // Empty tables are left out as long as another has rows. If all are empty they are all
        // shown, marked as not set.
        var filled = pool.tables.FindAll(static table => table.rows.Count > 0);
        foreach (var table in filled.Count > 0 ? filled : pool.tables) dgRw.Add(TableOf(table));
        List<string> money = [];
        if (pool.verida >= 1) money.Add($"{QelNum.N(pool.verida)} Verida");
        if (pool.exp >= 1) money.Add($"{QelNum.N(pool.exp)} EXP");
        page.Set("at_dg_rwnote", "Every table rolls on its own for each player with a chest: its chance, then one item by the share under it."
            + (money.Count > 0 ? $" A clear also pays {string.Join(" and ", money)}." : "")
            + " Armour and weapons can drop for any tribe, so trade what you can't wear.");
    }

    static Element TableOf(RewardTable table)
    {
        var made = Make("atlas/loot-table");
        var isSet = table.rows.Count > 0;
        // ShortPool serves only as a test here: if it leaves nothing of the name, the key becomes
        // the title.
        made.SetPlain("name", (ShortPool(table.name, "").Length > 0 ? table.name : table.key).ToUpperInvariant());
        // A chance of 50 with 3 rolls reads 50% CHANCE  ×3; a single roll is not mentioned.
        made.Set("odds", !isSet ? "NOT SET" : $"{table.chance}% CHANCE" + (table.rolls >= 2 ? $"  ×{table.rolls}" : ""));
        SetVariant(made.Need("odds"), "rwt__odds--", !isSet ? "none" : table.chance >= HighOdds ? "hi" : null);
        made.Set("size", isSet ? $"one of {table.rows.Count}" : "the keeper's list");
        var strip = made.Need("strip");
        foreach (var row in table.rows) strip.Add(LootCard(table, row));
        if (!isSet) strip.Add(Lb("Nothing listed yet.", "rwt__empty"));
        return made;
    }
}
