/*
 * Follows one arena match from the list through the queue, the fight and the score board to a
 * change of character. Requests go out through NetworkAPI, and the answers are read from the Arena
 * singleton, so each step waits for the answer before checking.
 */
using Selvane;

namespace Tests.Services;

public class ArenaTests
{
    [Fact]
    public void A_queue_leads_to_a_match_whose_board_counts_and_which_does_not_outlast_the_character() => Visit.ToTheWorld(async visit =>
    {
        var arena = Arena.Instance!;
        NetworkAPI.SendRequest("arena.getList");
        await visit.Answered();
        Assert.Equal([3, 3], arena.ArenaEntries[1].teamSize);

        NetworkAPI.SendRequest("arena.joinQueue", new() { ["arenaType"] = 0, ["arenaTemp"] = arena.GetSelectedArenaEntry()!.ArenaId });
        await visit.Answered();
        Assert.True(arena.ArenaEntries[0].ArenaQueued);

        await visit.Game.Until(() => arena.InArena);
        await visit.Game.Seconds(10.5);
        await visit.Answered();
        // Single demands that the opponent is the one thing in the realm's home.
        visit.InRealm(world => world.Get<Realm.Combat>().Hurt(visit.Guest, world.Home.Things.Single(), 1000));
        await visit.Answered();
        var (mine, theirs) = (arena.ArenaTeamEntries[0], arena.ArenaTeamEntries[1]);
        Assert.Equal((1, 1, 1000, 1), (mine.score, mine.players[0].kills, mine.players[0].damageDealt, theirs.players[0].deaths));

        // The fallen fighter comes back in another body, and the target key means that one alone.
        await visit.MeetFoe(new(0, 0, 1));
        await visit.Game.Seconds(3.5);
        // A second press would move on if there were another target, so both must name the
        // opponent.
        for (var press = 0; press < 2; press++)
        {
            await visit.Game.Press(Key.E);
            Assert.Equal(theirs.players[0].playerName, ClientAPI.GetObjectNode(ClientAPI.GetTargetOid())?.Name);
        }

        // The singleton outlives the character, so its match and teams must be cleared.
        await visit.ChangeCharacter("Other");
        Assert.Equal((false, 0), (arena.InArena, arena.ArenaTeamEntries.Count));
    });
}
