namespace Qel;

// The record of the last cast, step by step.
public sealed partial class OndaraSkillCaster
{
    /// <summary>Every character traces every step, so the text is put together only for somebody who reads it.</summary>
    /// <param name="t">Seconds since the cast began.</param>
    public sealed record TraceEvent(float t, string kind, FormattableString[] Pieces)
    {
        public string detail => field ??= string.Concat(Pieces.Select(FormattableString.Invariant));
    }

    /// <summary>Shield flashes and statuses are traced too, also on somebody who never casts and so never starts anew.</summary>
    const int MostTraceEvents = 200;

    /// <summary>Whether the trace goes into the log as well.</summary>
    public bool logCasts;

    double _traceStart;

    public List<TraceEvent> Trace { get; } = [];

    void RestartTrace()
    {
        Trace.Clear();
        _traceStart = Now;
    }

    void Tr(string kind, params FormattableString[] detail)
    {
        if (Trace.Count >= MostTraceEvents) Trace.RemoveAt(0);
        Trace.Add(new((float)(Now - _traceStart), kind, detail));
        if (logCasts) Log.Info($"[CAST] {kind}: {Trace[^1].detail}");
    }
}
