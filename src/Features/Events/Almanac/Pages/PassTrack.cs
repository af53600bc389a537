/*
 * Draws the reward track of a pass: two row labels at the side, a scrolling column for each level,
 * and a panel with the main prizes. Show refills all three from the event and from what
 * QelBattlePass holds at that moment, then puts the scroll view in its place. Hide reads that
 * place back before it empties the track, so a repaint that is to stay where it was runs Hide
 * first and Show after. trackOf and trackX carry the place from one painting to the next. A press
 * on a ready reward sends its claim through the stage.
 */
using static Qel.KitElements;
using static Qel.QelEventFeed;
using static Qel.RewardPieces;

namespace Qel;

/// <summary>The rewards of a pass: a column for each level, and beside them what is worth the whole way.</summary>
sealed class PassTrack
{
    /// <summary>
    /// PlaceTrack turns a level into a scroll offset with this, so it has to agree with the width
    /// at which a tcl column is laid out.
    /// </summary>
    const float ColW = 236;

    readonly AlmanacStage stage;
    readonly EventWells wells;
    readonly RewardPreview preview;
    readonly IAlmanacFrame almanac;
    readonly Element track, sides, columns, prizes;
    readonly ScrollView view;

    /// <summary>The pass whose place the player has found for himself, and that place.</summary>
    string? trackOf;
    float trackX;

    public PassTrack(AlmanacStage stage, EventWells wells, RewardPreview preview, IAlmanacFrame almanac)
    {
        this.stage = stage;
        this.wells = wells;
        this.preview = preview;
        this.almanac = almanac;
        track = stage.Detail.Need("al_track");
        sides = track.Need("ev_trackside");
        columns = track.Need("al_track_row");
        prizes = track.Need("ev_prize");
        view = track.Need<ScrollView>("al_track_sv");
        QelDragScroll.Enable(view);
        QelDragScroll.EnableHorizontal(view);
    }

    /// <summary>The place of the track is kept for the next time.</summary>
    public void Hide()
    {
        // Read before the columns are cleared, and only while the track is shown, so a second Hide
        // in a row leaves the kept place alone.
        if (track.Displayed) trackX = view.Offset.X;
        track.Displayed = false;
        columns.Clear();
        sides.Clear();
        prizes.Clear();
    }

    /// <summary>
    /// With no id to match, the next Show works out a place anew, even for the same pass.
    /// </summary>
    public void Forget() => trackOf = null;

    /// <summary>
    /// Needs at least one step in the track, since PaintPrizes reads the last one.
    /// </summary>
    public void Show(Ev one)
    {
        track.Displayed = true;
        sides.Refill(
            Group("tsd", Group("tsd__i tsd__i--free"), Words("FREE", "tsd__t")),
            Group("tsd__gap"),
            Group("tsd", Group("tsd__i tsd__i--pass"), Words("EVENT PASS", "tsd__t"), PassState(one)));
        columns.Refill(one.track.Select(step => Column(step, isLast: step == one.track[^1])));
        PaintPrizes(one);
        PlaceTrack(one);
    }

    /// <summary>At the first reward that waits, else where the player stands; painted again, the track stays where it is.</summary>
    void PlaceTrack(Ev one)
    {
        if (trackOf != one.id)
        {
            // Takes the first step in the order of the track that has a ready reward in either
            // row.
            var ready = one.track.Find(static step => IsReady(step, isPaid: false) || IsReady(step, isPaid: true))?.level;
            // With nothing to claim it aims at the level being worked on: level 4 gives 5, and a
            // pass not yet known counts as 0 and gives 1.
            var level = ready ?? (QelBattlePass.Known ? QelBattlePass.Level : 0) + 1;
            trackOf = one.id;
            // Leaves one column in view before the wanted one. Where levels count up from 1, level
            // 5 gives (5 - 2) * 236 = 708, the left edge of level 4; levels 1 and 2 both give 0.
            trackX = Math.Max(0, level - 2) * ColW;
        }
        // Copied, so the delayed call uses the place meant by this painting even if trackX changes
        // meanwhile. It waits for the layout because the columns have just been replaced.
        var wanted = trackX;
        view.Schedule.AfterLayout(() => view.Offset = new(wanted, 0));
    }

