namespace Qel;

/// <summary>The eight tribes, as style sheets know them.</summary>
public static class Tribes
{
    static readonly string[] TribeKeys = ["asura", "deva", "gandharva", "garuda", "kimnara", "zivu", "rakshasa", "yaksa"];

    /// <summary>By its first letters, since servers spell the tribes in more than one way. Null for a race that is none of them.</summary>
    public static string? TribeKey(string race) => race.Trim().ToLowerInvariant() switch
    {
        ['k', 'i', 'n', ..] => "kimnara",
        ['n', 'a', 'g', ..] => "zivu",
        var name => Array.Find(TribeKeys, key => name.StartsWith(key[..3], StringComparison.Ordinal)),
    };

    /// <summary>Gives a face the class of its tribe, such as "kb__face--deva" for the prefix "kb__face--", and takes any other away.</summary>
    public static void Dress(Element face, string prefix, string race)
    {
        var own = TribeKey(race);
        foreach (var key in TribeKeys) face.Classes.Set(prefix + key, key == own);
    }
}
