namespace Selvane;

/// <summary>A place of an action bar. It only points at an ability or an item; what lies there is the server's to say.</summary>
public sealed class UISelvaneActionBarSlot : UISelvaneDraggableSlot
{
    /// <summary>The bar of a slot that belongs to none: nothing can be laid there.</summary>
    public const int NoBar = -1;

    public UISelvaneActionBarSlot()
    {
        SlotBehaviour = DraggableBehaviour.Reference;
        On<MouseLeave>(_ => HideTooltip());
    }

    public SelvaneAction? action { get; private set; }
    public int barNum { get; private set; } = NoBar;

    public Key activateKey
    {
        get;
        set
        {
            field = value;
            Find<Label>("slot-hotkey")?.Text = value == Key.None ? "" : $"{value}".Replace("Alpha", "", StringComparison.Ordinal);
        }
    }

    public override bool IsOnActionBar => true;

    /// <summary>Asked for in every frame, so the text is made once.</summary>
    string Binding => field ??= $"ActionBar{slotNum + 1}";

    /// <summary>Takes a new action. One that shows the same as before keeps its icon, so that a drag goes on.</summary>
    public void UpdateActionData(SelvaneAction? action, int barNum)
    {
        this.action = action;
        this.barNum = barNum;
        UIActivatable ??= new(Need("slot"));
        UIActivatable.SetActivatable(action?.actionObject, ActivatableType.Action, this);
        UIActivatable.m_Root.Displayed = action?.actionObject is not null;
    }

    /// <summary>Call once a frame.</summary>
    public void ReadKey()
    {
        if (action?.actionObject is not null && barNum == Actions.Instance?.MainActionBar) SlotKey.Read(action, activateKey, Binding);
    }

    /// <summary>An item is looked up among those that the player has at each use.</summary>
    public override void Activate()
    {
        // The follow-up goes with its use.
        if (barNum == NoBar) WorldUse.MakesWay();
        action?.Activate();
    }

    public override void OnDrop()
    {
        if (barNum == NoBar || DragDropManager.CurrentlyDraggedObject is not { Link: null } icon || icon.Source == this) return;
        if (icon.ActivatableType == ActivatableType.Bag || icon.ActivatableObject is SelvaneAbility { passive: true }) return;
        if (icon.Source?.SlotBehaviour == DraggableBehaviour.Temporary || icon.state == ItemStates.Merchant) return;
        icon.SetDropTarget(this);
        var from = icon.Source is UISelvaneActionBarSlot { barNum: >= 0 } slot ? slot : null;
        Actions.Instance?.SetAction(barNum, slotNum, icon.ActivatableObject, from is not null, from?.barNum ?? 0, from?.slotNum ?? 0);
    }

    public override void Discarded()
    {
        if (barNum != NoBar) Actions.Instance!.SetAction(barNum, slotNum, null, false, 0, 0);
    }

    /// <summary>An icon that has moved on was taken off by the server.</summary>
    public override void ClearChildSlot() { }

    public void TakeDown()
    {
        HideTooltip();
        UIActivatable?.Dispose();
        UIActivatable = null;
    }

    protected override void ShowTooltip()
    {
        if (DragDropManager.CurrentlyDraggedObject is not null) return;
        if (action?.actionObject is SelvaneAbility ability) ability.ShowUITooltip(this);
        else (action?.actionObject as SelvaneInventoryItem)?.ShowUITooltip(this);
    }

    static void HideTooltip() => UISelvaneTooltip.Instance?.Hide();
}
