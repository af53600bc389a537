/*
 * Turns the server's arena messages into state kept per character, and announces an event after
 * most changes so that listeners read the properties again. Arena_List replaces the offers, while
 * arena_setup replaces the teams and marks the match as begun. The two stat messages then alter
 * those teams in place, finding them through TeamOf, so they depend on a setup that came before.
 * The end of a match only clears the flag.
 */
namespace Selvane;

/// <summary>The arenas on offer, and the board of the match that the player is in. The windows ask and queue by themselves.</summary>
[Service]
public sealed class Arena : SoleService<Arena>
{
    sealed class Sands
    {
        public List<ArenaEntry> arenaEntries = [];
        /// <summary>
        /// Starts at 0, so the first arena counts as selected until another is chosen. A new list
        /// leaves it as it is.
        /// </summary>
        public int arenaSelectedIndex;
        public List<ArenaTeamEntry> activeArenaTeams = [];
        public bool in_arena;
    }

    readonly PerCharacter<Sands> sands = new();

    public IReadOnlyList<ArenaEntry> ArenaEntries => sands.Value.arenaEntries;
    /// <summary>By their numbers. They stay after the match, until the next one.</summary>
    public IReadOnlyList<ArenaTeamEntry> ArenaTeamEntries => sands.Value.activeArenaTeams;
    public bool InArena => sands.Value.in_arena;

    /// <param name="pos">A place among the <see cref="ArenaEntries"/>; -1 for none.</param>
    public void ArenaEntrySelected(int pos)
    {
        sands.Value.arenaSelectedIndex = pos;
        Announce(EVENTS.ARENA_LIST_UPDATE);
    }

    /// <summary>
    /// Null for -1 and for a place beyond the end, as after a shorter list has come.
    /// </summary>
    public ArenaEntry? GetSelectedArenaEntry() => ArenaEntries.ElementAtOrDefault(sands.Value.arenaSelectedIndex);

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply("Arena_List", _HandleArenaList);
        wiring.Reply("Arena_stat_update", _HandleArenaStatUpdate);
        wiring.Reply("Arena_teamstat_update", _HandleArenaTeamStatUpdate);
        wiring.Reply("arena_setup", _HandleArenaSetup);
        wiring.Reply("arena_end", HandleArenaEndMessage);
    }

    void _HandleArenaList(ReplyReader reply) => BrokenReply.Survives("Arena._HandleArenaList Exeption ", () =>
    {
        // The list is complete before it is assigned, so a row that cannot be read leaves the old
        // one in place, unannounced.
        sands.Value.arenaEntries = [.. reply.NeedRows("numArena").Select(row => ArenaEntry.Read(reply, row))];
        Announce(EVENTS.ARENA_LIST_UPDATE);
    });

    /// <summary>The match has begun also when its teams cannot be read.</summary>
    void _HandleArenaSetup(ReplyReader reply) => BrokenReply.Survives("Arena._HandleArenaSetup Exeption ", () =>
    {
        sands.Value.in_arena = true;
        // Emptied first, so that teams of the last match do not remain if reading the new ones
        // throws.
        sands.Value.activeArenaTeams = [];
        sands.Value.activeArenaTeams = [.. reply.NeedRows("numTeams").Select(team => ArenaTeamEntry.Read(reply, team))];
        Announce(EVENTS.ARENA_SCORE_SETUP);
    });

    void _HandleArenaStatUpdate(ReplyReader reply) => BrokenReply.Survives("Arena._HandleArenaStatUpdate Exeption ", () =>
    {
        var stat = reply.Need<string>("stat");
        var who = reply.Need<OID>("player");
        var value = reply.Need<int>("score");
        // A player who is not in that team changes nothing, yet the update is still announced.
        foreach (var line in TeamOf(reply).players.Where(line => line.playerOid == who)) line.Set(stat, value);
        Announce(EVENTS.ARENA_SCORE_UPDATE);
    });

    void _HandleArenaTeamStatUpdate(ReplyReader reply)
    {
        TeamOf(reply).score = reply.Need<int>("score");
        Announce(EVENTS.ARENA_SCORE_UPDATE);
    }

    void HandleArenaEndMessage(ReplyReader reply) => sands.Value.in_arena = false;

    /// <summary>
    /// The number is a place counted from 0: with two teams, 0 and 1 are found and 2 throws, as any
    /// number does before the first setup.
    /// </summary>
    ArenaTeamEntry TeamOf(ReplyReader reply) =>
        ArenaTeamEntries.ElementAtOrDefault(reply.Need<int>("team")) ?? throw new InvalidDataException("\"team\" names no team of the match.");
}
