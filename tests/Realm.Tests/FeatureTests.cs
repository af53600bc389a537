/*
 * Checks how features are found, made and called: requests, commands, routes, item uses, NPC
 * replies and notices all reach methods marked with attributes. Small features nested in the class
 * serve as subjects, most of them answering with a line that the test reads back. A feature takes
 * part only after `World.Get` has made it, so tests ask for it before they send anything. Faults
 * in a handler are noted by the realm and read through `Refused`, while faults in how features are
 * put together throw at `World.Get`.
 */
using System.Net;

namespace Tests;

public class FeatureTests : RealmTest
{
    /// <summary>
    /// Has one handler for nearly every kind of attribute. Three share a request subtype and differ
    /// in how narrowly they match, and three throw on purpose.
    /// </summary>
    sealed class Echo(World world) : Feature(world)
    {
        [Request("test.ECHO")] static void Plain(Player player) => player.Inform("plain");
        [Request("test.ECHO", "mode")] static void ByKey(Player player) => player.Inform("key");
        [Request("test.ECHO", "mode", 2)] static void ByValue(Player player) => player.Inform("value");
        [Request("test.SECRET", Admin = 3)] static void Secret(Player player) => player.Inform("secret");
        [Request("test.NUMBER")] static void Number(Player player, Properties values) => player.Inform($"{values.Need<int>("n")}");
        [Request("test.FALL")] static void Fall() => throw new InvalidOperationException("on purpose");
        [Route("POST", "/echo/*")] static SiteAnswer Post(SiteRequest request) => SiteAnswer.Json(new[] { request.Path, request["a"], request["b"] });
        [Route("GET", "/fall")] static SiteAnswer FallOnTheSite() => throw new InvalidOperationException("on purpose");
        [Use("Test")] static void Drink(Player player, Item item) => player.Inform($"drunk of {item.Count}");
        [On] static void Stumble(Killed deed) => throw new InvalidOperationException("on purpose");

        /// <summary>
        /// The target and the text are optional: without a target the player herself is meant, and
        /// the text falls back to its default.
        /// </summary>
        [Command("/echo")]
        static void Words(Player player, Target target, int count, string who, string text = "nothing") =>
            player.Inform($"{target.Id == player.Id} {count} [{who}] [{text}]");
    }

    /// <summary>
    /// Writes down notices in the order they arrive. `Count` listens to the base type `Deed` and so
    /// also gets derived ones such as `Killed`. A deed without a subject leaves a trailing blank,
    /// which is trimmed.
    /// </summary>
    sealed class Tally(World world) : Feature(world)
    {
        public List<string> Seen { get; } = [];

        [On] void Count(Deed deed) => Seen.Add($"{deed.GetType().Name} {deed.Subject}".Trim());
        [On] void Greet(Welcomed welcomed) => Seen.Add("Welcomed");
        [On] void Enter(Entered entered) => Seen.Add("Entered");
        [On] void Leave(Left left) => Seen.Add("Left");
    }

    /// <summary>
    /// Takes exactly the key and value that `Echo.ByValue` takes, which is the clash under test.
    /// </summary>
    sealed class Rival(World world) : Feature(world)
    {
        [Request("test.ECHO", "mode", 2)] static void Again() { }
    }

    /// <summary>
    /// Asks for `Egg` in its constructor, which asks for `Hen` in turn, so neither can be finished.
    /// </summary>
    sealed class Hen : Feature
    {
        public Hen(World world) : base(world) => world.Get<Egg>();
    }

    sealed class Egg : Feature
    {
        public Egg(World world) : base(world) => world.Get<Hen>();
    }

    sealed class Oracle(World world) : Feature(world)
    {
        /// <summary>
        /// Offers nothing below level 5, so a test can see a reply both withheld and given.
        /// </summary>
        [Replies("test")]
        static IEnumerable<NpcReply> Offer(Player player, Creature npc) =>
            player.Level < 5 ? [] : [new("dialogue", "Tell me more", () => player.Inform($"{npc.Name} tells.")) { Id = 7 }];
    }

    static readonly HttpClient web = new(new SocketsHttpHandler { UseProxy = false });

