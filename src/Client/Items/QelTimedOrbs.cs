namespace Qel;

/// <summary>Orbs that grant an effect while they run. The count of such an item is its minutes of running time.</summary>
public static partial class QelTimedOrbs
{
    public const int KarmaOrbTemplate = 508618;

    const int MinutesInAnHour = 60;

    /// <summary>The effect that each orb grants, by its template. Several grant the same.</summary>
    public static readonly IReadOnlyDictionary<int, int> EffectOf = new Dictionary<int, int>
    {
        [508600] = 298700, [508601] = 298701, [508602] = 298701, [508603] = 298702, [508604] = 298702,
        [508605] = 298703, [508606] = 298704, [508607] = 298704, [508608] = 298705, [508609] = 298706,
        [508610] = 298706, [508611] = 298707, [508612] = 298707, [508613] = 298708, [508614] = 298709,
        [508615] = 298710, [508616] = 298711, [508617] = 298712, [508618] = 298714, [508619] = 298715,
    };

    public static bool IsTimed(int templateId) => EffectOf.ContainsKey(templateId);

    /// <summary>The corner of a stack's cell: the running time of an orb, the number of anything else.</summary>
    public static string CountText(int templateId, int count) => IsTimed(templateId) ? Minutes(count) : $"{count:N0}";

    /// <summary>"1H 05".</summary>
    public static string Clock(int minutes) => $"{Math.Max(minutes, 0) / MinutesInAnHour}H {Math.Max(minutes, 0) % MinutesInAnHour:00}";

    /// <summary>"45m", "2h" or "1h 30m".</summary>
    public static string Minutes(int minutes) => Math.DivRem(Math.Max(minutes, 0), MinutesInAnHour) switch
    {
        (0, var rest) => $"{rest}m",
        (var hours, 0) => $"{hours}h",
        var (hours, rest) => $"{hours}h {rest}m",
    };
}
