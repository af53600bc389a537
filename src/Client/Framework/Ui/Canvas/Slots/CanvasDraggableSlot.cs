namespace Selvane;

/// <summary>
/// A place in a canvas window for one icon. A slot takes an icon that is dropped on it by making itself the icon's drop target;
/// the icon then ends its drag by the <see cref="DraggableBehaviour"/> of both slots.
/// </summary>
public class CanvasDraggableSlot : CanvasPart, IHoverable, IDropTarget
{
    const float SecondsBetweenChecks = 1;

    public bool allowOverwrite = true;
    public int slotNum;
    public bool ammo;

    protected DraggableBehaviour slotBehaviour;
    protected CanvasSelvaneActivatable? canvasActivatable, backLink;

    /// <summary>Set it when the slot's own icon is dropped on it: that is no throwing away.</summary>
    protected bool droppedOnSelf;

    protected Routine? cor;

    public DraggableBehaviour SlotBehaviour { get => slotBehaviour; set => slotBehaviour = value; }
    public CanvasSelvaneActivatable? CanvasActivatable { get => canvasActivatable.Live(); set => canvasActivatable = value; }

    /// <summary>For a copy: the icon at home that it stands for.</summary>
    public CanvasSelvaneActivatable? BackLink { get => backLink.Live(); set => backLink = value; }

    /// <summary>Which buttons a click on its item offers: one of <see cref="ItemStates"/>. With none, the click uses the item at once.</summary>
    public virtual string ItemState => ItemStates.None;

    /// <summary>Icons there count all of their kind in the bags.</summary>
    public virtual bool IsOnActionBar => false;

    /// <summary>Its icon cannot be dragged away.</summary>
    public virtual bool KeepsIcon => IsOnActionBar;

    /// <summary>For a layout to bind: it shows the tooltip of the slot's icon, or hides it.</summary>
    public bool MouseEntered
    {
        get;
        set
        {
            field = value;
            if (!value || CanvasActivatable is not { } icon) HideTooltip();
            else if (icon.MayTell) BeginTelling(icon);
        }
    }

    public virtual void OnPointerEnter(CanvasPointer eventData) { }
    public virtual void OnPointerExit(CanvasPointer eventData) { }
    public virtual void OnDrop(CanvasPointer eventData) { }

    /// <summary>Its icon has moved to another slot.</summary>
    public virtual void ClearChildSlot() { }

    /// <summary>The same among slots, which say whether the server is told.</summary>
    public virtual void ClearChildSlot(bool send) { }

    /// <summary>Its icon was let go where nothing took it.</summary>
    public virtual void Discarded() { }

    public virtual void Activate() { }
    public virtual void ShowTooltip() { }

    /// <summary>Gives the icon at home its colours back.</summary>
    public void ResetSlot() => BackLink?.SetLink(null);

    public void HideTooltip()
    {
        CanvasTooltip.Instance?.HideUnlessPinned();
        cor?.Stop();
    }

    /// <summary>Takes the tooltip away once the pointer is on another canvas element. Over the world it stays.</summary>
    public IEnumerator<Wait?> CheckOver()
    {
        for (var show = true; show;)
        {
            if (Canvas.PickAll(SelvaneInputSystemManager.Instance.ScreenPoint) is [_, ..] hits) show = hits.FindAll(IsThisSlot).Count > 0;
            yield return Wait.Seconds(SecondsBetweenChecks);
        }
        HideTooltip();
    }

    /// <summary>
    /// Ends a drag that no slot has taken. The player's own things are thrown away over the world only: a slip of the hand onto a window costs
    /// nothing.
    /// </summary>
    internal void LetGo(bool isOverUi)
    {
        var isKept = droppedOnSelf || isOverUi && slotBehaviour == DraggableBehaviour.Standard;
        droppedOnSelf = false;
        if (!isKept) Discarded();
    }

    /// <summary>Shows a thing in the slot's icon, which is made when there is none.</summary>
    protected CanvasSelvaneActivatable? ShowIcon(Activatable thing, ActivatableType type, bool showCooldown = true)
    {
        var template = IsOnActionBar ? SelvaneSettings.Instance?.actionBarPrefab : SelvaneSettings.Instance?.inventoryItemPrefab;
        canvasActivatable = CanvasActivatable ?? template?.Make(Object).Get<CanvasSelvaneActivatable>();
        canvasActivatable?.SetActivatable(thing, type, this, showCooldown);
        return canvasActivatable;
    }

    protected override void OnDisabled() => ResetSlot();

    void BeginTelling(CanvasSelvaneActivatable icon)
    {
        cor?.Stop();
        icon.ShowTooltip(Object);
        cor = StartRoutine(CheckOver());
    }

    bool IsThisSlot(CanvasBox hit)
    {
        var slot = hit.Get<CanvasDraggableSlot>();
        SelvaneLogger.LogDebugMessage(slot is null ? "CanvasDraggableSlot CheckOver dds null"
            : slot == this ? "CanvasDraggableSlot CheckOver dds is this" : "GUIDraggableSlot CheckOver dds not this");
        return slot == this;
    }
}
