namespace Qel;

/// <summary>A body is named after its creature. Tables know it by a key: "Temple lion_03(Clone)" is "templelion".</summary>
public static class CreatureNames
{
    static readonly Dictionary<string, string> keys = new(256);

    public static string Key(string? name)
    {
        if (string.IsNullOrEmpty(name)) return "";
        if (keys.TryGetValue(name, out var known)) return known;
        var own = name.IndexOf("(Clone)", StringComparison.Ordinal) is >= 0 and var clone ? name[..clone] : name;
        var line = own.LastIndexOf('_');
        if (line > 0 && line < own.Length - 1 && own[(line + 1)..].All(char.IsDigit)) own = own[..line];
        return keys[name] = string.Concat(own.Where(char.IsLetterOrDigit).Select(char.ToLowerInvariant));
    }

    /// <summary>The row of the body, else that of the nearest object above it that has one.</summary>
    public static T? RowFor<T>(SceneObject body, Dictionary<string, T> rows) where T : class
    {
        for (var part = body; part is not null; part = part.Parent)
            if (rows.TryGetValue(Key(part.Name), out var row)) return row;
        return null;
    }
}
