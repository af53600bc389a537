using System.Globalization;

namespace Selvane;

public sealed partial class SelvaneWorldManager
{
    const float TeleportEventDistance = 15;

    /// <summary>The objects in sight by their ids. Also the lock for itself.</summary>
    readonly Dictionary<long, SelvaneObjectNode> nodeDictionary = [];
    /// <summary>Where the player belongs once the scene that loads is there.</summary>
    DirLocOrientMessage? dirMessageDelay;

    public SelvaneObjectNode? GetObjectNode(long oid)
    {
        lock (nodeDictionary) return nodeDictionary.GetValueOrDefault(oid);
    }

    public void RemoveObjectNode(long oid)
    {
        lock (nodeDictionary)
            if (nodeDictionary.Remove(oid, out var node)) node.SceneObject?.Destroy();
    }

    /// <summary>Whether a move is so long that the player must have been set down elsewhere.</summary>
    public static bool ShouldDispatchPlayerTeleport(Vector3 location, Vector3 position) => (location - position).Length > TeleportEventDistance;

    /// <summary>Puts the player where the server wanted it while the scene was loading.</summary>
    public void DelayPlayerMove()
    {
        if (dirMessageDelay is not { } held || GetObjectNode(playerId)?.SceneObject.Live() is not { } player) return;
        var before = player.Position;
        player.Position = held.Location;
        player.Rotation = held.Orientation;
        if (!ShouldDispatchPlayerTeleport(held.Location, before)) return;
        SelvaneEventSystem.DispatchEvent(EVENTS.PLAYER_TELEPORTED, (held.Location - before).Length.ToString(CultureInfo.InvariantCulture),
            string.Create(CultureInfo.InvariantCulture, $"{held.Location.X},{held.Location.Y},{held.Location.Z}"));
    }

    void HandleDirLocOrient(DirLocOrientMessage message)
    {
        if (message.Oid != playerId) return;
        dirMessageDelay = message;
        if (SceneInLoading) SelvaneClient.Instance?.StartDelay();
        else DelayPlayerMove();
    }
}
