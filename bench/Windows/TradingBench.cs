/*
 * Fills one inventory with wares, bag cells and a vault page, then opens the merchant and the
 * vault in turn and times both with the same helper. Run keeps hold of the purse and the vault
 * page, so that a round can change one number in the data behind the open window. Measure closes
 * its window at the end, so the vault is timed without the merchant.
 */
using Qel;
using Selvane;

namespace Bench;

/// <summary>With 120 wares, or 200 cells of the vault beside 120 of the bags, an update may cost 8 ms, and the vault at rest 1.5.</summary>
static class TradingBench
{
    const int Wares = 120, VaultCells = 200, BagCells = 120;

    [Measures("trading")]
    public static void Run()
    {
        Yard.StartWithItems(VaultCells);
        // Beside the world the windows would be lost in the noise.
        Camera.Main!.Mask = 0;
        Camera.Main.Clear = CameraClear.Colour;
        Pace.Measure("no world and no window");
        var inventory = Inventory.Instance!;
        inventory.HandleBagInventoryUpdate(ItemBench.Snapshot(BagCells));
        var purse = inventory.currencies[1] = new() { id = 1, name = "Verida", current = 50_000 };
        SceneObject.Build("Trading", static owner =>
        {
            owner.Add<NpcInteraction>();
            owner.Add<QelMerchantWindow>();
            owner.Add<QelVaultWindow>();
        });

        NpcInteraction.Instance!.MerchantItems.AddRange(
            Enumerable.Range(1, Wares).Select(static id => new MerchantItem { itemID = id, count = -1, cost = id, purchaseCurrency = 1 }));
        QelMerchantWindow.Open();
        Measure(QelMerchantWindow.Instance!, "the merchant", round => purse.current = 50_000 + round);

        var page = inventory.storageItems[0] = new() { numSlots = VaultCells };
        // Slots count from 0 and template ids from 1, so slot 199 takes template 200, the number
        // StartWithItems was given.
        for (var slot = 0; slot < VaultCells; slot++) page.items[slot] = inventory.GetItemByTemplateID(slot + 1)!;
        QelVaultWindow.Open();
        Measure(QelVaultWindow.Instance!, "the vault", round => page.items[3].count = round + 2);
        Engine.Stop();
    }

    static void Measure(GameWindow window, string name, Action<int> change)
    {
        if (!window.IsOpen) throw new InvalidOperationException($"The window of {name} has not opened.");
        Pace.Rest();
        Pace.Measure($"{name} at rest");
        Pace.Cost($"nothing new at {name}", static _ => { });
        // The empty rounds before this are the baseline; what these take beyond them is the change
        // and the repaint.
        Pace.Cost($"an update of {name}", round =>
        {
            change(round);
            window.PaintSoon();
        });
        window.Close();
    }
}
