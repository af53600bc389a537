namespace Qel;

/// <summary>The portraits that maps show for people and creatures, found by a name that need only be similar.</summary>
public sealed class OndaraAvatarSet
{
    public sealed record Entry(string name, Sprite? sprite);

    public List<Entry> entries = [];

    OrderedDictionary<string, Sprite>? _exact;

    public static string Key(string? text) => string.Concat((text ?? "").Where(char.IsLetterOrDigit)).ToLowerInvariant();

    /// <summary>Failing the very name, the longest that holds it or is held by it.</summary>
    public Sprite? Find(string? name)
    {
        // The empty key is part of every other, and would get a stranger's face.
        var key = Key(name);
        if (key.Length == 0) return null;
        _exact ??= Index();
        if (_exact.TryGetValue(key, out var portrait)) return portrait;
        return _exact.Keys.Where(known => known.Contains(key) || key.Contains(known)).MaxBy(known => known.Length) is { } similar
            ? _exact[similar]
            : null;
    }

    OrderedDictionary<string, Sprite> Index()
    {
        OrderedDictionary<string, Sprite> byKey = [];
        foreach (var (name, sprite) in entries)
            if (sprite is not null && Key(name) is { Length: > 0 } key) byKey[key] = sprite;
        return byKey;
    }
}
