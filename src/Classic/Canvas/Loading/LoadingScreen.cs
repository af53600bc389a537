using System.Globalization;

namespace Selvane;

/// <summary>
/// The simplest cover of all: one picture over the whole screen while a scene loads, and for a moment after a long teleport.
/// No played scene has it.
/// </summary>
public sealed class LoadingScreen : ListeningComponent
{
    /// <summary>For a load that never reports back, in seconds.</summary>
    const float LongestLoad = 1000;

    /// <summary>Shared by all of them.</summary>
    static bool sceneReady = true;

    public Picture? texture;
    /// <summary>How long the picture stays once the scene is there, in seconds.</summary>
    public float loadingScreenExtraDuration;
    public float minTeleportDistanceToShow = 15;

    double loadingScreenExpiry = -1;

    public static bool IsShown => !sceneReady;

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.LOADING_SCENE_START, () =>
        {
            SelvaneLogger.LogDebugMessage("Showing loading screen");
            ShowFor(LongestLoad);
        });
        wiring.Event(EVENTS.LOADING_SCENE_END, () =>
        {
            SelvaneLogger.LogDebugMessage("Hiding loading screen");
            sceneReady = true;
        });
        wiring.Event(EVENTS.PLAYER_TELEPORTED, OnTeleported);
        Scenes.SceneLoaded += OnSceneLoaded;
        wiring.AtEnd(() => Scenes.SceneLoaded -= OnSceneLoaded);
    }

    protected override void OnFrame()
    {
        if (loadingScreenExpiry < Clock.Time) sceneReady = true;
        if (!sceneReady && texture is not null) Sketch.Draw(texture, new(0, 0, Screen.Width, Screen.Height));
    }

    void OnSceneLoaded(Scene scene, SceneMode mode) => loadingScreenExpiry = Clock.Time + loadingScreenExtraDuration;

    void OnTeleported(SelvaneEventData news)
    {
        if (!float.TryParse(news.eventArgs.FirstOrDefault(), CultureInfo.InvariantCulture, out var distance)) return;
        if (distance <= minTeleportDistanceToShow) return;
        SelvaneLogger.LogDebugMessage("Got player teleport");
        ShowFor(loadingScreenExtraDuration);
    }

    void ShowFor(float seconds)
    {
        sceneReady = false;
        loadingScreenExpiry = Clock.Time + seconds;
    }
}
