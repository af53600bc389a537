/*
 * Exercises the craft source that sits behind the hub, without opening a window. Two tests feed it
 * messages directly and read what it made of them: the parsed recipe book and the receipt text.
 * The third plays against a running world, where refusals arrive through the Said event and a paid
 * batch changes the purse and bags.
 */
using Qel;
using static Tests.FedReplies;

namespace Tests.Workshop;

public class DirectCraftTests
{
    static ICraftSource Source => QelCraftHub.Source!;

    [Fact]
    public void A_book_keeps_only_recipes_that_make_something_of_something() => Play(() =>
    {
        // Out-of-range figures are pulled in: quantity 0 becomes 1, fee -7 becomes 0, chance 250
        // becomes 100 and limit -5 becomes 0. Of the ingredients only 12:3 and 7:1 have a usable
        // id and count. The other recipes drop out for making template 0, having no readable
        // ingredient, or having nine fields.
        Feed("qelCraft.catalog", ("maxTimes", 0), ("rows",
            "F:a|Anvil|Hot|more;short|row\nX:what\nR:r|a||Does|9|0|-7|250|-5|12:3,,x:2,40:0,:5,7:1|art/Resources/Displays/Pick.template|T|S|L\n" +
            "R:none|a|||0|1|0|1|0|1:1;bare|a|||9|1|0|1|0|x;nine|a|||9|1|0|1|0"));

        var recipe = Assert.Single(Source.Recipes);
        Assert.Equal((1, 0L, 100, 0, "Displays/Pick"), (recipe.qty, recipe.fee, recipe.successPct, recipe.maxTimes, recipe.ModelPath));
        Assert.Equal([(12, 3), (7, 1)], recipe.ings.Select(static ing => (ing.tid, ing.n)));
        Assert.Equal((true, false, 100, 1), (Source.Ready, Source.On, Source.MaxTimesFor(recipe), Source.Families.Count));
    });

    [Theory]
    [InlineData(1, 0, 0, "The craft failed. The materials were used.")]
    [InlineData(3, 0, 0, "All 3 crafts failed. The materials were used.")]
    [InlineData(1, 1, 0, "You made 1 item.")]
    [InlineData(3, 2, 1, "You made 2 items. 1 of 3 crafts failed. Your bags were full, so the rest went to your mail.")]
    public void A_receipt_says_what_came_of_the_batch(int times, int made, int mailed, string text) => Play(() =>
    {
        Feed("qelCraft.result", ("times", times), ("made", made), ("failed", times - made), ("qty", made), ("mailed", mailed));
        Assert.Equal(text, Source.Last!.text);
    });

    [Fact]
    public void A_batch_is_checked_paid_for_and_told() => Visit.ToTheWorld(async visit =>
    {
        List<string> said = [];
        Source.Said += (text, _) => said.Add(text);
        Source.Ask();
        await visit.Answered();
        Source.Craft("swift-pickaxe", 3);
        await visit.Try("give Verida 3200");
        Source.Craft("swift-pickaxe", 3);
        await visit.Receive("Moon Iron", 12);
        await visit.Receive("River Hide", 3);
        // The purse of 3200 covers two crafts at 1,500, so asking for three is refused with the
        // number that would work.
        Source.Craft("swift-pickaxe", 3);
        Assert.Equal(["You need 1,500 Verida for one craft.", "You are missing ingredients.", "You have enough for 2."], said);

        await visit.Try("luck lose");
        var asked = visit.Overhear(static request => request == QelCraftNet.Subtype);
        Source.Craft("swift-pickaxe", 2);
        // Sent while the first is unanswered, this must add no request, or the batch would be paid
        // for twice.
        Source.Craft("swift-pickaxe", 2);
        Assert.True(Source.Busy);
        await visit.Answered();
        Assert.Single(asked);
        Assert.Equal((false, 200, 4), (Source.Busy, Source.Verida, Source.Have(1402)));
        Assert.Equal(Source.Last!.made, Source.Have(21001));
        Assert.Contains(Source.Last.text,
            (string[])["You made 1 Swift Pickaxe. 1 of 2 crafts failed.", "All 2 crafts failed. The materials were used."]);
    });
}
