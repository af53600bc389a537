using System.Globalization;
using Qel;

namespace Selvane;

// Where the server says that objects are and go.
public sealed partial class SelvaneWorldManager
{
    const float TeleportEventDistance = 15, MoveThroughWallsDistance = 10, SnapDistance = 2;
    /// <summary>In metres: on a poor line the server sets somebody right by less, and he goes on.</summary>
    const float ElsewhereDistance = 4;

    /// <summary>Where the player belongs once the scene that loads is there.</summary>
    DirLocOrientMessage? dirMessageDelay;

    /// <summary>Whether a move is so long that the player must have been set down elsewhere.</summary>
    public static bool ShouldDispatchPlayerTeleport(Vector3 location, Vector3 position) =>
        Vector3.Distance(location, position) > TeleportEventDistance;

    public void SetDirLoc(long oid, long timestamp, Vector3 direction, Vector3 location)
    {
        if (GetObjectNode(oid) is not { } node)
        {
            Remember(oid, stub => stub with { direction = direction, position = location });
            return;
        }
        node.SetDirLoc(timestamp, direction, location);
        if (node == Player)
        {
            Player.lastCorrection = (float)Clock.Time;
            return;
        }
        node.SetProperty("loc_t", (float)Clock.Time);
        if (Player is { } player) node.SetProperty("player_d", Vector3.Distance(location, player.Position));
    }

    public void SetOrientation(long oid, Quaternion orientation)
    {
        if (GetObjectNode(oid) is { } node) node.SetOrientation(orientation);
        else Remember(oid, stub => stub with { rotation = orientation });
    }

    /// <summary>News of an object that has been announced, but has no node yet, goes into what is known of it.</summary>
    void Remember(long oid, Func<ObjectStub, ObjectStub> change)
    {
        lock (objectStubs)
        {
            if (objectStubs.TryGetValue(oid, out var stub)) objectStubs[oid] = change(stub);
            else SelvaneLogger.LogWarning($"No node match for: {oid}");
        }
    }

    long TimeOf(TimestampedMessage move) => GetObjectNode(move.Oid)?.TimeOf(move) ?? move.Timestamp;

    void HandleDirection(DirectionMessage message) => SetDirLoc(message.Oid, TimeOf(message), message.Direction, message.Location);

    void HandleOrientation(OrientationMessage message) => SetOrientation(message.Oid, message.Orientation);

    void HandleDirLocOrient(DirLocOrientMessage message)
    {
        if (message.Oid == playerId)
        {
            if (!SceneInLoading)
            {
                // The scene has come, but what was held for it is not done yet: it would take the player back.
                if (message.Correction) dirMessageDelay = null;
                MovePlayer(message);
                return;
            }
            dirMessageDelay = message;
            SelvaneClient.Instance?.StartDelay();
            return;
        }
        var node = GetObjectNode(message.Oid);
        var mover = MoverOf(node);
        if (node is not null && Vector3.Distance(message.Location, node.Position) > MoveThroughWallsDistance) mover?.Enabled = false;
        SetDirLoc(message.Oid, TimeOf(message), message.Direction, message.Location);
        mover?.Enabled = true;
        SetOrientation(message.Oid, message.Orientation);
    }

    /// <summary>Puts the player where the server wanted it while the scene was loading.</summary>
    public void DelayPlayerMove()
    {
        if (dirMessageDelay is not { } held) return;
        dirMessageDelay = null;
        MovePlayer(held);
        // Also when that is near the place in the last scene: what stood there is no longer below, nor before the player.
        PutPlayerAt(held.Location);
        SetDown(held, float.PositiveInfinity);
    }

    /// <summary>
    /// Settles a player who was set down elsewhere. The body does not turn little by little then: the view takes its place behind it in this very
    /// frame.
    /// </summary>
    void SetDown(DirLocOrientMessage move, float distance)
    {
        if (Player is { } player)
        {
            player.StopTurning();
            player.Orientation = move.Orientation;
        }
        if (distance > ElsewhereDistance) Feet.Meet(Happening.IsSetDown);
        ActiveInputController.Live()?.OnSetDown(distance);
    }

