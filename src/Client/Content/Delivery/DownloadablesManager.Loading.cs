namespace Selvane;

// The loading pass.
public sealed partial class DownloadablesManager
{
    public async Task InitializeAndLoad()
    {
        if (refreshCatalog && !await UpdateCatalogWithRetry())
            Log.Warning("[DownloadablesManager] Catalog update failed. Proceeding with existing catalog.", this);
        if (!ended) await LoadAllAsync();
    }

    public async Task<bool> UpdateCatalogWithRetry()
    {
        var update = await Retry(static () => Bundles.UpdateCatalogues(), static attempt => $"Catalog update attempt {attempt} failed");
        update?.Release();
        return update is not null;
    }

    /// <summary>One pass. It ends with its component: what comes later belongs to another scene.</summary>
    public async Task LoadAllAsync()
    {
        if (isLoading)
        {
            Log.Warning("[DownloadablesManager] Already loading. Ignoring duplicate call.", this);
            return;
        }
        var references = prefabRefs.Where(static reference => reference.IsValid).ToArray();
        var labels = labelsToLoad.Where(static label => !string.IsNullOrWhiteSpace(label)).ToArray();
        if (references.Length == 0 && labels.Length == 0)
        {
            Log.Warning("[DownloadablesManager] No prefab refs and no labels — nothing to load.", this);
            Finish();
            return;
        }
        isLoading = true;
        AllPrefabsLoaded = false;
        try
        {
            // Everything is fetched at the same time and placed in one go.
            var singles = references.Select(LoadRefWithRetry).ToArray();
            var groups = labels.Select(LoadLabelWithRetry).ToArray();
            var templates = (await Task.WhenAll(singles)).Concat((await Task.WhenAll(groups)).SelectMany(static group => group)).ToArray();
            if (ended) return;
            Place(templates);
            if (makeStatics) ApplyStaticBatchingToAll();
        }
        finally
        {
            isLoading = false;
        }
        Finish();
    }

    /// <summary>Places one of each. Those that could not be had are null and count as expected.</summary>
    void Place(Template?[] templates)
    {
        var made = 0;
        foreach (var template in templates)
        {
            if (!template.Exists()) continue;
            var placed = template!.Make(parentContainer.Live());
            placed.Name = template.Name;
            loadedObjects.Add(placed);
            OnLoadProgress?.Invoke(++made, templates.Length);
        }
    }

    static void Finish()
    {
        AllPrefabsLoaded = true;
        OnAllPrefabsLoaded?.Invoke();
    }

    async Task<Template?> LoadRefWithRetry(ContentReference reference)
    {
        var load = await Retry(() => Bundles.Load<Template>(reference.Key!), attempt => $"Ref load attempt {attempt} failed for: {reference.Key}");
        return load?.Result;
    }

    async Task<IReadOnlyList<Template>> LoadLabelWithRetry(string label)
    {
        var load = await Retry(() => Bundles.LoadAll<Template>(label), attempt => $"Label load attempt {attempt} failed for label: '{label}'");
        return load?.Result ?? [];
    }

    /// <summary>The work once it has succeeded; null when it did not in all attempts, or when the component is gone.</summary>
    async Task<TLoad?> Retry<TLoad>(Func<TLoad> start, Func<string, string> describe) where TLoad : ContentLoad
    {
        for (var attempt = 1; attempt <= maxRetries && !ended; attempt++)
        {
            if (attempt > 1) await Clock.After(retryDelaySeconds);
            if (ended) return null;
            var load = start();
            // Held from now on, so that it ends with the component.
            handles.Add(load);
            inFlight.Add(load);
            await load.Task;
            inFlight.Remove(load);
            if (load.Succeeded) return load;
            handles.Remove(load);
            load.Release();
            if (!ended) Log.Warning($"[DownloadablesManager] {describe($"{attempt}/{maxRetries}")}: {load.Error?.Message}", this);
        }
        return null;
    }
}
