namespace Qel;

// What the log says about the size that came of it all.
public sealed partial class QelSanctumStageRig
{
    /// <summary>How long a pose gets to come to rest before it is looked at.</summary>
    const float CheckAfterSeconds = 0.25f;

    /// <summary>Logs what is drawn during the first four seconds: for finding out what makes a figure jump.</summary>
    public bool logSizeTrace;

    void ReportAchievedSize()
    {
        if (MeasurePosedWorldBounds() is not { } posed || PixelsOf(posed) is not ( >= 1 and var height, var width)) return;
        Publish(height, width);
        Log.Info($"{Who} ACHIEVED {height:F0}x{width:F0} design px = {height / VIEW_H:F3} of the texture's {VIEW_H:F0} rows (target fill"
            + $" {figureFillFraction:F3} x multiplier {figureScaleMultiplier:F2} = {figureFillFraction * figureScaleMultiplier:F3})."
            + " Turn figureScaleMultiplier by target/achieved to resize.");
    }

    IEnumerable<Wait?> ReportRefine()
    {
        if (!pixelFit) yield break;
        yield return Wait.RealSeconds(CheckAfterSeconds);
        if (ReadSilhouette() is not { } s) yield break;
        Log.Info($"{Tag} settled float draws {s.Rows:F0} rows ({s.Lo:F0}-{s.Hi:F0}) of {VIEW_H:F0}"
            + " - LEFT ALONE, the open size is the one the player saw.");
    }

    IEnumerable<Wait?> TraceDrawnSize(SceneObject clone)
    {
        const int Reads = 14;
        const float Apart = 0.3f;
        for (var i = 0; i < Reads && clone == cloneRoot.Live(); i++)
        {
            if (ReadSilhouette() is { } s)
            {
                Log.Info($"[QEL Sanctum] TRACE {i * Apart:F1}s: drawn rows {s.Lo:F0}-{s.Hi:F0} = {s.Rows:F0} of {VIEW_H:F0}"
                    + $"{(s.TouchTop ? " CROWN CUT" : "")}{(s.TouchSide ? " SIDE CUT" : "")}, localScale {clone.LocalScale.X:F4}");
            }
            yield return Wait.RealSeconds(Apart);
        }
    }
}
