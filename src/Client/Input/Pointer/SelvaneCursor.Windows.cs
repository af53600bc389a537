namespace Selvane;

/// <summary>Takes an item that the player has clicked, in place of its use.</summary>
public delegate void ItemClickedOverride(SelvaneInventoryItem item);

/// <summary>The same for the icon of an item in a canvas window.</summary>
public delegate void CanvasActivatableClickedOverride(CanvasSelvaneActivatable icon);

/// <summary>The same for the icon of an item in one of the framework's documents.</summary>
public delegate void UIActivatableClickedOverride(UISelvaneActivatable icon);

// What windows tell the pointer.
public sealed partial class SelvaneCursor
{
    const string MerchantItem = "MerchantItem", OverFrame = "OverFrame";

    readonly List<string> _cursorOverFrames = [];
    string _cursorFrame = "";
    readonly ClickTakers<ItemClickedOverride> itemClickedOverrides = new();
    readonly ClickTakers<CanvasActivatableClickedOverride> canvasActivatableClickedOverrides = new();
    readonly ClickTakers<UIActivatableClickedOverride> uiActivatableClickedOverrides = new();

    /// <summary>The window that takes the icons of documents; null when they are used.</summary>
    public object? TakesUIActivatables => uiActivatableClickedOverrides.Present?.Target;

    /// <summary>For a window that wants items picked for it, such as a bank. The last one to ask gets them until it takes that back.</summary>
    public void SetItemClickedOverride(ItemClickedOverride take) => itemClickedOverrides.Add(take);
    public void ClearItemClickedOverride(ItemClickedOverride take) => itemClickedOverrides.Remove(take);

    /// <summary>Answers whether a window has taken the click, so that the item is not used.</summary>
    public bool HandleItemUseOverride(SelvaneInventoryItem item)
    {
        if (itemClickedOverrides.Present is not { } take) return false;
        take(item);
        return true;
    }

    /// <inheritdoc cref="SetItemClickedOverride"/>
    public void SetCanvasActivatableClickedOverride(CanvasActivatableClickedOverride take) => canvasActivatableClickedOverrides.Add(take);
    public void ClearCanvasActivatableClickedOverride(CanvasActivatableClickedOverride take) => canvasActivatableClickedOverrides.Remove(take);

    /// <inheritdoc cref="HandleItemUseOverride"/>
    public bool HandleCanvasActivatableUseOverride(CanvasSelvaneActivatable icon)
    {
        if (canvasActivatableClickedOverrides.Present is not { } take) return false;
        take(icon);
        return true;
    }

    /// <inheritdoc cref="SetItemClickedOverride"/>
    public void SetUIActivatableClickedOverride(UIActivatableClickedOverride take) => uiActivatableClickedOverrides.Add(take);
    public void ClearUIActivatableClickedOverride(UIActivatableClickedOverride take) => uiActivatableClickedOverrides.Remove(take);

    /// <inheritdoc cref="HandleItemUseOverride"/>
    public bool HandleUIActivatableUseOverride(UISelvaneActivatable icon)
    {
        if (uiActivatableClickedOverrides.Present is not { } take) return false;
        take(icon);
        return true;
    }

    public bool _IsMouseOverUIButton() => _cursorFrame is MerchantItem or OverFrame;

    public void MerchantItemEntered()
    {
        SetCursor(CursorState.Loot);
        _cursorFrame = MerchantItem;
    }

    public void MerchantItemLeft()
    {
        if (_cursorFrame == MerchantItem) _cursorFrame = "";
        CheckCursorFrameState();
    }

    public void FrameEntered(string name)
    {
        _cursorOverFrames.Add(name);
        CheckCursorFrameState();
    }

    public void FrameLeft(string name)
    {
        _cursorOverFrames.Remove(name);
        if (_cursorFrame != OverFrame) return;
        _cursorFrame = "";
        CheckCursorFrameState();
    }

    public void CheckCursorFrameState()
    {
        if (_cursorFrame != "" || _cursorOverFrames.Count == 0) return;
        _cursorFrame = OverFrame;
        if (!CursorHasItem() && !CursorHasAbility()) ResetCursor();
    }
}
