/// <summary>The book of recipes, from the menu and at the anvil.</summary>
static class RecipeStations
{
    [Station]
    static async Task Recipes_are_browsed_and_made(Tour tour)
    {
        // No book is opened by hand here: AtTheBenches brings the guest to it, and each later step
        // relies on what the step before left chosen.
        var visit = await tour.EnterWorld();
        var book = await visit.AtTheBenches();
        await book.Choose("Gatewatch Shield");
        await tour.Seconds(0.6);
        await visit.Pull(book["cw_stage"], 60, 0);
        // The pull on the stage ends before the picture, so no drag is still under way when the
        // next recipe is chosen.
        await visit.LetGo();
        await tour.Save("crafting/short");
        await book.Choose("Lampwarden's Sabre");
        await tour.Seconds(0.6);
        await tour.Save("crafting/fee-short");

        await book.Choose("Rodo Chid");
        // The losing roll has to be set before cw_craft is clicked, because that click makes the
        // roll.
        await visit.Try("luck lose");
        await book.Click("cw_craft");
        await book.Says("The craft failed");
        await tour.Save("crafting/lost-roll");

        await book.Turn("DRAUGHTS");
        await book.Click("cw_max");
        await tour.Save("crafting/six");
        // After cw_max this click only raises the question card. The batch is made by cw_askgo,
        // whereas the single craft above had its result straight from cw_craft.
        await book.Click("cw_craft");
        await tour.Save("crafting/batch-card");
        await book.Click("cw_askgo");
        await book.Says("You made");
        await tour.Save("crafting/made");

        await tour.Seconds(5);
        await book.Turn("SUNDRIES");
        await book.Choose("Warding Jade");
        await tour.Save("crafting/no-model");
        await book.Search("hide");
        await tour.Save("crafting/search");
        // The search field still holds "hide" and the focus, so these letters make "hideous",
        // which matches no recipe.
        await tour.Type("ous");
        await visit.Painted();
        await tour.Save("crafting/no-match");
    }

    [Station]
    static async Task Recipes_are_made_with_a_pass(Tour tour)
    {
        var visit = await tour.EnterWorld();
        var book = await visit.AtTheBenches("give Crafting Pass I 2");
        await book.Turn("ARMOR");
        await book.Choose("Cuirass of the Lamplit Watch");
        await tour.Seconds(1);
        await tour.Save("crafting/pass");
        await book.Click("cw_craftpass");
        await tour.Save("crafting/pass-card");
        // cw_craftpass only asks; the pass is used once the question is agreed to.
        await visit.Agree();
        await book.Says("Crafted with your pass");
    }

    [Station]
    static async Task Recipes_at_the_anvil_are_veiled_but_for_game_masters(Tour tour)
    {
        // The fixtures are put into the world before the guest enters, so that the anvil is there
        // to stand at.
        var visit = await tour.EnterWorld(new() { Prepare = world => world.Inhabit<Realm.Fixtures>() });
        await visit.Arrange("kit crafting", "craft off");
        await visit.GoTo("Qel_MainWorld");
        await visit.StandAt("Anvil", new(-1.1f, 0, -1.2f));
        await tour.Press(Key.F);
        var book = await visit.BookIsOpen();
        await tour.Save("crafting/veiled");

        // The rank is raised after the veiled picture and with the book still open, so cw_gmlift
        // can then lift the veil in that same book.
        await visit.Arrange("admin 3");
        await book.Choose("Reedcutter");
        await book.Click("cw_gmlift");
        await book.Click("cw_plus");
        await book.Click("cw_craft");
        await book.Click("cw_askgo");
        await visit.Answered();
        await tour.Save("crafting/at-the-bench");
    }
}
