using Qel;

namespace Selvane;

/// <summary>Lets buttons, tabs and lists of the canvas sound when they are pressed.</summary>
public sealed class CanvasSounds : Component
{
    protected override void OnFrame()
    {
        if (!Input.WasPressed(Key.Mouse0) || Router.Pick(Input.Pointer) is not CanvasBox) return;
        if (CanvasFocus.Selected?.Get<CanvasControl>() is CanvasButton or CanvasToggle or CanvasDropDown) QelUIAudio.Tick();
    }
}
