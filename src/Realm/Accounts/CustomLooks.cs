namespace Realm;

/// <summary>A creation request names a character's looks with a prefix. The hall and the world know them without it.</summary>
static class CustomLooks
{
    const string Prefix = "custom:";

    /// <summary>The wishes as they are kept. No look takes the place of another wish, and one without a value is dropped.</summary>
    public static Properties Keep(Properties wishes)
    {
        var kept = new Properties();
        foreach (var (key, value) in wishes)
        {
            if (!key.StartsWith(Prefix, StringComparison.Ordinal)) kept[key] = value;
            else if (value is not null) kept.TryAdd(PropertyOf(key[Prefix.Length..]), value);
        }
        return kept;
    }

    static string PropertyOf(string look) => look switch
    {
        "LowerLegsModel" => "LowerLegs",
        "TuskModel" => "TusksModel",
        _ => look,
    };
}
