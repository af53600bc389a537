using Selvane;

namespace Qel;

// A scene that has just come stutters, while bodies are made and things are drawn for the first time. The cover outlasts that.
public sealed partial class QelSceneLoaderUI
{
    /// <summary>The longest waits, in seconds: for models, and for all of the settling.</summary>
    public float settleModelsSeconds = 6, settleCeilingSeconds = 8;

    /// <summary>So many frames without a hitch, which together last so long, count as steady.</summary>
    public int steadyFrames = 12;
    public float steadySeconds = 0.4f;

    IEnumerable<Wait?> Settle()
    {
        var start = Clock.UnscaledTime;
        var modelsAtStart = GetDownloadableModel.PendingLoads();
        while ((GetDownloadableModel.PendingLoads() > 0 || !Screen.IsComplete) && Since(start) < settleModelsSeconds) yield return null;
        var modelsLeft = GetDownloadableModel.PendingLoads();

        var frames = new SteadyFrames(steadyFrames, steadySeconds);
        while (Since(start) < settleCeilingSeconds && !frames.Note(Clock.UnscaledStep)) yield return null;
        if (!frames.IsSteady) Log.Warning($"[QEL Loader] the frame time was still unsteady after {settleCeilingSeconds} s; revealing anyway.");
        timings.Lap("settle", $" (models {modelsAtStart}→{modelsLeft}, frames {(frames.IsSteady ? "steady" : "NOT steady")})");
    }
}
