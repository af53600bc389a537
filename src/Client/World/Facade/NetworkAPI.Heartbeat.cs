namespace Selvane;

// The server sends each heartbeat back: that shows how long the way is, and that somebody still listens.
public sealed partial class NetworkAPI
{
    const float LongestSilence = 20;
    /// <summary>When the player is told, in seconds without a heartbeat, of which one comes every five.</summary>
    const float FirstWord = 8, BetweenWords = 4;

    /// <summary>How long heartbeats took there and back, in seconds, the oldest first.</summary>
    static readonly List<float> lagTimes = [];
    /// <summary>When heartbeats were sent that only ask whether the line has moved. They come in bursts, and would drown the others.</summary>
    static readonly HashSet<float> questions = [];
    static double time;
    static bool checkHB;
    static float nextWord = FirstWord;
    /// <summary>Until when the player waited to be let into this world. What was sent before belongs to the last one.</summary>
    static float enteredAt;
    /// <summary>When the last heartbeat that has come back was sent; 0 as long as the server has named no time.</summary>
    static float lastEchoed;

    /// <summary>Seconds that a message takes to the server; 0 as long as nobody knows.</summary>
    public static float GetLag() => lagTimes.Count == 0 ? 0 : lagTimes.Average() / 2;

    /// <summary>
    /// Whether a request of that game time may still be held up on the line. Messages keep their order, so it is not once a later heartbeat
    /// has come back: an answer that is missing then will never come. A server that names no time can't tell, and holds nothing back.
    /// </summary>
    public static bool MayBeUnderWay(double sentAt) => checkHB && lastEchoed > 0 && !HasMovedSince(sentAt);

    /// <summary>Whether all has arrived, and been answered, that was sent until that game time.</summary>
    public static bool HasMovedSince(double sentAt) => checkHB && Math.Max(lastEchoed, enteredAt) > (float)sentAt;

    /// <summary>The echo of a heartbeat tells that nothing sent before it is under way any more.</summary>
    public static void AskTheLine()
    {
        questions.Add((float)Clock.Time);
        SelvaneClient.Instance?.WorldManager.SendHeartBeatMessage();
    }

    static void NoteHeartbeat(ExtensionMessage message)
    {
        if (message.Properties.TryGetValue("time", out var sent))
        {
            lastEchoed = sent.ToFloat();
            if (!questions.Remove(lastEchoed)) lagTimes.Add((float)Clock.Time - lastEchoed);
            if (lagTimes.Count > (ClientAPI.Instance?.numberSamplesForCalculateLag ?? 3)) lagTimes.RemoveAt(0);
        }
        time = Clock.Time;
        checkHB = true;
    }

    protected override void OnFrame()
    {
        if (instance != this || SelvaneClient.Instance is not { } client) return;
        // Whoever waits to be let into the next world no longer hears from the last.
        if (client.WorldManager.SceneInLoading || client.IsConnecting)
        {
            time = Clock.Time;
            enteredAt = (float)time;
            return;
        }
        var silence = Clock.Time - time;
        if (silence < FirstWord) nextWord = FirstWord;
        if (!checkHB || silence < nextWord) return;
        if (silence <= LongestSilence)
        {
            nextWord += BetweenWords;
            SelvaneEventSystem.DispatchEvent(EVENTS.SERVER_SILENT);
            return;
        }
        Log.Warning($"Hartbeat timeout Loading Login {silence}");
        time = Clock.Time;
        checkHB = false;
        if (client.SelvaneState is GameState.Character or GameState.World) client.Disconnected();
        else client.LoadLevel(client.LoginScene);
    }

    /// <summary>No heart beats at the login and among the characters.</summary>
    static void SceneLoaded(Scene scene, SceneMode mode)
    {
        if (scene.Name != "Login" && scene.Name != (SelvaneClient.Instance?.LoginScene ?? "Qel_Login")
            && scene.Name != ClientAPI.Instance?.characterSceneName) return;
        time = 0;
        checkHB = false;
        lastEchoed = 0;
        questions.Clear();
    }
}
