/*
 * Carries out one press on the nearest object. Interact deals with a door first; otherwise it sets
 * the target where that fits and goes by currentInteractionType to Talk or Handle. Handle picks
 * one use from the object's properties and components, and Within either runs it or tells the
 * player that the object is too far away. Gathering, using a lever and emptying a corpse end in
 * LookPast. With autoLootAll, isProcessingLoot stays true from the request for the loot until the
 * delayed check of its outcome.
 */
using Qel;
using static System.FormattableString;

namespace Selvane;

// What the key and the prompt's button do.
public sealed partial class InteractWithObject
{
    /// <summary>In metres.</summary>
    const float HandRange = 4, SpeakRange = 6;

    public void Interact()
    {
        if (NearestObjectNode is not { } node || Body is not { Position: var here }) return;
        if (NearestDoor is { } door)
        {
            // An open door still uses up the press: nothing else that its node offers is tried.
            if (!door.IsOpen) Press(door, node, here);
            return;
        }
        // Whoever loots in a fight goes on striking. And what the same key has just emptied is no target: all skills would be silent.
        var hasLoot = node.CheckBooleanProperty("lootable");
        if (hasLoot ? !Foes.OneIsChosen : !node.CheckBooleanProperty("deadstate")) ClientAPI.SetTarget(node.Oid);
        if (!node.CheckBooleanProperty("deadstate") && !node.IsPlayer())
            nearestObject!.Get<MobSoundSet>()?.PlaySoundEvent(MobSoundEvent.Response);
        var distance = Vector3.Distance(here, node.Position);
        if (currentInteractionType == InteractionType.Talk) Within(SpeakRange, distance, () => Talk(node));
        else if (currentInteractionType == InteractionType.Loot)
        {
            // What has fallen beside a corpse or a vein comes along: the key that picks it up is this one.
            if (Verb is "loot" or "gather") GroundLootManager.Instance!.LootAround(here);
            // Ground loot is asked for before Handle checks a distance, so a corpse out of range
            // does not prevent it.
            Handle(node, here, distance);
        }
    }

    static void Press(IWorldDoor door, SelvaneNode node, Vector3 here)
    {
        ClientAPI.SetTarget(node.Oid);
        // Reach matters only for asking a door to open. One that is opening already can be pressed
        // from anywhere, since that press calls the opening off.
        if (door.IsLocalCast || door.IsOpening || door.InReach(here)) door.Press();
        else SayTooFar(door.ReachDistance(here));
    }

    static void Talk(SelvaneNode node)
    {
        if (!node.CheckBooleanProperty("playerShop"))
        {
            NpcInteraction.Instance!.GetInteractionOptionsForNpc(node.Oid);
            return;
        }
        SelvanePlayerShop.Look(node);
        Notify("Opening shop");
    }

    void Handle(SelvaneNode node, Vector3 here, float distance)
    {
        var thing = nearestObject!;
        var isInteractive = IsInteractive(node);
        // The first match wins, so a node that is both Usable and lootable is activated, not
        // looted. A portal without routes falls through to the later checks, and an object that
        // matches none is left alone. Portals, things used in place and levers bring their own
        // range.
        if (CanBeGathered(node)) Within(HandRange, distance, () => Gather(node));
        else if (IsStation(node)) Within(HandRange, distance, () => OpenStation(node));
        else if (isInteractive && thing.Get<QelPortal>() is { routes.Count: > 0 } portal)
            Within(portal.radius, distance, () => QelPortalWindow.Open(portal));
        else if (isInteractive && thing.Get<UsedInPlace>() is { } used)
            UseInPlace(used, Vector3.Distance(here, thing.Position), distance);
        else if (isInteractive && node.Get<InteractiveObject>() is { } lever) Within(lever.interactDistance, distance, () => Use(lever));
        else if (node.CheckBooleanProperty("Usable")) Within(SpeakRange, distance, () => Activate(node));
        else if (node.CheckBooleanProperty("itemavailable")) Within(SpeakRange, distance, () => SelvaneCursor.Unpack(node));
        else if (node.CheckBooleanProperty("lootable")) Within(HandRange, distance, () => Loot(node));
    }

    /// <summary>
    /// The distance to the thing itself decides, since its node may stand elsewhere. The node's
    /// distance goes only into the log, which is written before the range check and so records
    /// refused taps too.
    /// </summary>
    static void UseInPlace(UsedInPlace thing, float distance, float ofItsNode)
    {
        if (thing is QelRarirToken { tokenId: var id })
            Log.Info(Invariant($"[QEL Rarir] tap: token {id} dist {distance:F1} (node dist {ofItsNode:F1}) radius {thing.radius}"));
        Within(thing.radius, distance, thing.Use);
    }

    void Gather(SelvaneNode node)
    {
        if (QelCastRail.IsChanneling)
        {
            Notify("Already gathering");
            return;
        }
        // Without a whole number for resourceNodeId nothing is requested, and LookPast is not
        // called.
        if (!node.GetProperty("resourceNodeId").Is(out int id)) return;
        Crafting.Instance!.HarvestResource(id);
        LookPast();
        Notify("Gathering started");
    }

    static void OpenStation(SelvaneNode node)
    {
        if (node.Get<CraftingStation>() is not { } station) return;
        station.ActivateCraftingStation();
        Notify("Crafting station opened");
    }

    void Use(InteractiveObject thing)
    {
        var wasAsked = thing.StartInteraction();
        // LookPast follows even when StartInteraction returns false; only the notice depends on
        // its answer.
        LookPast();
        if (wasAsked) Notify(thing.IsPortal ? "Entering instance" : "Using object");
    }

    static void Activate(SelvaneNode node)
    {
        SelvaneCursor.Activate(node);
        Notify("Using object");
    }

    void Loot(SelvaneNode node)
    {
        Inventory.TakeAll(node.Oid);
        Notify(autoLootAll ? "Looting..." : "Loot window opened");
        if (!autoLootAll) return;
        isProcessingLoot = true;
        // The id is kept for the delayed check, by which time the node may be gone.
        var oid = node.Oid;
        After(lootCheckDelay, () =>
        {
            // Cleared before the early return below, or a corpse with loot left would keep the
            // flag set. A node that no longer exists counts as emptied, provided that the loot
            // list is empty too.
            isProcessingLoot = false;
            // With full bags there is no list either, but the loot is still there.
            if (!IsLootListEmpty || node.Live()?.CheckBooleanProperty("lootable") is true) return;
            LookPast();
            // The bars of an emptied corpse would stay in view.
            if (ClientAPI.GetTargetOid() == oid) ClientAPI.ClearTarget();
            Notify("Loot collected");
        });
    }

    static void Within(float range, float distance, Action act)
    {
        // The limit itself is too far: with a range of 4, 3.9 metres passes and 4.0 does not.
        if (distance < range) act();
        else SayTooFar(distance);
    }

    /// <summary>
    /// The number has a decimal point in any language, so 7.46 reads as 7.5.
    /// </summary>
    static void SayTooFar(float distance) => SelvaneEventSystem.DispatchEvent(
        EVENTS.ERROR_MESSAGE, Invariant($"{Translations.Say("That object is too far away")} ({distance:F1} {Translations.Say("meters")})"));

    /// <summary>
    /// Plain notices share the event of the error messages, so whatever listens for errors receives
    /// them as well.
    /// </summary>
    static void Notify(string text) => SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say(text));
}
