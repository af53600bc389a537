namespace Qel;

/// <summary>Finds the templates of coordinated effects by their path, and never makes the game wait for one.</summary>
public static partial class QelCoordLibrary
{
    static readonly Dictionary<string, Template> cache = new(StringComparer.Ordinal);

    /// <summary>The template at a path; null when there is none, or none yet.</summary>
    public static Template? Resolve(string key)
    {
        if (key.Length == 0) return null;
        if (cache.GetValueOrDefault(key).Live() is { } known) return known;
        if (Resources.Load<Template>(key) is not { } template) return null;
        return cache[key] = template;
    }

    [OnLoad(LoadPhase.Reset)]
    static void ResetStatics() => cache.Clear();
}
