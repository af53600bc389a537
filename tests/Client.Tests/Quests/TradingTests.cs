/*
 * Tests buying, selling and repairing with a merchant. Calls go to NpcInteraction as the windows
 * would make them, a sale or repair is confirmed through the overlay's question, and the outcome
 * is read from the realm's ledger after the dialogue has come to rest. Prices in the expected
 * texts follow from the wares themselves, so changing those changes the numbers here.
 */
using Selvane;

namespace Tests.People;

public class TradingTests
{
    const int Amrita = 1301, SoldOut = 1107, Nightwarden = 1002;

    static NpcInteraction People => NpcInteraction.Instance!;

    static long Purse(Visit visit) => Qel.GameServers.OwnRealm!.World.Do(world => world.Ledger.Count(visit.Guest, "Verida"));

    /// <summary>
    /// Single makes this fail if two questions are open at once, so it also proves that only one
    /// was asked.
    /// </summary>
    static async Task<string> Question(Visit visit)
    {
        await visit.Game.Until(() => Qel.QelOverlay.IsAsking);
        return Qel.QelOverlay.Instance!.Root.Descendants.OfType<Label>().Single(label => label.Text.StartsWith("Do you want")).Text;
    }

    [Fact]
    public void Each_refusal_of_a_purchase_has_its_words() => Visit.ToTheWorld(async visit =>
    {
        visit.Listen(EVENTS.ERROR_MESSAGE);
        await visit.Try("give Verida 100");
        // No merchant has been addressed yet, so this buys nothing and adds no message to the
        // three expected below.
        People.PurchaseItemFromMerchant(Amrita, 1);
        await visit.Address("Barro");
        People.PurchaseItemFromMerchant(Amrita, 2);
        People.PurchaseItemFromMerchant(Nightwarden, 1);
        People.PurchaseItemFromMerchant(SoldOut, 1);
        await visit.Answered();
        await visit.Try("fill");
        People.PurchaseItemFromMerchant(Amrita + 1, 1);
        await visit.DialogueAtRest();

        // Of 100 Verida only the two Small Amrita were paid, at 15 apiece, which leaves 70; the
        // refused purchases cost nothing.
        Assert.Equal((70, 2), (Purse(visit), visit.Carried("Small Amrita").count));
        Assert.Equal(
        [
            "You do not have enough Verida to purchase that item",
            "The merchant does not have that item available for purchase",
            "You do not have any space in your bags to purchase that item",
        ], visit.Told(EVENTS.ERROR_MESSAGE).Select(told => told[0]));
    });

    [Fact]
    public void A_sale_and_a_repair_cost_what_their_one_question_said() => Visit.ToTheWorld(async visit =>
    {
        await visit.Summon("Barro", new(2, 0, 2));
        People.SellItemToMerchant(await visit.Receive("Forbidden Sword"));
        await visit.DialogueAtRest();
        Assert.False(Qel.QelOverlay.IsAsking, "A bound sword was given a price.");
        // A quarter of 18 is rounded to the even 4.
        People.SellItemToMerchant(await visit.Receive("Small Panaka", 20));
        // Twenty pieces at 4 come to 80. Rounding the whole sum instead of the single price would
        // give 90.
        Assert.Equal("Do you want to sell Small Panaka (x20) for 80 Verida?", await Question(visit));
        await visit.Agree();
        await visit.DialogueAtRest();
        Assert.Equal((80, false), (Purse(visit), Qel.QelOverlay.IsAsking));

        await visit.Outfit("Boots of the Long Road");
        await visit.Try("wear 100");
        await visit.DialogueAtRest();
        var before = Purse(visit);
        People.RepairItem(visit.Inventory.EquippedItems.Values.Single());
        Assert.Equal("Do you want to repair Boots of the Long Road for 70 Verida?", await Question(visit));
        await visit.Decline();
        // The Lampwort needs no repair and adds nothing, so the price stays 70. As the first
        // question was declined, the boots are still worn down at this point.
        People.RepairItems([visit.Inventory.EquippedItems.Values.Single(), await visit.Receive("Lampwort")]);
        Assert.Equal("Do you want to repair these items for 70 Verida?", await Question(visit));
        await visit.Agree();
        await visit.DialogueAtRest();
        Assert.Equal(before - 70, Purse(visit));
        Assert.All(visit.Inventory.EquippedItems.Values, worn => Assert.Equal(worn.maxDurability, worn.durability));
    });
}
