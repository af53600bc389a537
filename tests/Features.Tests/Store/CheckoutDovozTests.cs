/*
 * Plays one purchase with Dovoz through the bazaar's checkout while the realm's answers are held
 * back, so that the sheet is put away before the answer comes. A second sale is then tried in
 * between, and the late answer to the first has to bring the sheet back.
 */
using Qel;
using Selvane;

namespace Tests.Store;

public class CheckoutDovozTests
{
    [Fact]
    public void A_purchase_that_was_put_away_comes_back_with_its_answer() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("level 20", "give Dovoz 90000");
        QelBazaarWindow.Open();
        await visit.Game.Until(static () => QelDovozShop.Heard);
        await visit.Answered();
        var checkout = Scenes.FindComponent<QelBazaarWindow>()!.Checkout;
        var wares = QelDovozShop.Shelf.OrderBy(static line => line.cost).ToArray();
        var (first, second) = (wares[0], wares[1]);
        checkout.StartDovoz(first.item, "first", first.cost, null, balance: null);
        await visit.Game.Seconds(0.5);
        // Set after the shelf has been heard, so that it holds up the answer to the purchase and
        // leaves time for Escape.
        GameServers.OwnRealm!.Switches.Delay = TimeSpan.FromSeconds(1);
        await visit.Game.Click(Need("qelsc_primary"));
        await visit.Game.Press(Key.Escape);
        Assert.False(checkout.IsOpen);

        // Nothing else can be bought before the answer, and the player sees why.
        checkout.StartDovoz(second.item, "second", second.cost, null, balance: null);
        await visit.Game.Frames(2);
        Assert.Equal((true, "Buying..."), (checkout.IsOpen, ((Label)Need("qelsc_note")).Text));
        await visit.Game.Press(Key.Escape);
        // Nothing here opens the sheet again, so it must be the late answer that does.
        await visit.Game.Until(() => checkout.IsOpen);
        Assert.Equal("BOUGHT", ((Label)Need("qelsc_title")).Text);

        static Element Need(string name) => Panel.TopDown.Select(panel => panel.Root.Find(name)).OfType<Element>().First();
    });
}
