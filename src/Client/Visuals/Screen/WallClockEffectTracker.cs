using Qel;

namespace Selvane;

/// <summary>Remembers on which day each boon was taken, and asks the server to end it when its days are over.</summary>
[StandsIn(Setups.All)]
public sealed class WallClockEffectTracker : ListeningComponent
{
    const double SecondsADay = 86_400;
    /// <summary>Seconds by which a late message may move an effect's end without that being a renewal.</summary>
    const double Lag = 60;

    public WallClockEffectConfig? config = Resources.Load<WallClockEffectConfig>("Settings/WallClockEffectConfig");
    public bool verbose;

    readonly Dictionary<int, DateTime> lockedConsumed = [];
    /// <summary>When each effect was last said to run out, by the game's clock.</summary>
    readonly PerCharacter<Dictionary<int, double>> lastEnds = new();
    long cachedForOid;

    /// <summary>The smallest date while it is not known.</summary>
    static DateTime ServerNow => TimeManager.Instance?.CurrentServerTime ?? default;
    static List<SelvaneEffect> PlayerEffects => Abilities.Instance?.PlayerEffects ?? [];

    protected override void Listen(Wiring wiring)
    {
        if (config is not null && BoonDates.ForgetAllBut(QelSafeClient.PlayerOid, config) is > 0 and var deleted)
            Tell($"deleted {deleted} stale entries of other characters.");
        wiring.Events([EVENTS.EFFECT_UPDATE, "WORLD_TIME_UPDATE"], EnforceExpiries);
    }

    /// <summary>Of the player's first boon with this id or, without an id, this word in its name; the smallest dates when there is none.</summary>
    public (DateTime Consumed, DateTime Expiry) GetEffectDates(int effectID, string? nameKeyword) => PlayerEffects
        .Where(effect => WallClockEffectConfig.Matches(effect, effectID, nameKeyword))
        .Select(BuildDates)
        .FirstOrDefault(static dates => dates.Consumed != default);

    public void EnforceExpiries()
    {
        var now = ServerNow;
        if (config is null || now == default) return;
        foreach (var (pos, effect) in PlayerEffects.Index())
        {
            var (consumed, expiry) = BuildDates(effect);
            // A calendar that runs faster would cut short what was paid for by the day.
            if (consumed == default || now < expiry || !effect.isBuff || !TimeManager.Instance!.RunsInRealTime) continue;
            Tell($"'{config.FindMatch(effect)!.displayName}' expired (consumed={consumed:s}, expiry={expiry:s}, serverNow={now:s}) — removing.");
            Abilities.Instance!.RemoveBuff(effect, pos);
        }
        foreach (var id in lockedConsumed.Keys)
            if (Abilities.Instance?.GetPlayerEffect(id) is null) ForgetConsumed(id);
    }

    /// <summary>It is kept, also on the device, until the boon is renewed. The smallest date while it cannot be told.</summary>
    public DateTime GetConsumedDate(SelvaneEffect? effect)
    {
        if (effect is not { length: > 0 }) return default;
        if (cachedForOid != QelSafeClient.PlayerOid) lockedConsumed.Clear();
        cachedForOid = QelSafeClient.PlayerOid;
        if (WasRenewed(effect)) ForgetConsumed(effect.id);
        if (lockedConsumed.TryGetValue(effect.id, out var known)) return known;
        var now = ServerNow;
        return now == default ? default : lockedConsumed[effect.id] = Recall(effect, now) ?? Lock(effect, now);
    }

    public void ForgetConsumed(int effectID)
    {
        lockedConsumed.Remove(effectID);
        BoonDates.Forget(QelSafeClient.PlayerOid, effectID);
    }

    /// <summary>
    /// A boon that is taken again while it lasts starts its own days, which the first date would cut short; also when that was done on another
    /// device.
    /// </summary>
    bool WasRenewed(SelvaneEffect effect)
    {
        var before = lastEnds.Value.TryGetValue(effect.id, out var end)
            ? end
            : Clock.Time + BoonDates.LastLeft(cachedForOid, effect.id) ?? effect.expiration;
        lastEnds.Value[effect.id] = effect.expiration;
        BoonDates.KeepLeft(cachedForOid, effect.id, effect.expiration - Clock.Time);
        return effect.expiration > before + Lag;
    }

    (DateTime Consumed, DateTime Expiry) BuildDates(SelvaneEffect effect) =>
        config?.FindMatch(effect) is { } entry && GetConsumedDate(effect) is { Ticks: > 0 } consumed
            ? (consumed, Shifted(consumed, entry.wallClockDurationDays * SecondsADay))
            : default;

    /// <summary>A date that lies much further off than the effect lasts belongs to an earlier one.</summary>
    DateTime? Recall(SelvaneEffect effect, DateTime now)
    {
        if (BoonDates.Find(cachedForOid, effect.id) is not { } loaded) return null;
        var distance = Math.Abs((loaded - now).TotalDays);
        var length = effect.length / SecondsADay;
        if (distance <= 2 * length) return loaded;
        if (verbose)
            Log.Warning($"[WallClockTracker] stale lock for '{effect.name}' (loaded={loaded:s}, serverNow={now:s}, "
                + $"delta={distance:F1}d > 2× length {length:F1}d) — re-locking.");
        return null;
    }

    DateTime Lock(SelvaneEffect effect, DateTime now)
    {
        var elapsed = Math.Clamp(effect.length - (effect.expiration - Clock.Time), 0, effect.length);
        var consumed = Shifted(now, -elapsed);
        BoonDates.Keep(cachedForOid, effect.id, consumed);
        Tell($"locked consumed={consumed:s} for effect '{effect.name}' (id={effect.id})");
        return consumed;
    }

    /// <summary>A date moved by so many seconds, but never beyond the ends of the calendar.</summary>
    static DateTime Shifted(DateTime date, double seconds) =>
        date.AddSeconds(Math.Clamp(seconds, (DateTime.MinValue - date).TotalSeconds + 1, (DateTime.MaxValue - date).TotalSeconds - 1));

    void Tell(string line)
    {
        if (verbose) Log.Info($"[WallClockTracker] {line}");
    }
}
