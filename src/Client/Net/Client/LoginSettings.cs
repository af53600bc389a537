namespace Selvane;

/// <summary>The name, the password and the servers with which the player logs in.</summary>
public sealed record LoginSettings
{
    public string? tcpServer;
    public ushort tcpPort = 9005;
    public string? rdpServer;
    public ushort rdpPort = 9010;
    public string? username;
    public string? password;
    /// <summary>The world to enter; empty until the master server names one or the player chooses.</summary>
    public string? worldId;
    public bool createAccount;
    public string? emailAddress;
    public Dictionary<string, EncodedValue>? props;
    public OID? characterId;

    /// <summary>For the log, so without the password.</summary>
    public override string ToString() => $"{tcpServer}:{tcpPort} {username}/*****";
}
