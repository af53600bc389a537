namespace Selvane;

/// <summary>Holds the icon that is on its way from one slot to another.</summary>
public static class DragDropManager
{
    public static UISelvaneActivatable? CurrentlyDraggedObject { get; set; }
}

/// <summary>A place for an item or an ability in the framework's windows. Each kind says what a drop, a click and a loss mean to it.</summary>
public abstract class UISelvaneDraggableSlot : Element
{
    protected UISelvaneDraggableSlot() => On<MouseEnter>(_ => ShowTooltip());

    public DraggableBehaviour SlotBehaviour { get; set; }
    public UISelvaneActivatable? UIActivatable { get; set; }
    /// <summary>The icon elsewhere that this slot's copy stands for.</summary>
    public UISelvaneActivatable? BackLink { get; set; }

    /// <summary>Its place, and the bag or container that it is a place of.</summary>
    public int slotNum, bagNum;
    /// <summary>Whether a drop may take the place of what lies here.</summary>
    public bool allowOverwrite = true;
    /// <summary>It shows the ammunition in use, which is no stack that could be moved.</summary>
    public bool ammo;

    /// <summary>Decides the buttons of an item's card: see <see cref="ITooltipSlot.state"/>.</summary>
    public virtual string CardState => "";
    /// <summary>It shows what somebody else wants, and not what can be had here.</summary>
    public virtual bool IsWanted => false;
    /// <summary>There an item counts all of its kind in the bags, and a click uses it at once.</summary>
    public virtual bool IsOnActionBar => false;

    /// <summary>
    /// The icon of <see cref="DragDropManager"/> was let go here. Whoever takes it calls its <see cref="UISelvaneActivatable.SetDropTarget"/>.
    /// </summary>
    public virtual void OnDrop() { }

    /// <summary>Its icon has moved to another slot.</summary>
    public virtual void ClearChildSlot() { }

    /// <summary>Its icon was thrown away: let go over the open world.</summary>
    public virtual void Discarded() { }

    public virtual void Activate() { }

    /// <summary>Gives the icon that it stood for back to its own slot.</summary>
    public void ResetSlot() => BackLink?.SetLink(null);

    protected virtual void ShowTooltip() { }
}
