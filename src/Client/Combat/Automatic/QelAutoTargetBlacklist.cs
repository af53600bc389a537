namespace Qel;

/// <summary>Foes that the game does not choose as a target for a while, since it could not get at them.</summary>
public static class QelAutoTargetBlacklist
{
    /// <summary>In seconds of game time.</summary>
    static readonly Dictionary<long, double> _until = [];

    public static void Block(long oid, float seconds, string why)
    {
        if (oid < 1 || seconds <= 0) return;
        _until[oid] = Clock.Time + seconds;
        Log.Info(FormattableString.Invariant($"[AutoPlay] skipping target {oid} for {seconds:F0} s ({why})"));
    }

    public static bool IsBlocked(long oid)
    {
        if (_until.TryGetValue(oid, out var until) && Clock.Time < until) return true;
        _until.Remove(oid);
        return false;
    }

    public static void Prune()
    {
        foreach (var (oid, until) in _until)
            if (until <= Clock.Time) _until.Remove(oid);
    }
}
