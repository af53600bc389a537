using Selvane;

namespace Qel;

/// <summary>Walks the player up to somebody: to a member of the party, or to a person who is too far away to talk to.</summary>
public static class QelPartyNav
{
    /// <summary>Does nothing for somebody out of sight.</summary>
    /// <param name="stopShort">In metres along the ground.</param>
    public static void WalkTo(long oid, float stopShort, Leader leader = Leader.Journey)
    {
        if (QelSafeClient.Player is not { } player || ClientAPI.GetObjectNode(oid) is not { } target) return;
        Journeys.Follower?.Object.Active = true;
        Journeys.Walk(leader, ShortOf(target.Position, player.Position, stopShort), standoff: 0);
    }

    /// <summary>The point so far before a target, at its height. Somebody who is nearer than that already goes all the way.</summary>
    public static Vector3 ShortOf(Vector3 target, Vector3 from, float stopShort) =>
        (from - target).Flat is var back && back.Length > stopShort ? target + back.Normalised * stopShort : target;
}
