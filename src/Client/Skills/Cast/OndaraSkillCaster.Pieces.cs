namespace Qel;

// What others set and read of the pieces that a caster is made of. Each piece is a class of its own, below Pieces.
public sealed partial class OndaraSkillCaster
{
    // Its body
    public Animator? animator { get => body.animator; set => body.animator = value; }
    public SceneObject? visualRoot { get => body.visualRoot; set => body.visualRoot = value; }
    public string speedParameter { get => body.speedParameter; set => body.speedParameter = value; }
    public IOndaraRig? Rig => body.Rig;

    /// <inheritdoc cref="CasterBody.Socket"/>
    public SceneObject Socket(int index) => body.Socket(index);

    /// <inheritdoc cref="CasterBody.AttackPointNorm"/>
    public static float AttackPointNorm(Clip? clip) => CasterBody.AttackPointNorm(clip);

    /// <inheritdoc cref="CasterBody.PlayState"/>
    public void PlayState(string state, Clip? clip, float fitSeconds, float startSec = 0) => body.PlayState(state, clip, fitSeconds, startSec);

    /// <param name="locomotion">Clips of the animator's table, and those that are to take their places.</param>
    public void Rebind(Animator? anim, SceneObject? visual, IEnumerable<(Clip? Original, Clip? By)>? locomotion = null) =>
        body.Bind(anim, visual, weaponType, locomotion ?? []);

    // Its clips
    public enum WeaponSet { Fist, OneHand, TwoHandAxe, TwoHandSword, Bow }

    public static readonly IReadOnlyList<string> WeaponSetColumn = ["FIST", "1H", "2H_AXE", "2H_SWORD", "BOW"];

    /// <summary>For tools that list the columns; a cast goes by <see cref="weaponType"/>.</summary>
    public WeaponSet weaponSet = WeaponSet.OneHand;

    /// <summary>The name of the clips that were used last.</summary>
    public string LastAnimSet { get; private set; } = "";

    public static string ColumnFor(string sexCode, WeaponSet ws) => $"{sexCode}_{WeaponSetColumn[(int)ws]}";

    public string CurrentColumn() => Clips.CurrentColumn();
    public string CurrentColumnKey() => Clips.CurrentColumnKey();

    /// <inheritdoc cref="ClipChoice.ResolveAnimSet"/>
    public SkillAnimSet? ResolveAnimSet(OndaraSkillDef skill) => Clips.ResolveAnimSet(skill);

    // Its effects
    public enum VfxSource { OndaraParam, Selvane }

    public VfxSource vfxSource { get => effectFiles.vfxSource; set => effectFiles.vfxSource = value; }
    public bool UsingSelvaneVfx => effectFiles.UsingSelvaneVfx;
    public OndaraSelvaneVfxDatabase? SelvaneDb => effectFiles.SelvaneDb;
    public SceneObject SelvaneSocket(string slot) => effectFiles.SelvaneSocket(slot);
    public SceneObject? SelvaneTargetSocket(string slot) => effectFiles.SelvaneTargetSocket(slot);

    public float effectScale { get => effects.effectScale; set => effects.effectScale = value; }
    public float particleScale { get => effects.particleScale; set => effects.particleScale = value; }
    public float meshScale { get => effects.meshScale; set => effects.meshScale = value; }
    public bool clientExactLevelRows { get => effects.clientExactLevelRows; set => effects.clientExactLevelRows = value; }

    /// <summary>Whether the effects of those who are far away, or hidden in a crowd, are left out.</summary>
    public static bool GateRemoteFx { get; set; } = true;
    /// <summary>In metres from the camera.</summary>
    public static float RemoteFxRange { get; set; } = 40;

    /// <inheritdoc cref="CasterEffects.Spawned"/>
    public IEnumerable<SceneObject> Spawned => effects.Spawned;

    /// <inheritdoc cref="CasterEffects.Spawn"/>
    public SceneObject? Spawn(SkillFxStage? st, int level, Vector3 opponentFeet, bool loop, float lifetime, bool forceSelf = false) =>
        effects.Spawn(st, level, opponentFeet, loop, lifetime, forceSelf);

    public static bool RemoteFxHidden(SceneObject? owner) =>
        GateRemoteFx && owner is not null && owner != QelSafeClient.Player?.SceneObject
        && (owner.GetInChildren<QelCharacterLOD>() is { CrowdHidden: true }
            || OndaraFxEffect.Cam is { } camera && Vector3.Distance(camera.Object.Position, owner.Position) > RemoteFxRange);

    public static void Kill(SceneObject? go) => go.Live()?.Destroy();

    public static void KillAfter(SceneObject? go, float seconds) => go.Live()?.DestroyAfter(seconds);

    // Its projectiles

    /// <summary>The player's own, from its first projectile on.</summary>
    public static OndaraSkillCaster? LocalCaster { get => field.Live(); private set; }

    public bool AwaitingBullet => bullets.AwaitingBullet;
    public float BulletRemainingSeconds() => bullets.BulletRemainingSeconds();
    public static bool LegacyBoltFx(int pcSkillId, out Template? bolt, out Template? hit) => LegacyBolts.Fx(pcSkillId, out bolt, out hit);

    public bool CastHasProjectile(OndaraSkillDef skill) => skill.HasFollowObject || skill.IsPiercing
        || SelvaneDb?.Skill(skill.pcSkillId)?.binds.Exists(bind => SelvaneDb.Coord(bind.path) is { projectiles.Count: > 0 }) == true;

    // Its sounds
    public SoundSource? voice { get => sounds.voice; set => sounds.voice = value; }
    public bool sfxReady { get => sounds.sfxReady; set => sounds.sfxReady = value; }
    public bool sfxActivate { get => sounds.sfxActivate; set => sounds.sfxActivate = value; }
    public bool sfxVoice { get => sounds.sfxVoice; set => sounds.sfxVoice = value; }
    public bool sfxImpact { get => sounds.sfxImpact; set => sounds.sfxImpact = value; }
    public bool sfxWeapon { get => sounds.sfxWeapon; set => sounds.sfxWeapon = value; }
    public bool LayerOn(string stage) => sounds.LayerOn(stage);
    public void PlayVoice(OndaraSkillDef skill) => sounds.PlayVoice(skill, sex);
    public void PlaySoundFallback(OndaraSkillDef skill) => sounds.PlaySoundFallback(database?.SoundFallback(skill.pcSkillId));
    public void PlayWeaponAttackOk(WeaponDef? weapon) => sounds.PlayWeaponAttackOk(weapon);
    public void PlayFx(SoundClip? clip, float delay = 0, bool loop = false) => sounds.PlayFx(clip, delay, loop);
    public void StopLoopFx() => sounds.StopLoopFx();

    // Its trace

    /// <summary>Every character traces every step, so the text is put together only for somebody who reads it.</summary>
    /// <param name="t">Seconds since the cast began.</param>
    public sealed record TraceEvent(float t, string kind, FormattableString[] Pieces)
    {
        public string detail => field ??= string.Concat(Pieces.Select(FormattableString.Invariant));
    }

    /// <inheritdoc cref="CastTrace.logCasts"/>
    public bool logCasts { get => trace.logCasts; set => trace.logCasts = value; }
    public List<TraceEvent> Trace => trace.Events;
}
