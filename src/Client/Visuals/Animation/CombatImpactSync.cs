namespace Qel;

/// <summary>
/// The server tells of a hit as soon as it has decided it, long before the blade or the arrow is seen to arrive.
/// This holds back what shows the hit (number, flinch, fall) until then, and at the latest until a deadline.
/// </summary>
[Order(ComponentStep.Landings)]
public sealed class CombatImpactSync : Component
{
    /// <summary>A projectile of the player on its way; its effect keeps this to report the landing.</summary>
    public sealed class Shot
    {
        internal readonly double bornAt = Clock.Time;
        internal double? landedAt;
    }

    enum Kind { Plain, ShotItem, UntilItem }

    sealed class Pending(Kind kind, Action feedback, float seconds, long target = 0)
    {
        public readonly Kind kind = kind;
        public readonly Action feedback = feedback;
        public readonly long target = target;
        public double deadline = Clock.Time + (seconds > LeastHold ? seconds : LeastHold);
        public Shot? shot;
        public Func<bool>? holdWhile;

        public void WaitFor(Shot fired)
        {
            shot = fired;
            deadline = Clock.Time + ShotMaxWait;
        }
    }

    const float LeastHold = 0.02f, LongestFlight = 8;

    static CombatImpactSync? _inst;

    readonly List<Pending> _pending = [];
    /// <summary>Shots whose hit the server has not told of yet, the oldest first.</summary>
    readonly List<Shot> _shots = [];

    /// <summary>The longest wait for a shot that is known to fly, in seconds.</summary>
    public static float ShotMaxWait { get; set; } = 4;
    /// <summary>For so many seconds after its landing a shot can still be claimed.</summary>
    public static float ShotOrphanSeconds { get; set; } = 0.35f;

    [OnLoad(StartStep.AfterFirstScene)]
    static void Bootstrap()
    {
        if (_inst.Exists()) return;
        _inst = Scenes.Kept.Add("[CombatImpactSync]", static holder => holder.Add<CombatImpactSync>()).Get<CombatImpactSync>();
    }

    /// <summary>Holds feedback until the player's swing lands.</summary>
    public static void Defer(Action? feedback, float holdSeconds)
    {
        if (feedback is not null) Hold(new(Kind.Plain, feedback, holdSeconds));
    }

    /// <summary>Holds feedback until the player's shot lands, whether that has left already or not.</summary>
    public static void DeferShot(Action? feedback, float holdSeconds, long targetOid)
    {
        if (feedback is null) return;
        var entry = new Pending(Kind.ShotItem, feedback, holdSeconds, targetOid);
        if (_inst.Live()?.ClaimShot() is { } shot) entry.WaitFor(shot);
        Hold(entry);
    }

    /// <summary>Holds feedback while a condition holds.</summary>
    public static void DeferUntil(Action? feedback, Func<bool>? holdWhile, float maxSeconds, long targetOid)
    {
        if (feedback is null) return;
        if (holdWhile is null) SafeInvoke(feedback);
        else Hold(new(Kind.UntilItem, feedback, maxSeconds, targetOid) { holdWhile = holdWhile });
    }

    public static Shot? ShotFired()
    {
        if (_inst.Live() is not { } sync) return null;
        var shot = new Shot();
        if (sync._pending.Find(entry => entry is { kind: Kind.ShotItem, shot: null }) is { } waiting) waiting.WaitFor(shot);
        else sync._shots.Add(shot);
        return shot;
    }

    public static void ShotLanded(Shot? token) => token?.landedAt ??= Clock.Time;

    /// <summary>Whether something is still on its way to that character, which must not fall before it is there.</summary>
    public static bool HoldsDeath(long targetOid)
    {
        if (targetOid == 0 || _inst.Live() is not { } sync) return false;
        foreach (var entry in sync._pending)
            if (entry.target == targetOid && entry.kind != Kind.Plain) return true;
        return false;
    }

    /// <summary>The player's swing has landed.</summary>
    public static void Release() => _inst.Live()?.Run(static entry => entry.kind == Kind.Plain);

    protected override void OnFrame()
    {
        DropStaleShots();
        Run(IsDue);
    }

    static void Hold(Pending entry)
    {
        if (_inst.Live() is { } sync) sync._pending.Add(entry);
        else SafeInvoke(entry.feedback);
    }

    Shot? ClaimShot()
    {
        DropStaleShots();
        if (_shots is not [var oldest, ..]) return null;
        _shots.RemoveAt(0);
        return oldest;
    }

    void DropStaleShots() =>
        _shots.RemoveAll(static shot => Clock.Time - shot.landedAt > ShotOrphanSeconds || Clock.Time - shot.bornAt > LongestFlight);

    static bool IsDue(Pending entry) =>
        Clock.Time >= entry.deadline || entry.shot?.landedAt is not null || entry.holdWhile is { } condition && !Holds(condition);

    static bool Holds(Func<bool> condition)
    {
        try
        {
            return condition();
        }
        catch (Exception)
        {
            // Whatever it asked about is gone, so there is nothing left to wait for.
            return false;
        }
    }

    /// <summary>All are taken out before any runs: feedback may hold or release other feedback.</summary>
    void Run(Predicate<Pending> isDue)
    {
        if (_pending.Count == 0) return;
        var due = _pending.FindAll(isDue);
        foreach (var entry in due) _pending.Remove(entry);
        foreach (var entry in due) SafeInvoke(entry.feedback);
    }

    static void SafeInvoke(Action feedback)
    {
        try
        {
            feedback();
        }
        catch (Exception exception)
        {
            Log.Error($"[CombatImpactSync] feedback threw: {exception}");
        }
    }
}
