using System.Text.RegularExpressions;

namespace Qel;

/// <summary>The rules for a guild's name.</summary>
public static partial class GuildNaming
{
    public const int Shortest = 2, Longest = 16;

    /// <summary>Without blanks around it, and with one between two words.</summary>
    public static string Clean(string typed) => Spaces.Replace(typed.Trim(), " ");

    public static bool HasGoodLength(string name) => name.Length is >= Shortest and <= Longest;

    /// <summary>The server takes letters of the alphabet, digits and blanks.</summary>
    public static bool HasGoodLetters(string name) => Lettering.IsMatch(name);

    [GeneratedRegex("^[A-Za-z0-9 ]+$")]
    static partial Regex Lettering { get; }

    [GeneratedRegex(@"\s+")]
    static partial Regex Spaces { get; }
}
