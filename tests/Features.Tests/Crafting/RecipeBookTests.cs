/*
 * Plays the recipe window in a running world, from search and selection to the confirmation card,
 * the sent batch and the receipt. Some tests replace the book by speaking a catalogue to the
 * client, while the rest craft against the realm and compare bags and purse with what the card
 * promised. Several begin with "craft off", "admin 3" and a press on cw_gmlift, which leads to
 * timed crafting where items arrive one craft after another. The last group of concerns is
 * waiting: when the button is held, and what sets it free.
 */
using Qel;
using Selvane;
using static Qel.QelCraftBench;

namespace Tests.Workshop;

public class RecipeBookTests
{
    const int Lampwort = 1403, Amrita = 1301;

    /// <summary>
    /// Sends a whole book, which takes the place of the one before. The limit of 1000 is set high
    /// so that it is not what caps a batch.
    /// </summary>
    static Task Catalogue(Visit visit, string rows) => visit.Hear("qelCraft.catalog", new() { ["rows"] = rows, ["on"] = 1, ["maxTimes"] = 1000 });

    /// <summary>
    /// The fields run key, family, name, an empty note, product, quantity 1, fee 0, chance 100,
    /// limit 0 and ingredients. Only the number of leaves varies, so two books can differ in cost
    /// alone.
    /// </summary>
    static string Tea(int leaves) => $"R:tea|herbs|Tea||{Amrita}|1|0|100|0|{Lampwort}:{leaves}";

    /// <summary>
    /// A known skill wins at once; an unknown one such as Knitting falls through to name and then
    /// to slot or type. The type must match exactly: with a trailing blank, "Weapon " ends among
    /// the sundries.
    /// </summary>
    [Theory]
    [InlineData("Pet Weapon Smithing", "Weapon", "", "", Bench.PetAgni)]
    [InlineData("", "Weapon", "", "refine copper ore", Bench.Refinery)]
    [InlineData("Knitting", "Armor", "Left Ring", "", Bench.Ornaments)]
    [InlineData("", "Armor", "Chest", "", Bench.Armoury)]
    [InlineData("", "Consumable", "", "Agni Ember Chest", Bench.Reliquary)]
    [InlineData("", "Weapon ", "", "", Bench.Sundries)]
    public void Skill_comes_before_name_and_name_before_result(string skill, string type, string slot, string name, Bench bench) =>
        Assert.Equal(bench, Of(skill, type, slot, name, name));

    [Fact]
    public void A_batch_takes_what_its_card_said() => Visit.ToTheWorld(async visit =>
    {
        var book = await visit.AtTheBenches();
        await book.Search("iron ORE");
        // The search ignores case and looks into ingredients too, since neither listed name
        // contains the words typed.
        Assert.Equal(["Moon Iron", "Hearth Stone"], book.Listed);
        await book.Choose("Hearth Stone");
        await book.Click("cw_max");
        await book.Click("cw_craft");
        Assert.Equal("This takes 18 x Moon Iron Ore and 240 Verida.  The server spends it all and makes every one.", book.Text("cw_asks"));
        await book.Click("cw_askgo");
        await book.Says("You made 6 Hearth Stone.");
        await visit.Painted();
        // Six crafts at 3 ore and 40 Verida each make the 18 and 240 on the card. The purse ends
        // at 11,760, which is 240 below 12,000.
        Assert.Equal((0, 6, 11_760), (visit.CountOf("Moon Iron Ore"), visit.CountOf("Hearth Stone"), visit.Purse()));
        Assert.Equal(("ONE MATERIAL SHORT", false), (book.Text("cw_craft"), book["cw_craft"].Enabled));
    });

    [Fact]
    public void The_card_goes_when_the_bags_move_the_selection() => Visit.ToTheWorld(async visit =>
    {
        var book = await visit.AtTheBenches();
        await book.Click("cw_flt_1");
        await book.Click("cw_plus");
        await book.Click("cw_craft");
        Assert.Equal("MAKE 2 x REEDCUTTER", book.Text("cw_askt"));
        // With the iron gone the selection jumps to another recipe. A card left open would then
        // ask about one item while the window had chosen another, so it must close.
        visit.InRealm(world => world.Ledger.Deal().Take(visit.Guest, "Moon Iron", 22).Close());
        await visit.Game.Until(() => !book["cw_ask"].IsShown);
        Assert.Equal("Ferryman's Staff", book.Text("cw_heron"));
    });

    [Fact]
    public void The_card_goes_when_a_new_book_asks_for_more() => Visit.ToTheWorld(async visit =>
    {
        var book = await visit.AtTheBenches();
        await Catalogue(visit, Tea(leaves: 1));
        await book.Click("cw_plus");
        await book.Click("cw_craft");
        // The same book sent again changes nothing on the card, so it stays. Only the second leaf
        // in the later book makes its promise untrue.
        await Catalogue(visit, Tea(leaves: 1));
        await visit.Painted();
        Assert.True(book["cw_ask"].IsShown);
        await Catalogue(visit, Tea(leaves: 2));
        await visit.Game.Until(() => !book["cw_ask"].IsShown);
    });

