namespace Qel;

/// <summary>
/// Keeps the login covered until the content has been checked and the scene stands, and opens it in any case when its time is up.
/// </summary>
public abstract class LoginBoot : Component
{
    const float ContentTimeout = 12;
    /// <summary>The share of the bar that the content check fills, and what the scene fills after it.</summary>
    const float ContentShare = 0.35f, SceneShare = 0.6f;

    /// <summary>
    /// How long the player can well look at nothing but the emblem. What is over by then is never painted; stepped frames show everything
    /// at once.
    /// </summary>
    public static float PatienceMs => Clock.SteppedBy is null ? 1000 : 16;

    /// <summary>In seconds: the least time it shows, the most it waits, and a pause at the end.</summary>
    public float minShowSeconds = 1.1f, timeoutSeconds = 20, settleSeconds = 0.25f;
    public string initMessage = "INITIALISING…", sceneMessage = "PREPARING THE HALL…", readyMessage = "READY";

    /// <summary>Nothing covers the login any longer.</summary>
    public bool IsOver { get; protected set; }

    /// <summary>The share is 0 to 1.</summary>
    public abstract void SetProgress(float value, string message);

    protected override void OnCreated() => QelLoginSpawnTracker.Reset();

    /// <param name="start">The moment of <see cref="Clock.UnscaledTime"/> from which on it counts.</param>
    /// <param name="opening">What happens in the end, for the log.</param>
    protected IEnumerable<Wait?> Prepare(double start, string opening)
    {
        float Passed() => (float)(Clock.UnscaledTime - start);
        SetProgress(0, initMessage);
        var check = QelPatchGate.EnsureChecked(ContentTimeout);
        while (!check.IsCompleted && Passed() < timeoutSeconds)
        {
            SetProgress(ContentShare * Maths.Clamp01(Passed() / MathF.Max(timeoutSeconds, 0.001f)), Caption(QelPatchGate.Status, initMessage));
            yield return null;
        }

        SetProgress(ContentShare, sceneMessage);
        yield return Wait.Frames(2);
        for (var peak = 1; QelLoginSpawnTracker.Pending is > 0 and var pending && Passed() < timeoutSeconds;)
        {
            peak = Math.Max(peak, pending);
            SetProgress(ContentShare + SceneShare * (1 - (float)pending / peak), sceneMessage);
            yield return null;
        }
        if (Passed() >= timeoutSeconds)
            Log.Warning($"[{GetType().Name.Replace("UI", "")}] Boot did not finish within {timeoutSeconds}s "
                + $"({QelLoginSpawnTracker.Pending} spawn(s) still pending) - {opening} anyway.", this);

        if (settleSeconds > 0) yield return Wait.RealSeconds(settleSeconds);
        SetProgress(1, Caption(QelPatchGate.Note, readyMessage));
        if (Passed() < minShowSeconds) yield return Wait.RealSeconds(minShowSeconds - Passed());
    }

    /// <summary>The line below the bar: the words of the content check, if it has any.</summary>
    protected virtual string Caption(string said, string otherwise) => said.Length > 0 ? said.ToUpperInvariant() : otherwise;
}
