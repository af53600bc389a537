/*
 * Checks the smith's repair window in a running game: what a repair costs, what it takes from the
 * purse and when the window closes. The cost rule is tested as a plain calculation, while the
 * other tests enter the world through Visit.ToTheWorld, set up gear and money with realm commands
 * and then open the window. They click and read its elements by name and compare them with the
 * purse, so bill and payment must agree.
 */
using Qel;
using Selvane;

namespace Tests.Trading;

public class SmithTests
{
    /// <summary>
    /// The cost is price × 0.5 × the missing share of durability: 1000 with 1 of 100 points lost
    /// gives 5. Fractions go up, so 0.05 becomes 1 and 166.5 becomes 167.
    /// </summary>
    [Theory]
    [InlineData(1000, 99, true, 5)]
    [InlineData(1000, 100, true, 0)]
    [InlineData(1000, 10, false, 0)]
    [InlineData(10, 99, true, 1)]
    [InlineData(333, 0, true, 167)]
    public void A_repair_costs_its_share_of_the_price_rounded_up(long price, int durability, bool repairable, long cost) =>
        Assert.Equal(cost,
            NpcInteraction.RepairCostOf(new() { cost = price, durability = durability, maxDurability = 100, repairable = repairable }, 0.5f));

    [Fact]
    public void One_piece_and_then_all_are_mended_for_what_the_bill_says() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("level 45", "give Nightwarden", "give Boots of the Long Road", "give Verida 2300");
        await visit.PutOn("Nightwarden", "Boots of the Long Road");
        await visit.Arrange("wear 50");
        var smith = await visit.AtTheSmith();
        // 2,300 less the bill of 2,285 leaves 15. The boots account for 35 of it, Nightwarden for
        // the other 2,250.
        Assert.Equal(("2,285", "15"), (smith.Text("vt_total"), smith.Text("rp_after")));

        await smith.Click(smith.Row("vt_worn", "Boots of the Long Road"));
        await smith.Click("vt_repair_one");
        await smith.Click("vt_ask_yes");
        Assert.Equal((2300 - 35, "2 pieces · 1 needs repair"), (visit.Purse(), smith.Text("vt_worn_n")));
        Assert.False(smith["vt_repair_one"].Enabled);

        await smith.Click("vt_repair_all");
        await smith.Click("vt_ask_yes");
        Assert.Equal(15, visit.Purse());
        Assert.True(smith["vt_bill_none"].IsShown);
    });

    [Fact]
    public void A_bill_beyond_the_purse_cannot_be_agreed_to_and_Escape_closes_its_card_first() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("level 45", "give Nightwarden", "give Verida 1950");
        await visit.PutOn("Nightwarden");
        await visit.Arrange("wear 50");
        var smith = await visit.AtTheSmith();
        await smith.Click("vt_repair_all");
        // Nightwarden alone costs 2,250 to mend, 300 more than the 1,950 in the purse.
        Assert.Equal("300 short", smith.Text("rp_after"));
        Assert.False(smith["vt_ask_yes"].Enabled);

        await visit.Game.Press(Key.Escape);
        await visit.Painted();
        Assert.Equal((false, true), (smith["vt_ask"].IsShown, QelRepairWindow.IsOpen));
    });

    [Fact]
    public void A_refusal_is_told_once_and_the_smith_of_another_map_holds_nobody_back() => Visit.ToTheWorld(async visit =>
    {
        var smith = await visit.AtTheSmith();
        await visit.Game.Press(Key.U);
        await visit.Game.Seconds(0.5);
        // U has put the chronicle in front, so the smith's window behind it must not show this
        // refusal as well.
        SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, "No.");
        await visit.Game.Frames(2);
        Assert.False(smith["vt_toast"].Classes.Has("win__toast--on"));

        await visit.GoTo("Qel_Vedid");
        await visit.OpenByMenu("mnu_tab_repair");
        GameWindow.ClearTheView();
        Assert.False(QelRepairWindow.IsOpen);
    });

    [Theory]
    [InlineData("merchant")]
    [InlineData("smith")]
    [InlineData("vault")]
    public void Walking_away_closes_the_window(string place) => Visit.ToTheWorld(async visit =>
    {
        await (place switch { "merchant" => visit.AtTheMerchant(), "smith" => visit.AtTheSmith(), _ => visit.AtTheVault() });
        // The walk has to be long enough to leave the reach of whichever keeper was opened.
        await visit.Game.Hold(Key.W, seconds: 4);
        await visit.Game.Until(() => !GameWindow.AnyOpen);
        Assert.True(QelHudSystem.Instance!.IsDisplayed);
        Assert.False(SelvaneUiSystem.IsOverUiWindow());
    });
}
