namespace Qel;

/// <summary>Loads each track once and keeps it. One that has failed is not tried again.</summary>
sealed class TrackShelf
{
    readonly Dictionary<string, ContentLoad<SoundClip>> loaded = [];

    /// <summary>The load of a track, begun at the first question; null for a slot that names none.</summary>
    public ContentLoad<SoundClip>? Fetch(QelMusicTable.Clip? clip)
    {
        if (clip?.track is not { IsValid: true, Key: { } key }) return null;
        if (loaded.TryGetValue(key, out var load)) return load;
        load = Bundles.LoadOrBuiltIn<SoundClip>(key);
        load.Completed += done =>
        {
            if (done.IsValid && !done.Succeeded) Log.Warning($"[Qel Music] '{clip.label ?? key}' could not be loaded; that slot stays silent.");
        };
        return loaded[key] = load;
    }

    public void Release()
    {
        foreach (var load in loaded.Values) load.Release();
        loaded.Clear();
    }
}
