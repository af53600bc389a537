namespace Selvane;

/// <summary>Lets the game fight and drink for the player. While it does, the button is dark and a rim turns around it.</summary>
public sealed class CanvasAutoPlayButton : CanvasPart
{
    public CanvasButton toggleButton = null!;
    public SceneObject rotatingIndicator = null!;
    /// <summary>In degrees a second.</summary>
    public float rotationSpeed = 90;
    public Colour activeColor = new(0.616f, 0.616f, 0.616f);

    /// <summary>The potions follow the fight, whatever was switched elsewhere.</summary>
    public void Toggle()
    {
        Router.CountOnce();
        if (Scenes.FindComponent<AutoPlayHandler>() is not { } fight)
        {
            Log.Warning("AutoPlayHandler not found!");
            return;
        }
        fight.ToggleAutoPlay();
        var potions = Scenes.FindComponent<AutoConsumableHandler>();
        if (fight.IsAutoPlaying) potions?.Enable();
        else potions?.Disable();
    }

    protected override void OnFrame()
    {
        var isActive = AutoPlayHandler.AnyActive;
        rotatingIndicator.Active = isActive;
        toggleButton.NormalColour = isActive ? activeColor : Colour.White;
        if (isActive)
            rotatingIndicator.LocalRotation = Quaternion.About(Vector3.Forward, -rotationSpeed * Clock.Step) * rotatingIndicator.LocalRotation;
    }
}
