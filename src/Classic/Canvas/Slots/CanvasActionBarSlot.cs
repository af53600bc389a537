namespace Selvane;

/// <summary>
/// A slot of an action bar. It points at an ability, or at whatever the player has of an item. What is let go on it goes home again, and shows
/// here when the server says so.
/// </summary>
public sealed class CanvasActionBarSlot : CanvasDraggableSlot
{
    static readonly string[] usedUp = ["potion", "elixir", "flask", "orb", "food", "drink"];

    public CanvasButton? button;
    public Key activateKey;

    SelvaneAction? action;

    /// <summary>-1 for the follow-up, which lies on no bar.</summary>
    int barNum;

    /// <summary>Asked for in every frame, so the text is made once.</summary>
    string Binding => field ??= $"ActionBar{slotNum + 1}";

    public CanvasActionBarSlot() => slotBehaviour = DraggableBehaviour.Reference;

    public override bool IsOnActionBar => true;

    public static bool IsConsumableItem(SelvaneInventoryItem item) =>
        item.itemType.Contains("consumable", StringComparison.OrdinalIgnoreCase)
        || usedUp.Any(word => item.name.Contains(word, StringComparison.OrdinalIgnoreCase));

    public void UpdateActionData(SelvaneAction? action, int barNum)
    {
        this.action = action;
        this.barNum = barNum;
        if (action?.actionObject is { } thing) ShowIcon(thing, ActivatableType.Action);
        else Empty();
    }

    public override void Activate()
    {
        // The follow-up goes with its use.
        if (barNum < 0) WorldUse.MakesWay();
        action?.Activate();
    }

    public override void OnDrop(CanvasPointer eventData)
    {
        if (eventData.Dragged?.Get<CanvasSelvaneActivatable>() is not { Link: null, ActivatableObject: { } thing } icon) return;
        if (icon.ActivatableType == ActivatableType.Bag || icon.Source is not { SlotBehaviour: not DraggableBehaviour.Temporary } home) return;
        if (thing is not (SelvaneAbility { passive: false } or SelvaneInventoryItem)
            || thing is SelvaneInventoryItem item && !IsConsumableItem(item)) return;
        icon.PreventDiscard();
        if (home != this) Actions.Instance!.SetAction(barNum, slotNum, thing, movingSlot: false, 0, 0);
    }

    public override void ClearChildSlot()
    {
        canvasActivatable = null;
        action = null;
        Actions.Instance!.SetAction(barNum, slotNum, null, movingSlot: false, 0, 0);
    }

    public override void Discarded()
    {
        CanvasActivatable?.Object.DestroyNow();
        ClearChildSlot();
    }

    protected override void OnFrame()
    {
        if (action?.actionObject is not null && barNum == Actions.Instance?.MainActionBar) SlotKey.Read(action, activateKey, Binding);
    }

    void Empty()
    {
        if (CanvasActivatable is not { } icon) return;
        icon.Object.DestroyNow();
        canvasActivatable = null;
        if (MouseEntered) HideTooltip();
    }
}
