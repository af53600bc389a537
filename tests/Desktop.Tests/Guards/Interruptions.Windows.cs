using Qel;
using Selvane;

namespace Tests.Guards;

// Other windows that come in between. None of them may close, or empty, the one that the player is at.
public sealed partial class Interruptions
{
    const string Preview = "a preview", SecondMerchant = "a second merchant";

    /// <summary>With these the player only looks elsewhere.</summary>
    static bool OnlyLooks(string second) => second is Preview or SecondMerchant or AnotherKey;

    async Task TakePermit()
    {
        await Visit.Arrange("give Stall Permit");
        Visit.Carried("Stall Permit").Activate();
        await Game.Until(static () => QelInventoryWindow.InVendMode || Scenes.FindComponent<CanvasCreateShop>() is { IsOpen: true }
            || Scenes.FindComponent<UISelvaneCreateShop>() is { IsVisible: true }, what: "the stall can be laid out");
    }

    /// <summary>The player's own stall as a buyer sees it, or what somebody wears.</summary>
    async Task LookInPassing()
    {
        var ware = Visit.Carried(Ware);
        if (Door<IStallDoor>.Window is { } stall)
            stall.PreviewAsBuyer([new() { itemOid = ware.itemId!.ToLong(), templateId = ware.templateId, name = Ware, count = 1, price = 5 }], "Mine", (_, _) => ware);
        else Door<IInspectDoor>.Window?.UpdateCharacterData(Visit.Player.Oid);
        await Settle();
    }
}
