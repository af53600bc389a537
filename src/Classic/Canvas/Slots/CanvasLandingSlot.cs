namespace Selvane;

/// <summary>A slot for the player's own things. While one is dragged over it, it tells whether that can land there.</summary>
public abstract class CanvasLandingSlot : CanvasDraggableSlot
{
    /// <summary>Takes the colour of a yes or a no; the icon's own does so where there is one.</summary>
    public CanvasPicture? hover;

    /// <summary>Asks the server to let a thing go here; null where that does nothing.</summary>
    protected abstract Action? RequestFor(DroppedThing thing);

    /// <summary>For the colour alone: what is let go is for the server to judge.</summary>
    protected virtual bool Suits(DroppedThing thing) => RequestFor(thing) is not null;

    /// <summary>Whether an icon that lands here stays until the server has answered. Else it goes home.</summary>
    protected virtual bool Keeps(DroppedThing thing) => false;

    public sealed override void OnPointerEnter(CanvasPointer eventData)
    {
        if (IconIn(eventData) is not { } icon || SelvaneSettings.Instance is not { } settings) return;
        var light = icon.Source == this ? hover : CanvasActivatable?.hover ?? hover;
        light?.Colour = icon.Source != this && DroppedThing.Of(icon) is { } thing && Suits(thing)
            ? settings.itemDropColorTrue
            : settings.itemDropColorFalse;
        light?.Enabled = true;
    }

    public sealed override void OnPointerExit(CanvasPointer eventData) => PutOutLight();

    public sealed override void OnDrop(CanvasPointer eventData)
    {
        PutOutLight();
        if (IconIn(eventData) is not { } icon) return;
        if (icon.Source == this)
        {
            icon.PreventDiscard();
            return;
        }
        if (DroppedThing.Of(icon) is not { } thing || RequestFor(thing) is not { } request) return;
        request();
        if (Keeps(thing)) TakeOver(icon);
        else icon.PreventDiscard();
    }

    /// <summary>It has moved on, and may show itself elsewhere.</summary>
    public override void ClearChildSlot() => canvasActivatable = null;

    /// <summary>The icon stays where it was let go. The server's answer is what counts, and puts it back if need be.</summary>
    void TakeOver(CanvasSelvaneActivatable icon)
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
