/*
 * Stages the login gifts of an event: a card to claim from, perhaps a second with the next gift,
 * and a calendar of days with its grand prize. StageGift does all of it, while GiftCards can be
 * called alone by another page that wants just the cards. What the player has taken comes from the
 * QelEvGift track of the event's gift code, and may be null before it is known. Claims go out
 * through the stage's SendClaim.
 */
using static Qel.EventDoors;
using static Qel.KitElements;
using static Qel.QelEventFeed;
using static Qel.TaskCards;

namespace Qel;

/// <summary>The gifts of an event: one a day.</summary>
sealed class GiftPage(AlmanacStage stage, EventWells wells)
{
    /// <summary>The room for cards in a row of the panel, and between two of them.</summary>
    const int PanelWidth = 1024, DayGap = 10;
    /// <summary>No calendar is longer, whatever a programme says.</summary>
    const int MostDays = 62;

    public void StageGift(Ev one)
    {
        stage.Section("LOGIN REWARDS");
        GiftCards(one, GiftWells(one));
        if (one.calendar.days >= 2) GiftCalendar(one, one.calendar);
    }

    /// <param name="pays">What its first card shows; else that is what the track gives next.</param>
    public void GiftCards(Ev one, IEnumerable<Element>? pays = null)
    {
        var code = GiftCode(one);
        // A null track fails the pattern below, so the event then ends in a "soon" card.
        var track = QelEvGift.Of(code);
        // Null when the track names no next item; a quantity below 1 counts as one.
        var next = track is { nextItem: > 0 } ? new Reward { item = track.nextItem, count = Math.Max(1, track.nextQty) } : null;
        pays ??= next is null ? [] : [wells.Well(next, "EVENT GIFT")];
        // A track that is closed or needs no days has nothing to claim or count, so one card
        // without progress is all.
        if (track is not { open: true, need: > 0 })
        {
            stage.Cards.Add(TaskCard(GiftTitle(one, track), pays, CardEnd.Soon(one)));
            return;
        }
        // Null while a claim for this code is under way, which keeps a second press from sending
        // another.
        Action? claim = QelEvGift.IsClaiming(code) ? null : () => stage.SendClaim(() => QelEvGift.Claim(code));
        // The order matters: a finished track shows as done even if today's gift was taken too.
        var end = track.done ? CardEnd.Done : track.today ? CardEnd.Claimed : CardEnd.Claim(claim);
        stage.Cards.Add(TaskCard(GiftTitle(one, track), pays, end, track.days, track.need));
        // The next gift gets its own card unless the track is done, names none, or the item
        // already stands among the event's rewards.
        if (track.done || next is null || one.rewards.Exists(reward => reward.item == next.item)) return;
        var when = GiftWhen(track, waiting: !track.today);
        // Turns "TODAY'S GIFT" into "Today's gift" for the title, while the well keeps the
        // capitals.
        stage.Cards.Add(TaskCard(when[..1] + when[1..].ToLowerInvariant(), [wells.Well(next, when)]));
    }

    /// <summary>The rewards on the card of an event. With a calendar below, which has the prize, they are those of every day.</summary>
    IEnumerable<Element> GiftWells(Ev one)
    {
        // Without a calendar of two days or more and a prize that pays, the event's own rewards
        // are shown.
        if (one.calendar is not { days: >= 2, prize: { Pays: true } prize }) return wells.RewardWells(one);
        return one.calendar.every.Find(static reward => reward.Pays) is { } daily
            ? [wells.Well(daily, "EVERY DAY")]
            : [wells.Well(prize, "THE PRIZE")];
    }

    /// <summary>
    /// The event's own title wins. Then the track decides: one day, days in a row, or any days;
    /// with no need known, the first step or a general line.
    /// </summary>
    static string GiftTitle(Ev one, QelEvGift.Track? track) =>
        one.taskTitle.Length > 0 ? one.taskTitle
        : track is { need: 1 } ? "Collect it once"
        : track is { need: > 0, streak: true } ? $"Log in {track.need} days in a row"
        : track is { need: > 0 } ? $"Log in on any {track.need} days"
        : Either(one.steps.FirstOrDefault(), "Log in during the event");

