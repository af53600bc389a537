using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Qel;

/// <summary>
/// All that is known of pets, for their cards and the pet's page. It sends nothing: the pet source answers <see cref="PeekRequested"/>.
/// </summary>
public static class QelPetTooltipData
{
    const long PeekTtlTicks = 600 * TimeSpan.TicksPerSecond, AskEveryTicks = 5 * TimeSpan.TicksPerSecond;

    static readonly Dictionary<long, QelPetState> byItemOid = [];
    static readonly Dictionary<int, (QelPetState State, long At)> byTemplate = [];
    static readonly Dictionary<long, long> askedAt = [];

    public static event Action<long>? PeekRequested;

    /// <summary>Tells the item and the template of a pet whose facts have come.</summary>
    public static event Action<long, int>? PeekArrived;

    static long Now => Clock.UtcNow.Ticks;

    public static void Set(QelPetState? state)
    {
        if (state is { petItemOid: not 0 }) byItemOid[state.petItemOid] = state;
    }

    public static bool TryGet(long itemOid, [NotNullWhen(true)] out QelPetState? state) => byItemOid.TryGetValue(itemOid, out state);

    public static void Clear(long itemOid) => byItemOid.Remove(itemOid);

    public static void ClearAll() => byItemOid.Clear();

    public static void SetPeek(QelPetState? state)
    {
        if (state is null) return;
        Set(state);
        if (state.templateId > 0) byTemplate[state.templateId] = (state, Now);
        PeekArrived?.Invoke(state.petItemOid, state.templateId);
    }

    /// <summary>A pet of that kind that was lately looked at: something for a card to show until its own has come.</summary>
    public static bool TryGetByTemplate(int templateId, [NotNullWhen(true)] out QelPetState? state)
    {
        state = null;
        if (!byTemplate.TryGetValue(templateId, out var seen)) return false;
        if (Now - seen.At > PeekTtlTicks) byTemplate.Remove(templateId);
        else state = seen.State;
        return state is not null;
    }

    public static void AskPeek(long itemOid)
    {
        if (itemOid == 0 || (askedAt.TryGetValue(itemOid, out var last) && Now - last < AskEveryTicks)) return;
        askedAt[itemOid] = Now;
        PeekRequested?.Invoke(itemOid);
    }

    /// <summary>Cut, not rounded: it never reads 100 before the level is reached.</summary>
    public static string ExpPercent(long exp, long expForNextLevel)
    {
        if (expForNextLevel < 1) return "MAX";
        var millionths = (int)Math.Clamp((double)exp / expForNextLevel * 1_000_000, 0, 999_999);
        return (millionths / 10_000.0).ToString("0.0000", CultureInfo.InvariantCulture) + "%";
    }
}
