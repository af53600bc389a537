namespace Selvane;

/// <summary>A slot of the framework's windows, with the icon of what lies in it. Most are made by code from one of the framework's cells.</summary>
public abstract class UISelvaneCellSlot : UISelvaneDraggableSlot
{
    protected UISelvaneCellSlot() => On<Detach>(_ => TakeDown());

    /// <summary>The element that the icon fills.</summary>
    protected virtual Element IconPlace => Need("slot-container");

    /// <summary>The cell fills the whole pitch of its grid, so that nothing is let go between two of them.</summary>
    protected void Build(Layout? cell) => cell?.Fill(this);

    /// <summary>The icon stays the same, so that a drag goes on while the slot is told anew what it holds.</summary>
    protected void ShowIcon(SelvaneInventoryItem? thing, ActivatableType type)
    {
        if (thing is null && UIActivatable is null) return;
        UIActivatable ??= new(IconPlace);
        UIActivatable.SetActivatable(thing, type, this);
        if (SlotBehaviour == DraggableBehaviour.Standard) UISelvaneHoldingSlot.LinkTo(thing, UIActivatable);
        UIActivatable.m_Root.Displayed = thing is not null;
    }

    /// <summary>Lets go of everything when the slot has left the screen: it may never come back.</summary>
    protected virtual void TakeDown()
    {
        UIActivatable?.Dispose();
        UIActivatable = null;
    }
}
