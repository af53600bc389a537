using System.Text.RegularExpressions;

namespace Qel;

/// <summary>The words that a player has written over a stall.</summary>
public static partial class StallSign
{
    /// <summary>Without its tags. One that is never closed takes the rest with it.</summary>
    public static string Clean(string text) => Tags.Replace(text, "").Trim();

    [GeneratedRegex("<[^>]*>?|>")]
    static partial Regex Tags { get; }
}
