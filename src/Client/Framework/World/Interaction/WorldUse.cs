using Qel;

namespace Selvane;

/// <summary>What a click does with a thing that is used and not talked to.</summary>
static class WorldUse
{
    /// <summary>In metres: whoever walks up comes a little closer than he must.</summary>
    const float Closer = 0.5f;

    /// <summary>From how far it can be used, in metres, and how. Null for people, and for all that their like is asked of.</summary>
    public static (float Reach, Action Use)? Of(SceneObject? thing) =>
        thing is null ? null
        : thing.Get<QelPortal>() is { routes.Count: > 0 } portal ? (portal.radius - Closer, () => QelPortalWindow.Open(portal))
        : thing.Get<UsedInPlace>() is { } used ? (used.radius - Closer, used.Use)
        : thing.Get<Mailbox>() is { } box ? (Mailing.Reach - Closer, box.Open)
        : thing.Get<CraftingStation>() is { } station ? (Crafting.StationReach - Closer, station.ActivateCraftingStation)
        : thing.Get<ResourceNode>() is { } resource ? (resource.maxDistanceInteraction - Closer, resource.HarvestResource)
        : thing.Get<InteractiveObject>() is { } lever ? (lever.interactDistance - Closer, () => lever.StartInteraction())
        : null;

    /// <summary>Whether the click that begins now leads there first. The press must then say nothing of the distance.</summary>
    public static bool IsWalkedTo(SceneObject thing)
    {
        if (thing.Get<SelvaneNode>() is not { } node || ClientAPI.GetObjectNode(node.Oid) is null) return false;
        if (Of(thing) is not { } use || node.DistanceToPlayer < use.Reach) return false;
        return QelDesktopMode.On ? ClientAPI.GetTargetOid() == node.Oid : ClickToMoveTargetableObject.ClicksLead;
    }
}
