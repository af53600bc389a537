/*
 * Fills the stage for events whose page is made of plain cards: tasks, hours of the day, or a
 * boost. ExplainSteps adds the explanation, and one of the Stage methods then adds a section title
 * and its cards to the shared AlmanacStage. The class keeps no state between paintings, so the
 * stage has to be emptied before each one. Whether an hour is running is settled when its card is
 * painted, while the time line of a boost is rewritten in place.
 */
using static Qel.AlmanacTexts;
using static Qel.KitElements;
using static Qel.QelEventFeed;
using static Qel.TaskCards;

namespace Qel;

/// <summary>The plain events of the programme: steps that lead to a reward, hours of the day, and boosts.</summary>
sealed class ProgrammePage(AlmanacStage stage, EventWells wells)
{
    /// <summary>"HOW IT WORKS", for events of all kinds.</summary>
    public void ExplainSteps(Ev one)
    {
        var usual = Norm(one.kind) switch
        {
            "loot" or "map" => "fight",
            "login" or "rerun" => "collect",
            _ => "reward",
        };
        // The body goes in under number 0, so the steps proper still count from 1.
        if (one.body.Length > 0) stage.AddStep(0, usual, one.body);
        var number = 0;
        // An empty step uses up no number, but icons go by the place in the list: of "A", "", "B"
        // the last becomes step 2 and takes the third icon.
        foreach (var (at, step) in one.steps.Index())
            if (step.Length > 0) stage.AddStep(++number, Either(one.stepIcons.ElementAtOrDefault(at), usual), step);
    }

    public void StageSteps(Ev one, Action? go)
    {
        stage.Section(Norm(one.kind) is "loot" or "map" ? "CURRENT TASKS" : "WHAT IT GIVES");
        // An event without any step text still gets one card, made of its tagline or else its
        // name.
        var steps = one.steps.Exists(static step => step.Length > 0) ? one.steps : [Either(one.tagline, one.name)];
        stage.AddTasks(steps, wells.RewardWells(one), go);
    }

    public void StageHours(Ev one, Action? go)
    {
        stage.Section("TODAY");
        // Null unless the event is live and the server's time is known; each card then shows the
        // word for what is still to come instead of a state.
        int? now = StateOf(one) == State.Live && QelServerClock.Known ? DailyHours.MinuteOf(QelServerClock.ServerNow) : null;
        // OfType drops the entries for which Read gives null, so they get no card.
        foreach (var hours in one.hours.Select(DailyHours.Read).OfType<DailyHours>()) stage.Cards.Add(HoursCard(one, hours, now, go));
        stage.AddTasks(one.steps, wells.RewardWells(one), go);
    }

    Element HoursCard(Ev one, DailyHours hours, int? now, Action? go)
    {
        var isNow = now is { } minute && hours.Holds(minute);
        var isOver = now is { } late && hours.IsOver(late);
        // The order matters: UntilOpen is reached only when there is a minute to count from and
        // the hours are neither over nor running.
        var state = now is null ? Words(SoonWord(one), "k-pip k-pip--warn")
            : isOver ? Words("OVER", "k-pip")
            : isNow ? Words("NOW", "k-pip k-pip--on")
            : Words("IN " + SpanMin(hours.UntilOpen(now.Value)), "k-pip k-pip--warn");
        var drop = one.rewards.Find(static reward => reward.Pays);
        return Group("k-card tkc tkc--hours",
            Group("tkc__wells", drop is null ? null : wells.Well(drop, "EVERY GHOST MAY DROP IT", extra: "ew--sm")),
            Words($"{QelAlmanac.Clock(hours.Start)} – {QelAlmanac.Clock(hours.End)}", "tkc__hours num"),
            Spacer(), state, isNow && go is not null ? GoButton(go) : null)
            .With("tkc--done", isOver).With("k-card--on", isNow);
    }

    public void StageBoost(Ev one)
    {
        stage.Section("THE BOOST");
        // Held in a local so that the callback below can rewrite its text without painting the
        // card again.
        var when = Words("", "fc__when");
        stage.Cards.Add(WithArt(one, Group("k-card fc",
            Words(one.boost, "fc__big"),
            Group("fc__w",
                Words(Capitals(Either(one.boostLabel, one.name)), "fc__t"),
                Words("On for everyone. Nothing to use or claim.", "fc__s"),
                when))));
        stage.Hand.Each(() => when.Text = FeedLine(one));
        if (one.rewards.Exists(static reward => reward.Pays)) stage.Cards.Add(TaskCard("Rewards", wells.RewardWells(one)));
    }

    /// <summary>Puts the event's banner behind a card, and until it comes a place.</summary>
    static Element WithArt(Ev one, Element card)
    {
        var art = Group("art__bg");
        // The picture goes in first and the veil second, so both come before the card's own
        // contents.
        card.Insert(0, art);
        card.Insert(1, Group("art__veil"));
        // Not awaited. If BannerNow has the picture, Fetch sets it before returning and the check
        // below paints no ground; otherwise the ground stands until the picture arrives, and stays
        // if none does.
        if (one.banner.Length > 0) _ = Fetch();
        if (art.Style.BackgroundImage is null) QelWindowGround.Paint(art, AlmanacPicture.GroundDefault);
        return card;

        async Task Fetch()
        {
            if ((BannerNow(one.banner) ?? await Banner(one.banner)) is not { } picture) return;
            // The ground is released first, as the picture takes over the same element.
            QelWindowGround.Release(art);
            art.Style.BackgroundImage = picture;
        }
    }
}
