using Selvane;

namespace Qel;

/// <summary>Claiming and rerolling missions, one by one or all that are ready.</summary>
sealed class MissionClaims(DailiesDesk desk)
{
    public const string ClaimMissionVerb = "claimMission", RerollVerb = "reroll";

    const float ClaimEverySeconds = 0.6f, FlashWithinSeconds = 1.2f;

    /// <summary>The missions that wait to be claimed. They rest while the window is closed.</summary>
    readonly Queue<int> claimQueue = [];
    double nextClaimAt, flashUntil;
    int flashSlot = -1;

    public bool IsClaimingAll => claimQueue.Count > 0;

    public static IEnumerable<DailyMission> Ready(DailiesSnapshot snapshot) =>
        snapshot.daily.Concat(snapshot.weekly).Where(static mission => mission.Claimable);

    public DailyMission? MissionIn(int slot) => desk.Snap?.daily.Concat(desk.Snap.weekly).FirstOrDefault(mission => mission.slot == slot);

    public bool MayClaim(DailyMission mission) => mission.Claimable && !desk.Locked && !desk.Awaited.Has(ClaimMissionVerb, mission.slot);

    public void ClaimMission(int slot)
    {
        if (desk.Awaited.Begin(ClaimMissionVerb, slot)) desk.Source.ClaimMission(slot);
        desk.PaintSoon();
    }

    public void Reroll(int slot)
    {
        if (desk.Awaited.Begin(RerollVerb, slot) && !PaidRequests.Went(() => desk.Source.Reroll(slot))) desk.Awaited.Drop(RerollVerb, slot);
        desk.PaintSoon();
    }

    public void ClaimAll()
    {
        if (desk.Snap is null || IsClaimingAll) return;
        foreach (var mission in Ready(desk.Snap)) claimQueue.Enqueue(mission.slot);
        nextClaimAt = 0;
        desk.PaintSoon();
    }

    public void SendQueuedClaim()
    {
        if (Clock.UnscaledTime < nextClaimAt || !claimQueue.TryDequeue(out var slot)) return;
        desk.PaintSoon();
        // The player may have claimed it by hand meanwhile, or the day may have turned.
        if (MissionIn(slot) is not { } mission || !MayClaim(mission)) return;
        nextClaimAt = Clock.UnscaledTime + ClaimEverySeconds;
        ClaimMission(slot);
    }

    public void OnResult(DailiesResult result)
    {
        if (result.verb != ClaimMissionVerb) return;
        if (result.ok) (flashSlot, flashUntil) = (result.slot, Clock.UnscaledTime + FlashWithinSeconds);
        else claimQueue.Clear();
    }

    /// <summary>True once, soon after the claim.</summary>
    public bool WasJustClaimed(int slot)
    {
        if (slot != flashSlot) return false;
        flashSlot = -1;
        return Clock.UnscaledTime < flashUntil;
    }
}
