namespace Diya;

/// <summary>
/// Another look for the graphic beside it while the nearest control at or above it is in all of some states. Of several that fit, the last holds;
/// what that one leaves out stays the graphic's own.
/// </summary>
[Repeatable]
public sealed class CanvasStateLook : CanvasPart
{
    public ControlStates When { get; set; }
    public Colour? Colour { get; set; }
    public Picture? Picture { get; set; }
    public Colour? LineColour { get; set; }
    public BoxShadow[]? Shadows { get; set; }

    internal static CanvasStateLook? Choose(SceneObject element, ControlStates states)
    {
        if (states == ControlStates.None) return null;
        var parts = element.Components;
        for (var i = parts.Count - 1; i >= 0; i--)
            if (parts[i] is CanvasStateLook { Enabled: true } look && (look.When & states) == look.When) return look;
        return null;
    }
}
