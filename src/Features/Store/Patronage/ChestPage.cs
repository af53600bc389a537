/*
 * Shows one chest at a time, chosen by tier and kind, as a grid of reward cells. The tabs and the
 * chest art change the choice or ask for a deal, then call the repaint action; PaintChest reads
 * the choice and refills the grid only when it has to. A deal is a request kept in dealNext, which
 * stays set until a grid with lines has been filled. ChestTicks starts the page's timers and stops
 * them again, and its isShown also decides whether dealt cells may sound.
 */
using static Qel.KitElements;
using static Qel.PatronStanding;
using static Qel.QelPatronState;

namespace Qel;

/// <summary>The page that shows what each chest holds.</summary>
sealed class ChestPage
{
    public const string Weekly = "WEEKLY", Welcome = "WELCOME";
    const float FlipEveryMs = 250, FirstDealtMs = 80, DealtEveryMs = 55;

    readonly Element page;
    readonly NamedParts parts;
    readonly Action repaint;
    readonly TreasureChest chest;
    readonly WingCard wings = new();
    /// <summary>Ends when the page is left.</summary>
    readonly Wiring shown = new();
    bool isShown;
    int chestTier = Vip;
    string chestKind = Weekly;
    /// <summary>The next paint that has cells deals them in.</summary>
    bool dealNext;
    /// <summary>The lines in the grid. News that changes none of them must not cut a deal short.</summary>
    List<ChestLine>? shownLines;

    public ChestPage(Wiring wiring, Element page, Action repaint)
    {
        this.page = page;
        this.repaint = repaint;
        parts = new(page);
        // With calm motion on, the art's callback still repaints but asks for no deal, so a grid
        // with the same lines is left as it is.
        chest = new(wiring, parts["pt_chestart"], () => DealAgain(!CalmMotion.IsOn));
        Tab("pt_ctab_vip", () => chestTier = Vip);
        Tab("pt_ctab_vvip", () => chestTier = Vvip);
        Tab("pt_ktab_weekly", () => chestKind = Weekly);
        Tab("pt_ktab_welcome", () => chestKind = Welcome);

        void Tab(string name, Action choose) => wiring.Tap(parts[name], () =>
        {
            choose();
            DealAgain();
        });
    }

    /// <summary>The line at the window's foot while this page is open.</summary>
    public (string Key, string Value) Foot =>
        ($"{TierName(chestTier)} · {(chestKind == Weekly ? "EVERY WEEK" : "FIRST MONTH")}", InWords.Counted(Lines.Count, "ITEM"));

    List<ChestLine> Lines => Chest(chestKind, chestTier);

    /// <summary>
    /// Neither repaints nor asks for a deal; the new tier is seen at the next PaintChest.
    /// </summary>
    public void Choose(int tier) => chestTier = tier;

    /// <summary>The player turns to the page, and the chest's cells are dealt out before them.</summary>
    public void DealIn() => dealNext = true;

    public void ChestTicks(bool on)
    {
        // Ending the earlier timers first keeps a second call with true from running them twice.
        // The same wiring is then filled again.
        shown.Dispose();
        isShown = on;
        if (!on) return;
        chest.ComeAlive(shown);
        shown.Every(page, FlipEveryMs, wings.FlipWings, FlipEveryMs);
    }

    void DealAgain(bool dealt = true)
    {
        // A call with false does not take back a deal that is already waiting.
        dealNext |= dealt;
        repaint();
    }

    public void PaintChest()
    {
        // Read once, so that the comparison and the fill below work on the same list.
        var lines = Lines;
        var name = TierName(chestTier);
        var isWeekly = chestKind == Weekly;
        Mark("pt_ctab_vip", chestTier == Vip);
        Mark("pt_ctab_vvip", chestTier == Vvip);
        Mark("pt_ktab_weekly", isWeekly);
        Mark("pt_ktab_welcome", chestKind == Welcome);
        chest.IsVvip = chestTier == Vvip;
        parts.Mark("pt_chestside", "pt__chestside--vvip", chestTier == Vvip);
        parts.Set("pt_chestt", isWeekly ? $"{name} WEEKLY CHEST" : $"{name} WELCOME CHEST");
        parts.Set("pt_chestnote", isWeekly ? WeeklyNote() : WelcomeNote(name));
        // Before the first fill shownLines is null, the comparison yields null rather than true,
        // and the grid is filled. Later the lines must differ in content or order, or a deal must
        // be waiting.
        if (dealNext || shownLines?.SequenceEqual(lines) is not true) FillGrid(lines);

        void Mark(string tab, bool on) => parts[tab].InState("pt__tab--on", on).InState("k-tab--on", on);
    }

    /// <summary>
    /// Only the chest of the held tier has a countdown, and it is worked out at each paint, so it
    /// stands still between paints.
    /// </summary>
    string WeeklyNote() => "Every 7 days, into your bag. "
        + (HeldTier == chestTier ? $"Your next one: {PatronWords.Short(SecondsToChest)}." : "It waits for you if you are away.");

    static string WelcomeNote(string tier) => $"Once, on your first {tier} month, on top of that week's chest. "
        + (WelcomeTaken ? "You already got yours." : "Not claimed yet on this character.");

    void FillGrid(List<ChestLine> lines)
    {
        var grid = parts["pt_grid"];
        grid.Clear();
        shownLines = lines;
        // Returns with dealNext untouched, so a deal asked for while the list is empty takes place
        // once lines arrive.
        if (lines.Count == 0)
        {
            grid.Add(PatronPieces.Notice("The chest list has not arrived from the server yet."));
            return;
        }
        if (chestTier == Vvip) grid.Add(wings.Make());
        var rewards = lines.ConvertAll(static line => new ChestReward(line));
        // The place counts rewards, not grid children, so the wing card put in front for VVIP does
        // not shift it. With -1 no place matches and no cell is marked.
        var best = ChestReward.BestOf(rewards.ConvertAll(static reward => reward.Quality));
        foreach (var (place, reward) in rewards.Index()) grid.Add(ChestCell(reward, place == best));
        // Takes the grid's children rather than the rewards, so the wing card is dealt too, as
        // place 0.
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

    void Deal(IReadOnlyList<Element> cells)
    {
        if (CalmMotion.IsOn) return;
        foreach (var (place, cell) in cells.Index())
        {
            // The cells follow each other at 80, 135, 190 ms and so on, 55 ms apart.
            cell.Classes.Add("pt__undealt");
            cell.Schedule.Once(() =>
            {
                cell.Classes.Add("pt__dealt");
                cell.Classes.Remove("pt__undealt");
                // Looked up when the cell's turn comes, so leaving the page midway silences the
                // rest. Every second cell sounds, from place 0 on.
                if (place % 2 == 0 && isShown) QelUIAudio.Tick();
            }, FirstDealtMs + DealtEveryMs * place);
        }
    }
}
