namespace Selvane;

/// <summary>One of the colours that are offered ready.</summary>
public sealed class ModularCharacterColorButton : CanvasPart
{
    public void ColorClicked() => GetInParents<ModularCharacterColor>()?.AdjustColor(Get<CanvasGraphic>()!.Colour);
}
