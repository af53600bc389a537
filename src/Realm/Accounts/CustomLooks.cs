namespace Realm;

/// <summary>A creation request names a character's looks with a prefix. The hall and the world know them without it.</summary>
static class CustomLooks
{
    const string Prefix = "custom:";
    /// <summary>Everybody who meets the character is sent its looks, so there are bounds to them.</summary>
    const int MostLooks = 64, LongestName = 32, LongestText = 8192;

    static readonly string[] endings = ["Model", "Color", "Material"];
    static readonly string[] others = ["FaithValue", "BlendshapePresetValue", "BlendshapesValue", "HairTest", "portrait"];

    /// <summary>The looks among the wishes, as they are kept. Nothing else gets through: a client could wish for a level or a rank.</summary>
    public static Properties Keep(Properties wishes)
    {
        var kept = new Properties();
        foreach (var (key, value) in wishes.Where(IsLook).Take(MostLooks)) kept[PropertyOf(key[Prefix.Length..])] = value;
        return kept;
    }

    static bool IsLook(KeyValuePair<string, object?> wish) =>
        wish is { Key.Length: <= LongestName, Value: int or string { Length: <= LongestText } }
        && wish.Key.StartsWith(Prefix, StringComparison.Ordinal)
        && (others.Contains(wish.Key[Prefix.Length..]) || endings.Any(ending => wish.Key.EndsWith(ending, StringComparison.Ordinal)));

    static string PropertyOf(string look) => look switch
    {
        "LowerLegsModel" => "LowerLegs",
        "TuskModel" => "TusksModel",
        _ => look,
    };
}
