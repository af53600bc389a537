using System.Text.Json.Serialization;

namespace Realm;

/// <summary>All that stays of a player while nobody plays it.</summary>
public sealed class Character
{
    const int Brahma = 9;

    public required long Id { get; init; }

    /// <summary>Everything that the character screens and the world are told about the character.</summary>
    public required Properties Properties { get; init; }

    public string Name => Properties.Find<string>("characterName") ?? "";
    public int Level => Properties.Find<int>("level");

    /// <summary>It counts only as far as the account's goes.</summary>
    public int AdminLevel { get; set; }

    /// <summary>The id of its faction.</summary>
    public int God { get; set; } = Brahma;

    /// <summary>Gets the "veteran" gifts of the features in place of the "newcomer" ones.</summary>
    public bool IsVeteran { get; set; }

    /// <summary>Null until it has been in the world.</summary>
    public Whereabouts? Whereabouts { get; set; }

    /// <summary>Only a <see cref="Deal"/> replaces them.</summary>
    [JsonInclude]
    public Belongings Belongings { get; internal set; } = new();

    [JsonInclude]
    Sections Sections { get; init; } = new();

    /// <summary>A feature's record of the character. Change it; it is saved within seconds.</summary>
    public T State<T>() where T : class, new() => Sections.Get<T>();

    public void Forget<T>() => Sections.Forget<T>();
}

/// <summary>Where a character comes back into the world.</summary>
public sealed record Whereabouts(string Scene, Place Place, Turn Turn);
