namespace Qel;

/// <summary>Shows an outline around a text field while the player writes in it.</summary>
public sealed class QelInputFieldFocusRing : CanvasPart
{
    public CanvasGraphic? ring;

    protected override void OnCreated() => ring?.Enabled = false;
    protected override void OnFrame() => ring?.Enabled = Get<CanvasField>() is { IsFocused: true };
    protected override void OnDisabled() => ring.Live()?.Enabled = false;
}
