/*
 * Checks the creature spawns that are placed, edited and deleted through client messages. Ask
 * requests a spawn of a named creature and returns the id of its marker, which the later edit,
 * data and delete requests carry. Standing then looks in Ann's instance for the creature itself,
 * so the tests judge by what stands there and not only by the replies. Ann must be made a
 * developer before a spawn request is accepted.
 */
namespace Tests;

public class SpawnTests : RealmTest
{
    static readonly Place here = new(3, 0, -4);

    /// <summary>
    /// Gives the first creature of that name, or null when none is left, so a comparison with one
    /// certain creature needs it to be the only one of its name.
    /// </summary>
    Creature? Standing(string name) => Ann.Instance.Things.OfType<Creature>().FirstOrDefault(creature => creature.Name == name);

    int Ask(string name, Properties? more = null)
    {
        var template = World.Book["creatures"].First(creature => creature.Name == name).Id;
        // The three keys are set after those of more, so they win over equal keys there.
        Ann.Ask("mob.CREATE_MOB_SPAWN", new(more ?? []) { ["loc"] = here, ["orient"] = Turn.None, ["mobTemplate"] = template });
        // Gives -1 when no marker has been announced, as after a refused request.
        return Ann.Last("spawn_marker_added")?["markerID"] as int? ?? -1;
    }

    [Fact]
    public void Only_administrators_and_developers_change_the_spawns()
    {
        Ask("Mire");
        Assert.Equal(["That is for those who run the world."], Lines(Ann));
        World.Try(Ann, "developer");
        Ask("Mire");
        Assert.Equal(here, Standing("Mire")!.Place);
        // Being a developer is reported apart from being an administrator: Ann has the one and not
        // the other.
        Ann.Ask("sv.REQUEST_DEVELOPER_ACCESS", []);
        Assert.Equal((false, true), (Ann.Last("world_developer_response")!["isAdmin"], Ann.Last("world_developer_response")!["isDeveloper"]));
    }

    [Fact]
    public void A_spawn_sends_another_when_its_creature_has_fallen_until_it_is_deleted()
    {
        World.Try(Ann, "developer");
        // Despawning after 5 seconds and respawning after 10 makes 15 even if one waits for the
        // other, so the 16 seconds below are enough.
        var id = Ask("Mire", new() { ["respawnTime"] = 10, ["respawnTimeMax"] = 10, ["despawnTime"] = 5 });
        var first = Standing("Mire")!;
        World.Do(world => world.Get<Combat>().Hurt(Ann, first, 100_000));
        Pass(16);
        // A missing creature would also differ from the first, hence the second check that
        // somebody stands there.
        Assert.NotEqual(first, Standing("Mire"));
        Assert.NotNull(Standing("Mire"));
        // Deleting the marker also takes away the creature that stands there, not just its
        // successors.
        Ann.Ask("sv.DELETE_SPAWN_MARKER", new() { ["markerID"] = id });
        Assert.Null(Standing("Mire"));
    }

    [Fact]
    public void What_an_editor_leaves_out_stays_and_a_drawn_walk_gets_a_name()
    {
        World.Try(Ann, "developer");
        // Lists are sent as a count and numbered keys: otherActionsCount 1 goes with otherAction0,
        // and patrolPointsCount 1 with patrolPoint0x, y and z.
        var id = Ask("Mire", new()
        {
            ["respawnTimeMax"] = 600, ["otherActionsCount"] = 1, ["otherAction0"] = "Bank", ["patrolPointsCount"] = 1, ["patrolPointName"] = "Round",
            ["patrolPoint0x"] = 1f, ["patrolPoint0y"] = 0f, ["patrolPoint0z"] = 2f,
        });
        // Only the place is sent. The 600 seconds and the action must survive, and the creature
        // must still be a bank teller afterwards.
        Ann.Ask("sv.EDIT_SPAWN_MARKER", new() { ["markerID"] = id, ["loc"] = here });
        Ann.Ask("sv.REQUEST_SPAWN_DATA", new() { ["markerID"] = id });
        var data = Ann.Last("spawn_data")!;
        Assert.Equal((600, "Bank"), (data["respawnTimeMax"], Assert.Single((List<object?>)data["otherActions"]!)));
        Ann.Ask("mob.GET_TEMPLATES", new() { ["type"] = "patrol" });
        Assert.Equal("Round", Ann.Last("patrolPoints")!["patrol_0Title"]);
        Assert.True(Standing("Mire")!.Properties.Find<bool>("bankteller"));
    }