    /// <summary>
    /// While the pass is not known nothing counts as taken. Each row has its own record of claims,
    /// so one level can be taken in one row and open in the other.
    /// </summary>
    static bool IsTaken(Milestone step, bool isPaid) =>
        QelBattlePass.Known && QelBattlePass.IsTaken(isPaid ? QelBattlePass.ClaimedEmp : QelBattlePass.ClaimedFree, step.level);

    /// <summary>
    /// The pass must be open or in its claim window, the level reached, and the reward worth
    /// something and not yet taken; the paid row also needs Empowered. At level 7 without it, step
    /// 5 can be ready in the free row but not in the paid one.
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
        // A reward that is still ready while its claim is under way shows "…" in place of CLAIM
        // and loses the ready look.
        var isBusy = QelBattlePass.IsClaiming(step.level, isPaid);
        var where = $"LEVEL {step.level}  ·  {(isPaid ? "EVENT PASS" : "FREE")}{(isTaken ? "  ·  CLAIMED" : "")}";
        var well = wells
            .Well(isPaid ? step.paid : step.free, where, locked: !isTaken && !isReady, extra: "ew--big", tap: isReady ? Take : null)
            .With("ew--ready", isReady && !isBusy).With("ew--busy", isBusy);
        if (isTaken) well.Add(EventWells.TakenMark());
        if (isReady) well.Add(Words(isBusy ? "…" : "CLAIM", "ew__take"));
        return well;

        void Take()
        {
            // Asked again at the press, because a claim may have begun since the well was painted;
            // a second press then sends nothing.
            if (!QelBattlePass.IsClaiming(step.level, isPaid)) stage.SendClaim(() => QelBattlePass.Claim(step.level, isPaid));
        }
    }

    /// <summary>Whether the second row is the player's, and if not, how it becomes so.</summary>
    Element PassState(Ev one)
    {
        if (QelBattlePass.Empowered) return Words("ACTIVE", "k-pip k-pip--on");
        // The label follows CanEmpower at painting, but the press goes by IsOpen at that moment:
        // it makes the offer, or says when the rewards open. The time left is added for an
        // upcoming event alone.
        return Verb(QelBattlePass.CanEmpower ? "ACTIVATE" : "LOCKED", "k-b tsd__unlock", Ticking(() =>
        {
            if (QelBattlePass.IsOpen) QelBattlePass.OfferEmpower();
            else almanac.Say($"The Event Pass rewards open with {InWords.One(QelBattlePass.PassName)}."
                + (StateOf(one) == State.Upcoming ? $" It opens in {Span(SecondsToStart(one))}." : ""));
        }));
    }

    void PaintPrizes(Ev one)
    {
        var last = one.track[^1];
        // Picks the first paying reward that is not the free item of the last level, so the two
        // blocks do not show the same item. If that free reward has no item, the first paying one
        // will do.
        var gift = one.rewards.Find(reward => reward.Pays && (one.track[^1].free.item < 1 || reward.item != one.track[^1].free.item));
        var blocks = new List<Element>();
        if (last.free.Pays) blocks.Add(PrizeBlock(last.free, $"FREE  ·  LEVEL {last.level}", $"Free at level {last.level}."));
        if (gift is not null)
        {
            // Looks for the gift in the paid row to name its level. Zero means it has no item or
            // stands at no step, and it is then announced as given on activation.
            var level = gift.item > 0 ? one.track.Find(step => step.paid.item == gift.item)?.level ?? 0 : 0;
            blocks.Add(level > 0
                ? PrizeBlock(gift, $"EVENT PASS  ·  LEVEL {level}", "Your first claim on the pass.")
                : PrizeBlock(gift, "EVENT PASS  ·  AT ONCE", "Yours when you activate the pass."));
        }
        prizes.Refill(blocks);
        prizes.Displayed = blocks.Count > 0;
    }

    Element PrizeBlock(Reward reward, string kicker, string line) => Group("k-card prz__b",
        wells.Well(reward, kicker, extra: "ew--big ew--prize"),
        Group("prz__w",
            Words(kicker, "k-cap num"), Words(PrizeName(reward), "prz__n"), Words(line, "t-small"),
            Verb("PREVIEW", "k-b prz__pv", Ticking(() => preview.ShowPreview(reward, kicker, line)))));
}
