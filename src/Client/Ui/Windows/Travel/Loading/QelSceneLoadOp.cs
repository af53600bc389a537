namespace Qel;

/// <summary>A scene on its way in, whether it came with the game or is downloaded.</summary>
public sealed class QelSceneLoadOp
{
    /// <summary>The progress of a scene that is ready and held back.</summary>
    public const float Parked = 0.9f;

    // The last one that was held back and not released since.
    static QelSceneLoadOp? held;
    readonly SceneLoad load;
    readonly long bytesToFetch;

    internal QelSceneLoadOp(SceneLoad load, bool isDownloadable, long bytesToFetch)
    {
        this.load = load;
        IsDownloadable = isDownloadable;
        this.bytesToFetch = bytesToFetch;
        if (load.IsDone) TellFailure();
        else load.Completed += TellFailure;
    }

    public bool IsDownloadable { get; }
    public bool Failed => load.Failed;
    public bool isDone => load.IsDone;
    public bool IsParked => !isDone && progress >= Parked;
    public bool keepWaiting => !isDone;
    /// <summary>0 to 1.</summary>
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

    /// <summary>In bytes; false when nothing has to be fetched.</summary>
    public bool TryGetDownload(out long downloaded, out long total)
    {
        total = Failed ? 0 : bytesToFetch;
        downloaded = progress >= Parked ? total : (long)(total * (double)progress / Parked);
        return total > 0;
    }

    /// <summary>Nobody wants the scene any more: it never comes in, and nobody need wait for it.</summary>
    internal void Abandon()
    {
        if (held == this) held = null;
    }

    void TellFailure()
    {
        if (Failed) Log.Error($"[QEL SceneLoad] '{load.Name}' failed to load.\nIs it among the downloadable content, and in its catalog?");
    }

    [OnLoad(StartStep.GameParts)]
    static void ResetStatics() => held = null;
}
