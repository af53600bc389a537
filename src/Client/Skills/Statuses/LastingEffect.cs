using Selvane;

namespace Qel;

/// <summary>One entry of a character's property "effects". Times are seconds.</summary>
/// <param name="StateId">Tells this instance of the effect from any other.</param>
/// <param name="Age">The largest number where the server does not say how long the effect is.</param>
readonly record struct LastingEffect(int Id, long StateId, float Remaining, float Age, bool Active, bool Passive)
{
    public const string Property = "effects";

    const int LeftField = 4, ActiveField = 5, LengthField = 6, PassiveField = 7, StateField = 10;

    /// <param name="elapsed">Seconds since the server has sent the property.</param>
    public static void Read(SelvaneObjectNode node, float elapsed, List<LastingEffect> into)
    {
        into.Clear();
        foreach (var entry in EntriesOf(node))
        {
            if (!entry.Is(out string? text) || text.Split(',') is not { Length: > LengthField } fields || IdOf(text) is not { } id) continue;
            long left = Number(LeftField) ?? 0, length = Number(LengthField) ?? 0;
            var age = length >= 1 ? elapsed + (length - left) / 1000f : float.MaxValue;
            into.Add(new(id, Number(StateField) ?? id, left / 1000f - elapsed, age, Flag(ActiveField), Flag(PassiveField)));

            long? Number(int field) => fields.ElementAtOrDefault(field).AsLong();
            bool Flag(int field) => bool.TryParse(fields.ElementAtOrDefault(field), out var flag) && flag;
        }
    }

    public static IEnumerable<EncodedValue> EntriesOf(SelvaneObjectNode node) =>
        node.Properties.GetValueOrDefault(Property).Boxed as IEnumerable<EncodedValue> ?? [];

    public static int? IdOf(string entry)
    {
        var first = entry.IndexOf(',') is >= 0 and var comma ? entry.AsSpan(0, comma) : entry;
        return first.AsInt();
    }
}
