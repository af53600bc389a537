/*
 * Handles the server's messages about new objects, scene changes and logout. An announced object
 * becomes a stub, kept by id for GetObjectStub to hand out. The player's own stub also sets
 * PlayerStubInitialized, without which Update sends nothing.
 */
namespace Selvane;

public sealed partial class SelvaneWorldManager
{
    /// <summary>What is known of an object before its model is: the first half of its news.</summary>
    public sealed record ObjectStub(string name, ObjectNodeType objectType, bool followTerrain, Vector3 position, Quaternion rotation, Vector3 direction, long lastInterp);

    /// <summary>
    /// Read and written only under a lock on itself.
    /// </summary>
    readonly Dictionary<long, ObjectStub> objectStubs = [];

    /// <summary>
    /// Null for an id that was not announced.
    /// </summary>
    public ObjectStub? GetObjectStub(long oid)
    {
        lock (objectStubs) return objectStubs.GetValueOrDefault(oid);
    }

    public void AddObjectStub(long oid, string name, Vector3 location, Vector3 direction, long lastInterp, Quaternion orientation, Vector3 scale, ObjectNodeType objectType, bool followTerrain)
    {
        SelvaneLogger.LogInfoMessage($"In AddObjectStub - oid: {oid}; name: {name}; objType: {objectType}, followTerrain: {followTerrain}, location: {location}, orient: {orientation} and direction: {direction}");
        // A repeated id replaces the earlier stub. The scale is not kept.
        lock (objectStubs) objectStubs[oid] = new(name, objectType, followTerrain, location, orientation, direction, lastInterp);
        // Compared only at this moment, so PlayerId has to be set before the player's stub
        // arrives.
        if (oid == playerId) PlayerStubInitialized = true;
        SelvaneLogger.LogDebugMessage($"AddObjectStub completed for object: {name}");
    }

    void HandleNewObject(NewObjectMessage message)
    {
        SelvaneLogger.LogDebugMessage("Got HandleNewObject message");
        // Skipped objects get no stub, so GetObjectStub gives null for them.
        if (message.Name.Contains("_ign_") && SelvaneClient.Instance is { IgnoreProps: true }) return;
        AddObjectStub(message.ObjectId, message.Name, message.Location, message.Direction, message.LastInterp, message.Orientation, message.ScaleFactor, message.ObjectType, message.FollowTerrain);
    }

    /// <summary>The server moves the player into a scene.</summary>
    void HandleWorldFileName(WorldFileMessage message)
    {
        // Stops Update's clock and heartbeat messages until the flag is set again.
        SceneLoaded = false;
        SelvaneClient.Instance?.LoadLevel(message.WorldFileName);
    }

    void HandleLogout(LogoutMessage message)
    {
        SelvaneLogger.LogDebugMessage("Handling world logout");
        // Stored before the client processes the logout; a message without a token leaves the
        // present one in place.
        if (message.AuthToken is { } token && NetworkHelper is { } network) network.AuthToken = token;
        SelvaneClient.Instance?.ProcessServerLogout(message.LogoutToCharacterSelection);
    }
}
