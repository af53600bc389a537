/*
 * Reports the player's movement and the device's clock to the server. The movement senders prefer
 * a change still marked dirty to the player's present state, then clear the mark and stamp the
 * time. SendMovement reads both in each frame to decide what is due, so a sender must leave them
 * up to date. Jumps and turning go out as slash commands, falls as requests with a state.
 */
using System.Globalization;

namespace Selvane;

// What the server is told of the player's body.
public sealed partial class SelvaneWorldManager
{
    /// <summary>Milliseconds since 1970 on the device's own calendar.</summary>
    static long WallClock => (long)Math.Round((Clock.Now - DateTime.UnixEpoch).TotalMilliseconds);

    public void SendDirLocOrientMessage(SelvanePlayer player, float now)
    {
        var (direction, position) = player.dirUpdate is { dirty: true } moved
            ? (moved.direction, moved.position)
            : (player.Direction, player.Position);
        var orientation = player.orientUpdate is { dirty: true } turned ? turned.orientation : player.Orientation;
        // The count rises only when there is a NetworkHelper: without one the arguments are not
        // evaluated.
        NetworkHelper?.SendDirLocOrientMessage(WallClock, direction, position, orientation, player.updateCount++);
        player.dirUpdate = player.dirUpdate with { dirty = false };
        player.orientUpdate = player.orientUpdate with { dirty = false };
        // One message carries both, so both waits start anew: sent at 5.0, a new turn or direction
        // is held by SendMovement until after 5.1.
        player.lastDirSent = player.lastOrientSent = now;
    }

    public void SendDirectionMessage(SelvanePlayer player, float now)
    {
        // The timestamp comes from here even when nothing is dirty and the present direction and
        // position are sent.
        var pending = player.dirUpdate;
        if (pending.dirty) NetworkHelper?.SendDirectionMessage((long)pending.timestamp, pending.direction, pending.position);
        else NetworkHelper?.SendDirectionMessage((long)pending.timestamp, player.Direction, player.Position);
        player.dirUpdate = pending with { dirty = false };
        player.lastDirSent = now;
    }

    public void SendOrientationMessage(SelvanePlayer player, float now)
    {
        NetworkHelper?.SendOrientationMessage(player.orientUpdate.dirty ? player.orientUpdate.orientation : player.Orientation);
        player.orientUpdate = player.orientUpdate with { dirty = false };
        player.lastOrientSent = now;
    }

    /// <summary>Tells the server the device's time.</summary>
    public void SendHaMessage(float now) => NetworkHelper?.SendHaMessage(WallClock);

    /// <summary>The server sends it back, which shows how long the way is.</summary>
    public void SendHeartBeatMessage()
    {
        SelvaneLogger.LogDebugMessage("SendHeartBeatMessage");
        NetworkHelper?.SendMessage(
            new ExtensionMessage(playerId, false) { Properties = { ["ext_msg_subtype"] = "sv.heartbeat", ["time"] = (float)Clock.Time } });
    }

    public void SendJumpStarted() => NetworkHelper?.SendTargettedCommand(playerId, "/jump true");
    public void SendFallStarted() => SendFall("start");
    public void SendFallEnded() => SendFall("end");
    public void SendFallCancel() => SendFall("cancel");
    /// <summary>
    /// Invariant, so that half is written 0.5 on a device whose language writes 0,5.
    /// </summary>
    public void SendPlayerRotationDiration(float rotation) =>
        NetworkHelper?.SendTargettedCommand(playerId, string.Create(CultureInfo.InvariantCulture, $"/rotating {rotation}"));

    void SendFall(string state) => NetworkAPI.SendRequest("sv.FALLING_EVENT", new() { ["fallingState"] = state });
}