    [Fact]
    public async Task A_feature_in_one_file_has_a_request_a_timer_a_practice_word_a_route_and_saved_state()
    {
        void Draw() => Ann.Ask("test.WELL", new() { ["verb"] = "draw" });
        World.Get<Well>();
        World.Try(Ann, "give Verida 100");
        Ann.ForgetHeard();
        Draw();
        // What she carries now is told as a property, which has no subtype.
        Assert.Equal(["BagInventoryUpdate", "currencies", "well.drawn"], Ann.Heard.Select(heard => heard.Subtype).Where(name => name.Length > 0));
        // The well fills after 3600 seconds: the draw at 3599 is refused, and one second later it
        // is full.
        Pass(3599);
        Draw();
        Pass(1);
        Assert.Equal(["The well is dry.", "The well has filled."], Lines(Ann));
        Draw();

        // Closing and asking for the feature again proves that the count and the dry state were
        // saved: the site tells 2, and the next draw fails. The practice word then fills the well,
        // so three draws in all cost 30 of 100 Verida.
        Close();
        World.Get<Well>();
        Assert.Equal("""{"today":2}""", await web.GetStringAsync($"{Realm.Site.Address}/well?name=Ann"));
        Draw();
        World.Try(Ann, "well");
        Draw();
        Assert.Equal(["The well is dry."], Lines(Ann));
        Assert.Equal((70, 3), (Ledger.Count(Ann, "Verida"), Ledger.Count(Ann, "Small Amrita")));
    }

    [Theory]
    [InlineData("other", 2, "plain")]
    [InlineData("mode", 1, "key")]
    [InlineData("mode", 2, "value")]
    public void The_narrowest_way_gets_a_request(string key, int value, string expected)
    {
        World.Get<Echo>();
        // The extra key "first" holds 2 as well, so a match by value alone, whatever the key,
        // would be caught.
        Ann.Ask("test.ECHO", new() { ["first"] = 2, [key] = value });
        Assert.Equal([expected], Lines(Ann));
    }

    /// <summary>
    /// The message names the features in the order in which they asked, beginning with the one the
    /// test wanted.
    /// </summary>
    [Fact]
    public void Features_that_ask_for_one_another_while_they_are_made_are_named() =>
        Assert.StartsWith("Hen, Egg ask for one another", Assert.Throws<InvalidOperationException>(World.Get<Hen>).Message);

    [Fact]
    public void A_way_that_two_features_take_is_a_fault()
    {
        World.Get<Echo>();
        Assert.StartsWith("Echo.ByValue and Rival.Again both take", Assert.Throws<InvalidOperationException>(World.Get<Rival>).Message);
    }

    /// <summary>
    /// Blanks between words are skipped, but the last text keeps its inner ones. Quotes hold a name
    /// together. A word that is no number, a number too large for an int and a missing word all
    /// give the usage line, in which the target does not appear.
    /// </summary>
    [Theory]
    [InlineData("/echo 3 Ben how are  you", "True 3 [Ben] [how are  you]")]
    [InlineData("/echo  -3  \"Old Ben\"", "True -3 [Old Ben] [nothing]")]
    [InlineData("/echo three Ben", "Write it like this: /echo COUNT WHO [TEXT]")]
    [InlineData("/echo 99999999999 Ben", "Write it like this: /echo COUNT WHO [TEXT]")]
    [InlineData("/echo 3", "Write it like this: /echo COUNT WHO [TEXT]")]
    [InlineData("/setWorldTime 2031 1 1 3 0", "Only a Game Master can do that.")]
    [InlineData("/setWeatherProfile 3", "Only a Game Master can do that.")]
    [InlineData("/try level 9", "Only a Game Master can do that.")]
    public void A_command_gets_its_words_or_is_refused_in_a_line(string line, string answer)
    {
        World.Get<Echo>();
        Ann.Command(line);
        Assert.Equal([answer], Lines(Ann));
    }

    [Fact]
    public void A_character_has_a_right_only_as_long_as_its_account_has_it()
    {
        World.Get<Echo>();
        World.Try(Ann, "admin 3");
        Ann.ForgetHeard();
        Ann.Ask("test.SECRET");
        // Lowering the account to 2 must count at once, so the right is looked up at the request
        // and not remembered from the login.
        Realm.Accounts.Change(() => Ann.Account.AdminLevel = 2);
        Ann.Ask("test.SECRET");
        Assert.Equal(["secret", "Only a Game Master can do that."], Lines(Ann));
    }

    [Theory]
    [InlineData("test.FALL", "on purpose")]
    [InlineData("test.NUMBER", "\"n\" should hold a Int32")]
    [InlineData("test.NOBODYS", "no feature answers")]
    public void A_request_that_goes_wrong_is_noted_and_costs_nothing_else(string subtype, string noted)
    {
        World.Get<Echo>();
        Ann.Ask(subtype);
        // A second, sound request shows that the failed one has not stopped the player's later
        // ones.
        Ann.Ask("test.ECHO");
        Assert.Contains(noted, Assert.Single(Refused()));
        Assert.Equal([$"The realm cannot do that: {subtype}", "plain"], Lines(Ann));
    }

