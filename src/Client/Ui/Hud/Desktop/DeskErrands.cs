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

    static float ReachTo(SelvaneObjectNode node) => HasLoot(node) ? SearchReach : WorldUse.Of(node.SceneObject)?.Reach ?? TalkReach;

    /// <summary>Picks up what lies near, else speaks with the villager who was chosen, else walks to the nearest drop.</summary>
    public void LootKey()
    {
        if (Me is not { } me || GroundLootManager.Instance?.LootAround(me.Position) is true) return;
        if (Door<IMiningGround>.Window?.Strike() is true) return;
        if (QelSafeClient.Target is { ObjectType: ObjectNodeType.Npc } villager && !IsFoe(villager)
            && Vector3.Distance(me.Position, villager.Position) < ReachTo(villager))
        {
            Address(villager);
            return;
        }
        if (Scenes.FindComponents<GroundItemDisplay>().MinBy(DistanceTo) is { } nearest && DistanceTo(nearest) <= FarthestLoot)
            GroundLootManager.Instance!.FetchHeap(nearest);

        float DistanceTo(GroundItemDisplay drop) => Vector3.Distance(me.Position, drop.Object.Position);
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
        else if (WorldUse.Of(npc.SceneObject) is { } use) use.Use();
        else if (npc.SceneObject?.Get<SelvaneNode>() is { SpecialUse: "arenaMaster", QuestMark: null })
            SelvaneEventSystem.DispatchEvent("ARENA_MASTER_CLICK");
        else if (npc.SceneObject?.Get<SelvaneNode>() is not { } thing || !SelvaneCursor.TryOpen(thing))
            NpcInteraction.Instance!.GetInteractionOptionsForNpc(npc.Oid);
    }
}
