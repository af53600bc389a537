namespace Qel;

/// <summary>Short facts in one line, and how many there are of something.</summary>
public static class InWords
{
    /// <summary>With a sign between them; those that are empty are left out.</summary>
    public static string Joined(string between, params IEnumerable<string?> facts) =>
        string.Join(between, facts.Where(static fact => !string.IsNullOrEmpty(fact)));

    /// <summary>"1 stack", "3 stacks", "2 WARES".</summary>
    public static string Counted(long count, string noun) => $"{count} {noun}{(count == 1 ? "" : char.IsUpper(noun[^1]) ? "S" : "s")}";
}
