using Selvane;

namespace Qel;

/// <summary>Finds the person or thing below the mouse in the world, and tells what can be done with it.</summary>
static class DeskTargets
{
    // In metres.
    public const float ClickReach = 400;
    const float FriendlyReach = 40;

    /// <summary>The nearest one on the line. Solid things hide those behind them; regions do not.</summary>
    public static SelvaneNode? PickNode(Ray ray)
    {
        var layers = SelvaneCursor.Instance is { layerMask: not 0 } cursor ? cursor.layerMask : Layers.All;
        foreach (var hit in Along(ray, ClickReach, layers))
        {
            if (IsMine(hit.Object)) continue;
            if (!hit.Collider.IsTrigger) return NodeOf(hit.Object);
            if (hit.Object.Get<SelvaneNode>() is { } node) return node;
        }
        return null;
    }

    /// <summary>
    /// The owner of a part, unless that is a house: one walks on houses and around their walls, as on all that stands there by itself.
    /// </summary>
    public static SelvaneNode? NodeOf(SceneObject part) =>
        part.GetInParents<SelvaneNode>() is { } node && node.Get<ClaimObject>() is null ? node : null;

    /// <summary>All that a ray meets, the nearest first.</summary>
    public static IEnumerable<Hit> Along(Ray ray, float length, int layers = Layers.All, bool triggers = true) =>
        Physics.RayAll(ray.Origin, ray.Direction, length, layers, triggers).OrderBy(hit => hit.Distance);

    /// <summary>The player's body, or what that rides.</summary>
    public static bool IsMine(SceneObject thing) =>
        QelSafeClient.Player is { } player
        && (player.SceneObject?.Holds(thing) is true || player.GetControllingTransform()?.Holds(thing) is true);

    /// <summary>Whether the mouse is on a drop, also on one that lies in a corpse.</summary>
    public static bool PointsAtDrop(Ray ray) =>
        Physics.Pointed(ray, out var hit, layers: ~Layers.Mask(Layers.IgnoreRays)) && hit.Object.Get<GroundItemDisplay>() is not null;

    /// <summary>Steps outward through the friendly players around; who is alone targets themselves.</summary>
    public static void FriendlyTarget()
    {
        if (QelSafeClient.Player is not { SceneObject: { } me } player) return;
        List<long> friends =
        [
            .. from oid in ClientAPI.WorldManager.GetObjectOidList()
               let node = ClientAPI.GetObjectNode(oid)
               where node is { ObjectType: ObjectNodeType.User, SceneObject: not null } && node != player
               let distance = Vector3.Distance(me.Position, node.Position)
               where distance <= FriendlyReach && QelSafeClient.Stat(node, "reaction") >= 0
               orderby distance
               select oid,
        ];
        ClientAPI.SetTarget(friends.Count == 0 ? player.Oid : friends[(friends.IndexOf(ClientAPI.GetTargetOid()) + 1) % friends.Count]);
    }

    public static bool IsFoe(SelvaneObjectNode node) =>
        node.CheckBooleanProperty("attackable") && QelSafeClient.Stat(node, "reaction") <= 0 && !HasLoot(node);

    /// <summary>Whether there is loot in it: nobody strikes a corpse that can be searched.</summary>
    public static bool HasLoot(SelvaneObjectNode node) => node.CheckBooleanProperty("lootable");

    /// <summary>Whether a corpse has nothing left but its hide.</summary>
    public static bool HasHide(SelvaneObjectNode node) =>
        node.CheckBooleanProperty("deadstate") && node.PropertyExists("skinnableLevel") && !HasLoot(node);
}
