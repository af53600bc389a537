using static System.FormattableString;

namespace Qel;

/// <summary>Keeps a player from steering while the character casts.</summary>
public interface IOndaraCastLock
{
    bool inputLocked { get; set; }

    void Stop();
}

/// <summary>The phases of a cast, in this order. A plain blow has one phase of its own.</summary>
public static class CastPhases
{
    public const string Idle = "", Ready = "ready", Cast = "cast", Apply = "apply", Hit = "hit", Attack = "attack";
}

/// <summary>
/// Plays the skills of one character: clips, effects, projectiles and sounds, each at its moment. What a skill does is the server's affair.
/// Characters in the world get theirs from <see cref="OndaraCoordEffect"/> when they first need one.
/// </summary>
public sealed partial class OndaraSkillCaster : Component, ICast
{
    const double LongAgo = -100;
    const float EndFade = 0.15f;

    public OndaraSkillDatabase? database;
    public IOndaraCastLock? player;
    public string sex = SkillAnimSet.Man, tribe = "DEV";
    /// <summary>One of the <see cref="OndaraWeaponTypes"/>; 0 for bare hands.</summary>
    public int weaponType = 901;
    public bool ignoreCooldown;
    /// <summary>Seconds for which a cast that holds for the server waits beyond its time.</summary>
    public float serverApplyTimeout = 3;
    public SkillOverride? externalOverride;

    readonly CastTrace trace = new();
    readonly CasterBody body;
    readonly CastTarget target;
    readonly CastSounds sounds;
    readonly EffectFiles effectFiles;
    readonly CasterEffects effects;
    readonly Bullets bullets;
    readonly Dictionary<int, double> cooldowns = [];

    Routine? _routine;
    bool _serverDriven, _applyRequested, _nextCastFollows;
    float _serverCastSeconds = -1;
    /// <summary>Counts casts and blows, so that what is left of one cannot act on the next.</summary>
    int serial;

    public OndaraSkillCaster()
    {
        body = new(this, trace);
        target = new(this);
        sounds = new(this, trace);
        effectFiles = new(body, target, trace);
        effects = new(this, body, target, sounds, trace);
        bullets = new(this, body, target, effects, trace);
    }

    /// <summary>With skill, level and the phase that has begun.</summary>
    public event Action<OndaraSkillDef, int, string>? CastEvent;

    public bool IsCasting { get; private set; }
    /// <summary>None during a plain blow.</summary>
    public OndaraSkillDef? Current { get; private set; }
    public int CurrentLevel { get; private set; }
    public bool CurrentHasCastPhase { get; private set; }
    public double CastStartedAt { get; private set; } = LongAgo;
    public bool HoldingForApply { get; private set; }

    /// <summary>One of the <see cref="CastPhases"/>.</summary>
    public string Phase { get; private set; } = CastPhases.Idle;
    public double PhaseStart { get; private set; }
    public float PhaseDuration { get; private set; }

    /// <summary>The last refusal, or what was wrong with the last cast's clips.</summary>
    public string LastMessage { get; private set; } = "";
    public int LastCancelledSkill { get; set; } = -1;
    public double LastCancelledAt { get; private set; } = LongAgo;

    static double Now => Clock.Time;
    ClipChoice Clips => new(database, sex, weaponType, trace);
    bool IsPlayersOwn => Object == QelSafeClient.Player?.SceneObject;

    protected override void OnCreated()
    {
        database ??= OndaraSkillDatabase.Load();
        player ??= Get<IOndaraCastLock>();
        animator ??= GetInChildren<Animator>();
        visualRoot ??= animator?.Object;
        sounds.SetUp();
        effectFiles.SetUp(Object);
    }

    protected override void OnStarted()
    {
        // A caster that the server's order has made is bound already, and may be in the middle of its first cast.
        if (!body.IsBound) Rebind(animator, visualRoot);
    }

    protected override void OnDisabled()
    {
        if (IsCasting) Cancel();
    }

