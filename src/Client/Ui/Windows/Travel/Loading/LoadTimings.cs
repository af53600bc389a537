namespace Qel;

/// <summary>Where the time behind a cover went, for the log.</summary>
sealed class LoadTimings
{
    readonly List<string> laps = [];
    double last = Clock.UnscaledTime;

    /// <summary>Ends a leg of the way.</summary>
    public void Lap(string name, string remark = "")
    {
        laps.Add(FormattableString.Invariant($"{name} {Clock.UnscaledTime - last:F2} s{remark}"));
        last = Clock.UnscaledTime;
    }

    public string Report(float inAll)
    {
        Lap("finish");
        return FormattableString.Invariant($"{inAll:F2} s  |  {string.Join(" · ", laps)}");
    }
}
