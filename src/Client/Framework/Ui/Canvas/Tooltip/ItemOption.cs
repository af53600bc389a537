namespace Selvane;

/// <summary>The buttons on the tooltip of a clicked item. Which they are depends on its slot, its type and the windows that are open.</summary>
[Needs(typeof(CanvasGroup))]
public sealed class ItemOption : CanvasPart
{
    const int MostToDivide = 199;

    /// <summary>The icon that was clicked.</summary>
    public CanvasSelvaneActivatable? canvasSelvaneActivatable;

    public CanvasField? divideCount;
    public CanvasGroup? merchantCanvas, merchantCanvas2, UpgradeCanvas, BankCanvas, GuildCanvas;
    public CanvasGroup? ShopCanvas, RepairCanvas;
    public int count = 1;
    public SceneObject? DivideGO, EquipGO, UnequipGO, UpgradeGO, UseGO, CleanGO, MoveGO, SellGO, BuyGO, RepairGO;

    /// <summary>What holds the buttons. It takes no room while there are none.</summary>
    public SceneObject? buttons;

    public bool IsShown => Get<CanvasGroup>()!.Shown;

    bool IsMerchantOpen => IsOpen(merchantCanvas) || IsOpen(merchantCanvas2);

    public void ActivatePanel(string state, SelvaneInventoryItem item)
    {
        TurnOffAll();
        foreach (var button in Offer(state, item).OfType<SceneObject>())
        {
            button.Active = true;
            button.Index = int.MaxValue;
            buttons?.Active = true;
        }
        Get<CanvasTooltip>()?.IsPinned = true;
        if (state == ItemStates.Bank && !IsOpen(BankCanvas) || state == ItemStates.Merchant && !IsMerchantOpen && !IsOpen(ShopCanvas)) Hide();
    }

    public void Equip()
    {
        canvasSelvaneActivatable.Live()?.OnClick();
        canvasSelvaneActivatable = null;
    }

    /// <summary>Mounts and ammunition are used whatever is open. With all else, a window that takes clicks decides what a use is.</summary>
    public void Use()
    {
        if (canvasSelvaneActivatable.Live()?.item is not { itemType: "Mounts" or "Ammo" } item)
        {
            Equip();
            return;
        }
        item.Activate();
        canvasSelvaneActivatable = null;
        CanvasTooltip.Instance?.Hide();
    }

    public void Divide()
    {
        count = Typed ?? count;
        if (count > 0) canvasSelvaneActivatable.Live()?.Divide(count);
    }

    public void IncrementCount() => ShowCount(count + 1);
    public void DecrementCount() => ShowCount(count - 1);
    public void ChangeValue() => ShowCount(Typed ?? 1);

    public void Hide()
    {
        canvasSelvaneActivatable = null;
        Get<CanvasGroup>()!.Shown = false;
    }

    public void TurnOffAll()
    {
        ReadOnlySpan<SceneObject?> all = [DivideGO, EquipGO, UnequipGO, UpgradeGO, UseGO, CleanGO, MoveGO, SellGO, BuyGO, RepairGO, buttons];
        foreach (var button in all) button?.Active = false;
    }

    protected override void OnCreated()
    {
        merchantCanvas = Scenes.Find("Quillmere MerchantPanel")?.Get<CanvasGroup>() ?? merchantCanvas;
        merchantCanvas2 = Scenes.Find("Merchant2Panel")?.Get<CanvasGroup>() ?? merchantCanvas2;
        Hide();
        ShowCount(count);
    }

    int? Typed => divideCount?.Text.AsInt();

    static bool IsOpen(CanvasGroup? window) => window.Live() is { Opacity: 1 };

    void ShowCount(int number)
    {
        count = Math.Clamp(number, 1, MostToDivide);
        divideCount?.SetSilently($"{count}");
    }

    /// <summary>In the order in which they stand.</summary>
    SceneObject?[] Offer(string state, SelvaneInventoryItem item)
    {
        var divide = item.count > 1 ? DivideGO : null;
        var isGear = item.itemType is "Weapon" or "Armor";
        return (state, item.itemType) switch
        {
            (ItemStates.Upgrade, _) => [CleanGO],
            (ItemStates.Bank, _) => [MoveGO],
            (ItemStates.Merchant, _) => [BuyGO],
            (ItemStates.Equip, _) => [UnequipGO],
            (ItemStates.Guild, _) => [divide, MoveGO],
            (not ItemStates.Inventory, _) => [],
            (_, "Mounts") => [UseGO],
            (_, "Ammo") => [divide, UseGO],
            _ when IsOpen(UpgradeCanvas) => [isGear ? UpgradeGO : UseGO],
            _ when IsOpen(RepairCanvas) => [RepairGO],
            _ when IsMerchantOpen => [SellGO],
            _ when IsOpen(BankCanvas) => [MoveGO],
            _ when isGear => [EquipGO],
            (_, "Consumable") => [divide, UseGO],
            (_, "Material") when IsOpen(GuildCanvas) => [divide, MoveGO],
            _ => [divide],
        };
    }
}
