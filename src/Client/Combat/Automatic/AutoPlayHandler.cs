namespace Selvane;

/// <summary>Sits on the camera, and knows whether the game is fighting in the player's stead.</summary>
public sealed partial class AutoPlayHandler : Component
{
    public bool isAutoPlaying;

    public static bool AnyActive { get; private set; }

    public void StopAutoPlay()
    {
        isAutoPlaying = false;
        AutoAttackController.Instance?.NotifyTargetLost();
        Log.Info("[AutoPlay] STOPPED");
        SelvaneEventSystem.DispatchIfHeard("AUTOPLAY_TOGGLE", "false");
    }
}
