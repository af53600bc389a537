/*
 * Builds the cards of an event that gives gifts for logging in: the card to claim from, a card for
 * the gift that comes next, and a calendar of days with its grand prize. Each painting reads the
 * track anew through QelEvGift.Of with the event's gift code, and the track may be null. A claim
 * goes out through SendClaim, which asks for repaints instead of changing the cards itself.
 * GiftWells picks the rewards that sum up the event when a calendar shows the rest.
 */
using static Qel.KitElements;
using static Qel.QelEventFeed;

namespace Qel;

// The gifts of an event: one a day.
public sealed partial class QelAlmanacWindow
{
    /// <summary>What the panel of a page holds side by side.</summary>
    const int PanelWidth = 1024, DayGap = 10;
    /// <summary>No calendar is longer, whatever a programme says.</summary>
    const int MostDays = 62;

    /// <param name="pays">What its first card shows; else that is what the track gives next.</param>
    void GiftCards(Ev one, IEnumerable<Element>? pays = null)
    {
        var code = GiftCode(one);
        var track = QelEvGift.Of(code);
        // Null when the track names no next item; a missing quantity counts as one.
        var next = track is { nextItem: > 0 } ? new Reward { item = track.nextItem, count = Math.Max(1, track.nextQty) } : null;
        var wells = pays ?? (next is null ? [] : [Well(next, "EVENT GIFT")]);
        // Without an open track that asks for at least one day there is a single card marked as
        // still to come, with no claim and no progress.
        if (track is not { open: true, need: > 0 })
        {
            evCards.Add(TaskCard(GiftTitle(one, track), wells, CardEnd.Soon));
            return;
        }
        // Done goes before today, so after the last gift the card reads as finished and not merely
        // as claimed for the day.
        var end = track.done ? CardEnd.Done : track.today ? CardEnd.Claimed : CardEnd.Claim;
        // While a claim is under way the card gets no action, so it cannot be sent twice from
        // here.
        evCards.Add(TaskCard(GiftTitle(one, track), wells, end,
            QelEvGift.IsClaiming(code) ? null : () => SendClaim(() => QelEvGift.Claim(code)), track.days, track.need));
        // An item that the event lists among its own rewards gets no second card.
        if (track.done || next is null || one.rewards.Exists(reward => reward.item == next.item)) return;
        var when = GiftWhen(track, waiting: !track.today);
        // Keeps the first letter and lowers the rest: "TODAY'S GIFT" becomes "Today's gift".
        evCards.Add(TaskCard(when[..1] + when[1..].ToLowerInvariant(), [Well(next, when)]));
    }

    /// <summary>
    /// The claim goes out before the first repaint, so that repaint can already see it under way.
    /// The second comes a tenth of a second after ClaimPatience, given in milliseconds.
    /// </summary>
    void SendClaim(Action claim)
    {
        QelUIAudio.Confirm();
        claim();
        PaintSoon();
        // A server that keeps silent must not keep the button.
        Root.Schedule.Once(PaintSoon, (QelEvGift.ClaimPatience + 0.1f) * 1000);
    }

    /// <summary>With a calendar below, which has the prize, its card shows what every day brings.</summary>
    IEnumerable<Element> GiftWells(Ev one)
    {
        // Needs a calendar of two days or more with a prize that pays; anything else falls back to
        // the event's plain rewards.
        if (one.calendar is not { days: >= 2, prize: { Pays: true } prize }) return RewardWells(one);
        return one.calendar.every.Find(static reward => reward.Pays) is { } daily ? [Well(daily, "EVERY DAY")] : [Well(prize, "THE PRIZE")];
    }

    /// <summary>
    /// The first case that fits wins, beginning with the programme's own title. A missing track, or
    /// one that asks for no days, falls through to the first step and then to a fixed sentence.
    /// </summary>
    static string GiftTitle(Ev one, QelEvGift.Track? track) =>
        one.taskTitle.Length > 0 ? one.taskTitle
        : track is { need: > 0, streak: true } ? $"Log in {track.need} days in a row"
        : track is { need: 1 } ? "Collect it once"
        : track is { need: > 0 } ? $"Log in on any {track.need} days"
        : Either(one.steps.FirstOrDefault(), "Log in during the event");

