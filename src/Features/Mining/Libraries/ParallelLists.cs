namespace Qel;

/// <summary>A library's keys, and its templates in the same order.</summary>
static class ParallelLists
{
    /// <summary>The first template for a key that has none.</summary>
    public static Template? Find<TKey>(TKey[]? keys, Template?[]? templates, TKey key)
    {
        if (keys is null || templates is null) return null;
        var index = Array.IndexOf(keys, key);
        return templates.ElementAtOrDefault(index >= 0 && index < templates.Length ? index : 0);
    }
}
