using Selvane;

namespace Qel;

/// <summary>
/// The facts about the party for every piece of its UI. The group's list holds the other members only: a player alone has none, and leads
/// nobody.
/// </summary>
public static class QelPartyCore
{
    public const int PartyCap = 8;

    public static bool IsPlayer(SelvaneObjectNode? node) => node is not null && QelPk.BearsPlayerMark(node);

    /// <summary>The other players who can be seen that near; a stall is none.</summary>
    public static IEnumerable<SelvaneObjectNode> PlayersAround(SelvaneObjectNode me, float metres) =>
        ClientAPI.WorldManager?.GetMobNodes().Where(node => node != me && IsPlayer(node) && !node.CheckBooleanProperty("playerShop")
            && Vector3.Distance(node.Position, me.Position) <= metres) ?? [];

    public static int ReadInt(SelvaneObjectNode? node, string property, int fallback) =>
        node?.Properties.GetValueOrDefault(property).ToInt(fallback) ?? fallback;

    /// <summary>0 for what is missing or no number.</summary>
    public static int PropInt(GroupMember member, string key) =>
        member.properties.GetValueOrDefault(key).Is(out float single) ? (int)MathF.Round(single) : W.I(member.properties, key);

    public static int SizeOf(SelvaneGroup? group) => group?.Size ?? 0;

    public static bool IsLeader(SelvaneGroup? group) => group?.LeaderOid?.ToLong() == QelSafeClient.PlayerOid;

    /// <summary>How much of a stat a member has left.</summary>
    public static float ShareOf(GroupMember member, string stat) =>
        PropInt(member, $"{stat}-max") is >= 1 and var whole ? Maths.Clamp01((float)PropInt(member, stat) / whole) : 0;

    /// <param name="roll">Who gets the loot: 0 anybody, 1 each in turn, 2 the leader.</param>
    public static void SetLoot(int roll, bool dice, int grade) =>
        SelvaneGroup.Instance?.SetLootGroup(ffa: roll < 1, rr: roll == 1, leader: roll > 1, norm: !dice, dice, grade);

    /// <summary>"-" when it is the player who leads, or nobody.</summary>
    public static string LeaderName(SelvaneGroup? group) => group?.Members.FirstOrDefault(member => member.oid == group.LeaderOid)?.name ?? "-";

    /// <summary>In metres from the player; -1 for somebody out of sight.</summary>
    public static float Distance(long oid) => QelSafeClient.Player is { } player && ClientAPI.GetObjectNode(oid) is { } other
        ? (other.Position - player.Position).Length
        : -1;

    public static string RidezLabel(int level) => QelLevel.IsRidez(level) ? $"A·{QelLevel.Ridez(level)}" : $"{level}";

    /// <summary>The words for a level; none for one that is not known.</summary>
    public static string LevelText(int level) => level >= 1 ? QelLevel.Text(level) : "";

    public static void Toast(string text) => SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, text);
}
