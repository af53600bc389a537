/*
 * Draws the track of a pass from its milestones and from what QelBattlePass says of level, claims
 * and empowerment. PassTrack refills the side captions, the columns and the prize blocks, then
 * lets PlaceTrack scroll. The place lives in trackOf and trackX: KeepTrackPlace has to read it
 * before a repaint, or the track jumps back to an older one. A tap on a ready well goes through
 * TrackWell to SendClaim.
 */
using static Qel.KitElements;
using static Qel.QelEventFeed;
using static Qel.RewardPieces;

namespace Qel;

// The rewards of a pass: a column for each level, and beside them what is worth the whole way.
public sealed partial class QelAlmanacWindow
{
    /// <summary>
    /// PlaceTrack multiplies this by the columns to skip, so it has to agree with the width at
    /// which a column is laid out.
    /// </summary>
    const float ColW = 236;

    /// <summary>The pass whose place the player has found for himself, and that place.</summary>
    string? trackOf;
    float trackX;

    void KeepTrackPlace()
    {
        // Read only while the track is displayed, so a page without one leaves the remembered
        // place alone.
        if (Need("al_track").Displayed) trackX = Need<ScrollView>("al_track_sv").Offset.X;
    }

    /// <summary>
    /// The track needs at least one milestone, because PaintPrizes takes the last one and throws on
    /// an empty list.
    /// </summary>
    void PassTrack(Ev one)
    {
        Need("ev_trackside").Refill(
            Group("tsd", Group("tsd__i tsd__i--free"), Words("FREE", "tsd__t")),
            Group("tsd__gap"),
            Group("tsd", Group("tsd__i tsd__i--pass"), Words("EVENT PASS", "tsd__t"), PassState(one)));
        Need("al_track_row").Refill(one.track.Select(step => Column(step, isLast: step == one.track[^1])));
        PaintPrizes(one);
        PlaceTrack(one);
    }

    /// <summary>At the first reward that waits, else where the player stands; painted again, the track stays where it is.</summary>
    void PlaceTrack(Ev one)
    {
        var view = Need<ScrollView>("al_track_sv");
        if (trackOf != one.id)
        {
            var ready = one.track.Find(static step => IsReady(step, isPaid: false) || IsReady(step, isPaid: true))?.level;
            // The + 1 belongs to the fallback alone: a waiting level 3 stays 3, while a player at
            // level 5 with nothing waiting gets 6.
            var level = ready ?? (QelBattlePass.Known ? QelBattlePass.Level : 0) + 1;
            trackOf = one.id;
            // Leaves one column before the wanted one in view: with levels counted from 1 without
            // gaps, level 6 gives 4 × 236 = 944. Levels 1 and 2 give 0.
            trackX = Math.Max(0, level - 2) * ColW;
        }
        var wanted = trackX;
        // The new columns have no width until they are laid out, so an offset set earlier could
        // not hold.
        view.Schedule.AfterLayout(() => view.Offset = new(wanted, 0));
    }

    static bool IsTaken(Milestone step, bool isPaid) =>
        QelBattlePass.Known && QelBattlePass.IsTaken(isPaid ? QelBattlePass.ClaimedEmp : QelBattlePass.ClaimedFree, step.level);

    /// <summary>
    /// At level 5 without empowerment, the free reward of level 5 can be ready but the paid one
    /// cannot.
    /// </summary>
    static bool IsReady(Milestone step, bool isPaid) =>
        (QelBattlePass.IsOpen || QelBattlePass.InClaimWindow) && QelBattlePass.Level >= step.level && (QelBattlePass.Empowered || !isPaid)
        && (isPaid ? step.paid : step.free).Pays && !IsTaken(step, isPaid);

