/*
 * Draws the ladder from the shared rungs and from what Src knows of the player's total and claims.
 * Opening asks Src for the total; when a reply is read, Src updates the rungs and its own state
 * and schedules a paint, which redraws from there. A claim takes the same way, so nothing here
 * marks a rung as taken. Until a total has been read, the total and the tally show dashes and no
 * chip is enabled. The countdown runs on its own timer and touches only the veil's texts and
 * classes.
 */
namespace Qel;

/// <summary>The ladder of all that a player has ever topped up in the web shop. Each rung grants a title and a reward, once.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelCumulativeWindow()
    : GameWindow<QelCumulativeWindow>("titles/ladder", order: 33725, suppressor: "cumulative", hold: "Qel.Cumulative"), ICumulativeDoor
{
    /// <summary>The end of the veil's countdown. The veil lifts as soon as the site has answered, before or after.</summary>
    public static readonly DateTime UnlockUtc = new(2026, 10, 2, 16, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Worked out once, when the window is constructed, whereas Ledger is worked out at each use.
    /// </summary>
    public string shopUrl = OnTheSite("/shop");

    KeyedList<Rung, Rung> rows = null!;

    public bool Locked => !Src.Synced;

    protected override string DuplicateWarning => $"{Tag} duplicate window retired; the first remains authoritative.";

    protected override void Build(Wiring wiring)
    {
        // A rung is its own key. That holds because Overlay changes rungs in place and never swaps
        // them for new ones.
        rows = new(Need("cm_ladder"), "titles/rung", static rung => rung, ShowRung) { SelectedClass = null };
        rows.OnButton("chip", rung =>
        {
            QelUIAudio.Confirm();
            // Claim sets Claiming before it first waits, so the paint asked for next already finds
            // it set and disables the chips.
            Src.Claim(rung.key);
            PaintSoon();
        });
        QelDragScroll.Enable(Need<ScrollView>("cm_scroll"));
        // Whether the button is there is settled at build; whether it can be pressed is settled by
        // each paint, from shopUrl.
        Need("cm_topup").Displayed = QelStoreGate.ExternalShopAllowed;
        wiring.Tap(Need("cm_topup"), () => QelWebLink.Open(shopUrl));
    }

    protected override void Opened(Wiring wiring)
    {
        Src.Request();
        // Painted once directly, so that the text does not depend on the timer's first tick.
        PaintCountdown();
        wiring.Every(Root, 1000, PaintCountdown);
    }

    protected override void Paint()
    {
        var synced = Src.Synced;
        rows.Show(Ladder);
        Need("cm_win").Classes.Set("cm__win--locked", Locked);
        Set("cm_sub", synced ? "EVERY TOP-UP YOU HAVE EVER MADE, REMEMBERED" : "THE LADDER, AS IT STANDS FOR EVERYONE");
        Set("cm_count", Qel.InWords.Counted(Ladder.Count, "RUNG"));
        Set("cm_tallyv", $"{(synced ? Ladder.Count(IsTaken) : "—")} / {Ladder.Count}");
        Set("cm_totalv", synced ? Money(Src.Spent) : "—");
        Need("cm_total").Style.Opacity = synced ? 1 : 0.55f;
        Need("cm_state").Classes.Set("cm__state--on", !synced);
        Set("cm_state", Ledger.Length > 0 ? "Asking the shop for your total…"
            : "Your lifetime total lives in the shop and is not shown in the game yet. Every rung below is real, and the same for everyone.");
        Set("cm_note", shopUrl.Length == 0 ? "No shop address is set in this build." : "Top-ups are made in the shop, in your browser.");
        Need("cm_topup").Enabled = shopUrl.Length > 0;
        PaintNextRung();
    }

    void PaintNextRung()
    {
        var synced = Src.Synced;
        var total = Src.Synced ? Src.Spent : 0;
        // Takes the first rung in table order above the total, which is the nearest one only if
        // amounts rise down the table. Unset rungs never qualify, as the bound is at least 0.
        // Before the total is known, a ladder with no amounts set still shows its first rung;
        // afterwards null means that nothing is left.
        var next = Ladder.FirstOrDefault(rung => rung.amount > Math.Max(0, total)) ?? (synced || Ladder.Count == 0 ? null : Ladder[0]);
        Set("cm_nextk", next is null ? "THE LADDER IS WALKED" : "NEXT RUNG");
        Set("cm_nextn", next?.title ?? "Every rung taken.");
        Need("cm_nextbadge").Style.BackgroundImage = QelTitleBadges.ArtOf(next is null ? null : QelTitleBadges.For(next.title));
        Set("cm_gap", (synced, next) switch
        {
            (true, null) => "Every rung on this ladder is behind you.",
            (true, _) => $"{Money(next.amount - total)} to go — {Money(next.amount)} opens it.",
            (false, { amount: > 0 }) => $"Opens at {Money(next.amount)} of lifetime top-up.",
            _ => "",
        });

        // The bar starts at the last rung before the next one that has an amount, or at 0 if there
        // is none.
        var before = Ladder.TakeWhile(rung => rung != next).LastOrDefault(static rung => rung.amount > 0)?.amount ?? 0;
        // Shows progress between two rungs, not from zero: with rungs at 100 and 300 and a total
        // of 150, the share is (150 - 100) / (300 - 100) = 0.25. The divisor is kept at 1 or more,
        // so that close or equal amounts cannot divide by zero.
        var share = !synced ? 0 : next is null ? 1 : (total - before) / Math.Max(1, next.amount - before);
        Need("cm_barfill").FillTo((float)share, 1);
    }

    bool IsTaken(Rung rung) => Src.Synced && Src.Taken(rung.key);

    void ShowRung(Element row, Rung rung)
    {
        var taken = IsTaken(rung);
        // The test for a positive amount keeps an unset rung from being claimable, since a total
        // of 0 would otherwise reach an amount of 0.
        var ready = Src.Synced && rung.amount > 0 && Src.Spent >= rung.amount && !taken;
        row.Name = $"cm_rung_{rung.key}";
        row.Classes.Set("cm__rung--taken", taken);
        row.Classes.Set("cm__rung--ready", ready);
        row.Need("badge").Style.BackgroundImage = QelTitleBadges.ArtFor(rung.title);
        row.Need<Label>("title").Text = rung.title;
        row.Need<Label>("reward").Plain = InWords(rung.reward);
        row.Need<Label>("amount").Text = rung.amount > 0 ? Money(rung.amount) : "NOT SET";
        row.Need("amount").Classes.Set("cm__ramt--ask", rung.amount <= 0);

        var chip = row.Need("chip");
        // One claim under way disables every chip, though a ready one keeps the word "CLAIM".
        chip.Enabled = ready && !Src.Claiming;
        chip.Classes.Set("cm__chip--taken", taken);
        // Taken goes before ready, and the dash means that the total is not known yet, so the rung
        // cannot be called locked.
        chip.Need<Label>("word").Text = taken ? QelLocalize.T("TAKEN", "Reward") : ready ? "CLAIM" : Src.Synced ? "LOCKED" : "—";
    }

    /// <summary>"3 x Divine Jade, 3 x Divine Lapis", each thing by its name in the player's language.</summary>
    static string InWords(string reward) => string.Join(", ", reward.Split(", ").Select(static part =>
        part.Split(" x ", 2) is [var count, var thing] ? $"{count} x {QelLocalize.T(thing)}" : QelLocalize.T(part)));

    void PaintCountdown()
    {
        var left = UnlockUtc - Clock.UtcNow;
        var isDue = left <= TimeSpan.Zero;
        Set("cm_veilk", isDue ? "" : "Opens in");
        // Days are not folded into hours: 1 day, 2 hours, 3 minutes and 4 seconds give "01 : 02 :
        // 03 : 04".
        Set("cm_veilcount", isDue ? "Opening soon" : $"{left.Days:00} : {left.Hours:00} : {left.Minutes:00} : {left.Seconds:00}");
        Need("cm_veilcount").Classes.Set("cm__veiln--soon", isDue);
        Need("cm_veilu").Classes.Set("cm__veilu--off", isDue);
    }
}
