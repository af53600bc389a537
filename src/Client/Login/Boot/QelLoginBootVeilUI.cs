namespace Qel;

/// <summary>Covers the login until the content has been checked and the scene stands. It lifts in any case when its time is up.</summary>
public sealed class QelLoginBootVeilUI : Component
{
    const float ContentTimeout = 12, BindSeconds = 2;
    /// <summary>The share of the bar that the content check fills, and what the scene fills after it.</summary>
    const float ContentShare = 0.35f, SceneShare = 0.6f;

    public Document? uiDocument;
    /// <summary>In seconds: the least time it shows, the most it waits, and a pause at the end.</summary>
    public float minShowSeconds = 1.1f, timeoutSeconds = 20, settleSeconds = 0.25f;
    public string initMessage = "INITIALISING…", sceneMessage = "PREPARING THE HALL…", readyMessage = "READY";

    protected override void OnCreated()
    {
        QelLoginSpawnTracker.Reset();
        uiDocument ??= Scenes.FindComponents<Document>().Find(shown => shown.Root?.Find("panel_login") is not null);
    }

    protected override void OnStarted() => StartRoutine(Boot());

    IEnumerator<Wait?> Boot()
    {
        var start = Clock.UnscaledTime;
        float Passed() => (float)(Clock.UnscaledTime - start);
        var veil = BootVeil.Of(uiDocument?.Root);
        for (; veil is null && Passed() < BindSeconds; veil = BootVeil.Of(uiDocument?.Root)) yield return null;
        if (veil is null)
        {
            Log.Warning("[QelLoginBootVeil] qel_bootVeil not found in the login document — no boot cover.", this);
            yield break;
        }
        veil.Cover();
        veil.SetProgress(0, initMessage);

        var check = QelPatchGate.EnsureChecked(ContentTimeout);
        while (!check.IsCompleted && Passed() < timeoutSeconds)
        {
            veil.SetProgress(ContentShare * Maths.Clamp01(Passed() / MathF.Max(timeoutSeconds, 0.001f)), Caption(initMessage));
            yield return null;
        }

        veil.SetProgress(ContentShare, sceneMessage);
        yield return Wait.Frames(2);
        for (var peak = 1; QelLoginSpawnTracker.Pending is > 0 and var pending && Passed() < timeoutSeconds;)
        {
            peak = Math.Max(peak, pending);
            veil.SetProgress(ContentShare + SceneShare * (1 - (float)pending / peak), sceneMessage);
            yield return null;
        }
        if (Passed() >= timeoutSeconds)
            Log.Warning($"[QelLoginBootVeil] Boot did not finish within {timeoutSeconds}s "
                + $"({QelLoginSpawnTracker.Pending} spawn(s) still pending) - lifting anyway.", this);

        if (settleSeconds > 0) yield return Wait.RealSeconds(settleSeconds);
        veil.SetProgress(1, QelPatchGate.Note.Length > 0 ? QelPatchGate.Note.ToUpperInvariant() : readyMessage);
        if (Passed() < minShowSeconds) yield return Wait.RealSeconds(minShowSeconds - Passed());
        veil.Lift();
        QelLoginUI.ReplayEntrance();
    }

    static string Caption(string otherwise) => QelPatchGate.Status.Length > 0 ? QelPatchGate.Status.ToUpperInvariant() : otherwise;
}
