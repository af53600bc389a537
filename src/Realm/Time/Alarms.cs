namespace Realm;

/// <summary>All timers of the world. Those that are due at the same moment ring in the order in which they were set.</summary>
sealed class Alarms(World world)
{
    /// <summary>In milliseconds: as good as never, and far from overflowing.</summary>
    const long LongestWait = long.MaxValue / 4;

    readonly PriorityQueue<Alarm, (long Due, long Order)> waiting = new();
    long order;

    public long NextDue => waiting.TryPeek(out _, out var next) ? next.Due : long.MaxValue;

    public Alarm Set(double seconds, bool repeats, Action ring, Func<bool> ownerLives)
    {
        // Never at once: one that sets itself anew would keep time from passing.
        var wait = Math.Clamp((long)Math.Round(seconds * 1000), 1, LongestWait);
        var alarm = new Alarm(ring, repeats ? wait : 0, ownerLives);
        waiting.Enqueue(alarm, (world.Clock.Now + wait, order++));
        return alarm;
    }

    public void RingDue()
    {
        var now = world.Clock.Now;
        while (NextDue <= now && waiting.TryDequeue(out var alarm, out var place))
        {
            if (!alarm.IsSet) continue;
            // Rounds that a busy or sleeping machine has missed are not made up for.
            var next = place.Due + alarm.Period > now ? place.Due + alarm.Period : now + alarm.Period;
            if (alarm.Period > 0) waiting.Enqueue(alarm, (next, order++));
            world.Guard(alarm.Ring);
        }
    }
}
