namespace Qel;

/// <summary>What a box counts down while the player waits to be let go.</summary>
public sealed class LogoutCount
{
    /// <summary>Counted as long as the server has named no time, which it may never do.</summary>
    const float UsualSeconds = 10;

    double endTime;
    bool isRunning;

    /// <summary>The whole seconds of this frame; null when nobody waits, or has waited in vain.</summary>
    public int? Next()
    {
        // Nobody leaves out of a fight. Not every server says so.
        if (QelLogout.IsPending && QelSafeClient.Player?.CheckBooleanProperty("combatstate") is true) QelLogout.CallOff();
        if (!QelLogout.IsPending)
        {
            isRunning = false;
            return null;
        }
        if (!isRunning) (isRunning, endTime) = (true, Clock.Time + UsualSeconds);
        if (QelLogout.SecondsLeft is { } told) return told;
        if (Clock.Time < endTime) return (int)(endTime - Clock.Time);
        QelLogout.Cancel();
        return null;
    }
}
