namespace Realm;

// What the members know of one another, however far apart they are.
public sealed partial class Party
{
    const string Update = "sv.GROUP_UPDATE";

    static readonly string[] stats = ["health", "health-max", "mana", "mana-max"];

    /// <summary>What the others were last told of a member.</summary>
    readonly Dictionary<Player, (int, int, int, int, int)> shown = [];

    void Show(Band band)
    {
        var all = new Properties { ["groupLeaderOid"] = new Oid(band.Leader.Id) };
        (all["roll"], all["dice"], all["grade"]) = band.Loot;
        foreach (var (place, member) in band.Members.Index()) all[$"member{place}"] = new Properties(Frame(member)) { ["name"] = member.Name };
        foreach (var member in Online(band))
        {
            shown[member] = Condition(member);
            member.Tell(Update, all);
        }
    }

    [On]
    void ShowChanges(Tick tick)
    {
        foreach (var band in bands)
        {
            var online = Online(band);
            foreach (var member in online)
            {
                if (shown.GetValueOrDefault(member) == Condition(member)) continue;
                shown[member] = Condition(member);
                foreach (var other in online.Where(other => other != member)) other.Tell("sv.GROUP_PROPERTY_UPDATE", Frame(member));
            }
        }
    }

    static (int, int, int, int, int) Condition(Player member)
    {
        int Stat(int place) => member.Properties.Find<int>(stats[place]);
        return (member.Level, Stat(0), Stat(1), Stat(2), Stat(3));
    }

    Properties Frame(Character member)
    {
        var player = World.FindPlayer(member.Id);
        var frame = new Properties
        {
            ["memberOid"] = new Oid(member.Id), ["status"] = player is null ? 0 : 1, ["level"] = member.Level, ["statCount"] = stats.Length,
        };
        foreach (var (place, stat) in stats.Index())
            (frame[$"stat{place}"], frame[$"stat{place}Value"]) = (stat, player?.Properties.Find<int>(stat) ?? 0);
        return frame;
    }
}
