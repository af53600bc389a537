/*
 * Plays crystal mining and brewing through the requests a client would send, and reads the last
 * reply of each kind. Ask, Start, Brew and Collect send, Said looks up one value of a reply, and
 * Try runs typed commands that grow nodes, hand out goods or skip days. Work takes simulated time:
 * Start just begins it, and Pass has to run past its end before a result is there. Replies stay
 * readable until they are forgotten, so an old error can still be seen after a later success.
 */
using System.Globalization;

namespace Tests;

public class MiningTests : RealmTest
{
    static void Ask(Companion who, string verb, Properties? more = null) => who.Ask("sv.QEL_MINE", new(more ?? []) { ["verb"] = verb });
    static void Start(Companion who, int node = 1) => Ask(who, "start", new() { ["node"] = node, ["auto"] = 0 });
    static void Brew(Companion who, string recipe, int choice = 0) =>
        who.Ask("sv.QEL_ALCH", new() { ["verb"] = "brew", ["recipe"] = recipe, ["choice"] = choice });

    static void Collect(Companion who) => who.Ask("sv.QEL_ALCH", new() { ["verb"] = "collect", ["slot"] = 1 });
    /// <summary>
    /// Null when no such reply has been heard, which an assertion then shows as a plain mismatch.
    /// </summary>
    static object? Said(Companion who, string reply, string key) => who.Last($"qelMine.{reply}")?[key];

    void Try(params string[] lines)
    {
        foreach (var line in lines) World.Try(Ann, line);
    }

    /// <summary>
    /// Adds up all kinds, so a test need not know which crystal a node yields.
    /// </summary>
    long Roughs => World.Do(world => world.Get<Mining>().Crystals.Sum(crystal => Ledger.Count(Ann, $"Rough {crystal.Name}")));

    /// <summary>Works the map's first node to its end, and lets it wake again.</summary>
    void WorkANode()
    {
        Start(Ann);
        // Has to outlast the work, or the node would be woken in the middle of it.
        Pass(8.1);
        Try("mine wake");
    }

    [Fact]
    public void A_vein_needs_a_pickaxe_nearness_and_nobody_else_at_it()
    {
        Try("mine grow vein");
        Start(Ann);
        Assert.Equal("pick", Said(Ann, "err", "code"));
        Ask(Ann, "trial");
        // On a slope only the way along the ground counts.
        Ann.StepTo(Ann.Place with { Y = Ann.Place.Y + 6 });
        Start(Ann);
        Start(Ben);
        Assert.Equal("busy", Said(Ben, "err", "code"));

        Ann.StepTo(new(0, 0, 20));
        Pass(9);
        Assert.Equal(("cancel", 0), (Said(Ann, "stop", "reason"), Roughs));
        Start(Ann);
        Assert.Equal("far", Said(Ann, "err", "code"));
    }

    [Fact]
    public void Each_glint_can_be_struck_once_and_only_while_it_is_open()
    {
        Try("mine grow rich", "give Warden's Pickaxe");
        Start(Ann);
        Assert.Equal("2500,5500", Said(Ann, "begin", "glints"));
        void Strike(int glint) => Ask(Ann, "strike", new() { ["node"] = 1, ["i"] = glint });
        Pass(2.6);
        // At 2.6 s just glint 0, due at 2500 ms, is open. Glint 1 comes too early, 7 and -1 do not
        // exist, and the second 0 is already struck, so one strike counts. The struck glint then
        // reads -1, and the other 5500 - 2600 = 2900.
        foreach (var glint in (int[])[1, 7, -1, 0, 0]) Strike(glint);
        Assert.Equal((1, 4400L, "-1,2900"), (Said(Ann, "begin", "strikes"), Said(Ann, "begin", "left"), Said(Ann, "begin", "glints")));

        Pass(4.5);
        Assert.Contains(Roughs, (long[])[2, 4, 6]);
        Start(Ann);
        Assert.Equal(("gone", ""), (Said(Ann, "err", "code"), Ann.Properties["qelMine"]));
        Pass(40);
        Assert.StartsWith("1|1|", (string)Said(Ann, "nodes", "st")!);
    }

    [Fact]
    public void A_broken_pickaxe_mines_again_once_it_is_mended()
    {
        // The bags are filled so that the yield has to go by mail, and 1999 Verida is one short of
        // the 2000 that the mend costs.
        Try("mine grow vein", "give Swift Pickaxe", "mine next break", "fill", "give Verida 1999");
        Start(Ann);
        Pass(4.1);
        Assert.Equal((1, 1), (Said(Ann, "result", "broke"), Said(Ann, "result", "mailed")));
        Assert.Single(Ann.Belongings.Mail);

        Ann.Use(Ann.Belongings.Items.First(static item => item.Template == 21001));
        Ask(Ann, "repair");
        Assert.Equal("money", Said(Ann, "err", "code"));
        Try("give Verida 1");
        Ask(Ann, "repair");
        Assert.Equal(("21001|1|0|40", 0), (Said(Ann, "me", "own"), Ledger.Count(Ann, "Verida")));
    }

