using Selvane;

namespace Qel;

/// <summary>The clock of a duel, or of a phase in the arena. Its times are game time.</summary>
sealed class DuelBar(Element screen)
{
    const string Duel = "DUEL";
    const float DuelUrgentSeconds = 10;
    /// <summary>A challenge also ends by being accepted, so its duel is awaited for so many seconds more.</summary>
    const float StartsWithin = 10;

    readonly Element bar = screen.Need("duel_timer"), fill = screen.Need("duel_fill"), trail = screen.Need("duel_trail");
    readonly Label tag = screen.Need<Label>("duel_tag"), who = screen.Need<Label>("duel_who"), clock = screen.Need<Label>("duel_clock");
    double duelEnd;
    float duelTotal;
    long shownSeconds;
    string cachedChallenger = "";
    double challengerUntil;
    bool isDuel;

    public void Wire(Wiring wiring)
    {
        wiring.Reply("Duel_Challenge", reply =>
        {
            cachedChallenger = reply["challenger"].Is(out string? name) ? name : "";
            challengerUntil = double.PositiveInfinity;
        });
        wiring.Reply("Duel_Challenge_End", _ => challengerUntil = Math.Min(challengerUntil, Clock.Time + StartsWithin));
        wiring.Event(EVENTS.TimerStart, news => StartDuel(CombatArgs.ParseSeconds(news.eventArgs.FirstOrDefault())));
        wiring.Event(EVENTS.TimerStop, Stop);
        // Servers differ in which of the first two tells the length.
        wiring.Reply("arena_setup", reply => StartArena(reply, "setupLength"));
        wiring.Reply("arena_countdown", reply => StartArena(reply, "setupLength"));
        wiring.Reply("arena_started", reply => StartArena(reply, "timeLeft"));
        wiring.Reply("arena_end", _ => Stop());
        Stop();
    }

    public void Tick()
    {
        if (!bar.Displayed) return;
        var remaining = duelEnd - Clock.Time;
        bar.Displayed = remaining > 0;
        fill.Style.Width = trail.Style.Width = Length.Percent(Maths.Clamp01(1 - (float)remaining / duelTotal) * 100);
        bar.Classes.Set("duel--urgent", remaining <= DuelUrgentSeconds);
        var seconds = (long)Math.Ceiling(remaining);
        if (seconds == shownSeconds) return;
        // The challenger has heard no name, and the rival becomes a foe only as the duel begins.
        if (isDuel && !who.Displayed && TargetCycle.Rival is { } rival) (who.Plain, who.Displayed) = (rival.Name, true);
        shownSeconds = seconds;
        clock.Text = seconds < 60 ? $"{seconds}" : ClockText.Of(seconds);
    }

    void StartDuel(float seconds)
    {
        var opponent = Clock.Time < challengerUntil ? cachedChallenger : "";
        Start(seconds, Duel, opponent);
        cachedChallenger = opponent;
        challengerUntil = duelEnd;
    }

    void StartArena(ReplyReader reply, string msKey)
    {
        if (reply.Has(msKey)) Start(reply.Int(msKey) / 1000f, "ARENA", "");
    }

    void Start(float seconds, string caption, string opponent)
    {
        isDuel = caption == Duel;
        duelTotal = MathF.Max(seconds, 0.01f);
        duelEnd = Clock.Time + duelTotal;
        tag.Text = caption;
        who.Plain = opponent;
        who.Displayed = opponent.Length > 0;
        bar.Displayed = true;
        Tick();
    }

    void Stop()
    {
        bar.Displayed = false;
        cachedChallenger = "";
    }
}
