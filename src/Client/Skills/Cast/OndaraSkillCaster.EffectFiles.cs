/*
 * Plays the effects that come from Selvane files, and the additions made to the stages of either
 * library, through one OndaraSelvaneVfxPlayer. SetUpEffectFiles has to run first, since it gets
 * that player and hands it the two socket lookups. At a stage of a cast, FireSelvane looks up the
 * files bound to the current skill and PlayAdditions the additions; both aim the player at the
 * opponent before they play anything.
 */
namespace Qel;

// The second library of effects, the framework's files, and what the authors have added to the stages of either.
public sealed partial class OndaraSkillCaster
{
    public enum VfxSource { OndaraParam, Selvane }

    public VfxSource vfxSource;

    OndaraSelvaneVfxPlayer effectFiles = null!;
    readonly List<SelvaneBind> binds = [];
    readonly List<VfxAddition> additions = [];
    bool hasReportedSockets;

    public bool UsingSelvaneVfx => vfxSource == VfxSource.Selvane;

    /// <summary>
    /// Kept once it is found; while Instance is null, the next read asks again.
    /// </summary>
    public OndaraSelvaneVfxDatabase? SelvaneDb => field ??= OndaraSelvaneVfxDatabase.Instance;

    /// <summary>The files name sockets after the slots of equipment.</summary>
    public SceneObject SelvaneSocket(string slot) => Socket(SocketIndex(slot switch
    {
        "Hat" or "Head" => "Hat",
        "Main Hand" => "RightHand",
        "Off Hand" => "LeftHand",
        "Armor" or "Necklace" => "Din",
        "Wings" => "Dout",
        _ => null,
    }));

    /// <summary>
    /// A slot other than "Root" gives the target's Din socket, or its root if there is none, so the
    /// result is null when neither exists.
    /// </summary>
    public SceneObject? SelvaneTargetSocket(string slot) => slot == "Root" ? CurrentTargetRoot : TargetDin ?? CurrentTargetRoot;

    void SetUpEffectFiles()
    {
        effectFiles = Object.GetOrAdd<OndaraSelvaneVfxPlayer>();
        effectFiles.casterSocket = SelvaneSocket;
        effectFiles.targetSocket = SelvaneTargetSocket;
    }

    /// <param name="stage">As the server names it.</param>
    void FireSelvane(string stage, Vector3 opponentFeet, float lifetimeHint)
    {
        if (!UsingSelvaneVfx || Current is null || SelvaneDb is not { } files) return;
        files.Binds(Current.pcSkillId, stage, binds);
        if (binds.Count == 0) return;
        if (!hasReportedSockets) Tr("atv", $"socket worldScale — {effectFiles.DescribeSockets()}");
        hasReportedSockets = true;
        AimEffectFiles(opponentFeet);
        foreach (var bind in binds) PlayFile(stage, bind, files.Coord(bind.path), lifetimeHint);
    }

    void PlayFile(string stage, SelvaneBind bind, SelvaneCoord? file, float lifetimeHint)
    {
        // A file without a plan and one with nothing to show are only traced, so the trace tells
        // the two apart when a stage stays bare.
        if (file is null) Tr("atv", $"{stage}: coord {bind.coordName} has no parsed plan");
        else if (file.IsEmpty) Tr("atv", $"{stage}: {bind.coordName} renders nothing (animation/sound only)");
        else
        {
            effectFiles.Play(file, lifetimeHint);
            var trigger = string.IsNullOrEmpty(file.animTrigger)
                ? ""
                : $", trigger \"{file.animTrigger}\" (not applied — the OndaraParam clip stays)";
            Tr("atv", $"{stage}: {bind.coordName} ({Path.GetFileNameWithoutExtension(bind.path)}) ",
                $"{file.emitters.Count} particles, {file.sounds.Count} sounds, {file.projectiles.Count} projectiles{trigger}");
        }
    }

    void PlayAdditions(string stage, Vector3 opponentFeet)
    {
        if (Current is null) return;
        // The library in use is only an argument here, so additions play under OndaraParam too,
        // where FireSelvane returns at once.
        OndaraVfxEdits.AdditionsFor(Current.pcSkillId, stage, UsingSelvaneVfx, additions);
        if (additions.Count > 0) AimEffectFiles(opponentFeet);
        foreach (var addition in additions)
        {
            effectFiles.PlayAddition(addition);
            var late = addition.delay > 0 ? FormattableString.Invariant($" +{addition.delay:0.##}s") : "";
            Tr("add", $"{stage}: + {addition.prefab!.Name}",
                $" @{(addition.onTarget ? "target " : "")}{addition.socket}{late}{(addition.loop ? " loop" : "")}");
        }
    }

    void AimEffectFiles(Vector3 opponentFeet)
    {
        // Set before each round of playing, or the player would still hold the point and target of
        // an earlier stage.
        effectFiles.impactPoint = opponentFeet + DinLift;
        effectFiles.targetRoot = CurrentTargetRoot;
    }
}
