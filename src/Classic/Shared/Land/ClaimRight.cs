namespace Selvane;

/// <summary>The rights that an owner can give others, from the least to the most.</summary>
public static class ClaimRight
{
    /// <summary>Terms. The first one is of level 1.</summary>
    public static IReadOnlyList<string> Names { get; } = ["Interaction", "Add Objects", "Edit Objects", "Add Users", "Manage Users"];

    public static string NameOf(int level) => Names.ElementAtOrDefault(level - 1) ?? $"{level}";
}
