namespace Qel;

/// <summary>The record of a character's last cast, step by step.</summary>
sealed class CastTrace
{
    /// <summary>Shield flashes and statuses are traced too, also on somebody who never casts and so never starts anew.</summary>
    const int MostTraceEvents = 200;

    double _traceStart;

    /// <summary>Whether the trace goes into the log as well.</summary>
    public bool logCasts;

    public List<OndaraSkillCaster.TraceEvent> Events { get; } = [];

    public void Restart()
    {
        Events.Clear();
        _traceStart = Clock.Time;
    }

    public void Tr(string kind, params FormattableString[] detail)
    {
        if (Events.Count >= MostTraceEvents) Events.RemoveAt(0);
        Events.Add(new((float)(Clock.Time - _traceStart), kind, detail));
        if (logCasts) Log.Info($"[CAST] {kind}: {Events[^1].detail}");
    }
}
