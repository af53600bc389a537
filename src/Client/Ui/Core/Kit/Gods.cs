namespace Qel;

/// <summary>The three gods, by the factions that follow them.</summary>
public static class Gods
{
    /// <param name="other">For a faction that follows none of them.</param>
    public static string NameOf(int faction, string other = "") => faction switch { 9 => "Brahma", 10 => "Vishnu", 11 => "Shiva", _ => other };
}