    [Fact]
    public void A_broken_pickaxe_in_the_bags_is_not_mended_in_place_of_the_one_in_use()
    {
        Try("mine grow vein", "give Lucky Pickaxe", "give Swift Pickaxe", "give Verida 2000");
        Ask(Ann, "pick", new() { ["tid"] = 21002 });
        WorkANode();
        Ask(Ann, "pick", new() { ["tid"] = 21001 });
        Try("mine next break");
        WorkANode();
        Assert.Equal(1, Said(Ann, "result", "broke"));
        Ask(Ann, "repair");
        // Once the Swift Pickaxe breaks, the Lucky one is in use again. Its single wear costs 50,
        // whereas the broken one would have cost the whole 2000.
        Assert.Equal(1950, Ledger.Count(Ann, "Verida"));
    }

    [Fact]
    public void The_chosen_pickaxe_is_used_until_it_is_worn_out_and_then_the_next_best()
    {
        Try("mine grow vein", "give Warden's Pickaxe");
        Ask(Ann, "pick", new() { ["tid"] = 21001 });
        Assert.Equal("pick", Said(Ann, "err", "code"));
        Try("give Swift Pickaxe");
        Ask(Ann, "pick", new() { ["tid"] = 508420 });
        WorkANode();
        Assert.Equal(508420, Said(Ann, "begin", "pick"));

        Ask(Ann, "pick", new() { ["tid"] = 21001 });
        // The Swift Pickaxe lasts 40 veins: wear rises by one each time and the fortieth breaks
        // it. The next vein falls back to the Warden's Pickaxe, 508420, without a new choice.
        for (var vein = 1; vein <= 40; vein++)
        {
            WorkANode();
            Assert.Equal((vein, vein == 40 ? 1 : 0), (Said(Ann, "result", "wear"), Said(Ann, "result", "broke")));
        }
        WorkANode();
        Assert.Equal(508420, Said(Ann, "begin", "pick"));
    }

    [Fact]
    public void The_trial_gives_a_pickaxe_pays_once_for_three_veins_and_sells_the_gift_only_to_who_has_lost_it()
    {
        string Refusal(string verb)
        {
            // Without this an error from an earlier request would be taken for the answer to this
            // one. An empty string means that nothing was refused.
            Ann.ForgetHeard();
            Ask(Ann, verb);
            return (string?)Said(Ann, "err", "code") ?? "";
        }
        Try("mine grow vein");
        Assert.Equal(["trial", "", "trial", "owned"], ((string[])["rebuy", "trial", "trial", "rebuy"]).Select(Refusal).ToArray());
        for (var vein = 0; vein < 3; vein++) WorkANode();
        // The tuple is evaluated from left to right: the first request collects 5000, the second
        // is refused, and the money is counted after both.
        Assert.Equal(("", "trial", 5000), (Refusal("trial"), Refusal("trial"), Ledger.Count(Ann, "Verida")));

        Deal(deal => deal.Take(Ann, "Warden's Pickaxe", 1));
        Assert.Equal("money", Refusal("rebuy"));
        Try("give Verida 25000");
        Assert.Equal(("", "508420|1|0|0", 0), (Refusal("rebuy"), Said(Ann, "me", "own"), Ledger.Count(Ann, "Verida")));
    }

    [Fact]
    public void A_warden_who_wants_shards_gives_nothing_before_the_fifth()
    {
        Try("mine shards", "mine go");
        Ask(Ann, "hello");
        // Nodes are parted by semicolons and their fields by bars: field 0 is the number to start
        // on, 2 to 4 the place, 8 the kind. Fewer than five shards on the map would make the slice
        // below throw.
        var shards = ((string)Said(Ann, "world", "nd")!).Split(';')
            .Select(static row => row.Split('|')).Where(static row => row[8] == "shard").ToArray();
        foreach (var shard in shards[..5])
        {
            // Asked with 0 to 4 shards in hand, before the next one is mined, so each count short
            // of five is tried.
            Ask(Ann, "trial");
            Assert.Equal(0, Ledger.Count(Ann, "Warden's Pickaxe"));
            var place = Array.ConvertAll(shard[2..5], static field => float.Parse(field, CultureInfo.InvariantCulture));
            Ann.StepTo(new(place[0], place[1], place[2]));
            Start(Ann, int.Parse(shard[0], CultureInfo.InvariantCulture));
            Pass(4.1);
        }
        Ask(Ann, "trial");
        Assert.Equal(1, Ledger.Count(Ann, "Warden's Pickaxe"));
    }

