/*
 * Checks that an answer from the realm reaches only the conversation or payment it belongs to.
 * Each test plays in the sample's world through a Visit. The first two compare the windows open
 * before and after a talk to find the one the talk opened, and run once for each set-up of the UI.
 * The last silences the realm and counts the requests that the client sends.
 */
using Qel;
using Selvane;

namespace Tests.Windows;

/// <summary>To which question an answer belongs.</summary>
public class AnswerTests
{
    public static TheoryData<string> Setups => [.. Setup.Names];

    /// <summary>
    /// Each read makes a new array, so a copy taken before a talk can be subtracted from a later
    /// one.
    /// </summary>
    static IDoor[] Open => [.. Scenes.FindComponents<IDoor>().Where(static window => window is Component { IsActive: true } && window.IsOpen)];

    [Theory, MemberData(nameof(Setups))]
    public void A_word_with_somebody_else_leaves_a_merchants_wares_where_they_were(string ui) => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("give Verida 500");
        var talk = NpcInteraction.Instance!;
        var before = Open;
        (await visit.Speak("Barro", "Merchant")).StartInteraction();
        await visit.Game.Until(static () => NpcInteraction.Instance!.MerchantItems.Count > 0);
        await visit.Game.Seconds(0.5);
        // Single fails unless exactly one window is new, once the dialogue and the inventory are
        // left out.
        var shop = Open.Except(before).Single(static window => window is not IDialogueDoor && window != Door<IInventoryDoor>.Window);

        await visit.Speak("Sisel", "Bank");
        await visit.Hear("close_dialogue", []);
        var ware = talk.MerchantItems.First(static ware => ware.count != 0);
        // The latest talk was with Sisel and has been closed, yet the purchase must still reach
        // Barro's wares.
        talk.PurchaseItemFromMerchant(ware.itemID, 1);
        await visit.Answered();
        Assert.True(shop.IsOpen);
        Assert.Contains(visit.Inventory.CarriedItems, item => item.templateId == ware.itemID);

        await visit.Hear("close_dialogue", []);
        Assert.True(shop.IsOpen);
        (await visit.Speak("Barro", "Merchant")).StartInteraction();
        await visit.Answered();
        await visit.Hear("close_dialogue", []);
        await visit.Game.Frames(3);
        Assert.False(shop.IsOpen);
    }, new() { Ui = ui });

    [Theory, MemberData(nameof(Setups))]
    public void A_stall_that_was_closed_by_mistake_opens_again_at_once(string ui) => Visit.ToTheWorld(async visit =>
    {
        var before = Open;
        await visit.OpenAnasStall();
        await visit.Answered();
        await visit.Game.Seconds(0.5);
        var stall = Open.Except(before).Single(static window => window != Door<IInventoryDoor>.Window);
        stall.Close();
        await visit.Game.Seconds(0.5);
        NpcInteraction.Instance!.GetInteractionOptionsForNpc(visit.AnasStall!.Oid);
        await visit.Answered();
        await visit.Game.Frames(3);
        Assert.True(stall.IsOpen);
    }, new() { Ui = ui });

    public static TheoryData<string> Payments => ["foundation.UPGRADE", QelDovozShop.Subtype, QelVendState.VendMessage];

    [Theory, MemberData(nameof(Payments))]
    public void What_may_still_be_carried_out_is_not_asked_for_again(string request) => Visit.ToTheWorld(async visit =>
    {
        // Without a first heartbeat there is nothing yet to judge by whether a request may be
        // under way.
        await visit.Game.Until(static () => NetworkAPI.MayBeUnderWay(Clock.Time), what: "a first heartbeat has come back");
        var asked = visit.Overhear(what => what == request);
        var switches = GameServers.OwnRealm!.Switches;
        switches.Silent = true;
        Pay();
        // The first payment has had no answer and may still be carried out, so the second must
        // send nothing, even 13 seconds later.
        await visit.Game.Seconds(13);
        Pay();
        await visit.Game.Seconds(0.5);
        Assert.Single(asked);

        switches.Silent = false;
        // An answered heartbeat after the silence settles the old request, so the next payment
        // goes out and the count rises from 1 to 2.
        visit.World.SendHeartBeatMessage();
        await visit.Answered();
        Pay();
        await visit.Answered();
        Assert.Equal(2, asked.Count);

        void Pay()
        {
            if (request == QelDovozShop.Subtype) QelDovozShop.Buy(1301, 1, 5);
            else if (request == QelVendState.VendMessage) QelVendState.Buy("slots", "pack", out _);
            else QelFoundationClient.Upgrade(1);
        }
    });
}