    /// <summary>
    /// After 3 days taken, a next gift on day 4 is today's or tomorrow's, depending on waiting; one
    /// on day 7 reads "DAY 7 GIFT". A day below 1 is unknown.
    /// </summary>
    static string GiftWhen(QelEvGift.Track track, bool waiting) =>
        track.nextDay < 1 ? "NEXT GIFT"
        : track.nextDay != track.days + 1 ? $"DAY {track.nextDay} GIFT"
        : waiting ? "TODAY'S GIFT" : "TOMORROW'S GIFT";

    void GiftCalendar(Ev one, Calendar calendar)
    {
        var track = QelEvGift.Of(GiftCode(one));
        // The track's need goes before the calendar's own length, as it is what the player is
        // counted against.
        var length = Math.Min(track is { need: > 0 } ? track.need : calendar.days, MostDays);
        // Tested again, since a need of 1 can shorten a calendar that was long enough.
        if (length < 2) return;
        stage.Cards.Add(Words(calendar.label.Length > 0 ? Capitals(calendar.label) : $"{length} DAYS", "k-cap cal__h"));

        // Up to 7 days fill one row, 10 make two rows of 5, and the rest go in sevens.
        var columns = length < 8 ? length : length == 10 ? 5 : 7;
        // The gaps are taken off before the division, which rounds down so that a row cannot
        // outgrow the panel: 7 columns give (1024 - 60) / 7 = 137.
        var width = (PanelWidth - DayGap * (columns - 1)) / columns;
        var days = Enumerable.Range(1, length).Select(day => DayCell(calendar, track, day, width));
        stage.Cards.Add(Group("cal", days).With("cal--big", columns < 6));
        if (calendar.prize.Pays) stage.Cards.Add(GrandPrize(calendar));
    }

    Element DayCell(Calendar calendar, QelEvGift.Track? track, int day, int width)
    {
        var taken = track?.days ?? 0;
        // Days are counted by how many were taken, not by date. With 3 taken and today's still
        // open, day 4 is the current one.
        var isNow = track is { open: true, done: false, today: false } && day == taken + 1;
        var isTaken = day <= taken;
        var where = $"DAY {day}" + (isTaken ? "  ·  TAKEN" : isNow ? "  ·  TODAY" : "");
        var daily = calendar.every.Find(static reward => reward.Pays);
        var extra = ExtraOf(calendar, day);
        // The well shows the daily reward, so the tip of the extra one goes on a line above the
        // day.
        if (daily is not null && extra is not null) where = $"{EventWells.TipOf(extra, "")}\n{where}";
        var well = wells.Well(daily ?? extra, where, extra: "ew--cal");
        // With both, the extra becomes a small badge on the daily reward; alone, it has the well
        // to itself.
        if (daily is not null && extra is not null)
            well.Add(Group($"k-well ew--badge {RewardPieces.PlateOf(extra)}", RewardPieces.Icon(extra, "k-ico")));
        if (isTaken) well.Add(EventWells.TakenMark());
        // Once today's gift is taken, the last taken day keeps the "TODAY" heading, though it is
        // no longer marked as the one to take.
        var cell = Group("cal__d", Words(isNow || track is { today: true } && day == taken ? "TODAY" : $"DAY {day}", "cal__n num"), well)
            .With("cal__d--more", extra is not null).With("cal__d--got", isTaken).With("cal__d--now", isNow);
        cell.Style.Width = width;
        return cell;
    }

    /// <summary>
    /// Several entries may name the same day; the first reward among them that pays is used, and
    /// null means nothing extra.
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
            wells.Well(prize, "THE PRIZE", extra: "ew--big ew--prize"),
            Group("cpz__w",
                Words(prize.count > 1 ? $"{QelNum.N(prize.count)}  ×  {QelLocalize.T(name)}" : name, "cpz__n"),
                WordsIfAny(calendar.prizeNote, "cpz__s"),
                inside.Count == 0 ? null : Group("cpz__in", inside.Select(held => wells.Well(held, $"INSIDE {Capitals(name)}")))));
    }
}
