using Qel;

namespace Selvane;

/// <summary>
/// Takes what lies on the ground, and what the corpse under it still holds; from further off, after walking there. Whoever is led elsewhere
/// meanwhile has dropped the errand.
/// </summary>
sealed class LootErrand(GroundLootManager ground)
{
    // In metres: from where things are taken and corpses searched, and where the walk ends.
    const float TakesWithin = 8, SearchesWithin = 4, StopsShort = 1.5f;
    const float Seconds = 30;

    sealed record Goal(Vector3 Place, float Around, SelvaneObjectNode? Corpse)
    {
        public bool IsTaken { get; set; }
    }

    Goal? goal;
    /// <summary>Null while there is no need to walk.</summary>
    Leadership? walk;
    double until;

    /// <param name="around">So many metres around it, all else comes along, too. With 0 it is taken alone.</param>
    public void Begin(Vector3 me, GroundItemDisplay drop, float around)
    {
        var place = drop.Object.Position;
        goal = new(place, around, around > 0 ? CorpseAt(place, around) : null);
        walk = null;
        until = Clock.UnscaledTime + Seconds;
        if (Vector3.Distance(me, place) <= GroundLootManager.HandReach) Take(goal);
        if (IsDone(me)) return;
        Journeys.WalkToClick(QelPartyNav.ShortOf(place, me, StopsShort), routed: true);
        walk = Journeys.Latest;
    }

    /// <summary>Call once a frame.</summary>
    public void Step(Vector3 me)
    {
        if (goal is null) return;
        if (walk is not { IsOn: true } || Clock.UnscaledTime > until) goal = null;
        else if (!goal.IsTaken && Vector3.Distance(me, goal.Place) <= TakesWithin) Take(goal);
        else IsDone(me);
    }

    void Take(Goal heap)
    {
        heap.IsTaken = true;
        ground.LootAround(heap.Place, heap.Around);
    }

    /// <summary>Also searches the corpse, as the last thing there is to do.</summary>
    bool IsDone(Vector3 me)
    {
        if (goal is not { IsTaken: true, Corpse: var corpse }) return false;
        if (corpse is not null && Vector3.Distance(me, corpse.Position) >= SearchesWithin) return false;
        if (corpse is not null) NetworkAPI.OpenByCommand(corpse.Oid, "/getLootList");
        goal = null;
        return true;
    }

    static SelvaneObjectNode? CorpseAt(Vector3 place, float around) => ClientAPI.WorldManager.GetMobNodes()
        .Where(mob => mob.CheckBooleanProperty("deadstate") && mob.CheckBooleanProperty("lootable") && Vector3.Distance(mob.Position, place) <= around)
        .MinBy(mob => Vector3.Distance(mob.Position, place));
}
