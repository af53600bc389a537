/*
 * Checks who sees, hears and follows whom when players are spread over several instances, and
 * where each of them stands after a restart. The world is changed through World.Do and World.Try,
 * and what a player was sent is read back from Heard, which ForgetHeard empties so that only later
 * messages count. After Close the tests go on through the inherited members Ann, Ben and World,
 * not through locals taken before it. Companions act and answer only as Pass lets time go by, so
 * its seconds are part of what is asserted.
 */
namespace Tests;

public class InstanceTests : RealmTest
{
    sealed class Hosts(World world) : Feature(world)
    {
        [Request("test.INVITE")]
        void Invite(Player player, Properties values) =>
            World.FindPlayer(values.Need<string>("whom"))!.Tell("test.invited", new() { ["by"] = player.Name }, about: player.Id);

        /// <summary>
        /// Speaks the name of the companion's Answers value, so "Yes" or "No" in the chat shows
        /// which order it was following.
        /// </summary>
        [Manner("test.invited")]
        static void Answer(Companion companion) => companion.Speak($"{companion.Answers}");
    }

    /// <summary>
    /// The id and the name both lead here, as "go 77" and "go moor" do below. The Gate at (5, 0, 5)
    /// is where those arrive who cannot have their old place back.
    /// </summary>
    public InstanceTests() => AddFile("maps/Moor", """{ "id": 77, "places": { "Gate": [5, 0, 5], "Stone": [50, 0, 9] } }""");

    Instance Moor => World.PublicInstance("Moor")!;

    /// <summary>
    /// Opens a further instance of the home map and moves the player there within one Do, so the
    /// instance returned is the one just entered.
    /// </summary>
    Instance EnterCopy(Companion who) => World.Do(world =>
    {
        world.TakeTo(who, world.Open(world.Home.Map));
        return who.Instance;
    });

    [Fact]
    public void Two_players_in_two_instances_neither_see_nor_hear_each_other()
    {
        var (ann, ben) = (Ann, Ben);
        var copy = EnterCopy(ben);
        Assert.Equal(ben.Id, ann.Heard.Single(heard => heard.Type == MessageType.FreeObject).About);
        Assert.Equal(ann.Id, ben.Heard.Single(heard => heard.Type == MessageType.FreeObject).About);
        ann.ForgetHeard();

        // Speech, a spawn, a changed property and an effect each have their own way to the
        // neighbours, and each must stop at the border of the copy.
        ben.Speak("Anybody?");
        World.Spawn("Mire", copy);
        World.Do(_ => ben.Set("mood", 3));
        World.Do(_ => ben.Show("Blessing", 1));
        Assert.Empty(ann.Heard);
        Assert.False(ann.IsNear(ben, 100));

        World.Do(world => world.TakeTo(ben, world.Home));
        ben.Speak("Back.");
        Assert.Equal(["Ben", "Back."], ann.Heard.Select(heard => heard.Text).Where(text => text.Length > 0));
        // The Mire spawned in the copy does not keep it open: it ends when its last player goes.
        Assert.True(copy.HasEnded);
        Assert.DoesNotContain(copy, World.Instances);
    }

    [Fact]
    public void Who_has_left_is_taken_nowhere_and_seen_by_nobody()
    {
        var (ann, ben) = (Ann, Ben);
        ben.Leave();
        ann.ForgetHeard();
        World.Do(world =>
        {
            ben.Set("mood", 3);
            ben.Show("Blessing", 1);
            world.TakeTo(ben, Moor);
        });
        Assert.Empty(ann.Heard);
        Assert.Empty(Moor.Players);
    }

    [Fact]
    public void Map_and_place_survive_a_restart_and_who_left_in_a_private_copy_returns_to_the_gate()
    {
        World.Try(Ann, "go moor stone");
        Ann.StepTo(new(51, 1, 8));
        World.Try(Ben, "go 77 Stone");
        EnterCopy(Ben);
        Close();
        Assert.Equal((Moor, new(51, 1, 8)), (Ann.Instance, Ann.Place));
        // The copy was of the home map, yet Ben returns to Moor, the last public map he was on,
        // and to its gate instead of the Stone he left from.
        Assert.Equal((Moor, new(5, 0, 5)), (Ben.Instance, Ben.Place));

        Close();
        File.Delete(Path.Combine(Options.Maps, "Moor.json"));
        Assert.Equal((World.Home, World.Home.Gate), (Ann.Instance, Ann.Place));
    }

    [Fact]
    public void A_companion_follows_over_maps_and_goes_home_when_its_leader_leaves()
    {
        World.Try(Ann, "as " + Ben.Name + " follow");
        Ann.StepTo(new(0, 0, 20));
        Pass(1);
        // Ann is 20 away. Being only 4 to 7 along after one second shows that he walks and does
        // not jump; four seconds later he stands still beside her.
        Assert.InRange(Ben.Place.Z, 4, 7);
        Pass(4);
        Assert.Equal((true, default), (Ben.IsNear(Ann, 3), Ben.Heading));

        var copy = EnterCopy(Ann);
        Pass(0.2);
        Assert.Same(copy, Ben.Instance);
        Ann.Leave();
        Pass(0.2);
        Assert.Equal((World.Home, true), (Ben.Instance, copy.HasEnded));
    }

    [Theory]
    [InlineData("accept", "Yes")]
    [InlineData("refuse", "No")]
    [InlineData("wait", null)]
    public void A_companion_answers_after_two_seconds_as_it_was_told(string verb, string? answer)
    {
        // Fetched only for its effect: the realm now has the feature whose handlers the request
        // below goes through.
        World.Get<Hosts>();
        World.Try(Ann, $"as {Ben.Name} {verb}");
        Ann.Ask("test.INVITE", new() { ["whom"] = "Ben" });
        Assert.Equal(Ann.Id, Ben.Heard[^1].About);
        Pass(1.9);
        Assert.Empty(Lines(Ann));
        Pass(0.2);
        Assert.Equal(answer, Lines(Ann).SingleOrDefault());
    }

    [Fact]
    public void The_inhabited_realm_has_its_people_and_gives_its_gifts_once()
    {
        Assert.Empty(World.Home.Things);
        Assert.Equal(0, Ledger.Count(Ann, "Verida"));
        Assert.Equal("Qel_MainWorld", (Options with { Inhabited = true }).Scene);
        Options = Options with { Inhabited = true, Scene = "Yard" };
        // Each round restarts the realm and finds 2500 again, so the second start has added
        // nothing to the first gift.
        for (var start = 0; start < 2; start++)
        {
            Close();
            Assert.Equal(2500, Ledger.Count(Ann, "Verida"));
            Pass(300);
        }
        var seen = Ann.Heard.Where(heard => heard.Type == MessageType.NewObject).Select(heard => heard.Text).ToArray();
        Assert.Contains("Maive", seen);
        Assert.Contains("Ana", seen);
        Assert.DoesNotContain("Ilo", seen);
        Assert.Equal(Answers.No, ((Companion)World.FindPlayer("Ilo")!).Answers);
        Assert.Null(World.FindPlayer("Jaya"));
        Assert.Equal(LoginStatus.InvalidPassword,
            Realm.Accounts.Login(Realm.Accounts.OwnerOf(Realm.Accounts.FindCharacter("Jaya")!).Name, "", out _));
    }
}
