namespace Selvane;

/// <summary>A slot for the player's own things. While one is dragged over it, it tells whether that can land there.</summary>
public abstract class CanvasLandingSlot : CanvasDraggableSlot
{
    /// <summary>Takes the colour of a yes or a no; the icon's own does so where there is one.</summary>
    public CanvasPicture? hover;

    /// <summary>Whether it would do anything to let an icon go here.</summary>
    protected abstract bool Takes(CanvasSelvaneActivatable icon);

    /// <summary>For the colour alone: what is let go is for the server to judge.</summary>
    protected virtual bool Suits(CanvasSelvaneActivatable icon) => Takes(icon);

    protected abstract void Land(CanvasSelvaneActivatable icon);

    public sealed override void OnPointerEnter(CanvasPointer eventData)
    {
        if (IconIn(eventData) is not { } icon || SelvaneSettings.Instance is not { } settings) return;
        var light = icon.Source == this ? hover : CanvasActivatable?.hover ?? hover;
        light?.Colour = icon.Source != this && Suits(icon) ? settings.itemDropColorTrue : settings.itemDropColorFalse;
        light?.Enabled = true;
    }

    public sealed override void OnPointerExit(CanvasPointer eventData) => PutOutLight();

    public sealed override void OnDrop(CanvasPointer eventData)
    {
        PutOutLight();
        if (IconIn(eventData) is not { } icon) return;
        if (icon.Source == this) icon.PreventDiscard();
        else if (Takes(icon)) Land(icon);
    }

    /// <summary>It has moved on, and may show itself elsewhere.</summary>
    public override void ClearChildSlot() => canvasActivatable = null;

    /// <summary>False for a copy or a reference, and for what such a copy stands for.</summary>
    protected static bool IsTheThingItself(CanvasSelvaneActivatable icon) =>
        icon is { Link: null, Source.SlotBehaviour: DraggableBehaviour.Standard or DraggableBehaviour.SourceOnly };

    /// <summary>Whether it belongs to the player, and not to a merchant.</summary>
    protected static bool IsOwnItem(CanvasSelvaneActivatable icon) =>
        IsTheThingItself(icon) && icon is { ActivatableType: ActivatableType.Item, item: not null, state: not ItemStates.Merchant };

    /// <summary>The icon stays where it was let go. The server's answer is what counts, and puts it back if need be.</summary>
    protected void TakeOver(CanvasSelvaneActivatable icon)
    {
        icon.SetDropTarget(this);
        canvasActivatable = icon;
    }

    protected void Empty()
    {
        CanvasActivatable?.Object.DestroyNow();
        canvasActivatable = null;
        if (MouseEntered) HideTooltip();
    }

    static CanvasSelvaneActivatable? IconIn(CanvasPointer pointer) => pointer.Dragged?.Get<CanvasSelvaneActivatable>();

    void PutOutLight()
    {
        hover?.Enabled = false;
        CanvasActivatable?.hover?.Enabled = false;
    }
}
