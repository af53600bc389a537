using Qel;

namespace Selvane;

/// <summary>Loots what lies on the ground; from further off, after walking there. Whoever is led elsewhere meanwhile has dropped the errand.</summary>
sealed class LootErrand
{
    // In metres: from where somebody who comes up picks things up and searches a corpse, and where the walk would end.
    const float TakesWithin = 8, SearchesWithin = 4, StopsShort = 1.5f;
    const float Seconds = 30;

    (SceneObject Goal, float Reach, Action Deed, Leadership? Walk, double Until)? errand;

    public void PickUp(Vector3 me, GroundItemDisplay drop, Action deed) =>
        Begin(me, drop.Object, Vector3.Distance(me, drop.Object.Position) <= GroundLootManager.HandReach ? GroundLootManager.HandReach : TakesWithin, deed);

    public void Search(Vector3 me, SelvaneNode corpse) => Begin(me, corpse.Object, SearchesWithin, () => Inventory.Search(corpse.Oid));

    public void Begin(Vector3 me, SceneObject goal, float reach, Action deed)
    {
        errand = null;
        if (Vector3.Distance(me, goal.Position) <= reach)
        {
            deed();
            return;
        }
        Journeys.WalkToClick(QelPartyNav.ShortOf(goal.Position, me, StopsShort), routed: true);
        errand = (goal, reach, deed, Journeys.Latest, Clock.UnscaledTime + Seconds);
    }

    /// <summary>Call once a frame.</summary>
    public void Step(Vector3 me)
    {
        if (errand is not var (goal, reach, deed, walk, until)) return;
        var isOff = walk is not { IsOn: true } || !goal.Exists() || Clock.UnscaledTime > until;
        if (!isOff && Vector3.Distance(me, goal.Position) > reach) return;
        errand = null;
        if (!isOff) deed();
    }
}
