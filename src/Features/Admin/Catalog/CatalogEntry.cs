using System.Globalization;

namespace Qel;

/// <summary>An item, a currency or a skill that a game master can ask for.</summary>
/// <param name="Meta">What kind of thing it is.</param>
public sealed record CatalogEntry(int Id, string Name, string Meta)
{
    readonly string lower = Name.ToLowerInvariant();

    public string IdText { get; } = Id.ToString(CultureInfo.InvariantCulture);
    public int Quality { get; init; }
    /// <summary>How many make a stack; 0 for what is no item.</summary>
    public int Stack { get; init; }
    public string? IconPath { get; init; }
    public bool IsGone { get; private init; }

    /// <summary>Stands for an id that was sent once and is not among the definitions now.</summary>
    public static CatalogEntry Gone(int id) => new(id, FormattableString.Invariant($"#{id}"), "not in the loaded catalogue") { IsGone = true };

    public bool Matches(string lowerQuery) =>
        lower.Contains(lowerQuery, StringComparison.Ordinal) || IdText.Contains(lowerQuery, StringComparison.Ordinal);
}
