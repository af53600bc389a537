namespace Selvane;

/// <summary>The buttons on the tooltip of a clicked item. Which they are depends on its slot, its type and the window in front.</summary>
[Needs(typeof(CanvasGroup))]
public sealed class ItemOption : CanvasPart
{
    const int MostToDivide = 199;

    /// <summary>The icon that was clicked.</summary>
    public CanvasSelvaneActivatable? canvasSelvaneActivatable;

    public CanvasField? divideCount;
    public int count = 1;
    public SceneObject? DivideGO, EquipGO, UnequipGO, UpgradeGO, UseGO, CleanGO, MoveGO, SellGO, BuyGO, RepairGO, AddGO;

    /// <summary>What holds the buttons. It takes no room while there are none.</summary>
    public SceneObject? buttons;

    /// <summary>Whose the item would be, as the buttons say.</summary>
    ItemTaker<CanvasSelvaneActivatable>? taker;

    public bool IsShown => Get<CanvasGroup>()!.Shown;

    public void ActivatePanel(string state, SelvaneInventoryItem item)
    {
        TurnOffAll();
        taker = ItemTakers.OnCanvas(item);
        foreach (var button in Offer(state, item).OfType<SceneObject>())
        {
            button.Active = true;
            button.Index = int.MaxValue;
            buttons?.Active = true;
        }
        Get<CanvasTooltip>()?.IsPinned = true;
    }

    public void Equip()
    {
        canvasSelvaneActivatable.Live()?.OnClick();
        canvasSelvaneActivatable = null;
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
        ReadOnlySpan<SceneObject?> all = [DivideGO, EquipGO, UnequipGO, UpgradeGO, UseGO, CleanGO, MoveGO, SellGO, BuyGO, RepairGO, AddGO, buttons];
        foreach (var button in all) button?.Active = false;
    }

    protected override void OnCreated()
    {
        Hide();
        ShowCount(count);
    }

    /// <summary>Another window may have come in front while the card is read.</summary>
    protected override void OnFrame()
    {
        if (!IsShown || canvasSelvaneActivatable.Live() is not { item: { } item, state: ItemStates.Inventory }) return;
        if (taker?.Work != ItemTakers.OnCanvas(item)?.Work) ActivatePanel(ItemStates.Inventory, item);
    }

    int? Typed => divideCount?.Text.AsInt();

    void ShowCount(int number)
    {
        count = Math.Clamp(number, 1, MostToDivide);
        divideCount?.SetSilently($"{count}");
    }

    SceneObject? ButtonOf(string word) => word switch
    {
        "Upgrade" => UpgradeGO,
        "Sell" => SellGO,
        "Move" => MoveGO,
        "Repair" => RepairGO,
        "Add" => AddGO,
        _ => UseGO,
    };

    /// <summary>In the order in which they stand.</summary>
    SceneObject?[] Offer(string state, SelvaneInventoryItem item)
    {
        var divide = item.count > 1 ? DivideGO : null;
        return (state, item.itemType) switch
        {
            (ItemStates.Upgrade, _) => [CleanGO],
            (ItemStates.Bank, _) => [MoveGO],
            (ItemStates.Merchant, _) => [BuyGO],
            (ItemStates.Equip, _) => [UnequipGO],
            (ItemStates.Guild, _) => [divide, MoveGO],
            (not ItemStates.Inventory, _) => [],
            _ when taker is not null => [taker.MayTakePart ? divide : null, ButtonOf(taker.WordFor(item))],
            (_, "Mounts") => [UseGO],
            _ when item.IsGear => [EquipGO],
            (_, "Consumable" or "Ammo") => [divide, UseGO],
            _ => [divide],
        };
    }
}
