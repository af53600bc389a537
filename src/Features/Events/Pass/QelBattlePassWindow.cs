/*
 * Shows the pass as a window with two pages, rewards and missions, and gives the menu its line
 * about the season. It keeps no progress of its own: Paint reads it from QelBattlePass. Build
 * wires the buttons, Opened asks the server for fresh numbers, and the replies raise Changed,
 * which calls PaintSoon. Paint draws either the season or the dark view, which share their
 * elements, and the missions in both cases.
 */
using Selvane;

namespace Qel;

/// <summary>The season's pass: how far the player is, what waits at the next levels, and the missions that lead there.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelBattlePassWindow()
    : GameWindow<QelBattlePassWindow>("pass/window", order: 33900, suppressor: "battlepass", hold: "QEL.BattlePass"), IBattlePassDoor
{
    const string Painting = "sarvatoda";
    const int ClockMs = 30_000, MinuteMs = 60_000;
    /// <summary>While no season is known, its bar has so many segments.</summary>
    const int DarkLevels = 40;

    bool IBattlePassDoor.Known => QelBattlePass.Known;

    string IBattlePassDoor.DoorLine
    {
        get
        {
            // The menu asks for this line again and again while it is open.
            QelBattlePass.EnsureAttached();
            // This is what is known at the moment; the answer to a request shows at a later call.
            return QelBattlePass.DoorLine;
        }
    }

    protected override void Listen(Wiring wiring)
    {
        // Changed is static and outlives the window, so the listener has to be taken off at the
        // end, or it would keep calling a window that is gone.
        QelBattlePass.Changed += PaintSoon;
        wiring.AtEnd(() => QelBattlePass.Changed -= PaintSoon);
        // The purse reads the inventory, which can change without a reply of the pass.
        wiring.Event(EVENTS.CURRENCY_UPDATE, PaintSoon);
    }

    protected override void Build(Wiring wiring)
    {
        Card = Need("bp_root");
        _ = new TabStrip(wiring, PaintSoon, Need("bp_tab_rewards"), Need("bp_tab_missions")) { Pages = [Need("bp_track"), Need("bp_missions")] };
        wiring.Tap(Need("bp_x"), Dismiss);
        wiring.Tap(Need("bp_claim"), QelBattlePass.ClaimAll);
        wiring.Tap(Need("bp_buy"), QelBattlePass.OfferBuyLevels);
        wiring.Tap(Need("bp_emp"), QelBattlePass.OfferEmpower);
        // Creates the list that PaintMissions uses, so it has to run before the first Paint.
        BuildMissions();
    }

    protected override void Opened(Wiring wiring)
    {
        QelWindowGround.Paint(Need("bp_paint"), Painting, image: 1);
        // Set to null on other themes, so that an earlier night tint does not stay.
        Need("bp_paint").Style.Tint = QelEventFeed.Theme == "halloween" ? AlmanacPicture.NightTint : null;
        // The time left shrinks without news from the server, so the clock has its own timer
        // besides Paint.
        wiring.Every(Root, ClockMs, PaintClock, ClockMs);
        // This request and the next are throttled, so opening the window again at once shows what
        // is kept and sends nothing.
        QelBattlePass.AskFresh();
        QelBattlePass.AskMissions();
    }

    protected override void Dock() => PadToSafeArea(Need("bp_pad"));

    protected override void Paint()
    {
        var season = QelBattlePass.Season;
        Set("bp_purse", QelNum.N(QelBattlePass.Dovoz));
        Need("bp_dark").Displayed = season is null;
        PaintClock();
        if (season is null) PaintDark();
        else PaintSeason(season);
        PaintMissions();
    }

    void PaintSeason(Season season)
    {
        // Below 1 there is no further level, so the uses below check for it, the first because it
        // divides.
        var takes = season.pointsPerLevel;
        var waiting = season.waiting;
        PaintSeal($"{season.level}", takes < 1 ? 0 : (float)season.points / takes);
        Set("bp_pts", $"{QelNum.N(season.points)} / {(takes < 1 ? "—" : QelNum.N(takes))}");
        SetPlain("bp_title", season.title);
        PaintTier(season.empowered ? "EMPOWERED" : "FREE", isDim: !season.empowered);
        Set("bp_range", $"Level {season.level} of {season.levels}");
        // With 300 of 1,000 points at level 4 this says 700 to level 5. Without a next step, MAX
        // LEVEL appears only when the level has come up to the season's count.
        Set("bp_next", takes >= 1 ? $"{QelNum.N(takes - season.points)} EVENT EXP TO LEVEL {season.level + 1}"
            : season.level < season.levels ? ""
            : "MAX LEVEL");
        Set("bp_emp_state", QelBattlePass.EmpowerLine);
        Set("bp_prize_k", $"LEVEL {season.levels}  ·  SEASON PRIZE");
        SetPlain("bp_prize_n", season.prize?.name ?? "");
        Set("bp_waiting", waiting switch { < 1 => "", 1 => "1 reward waiting", _ => $"{waiting} rewards waiting" });
        Need("bp_claim").Need<Label>("text").Text = waiting > 0 ? $"CLAIM ALL  ·  {waiting}" : "CLAIM ALL";
        // Goes by the server's count, not by the rewards that the columns draw as ready.
        Allow("bp_claim", waiting > 0);
        Allow("bp_buy", QelBattlePass.CanBuyLevels);
        PaintSegments(season.levels, season.level);
        PaintColumns(season);
        ShowIcon(Need("bp_prize_ico"), season.prize);
    }

    /// <summary>
    /// Writes over texts that PaintSeason may have left, since a season can cease to be known while
    /// the window stands.
    /// </summary>
    void PaintDark()
    {
        PaintSeal("0", 0);
        Set("bp_pts", "—");
        Set("bp_title", "SEASON I  ·  VESPER HOLLOW");
        PaintTier("NOT OPEN YET", isDim: true);
        Set("bp_range", "The season's forty levels are drawn here when it opens.");
        Set("bp_emp_state", "LOCKED");
        Set("bp_dark_t", "SEASON I IS COMING");
        Set("bp_dark_s", "The first season opens soon. Its rewards, its weekly missions and its shop will appear here the day it opens; "
            + "nothing is on sale and nothing can be lost before then.");
        Set("bp_prize_k", "SEASON PRIZE");
        Set("bp_prize_n", "Revealed when Season I opens");
        foreach (var name in (string[])["bp_next", "bp_waiting"]) Set(name, "");
        Allow("bp_claim", false);
        Allow("bp_buy", false);
        PaintSegments(DarkLevels, reached: 0);
        PaintColumns(null);
        ShowIcon(Need("bp_prize_ico"), null);
    }

    void PaintSeal(string level, float share)
    {
        Need("bp_seal").Need<Label>("level").Text = level;
        // Points beyond what the level takes would give more than 1: 1,200 of 1,000 shows as a
        // full ring.
        Need("bp_seal").Need<Dial>("ring").Share = Math.Clamp(share, 0, 1);
        Need("bp_bar_fill").FillTo(share, 1);
    }

    void PaintTier(string tier, bool isDim)
    {
        Set("bp_tier", tier);
        Need("bp_tier").Classes.Set("bp__tier--dim", isDim);
    }

    void PaintClock()
    {
        var ends = QelBattlePass.Season?.endsAtMs ?? 0;
        // FromMilliseconds throws beyond what a TimeSpan holds, so a very distant end is cut to
        // half the maximum; an end that has passed becomes 0.
        var left = TimeSpan.FromMilliseconds(Math.Clamp(ends - QelBattlePass.ServerNowMs, 0, TimeSpan.MaxValue.TotalMilliseconds / 2));
        // No season, or one without an end, reads OPENS SOON. Hours are cut, not rounded: 2 days,
        // 5 hours and 59 minutes give ENDS IN 2D 5H.
        Set("bp_clock", ends < 1 ? "OPENS SOON" : left.TotalMilliseconds < 1 ? "SEASON ENDED" : $"ENDS IN {left.Days}D {left.Hours}H");
    }

    void Allow(string button, bool on)
    {
        Need(button).Enabled = on;
        Need(button).Classes.Set("k-b--off", !on);
    }
}
