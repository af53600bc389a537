using Selvane;

namespace Qel;

// Which orbs are on. Nothing runs out here: each report of the server replaces the last.
public static partial class QelTimedOrbs
{
    const string Tag = "[QEL TimedOrbs]";

    sealed class Report
    {
        /// <summary>The minutes that were left, by the template of each orb that is on.</summary>
        public OrderedDictionary<int, int> OnMinutes { get; init; } = [];
        public double StateAt { get; } = Diya.Clock.UnscaledTime;
    }

    static readonly PerCharacter<Report> report = new();
    static bool registered;

    /// <summary>Writes a line into the log for each report.</summary>
    public static bool Trace { get; set; }

    public static event Action? Changed;

    public static bool AnyOn => report.Value.OnMinutes.Count > 0;
    public static bool KarmaOrbOn => IsOn(KarmaOrbTemplate);

    public static bool IsOn(int templateId) => report.Value.OnMinutes.ContainsKey(templateId);

    /// <summary>False unless an orb that is on grants this effect. The orbs in the bags tell the time; without any it is counted down.</summary>
    public static bool TryMinutesForEffect(int effectId, out int minutes)
    {
        foreach (var (template, reported) in report.Value.OnMinutes)
        {
            if (!EffectOf.TryGetValue(template, out var effect) || effect != effectId) continue;
            var elapsed = (int)((Diya.Clock.UnscaledTime - report.Value.StateAt) / 60);
            minutes = Inventory.Instance?.GetCountOfItem(template) is > 0 and var carried ? carried : Math.Max(reported - elapsed, 0);
            return true;
        }
        minutes = 0;
        return false;
    }

    [OnLoad(StartStep.AfterFirstScene)]
    public static void Register()
    {
        if (registered) return;
        registered = true;
        new Wiring().Reply("qel_orb_state", Receive);
    }

    static void TakeState(OrderedDictionary<int, int> on)
    {
        report.Value = new() { OnMinutes = on };
        Listeners.Tell($"{Tag} a listener threw", Changed);
    }

    static void Receive(ReplyReader reply)
    {
        var num = Whole(reply["num"]);
        var on = new OrderedDictionary<int, int>();
        // Servers count their entries from 0 or from 1, so both ends are looked at.
        for (var i = 0; i <= Math.Min(num, reply.Values.Count); i++)
            if (Whole(reply[$"t{i}"]) is > 0 and var template) on[template] = Math.Max(Whole(reply[$"m{i}"]), 0);
        if (Trace) Log.Info($"{Tag} state: {on.Count} on (num {num})");
        TakeState(on);
    }

    static int Whole(EncodedValue value)
    {
        if (value.Is(out int whole)) return whole;
        if (value.Is(out long wide)) return unchecked((int)wide);
        if (value.Is(out float single)) return (int)MathF.Round(single);
        if (value.Is(out double exact)) return (int)Math.Round(exact);
        return value.Is(out string? text) ? text.AsInt() ?? 0 : 0;
    }
}
