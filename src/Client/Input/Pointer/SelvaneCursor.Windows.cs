namespace Selvane;

// What windows tell the pointer.
public sealed partial class SelvaneCursor
{
    const string MerchantItem = "MerchantItem", OverFrame = "OverFrame";

    readonly List<string> _cursorOverFrames = [];
    string _cursorFrame = "";

    /// <summary>Answers whether an open window has taken the clicked item, so that it is not used.</summary>
    public bool HandleCanvasActivatableUseOverride(CanvasSelvaneActivatable icon) => Hand(icon, icon.item, ItemTakers.OnCanvas);

    /// <inheritdoc cref="HandleCanvasActivatableUseOverride"/>
    public bool HandleUIActivatableUseOverride(UISelvaneActivatable icon) => Hand(icon, icon.item, ItemTakers.InDocuments);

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

    static bool Hand<T>(T icon, SelvaneInventoryItem? item, ItemTaker<T>? taker)
    {
        if (taker?.Wants(item) is not true) return false;
        taker.Take!(icon);
        return true;
    }

    public void CheckCursorFrameState()
    {
        if (_cursorFrame != "" || _cursorOverFrames.Count == 0) return;
        _cursorFrame = OverFrame;
        if (!CursorHasItem() && !CursorHasAbility()) ResetCursor();
    }
}
