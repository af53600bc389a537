namespace Selvane;

/// <summary>The buttons on the tooltip of a clicked item. Which they are depends on its slot, its type and the window in front.</summary>
[Needs(typeof(CanvasGroup))]
public sealed class ItemOption : CanvasPart
{
    const int MostToDivide = 199;

    /// <summary>The icon that was clicked. It is none any more once something else lies there than the card shows.</summary>
    public CanvasSelvaneActivatable? canvasSelvaneActivatable
    {
        get => field.Live() is { } icon && (told is null || told.IsSameAs(icon.item)) ? icon : null;
        set => (field, told) = (value, value?.item);
    }

    /// <summary>The item that lay there when it was clicked.</summary>
    SelvaneInventoryItem? told;

    public CanvasField? divideCount;
    public int count = 1;
    public SceneObject? DivideGO, EquipGO, UnequipGO, UpgradeGO, UseGO, CleanGO, MoveGO, SellGO, BuyGO, RepairGO, AddGO;

    /// <summary>The parent of the buttons. It takes no room while there are none.</summary>
    public SceneObject? buttons;

    /// <summary>The window that would take the item, as the buttons say.</summary>
    ItemTaker<CanvasSelvaneActivatable>? taker;

    public bool IsShown => Get<CanvasGroup>()!.Shown;

    public void ActivatePanel(string state, SelvaneInventoryItem item)
    {
        TurnOffAll();
        taker = ItemTakers.OnCanvas;
        // The count is still that of the last stack, and something stays where it is.
        if (item.count > 1) ShowCount(Math.Min(count, item.count - 1));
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
        canvasSelvaneActivatable?.OnClick();
        canvasSelvaneActivatable = null;
    }

    /// <summary>Mounts and ammunition are used whatever is open: a window has a button of its own for them.</summary>
    public void Use()
    {
        if (canvasSelvaneActivatable?.item is not { itemType: "Mounts" or "Ammo" } item)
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
        if (count > 0) canvasSelvaneActivatable?.Divide(count);
    }

    public void IncrementCount() => ShowCount(count + 1);
    public void DecrementCount() => ShowCount(count - 1);
    public void ChangeValue() => ShowCount(Typed ?? 1);

    public void Hide()
    {
        TurnOffAll();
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

    /// <summary>While the card is read, another window may have come in front, or the item have gone elsewhere.</summary>
    protected override void OnFrame()
    {
        if (!IsShown || told is null) return;
        if (canvasSelvaneActivatable is not { item: { } item } icon) CanvasTooltip.Instance?.Hide();
        else if (icon.state == ItemStates.Inventory && taker?.Work != ItemTakers.OnCanvas?.Work) ActivatePanel(ItemStates.Inventory, item);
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

    /// <summary>The options for an item, in the order in which they stand.</summary>
    SceneObject?[] Offer(string state, SelvaneInventoryItem item)
    {
        var divide = item.count > 1 ? DivideGO : null;
        var button = taker is null ? null : ButtonOf(taker.WordFor(item));
        return (state, item.itemType) switch
        {
            (ItemStates.Upgrade, _) => [CleanGO],
            (ItemStates.Bank, _) => [MoveGO],
            (ItemStates.Merchant, _) => [BuyGO],
            (ItemStates.Equip, _) => [UnequipGO],
            (ItemStates.Guild, _) => [divide, MoveGO],
            (not ItemStates.Inventory, _) => [],
            (_, "Mounts") => [UseGO, button],
            (_, "Ammo") => [divide, UseGO, button],
            _ when taker is not null => [taker.MayTakePart ? divide : null, button],
            _ when item.IsGear => [EquipGO],
            (_, "Consumable") => [divide, UseGO],
            _ => [divide],
        };
    }
}
