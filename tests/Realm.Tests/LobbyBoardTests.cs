/*
 * Sends party board requests as bar-separated fields and reads back the last list heard, where
 * BoardFor asks afresh on each call, so an assertion sees the board as it stands at that moment.
 */
namespace Tests;

public class LobbyBoardTests : RealmTest
{
    static void Send(Companion player, string verb, string data) => player.Ask("sv.QEL_DUNGEON", new() { ["verb"] = verb, ["data"] = data });

    static Properties BoardFor(Companion reader)
    {
        Send(reader, "lfglist", "vuded|1");
        return reader.Last("qelDungeon.lfg")!;
    }

    [Fact]
    public void A_room_shows_the_seats_that_are_free_and_is_not_a_members_to_open()
    {
        Send(Ann, "lfg", "vuded|1|LEAD|1|2|Come|0");
        Send(Ben, "ask", $"{Ann.Id}");
        Pass(5);
        // Ben's ask has taken one of the two seats offered, leaving 1, and his own listing opens
        // no room.
        Send(Ben, "lfg", "vuded|1|LEAD|1|7||0");
        Assert.Equal((1, "Ann", 1, ""), (BoardFor(Ben)["n"], BoardFor(Ben)["e0_name"], BoardFor(Ben)["e0_seats"], BoardFor(Ben)["mine"]));
        Send(Ann, "lfg", "zivu|0|LEAD|0|0||0");
        Assert.Equal((0, "vuded", 1), (BoardFor(Ben)["n"], BoardFor(Ben)["key"], BoardFor(Ben)["tier"]));
    }

    [Fact]
    public void Nobody_outside_its_band_reaches_a_rooms_leader()
    {
        World.Try(Ann, "level 40");
        Send(Ann, "lfg", "vuded|1|LEAD|1|7||10");
        Send(Ben, "ask", $"{Ann.Id}");
        Assert.Null(Ann.Last("qelDungeon.ask"));
    }
}
