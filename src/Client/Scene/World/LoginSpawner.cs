namespace Qel;

/// <summary>Puts downloadable things into the login scene, whose veil waits for them. What arrives after a clean-up is never shown.</summary>
public abstract class LoginSpawner : Component
{
    /// <summary>Whether a thing is turned and scaled as its spawn point is.</summary>
    public bool useSpawnRotation = true, useSpawnScale = true;

    readonly List<ContentCopy> instances = [];
    int spawnGeneration;

    public virtual void Clear()
    {
        spawnGeneration++;
        foreach (var instance in instances) instance.Release();
        instances.Clear();
    }

    protected override void OnEnabled() => Scenes.SceneUnloaded += OnSceneUnloaded;
    protected override void OnDisabled() => Scenes.SceneUnloaded -= OnSceneUnloaded;
    protected override void OnDestroyed() => Clear();

    /// <param name="placed">Is told of the thing when it stands at its point.</param>
    protected void Fetch(ContentReference reference, SceneObject point, SceneObject? parent, string failure, Action<SceneObject>? placed = null)
    {
        var generation = spawnGeneration;
        QelLoginSpawnTracker.Begin();
        _ = new ContentCopy(reference, parent ?? point, copy =>
        {
            QelLoginSpawnTracker.End();
            if (generation != spawnGeneration || copy.Result is not { } thing)
            {
                if (generation == spawnGeneration) Log.Warning(failure, this);
                copy.Release();
                return;
            }
            instances.Add(copy);
            Place(thing, point);
            placed?.Invoke(thing);
        });
    }

    protected void Place(SceneObject thing, SceneObject point)
    {
        thing.Position = point.Position;
        if (useSpawnRotation) thing.Rotation = point.Rotation;
        if (useSpawnScale) thing.LocalScale = point.LocalScale;
    }

    void OnSceneUnloaded(Scene scene) => Clear();
}
