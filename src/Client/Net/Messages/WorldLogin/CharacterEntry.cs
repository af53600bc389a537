namespace Selvane;

/// <summary>One character of the account, as the world-login server describes it. Names, looks and the like are read by their keys.</summary>
public sealed class CharacterEntry(IDictionary<string, EncodedValue> properties) : Dictionary<string, EncodedValue>(properties)
{
    /// <summary>Null when the server has sent none.</summary>
    public OID? CharacterId => this.GetValueOrDefault("characterId").Is(out OID? id) ? id : null;

    public string? Hostname => (string?)this.GetValueOrDefault("hostname");
    public int Port => this.GetValueOrDefault("port").ToInt();
    public bool Status => !TryGetValue("status", out var status) || status.ToBool();

    /// <summary>Any value as a text; empty when there is none.</summary>
    public string Text(string key) => TryGetValue(key, out var value) && !value.IsNull ? value.ToString() : "";
}
