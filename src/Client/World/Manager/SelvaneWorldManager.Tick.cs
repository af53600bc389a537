using System.Diagnostics;

namespace Selvane;

// What happens in every frame that the player spends in the world.
public sealed partial class SelvaneWorldManager
{
    const float DirUpdateInterval = 0.1f, OrientUpdateInterval = 0.1f, TimeBetweenClockMessages = 10;
    /// <summary>For so long after a walk the server is told where the player stands, more often than later.</summary>
    const float SettlingTime = 1, SettlingInterval = 0.2f;
    /// <summary>
    /// The time that new bodies may take of a frame when more than one waits: so many seconds, or such a share of a frame that takes long anyway.
    /// </summary>
    const float TimeForBodies = 0.003f, ShareForBodies = 0.05f;

    readonly List<SelvaneMobNode> ticking = [];
    bool dirLocOrientSupported = true;
    float lastsendha;
    float lastUpdateSent;
    int frameCount;

    /// <summary>False between two scenes: the server does not want to know where the player stands.</summary>
    public bool sendPlayerUpdateLocation { get; set; } = true;

    // Seconds between two signs of life, and metres that the server may be off.
    public float movingTimeBetweenUpdates { get; set; } = 2.5f;
    public float staticTimeBetweenUpdates { get; set; } = 5;
    public float movingMaxSyncDistance { get; set; } = 4;
    public float staticMaxSyncDistance { get; set; } = 1;

    /// <summary>The server's abilities, with commas between.</summary>
    public string ServerCapabilities
    {
        set => dirLocOrientSupported |= value.Split(',').Any(capability => capability.Trim() == "DirLocEvent");
    }

    bool IsInWorld => PlayerInitialized && SceneLoaded;

    /// <summary>Tells the server of the player, makes the next waiting body, and moves everybody on.</summary>
    public void Update()
    {
        if (!IsInWorld || Player is not { } player) return;
        var now = (float)Clock.Time;
        if (lastsendha + TimeBetweenClockMessages < now)
        {
            SendHaMessage(now);
            lastsendha = now;
        }
        SendMovement(player, now);
        if (lastUpdateSent + staticTimeBetweenUpdates < Clock.RealTime)
        {
            SendHeartBeatMessage();
            lastUpdateSent = (float)Clock.RealTime;
        }
        if (frameCount % Math.Max(1, Math.Abs(SelvaneClient.Instance?.mobLoadFrameSkip ?? 1)) == 0) MakeBodies(player);
        foreach (var mob in Others()) mob.Tick(Clock.Step);
        frameCount++;
    }

    public void LateUpdate()
    {
        if (!IsInWorld || Player is null) return;
        foreach (var mob in Others()) mob.LateTick(Clock.Step);
    }

    /// <summary>
    /// Some bodies are costly: not every frame makes any, and most only one. Where frames take long a crowd would come one by one for
    /// seconds, and the first would strike unseen; so there it comes as fast as it can be made. Stepped frames take no notice of how long
    /// anything takes.
    /// </summary>
    void MakeBodies(SelvanePlayer player)
    {
        if (modelsToLoad.Count == 0) return;
        var start = Stopwatch.GetTimestamp();
        var most = MathF.Max(TimeForBodies, Clock.Step * ShareForBodies);
        while (MakeNextBody(player) && Clock.SteppedBy is null && Stopwatch.GetElapsedTime(start).TotalSeconds < most) { }
    }

    /// <summary>False when nobody can have one yet.</summary>
    bool MakeNextBody(SelvanePlayer player)
    {
        if (modelsToLoad.Where(IsReady).MinBy(AwayFromPlayer) is not { } next) return false;
        // First taken off, then made: one that fails must not hold up the others.
        modelsToLoad.Remove(next);
        try
        {
            AddObject(next, createNode: false);
        }
        catch (Exception exception)
        {
            SelvaneLogger.LogError($"The object {next.Oid} gets no body: {exception}");
        }
        return true;

        float AwayFromPlayer(ModelInfoMessage message) =>
            message.Oid == TargetId ? 0 : (GetObjectNode(message.Oid)?.Position - player.Position)?.SquaredLength ?? float.MaxValue;
    }

    /// <summary>The first of a new kind lets others go before it. Stepped frames have all the time there is.</summary>
    static bool IsReady(ModelInfoMessage message) =>
        Clock.SteppedBy is not null || message.ModelInfo is not [var looks, ..] || Resources.Load<Template>(looks.MeshFile)?.IsReady() != false;

    /// <summary>All that move by themselves but the player, in a list of their own: who moves may change the world.</summary>
    List<SelvaneMobNode> Others()
    {
        ticking.Clear();
        lock (nodeDictionary)
            foreach (var node in nodeDictionary.Values)
                if (node is SelvaneMobNode mob && mob != Player) ticking.Add(mob);
        return ticking;
    }

    void SendMovement(SelvanePlayer player, float now)
    {
        var sendDir = player.dirUpdate.dirty && player.lastDirSent + DirUpdateInterval < now;
        var sendOrient = player.orientUpdate.dirty && player.lastOrientSent + OrientUpdateInterval < now;
        SelvaneLogger.LogTraceMessage($"SWM Player {player} dirLocOrientSupported={dirLocOrientSupported} sendDir={sendDir} sendOrient={sendOrient}");
        if (dirLocOrientSupported)
        {
            if (sendDir || sendOrient) SendDirLocOrientMessage(player, now);
        }
        else
        {
            if (sendDir) SendDirectionMessage(player, now);
            if (sendOrient) SendOrientationMessage(player, now);
        }
        if (sendPlayerUpdateLocation) KeepLocationAlive(player, now, sendDir);
    }

    void KeepLocationAlive(SelvanePlayer player, float now, bool sendDir)
    {
        var time = (float)Clock.RealTime;
        if (player.Direction != Vector3.Zero)
        {
            if (player.lastUpdateSent + movingTimeBetweenUpdates < time) SendMoving();
            return;
        }
        if (player.lastUpdateMovmentSent > time - SettlingTime && player.lastUpdateSent + SettlingInterval < time) Send();
        if (player.lastUpdateSent + staticTimeBetweenUpdates < time) Send();
        if (sendDir) SendMoving();

        void Send()
        {
            SendDirLocOrientMessage(player, now);
            player.lastUpdateSent = time;
        }

        void SendMoving()
        {
            Send();
            player.lastUpdateMovmentSent = time;
        }
    }
}
