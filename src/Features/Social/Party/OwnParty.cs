using Selvane;

namespace Qel;

/// <summary>The player's own place in a party.</summary>
static class OwnParty
{
    public static SelvaneGroup? Group => SelvaneGroup.Instance;

    /// <summary>The others; 0 for a player who walks alone.</summary>
    public static int PartySize => QelPartyCore.SizeOf(Group);

    public static bool Leads => QelPartyCore.IsLeader(Group);

    /// <summary>Whether the player may call others: also one who walks alone may.</summary>
    public static bool CanLead => PartySize == 0 || Leads;

    public static int MyLevel => QelSafeClient.Stat(QelSafeClient.Player, "level");
}