    [Fact]
    public void Groups_keep_their_order_and_a_batch_its_limit() => Visit.ToTheWorld(async visit =>
    {
        var book = await visit.AtTheBenches("give Lampwort 700");
        static string Row(string key, int makes, string group, int sort) => $"{key}|supply|{key}||{makes}|1|0|100|0|{Lampwort}:1|||||{group}|{sort}";
        // Two rows share the key z, which may be listed once only. Groups follow their sort
        // number, 1 before 5, and inside a group the order sent is kept, so z stands before a.
        string[] rows = [Row("z", 999_999, "Late", 5), Row("y", Amrita, "Early", 1), Row("z", Amrita, "", 0), Row("a", Amrita, "Late", 5)];
        await Catalogue(visit, $"R:{string.Join(';', rows)}");
        await visit.Game.Seconds(0.2);
        Assert.Equal(["y", "z", "a"], book.Listed);
        await book.Click("cw_max");
        // Neither the 700 leaves nor the catalogue's 1000 sets this figure: a single batch stops
        // at 500.
        Assert.Equal("CRAFT  x500", book.Text("cw_craft"));
    });

    [Fact]
    public void A_timed_batch_that_outlasts_the_patience_is_still_waited_for() => Visit.ToTheWorld(async visit =>
    {
        var book = await visit.AtTheBenches("craft off", "admin 3", "give Lampwort 18");
        // The recipe is shown but cannot be crafted until cw_gmlift is pressed.
        Assert.Equal(("Rodo Chid", false), (book.Text("cw_heron"), book["cw_craft"].Enabled));
        await book.Click("cw_gmlift");
        await book.Turn("ALCHEMY");
        Assert.DoesNotContain("Ashram Draughts", book.Listed);
        await book.Click("cw_max");
        await book.Click("cw_craft");
        await book.Click("cw_askgo");
        // Each craft yields two, so twelve steps lead to 24. Every arrival has to renew the wait,
        // because the whole batch lasts longer than the window would wait for one silent answer.
        for (var made = 2; made <= 24; made += 2)
        {
            await visit.Answered();
            Assert.DoesNotContain("has not answered", book.Text("cw_rct"));
            await visit.Game.Until(() => visit.CountOf("Small Amrita") >= made);
        }
        await visit.Answered();
        await visit.Painted();
        Assert.Equal(("Made Small Amrita x2.", "ONE MATERIAL SHORT"), (book.Text("cw_rct"), book.Text("cw_craft")));
    });

    [Fact]
    public void A_timed_batch_that_is_refused_frees_the_button_and_keeps_the_reason() => Visit.ToTheWorld(async visit =>
    {
        var book = await visit.AtTheBenches("craft off", "admin 3");
        await book.Click("cw_gmlift");
        await book.Choose("Reedcutter");
        await book.Click("cw_plus");
        await book.Click("cw_craft");
        await book.Click("cw_askgo");
        // The realm refuses because of where the player stands. The refusal must end the waiting
        // and stay readable after the next repaint.
        await book.Says("Refused: That is made at the");
        await visit.Painted();
        Assert.True(book["cw_craft"].Enabled);
    });

    [Fact]
    public void A_craft_that_is_held_back_is_told_and_not_waited_for() => Visit.ToTheWorld(async visit =>
    {
        var book = await visit.AtTheBenches("craft off", "admin 3", "give Lampwort 18");
        await book.Click("cw_gmlift");
        await book.Turn("ALCHEMY");
        await visit.Game.Until(static () => NetworkAPI.MayBeUnderWay(Clock.Time), what: "a first heartbeat has come back");
        GameServers.OwnRealm!.Switches.Silent = true;
        // This craft goes out and is never answered. It is what makes the line hold back the
        // second press, after the window has been opened anew.
        await visit.Game.Click(book["cw_craft"]);
        await book.Says("Asked for 1 craft of Small Amrita");
        // A window that is opened anew waits for nothing.
        QelCraftingWindow.Close();
        QelCraftingWindow.Open();
        await visit.Game.Seconds(0.6);
        await visit.Game.Click(book["cw_craft"]);
        await book.Says("What you sent before may still go through.");
        // Nothing was sent this time, so the button must offer the craft again and not stand at
        // SENDING.
        Assert.Equal("CRAFT", book.Text("cw_craft"));
    });

    [Fact]
    public void A_material_shows_its_card_and_the_fee_has_none() => Visit.ToTheWorld(async visit =>
    {
        var book = await visit.AtTheBenches();
        await book.Search("Hearth Stone");
        await book.Choose("Hearth Stone");
        await visit.Game.Click(book["cw_mats"].Children[0]);
        Assert.True(QelTooltip.Visible);
        await visit.Game.Press(Key.Escape);
        Assert.Equal((false, true), (QelTooltip.Visible, QelCraftingWindow.IsOpen));
        // The last row is the fee and not an item, so a click on it has no card to show.
        await visit.Game.Click(book["cw_mats"].Children[^1]);
        Assert.False(QelTooltip.Visible);
    });

    [Fact]
    public void Silence_frees_the_button() => Visit.ToTheWorld(async visit =>
    {
        var book = await visit.AtTheBenches();
        // The next request gets no answer, so only the window's own 20 seconds can free the
        // button.
        await visit.Try("drop");
        await book.Click("cw_craft");
        Assert.Equal("SENDING...", book.Text("cw_craft"));
        await book.Says("The server has not answered in 20 seconds.");
        await visit.Painted();
        Assert.True(book["cw_craft"].Enabled);
    });
}
