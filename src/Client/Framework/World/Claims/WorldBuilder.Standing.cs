using Qel;

namespace Selvane;

// On whose land the player stands, and the markers that show how far it reaches.
public sealed partial class WorldBuilder
{
    internal const string ClaimRemovedEvent = "CLAIM_REMOVED";

    /// <summary>The marks around the claims in the scene, by name: "Claim" and the claim's id.</summary>
    public readonly Dictionary<string, SceneObject> claimAreaObjects = [];

    /// <summary>Whether the areas of all claims can be seen.</summary>
    public bool ShowClaims
    {
        get;
        set
        {
            field = value;
            foreach (var marker in claimAreaObjects.Values) marker.Live()?.Active = value;
        }
    }

    public static bool InRange(float value, float min, float max) => min <= value && value <= max;

    /// <summary>Height does not count, and an odd width is rounded down to an even one.</summary>
    public static bool InsideClaimArea(Claim claim, Vector3 point)
    {
        var centre = claim.loc + claim.diffloc;
        var halfX = claim.sizeX / 2;
        var halfZ = claim.sizeZ / 2;
        return InRange(point.X, centre.X - halfX, centre.X + halfX) && InRange(point.Z, centre.Z - halfZ, centre.Z + halfZ);
    }

    public void ClaimAppeared(SceneObject marker)
    {
        claimAreaObjects[marker.Name] = marker;
        marker.Active = ShowClaims;
    }

    static string MarkerOf(int claimId) => $"Claim{claimId}";

    void ListenToMarkers(Wiring wiring)
    {
        wiring.Event(EVENTS.CLAIM_ADDED, news =>
        {
            if (news.eventArgs is [{ } name, ..] && FindMarker(name) is { } marker) ClaimAppeared(marker);
        });
        // Another one of that name may have come by the time that this is heard.
        wiring.Event(ClaimRemovedEvent, news =>
        {
            if (news.eventArgs is [{ } name, ..] && claimAreaObjects.GetValueOrDefault(name).Live() is null) claimAreaObjects.Remove(name);
        });
    }

    static SceneObject? FindMarker(string name) =>
        Scenes.FindComponents<ClaimScript>(inactive: true).Find(marker => marker.Object.Name == name)?.Object;

    void FollowPlayer()
    {
        if (QelSafeClient.Player is not { SceneObject: not null } player) return;
        var place = player.Position;
        if (activeClaim is { } left)
        {
            if (InsideClaimArea(left, place)) return;
            activeClaim = null;
            comeback = null;
            buildingState = WorldBuildingState.None;
            SelvaneEventSystem.DispatchIfHeard(EVENTS.CLAIM_CHANGED, "");
            return;
        }
        foreach (var claim in Claims)
        {
            if (!InsideClaimArea(claim, place)) continue;
            activeClaim = claim;
            SelvaneEventSystem.DispatchIfHeard(EVENTS.CLAIM_CHANGED, "");
            return;
        }
    }
}
