namespace Selvane;

/// <summary>A swatch: it tells the colour of its button to whoever takes the notice. No played scene has it.</summary>
public sealed class CanvasSendColor : CanvasPart
{
    public SceneObject? receiver;
    public string functionName = "";

    public void SendButtonColor()
    {
        if (Get<CanvasButton>() is { } button) receiver.Live()?.Send(functionName, button.NormalColour);
    }
}
