using Qel;

namespace Selvane;

/// <summary>What a click does with a thing that is used and not talked to.</summary>
public static class WorldUse
{
    /// <summary>In metres: whoever walks up comes a little closer than he must.</summary>
    const float Closer = 0.5f;

    /// <summary>In seconds: the third of three quick clicks comes within it.</summary>
    const double Hurried = 0.5;

    static long usedInFrame = -1;
    static (double When, Vector2 At) madeWay = (double.NegativeInfinity, default);

    /// <summary>
    /// The press itself has used a thing, or leads up to it, and nowhere besides. Nor does one lead anywhere right after what lay there has made way,
    /// unless it falls on somebody: in a fight he may have come between.
    /// </summary>
    public static bool TookThisPress => usedInFrame == Clock.Frame
        || Input.FollowsWithin(Hurried, madeWay.When) && Router.IsSameSpot(madeWay.At, Input.Pointer, Input.LeadingFinger?.Pointer ?? 0)
            && !PointsAtSomebody;

    static bool PointsAtSomebody =>
        SelvaneCursor.Instance is { } cursor && WorldPress.Mean(DeskTargets.ClickReach, cursor.layerMask)?.Object.GetInParents<SelvaneNode>() is { } node
        && !node.IsPlayer() && ClientAPI.GetObjectNode(node.Oid) is not null;

    /// <summary>
    /// What is pressed now may be gone at once, and the next quick clicks don't mean the ground behind it. The next drop, or the prompt for the next
    /// thing, hears them as ever.
    /// </summary>
    public static void MakesWay() => madeWay = (Clock.UnscaledTime, Input.Pointer);

    /// <summary>The press that is told now has used something, and leads nowhere.</summary>
    public static void TakesPress() => usedInFrame = Clock.Frame;

    /// <summary>Uses a thing that the pointer has pressed. From afar the click may lead there first, and then nothing is said of the distance.</summary>
    public static void Press(SceneObject thing, Action use)
    {
        if (SelvaneCursor.PointsAtUI || WorldClicks.AreTaken) return;
        if (Of(thing) is not { } known) use();
        else if (thing.Get<Mailbox>() is not null || thing.Get<UsedInPlace>() is not null)
        {
            // Nobody can choose what the server does not know, so one press does it all.
            usedInFrame = Clock.Frame;
            GroundLootManager.Instance?.Reach(thing, known.Reach, known.Use);
        }
        else if (thing.Get<SelvaneNode>()?.DistanceToPlayer < known.Reach)
        {
            usedInFrame = Clock.Frame;
            use();
        }
        else if (!IsWalkedTo(thing)) use();
    }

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

    static bool IsWalkedTo(SceneObject far) =>
        far.Get<SelvaneNode>() is { } node && ClientAPI.GetObjectNode(node.Oid) is not null
        && (QelDesktopMode.On ? ClientAPI.GetTargetOid() == node.Oid : ClickToMoveTargetableObject.ClicksLead);
}
