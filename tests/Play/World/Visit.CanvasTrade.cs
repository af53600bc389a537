using Qel;
using Selvane;

namespace Tests;

// Deals with merchants and friends, on the canvas and in the documents.
public sealed partial class Visit
{
    /// <summary>Talks with somebody, and chooses what he offers by the words of the reply.</summary>
    public async Task<SelvaneObjectNode> DealWith(string name, string reply)
    {
        var npc = await Accost(name);
        await Answer(reply);
        return npc;
    }

    /// <summary>Clicks the stall of Ana, who opens it before the player.</summary>
    public async Task LookAtAnasStall()
    {
        await MeetAna("as Ana stall");
        await Game.Until(() => AnasStall is { CreatedGo: true });
        await Settle();
        await ClickAt(OnScreen(AnasStall!.Position + Vector3.Up * 0.6f));
        await Answered();
        await Game.Until(static () => SelvanePlayerShop.Instance!.Shop is not null);
        await Painted();
    }

    /// <summary>Ends when her offer lies on the table.</summary>
    public async Task TradeWithAna()
    {
        await MeetAna("as Ana trade");
        await Game.Until(() => QelOverlay.IsAsking);
        await Agree();
        await Game.Until(() => SelvaneTrade.Instance!.TheirOffers[0] is not null);
        await Painted();
    }

    /// <summary>The same in the framework's documents.</summary>
    public async Task TradeWithAnaInDocuments()
    {
        static Element? Yes() => DocumentUi.Panel.Root.Descendants.FirstOrDefault(static element => element is { Name: "button-yes", IsShown: true });
        await MeetAna("as Ana trade");
        await Game.Until(static () => Yes() is not null);
        await Game.Seconds(0.4);
        await Game.Click(Yes()!);
        await Game.Until(() => SelvaneTrade.Instance!.TheirOffers[0] is not null);
        await Painted();
    }

    /// <summary>Unrolls a permit, and sells one stack in person.</summary>
    public async Task KeepStall(string sign, string ware, long price)
    {
        await Try("give Stall Permit");
        Carried("Stall Permit").Activate();
        var stall = Find<CanvasCreateShop>();
        await Game.Until(() => stall.IsOpen);
        var bags = Find<CanvasInventory>();
        bags.Show();
        stall.sellEntries[0].itemSlot.SetActivatable(bags.Slots.First(slot => slot.CurrentItem?.name == ware).CanvasActivatable!);
        stall.priceInput.RichInputFields[0].Text = $"{price}";
        stall.PriceSave();
        stall.messageInput.Text = sign;
        stall.StartShop();
        await Painted();
    }
}
