using Qel;

namespace Selvane;

// What a click can lead to, and how close.
sealed partial class ClickWalk
{
    /// <summary>A player without an ability for plain blows attacks from anywhere.</summary>
    const float Anywhere = 999;
    /// <summary>Abilities that reach no further are used from close by; in metres.</summary>
    const int ArmsLength = 4;
    /// <summary>In metres, from the middle of somebody who lies dead.</summary>
    const float BodyLength = 1.2f;

    /// <param name="body">The player's body, or what that rides.</param>
    public static bool IsDead(SceneObject body) =>
        (body.Get<SelvaneMount>()?.mc3d.Live()?.Object ?? body).Get<SelvaneNode>()?.CheckBooleanProperty("deadstate") ?? false;

    /// <summary>Nobody strikes a corpse: it is searched.</summary>
    public static bool IsFoe(SelvaneNode node) => node.CheckBooleanProperty("attackable") && !node.CheckBooleanProperty("deadstate");

    public static bool IsPlayers(SceneObject thing) =>
        QelSafeClient.Player is { } player && (thing == player.SceneObject || thing == player.GetControllingTransform());

    /// <summary>Whom or what a click here means. One walks on the floors of a house and along its walls, but not to what has a use.</summary>
    public static SelvaneNode? NodeOf(SceneObject? thing) =>
        thing?.Get<SelvaneNode>() is { } node && node.Get<ClaimObject>()?.InteractiveCheck() is not false ? node : null;

    public static bool IsGround(SceneObject thing) => thing.Tag is not ("Player" or "Enemy");

    /// <summary>A press on such an object leads nowhere; letting go picks it.</summary>
    public static bool IsUsableFromCloser(SceneObject thing, SceneObject body) =>
        thing.Get<ClickToMoveTargetableObject>() is { } usable
        && Vector3.Distance(body.Position, thing.Position) > usable.distanceToStopAt + InReach;

    /// <summary>
    /// Somebody near a point of whom the server has said whether they can be attacked. Beside the dead a click means the ground, unless it falls on
    /// the head or feet of one who holds loot: a body lies longer than its capsule stands wide.
    /// </summary>
    public static SceneObject? AttackableAround(Vector3 point, float radius, int layers)
    {
        List<Collider> near = [];
        Physics.InSphere(point, radius, near, layers);
        return near.Find(found => found.Get<SelvaneNode>() is { } node && !node.IsPlayer() && node.PropertyExists("attackable")
            && (!node.CheckBooleanProperty("deadstate") || HoldsLootAt(node)))?.Object;

        bool HoldsLootAt(SelvaneNode body) =>
            body.CheckBooleanProperty("lootable") && Vector3.Distance(body.Object.Position, point) <= BodyLength;
    }

    /// <summary>How close the player goes to an object, in metres.</summary>
    /// <param name="unknownAbilityReach">What holds when the player's ability for plain blows is not defined.</param>
    public static float GetDistanceToMob(SceneObject target, float? unknownAbilityReach = null)
    {
        var closeBy = target.Get<ClickToMoveTargetableObject>()?.distanceToStopAt ?? 1;
        if (target.Get<SelvaneNode>() is not { IsNoFoe: false } node || !node.CheckBooleanProperty("attackable")) return closeBy;
        var id = QelSafeClient.Stat(QelSafeClient.Player, "combat.autoability");
        if (id < 1) return Anywhere;
        if (Abilities.Instance?.GetAbility(id) is not { } ability) return unknownAbilityReach ?? closeBy;
        return ability.distance > ArmsLength ? ability.distance : closeBy;
    }
}
