/*
 * Checks the alchemy window's data source, from raw server messages up to a whole brew in the
 * realm. The first tests feed messages straight into the client and compare the rows, times and
 * sentences that come out. The others enter a world and wait until the source is ready, then let
 * the realm answer real requests. What the player would be told is collected through the Said
 * event.
 */
using Qel;
using static Tests.FedReplies;

namespace Tests.Workshop;

public class AlchemyTests
{
    static QelResourcesWindow.IAlchemySource Source => QelResourcesWindow.Alchemy!;

    /// <summary>
    /// Call this before the action under test, as only sentences said afterwards reach the list.
    /// </summary>
    static List<string> Overhear()
    {
        List<string> said = [];
        Source.Said += (text, _) => said.Add(text);
        return said;
    }

    [Fact]
    public void The_catalogue_and_the_players_state_become_rows() => Play(() =>
    {
        // Mixes good rows with broken ones. Lines part the kinds, semicolons the rows of a kind
        // and bars the fields; "short|row" has too few fields and is dropped.
        Feed("qelAlch.catalog", ("slots", "0,2,5"), ("mfee", -50), ("rows",
            "P:tulsi|Tulsi|herb|#7fbf5f|calm|A note|101|102|103|0|Fields,,Grove|Fields;short|row\nM:7|Grove;0|None\n" +
            "R:brew:elixir|f|Elixir|Does|12|0|-3|120|-2|-10|3|day|12:Elixir: Red,0:Bad,:x,7:|ess:tulsi:0:0,sacred:tulsi:5"));
        Feed("qelMine.world", ("bloom", 7));
        var recipe = Assert.Single(Source.Recipes);
        // Values out of range are pulled to the nearest allowed one: quantity 0 and rank -3 become
        // 1, 120 percent becomes 100 and -2 minutes become 0. The fee alone keeps its negative
        // value.
        Assert.Equal((1, 1, 100, 0, -10, "3 a day", 3),
            (recipe.qty, recipe.rank, recipe.successPct, recipe.brewMin, recipe.fee, recipe.cap, recipe.capLeft));
        // Only the first colon splits a choice, so a name may contain more. Entries without a
        // valid number are dropped, but an empty name is kept.
        Assert.Equal([(12, "Elixir: Red"), (7, "")], recipe.choices.Select(static choice => (choice.tid, choice.name)));
        Assert.Equal(("ess", 1), recipe.ings.Select(static ing => (ing.kind, ing.n)).Single());
        Assert.Equal(["Fields", "Grove"], Source.Plants.Single().maps);
        Assert.Equal((0, "Grove"), (Source.MortarFee, Source.Bloom));
        Assert.Equal([("", ""), ("locked", "VIP"), ("locked", "VVIP")], Source.Brews.Select(static brew => (brew.state, brew.lockWhy)));

        // Slots count from 1, so the brews in slots 0 and 4 are ignored. Choice 7 is the second of
        // the recipe, index 1. The rank stands at (150 - 100) / (300 - 100) = 0.25, and the brew
        // ends (9000 - 5000) ms = 4 s from now.
        Feed("qelAlch.me", ("now", 5000L), ("caps", "brew:elixir:0"), ("xp", 150), ("xpLo", 100), ("xpHi", 300),
            ("brews", "3|brew:elixir|7|1|0|9000|0;0|x|1|1|0|0|0;4|x|1|1|0|0|0;1|gone|1|1|0|1000|2"));
        Assert.Equal([("failed", -1), ("locked", -1), ("brewing", 1)], Source.Brews.Select(static brew => (brew.state, brew.choice)));
        Assert.Equal((0, 0.25f, Clock.UnscaledTime + 4), (recipe.capLeft, Source.RankProgress, Source.Brews[2].endAt));
    });

    /// <summary>
    /// Each step rounds up: 59,001 ms count as 60 s and so as 1 min, and 3,541 s fill the 60th
    /// minute and read as 1 h. A time already past gives 0 s.
    /// </summary>
    [Theory]
    [InlineData(-5000, "0 s")]
    [InlineData(59_001, "1 min")]
    [InlineData(3_540_000, "59 min")]
    [InlineData(3_541_000, "1 h")]
    [InlineData(5_400_000, "1 h 30 min")]
    public void A_brews_time_is_rounded_up(long ms, string words) => Play(() =>
    {
        var said = Overhear();
        Feed("qelAlch.result", ("what", "brew"), ("now", 10_000L), ("endMs", 10_000 + ms));
        Assert.Equal([$"Brewing your recipe. Ready in {words}."], said);
    });

    [Fact]
    public void Each_stay_asks_its_realm_for_the_recipes() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => Source.Ready);
        var told = 0;
        // Subscribes only after the first catalogue is in, so that the count shows the one asked
        // for by the next stay.
        QelAlchNet.CatalogChanged += () => told++;
        await visit.ChangeCharacter("Bea", inTheHall: static _ => { });
        await visit.Game.Until(() => told > 0 && Source.Recipes.Count > 0, seconds: 10);
    });

    [Fact]
    public void Herbs_are_ground_and_a_brew_ends_by_itself_and_is_collected() => Visit.ToTheWorld(async visit =>
    {
        var said = Overhear();
        await visit.Game.Until(() => Source is { Ready: true, On: true } && QelAlchNet.MeKnown);
        await visit.Try("give Verida 420");
        await visit.Receive("Fresh Tulsi", 13);
        Source.Grind("tulsi", 2);
        // Only the second request starts a brew: the first lacks a choice, and the third finds the
        // single open slot taken.
        foreach (var (recipe, choice) in new[] { ("tonic", -1), ("amrita", 0), ("amrita", 0) })
        {
            Source.Brew(recipe, choice);
            await visit.Game.Frames(2);
            // Each request is answered before the next goes out, which keeps the sentences in a
            // fixed order.
            await visit.Answered();
        }
        Assert.Equal((0, 0), (visit.Purse(), visit.Inventory.GetCountOfItem(21210)));

        // Moves the realm's calendar to just short of the brew's minute; the rest passes in real
        // time, so the brew must finish by itself.
        visit.InRealm(static world => world.Clock.Calendar += TimeSpan.FromSeconds(59));
        QelAlchNet.AskMe(force: true);
        await visit.Game.Until(() => Source.Brews[0].state == "done");
        Source.Collect(0);
        await visit.Answered();
        Assert.Equal(
            [
                "Choose what to brew first.", "Ground 2 Tulsi Essence.", "Brewing Small Amrita. Ready in 1 min.",
                "Every open slot is brewing. Collect a brew or wait for one.", "+5 Small Amrita.  +40 alchemy XP.",
            ],
            said);
        Assert.Equal(("", 0.4f), (Source.Brews[0].state, Source.RankProgress));
    });
}
