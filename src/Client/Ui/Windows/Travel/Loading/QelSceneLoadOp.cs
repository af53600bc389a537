namespace Qel;

/// <summary>A scene on its way in, whether it came with the game or is downloaded.</summary>
public sealed class QelSceneLoadOp
{
    // The last one that was held back and not released since.
    static QelSceneLoadOp? held;
    readonly SceneLoad load;

    internal QelSceneLoadOp(SceneLoad load, bool isDownloadable) => (this.load, IsDownloadable) = (load, isDownloadable);

    public bool IsDownloadable { get; }
    public bool Failed => load.Failed;
    public bool isDone => load.IsDone;
    /// <summary>0 to 1; stands at 0.9 while the scene is ready and held back.</summary>
    public float progress => load.Progress;

    /// <summary>While false, a scene that is ready waits.</summary>
    public bool allowSceneActivation
    {
        get => load.AllowSceneActivation;
        set
        {
            if (!value) held = this;
            else if (held == this) held = null;
            load.AllowSceneActivation = value;
        }
    }

    /// <summary>A scene is being held back: nothing may block the frame until it is in.</summary>
    public static bool ActivationHeld => held is { Failed: false, isDone: false, allowSceneActivation: false };

    [OnLoad(LoadPhase.Reset)]
    static void ResetStatics() => held = null;
}