    [Fact]
    public void Attuning_is_quicker_at_a_stone_and_every_cast_has_an_end()
    {
        Try("mine go");
        Ask(Ann, "travel", new() { ["room"] = 1 });
        Assert.Equal(3000, Said(Ann, "travel", "ms"));
        Pass(3.1);
        Assert.Equal(("done", 201.6f), (Said(Ann, "travel", "stage"), Ann.Place.X));
        Ask(Ann, "travel", new() { ["room"] = 2 });
        Assert.Equal("cooldown", Said(Ann, "err", "code"));

        // Lets the cooldown run out, since otherwise the next request would be refused and no
        // casting time given.
        Pass(8);
        Ann.StepTo(Ann.Place + new Place(12, 0, 0));
        Ask(Ann, "travel", new() { ["room"] = 2 });
        Assert.Equal(8000, Said(Ann, "travel", "ms"));
        // Leaving the map in the middle of the 8 seconds must cancel the cast; the wait after it
        // would otherwise carry her back.
        Try("go Yard");
        Pass(9);
        Assert.Equal(("cancel", World.Home), (Said(Ann, "travel", "stage"), Ann.Instance));
    }

    [Theory]
    [InlineData("jade", 1, 2, 2)]
    [InlineData("jade", 1, 3, 0)]
    [InlineData("jade", 1, int.MaxValue, 0)]
    [InlineData("jade", 1, -1, 0)]
    [InlineData("jade", 4, 1, 0)]
    [InlineData("tulsi", 1, 1, 0)]
    public void Five_crystals_refine_into_one_and_nothing_else_does(string family, int tier, int times, int cut)
    {
        // Two cuts use 10 of 12 and leave 2; three would need 15. The largest int must not slip
        // through when it is multiplied by five, and tulsi is a herb, not a crystal.
        Try("give Rough Jade 12", "give Fresh Tulsi 5");
        Ask(Ann, "refine", new() { ["fam"] = family, ["tier"] = tier, ["times"] = times });
        Assert.Equal((cut, 12 - 5 * cut), (Ledger.Count(Ann, "Cut Jade"), Ledger.Count(Ann, "Rough Jade")));
    }

    [Fact]
    public void A_mission_pays_once_and_a_daily_one_again_the_next_day()
    {
        void Claim() => Ask(Ann, "claim", new() { ["id"] = 201 });
        Try("mine count mine 9");
        // The mission needs 10: nothing is paid at 9, the tenth brings 3000, and the repeated
        // claim adds nothing.
        Claim();
        Assert.Equal(0, Ledger.Count(Ann, "Verida"));
        Try("mine count mine");
        Claim();
        Claim();
        Assert.Equal(3000, Ledger.Count(Ann, "Verida"));

        Try("days 1", "mine count mine 10");
        Claim();
        Assert.Equal(6000, Ledger.Count(Ann, "Verida"));
    }

    [Fact]
    public void A_brew_outlasts_a_restart_and_a_failed_one_gives_some_herbs_back()
    {
        Try("kit alchemy", "luck lose");
        Brew(Ann, "silfrijan");
        Collect(Ann);
        Assert.Equal("slot", Ann.Last("qelAlch.err")!["code"]);

        Close();
        Try("days 1");
        Collect(Ann);
        Assert.Equal(("failed", 24), (Ann.Last("qelAlch.result")!["what"], Ledger.Count(Ann, "Fresh Tulsi")));
    }

    [Fact]
    public void A_failed_brew_gives_sacred_herbs_back_too()
    {
        Try("kit alchemy", "brew rank 12", "give Golden Kalpa Apple", "give Sacred Tulsi 2", "give Jivanti Essence 4", "give Cut Moonstone 2");
        Try("luck lose");
        Brew(Ann, "hq-silfrijan");
        Try("brew done");
        Collect(Ann);
        Assert.Equal(("failed", 1), (Ann.Last("qelAlch.result")!["what"], Ledger.Count(Ann, "Sacred Tulsi")));
    }

    [Theory]
    [InlineData("moonshine", 0, "gone")]
    [InlineData("tonic", 508420, "choice")]
    [InlineData("hq-silfrijan", 0, "rank")]
    [InlineData("great-amrita", 0, "short")]
    public void A_refused_brew_costs_nothing(string recipe, int choice, string code)
    {
        Try("kit alchemy");
        Brew(Ann, recipe, choice);
        Assert.Equal((code, 20_000, 2), (Ann.Last("qelAlch.err")!["code"], Ledger.Count(Ann, "Verida"), Ledger.Count(Ann, "Tulsi Essence")));
    }

    [Fact]
    public void A_capped_recipe_can_be_brewed_again_the_next_day()
    {
        Try("kit alchemy");
        // Each brew gives two orbs, so three give 6 and reach the day's cap. A day later one more
        // brew leaves 2 of the 3.
        for (var brew = 0; brew < 3; brew++)
        {
            Brew(Ann, "lamp-orb");
            Try("brew done");
            Collect(Ann);
        }
        Brew(Ann, "lamp-orb");
        Assert.Equal(("cap", 6), (Ann.Last("qelAlch.err")!["code"], Ledger.Count(Ann, "Lamp Orb")));
        Try("days 1");
        Brew(Ann, "lamp-orb");
        Assert.Contains("lamp-orb:2", (string)Ann.Last("qelAlch.me")!["caps"]!);
    }
}
