using System.Text.Json.Serialization;

namespace Realm;

public sealed class Account
{
    public required long Id { get; init; }
    public required string Name { get; init; }
    public string Email { get; init; } = "";
    public byte[] Salt { get; set; } = [];

    /// <summary>Salted and hashed. Empty for a companion's account, which nobody can log in to.</summary>
    public byte[] Password { get; set; } = [];

    public bool Banned { get; set; }

    /// <summary>The highest that its characters can have. From 5 on they may use "/try".</summary>
    public int AdminLevel { get; set; }

    public List<Character> Characters { get; init; } = [];

    [JsonInclude]
    Sections Sections { get; init; } = new();

    /// <summary>A feature's record of the account. Change it; it is saved within seconds.</summary>
    public T State<T>() where T : class, new() => Sections.Get<T>();
}
