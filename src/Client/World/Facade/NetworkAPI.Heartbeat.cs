namespace Selvane;

// The server sends each heartbeat back: that shows how long the way is, and that somebody still listens.
public sealed partial class NetworkAPI
{
    const float LongestSilence = 20;

    /// <summary>How long heartbeats took there and back, in seconds, the oldest first.</summary>
    static readonly List<float> lagTimes = [];
    static double time;
    static bool checkHB;

    /// <summary>Seconds that a message takes to the server; 0 as long as nobody knows.</summary>
    public static float GetLag() => lagTimes.Count == 0 ? 0 : lagTimes.Average() / 2;

    static void NoteHeartbeat(ExtensionMessage message)
    {
        if (message.Properties.TryGetValue("time", out var sent))
        {
            lagTimes.Add((float)Clock.Time - sent.ToFloat());
            if (lagTimes.Count > (ClientAPI.Instance?.numberSamplesForCalculateLag ?? 3)) lagTimes.RemoveAt(0);
        }
        time = Clock.Time;
        checkHB = true;
    }

    protected override void OnFrame()
    {
        if (instance != this || SelvaneClient.Instance is not { } client) return;
        if (client.WorldManager.SceneInLoading)
        {
            time = Clock.Time;
            return;
        }
        var silence = Clock.Time - time;
        if (!checkHB || silence <= LongestSilence) return;
        Log.Warning($"Hartbeat timeout Loading Login {silence}");
        time = Clock.Time;
        checkHB = false;
        if (client.SelvaneState is GameState.Character or GameState.World) client.Disconnected();
        else client.LoadLevel(client.LoginScene);
    }

    /// <summary>No heart beats at the login and among the characters.</summary>
    static void SceneLoaded(Scene scene, SceneMode mode)
    {
        if (scene.Name != "Login" && scene.Name != (SelvaneClient.Instance?.LoginScene ?? "Qel_Login") && scene.Name != ClientAPI.Instance?.characterSceneName) return;
        time = 0;
        checkHB = false;
    }
}
