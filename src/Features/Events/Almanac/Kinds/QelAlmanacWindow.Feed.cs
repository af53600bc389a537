/*
 * Fills the page of one event of the programme. StageFeed is the entry: it sets art, title, dates,
 * steps and the button at the foot, then hands over to the one Stage method that fits what the
 * event carries. Most of the simpler pages end in AddTasks, which turns the steps into cards and
 * puts the rewards on the last. The action behind the door is made once in StageFeed and passed
 * down, and is null where the door cannot be used.
 */
using static Qel.KitElements;
using static Qel.QelEventFeed;

namespace Qel;

// The page of an event of the programme. What it brings along decides which kind of page it is.
public sealed partial class QelAlmanacWindow
{
    void StageFeed(Ev one)
    {
        // An exchange kept from another event is dropped before the page of this one is built.
        if (exchange?.EventId != one.id) exchange = null;
        StageArt(one.art, one.banner);
        SetTitle(one.name, one.tagline);
        SetDates(() => FeedLine(one));
        ExplainSteps(one);
        // Null when the door is unusable or the exchange takes it over. The button then gets no
        // label, and the cards below get no way to go.
        var go = DoorUsable(one) && !ExchangeTakesDoor(one) ? DoorTo(one) : null;
        SetGo(go is null ? null : DoorLabel(one));

        // The first match wins, so the order is the rule: an event with both hours and tiers gets
        // the page of hours. What matches nothing is shown by its steps.
        if (IsPass(one)) StagePass(one);
        else if (one.hours.Count > 0) StageHours(one, go);
        else if (ExchangeOf(one) != XState.None) StageExchange(one);
        else if (one.tiers.Count > 0) StageTiers(one, go);
        else if (GiftCode(one).Length > 0) StageGift(one);
        else if (one.boost.Length > 0) StageBoost(one);
        else if (Norm(one.kind) == "shop") StageShop(one, go);
        else StageSteps(one, go);
    }

    /// <summary>
    /// Only builds the action; sound and departure wait for the press.
    /// </summary>
    Action DoorTo(Ev one) => () =>
    {
        QelUIAudio.Confirm();
        GoFeed(one);
    };

    void ExplainSteps(Ev one)
    {
        // The icon for steps that bring none of their own, chosen by the kind of event.
        var usual = Norm(one.kind) switch
        {
            "loot" or "map" => "fight",
            "login" or "rerun" => "collect",
            _ => "reward",
        };
        // The body goes in as step 0, ahead of the numbered ones.
        if (one.body.Length > 0) AddStep(0, usual, one.body);
        var number = 0;
        // An empty step uses up no number, but its place still counts for the icons. Of "A", ""
        // and "C", the last becomes step 2 and takes the third icon.
        foreach (var (at, step) in one.steps.Index())
            if (step.Length > 0) AddStep(++number, Either(one.stepIcons.ElementAtOrDefault(at), usual), step);
    }

    /// <summary>A card for each step. The last one pays, and leads there.</summary>
    void AddTasks(IEnumerable<string> steps, IEnumerable<Element> wells, Action? go)
    {
        // Empty steps must go before the last one is looked for, or the rewards could fall to a
        // card that is not made. Without any title no card is added, and the rewards do not show.
        string[] titles = [.. steps.Where(static step => step.Length > 0)];
        foreach (var (at, title) in titles.Index())
            evCards.Add(at < titles.Length - 1 ? TaskCard(title, []) : TaskCard(title, wells, EndFor(go), go));
    }

    void StageSteps(Ev one, Action? go)
    {
        Section(Norm(one.kind) is "loot" or "map" ? "CURRENT TASKS" : "WHAT IT GIVES");
        // When no step has text, the tagline or else the name makes one card, so that the rewards
        // still have a place.
        AddTasks(one.steps.Exists(static step => step.Length > 0) ? one.steps : [Either(one.tagline, one.name)], RewardWells(one), go);
    }

    void StageHours(Ev one, Action? go)
    {
        Section("TODAY");
        // Null unless the event is live and the server's clock is known; the cards then make no
        // claim about being open or over.
        int? now = StateOf(one) == State.Live && QelServerClock.Known ? DailyHours.MinuteOf(QelServerClock.ServerNow) : null;
        // OfType drops the entries for which Read gives null.
        foreach (var hours in one.hours.Select(DailyHours.Read).OfType<DailyHours>()) evCards.Add(HoursCard(one, hours, now, go));
        AddTasks(one.steps, RewardWells(one), go);
    }

    Element HoursCard(Ev one, DailyHours hours, int? now, Action? go)
    {
        // Both are false while the minute is unknown.
        var (isNow, isOver) = (now is { } minute && hours.Holds(minute), now is { } late && hours.IsOver(late));
        // The unknown minute must be tested first, because the last branch reads now.Value.
        var state = now is null ? Words(SoonWord(), "k-pip k-pip--warn")
            : isOver ? Words("OVER", "k-pip")
            : isNow ? Words("NOW", "k-pip k-pip--on")
            : Words("IN " + SpanMin(hours.UntilOpen(now.Value)), "k-pip k-pip--warn");
        return Group("k-card tkc tkc--hours",
            Group("tkc__wells", Rewards(one).Take(1).Select(reward => Well(reward, "EVERY GHOST MAY DROP IT", extra: "ew--sm"))),
            Words($"{QelAlmanac.Clock(hours.Start)} – {QelAlmanac.Clock(hours.End)}", "tkc__hours num"),
            Spacer(), state, isNow && go is not null ? GoButton(go) : null)
            .With("tkc--done", isOver).With("k-card--on", isNow);
    }

    void StageGift(Ev one)
    {
        Section("LOGIN REWARDS");
        GiftCards(one, GiftWells(one));
        // A calendar of fewer than two days is not drawn.
        if (one.calendar.days >= 2) GiftCalendar(one, one.calendar);
    }

    void StageBoost(Ev one)
    {
        Section("THE BOOST");
        // Empty at first; the function given to EachMinute below writes into this same label, so
        // the card need not be rebuilt.
        var when = Words("", "fc__when");
        evCards.Add(WithArt(Group("k-card fc",
            Words(one.boost, "fc__big"),
            Group("fc__w", Words(Capitals(Either(one.boostLabel, one.name)), "fc__t"),
                Words("On for everyone. Nothing to use or claim.", "fc__s"), when)), one, GroundDefault));
        EachMinute(() => when.Text = FeedLine(one));
        if (Rewards(one).Count > 0) evCards.Add(TaskCard("Rewards", RewardWells(one)));
    }
}
