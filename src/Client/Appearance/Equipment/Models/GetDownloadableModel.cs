/*
 * Puts a model below its object on start, either by making directPrefab on the spot or by
 * requesting a ContentCopy. The answer arrives in OnDownloadableLoaded, which keeps the load in
 * this component's pool, asks again after a failure, or releases it if the component is gone.
 * GetPooledObject and ReturnToPool then lend out the pooled models by their active state. The
 * requests of all instances also share one static list, from which PendingLoads counts the
 * unfinished ones.
 */
namespace Selvane;

/// <summary>Brings in a model that is not part of its template: one of the game's own at once, a downloadable one when it has arrived.</summary>
public sealed class GetDownloadableModel : Component
{
    const int maxRetries = 3;
    /// <summary>
    /// Finished loads leave the list only when PendingLoads runs, so Track calls it above this
    /// count, lest the list grow where nobody asks.
    /// </summary>
    const int PruneAbove = 512;

    /// <summary>The loads of all models. Whoever loads a scene waits until there are none.</summary>
    static readonly List<ContentCopy> inFlight = [];

    public ContentReference m_DownloadableReference;

    /// <summary>Is taken instead of the downloadable model.</summary>
    public Template? directPrefab;

    // Below this object; the rotation as angles in degrees.
    public Vector3 PositionForModel, RotationForModel, ScaleForModel = Vector3.One;

    public int maxPoolSize = 5;

    /// <summary>
    /// Holds the loads, not the models, because releasing goes through the load. Shown and hidden
    /// models both count towards maxPoolSize.
    /// </summary>
    readonly List<ContentCopy> m_ObjectPool = [];
    bool isSpawning;
    int retryCount;

    public bool isModelLoaded { get; private set; }

    public ContentReference Reference => m_DownloadableReference;

    public static int PendingLoads()
    {
        inFlight.RemoveAll(static load => !load.IsValid || load.IsDone);
        return inFlight.Count;
    }

    public static void Track(ContentCopy load)
    {
        if (!load.IsValid || load.IsDone) return;
        inFlight.Add(load);
        if (inFlight.Count > PruneAbove) PendingLoads();
    }

    protected override void OnStarted()
    {
        if (directPrefab is not null)
        {
            // This model does not enter the pool, so GetPooledObject never returns it.
            Place(directPrefab.Make(Object));
            isModelLoaded = true;
        }
        else if (m_DownloadableReference.IsValid)
        {
            LoadAndInstantiateDownloadable();
        }
        else
        {
            Log.Error($"[{Name}] Invalid or missing Downloadable Reference!", this);
        }
    }

    protected override void OnDestroyed() => DestroyModel();

    public void LoadAndInstantiateDownloadable()
    {
        // Set before the request is made, so that even an answer during the constructor would find
        // it set and clear it.
        isSpawning = true;
        Track(new ContentCopy(m_DownloadableReference, Object, OnDownloadableLoaded));
    }

    void OnDownloadableLoaded(ContentCopy load)
    {
        isSpawning = false;
        // A load still under way when the component was destroyed was not yet in the pool, so
        // OnDestroyed could not release it.
        if (Destroyed) load.Release();
        else if (load.Result is { } model) Keep(load, model);
        else Retry(load);
    }

    void Keep(ContentCopy load, SceneObject model)
    {
        isModelLoaded = true;
        retryCount = 0;
        Place(model);
        if (m_ObjectPool.Count < maxPoolSize)
        {
            m_ObjectPool.Add(load);
            // A downloaded template may only place built-in ones, and then its sockets lie further down.
            if (model.GetInChildren<SelvaneMobSockets>(inactive: true) is { } sockets) Get<SelvaneMobAppearance>()?.SetupSockets(sockets);
        }
        else
        {
            Log.Warning($"[{Name}] Pool size exceeded, destroying excess object", this);
            load.Release();
        }
        GetInParents<SelvaneMobAppearance>()?.RequestMeshRecombine();
    }

    void Retry(ContentCopy failed)
    {
        failed.Release();
        Log.Error($"[{Name}] Failed to load downloadable object. Status: {failed.Status}. Error: {failed.Error?.Message}", this);
        // The first request and three retries make four failures in a row before it gives up. Only
        // a success sets the count back to 0.
        if (retryCount == maxRetries)
        {
            Log.Error($"Exceeded maximum retries. Asset failed to load for [{Name}].", this);
            return;
        }
        retryCount++;
        LoadAndInstantiateDownloadable();
    }

    void Place(SceneObject model)
    {
        model.SetLocalPlace(PositionForModel, Quaternion.FromAngles(RotationForModel));
        model.LocalScale = ScaleForModel;
    }

    /// <summary>A model that nobody shows, still hidden. Where there is none, another is fetched for the next time.</summary>
    public SceneObject? GetPooledObject()
    {
        // The model stays in the pool and counts as idle until the caller activates it, so a
        // second call before that returns the same one.
        if (m_ObjectPool.Find(load => load.Result is { Destroyed: false, ActiveInTree: false }) is { } idle) return idle.Result;
        if (isSpawning)
        {
            Log.Warning($"[{Name}] GetPooledObject called while already spawning. Consider waiting for completion.", this);
        }
        else if (m_ObjectPool.Count >= maxPoolSize)
        {
            Log.Warning($"[{Name}] Pool is at max capacity ({maxPoolSize}). All objects are active. "
                + "Consider increasing maxPoolSize or returning objects to pool.", this);
        }
        else if (m_DownloadableReference.IsValid)
        {
            LoadAndInstantiateDownloadable();
        }
        return null;
    }

    public void ReturnToPool(SceneObject? model)
    {
        // Being hidden is what makes a model idle again; one that is not from this pool is left as
        // it is.
        if (m_ObjectPool.Exists(load => load.Result == model)) model.Live()?.Active = false;
    }

    public void ClearPool()
    {
        foreach (var load in m_ObjectPool) load.Release();
        m_ObjectPool.Clear();
        isSpawning = false;
    }

    public void DestroyModel()
    {
        ClearPool();
        isModelLoaded = false;
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset() => inFlight.Clear();
}
