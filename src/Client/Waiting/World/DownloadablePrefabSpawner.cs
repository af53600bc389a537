namespace Qel;

/// <summary>Shows a downloadable thing at its own place for a while, each time it is asked to.</summary>
public sealed class DownloadablePrefabSpawner : Component
{
    public ContentReference downloadablePrefab;

    /// <summary>In seconds.</summary>
    public float destroyDelay = 5;

    public void SpawnPrefab()
    {
        if (!downloadablePrefab.IsValid)
        {
            Log.Error("DownloadablePrefabSpawner: set a content reference on the component.", this);
            return;
        }
        _ = new ContentCopy(downloadablePrefab, Object, copy =>
        {
            copy.Result?.SetPlace(Object.Position, Quaternion.Identity);
            if (copy.Succeeded) Clock.Later(destroyDelay, copy.Release);
            else if (!Destroyed) Log.Error($"DownloadablePrefabSpawner: instantiating the content template failed. {copy.Error}", this);
        });
    }
}
