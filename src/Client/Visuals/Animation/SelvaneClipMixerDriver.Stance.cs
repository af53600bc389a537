using Selvane;

namespace Qel;

// Which weapon the body carries, and what that makes of the way it stands and goes.
public sealed partial class SelvaneClipMixerDriver
{
    /// <summary>From this speed on a run shows alone, whatever its stride; in metres a second.</summary>
    const float RunTierCap = 5;
    /// <summary>A weapon that was changed takes so many seconds to hang on the body.</summary>
    const float ReRestSeconds = 0.35f;

    public float movePlaybackSpeed = 1;
    public bool walkMode;

    string _activeCombo = "";
    Clip? _aIdle, _aHit;
    ClipBlend? _loco;
    /// <summary>The run within the blend, whose time tells when a foot comes down.</summary>
    ClipState? _moveState;
    bool _weaponRested, swims;
    double _reRestUntil;

    /// <summary>The kind of weapon that decides the stance; empty for none.</summary>
    public string ActiveWeapon { get; private set; } = "";

    bool InSanctuary => _cvc is { isInSanctuary: true };

    /// <summary>Nothing stronger than walking about has the body.</summary>
    bool IsFree => !(_inOneShot || _sitting || _standingUp || _dead || _mounted || _calibratePlayback);

    public void SwitchWeapon(string weapon)
    {
        ActiveWeapon = weapon;
        _activeCombo = ResolveCombo(weapon);
        ApplyStance();
    }

    public void SetWalkMode(bool on)
    {
        if (walkMode == on) return;
        walkMode = on;
        ApplyStance();
    }

    void OnZoneChanged(bool isInSanctuary)
    {
        ApplyStance();
        if (isInSanctuary || !_mounted && !_sitting) return;
        // The border has just drawn the weapons, also those of somebody who rides across it.
        _weaponRested = true;
        PlaceWeapons();
    }

    /// <summary>Shortly after a fight the weapons are drawn again, also those of somebody who has sat down or mounted since.</summary>
    void HandleCombatState(SelvaneObjectNode sender, PropertyChangeEventArgs args) => _reRestUntil = Now + 2 * ReRestSeconds;

    void FollowWater()
    {
        var isInWater = mob is { MovementState: MobController3D.MOVEMENT_STATE_SWIMMING };
        if (isInWater == swims) return;
        swims = isInWater;
        ApplyStance();
    }

    void HandleWeaponType(SelvaneObjectNode sender, PropertyChangeEventArgs args)
    {
        SwitchWeapon(ResolveWeapon());
        if (_weaponRested) _reRestUntil = Now + ReRestSeconds;
    }

    /// <summary>A weapon for which there is no stance counts as none.</summary>
    string ResolveWeapon() =>
        Array.Find(WeaponTypes.In(Property("weaponType")), type => weaponLoco.Exists(set => set.weaponType == type)) ?? "";

    /// <summary>Two short blades have swings of their own.</summary>
    string ResolveCombo(string main)
    {
        var types = WeaponTypes.In(Property("weaponType"));
        if (types.Contains(WeaponTypes.Shield) || Text("Off HandDisplayID").Length == 0) return main;
        var pair = types.Count(type => type == WeaponTypes.Dagger) switch
        {
            > 1 => "Twin Dagger",
            1 when types.Contains(WeaponTypes.OneHandSword) => "Sword+Dagger",
            _ => main,
        };
        return ComboOf(pair) is { hits.Count: > 0 } ? pair : main;
    }

    void ApplyStance()
    {
        var set = InSanctuary || ActiveWeapon.Length == 0 ? null : weaponLoco.Find(candidate => candidate.weaponType == ActiveWeapon);
        if (swims && tread is not null && swim is not null)
        {
            _aIdle = null;
            _aHit = null;
            BuildLocomotion(tread, null, swim);
        }
        else if (set is { stand: { } guard, run: { } armedRun })
        {
            _aIdle = null;
            _aHit = set.hit ?? hit;
            BuildLocomotion(guard, set.walk, armedRun);
        }
        else if (stand is not null && run is not null)
        {
            _aIdle = idle;
            _aHit = hit;
            BuildLocomotion(stand, walk, run);
        }
    }

    void BuildLocomotion(Clip standing, Clip? walking, Clip running)
    {
        if (clipMixer is null || run is null) return;
        var leg = Stride.LegOf(run);
        var runsAt = MathF.Min(Stride.NoSlide(running, leg, 5.5f), RunTierCap);
        var walksAt = walking is null || walking == running ? 0 : Stride.NoSlide(walking, leg, 2);
        // The first pose is not faded to: the body would be seen to come out of the one it was modelled in.
        var seconds = IsReady ? fade : 0;
        _loco = new() { Speed = MathF.Max(0.05f, movePlaybackSpeed), Value = _smoothSpeed };
        _loco.Add(standing, 0, inStep: false);
        if (walksAt > 0.3f && walksAt < runsAt - 0.5f) _loco.Add(walking!, walksAt);
        _moveState = _loco.Add(running, runsAt);
        if (IsFree) PlayLocomotion(seconds);
    }

    /// <summary>In a sanctuary the weapons rest anyway.</summary>
    void RestWeapon(bool rest)
    {
        if (_appearance is null || rest == _weaponRested || rest && InSanctuary) return;
        _weaponRested = rest;
        if (!InSanctuary) PlaceWeapons();
    }

    void KeepWeaponsRested()
    {
        if (_weaponRested && Now < _reRestUntil) PlaceWeapons();
    }

    void PlaceWeapons()
    {
        foreach (var slot in (ReadOnlySpan<string>)["Main Hand", "Off Hand"])
        {
            if (_weaponRested) _appearance.Live()?.WeaponToRest(slot, 0);
            else _appearance.Live()?.GetWeapon(slot, 0);
        }
    }
}
