namespace Selvane;

/// <summary>Says where in a template the picker is.</summary>
public sealed class SelvanePicker : CanvasPart
{
    public CanvasColourPicker picker = null!;
}