    Element Column(Milestone step, bool isLast) => Group("tcl",
        Group("tcl__cell", TrackWell(step, isPaid: false)),
        Group("tcl__mid", Group("tcl__line"), Group("tcl__dia"), Words($"{step.level}", "tcl__n num")),
        Group("tcl__cell", TrackWell(step, isPaid: true)))
        .With("tcl--got", QelBattlePass.Known && QelBattlePass.Level >= step.level).With("tcl--prize", isLast);

    Element TrackWell(Milestone step, bool isPaid)
    {
        var (isTaken, isReady) = (IsTaken(step, isPaid), IsReady(step, isPaid));
        var isBusy = QelBattlePass.IsClaiming(step.level, isPaid);
        var where = $"LEVEL {step.level}  ·  {(isPaid ? "EVENT PASS" : "FREE")}{(isTaken ? "  ·  CLAIMED" : "")}";
        // Locked means neither taken nor ready. Unless it is ready, tap is null and the well
        // answers with its words instead of a claim.
        var well = Well(isPaid ? step.paid : step.free, where, locked: !isTaken && !isReady, extra: "ew--big", tap: isReady ? Take : null)
            .With("ew--ready", isReady && !isBusy).With("ew--busy", isBusy);
        if (isTaken) well.Add(TakenMark());
        if (isReady) well.Add(Words(isBusy ? "…" : "CLAIM", "ew__take"));
        return well;

        void Take()
        {
            // Asked again at the tap, because a claim may have started since the well was drawn.
            if (!QelBattlePass.IsClaiming(step.level, isPaid)) SendClaim(() => QelBattlePass.Claim(step.level, isPaid));
        }
    }

    /// <summary>Whether the second row is the player's, and if not, how it becomes so.</summary>
    Element PassState(Ev one)
    {
        if (QelBattlePass.Empowered) return Words("ACTIVE", "k-pip k-pip--on");
        return Verb(QelBattlePass.CanEmpower ? "ACTIVATE" : "LOCKED", "k-b tsd__unlock", Ticking(() =>
        {
            // Checked when pressed, not when drawn; the time to the start is added only for an
            // upcoming event.
            if (QelBattlePass.IsOpen) QelBattlePass.OfferEmpower();
            else Say($"The Event Pass rewards open with a {QelBattlePass.PassName}."
                + (StateOf(one) == State.Upcoming ? $" It opens in {Span(SecondsToStart(one))}." : ""));
        }));
    }

    void PaintPrizes(Ev one)
    {
        var last = one.track[^1];
        // Skips the item the last free cell already shows: with 700 there and rewards 700 and 812,
        // the gift is 812. If that cell has no item, the first paying reward is taken.
        var gift = one.rewards.Find(reward => reward.Pays && (one.track[^1].free.item < 1 || reward.item != one.track[^1].free.item));
        var blocks = new List<Element>();
        if (last.free.Pays) blocks.Add(PrizeBlock(last.free, $"FREE  ·  LEVEL {last.level}", $"Free at level {last.level}."));
        if (gift is not null)
        {
            // 0 means that no paid cell holds the gift. A gift without an item id is not searched
            // for, as it could match a cell that has none either.
            var level = gift.item > 0 ? one.track.Find(step => step.paid.item == gift.item)?.level ?? 0 : 0;
            blocks.Add(level > 0
                ? PrizeBlock(gift, $"EVENT PASS  ·  LEVEL {level}", "Your first claim on the pass.")
                : PrizeBlock(gift, "EVENT PASS  ·  AT ONCE", "Yours when you activate the pass."));
        }
        Need("ev_prize").Refill(blocks);
        Need("ev_prize").Displayed = blocks.Count > 0;
    }

    Element PrizeBlock(Reward reward, string kicker, string line) => Group("k-card prz__b",
        Well(reward, kicker, extra: "ew--big ew--prize"),
        Group("prz__w",
            Words(kicker, "k-cap num"), Words(PrizeName(reward), "prz__n"), Words(line, "t-small"),
            Verb("PREVIEW", "k-b prz__pv", Ticking(() => ShowPreview(reward, kicker, line)))));
}
