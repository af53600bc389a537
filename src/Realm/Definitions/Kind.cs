namespace Realm;

/// <summary>
/// One kind of definition: the name under which the client asks for it, the file that it is in, and what the client is told of each.
/// </summary>
sealed record Kind(string Name, string File, Func<Definition, Properties> Describe)
{
    /// <summary>With what the names of its values begin in an answer.</summary>
    public string Prefix { get; init; } = "i";

    /// <summary>The client gets the icon together with the rest, and not when it asks for icons.</summary>
    public bool ComesWithIcon { get; init; }
}
