using Qel;
using Selvane;

namespace Tests.Guards;

// Other windows that come in between. None of them may close, or empty, the one that the player is at.
public sealed partial class Interruptions
{
    const string Preview = "a preview", SecondMerchant = "a second merchant";
    const string Cover = "another window over it", DoorBehind = "its own door behind another window";

    /// <summary>With these the player only looks elsewhere.</summary>
    static bool OnlyLooks(string second) => second is Preview or SecondMerchant or AnotherKey or Cover or DoorBehind;

    /// <summary>Also those that nothing is done in.</summary>
    async Task CoverEachWindow()
    {
        await TakeTheHarvest();
        foreach (var window in Windows.Where(IsLeft))
        {
            if (window.IsOpen || window == Door<IInventoryDoor>.Window || !await Open(window)) continue;
            window.Close();
            await Settle();
            await Interrupt($"a look at {window.GetType().Name}", new(() => Open(window)));
        }
    }

    /// <summary>What nobody takes is sent after the player a minute later, and would be counted with whatever he does then.</summary>
    async Task TakeTheHarvest()
    {
        await Visit.Try("harvest");
        while (FoundThing.InTheLand is [var left, ..])
        {
            left.Take();
            await Settle();
        }
        await Finish();
    }

    /// <summary>Lays a window over all that are open, and looks for them again.</summary>
    async Task Uncover(bool byItsDoor)
    {
        var covered = Array.FindAll(Windows, static window => window.IsOpen);
        IDoor cover = QelChronicleWindow.IsOpen ? QelMailWindow.Instance! : QelChronicleWindow.Instance!;
        cover.Open();
        await Settle();
        foreach (var window in covered.Where(IsInSight)) Fault(window, $"counts as seen behind {cover.GetType().Name}");
        if (!byItsDoor) cover.Close();
        foreach (var window in covered.Where(window => window is GameWindow { Suppressor: not null } && window.IsOpen))
        {
            if (byItsDoor) window.Open();
            await Game.Frames(2);
            if (byItsDoor && !IsInSight(window)) Fault(window, "stays behind another window though its door is opened");
        }
        if (!byItsDoor && covered.Any(static window => window is GameWindow { IsOpen: true }) && !covered.Any(IsInSight)) Fault(name, "is not seen once the window over it has closed");
        cover.Close();

        static bool IsInSight(IDoor window) => window is GameWindow { IsInSight: true };
    }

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
