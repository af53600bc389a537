using Selvane;

namespace Qel;

/// <summary>An effect that throws something, and tells its timing beforehand.</summary>
public interface IShotEffect
{
    ShotTiming Timing { get; }
}

/// <summary>After how many seconds a weapon's shot leaves, and how fast it flies, in metres a second.</summary>
public readonly record struct ShotTiming(float Delay, float Speed)
{
    const string Arrow = "Content/CoordinatedEffects/ASURA/_ArrowShootProjectile", Bolt = "Content/NewCoord/VedAze/01_MantraProjectile";

    static readonly Dictionary<string, ShotTiming> _projCache = [];

    /// <summary>Null for a weapon that does not shoot.</summary>
    public static ShotTiming? Of(string weaponType)
    {
        if (weaponType == WeaponTypes.Bow) return Of(Arrow, usual: new(0.8f, 15));
        return weaponType.EndsWith("Staff", StringComparison.Ordinal) ? Of(Bolt, usual: new(1.3f, 30)) : null;
    }

    static ShotTiming Of(string key, ShotTiming usual)
    {
        if (_projCache.TryGetValue(key, out var known)) return known;
        var timing = QelCoordLibrary.Resolve(key)?.Sample.GetInChildren<IShotEffect>(inactive: true)?.Timing ?? usual;
        return _projCache[key] = timing.Speed > 0.1f ? timing : timing with { Speed = usual.Speed };
    }
}
