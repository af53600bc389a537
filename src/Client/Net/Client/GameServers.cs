using Realm;

namespace Qel;

/// <summary>
/// Where the game's servers are. <c>content/settings/servers.json</c> says it; while it names no master server, the client opens a practice realm for itself.
/// </summary>
public sealed record GameServers
{
    public string MasterServer { get; init; } = "";
    public ushort MasterServerTcpPort { get; init; } = 9005;
    public ushort MasterServerRdpPort { get; init; } = 9010;
    /// <summary>The definition server; the master's host when empty.</summary>
    public string PrefabServer { get; init; } = "";
    public ushort PrefabServerPort { get; init; } = 5566;
    /// <summary>The web address of the downloadable content; empty for none.</summary>
    public string ContentServer { get; init; } = "";
    /// <summary>With which names and passwords are encrypted for the master server, as PEM text.</summary>
    public string PublicKey { get; init; } = "";

    /// <summary>The realm in this process, if there is one.</summary>
    public static PracticeRealm? OwnRealm { get; private set; }

    public static GameServers Find()
    {
        var file = Path.Combine(Engine.Options.ContentFolder, "settings", "servers.json");
        var servers = File.Exists(file) ? Json.Read<GameServers>(File.ReadAllText(file)) : new();
        if (servers.MasterServer.Length == 0) servers = OfOwnRealm();
        if (servers.PublicKey.Length > 0) Resources.Add("selvanekey", servers.PublicKey);
        return servers;
    }

    static GameServers OfOwnRealm()
    {
        if (OwnRealm is null)
        {
            var options = new RealmOptions
            {
                DataFolder = Files.DataPath("realm", ""),
                ContentFolder = PackDownloads(),
                AdminLevel = 5,
                Refused = static reason => Log.Error($"The realm refuses: {reason}"),
            };
            // Tests and the tour get the bare realm, on their own clock and with the same rolls each time.
            if (Clock.SteppedBy is null) options = options with { Inhabited = true, Seed = Environment.TickCount };
            else
            {
                options = options with { Time = new SteppedTime(Clock.UtcNow) };
                Scenes.Kept.Add("Realm", static realm => realm.Add<RealmPace>());
            }
            OwnRealm = new(Engine.Options.DataIsThrownAway ? options with { PasswordRounds = 1 } : options);
            Engine.AtStop(CloseOwnRealm);
        }
        return new()
        {
            MasterServer = OwnRealm.Host,
            MasterServerTcpPort = (ushort)OwnRealm.Master.Port,
            MasterServerRdpPort = (ushort)OwnRealm.Resolve.Port,
            PrefabServerPort = (ushort)OwnRealm.Definitions.Port,
            ContentServer = OwnRealm.Content.Address,
            PublicKey = OwnRealm.PublicKey,
        };
    }

    /// <summary>Makes bundles of what lies in <c>content/downloads</c>, and gives their folder.</summary>
    static string PackDownloads()
    {
        var (from, into) = (Path.Combine(Engine.Options.ContentFolder, "downloads"), Files.DataPath("realm", "downloads", ""));
        if (Directory.Exists(from)) BundleMaker.Make(from, into);
        return into;
    }

    static void CloseOwnRealm()
    {
        OwnRealm?.Dispose();
        OwnRealm = null;
    }
}
