/*
 * Keeps the members' windows in step with their party. Show sends each online member the full list
 * after a change to the band, and ShowChanges sends the others one member's frame when a shown
 * value of his changes. Both build their rows with Frame, so the keys agree. Show reads the band
 * as it stands, so change the band first and call it afterwards.
 */
namespace Realm;

// What the members know of one another, however far apart they are.
public sealed partial class Party
{
    const string Update = "sv.GROUP_UPDATE";

    static readonly string[] stats = ["health", "health-max", "mana", "mana-max"];

    void Show(Band band)
    {
        var all = new Properties { ["groupLeaderOid"] = new Oid(band.Leader.Id) };
        (all["roll"], all["dice"], all["grade"]) = band.Loot;
        // The name is added only here, so a later single frame is matched by its memberOid.
        foreach (var (place, member) in band.Members.Index()) all[$"member{place}"] = new Properties(Frame(member)) { ["name"] = member.Name };
        foreach (var member in Online(band))
        {
            member.Tell(Update, all);
            Badge(member, $"{band.Leader.Id}");
        }
    }

    static void ShowAlone(Player player)
    {
        player.Tell(Update, []);
        Badge(player, "");
    }

    /// <summary>Marks a player with his party, so that others see who is in one, and with whom.</summary>
    static void Badge(Player player, string party)
    {
        if (player.Properties.Find<string>("groupOid") != party) player.Set("groupOid", party);
    }

    [On]
    void ShowChanges(Changed change)
    {
        var member = change.Player;
        // A change that holds only "groupOid", which Badge sets, stops here.
        if (BandOf(member) is not { } band || !change.Values.Keys.Any(key => key is "level" or "effects" || stats.Contains(key))) return;
        var frame = Frame(member);
        foreach (var other in Online(band).Where(other => other != member)) other.Tell("sv.GROUP_PROPERTY_UPDATE", frame);
    }

    Properties Frame(Character member)
    {
        // An absent member still gets a frame: status 0, no effects and zero for each stat, with
        // the level from his character.
        var player = World.FindPlayer(member.Id);
        var frame = new Properties
        {
            ["memberOid"] = new Oid(member.Id), ["status"] = player is null ? 0 : 1, ["level"] = member.Level, ["statCount"] = stats.Length,
        };
        frame["effects"] = player is null ? [] : World.Get<Effects>().EntriesOf(player);
        foreach (var (place, stat) in stats.Index())
            (frame[$"stat{place}"], frame[$"stat{place}Value"]) = (stat, player?.Properties.Find<int>(stat) ?? 0);
        return frame;
    }
}
