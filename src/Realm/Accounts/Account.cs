using System.Text.Json.Serialization;

namespace Realm;

public sealed class Account
{
    public required long Id { get; init; }
    public required string Name { get; init; }
    public string Email { get; init; } = "";
    public required byte[] Salt { get; init; }
    public required byte[] Password { get; init; }
    public bool Banned { get; set; }
    public List<Character> Characters { get; init; } = [];
}

public sealed class Character
{
    public required long Id { get; init; }

    /// <summary>Everything that the character screens and the world are told about the character.</summary>
    [JsonConverter(typeof(PropertiesJson))]
    public required Properties Properties { get; init; }

    [JsonIgnore]
    public string Name => Properties.Find<string>("characterName") ?? "";
}
