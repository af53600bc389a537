using Selvane;

namespace Qel;

/// <summary>
/// Draws the player's figure once behind the loading screen. Drivers translate a shader when it is first drawn with, which would hold up
/// the first window that shows the player.
/// </summary>
[StandsIn(Setups.All, Made.InEachScene)]
public sealed class FigureRehearsal : Component
{
    protected override void OnStarted()
    {
        // Tests and the tour do not wait for anything.
        if (Clock.SteppedBy is null && Engine.Options.Screen != ScreenKind.None && SceneCover.IsClosed) Play();
        Object.Destroy();
    }

    internal static void Play()
    {
        var stage = new SceneObject("Rehearsal").Add<QelWardrobeStage>();
        stage.SetActive(true);
        stage.DrawOnce();
        stage.Object.DestroyNow();
    }
}
