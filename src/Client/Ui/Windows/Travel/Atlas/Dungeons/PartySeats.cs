using Selvane;
using static Qel.GateRules;

namespace Qel;

/// <param name="level">Below 1 when it is not known, as <paramref name="oid"/> is 0.</param>
sealed record PartySeat(string name, int level, bool me, bool leader, long oid);

/// <summary>The members of the player's party, for the lobby and its board.</summary>
static class PartySeats
{
    public const int LobbySeats = 8;

    static IReadOnlyList<GroupMember> Members => SelvaneGroup.Instance?.Members ?? [];
    static long? LeaderOid => SelvaneGroup.Instance?.LeaderOid?.ToLong();
    public static bool InAParty => Members.Count > 0;
    public static bool IAmLeader => Members.Count == 0 || LeaderOid == QelSafeClient.PlayerOid;
    public static int OpenSeats => Math.Max(0, LobbySeats - Math.Max(SelvaneGroup.Instance?.Size ?? 0, 1));

    /// <summary>The player's own comes first.</summary>
    public static IEnumerable<PartySeat> Seats()
    {
        var me = QelSafeClient.PlayerOid;
        var name = QelSafeClient.Player?.Name is { Length: > 0 } own ? own : "You";
        var mine = new PartySeat(name, PlayerLevel(), me: true, IAmLeader || LeaderOid is null, me);
        var others = from member in Members
                     let oid = member.oid.ToLong()
                     where oid != me
                     let level = member.properties.GetValueOrDefault("level").ToInt()
                     select new PartySeat(member.name, level, me: false, oid == LeaderOid, oid);
        return others.Prepend(mine);
    }

    public static string LevelText(int level) => level < 1 ? "LV ?" : QelLevel.Text(level, upper: true);

    /// <summary>The portrait of somebody in sight; of others, the first letter.</summary>
    public static void PaintFace(Element card, long oid, string name)
    {
        var portrait = PortraitManager.ForOid(oid);
        card.Need("face").Style.BackgroundImage = portrait;
        var letter = name.Length == 0 ? "?" : name.EnumerateRunes().First().ToString().ToUpperInvariant();
        card.SetPlain("initial", portrait is null ? letter : "");
    }
}