    /// <summary>
    /// The map's lion stays at level 16 when it is saved as a lion; saved as a Stonewarden it gets
    /// level 10 instead.
    /// </summary>
    [Theory]
    [InlineData("Temple lion", 16), InlineData("Stonewarden", 10)]
    public void One_that_is_saved_keeps_the_level_of_the_map_while_its_kind_is_the_maps(string kind, int level)
    {
        World.Try(Ann, "developer");
        World.Do(world =>
        {
            // Ann has to arrive first, because the next line spawns into whatever instance she is
            // in by then.
            world.TakeTo(Ann, world.PublicInstance("Qel_Vedid")!);
            world.Get<Inhabitants>().Spawn("Temple lion", Ann.Instance);
        });
        Ann.Ask("sv.VIEW_MARKERS", []);
        var marker = Ann.Last("add_visible_spawn_marker")!["markerID_0"];
        Ann.Ask("sv.EDIT_SPAWN_MARKER", new()
        {
            ["markerID"] = marker, ["loc"] = here, ["mobTemplate"] = World.Book["creatures"].First(creature => creature.Name == kind).Id,
        });
        var saved = Standing(kind)!;
        Assert.Equal((here, level), (saved.Place, saved.Properties["level"]));
    }

    [Fact]
    public void One_that_the_map_lists_does_not_come_back_once_it_is_deleted()
    {
        World.Try(Ann, "developer");
        var mire = World.Spawn("Mire");
        Ann.Ask("sv.VIEW_MARKERS", []);
        var markers = Ann.Last("add_visible_spawn_marker")!;
        World.Do(world => world.Get<Combat>().Hurt(Ann, mire, 100_000));
        // The spawn is deleted while its creature is already dead, so a return that was due must
        // be dropped too; the ten minutes below give it time to show.
        Ann.Ask("sv.DELETE_SPAWN_MARKER", new() { ["markerID"] = markers["markerID_0"] });
        Pass(600);
        Assert.Null(Standing("Mire"));
    }

    [Fact]
    public void A_creature_rests_on_its_way_as_long_as_the_walk_says_and_holds_what_it_was_given()
    {
        World.Try(Ann, "developer");
        var item = World.Book["items"].First(item => item.Name == "Small Amrita");
        var walk = new Properties { ["pickupItem"] = item.Id, ["isChest"] = true, ["patrolPointsCount"] = 2 };
        // Both stops keep the z of the starting place, so the creature walks from x 3 to 4 and on
        // to 5. With 60 seconds of rest at each, it is still at 4 after 30 seconds and at 5 after
        // 90.
        foreach (var (stop, x) in (ReadOnlySpan<(int, float)>)[(0, 4), (1, 5)])
            walk.AddRow($"patrolPoint{stop}", new() { ["x"] = x, ["y"] = 0f, ["z"] = -4f, ["linger"] = 60 });
        Ask("Mire", walk);
        var mire = Standing("Mire")!;
        Pass(30);
        Assert.Equal(new(4, 0, -4), mire.Place);
        Pass(60);
        Assert.Equal(new(5, 0, -4), mire.Place);

        var held = Ledger.Count(Ann, item.Name);
        // The first opening hands over the one item and the second finds nothing, so the count
        // rises by one and not by two.
        for (var opening = 0; opening < 2; opening++) Ann.Ask("sv.OBJECT_ACTIVATED", new() { ["object"] = mire.Id });
        Assert.Equal(held + 1, Ledger.Count(Ann, item.Name));
        Assert.Contains("There is nothing in it.", Lines(Ann));
    }
}
