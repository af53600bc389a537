/*
 * Writes the purse, the countdowns, and the line and badge of each tab. The lines are worked out
 * afresh from the current state, with the most urgent news first: what can be claimed or collected
 * wins over what is merely running. Herbs and alchemy depend on LiveAlchemy and read "SOON"
 * without it.
 */
namespace Qel;

// What stands around every page: the purse, the clocks, and the tabs, each with a line that says what waits behind it.
public sealed partial class QelResourcesWindow
{
    void PaintPurse()
    {
        SetText("rs_verida", Short(Purse(Verida)));
        SetText("rs_dovoz", Short(Purse(Dovoz)));
    }

    void PaintClocks()
    {
        // The clocks get the time left until a moment; once that has passed, Clock turns the
        // negative rest into 00:00:00.
        SetText("rs_shift", Clock(QelMineNet.NextShiftAt - Now));
        var isWeek = chip == Period.Weekly;
        // The trial has no reset, so its chip hides this clock, as do missions that are switched
        // off.
        SetShown("rs_reset", chip != Period.Trial && QelMineNet.MissionsOn);
        SetText("rs_reset_k", isWeek ? "The week resets in" : "The day resets in");
        SetText("rs_reset_v", Clock((isWeek ? QelMineNet.MissionsNextWeekAt : QelMineNet.MissionsNextDayAt) - Now));
    }

    void PaintRail()
    {
        var claims = ClaimableAll();
        var refines = CrystalOrder().Sum(Refinable);
        SetText("rs_tab_veins_s", VeinsLine());
        // Claims come first, then a trial still below stage 2, and only then the line that nothing
        // waits.
        SetText("rs_tab_missions_s", claims > 0 ? $"{claims} TO CLAIM" : QelMineNet.Trial < 2 ? "THE WARDEN'S TRIAL" : "NOTHING TO CLAIM");
        PaintBadge("rs_tab_missions_n", claims);
        SetText("rs_tab_refinery_s", refines > 0 ? $"{refines} TO REFINE" : "NOTHING TO REFINE");
        SetText("rs_tab_picks_s", PicksLine());
        PaintAlchemyRail();
    }

    void PaintAlchemyRail()
    {
        // The tabs are indexed by the number of their Pg value.
        tabs[(int)Pg.Herbs].Classes.Set("rs__ri--soon", !AlchemyLive);
        tabs[(int)Pg.Alchemy].Classes.Set("rs__ri--soon", !AlchemyLive);
        SetText("rs_tab_herbs_s", LiveAlchemy is { } garden ? HerbsLine(garden) : "SOON");
        SetText("rs_tab_alchemy_s", LiveAlchemy is { } cauldron ? AlchemyLine(cauldron) : "SOON");
        PaintBadge("rs_tab_alchemy_n", ReadyBrews());
    }

    void PaintBadge(string name, int count)
    {
        // Zero empties the text as well as dropping the class, so no "0" is left standing.
        SetText(name, count > 0 ? $"{count}" : "");
        Need(name).Classes.Set("rs__ri-n--on", count > 0);
    }

    static string HerbsLine(IAlchemySource source)
    {
        // A Bloom replaces the counts. Otherwise 12 plants with 3 fruit among them give "9 HERBS ·
        // 3 FRUIT".
        if (source.Bloom.Length > 0) return $"BLOOM · {source.Bloom.ToUpperInvariant()}";
        var fruit = source.Plants.Count(IsFruit);
        return $"{source.Plants.Count - fruit} HERBS · {fruit} FRUIT";
    }

    /// <summary>
    /// Ready brews hide the brewing ones: at rank 2, one ready and two brewing give "RANK 2 · 1
    /// READY".
    /// </summary>
    static string AlchemyLine(IAlchemySource source) => (ReadyBrews(), source.Brews.Count(static brew => brew.state == "brewing")) switch
    {
        (> 0 and var ready, _) => $"RANK {source.Rank} · {ready} READY",
        (_, > 0 and var brewing) => $"RANK {source.Rank} · {brewing} BREWING",
        _ => $"RANK {source.Rank}",
    };
}
