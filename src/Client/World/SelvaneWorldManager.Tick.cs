namespace Selvane;

public sealed partial class SelvaneWorldManager
{
    const float TimeBetweenClockMessages = 10;

    float lastsendha;
    float lastUpdateSent;

    /// <summary>Seconds between two signs of life to the world.</summary>
    public float staticTimeBetweenUpdates { get; set; } = 5;

    /// <summary>Keeps the player's connection to the world. Called once a frame while the player is there.</summary>
    public void Update()
    {
        if (!PlayerInitialized || !PlayerStubInitialized || !SceneLoaded) return;
        var now = (float)Clock.Time;
        if (lastsendha + TimeBetweenClockMessages < now)
        {
            SendHaMessage();
            lastsendha = now;
        }
        if (lastUpdateSent + staticTimeBetweenUpdates < Clock.RealTime)
        {
            SendHeartBeatMessage(now);
            lastUpdateSent = (float)Clock.RealTime;
        }
    }

    /// <summary>Tells the server the device's time.</summary>
    public void SendHaMessage() => NetworkHelper?.SendHaMessage((long)Math.Round((Clock.Now - DateTime.UnixEpoch).TotalMilliseconds));

    /// <summary>The server sends it back, which shows how long the way is.</summary>
    void SendHeartBeatMessage(float now)
    {
        SelvaneLogger.LogDebugMessage("SendHeartBeatMessage");
        NetworkHelper?.SendMessage(new ExtensionMessage(playerId, false) { Properties = { ["ext_msg_subtype"] = "sv.heartbeat", ["time"] = now } });
    }
}
