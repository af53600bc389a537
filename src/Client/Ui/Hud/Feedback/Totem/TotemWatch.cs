/*
 * Answers how long the player's totem still lasts, from three sources in turn. Scan takes the
 * first that gives a result: mobs that carry the player's name as owner, then the list of active
 * effects, then the encoded text among the player's properties. Each yields a TotemTime whose end
 * is in game time, whatever clock the source uses. The first and the last remember values between
 * scans, so one TotemWatch should be kept and asked repeatedly.
 */
using Selvane;

namespace Qel;

/// <param name="ExpireAt">In game time.</param>
/// <param name="Length">The seconds of a full ring.</param>
readonly record struct TotemTime(double ExpireAt, float Length, int Count);

/// <summary>Finds out when the player's totem ends: from the totem, else from its effect, else from the property of effects.</summary>
sealed class TotemWatch
{
    public const int EffectId = 229131;
    const float TotemSeconds = 3600, MaxGudaHours = 24;
    const string EndProperty = "qelTotemEnd", OwnerProperty = "qelTotemOwner";
    const int StackField = 1, MsLeftField = 4, MsLengthField = 6;

    /// <summary>
    /// The comma keeps out longer ids that begin with the same digits.
    /// </summary>
    static readonly string RawPrefix = $"{EffectId},";

    readonly List<SelvaneMobNode> mobs = [];
    long gudaEndMs;
    float gudaLength;
    string? rawSeen;
    TotemTime? raw;

    public TotemTime? Scan() => QelSafeClient.Player is { } player ? ScanGuda(player.Name) ?? ScanEffects() ?? ScanRaw(player) : null;

    TotemTime? ScanGuda(string playerName)
    {
        var now = QelServerClock.NowOrDeviceMs;
        var latest = 0L;
        var count = 0;
        SelvaneClient.Instance?.WorldManager?.GetMobNodes(mobs);
        foreach (var mob in mobs)
        {
            if (!mob.Properties.GetValueOrDefault(OwnerProperty).Is(out string? owner)) continue;
            if (!owner.AsSpan().Trim().Equals(playerName.AsSpan().Trim(), StringComparison.OrdinalIgnoreCase)) continue;
            var end = mob.Properties.GetValueOrDefault(EndProperty).ToLong(0);
            // Ends that have passed, or lie more than 24 hours ahead, are not counted. Of the rest
            // the latest gives the time.
            if (end > now && end - now <= MaxGudaHours * 3_600_000) (latest, count) = (Math.Max(latest, end), count + 1);
        }
        var left = (latest - now) / 1000f;
        // The length is fixed when a new end is first seen. With 5400 s left then, the full ring
        // is 5400; with 900 s left it is 3600, and the ring starts at a quarter. With no totem,
        // latest is 0, so the next one is measured afresh.
        if (latest != gudaEndMs) (gudaEndMs, gudaLength) = (latest, MathF.Max(left, TotemSeconds));
        return count > 0 ? new(Clock.Time + left, gudaLength, count) : null;
    }

    static TotemTime? ScanEffects()
    {
        if (Abilities.Instance is not { } abilities) return null;
        SelvaneEffect? latest = null;
        var (count, stack) = (0, 0);
        for (var i = 0; i < abilities.PlayerEffects.Count; i++)
        {
            if (abilities.PlayerEffects[i] is not { id: EffectId } effect) continue;
            count += 1;
            stack = Math.Max(stack, effect.stackSize);
            if (latest is null || effect.expiration > latest.expiration) latest = effect;
        }
        // Two entries with a stack of 1 count as 2, and one entry with a stack of 3 counts as 3.
        return latest is null ? null : new(latest.expiration, LengthOr(latest.length), Math.Max(count, stack));
    }

    /// <summary>For an effect that its definition hides. The text tells the time left when it was sent, so it is read only once.</summary>
    TotemTime? ScanRaw(SelvaneObjectNode player)
    {
        var text = RawEntry(player);
        // Reading the same text again would push the end on: 60 000 ms left, read at 100 s, end at
        // 160, but read again at 130 s they would end at 190.
        if (text == rawSeen) return raw;
        rawSeen = text;
        var fields = text?.Split(',') ?? [];
        var left = Field(MsLeftField);
        // A field that is absent or unreadable counts as 0, so a text without a time left gives
        // null, which is remembered too.
        return raw = left < 1 ? null : new(Clock.Time + left / 1000.0, LengthOr(Field(MsLengthField) / 1000f), (int)Field(StackField));

        long Field(int index) => fields.ElementAtOrDefault(index).AsLong() ?? 0;
    }

    static string? RawEntry(SelvaneObjectNode player)
    {
        if (!player.Properties.GetValueOrDefault("effects").Is(out List<EncodedValue>? entries)) return null;
        foreach (var entry in entries)
            if (entry.Is(out string? text) && text.StartsWith(RawPrefix, StringComparison.Ordinal)) return text;
        return null;
    }

    /// <summary>
    /// An unknown length becomes 3600 s, and a known one is at least 1, since the ring divides by
    /// it.
    /// </summary>
    static float LengthOr(float seconds) => seconds > 0 ? MathF.Max(1, seconds) : TotemSeconds;
}
