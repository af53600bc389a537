/*
 * Lets players wait for an arena and starts their match when a set time is over. A request to join
 * leads to Enqueue, which checks the whole team, adds one entry to the shared queue and sets a
 * timer; if the entry is still queued when that fires, Begin takes the team over. Dequeue edits
 * the waiting teams themselves, so a party can shrink before its match. After such changes
 * TellQueues sends a player the queues and the list of arenas anew.
 */
namespace Realm;

/// <summary>The arenas and their queues. Who waits in one is soon called to the ring, against fighters whom the realm plays.</summary>
[Feature]
public sealed partial class Arenas(World world) : Feature(world)
{
    const int Deathmatch = 1;

    /// <summary>
    /// Team is the very list that the timer in Enqueue reads, so whoever leaves meanwhile is not
    /// called to the ring.
    /// </summary>
    sealed record Entry(Definition Arena, List<Player> Team);

    readonly List<Entry> queue = [];

    Definition[] All => Data.Parts("arenas");

    [Request("arena.getList"), Request("arena.getTypes")]
    void List(Player player)
    {
        var list = new Properties { ["numArena"] = All.Length };
        foreach (var (n, arena) in All.Index())
        {
            var row = new Properties
            {
                ["Name"] = arena.Name, ["Desc"] = arena.Text("text"), ["Temp"] = arena.Id, ["Type"] = Deathmatch,
                ["Lenght"] = arena.Int("minutes"),
                ["Level"] = arena.Int("lowest level", 1), ["MaxLevel"] = arena.Int("highest level", Combat.LastLevel),
                ["StartHour"] = arena.Int("opens"), ["StartMin"] = 0, ["EndHour"] = arena.Int("shuts"), ["EndMin"] = 0,
                ["NumTeams"] = 2, ["Queued"] = QueuesOf(player).Contains(arena.Id),
            };
            // The arena's place in the list ends each key: "Level" of the second arena becomes
            // "arenaLevel1".
            foreach (var (key, value) in row) list[$"arena{key}{n}"] = value;
            list[$"arenaTeamSize{n}_0"] = list[$"arenaTeamSize{n}_1"] = arena.Int("team");
        }
        player.Tell("Arena_List", list);
    }

    /// <summary>The chat's "/arena" names none, and gets the first.</summary>
    [Request("arena.joinQueue")]
    void Join(Player player, Properties request) => Enqueue(request.ContainsKey("arenaTemp") ? Asked(request) : All[0], [player]);

    [Request("arena.groupJoinQueue")]
    void JoinWithParty(Player player, Properties request)
    {
        var party = World.Get<Party>();
        if (!party.Leads(player)) throw new Denial("Only the leader of a party can do that.");
        Enqueue(Asked(request), [.. party.With(player)]);
    }

    void Enqueue(Definition arena, List<Player> team)
    {
        if (!IsOpen(arena)) throw new Denial($"{arena.Name} is shut at this hour.");
        if (team.Count > arena.Int("team")) throw new Denial($"Your party is too large for {arena.Name}.");
        // All members pass before the entry is added, so one who is refused keeps the whole team
        // out and the queue as it was.
        foreach (var player in team)
        {
            if (player.Level < arena.Int("lowest level", 1) || player.Level > arena.Int("highest level", Combat.LastLevel))
                throw new Denial($"{arena.Name} does not admit the level of {player.Name}.");
            if (Karma.IsLocked(player)) throw new Denial($"The karma of {player.Name} forbids every fight.");
            if (MatchOf(player) is not null || QueuesOf(player).Contains(arena.Id)) throw new Denial($"{player.Name} has joined already.");
        }
        var entry = new Entry(arena, team);
        queue.Add(entry);
        // TellQueues reads the queue, so the entry has to be in it by now.
        team.ForEach(TellQueues);
        World.After(Data.Float("seconds in the queue"), () =>
        {
            // Remove finds nothing when the last of the team has left, and then no match begins.
            if (queue.Remove(entry)) Begin(arena, [.. team]);
        });
    }

    [Request("arena.leaveQueue")]
    void LeaveQueue(Player player, Properties request) => Dequeue(player, Asked(request).Id);

    /// <param name="arena">Null for all.</param>
    void Dequeue(Player player, int? arena = null)
    {
        // Only the teams change in this loop. Emptied entries go afterwards, as a list cannot lose
        // elements while it is enumerated.
        foreach (var entry in queue.Where(entry => entry.Arena.Id == (arena ?? entry.Arena.Id))) entry.Team.Remove(player);
        queue.RemoveAll(entry => entry.Team.Count == 0);
        TellQueues(player);
    }

    void TellQueues(Player player)
    {
        var ids = QueuesOf(player);
        var queued = new Properties { ["numArenasQueued"] = ids.Length };
        foreach (var (n, id) in ids.Index()) queued[$"arenaTemp{n}"] = id;
        player.Tell("Arena_Queued", queued);
        // The list marks the arenas where the player waits, so it is out of date whenever the
        // queues change.
        List(player);
    }

    int[] QueuesOf(Player player) => [.. queue.Where(entry => entry.Team.Contains(player)).Select(entry => entry.Arena.Id)];

    Definition Asked(Properties request) =>
        Array.Find(All, arena => arena.Id == request.Need<int>("arenaTemp")) ?? throw new Denial("There is no such arena.");

    /// <summary>Whether an arena is open, by the world's time. The hours may span midnight.</summary>
    bool IsOpen(Definition arena)
    {
        var opens = arena.Int("opens");
        var shuts = arena.Int("shuts");
        var hour = World.Get<Climate>().Time.Hour;
        // From 20 to 4, the hours 23 and 3 are open and 12 is not. Equal hours mean open all day.
        return opens < shuts ? hour >= opens && hour < shuts : hour >= opens || hour < shuts;
    }

    /// <summary>
    /// Passes over the queue, the hours and the levels. Begin itself takes the player out of any
    /// queue.
    /// </summary>
    [Practice("arena")]
    void BeginAtOnce(Player player)
    {
        if (MatchOf(player) is not null) throw new Refusal("You are in a match.");
        Begin(All[0], [player]);
    }
}
