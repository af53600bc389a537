using Qel;

namespace Selvane;

/// <summary>
/// When to ask for what only some servers have. One that lacks it never answers, so it is asked six times, with a rest after each, and then
/// left alone.
/// </summary>
public sealed class AskAgain
{
    const int MostTimes = 6, RestSeconds = 12;

    int times;
    double lastAsk = double.NegativeInfinity;

    public double SecondsSinceLast => Clock.UnscaledTime - lastAsk;

    /// <summary>True when it is time to ask once more; that is counted. May be called as often as one likes.</summary>
    public bool Try()
    {
        if (times >= MostTimes || SecondsSinceLast <= RestSeconds || !QelSafeClient.HasPlayer) return false;
        Count();
        return true;
    }

    /// <summary>Counts one of the six that has been asked without waiting.</summary>
    public void Count()
    {
        times++;
        Rest();
    }

    /// <summary>Notes that it has been asked for another reason, which is none of the six but gives a rest as well.</summary>
    public void Rest() => lastAsk = Clock.UnscaledTime;
}
