namespace Qel;

/// <summary>The emblems of the paths that a character can walk, by their names.</summary>
public static class QelJobIcons
{
    /// <summary>The emblems that were looked for, also those that don't exist, so that none is looked for twice.</summary>
    static readonly Dictionary<string, Picture?> cache = [];

    public static Picture? Get(string? jobName)
    {
        if (string.IsNullOrEmpty(jobName)) return null;
        var key = jobName.Trim().ToLowerInvariant();
        if (!cache.TryGetValue(key, out var emblem)) cache[key] = emblem = Resources.Load<Picture>("Qel/JobIcons/job_" + key);
        return emblem;
    }

    /// <summary>The background that shows a path; null for none.</summary>
    public static Picture? Background(string? jobName, Picture? fallback) => Get(jobName) ?? fallback;
}
