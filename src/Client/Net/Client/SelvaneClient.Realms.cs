namespace Selvane;

/// <summary>The worlds to choose from, and the account's characters in the chosen one.</summary>
public sealed partial class SelvaneClient
{
    public Dictionary<string, WorldServerEntry> WorldServerMap => NetworkHelper!.WorldServerMap;
    public List<CharacterEntry> CharacterEntries => NetworkHelper!.CharacterEntries;

    public void GetCharacters() => NetworkHelper!.GetCharacters(BuiltInVersion);

    public bool GetGameServerList() => NetworkHelper!.GetServerList(BuiltInVersion) == NetworkHelperStatus.Success;

    /// <summary>Goes to a world that the player has chosen. Null when a login is waiting for just this choice, and goes on by itself.</summary>
    public Task<bool>? ConnectToGameServer(string worldId)
    {
        if (!string.IsNullOrEmpty(WorldId)) return ChangeWorld(worldId);
        CharacterEntries.Clear();
        SetResolved(worldId);
        return null;
    }

    /// <summary>For whoever has left a world for one that cannot be reached. The login tells that the connection is lost.</summary>
    public void ReturnToLogin()
    {
        isCutOff = true;
        ProcessServerLogout(connectToLoginServer: false);
    }

    async Task<bool> ChangeWorld(string worldId)
    {
        CancelAttempt();
        var cancellation = worldConnectionCTS = new();
        NetworkHelper!.Disconnect();
        MasterServer = DefaultMasterServer;
        if (!await AskMaster(MasterLogin) || cancellation.IsCancellationRequested) return false;
        CharacterEntries.Clear();
        WorldId = worldId;
        return await ConnectToLogin();
    }
}
