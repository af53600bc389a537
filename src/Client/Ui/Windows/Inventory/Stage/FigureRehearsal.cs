namespace Qel;

/// <summary>
/// Draws the player's figure once behind the loading screen. Drivers translate a shader when it is first drawn with, which would hold up
/// the first window that shows the player.
/// </summary>
[StandsIn(Setups.All, Made.InEachScene)]
public sealed class FigureRehearsal : Component
{
    protected override void OnFrame()
    {
        // Tests and the tour do not wait for anything.
        var isWorthIt = Clock.SteppedBy is null && Engine.Options.Screen != ScreenKind.None && SceneCover.IsClosed;
        if (!isWorthIt || Play()) Object.Destroy();
    }

    /// <summary>False while the player has no body yet.</summary>
    internal static bool Play()
    {
        var stage = new SceneObject("Rehearsal").Add<QelWardrobeStage>();
        stage.SetActive(true);
        var isDrawn = stage.DrawOnce();
        stage.Object.DestroyNow();
        return isDrawn;
    }
}
