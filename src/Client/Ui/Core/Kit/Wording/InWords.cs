namespace Qel;

/// <summary>Short facts in one line, and how many there are of something.</summary>
public static class InWords
{
    /// <summary>Puts facts into one line, with a sign between them; empty ones are left out.</summary>
    public static string Joined(string between, params IEnumerable<string?> facts) =>
        string.Join(between, facts.Where(static fact => !string.IsNullOrEmpty(fact)));

    /// <summary>"1 stack", "3 stacks", "2 WARES".</summary>
    public static string Counted(long count, string noun) => Counted(count, noun, noun + (char.IsUpper(noun[^1]) ? "S" : "s"));

    /// <summary>"1 title is yours", "3 titles are yours".</summary>
    public static string Counted(long count, string one, string several) => $"{count} {(count == 1 ? one : several)}";

    /// <summary>"an Event Pass", "a Gate Key".</summary>
    public static string One(string noun) => $"{(noun is [var first, ..] && "aeiouAEIOU".Contains(first) ? "an" : "a")} {noun}";
}
