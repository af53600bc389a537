using System.Text.Json;
using System.Text.Json.Nodes;

namespace Qel;

/// <summary>
/// Where the game's servers are. <c>content/settings/servers.json</c> says it; while it names no master server, the client opens a practice
/// realm for itself.
/// </summary>
public sealed partial record GameServers
{
    /// <summary>Tells the realm from all others, for what the device keeps of its characters; the master server's address when empty.</summary>
    public string Realm { get; init; } = "";
    public string MasterServer { get; init; } = "";
    public ushort MasterServerTcpPort { get; init; } = 9005;
    public ushort MasterServerRdpPort { get; init; } = 9010;
    /// <summary>The definition server; the master's host when empty.</summary>
    public string PrefabServer { get; init; } = "";
    public ushort PrefabServerPort { get; init; } = 5566;
    /// <summary>The web address of the downloadable content; empty for none.</summary>
    public string ContentServer { get; init; } = "";
    /// <summary>The address of the game's web site.</summary>
    public string Site { get; init; } = GameSite.Placeholder;
    /// <summary>The game's token for the site, sent with each request.</summary>
    public string SiteToken { get; init; } = SelvaneVersionChecker.TokenPlaceholder;
    /// <summary>The token of the ladder of top-ups; empty for none.</summary>
    public string LadderToken { get; init; } = "";
    /// <summary>With which names and passwords are encrypted for the master server, as PEM text.</summary>
    public string PublicKey { get; init; } = "";

    /// <summary>The realm that the game plays on, from the first login screen on.</summary>
    public static string? RealmId { get; private set; }

    public static GameServers Find()
    {
        var servers = Configured();
        if (servers.MasterServer.Length == 0) servers = OfOwnRealm();
        RealmId ??= servers.Realm.Length > 0 ? servers.Realm : $"{servers.MasterServer}:{servers.MasterServerTcpPort}";
        if (servers.PublicKey.Length > 0) Resources.Add("selvanekey", servers.PublicKey);
        // Those on this machine are there without a network, too.
        if (Uri.TryCreate($"tcp://{servers.MasterServer}", UriKind.Absolute, out var master) && master.IsLoopback)
            Device.Reachability = Reachability.LocalNetwork;
        return servers;
    }

    static string SettingsFile => Path.Combine(Engine.Options.ContentFolder, "settings", "servers.json");

    static GameServers Configured()
    {
        if (!File.Exists(SettingsFile)) return new();
        var text = File.ReadAllText(SettingsFile);
        try
        {
            return Json.Read<GameServers>(text);
        }
        catch (JsonException slip)
        {
            throw new StartFailure($"The game does not understand where its servers are. \"{SettingsFile}\", {Json.Slip(text, slip)}");
        }
    }

    /// <summary>Asks the text for this alone: the first record that a program reads takes a tenth of a second.</summary>
    static bool IsServerNamed() => File.Exists(SettingsFile)
        && JsonNode.Parse(File.ReadAllText(SettingsFile), new() { PropertyNameCaseInsensitive = true },
            new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true })?["masterServer"]?.GetValue<string>() is { Length: > 0 };

    static GameServers OfOwnRealm()
    {
        OwnRealm ??= AwaitOwnRealm();
        return new()
        {
            Realm = OwnRealm.Id,
            MasterServer = OwnRealm.Host,
            MasterServerTcpPort = (ushort)OwnRealm.Master.Port,
            MasterServerRdpPort = (ushort)OwnRealm.Resolve.Port,
            PrefabServerPort = (ushort)OwnRealm.Definitions.Port,
            ContentServer = OwnRealm.Content.Address,
            Site = OwnRealm.Site.Address,
            PublicKey = OwnRealm.PublicKey,
        };
    }
}
