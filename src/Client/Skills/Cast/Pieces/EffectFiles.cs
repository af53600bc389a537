/*
 * Plays effects from the framework's files through an OndaraSelvaneVfxPlayer on the caster. SetUp
 * must come first, as it fetches the player and gives it the lookups for sockets. FireSelvane
 * plays the files bound to a stage, but only while that library is chosen; PlayAdditions plays the
 * authors' extras with either library. Both aim the player at the opponent before they play
 * anything.
 */
namespace Qel;

/// <summary>The second library of effects, the framework's files, and what the authors have added to the stages of either.</summary>
sealed class EffectFiles(CasterBody body, CastTarget target, CastTrace trace)
{
    public OndaraSkillCaster.VfxSource vfxSource;

    /// <summary>
    /// Null until SetUp has run; ProjectileEta and the methods that play read it without a check.
    /// </summary>
    OndaraSelvaneVfxPlayer effectFiles = null!;
    /// <summary>
    /// This list and the next are handed out to be filled and then read at once, so their contents
    /// mean nothing between calls.
    /// </summary>
    readonly List<SelvaneBind> binds = [];
    readonly List<VfxAddition> additions = [];
    bool hasReportedSockets;

    public bool UsingSelvaneVfx => vfxSource == OndaraSkillCaster.VfxSource.Selvane;

    /// <summary>
    /// The instance is kept once found; while it is null, each read asks again.
    /// </summary>
    public OndaraSelvaneVfxDatabase? SelvaneDb => field ??= OndaraSelvaneVfxDatabase.Instance;

    /// <summary>The time at which the last of its projectiles lands.</summary>
    public double ProjectileEta => effectFiles.ProjectileEta;

    /// <summary>The files name sockets after the slots of equipment.</summary>
    public SceneObject SelvaneSocket(string slot) => body.Socket(CasterBody.SocketIndex(slot switch
    {
        "Hat" or "Head" => "Hat",
        "Main Hand" => "RightHand",
        "Off Hand" => "LeftHand",
        "Armor" or "Necklace" => "Din",
        "Wings" => "Dout",
        _ => null,
    }));

    /// <summary>
    /// Every slot but Root leads to the target's Din, or to its root if it has none. Null if there
    /// is no root either.
    /// </summary>
    public SceneObject? SelvaneTargetSocket(string slot) => slot == "Root" ? target.Root : target.Din ?? target.Root;

    public void SetUp(SceneObject caster)
    {
        effectFiles = caster.GetOrAdd<OndaraSelvaneVfxPlayer>();
        effectFiles.casterSocket = SelvaneSocket;
        effectFiles.targetSocket = SelvaneTargetSocket;
    }

    public void StopAll() => effectFiles.Live()?.StopAll();

    /// <param name="stage">As the server names it.</param>
    public void FireSelvane(OndaraSkillDef? skill, string stage, Vector3 opponentFeet, float lifetimeHint)
    {
        // The database is touched only after the first two tests, so it is not loaded while the
        // other library is in use.
        if (!UsingSelvaneVfx || skill is null || SelvaneDb is not { } files) return;
        files.Binds(skill.pcSkillId, stage, binds);
        if (binds.Count == 0) return;
        // Reported once for each EffectFiles, at the first stage that has something bound to it.
        if (!hasReportedSockets) trace.Tr("atv", $"socket worldScale — {effectFiles.DescribeSockets()}");
        hasReportedSockets = true;
        AimEffectFiles(opponentFeet);
        foreach (var bind in binds) PlayFile(stage, bind, files.Coord(bind.path), lifetimeHint);
    }

    /// <summary>
    /// A file that is missing or empty is only traced, so the other files of the stage still play.
    /// The trigger appears in the trace but is not acted on.
    /// </summary>
    void PlayFile(string stage, SelvaneBind bind, SelvaneCoord? file, float lifetimeHint)
    {
        if (file is null) trace.Tr("atv", $"{stage}: coord {bind.coordName} has no parsed plan");
        else if (file.IsEmpty) trace.Tr("atv", $"{stage}: {bind.coordName} renders nothing (animation/sound only)");
        else
        {
            effectFiles.Play(file, lifetimeHint);
            var trigger = string.IsNullOrEmpty(file.animTrigger)
                ? ""
                : $", trigger \"{file.animTrigger}\" (not applied — the OndaraParam clip stays)";
            trace.Tr("atv", $"{stage}: {bind.coordName} ({Path.GetFileNameWithoutExtension(bind.path)}) ",
                $"{file.emitters.Count} particles, {file.sounds.Count} sounds, {file.projectiles.Count} projectiles{trigger}");
        }
    }

    public void PlayAdditions(OndaraSkillDef? skill, string stage, Vector3 opponentFeet)
    {
        if (skill is null) return;
        // The choice of library is passed on rather than tested, because additions can belong to
        // the stages of either.
        OndaraVfxEdits.AdditionsFor(skill.pcSkillId, stage, UsingSelvaneVfx, additions);
        if (additions.Count > 0) AimEffectFiles(opponentFeet);
        foreach (var addition in additions)
        {
            effectFiles.PlayAddition(addition);
            var late = addition.delay > 0 ? FormattableString.Invariant($" +{addition.delay:0.##}s") : "";
            trace.Tr("add", $"{stage}: + {addition.prefab!.Name}",
                $" @{(addition.onTarget ? "target " : "")}{addition.socket}{late}{(addition.loop ? " loop" : "")}");
        }
    }

    /// <summary>
    /// The impact point is the opponent's feet raised by DinLift, so there is a place to aim at
    /// even when the target has no root.
    /// </summary>
    void AimEffectFiles(Vector3 opponentFeet)
    {
        effectFiles.impactPoint = opponentFeet + target.DinLift;
        effectFiles.targetRoot = target.Root;
    }
}
