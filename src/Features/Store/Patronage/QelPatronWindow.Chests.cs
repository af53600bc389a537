/*
 * Paints the chest page from the lines that QelPatronState.Chest returns for the chosen kind and
 * tier. A tab changes chestKind or chestTier and goes through DealChest, which sets dealNext so
 * that PaintChest rebuilds the grid and deals its cells in. Any other repaint refreshes texts and
 * tab marks, but leaves the grid alone while the new lines equal shownLines. BuildChests has to
 * run first, since it wires the tabs.
 */
using static Qel.KitElements;

namespace Qel;

// The page that shows what each chest holds.
public sealed partial class QelPatronWindow
{
    const string Weekly = "WEEKLY", Welcome = "WELCOME";

    int chestTier = Vip;
    string chestKind = Weekly;
    /// <summary>The next paint that has cells deals them in.</summary>
    bool dealNext;
    /// <summary>What the grid holds. News that changes nothing of it must not cut a deal short.</summary>
    List<QelPatronState.ChestLine>? shownLines;

    void BuildChests(Wiring wiring)
    {
        void Tab(string name, Action choose) => wiring.Tap(Need(name), () =>
        {
            choose();
            DealChest();
        });

        Tab("pt_ctab_vip", () => chestTier = Vip);
        Tab("pt_ctab_vvip", () => chestTier = Vvip);
        Tab("pt_ktab_weekly", () => chestKind = Weekly);
        Tab("pt_ktab_welcome", () => chestKind = Welcome);
        wiring.Click(Need("pt_chestart"), PopChest);
        // Forgetting the lines makes the next paint fill the grid of this build, even if the data
        // has not changed.
        shownLines = null;
    }

    void DealChest()
    {
        dealNext = true;
        PaintChest();
    }

    void PaintChestCount()
    {
        // A player who holds nothing has tier 0, so Max falls back to the VIP chest for the count.
        var count = QelPatronState.Chest(Weekly, Math.Max(Vip, HeldTier)).Count;
        Need<Label>("pt_nav_chest_n").InState("pt__nn--on", count > 0).Text = $"{count}";
    }

    void PaintChest()
    {
        void Mark(string tab, bool on) => Need(tab).InState("pt__tab--on", on).InState("k-tab--on", on);

        var lines = QelPatronState.Chest(chestKind, chestTier);
        var name = TierName(chestTier);
        var isWeekly = chestKind == Weekly;
        Mark("pt_ctab_vip", chestTier == Vip);
        Mark("pt_ctab_vvip", chestTier == Vvip);
        Mark("pt_ktab_weekly", isWeekly);
        Mark("pt_ktab_welcome", chestKind == Welcome);
        Need("pt_chestside").Classes.Set("pt__chestside--vvip", chestTier == Vvip);
        Set("pt_chestt", isWeekly ? $"{name} WEEKLY CHEST" : $"{name} WELCOME CHEST");
        Set("pt_chestnote", isWeekly ? WeeklyNote() : WelcomeNote(name));
        Set("pt_footk", $"{name} · {(isWeekly ? "EVERY WEEK" : "FIRST MONTH")}");
        Set("pt_footv", PatronWords.Counted(lines.Count, "ITEM", "ITEMS"));
        // When shownLines is null the comparison yields null, which is not true either, so the
        // grid gets filled.
        if (dealNext || shownLines?.SequenceEqual(lines) is not true) FillGrid(lines);
    }

    string WeeklyNote() => "Every 7 days, into your bag. "
        + (HeldTier == chestTier ? $"Your next one: {PatronWords.Short(QelPatronState.SecondsToChest)}." : "It waits for you if you are away.");

    static string WelcomeNote(string tier) => $"Once, on your first {tier} month, on top of that week's chest. "
        + (QelPatronState.WelcomeTaken ? "You already got yours." : "Not claimed yet on this character.");

    void FillGrid(List<QelPatronState.ChestLine> lines)
    {
        var grid = Need("pt_grid");
        grid.Clear();
        shownLines = lines;
        // This way out leaves dealNext set, so a deal asked for before the list arrived is played
        // by the paint that first has lines.
        if (lines.Count == 0)
        {
            grid.Add(Notice("The chest list has not arrived from the server yet."));
            return;
        }
        if (chestTier == Vvip) AddWingCard(grid);
        var rewards = lines.ConvertAll(static line => new ChestReward(line));
        var best = ChestReward.BestOf(rewards.ConvertAll(static reward => reward.Quality));
        // BestOf answers with a place in the list, so the qualities must stay in the same order as
        // the rewards.
        foreach (var (place, reward) in rewards.Index()) grid.Add(ChestCell(reward, place == best));
        // The deal takes in the wing card too, as it is already a child of the grid.
        if (dealNext) Deal(grid.Children);
        dealNext = false;
    }

    Element ChestCell(ChestReward reward, bool isBest)
    {
        var well = reward.Well("pt__c", chestTier == Vvip);
        reward.ColourByRarity(well);
        if (isBest)
        {
            well.Add(Words("BEST", "pt__best"));
            QelUIFx.Shimmer(well, !CalmMotion.IsOn, periodMs: 2600, sweepMs: 800);
        }
        return Group("pt__cw", well, Words(reward.Name, "pt__cname"));
    }
}
