namespace Qel;

public static class Clipping
{
    /// <summary>Longer than any name that a server gives out.</summary>
    const int LongestName = 32;

    /// <summary>For what others have written, within a sentence that wraps: an ellipsis of the style sheet ends only single lines.</summary>
    public static string Clipped(this string text, int most = LongestName) =>
        text.Length <= most ? text : text[..(char.IsHighSurrogate(text[most - 2]) ? most - 2 : most - 1)] + "…";
}
