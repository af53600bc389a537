namespace Qel;

/// <summary>Gives further graphics the tint that a control has given its own for its state.</summary>
public sealed class QelGraphicTintRelay : Component
{
    public CanvasGraphic?[] extras = [];

    CanvasControl? selectable;

    protected override void OnCreated() => selectable = Get<CanvasControl>();

    protected override void OnLateFrame()
    {
        if (selectable.Live()?.Target is not { } source) return;
        foreach (var extra in extras) extra.Live()?.StateTint = source.StateTint;
    }
}
