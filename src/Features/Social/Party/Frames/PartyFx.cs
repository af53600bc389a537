using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>An effect on a member of the party.</summary>
/// <param name="left">In seconds.</param>
public readonly record struct PartyFx(SelvaneEffect effect, bool debuff, float left, int stack)
{
    const float LongSeconds = 3600;
    const int LeastFields = 7;

    /// <summary>In the order in which a healer wants to see them.</summary>
    public enum Tier { Debuff, Buff, LongBuff }

    public Tier Kind => debuff ? Tier.Debuff : left > LongSeconds ? Tier.LongBuff : Tier.Buff;

    public string Label => stack > 1 ? $"x{stack}" : left switch
    {
        <= 0 or > LongSeconds => "",
        >= 60 => $"{MathF.Ceiling(left / 60)}m",
        _ => $"{MathF.Ceiling(left)}s",
    };

    /// <summary>Lists a member's effects that are to be shown: ills first, and within each tier what ends soonest.</summary>
    public static void Decode(GroupMember member, List<PartyFx> into)
    {
        into.Clear();
        var now = (float)Clock.Time;
        var elapsed = now - member.properties.GetValueOrDefault("effects_t").ToFloat(now);
        var told = member.properties.GetValueOrDefault("effects");
        foreach (var entry in told.Boxed as IEnumerable<EncodedValue> ?? [told])
            if (entry.Is(out string? text) && Read(text, elapsed) is { } one) into.Add(one);
        into.Sort(static (one, other) => (one.Kind, one.left, one.effect.id).CompareTo((other.Kind, other.left, other.effect.id)));
    }

    /// <summary>"id,stack,is good,…,milliseconds left,…"</summary>
    static PartyFx? Read(ReadOnlySpan<char> entry, float elapsed)
    {
        var plain = CultureInfo.InvariantCulture;
        Span<Range> fields = stackalloc Range[LeastFields];
        if (entry.Split(fields, ',') < LeastFields || !int.TryParse(entry[fields[0]], plain, out var id)) return null;
        if (Abilities.Instance?.GetEffect(id) is not { show: true } effect) return null;
        var isIll = bool.TryParse(entry[fields[2]], out var isGood) && !isGood;
        var seconds = long.TryParse(entry[fields[4]], plain, out var ms) ? ms / 1000f : 0;
        return new(effect, isIll, seconds - elapsed, int.TryParse(entry[fields[1]], plain, out var stack) ? stack : 1);
    }
}
