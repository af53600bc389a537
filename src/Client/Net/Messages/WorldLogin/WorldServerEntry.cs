namespace Selvane;

/// <summary>One world that a player can choose, as the master or the world-login server describes it.</summary>
public sealed class WorldServerEntry : Dictionary<string, EncodedValue>
{
    public WorldServerEntry(IDictionary<string, EncodedValue> properties) : base(properties) { }

    public WorldServerEntry(string name, string? hostname, int port)
    {
        SelvaneLogger.LogInfoMessage($"Creating WorldServerEntry: {name} with hostname: {hostname}:{port}");
        Name = name;
        Hostname = hostname;
        Port = port;
    }

    public string Name
    {
        get => (string)this["name"]!;
        set => this["name"] = value;
    }

    public string? Hostname
    {
        get => (string?)this.GetValueOrDefault("hostname");
        set => this["hostname"] = value;
    }

    public int Port { get => Number("port"); set => this["port"] = value; }
    public int CharacterCount { get => Number("character_count"); set => this["character_count"] = value; }
    public int Queue { get => Number("queue"); set => this["queue"] = value; }
    public int Population { get => Number("population"); set => this["population"] = value; }
    public int MaxPopulation { get => Number("max_population"); set => this["max_population"] = value; }

    /// <summary>A world that says nothing of itself counts as online.</summary>
    public string Status => TryGetValue("status", out var status) ? status.ToString() : "Online";
    public bool IsOnline => Status == "Online";

    /// <summary>How busy the world is; 1 is full.</summary>
    public float Load => Number("load") / 1000f;

    public bool Standalone { get; set; }

    int Number(string key) => this.GetValueOrDefault(key).ToInt();
}