    /// <summary>
    /// With 3 days taken, next day 4 is today's or tomorrow's gift, next day 7 reads "DAY 7 GIFT",
    /// and next day 0 is simply the next one.
    /// </summary>
    static string GiftWhen(QelEvGift.Track track, bool waiting) =>
        track.nextDay < 1 ? "NEXT GIFT"
        : track.nextDay != track.days + 1 ? $"DAY {track.nextDay} GIFT"
        : waiting ? "TODAY'S GIFT" : "TOMORROW'S GIFT";

    void GiftCalendar(Ev one, Calendar calendar)
    {
        var track = QelEvGift.Of(GiftCode(one));
        // The days the track asks for win over the calendar's own length. Below two days nothing
        // is drawn, not even the grand prize.
        var length = Math.Min(track is { need: > 0 } ? track.need : calendar.days, MostDays);
        if (length < 2) return;
        evCards.Add(Words(calendar.label.Length > 0 ? Capitals(calendar.label) : $"{length} DAYS", "k-cap cal__h"));

        // Up to seven days stand in one row, ten in two rows of five, and other lengths in weeks.
        var columns = length < 8 ? length : length == 10 ? 5 : 7;
        // Whole division rounds down so that a row still fits: seven columns give (1024 - 60) / 7
        // = 137, and 7 * 137 + 60 = 1019.
        var width = (PanelWidth - DayGap * (columns - 1)) / columns;
        evCards.Add(Group("cal", Enumerable.Range(1, length).Select(day => DayCell(calendar, track, day, width))).With("cal--big", columns < 6));
        if (calendar.prize.Pays) evCards.Add(GrandPrize(calendar));
    }

    Element DayCell(Calendar calendar, QelEvGift.Track? track, int day, int width)
    {
        var taken = track?.days ?? 0;
        // The day after those taken, while today's gift is still open. With 3 taken that is day 4;
        // once it is claimed, day 4 counts as taken but keeps the heading TODAY.
        var isNow = track is { open: true, done: false, today: false } && day == taken + 1;
        var isTaken = day <= taken;
        var where = $"DAY {day}" + (isTaken ? "  ·  TAKEN" : isNow ? "  ·  TODAY" : "");
        var daily = calendar.every.Find(static reward => reward.Pays);
        var extra = ExtraOf(calendar, day);
        // The daily reward fills the well and a day's extra becomes a badge on it, named first in
        // the tip. Without a daily reward the extra has the well to itself.
        var well = Well(daily ?? extra, daily is null || extra is null ? where : $"{TipOf(extra, "")}\n{where}", extra: "ew--cal");
        if (daily is not null && extra is not null)
            well.Add(Group($"k-well ew--badge {RewardPieces.PlateOf(extra)}", RewardPieces.Icon(extra, "k-ico")));
        if (isTaken) well.Add(TakenMark());
        var cell = Group("cal__d", Words(isNow || track is { today: true } && day == taken ? "TODAY" : $"DAY {day}", "cal__n num"), well)
            .With("cal__d--more", extra is not null).With("cal__d--got", isTaken).With("cal__d--now", isNow);
        cell.Style.Width = width;
        return cell;
    }

    /// <summary>
    /// Several entries may name the same day; the first paying reward among them is shown.
    /// </summary>
    static Reward? ExtraOf(Calendar calendar, int day) =>
        calendar.extra.Where(one => one.day == day).SelectMany(static one => one.rewards).FirstOrDefault(static reward => reward.Pays);

    Element GrandPrize(Calendar calendar)
    {
        var prize = calendar.prize;
        // Contents that pay nothing are left out, and with none left the row for them is not made.
        var inside = calendar.inside.FindAll(static reward => reward.Pays);
        var name = RewardPieces.PrizeName(prize);
        return Group("k-card k-card--on cpz",
            Well(prize, "THE PRIZE", extra: "ew--big ew--prize"),
            Group("cpz__w",
                Words(prize.count > 1 ? $"{QelNum.N(prize.count)}  ×  {QelLocalize.T(name)}" : name, "cpz__n"),
                WordsIfAny(calendar.prizeNote, "cpz__s"),
                inside.Count == 0 ? null : Group("cpz__in", inside.Select(held => Well(held, $"INSIDE {Capitals(name)}")))));
    }
}
