using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>Merchants and stalls on the canvas, against the realm.</summary>
public class MarketTests
{
    const int Verida = 1;

    static T Find<T>() where T : Component => Scenes.FindComponent<T>(inactive: true)!;
    static string Page(CanvasWaresWindow window) => window.RichCurrentPageText!.Text;
    static int Rows(CanvasWaresWindow window) => window.entries.Count(row => row.IsActive);

    static CanvasMerchantItemEntry Row(CanvasWaresWindow window, string ware) =>
        window.entries.First(row => row.IsActive && row.nameRich!.Text == ware);

    static async Task Click(Visit visit, Component element)
    {
        await visit.Game.Click(element);
        await visit.Painted();
    }

    static Task Click(Visit visit, Component within, string name) => Click(visit, within.Object.FindFirst(name)!.Box!);

    [Fact]
    public void A_merchant_sells_by_the_count_and_buys_from_the_bags() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("give Verida 1000", "give Lampwort 5");
        await visit.DealWith("Barro", "Show me");
        var (window, bags) = (Find<CanvasMerchantFrame>(), Find<CanvasInventory>());
        Assert.True(window.IsOpen && bags.IsOpen);
        var asked = visit.Overhear(request => request.StartsWith("/purchaseItem", StringComparison.Ordinal));

        var before = visit.Purse(Verida);
        await Click(visit, Row(window, "Rice Ball"));
        await Click(visit, window, "buy");
        Assert.Equal((1, before - 20), (visit.CountOf("Rice Ball"), visit.Purse(Verida)));

        await Click(visit, Row(window, "Rice Ball"));
        for (var i = 0; i < 6; i++) await Click(visit, window, "more");
        Assert.Equal(["140"], TextsOn(window.purchaseCountPanel!.sumCost[0]));
        await Click(visit, window, "buy");
        Assert.Equal((8, before - 160), (visit.CountOf("Rice Ball"), visit.Purse(Verida)));

        // Nothing is bought by an empty count, nor by none.
        await Click(visit, Row(window, "Rice Ball"));
        foreach (var typed in (string[])["", "0"])
        {
            window.purchaseCountPanel.RichPurchaseCountText!.Text = typed;
            await Click(visit, window, "buy");
        }
        Assert.True(window.purchaseCountPanel.IsOpen);
        Assert.Equal(2, asked.Count);

        var bank = new CanvasActivatableClickedOverride(_ => { });
        SelvaneCursor.Instance!.SetCanvasActivatableClickedOverride(bank);
        SelvaneCursor.Instance.ClearCanvasActivatableClickedOverride(bank);
        bags.Slots.First(slot => slot.CurrentItem?.name == "Lampwort").Activate();
        await visit.Agree();
        await visit.Painted();
        Assert.Equal(0, visit.CountOf("Lampwort"));
        Assert.True(visit.Purse(Verida) > before - 160);

        SelvaneEventSystem.DispatchEvent(EVENTS.CLOSE_NPC_DIALOGUE, "");
        await visit.Game.Frames(2);
        Assert.False(window.IsOpen);
    });

    [Fact]
    public void Pages_follow_a_list_that_shrinks() => OnTheCanvas(async visit =>
    {
        var npc = await visit.DealWith("Barro", "Show me");
        var window = Find<CanvasMerchantFrame>();
        for (var page = 0; page < 4; page++) await Click(visit, window, "next");
        Assert.Equal(("5 / 5", false, true), (Page(window), window.nextButton!.Active, window.prevButton!.Active));

        Realm.Properties List(int count)
        {
            var list = new Realm.Properties { ["npcOid"] = new Realm.Oid(npc.Oid), ["numItems"] = count };
            for (var row = 0; row < count; row++)
                (list[$"item_{row}ID"], list[$"item_{row}Count"], list[$"item_{row}Cost"], list[$"item_{row}Currency"]) =
                    (row == 0 ? 999_999 : 1301, row, long.MaxValue, row == 1 ? 999 : 1);
            return list;
        }

        await visit.Hear("MerchantList", List(7));
        Assert.Equal(("2 / 2", 2), (Page(window), Rows(window)));
        // The first has no definition, the second no currency.
        await visit.Hear("MerchantList", List(5));
        Assert.Equal(("", 5, false), (Page(window), Rows(window), window.prevButton.Active));
        await Click(visit, window.entries[1]);
        await Click(visit, window, "more");
    });

    [Fact]
    public void A_stall_sells_whole_stacks_for_the_price_that_was_named() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("give Verida 5000");
        await visit.LookAtAnasStall();
        var window = Find<CanvasShopWindow>();
        window.showBuy();
        await visit.Painted();
        var before = visit.Purse(Verida);
        await Click(visit, Row(window, "Small Amrita"));
        await visit.Decline();
        Assert.Equal(before, visit.Purse(Verida));
        await Click(visit, Row(window, "Small Amrita"));
        await visit.Agree();
        await visit.Painted();
        Assert.Equal((12, before - 12 * 90), (visit.CountOf("Small Amrita"), visit.Purse(Verida)));
    });
}
