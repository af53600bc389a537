using Selvane;

namespace Qel;

// What sleep switches off. Each thing is switched off together with the way to put it back.
public sealed partial class QelAfkLock
{
    const string UiWindow = "Qel.AFK";

    /// <summary>Frames a second at most while asleep, of which one in <see cref="renderInterval"/> is drawn.</summary>
    public int sleepFps = 30, renderInterval = 3;

    /// <summary>Only told to the player: a desktop does not let a game dim its screen, so the black lock screen does that.</summary>
    public float sleepBrightness = 0.3f;

    readonly Wiring sleeping = new();

    public bool Asleep { get; private set; }

    public void Sleep()
    {
        if (Asleep) return;
        Asleep = true;
        if (Camera.Main is { } camera) Blind(camera);
        SlowDown();
        SelvaneUiSystem.AddMouseOverWindow(UiWindow);
        Scenes.SceneLoaded += WakeInNewScene;
        sleeping.AtEnd(() =>
        {
            Scenes.SceneLoaded -= WakeInNewScene;
            SelvaneUiSystem.RemoveMouseOverWindow(UiWindow);
        });
        Raise();
    }

    public void Wake()
    {
        if (!Asleep) return;
        Restore();
        Raise();
    }

    /// <summary>Has every frame drawn for a while, so that something can follow the pointer.</summary>
    public void HoldRendering(bool held)
    {
        if (Asleep) Screen.DrawInterval = held ? 1 : renderInterval;
    }

    void Restore()
    {
        Asleep = false;
        sleeping.Dispose();
    }

    void WakeInNewScene(Scene scene, SceneMode mode) => Wake();

    void Blind(Camera camera)
    {
        var before = (camera.Mask, camera.Clear, camera.Background, Quality.ImagePasses);
        camera.Mask = 0;
        camera.Clear = CameraClear.Colour;
        camera.Background = Colour.Black;
        Quality.ImagePasses = false;
        sleeping.AtEnd(() => (camera.Mask, camera.Clear, camera.Background, Quality.ImagePasses) = before);
    }

    void SlowDown()
    {
        var interval = Screen.DrawInterval;
        var cap = Quality.FrameCap;
        var sync = Quality.VerticalSync;
        Screen.DrawInterval = renderInterval;
        Quality.FrameCap = Math.Min(PlayerFps(), sleepFps);
        Quality.VerticalSync = false;
        sleeping.AtEnd(() =>
        {
            Screen.DrawInterval = interval;
            Quality.FrameCap = PlayerFps();
            Quality.VerticalSync = sync;
        });

        int PlayerFps() => FrameRateManager.Instance?.TargetFrameRate ?? cap;
    }
}
