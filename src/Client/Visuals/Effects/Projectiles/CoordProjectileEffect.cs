using Qel;

namespace Selvane;

/// <summary>
/// A projectile that homes on its target. The arrow of a bow and the bolt of a staff are known by their names: they leave in the instant
/// in which the weapon releases them, and the player's own hold back what their hit has done until they are there.
/// </summary>
public sealed class CoordProjectileEffect : ProjectileEffect, IShotEffect
{
    /// <summary>A release so few seconds ago was that of this shot.</summary>
    const float JustReleased = 0.3f;

    CombatImpactSync.Shot? _shotToken;
    /// <summary>The driver whose next release is waited for, and how many it had made before.</summary>
    SelvaneClipMixerDriver? _launchDriver;
    int _launchSerial;

    public ShotTiming Timing => new(activationDelay, speed);

    protected override string NoAppearance => "VyMobAppearance null";

    protected override void Begin()
    {
        ReadCastingMod();
        if (Caster is { IsPlayer: true } && (IsNamed("ArrowShootProjectile") || IsNamed("MantraProjectile")))
            _shotToken ??= CombatImpactSync.ShotFired();

        var waitsForRelease = activationDelay > 0 && (IsNamed("_ArrowShootProjectile") || IsNamed("01_MantraProjectile"));
        _launchDriver = waitsForRelease ? Caster?.Driver : null;
        _launchSerial = _launchDriver?.ImpactSerial ?? 0;
        if (_launchDriver is { SwingImpactPending: false } driver && Clock.Time - driver.LastImpactAt < JustReleased) Run();
        else RunWhenDue();
    }

    protected override void OnFrame()
    {
        if (activationTime != 0 && _launchDriver is { } driver && driver.ImpactSerial != _launchSerial) RunNow();
        base.OnFrame();
    }

    protected override void OnLanded() => CombatImpactSync.ShotLanded(_shotToken);

    protected override void OnDestroyed()
    {
        OnLanded();
        base.OnDestroyed();
    }

    bool IsNamed(string part) => Name.Contains(part, StringComparison.Ordinal);
}
