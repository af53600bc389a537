namespace Selvane;

/// <summary>An effect may be meant for something that was built on a claim, in place of a character.</summary>
static class ClaimPiece
{
    /// <summary>Null when the order names none, or one that the client does not know.</summary>
    public static SceneObject? NamedIn(ReplyReader order) =>
        WorldBuilder.Instance?.GetClaim(order.Int("claimID", -1))?.claimObjects.GetValueOrDefault(order.Int("claimObjID", -1)).Live()?.Object;
}