    /// <summary>For a caster that no server drives.</summary>
    public bool TryCast(OndaraSkillDef? skill, int level, out string reason)
    {
        if (skill is null) reason = "no skill";
        else if (IsCasting) reason = Busy;
        else if (CooldownRemaining(skill.pcSkillId) is > 0 and var left) reason = LastMessage = Invariant($"{skill.name} cooling down {left:F1}s");
        else return BeginCast(skill, level, out reason);
        return false;
    }

    /// <summary>Casts whatever the cooldown, in place of any cast that is under way.</summary>
    /// <param name="castSeconds">From now to the blow; -1 leaves it to the skill.</param>
    /// <param name="holdForServer">Whether the blow waits for <see cref="Apply"/>.</param>
    public bool BeginCast(OndaraSkillDef? skill, int level, out string reason, float castSeconds = -1, bool holdForServer = false)
    {
        if (skill is not { active: true })
        {
            reason = skill is null ? "no skill" : LastMessage = $"{skill.name} is passive ({skill.typeCode}) — nothing to cast";
            return false;
        }
        _nextCastFollows = true;
        if (IsCasting) Cancel();
        _nextCastFollows = false;
        _applyRequested = false;
        _serverDriven = holdForServer;
        _serverCastSeconds = castSeconds;
        Perform(Cast(skill, level));
        reason = "";
        return true;
    }

    /// <summary>The server has completed the cast.</summary>
    public void Apply() => _applyRequested = true;

    public void Cancel()
    {
        Tr("cancel", $"{Phase}");
        if (Current is not null) (LastCancelledSkill, LastCancelledAt) = (Current.pcSkillId, Now);
        bullets.Forget();
        effectFiles.StopAll();
        var running = _routine;
        EndCast();
        running?.Stop();
    }

    public SkillOverride? Ov(int id) => externalOverride?.pcSkillId == id ? externalOverride : OndaraSkillOverrides.Lookup(id);

    public FxSlot? SlotOf(int id, string stage) => Ov(id)?.SetSlot(stage);

    string Busy => $"busy: {Current?.name}";

    /// <summary>However the steps end, also by an error, the cast ends with them: auto attack and chase wait for that.</summary>
    void Perform(IEnumerable<Wait?> steps)
    {
        var own = ++serial;
        var routine = StartRoutine(ToTheEnd());
        if (serial == own) _routine = routine;

        IEnumerable<Wait?> ToTheEnd()
        {
            try
            {
                IsCasting = true;
                LastMessage = "";
                trace.Restart();
                foreach (var wait in steps) yield return wait;
            }
            finally
            {
                if (serial == own) EndCast();
            }
        }
    }

    public float CooldownRemaining(int id) => ignoreCooldown ? 0 : (float)Math.Max(0, cooldowns.GetValueOrDefault(id) - Now);

    void LockInput()
    {
        player?.Stop();
        player?.inputLocked = true;
    }

    void SetPhase(string phase, float duration)
    {
        Phase = phase;
        PhaseDuration = duration;
        PhaseStart = Now;
        if (phase == CastPhases.Idle) return;
        Tr("phase", $"{phase} {duration:F3}s");
        if (Current is not null) CastEvent?.Invoke(Current, CurrentLevel, phase);
    }

    void EndCast()
    {
        serial++;
        SetPhase(CastPhases.Idle, 0);
        IsCasting = false;
        Current = null;
        _routine = null;
        bullets.Announce(shoots: false);
        _serverDriven = false;
        _applyRequested = false;
        _serverCastSeconds = -1;
        HoldingForApply = false;
        player?.inputLocked = false;
        StopLoopFx();
        if (Rig is not null && !_nextCastFollows) Rig.ReturnToLocomotion();
        else body.FadeToLocomotion(EndFade);
    }

    void Tr(string kind, params FormattableString[] detail) => trace.Tr(kind, detail);
}
