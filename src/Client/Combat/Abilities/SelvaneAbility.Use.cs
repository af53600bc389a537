using System.Globalization;
using Qel;

namespace Selvane;

// The one road from a press to the server.
public sealed partial class SelvaneAbility
{
    /// <summary>Seconds between any two abilities.</summary>
    public const float Spacing = 0.8f;
    /// <summary>No range is shorter; in metres.</summary>
    const float Closest = 0.5f;

    /// <summary>It has stages, and grows stronger while it is held.</summary>
    public bool IsCharged => SelvanePrefabManager.Instance?.FindAbilityPrefab(id)?.powerup.Count > 1;

    /// <summary>It is meant for whoever is selected now, and not for the player or the ground around.</summary>
    internal bool NeedsTarget =>
        targetSubType != TargetSubType.Self
        && this is { targetType: TargetType.Single_Target } or { targetType: TargetType.AoE, aoeType: "TargetRadius" or "LocationRadius" }
        && !FriendlyToSelf(targetSubType);

    /// <summary>Short of its range, so that a target that walks on is still within it.</summary>
    internal float EffectiveRange => MathF.Max(maxRange - (Camera.Main?.Object.Get<AutoChaseHandler>()?.abilityRangeBuffer ?? 0), Closest);

    bool IsPlaced => this is { aoeType: "LocationRadius", targetType: TargetType.Location or TargetType.AoE };

    /// <summary>Seconds until any ability can follow on the last.</summary>
    public static float PauseLeft =>
        Abilities.PlayerLastAbilityCastTime is > 0 and var last ? MathF.Max(0, (float)(Spacing - (Clock.Time - last))) : 0;

    /// <summary>Why it cannot begin yet, in words; null when nothing keeps it.</summary>
    public string? ReasonToWait =>
        GetLongestActiveCooldown() is { name: not Abilities.Global } own && own.expiration > Clock.Time ? "That skill is not ready yet"
        : QelSafeClient.Player?.CheckBooleanProperty("casting") == true ? "You cannot perform that action while casting."
        : PauseLeft > 0 || GetLongestActiveCooldown()?.expiration > Clock.Time ? "One skill after the other"
        : null;

    /// <summary>Whether a friendly ability goes to the player, because whoever is selected is no friend.</summary>
    public static bool FriendlyToSelf(TargetSubType subType)
    {
        if (subType != TargetSubType.Friendly || OtherTarget is not { } target) return false;
        var isPlayerLike = target.ObjectType == ObjectNodeType.User || target.CheckBooleanProperty("combat.userflag")
            || target.PropertyExists("pvpRankName") || target.PropertyExists("pvpMark");
        return !isPlayerLike || target.CheckBooleanProperty("aggressive") || target.Properties.GetValueOrDefault("reaction").ToInt() < 0;
    }

    static SelvaneObjectNode? OtherTarget => QelSafeClient.Target is { } target && target.Oid != QelSafeClient.PlayerOid ? target : null;

    /// <summary>False, and without a word, while it cools down or another ability is under way.</summary>
    public override bool Activate()
    {
        if (ReasonToWait is not null || Abilities.Instance is not { } abilities) return false;
        Abilities.PlayerLastAbilityCastTime = Clock.Time;
        if (IsAtFoeWithinReach) Feet.Meet(Happening.Strikes);
        AutoAttackController.Instance?.SendStopOnce();
        if (IsPlaced) Place(abilities);
        else if (castTime > 0 && !castingInRun || BeyondChaseRange()) abilities.StartAbility(id);
        else return SendAtOnce(abilities);
        return true;
    }

    /// <summary>Whether the player has to walk to the target first.</summary>
    public bool BeyondChaseRange() =>
        NeedsTarget && QelSafeClient.Target?.SceneObject is { } target && QelSafeClient.Player?.SceneObject is not null
        && !AutoChaseHandler.IsInReach(target, EffectiveRange);

    bool IsAtFoeWithinReach => NeedsTarget && targetSubType != TargetSubType.Friendly
        && Foes.ReasonToSpare(QelSafeClient.Target, byHand: true) is null && !BeyondChaseRange();

    void Place(Abilities abilities)
    {
        if (QelAoEPlace.TapCastsOnTarget && OtherTarget?.SceneObject is { } target && !FriendlyToSelf(targetSubType))
            AbilityCommand.SendToGround(id, target.Position);
        else abilities.StartAoeAbility(id, minRange, maxRange, new() { ["aoeRadius"] = aoeRadius.ToString(CultureInfo.InvariantCulture) });
    }

    bool SendAtOnce(Abilities abilities)
    {
        if (SelvanePrefabManager.Instance?.FindAbilityPrefab(id) is null) return false;
        var isForSelf = QelSafeClient.Target is null || targetSubType == TargetSubType.Self || FriendlyToSelf(targetSubType);
        var player = QelSafeClient.PlayerOid;
        if (AbilityCommand.PointerAim is not { } clicks) AbilityCommand.SendAimed(id, isForSelf ? player : ClientAPI.GetTargetOid());
        else if (AbilityCommand.Pointed(ClientAPI.Instance!.playerLayer) is { } hit)
        {
            if (IsSpared(hit.Object)) return false;
            AbilityCommand.Send(id, player, hit.Point);
        }
        else if (!isForSelf) AbilityCommand.Send(id, ClientAPI.GetTargetOid());
        else
        {
            // A charge must be let go, wherever the pointer is.
            if (abilities.abilityPowerUp > 0 && AbilityCommand.Pointed(~clicks.ignoreLayers) is { } beyond)
                AbilityCommand.Send(id, player, beyond.Point);
            return true;
        }
        if (IsCharged) abilities.abilityPowerUp = id;
        return true;
    }

    /// <summary>The dead and the peaceful, under the pointer.</summary>
    static bool IsSpared(SceneObject pointed) =>
        pointed.Get<SelvaneNode>() is { } body && ClientAPI.GetObjectNode(body.Oid) is { } node
        && (node.CheckBooleanProperty("deadstate") || QelSafeClient.Stat(node, "reaction") > 0 && !node.CheckBooleanProperty("aggressive"));
}
