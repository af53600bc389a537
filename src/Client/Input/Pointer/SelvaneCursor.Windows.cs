/*
 * Keeps track of what the pointer is over in the windows, and lets an open window take a clicked
 * item. _cursorFrame holds "", MerchantItem or OverFrame, and a merchant item outranks the frames
 * listed in _cursorOverFrames. Each leave clears the state it ends and calls
 * CheckCursorFrameState, which falls back to any frame still listed.
 */
namespace Selvane;

// What windows tell the pointer.
public sealed partial class SelvaneCursor
{
    const string MerchantItem = "MerchantItem", OverFrame = "OverFrame";

    /// <summary>
    /// One entry for each time a frame is entered; a leave removes one, so a name entered twice
    /// must be left twice.
    /// </summary>
    readonly List<string> _cursorOverFrames = [];
    string _cursorFrame = "";

    /// <summary>Answers whether an open window has taken the clicked item, so that it is not used.</summary>
    public bool HandleCanvasActivatableUseOverride(CanvasSelvaneActivatable icon) => Hand(icon, ItemTakers.OnCanvas, static icon => icon.item);

    /// <inheritdoc cref="HandleCanvasActivatableUseOverride"/>
    public bool HandleUIActivatableUseOverride(UISelvaneActivatable icon) => Hand(icon, ItemTakers.InDocuments, static icon => icon.item);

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
        // Over a merchant item only the list shrinks; MerchantItemLeft looks at it again.
        if (_cursorFrame != OverFrame) return;
        _cursorFrame = "";
        CheckCursorFrameState();
    }

    static bool Hand<T>(T icon, ItemTaker<T>? taker, Func<T, SelvaneInventoryItem?> itemOf)
    {
        if (taker?.Wants(itemOf(icon)) is not true) return false;
        taker.Take!(icon);
        return true;
    }

    public void CheckCursorFrameState()
    {
        if (_cursorFrame != "" || _cursorOverFrames.Count == 0) return;
        _cursorFrame = OverFrame;
        // A carried item or ability keeps its picture over a frame.
        if (!CursorHasItem() && !CursorHasAbility()) ResetCursor();
    }
}
