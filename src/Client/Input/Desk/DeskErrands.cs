using Selvane;
using static Qel.DeskTargets;
using static Qel.QelDesktopMode;

namespace Qel;

/// <summary>Walks that end in a deed: talking, opening and searching a corpse; and what the use key does.</summary>
sealed class DeskErrands
{
    // In metres.
    const float LootSight = 60, TalkReach = 5.5f, SearchReach = 4, TalkStandoff = 3;
    const float ErrandSeconds = 30;
    /// <summary>The distance within which a corpse is searched for during a fight, in metres: a bow kills no farther away.</summary>
    const float LootSightInAFight = 30;

    long talkGoal;
    /// <summary>The walk there. Whoever is led elsewhere meanwhile has dropped the errand.</summary>
    Leadership? walk;
    double until;

    static float ReachTo(SelvaneObjectNode node) =>
        HasLoot(node) || HasHide(node) || DoorOf(node) is not null ? SearchReach : WorldUse.Of(node.SceneObject)?.Reach ?? TalkReach;

    static IWorldDoor? DoorOf(SelvaneObjectNode node) => node.SceneObject?.Get<IWorldDoor>();

    /// <summary>Picks up what lies near, else speaks with the villager who was chosen, else sees to the corpses.</summary>
    public void LootKey()
    {
        if (Me is not { } me) return;
        // In full bags there is no room for drops, but the corpses' coins need none.
        if (GroundLootManager.Instance?.LootAround(me.Position) is true)
        {
            // What has flown out lies beside its body. A friend's would refuse at each press.
            Inventory.Instance!.LootAround(me.Position, again: false);
            return;
        }
        if (Door<IMiningGround>.Window?.Strike() is true) return;
        if (QelSafeClient.Target is { ObjectType: ObjectNodeType.Npc } villager && !IsFoe(villager) && !HasLoot(villager)
            && Vector3.Distance(me.Position, villager.Position) < ReachTo(villager))
        {
            Address(villager);
            return;
        }
        LootFarther(me.Position);
    }

    /// <summary>Takes from the corpses around, else walks to the nearest drop or corpse. One that has refused is asked again when nothing is left.</summary>
    void LootFarther(Vector3 me)
    {
        var (bags, ground) = (Inventory.Instance!, GroundLootManager.Instance!);
        var corpses = ClientAPI.WorldManager.GetMobNodes().FindAll(static node => HasLoot(node) && node.SceneObject is not null);
        var corpse = corpses.Where(static node => !KeptLoot.IsIn(node.Oid)).MinBy(node => Away(node.Position));
        var drop = Scenes.FindComponents<GroundItemDisplay>().MinBy(drop => Away(drop.Object.Position));
        var (toCorpse, toDrop) = (Away(corpse?.Position), Away(drop?.Object.Position));
        // What still lies at hand has found no room, nor would that which lies farther off.
        if (toDrop <= GroundLootManager.HandReach) toDrop = float.MaxValue;
        // Whoever pressed again and again would be led out of a fight.
        var mayGo = toCorpse <= LootSightInAFight && !AutoPlayHandler.AnyActive && !Foes.OneIsChosen;
        if (toCorpse >= bags.lootdistance && toCorpse < toDrop && mayGo)
            ground.Reach(corpse!.SceneObject!, SearchReach, () => Inventory.TakeAll(corpse.Oid));
        else if (toCorpse >= bags.lootdistance && toDrop <= FarthestLoot) ground.FetchHeap(drop!);
        else bags.LootAround(me);

        float Away(Vector3? place) => place is { } there ? Vector3.Distance(me, there) : float.MaxValue;
    }

    /// <summary>Out of a fight nobody is led back to what was left lying in the last one.</summary>
    static float FarthestLoot =>
        AutoPlayHandler.AnyActive || QelSafeClient.Player?.CheckBooleanProperty("combatstate") is true ? LootSightInAFight : LootSight;

    public void Talk(SelvanePlayer player, SelvaneObjectNode npc)
    {
        if (Vector3.Distance(player.Position, npc.Position) < ReachTo(npc))
        {
            // The press itself has used a thing that is close by.
            if (HasLoot(npc) || WorldUse.Of(npc.SceneObject) is null) Address(npc);
            return;
        }
        QelPartyNav.WalkTo(npc.Oid, TalkStandoff, Leader.Errand);
        talkGoal = npc.Oid;
        walk = Journeys.Latest;
        until = Clock.UnscaledTime + ErrandSeconds;
    }

    public void TalkGoal()
    {
        if (talkGoal == 0) return;
        if (QelSafeClient.Player is { } player && ClientAPI.GetObjectNode(talkGoal) is { } npc
            && walk is { IsOn: true } && Clock.UnscaledTime <= until)
        {
            if (Vector3.Distance(player.Position, npc.Position) >= ReachTo(npc)) return;
            Feet.Leave(walk);
            Address(npc);
        }
        talkGoal = 0;
    }

    /// <summary>
    /// The cursor, which searches corpses and opens the arenas at their master, takes no clicks in this form. As there, quests come first.
    /// </summary>
    static void Address(SelvaneObjectNode npc)
    {
        if (HasLoot(npc)) Inventory.Search(npc.Oid);
        else if (HasHide(npc)) Crafting.Instance!.HarvestResource(unchecked(-(int)npc.Oid));
        else if (DoorOf(npc) is { } door)
        {
            // A further press would call the opening off.
            if (door is { IsOpen: false, IsOpening: false, IsLocalCast: false }) door.Press();
        }
        else if (WorldUse.Of(npc.SceneObject) is { } use) use.Use();
        else if (npc.SceneObject?.Get<SelvaneNode>() is { SpecialUse: "arenaMaster", QuestMark: null })
            SelvaneEventSystem.DispatchEvent("ARENA_MASTER_CLICK");
        else if (npc.SceneObject?.Get<SelvaneNode>() is not { } thing || !SelvaneCursor.TryOpen(thing))
            NpcInteraction.Instance!.GetInteractionOptionsForNpc(npc.Oid);
    }
}
