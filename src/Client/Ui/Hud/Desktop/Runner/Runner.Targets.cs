/*
 * Finds whom a click means and acts on it. PickNode and NodeOf turn what a ray meets into a node,
 * and ClickNode targets it; if it was the target already when the button went down, it attacks or
 * talks. FriendlyTarget chooses without the mouse, by distance. IsFoe and HasLoot hold the rules
 * that the pointer's picture follows too, so a change there alters both.
 */
using Selvane;

namespace Qel;

public static partial class QelDesktopMode
{
    // Choosing somebody, and what a second click does with them.
    public sealed partial class Runner
    {
        // In metres.
        const int ArmsLength = 4;
        /// <summary>
        /// RangeMargin is taken off an ability's range, so that a small step by the foe does not at
        /// once put it out of reach.
        /// </summary>
        const float RangeMargin = 0.5f, FriendlyReach = 40;

        /// <summary>What is solid hides whoever stands behind it; regions do not.</summary>
        static SelvaneNode? PickNode(Ray ray)
        {
            // A mask of zero would meet nothing, so it counts as unset.
            var layers = SelvaneCursor.Instance is { layerMask: not 0 } cursor ? cursor.layerMask : Layers.All;
            foreach (var hit in Along(ray, ClickReach, layers))
            {
                if (IsMine(hit.Object)) continue;
                // The first solid hit ends the search, even when it belongs to nobody and the
                // answer is null. A trigger counts only if it carries the node itself; one that
                // merely has a node among its parents is looked through.
                if (!hit.Collider.IsTrigger) return NodeOf(hit.Object);
                if (hit.Object.Get<SelvaneNode>() is { } node) return node;
            }
            return null;
        }

        /// <summary>Whom a part belongs to. One walks on houses and around their walls, as on all that stands there by itself.</summary>
        static SelvaneNode? NodeOf(SceneObject part) => part.GetInParents<SelvaneNode>() is { } node && node.Get<ClaimObject>() is null ? node : null;

        void ClickNode(SelvaneNode clicked)
        {
            if (QelSafeClient.Player is not { } player || ClientAPI.GetObjectNode(clicked.Oid) is not { } node || node == player) return;
            // Compared with the target at the press, so one that was set between press and release
            // does not pass for a second click.
            var isSecondClick = targetAtPress == node.Oid;
            if (!isSecondClick) StopChase("retarget click");
            ClientAPI.SetTarget(node.Oid);
            if (!isSecondClick || node.ObjectType == ObjectNodeType.User) return;
            if (IsFoe(node)) Attack(player, node);
            else Talk(player, node);
        }

        static void Attack(SelvanePlayer player, SelvaneObjectNode foe)
        {
            StopWalk();
            var blow = player.PropertyExists("combat.autoability")
                ? Abilities.Instance?.GetAbility(QelSafeClient.Stat(player, "combat.autoability"))
                : null;
            // A blow of range 20 is struck on the spot from up to 19.5 metres. One of 4 or less,
            // one out of range or none at all goes the way of the chase.
            if (blow is { distance: > ArmsLength } && Vector3.Distance(player.Position, foe.Position) <= blow.distance - RangeMargin)
                AutoAttackController.Instance?.RequestAutoAttack(foe.Oid);
            else
                AutoAttackController.Instance?.RequestAutoAttackWithChase(foe.Oid, foe.SceneObject);
        }

        /// <summary>Steps outward through the friendly players around; who is alone targets themselves.</summary>
        static void FriendlyTarget()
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
            // IndexOf gives -1 for a target that is not in the list, so the step lands on 0, the
            // nearest. With three friends, index 2 leads to 3 % 3 = 0 and round again. The list is
            // sorted anew each time, so the order follows the players as they move.
            ClientAPI.SetTarget(friends.Count == 0 ? player.Oid : friends[(friends.IndexOf(ClientAPI.GetTargetOid()) + 1) % friends.Count]);
        }
    }

    /// <summary>
    /// A reaction of 0 still makes a foe of whoever can be attacked.
    /// </summary>
    static bool IsFoe(SelvaneObjectNode node) =>
        node.CheckBooleanProperty("attackable") && QelSafeClient.Stat(node, "reaction") <= 0 && !HasLoot(node);

    /// <summary>Nobody strikes a corpse that can be searched.</summary>
    static bool HasLoot(SelvaneObjectNode node) => node.CheckBooleanProperty("lootable");
}