    [Fact]
    public void A_listener_that_throws_keeps_the_notice_from_nobody()
    {
        // `Echo` is made before `Tally`, so that its throwing listener is there when the notice
        // goes round.
        World.Get<Echo>();
        var tally = World.Get<Tally>();
        World.Do(world => world.Raise(new Killed(Ann, "Mire")));
        Assert.Equal("Killed Mire", tally.Seen[^1]);
        Assert.StartsWith("Echo.Stumble stumbled", Assert.Single(Refused()));
    }

    [Fact]
    public void A_feature_that_comes_later_still_welcomes_a_character_and_only_once()
    {
        Ann.Leave();
        var tally = World.Get<Tally>();
        // Taking her somewhere brings her back first, hence an entry, the login and a second entry
        // for the cave. The welcome comes before them, as this feature has not met her yet.
        World.Do(world => world.TakeTo(Ann, world.Open(new("Cave"))));
        Assert.Equal(["Welcomed", "Entered", "LoggedIn", "Entered"], tally.Seen);
        // The new `Tally` starts with an empty list, but that she was welcomed has been saved, so
        // no second welcome comes.
        Close();
        tally = World.Get<Tally>();
        Ann.Leave();
        Assert.Equal(["Entered", "LoggedIn", "Left"], tally.Seen);
    }

    [Fact]
    public void Only_who_carries_an_item_can_use_it()
    {
        AddFile("features/test", """{ "items": [{ "id": 1, "name": "Brew", "kind": "Test", "stack": 5 }] }""");
        World.Get<Echo>();
        Deal(deal => deal.Give(Ann, "Brew", 2));
        var brew = Ann.Belongings.Items.Single(item => item.Template == 1);
        Ann.Use(brew);
        Ben.Use(brew);
        // What is held for a stall still belongs to Ann but is no longer carried, so its use is
        // refused as it is for Ben.
        Deal(deal => deal.Hold(Ann, "stall", brew.Id));
        Ann.Use(brew);
        Assert.Equal(["drunk of 2", "You do not carry that item."], Lines(Ann));
        Assert.Equal(["You do not carry that item."], Lines(Ben));
    }

    [Fact]
    public void People_offer_the_replies_of_their_roles_to_those_who_stand_near()
    {
        AddFile("features/test", """{ "creatures": [{ "id": 999, "name": "Sibyl", "roles": ["test"], "greeting": "Well?" }] }""");
        World.Get<Oracle>();
        var sibyl = World.Spawn("Sibyl", place: new(0, 0, 20));
        // Asked from afar she gets no list. At five units she is near enough, but below level 5
        // the reply is not on offer, even when the client names its id.
        Ann.Command("/getNpcInteractions", sibyl);
        Ann.StepTo(new(0, 0, 15));
        Ann.Command("/startInteraction 7 dialogue", sibyl);
        Assert.Equal(["You are too far away.", "Sibyl does not offer that."], Lines(Ann));

        World.Try(Ann, "level 5");
        Ann.Command("/getNpcInteractions", sibyl);
        var list = Ann.Last("npc_interactions")!;
        Assert.Equal((new Oid(sibyl.Id), 1, "Well?"), (list["npcOid"], list["numInteractions"], list["dialogue_text"]));
        // Sends back id and type just as the list told them, as a client would.
        Ann.Command($"/startInteraction {list["interactionID_0"]} {list["interactionType_0"]}", sibyl);
        Assert.Equal("Sibyl tells.", Lines(Ann)[^1]);
    }

    [Fact]
    public async Task The_site_reads_forms_survives_its_routes_and_can_be_made_to_misbehave()
    {
        World.Get<Echo>();
        // One value comes from the query and one from the form, and the route must see both in the
        // same way.
        Task<HttpResponseMessage> Post() => web.PostAsync($"{Realm.Site.Address}/echo/x?a=1", new FormUrlEncodedContent([new("b", "two words")]));
        const string Sound = """["/echo/x","1","two words"]""";
        Assert.Equal(HttpStatusCode.InternalServerError, (await web.GetAsync($"{Realm.Site.Address}/fall")).StatusCode);
        // The path exists only for POST, so a GET finds nothing. Both this and the throwing route
        // are noted, which makes two.
        Assert.Equal(HttpStatusCode.NotFound, (await web.GetAsync($"{Realm.Site.Address}/echo/x")).StatusCode);
        Assert.Equal(2, Refused().Length);
        Assert.Equal(Sound, await (await Post()).Content.ReadAsStringAsync());

        Realm.Site.Troubles.Garbled = true;
        Assert.NotEqual(Sound, await (await Post()).Content.ReadAsStringAsync());
        // The answers are still set to be garbled here, yet the failure status gets through.
        Realm.Site.Troubles.FailsWith = HttpStatusCode.ServiceUnavailable;
        Assert.Equal(HttpStatusCode.ServiceUnavailable, (await Post()).StatusCode);
    }
}