    /// <summary>
    /// Takes the player the last bit to where the server has them: others work such a difference off step by step, but the player goes only where the
    /// keys lead.
    /// </summary>
    void PutPlayerAt(Vector3 location)
    {
        if (Player is not { MobController: { } controller } player || controller.SyncOffset == Vector3.Zero) return;
        player.Position = location;
        controller.SyncOffset = Vector3.Zero;
    }

    void MovePlayer(DirLocOrientMessage move)
    {
        var before = Player?.Position;
        var mover = MoverOf(Player);
        // Somebody may be holding the player still until the ground is there.
        var wasOn = mover is { Enabled: true };
        mover?.Enabled = false;
        SetDirLoc(playerId, TimeOf(move), move.Direction, move.Location);
        SetOrientation(playerId, move.Orientation);
        if (move.Correction) PutPlayerAt(move.Location);
        mover?.Enabled = wasOn;
        if (before is not { } place) return;
        if (Vector3.Distance(Player!.Position, place) is > SnapDistance and var jump) SetDown(move, jump);
        var distance = Vector3.Distance(move.Location, place);
        SelvaneLogger.LogDebugMessage($"Got dirlocorient for player with distance: {distance} and position: {move.Location}");
        if (ShouldDispatchPlayerTeleport(move.Location, place)) TellTeleport(distance, move.Location);
    }

    static void TellTeleport(float distance, Vector3 to) => SelvaneEventSystem.DispatchEvent(EVENTS.PLAYER_TELEPORTED,
        distance.ToString(CultureInfo.InvariantCulture), string.Create(CultureInfo.InvariantCulture, $"{to.X},{to.Y},{to.Z}"));

    /// <summary>The mover of a body; its mount's while it rides.</summary>
    static Mover? MoverOf(SelvaneObjectNode? node) => (node?.MobController?.Mount ?? node?.SceneObject)?.Get<Mover>();

    void HandleMobPath(MobPathMessage message)
    {
        try
        {
            switch (GetObjectNode(message.Oid))
            {
                case SelvaneMobNode mob: Follow(mob, message); break;
                case null: Log.Warning($"Received MobPathMessage for oid {message.Oid}, but that object is not a MobNode!"); break;
                case var other: throw new InvalidOperationException($"{other} does not move by itself.");
            }
        }
        catch (Exception exception)
        {
            SelvaneLogger.LogError($"HandleMobPath: Exception {exception.Message} {exception}");
        }
    }

    void Follow(SelvaneMobNode mob, MobPathMessage message)
    {
        var points = message.PathPoints;
        SelvaneLogger.LogDebugMessage($"HandleMobPath  for oid {mob.Oid}, name {mob.Name} {message}");
        if (ClientAPI.Instance?.mobOidDebug is > 0 and var watched && watched == mob.Oid)
            Log.Warning($"{Clock.Now:yyyy-MM-dd hh:mm:ss.fff tt} HandleMobPath  for oid {mob.Oid}, name {mob.Name} {message}");
        if (points.Count > 1)
        {
            var path = mob.Interpolator;
            if (path is not null) path.Apply(message.StartTime, message.Speed, message.TerrainString, points);
            else if (message.InterpKind.Equals("spline", StringComparison.OrdinalIgnoreCase))
                path = new PathSpline(mob.Oid, message.StartTime, message.Speed, message.TerrainString, points);
            // A known one is set again, too: the controller drops a path that is over.
            mob.Interpolator = path ?? Straight(mob, message);
            SelvaneLogger.LogDebugMessage($"Added path interpolator for oid {mob.Oid}, name {mob.Name}, interpolator {mob.Interpolator} with current location: {mob.Position} at time: {Clock.Time}");
            return;
        }
        mob.LastDirection = Vector3.Zero;
        if (points is [var last])
        {
            if ((last - mob.Position).Flat.Length > SnapDistance) mob.Position = last with { Y = mob.Position.Y };
            if (message.Arrived) return;
        }
        mob.Interpolator = Straight(mob, message);
    }

    static PathLinear Straight(SelvaneMobNode mob, MobPathMessage message) =>
        new(mob.Oid, mob, message.StartTime, message.Speed, message.TerrainString, message.PathPoints);
}
