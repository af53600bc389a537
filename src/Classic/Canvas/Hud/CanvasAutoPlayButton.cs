namespace Selvane;

/// <summary>Lets the game fight for the player, and shows that it does.</summary>
public sealed class CanvasAutoPlayButton : CanvasPart
{
    public CanvasGraphic activeMark = null!;

    public void Toggle() => Scenes.FindComponent<AutoPlayHandler>()?.ToggleAutoPlay();

    protected override void OnFrame() => activeMark.Enabled = AutoPlayHandler.AnyActive;
}
