namespace Selvane;

/// <summary>One character of the account, as the world-login server describes it. Names, looks and the like are read by their keys.</summary>
public sealed class CharacterEntry(IDictionary<string, EncodedValue> properties) : Dictionary<string, EncodedValue>(properties)
{
    public OID? CharacterId => (OID?)this["characterId"];
    public string? Hostname => (string?)this.GetValueOrDefault("hostname");
    public int Port => this.GetValueOrDefault("port").ToInt();
    public bool Status => !TryGetValue("status", out var status) || status.ToBool();
}
