using Selvane;

namespace Qel;

/// <summary>
/// Marks a scene's object as a place where players fight each other, but never those of their own group. It has no bounds yet: whoever is in
/// the scene is within. No played scene has it.
/// </summary>
public sealed class GuildPvPRegion : Component
{
    const double LooksEvery = 0.5;

    double next;

    /// <summary>Whether the fight is on for the player.</summary>
    public bool isInGuildPvpRegion { get; private set; }

    public static bool CanAttackPlayer(OID attackerOid, OID targetOid)
    {
        if (!IsPlayerInSameGroup(attackerOid, targetOid)) return true;
        Log.Info("Target is in the same group. Cannot attack.");
        return false;
    }

    /// <summary>The player's own group never lists the player, so one of the two has to be another member.</summary>
    public static bool IsPlayerInSameGroup(OID player1Oid, OID player2Oid) =>
        GroupMemberTracker.IsGroupMember(player1Oid.ToLong()) || GroupMemberTracker.IsGroupMember(player2Oid.ToLong());

    public static bool IsPlayerInRegion() => true;

    public void EnablePvP() => Switch(true, "Enabled");
    public void DisablePvP() => Switch(false, "Disabled");

    protected override void OnStarted() => next = Clock.Time + LooksEvery;

    protected override void OnFrame()
    {
        if (Clock.Time < next) return;
        next = Clock.Time + LooksEvery;
        if (IsPlayerInRegion() == isInGuildPvpRegion) return;
        if (isInGuildPvpRegion) DisablePvP();
        else EnablePvP();
    }

    void Switch(bool isOn, string word)
    {
        isInGuildPvpRegion = isOn;
        Log.Info($"PvP {word} for this region.");
    }
}
