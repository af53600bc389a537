using Qel;
using static System.FormattableString;

namespace Selvane;

/// <summary>The time that a duel or a round of the arena has left.</summary>
public sealed class FightClock
{
    double endsAt;

    /// <summary>The whole length, in seconds.</summary>
    public float Total { get; private set; }
    public float Left => MathF.Max(0, (float)(endsAt - Clock.Time));

    public string Text => Format(Left);

    public FightClock(Wiring wiring)
    {
        wiring.Event(EVENTS.TimerStart, news =>
        {
            if (float.TryParse(news.eventArgs.FirstOrDefault(), System.Globalization.CultureInfo.InvariantCulture, out var seconds)) Start(seconds);
        });
        wiring.Event(EVENTS.TimerStop, () => Start(0));
        wiring.Reply("arena_countdown", reply => Start(reply.Int("setupLength") / 1000f));
        wiring.Reply("arena_started", reply => Start(reply.Int("timeLeft") / 1000f));
        wiring.Reply("arena_end", _ => Start(0));
    }

    void Start(float seconds)
    {
        Total = seconds;
        endsAt = Clock.Time + seconds;
    }

    /// <summary>"2:05", and within the last minute the seconds alone.</summary>
    public static string Format(float left) =>
        left > 60 ? Invariant($"{(int)left / 60}:{(int)left % 60:00}") : Invariant($"{(int)left}");
}
