using Selvane;

namespace Qel;

/// <summary>
/// Animates a person: a blend of standing, walking and running that follows the body's speed, and over it whatever is done once.
/// From the strongest down, the body belongs to calibration, death, a mount, sitting, a one-shot, and then to walking about.
/// </summary>
public sealed partial class SelvaneClipMixerDriver : Component
{
    const string Tag = "[ANIM-DRV]";

    /// <summary>Looked for below this object when not set.</summary>
    public ClipMixer? clipMixer;
    /// <summary>Seconds from one clip to the next.</summary>
    public float fade = 0.2f;
    public bool debugLog;

    Mover? _cc;
    SelvaneMobController? mob;
    SelvaneNode? _node;
    SelvaneMobAppearance? _appearance;
    MobSoundSet? _mobSoundSet;
    FootstepController? _footstep;
    CombatVisualController? _cvc;
    SceneObject? _hips;
    SoundSource? _sfx;
    PropertyWatch? watch;

    /// <summary>The driver of the player's own body.</summary>
    public static SelvaneClipMixerDriver? LocalPlayer { get; private set; }

    /// <summary>The bone of the right hand.</summary>
    public SceneObject? MainHand { get; private set; }

    public int GenderId { get; private set; }

    public bool IsFemale => GenderId is 1 or 458 or 460 or 462 or 464
        || Text("gender") is "Kimnara" or "Rakshasa" or "Gandharva" or "Garuda" or "Female";

    bool IsLocal => LocalPlayer == this;
    static double Now => Clock.Time;

    /// <summary>Whether it has been set up. A mount or a trigger may come before the body's first frame.</summary>
    bool IsReady => _loco is not null;

    protected override void OnStarted()
    {
        clipMixer ??= GetInChildren<ClipMixer>();
        _cc = Near<Mover>();
        mob = Near<SelvaneMobController>();
        _footstep = GetInChildren<FootstepController>();
        _appearance = Near<SelvaneMobAppearance>();
        _mobSoundSet = Near<MobSoundSet>();
        _cvc = Near<CombatVisualController>();
        if (clipMixer is null || stand is null || run is null)
        {
            Log.Warning($"\"{Name}\" lacks its clip mixer, or its clips for standing and running; the driver is disabled.", this);
            Enabled = false;
            return;
        }
        if (clipMixer.Skeleton is { IsPerson: true } skeleton) (_hips, MainHand) = (skeleton[BodyBone.Hips], skeleton[BodyBone.RightHand]);
        _cvc?.OnSanctuaryChanged += OnZoneChanged;
        ApplyStance();
        if (_mounted) PlayMountBlend();
        _sfx = Object.Child("CombatAudio").GetOrAdd<SoundSource>();
        _sfx.PlaysAtStart = false;
        _sfx.Spatial = 0;
        _sfx.Group = SelvaneSettings.Instance?.masterMixer?.Find("SFX");
        if (debugLog) LogConfiguration();
    }

    protected override void OnEnabled()
    {
        if (IsReady && IsFree) PlayLocomotion(0);
    }

    protected override void OnDestroyed()
    {
        if (IsLocal) LocalPlayer = null;
        _cvc?.OnSanctuaryChanged -= OnZoneChanged;
        watch?.End();
    }

    protected override void OnFrame()
    {
        TryHookNode();
        if (_calibratePlayback || !IsReady) return;
        HealWhenDue();
        if (TraceAnim) Trace();
        PlayDeferredSwing();
        MeasureSpeed();
        FollowWater();
        PlayWoundUpSkill();
        KeepWeaponsRested();
        if (_dead) return;
        if (_mounted) Ride();
        else if (!Sits() && !StandsUp() && !PlaysOneShot()) WalkAbout();
    }

    protected override void OnLateFrame()
    {
        LowerHips();
        Turn();
    }

    T? Near<T>() where T : class => GetInParents<T>() ?? GetInChildren<T>();

    void TryHookNode()
    {
        if (watch is not null || !IsReady || (_node = GetInParents<SelvaneNode>()) is null) return;
        if (_node.IsPlayer()) LocalPlayer = this;
        watch = new(_node);
        watch.Follow("genderId", HandleGenderId);
        watch.On("weaponType", HandleWeaponType);
        watch.On("Off HandDisplayID", HandleWeaponType);
        watch.On("combatstate", HandleCombatState);
        SwitchWeapon(ResolveWeapon());
        watch.Follow("sitState", HandleSitState);
        watch.On("deadstate", HandleDeadState);
        // Who is dead and becomes a spirit gets up.
        watch.On("state", HandleDeadState);
        RefreshDead();
        // A new body is handed its weapons a moment later, also one that has come sitting or riding.
        _reRestUntil = Now + 2 * ReRestSeconds;
    }

    void HandleGenderId(EncodedValue value)
    {
        GenderId = value.ToInt(GenderId);
        if (_dead) PlayDeath();
    }

    /// <summary>None when the property is missing.</summary>
    EncodedValue Property(string name) => _node?.FindProperty(name) ?? default;

    string Text(string name) => Property(name).Is(out string? text) ? text : "";

    /// <summary>Plays a clip from its start.</summary>
    ClipState Play(Clip clip) => clipMixer!.Play(clip, fade, FadeMode.FromStart);

    void PlaySfx(SoundClip? clip, float volume)
    {
        if (clip is null) return;
        if (_sfx.Live() is { } source) source.PlayOnce(clip, volume);
        else _footstep?.PlayClip(clip, 1);
        if (debugLog)
            Log.Info($"{Tag} PlaySfx '{clip.Name}' load={clip.IsLoaded} len={clip.Length:F2} bus={_sfx?.Group?.Name ?? "<master>"}"
                + $" playing={_sfx?.IsPlaying} vol={volume}");
    }

    static bool SameName(string one, string other) => one.Equals(other, StringComparison.OrdinalIgnoreCase);
}
