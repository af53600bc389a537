/*
 * Runs the audit as a routine spread over many frames, started by a key or at startup. RunOnce
 * closes all windows, has MeasureWindow open, check and close each catalogued one, lets MeasureHud
 * describe the HUD, reopens what was open before and publishes the report. The counters audited
 * and totalDefects belong to the current run, and the running flag keeps a second run from mixing
 * into them. The waits matter, because sizes are only known after layout.
 */
using System.Text;

namespace Qel;

/// <summary>An aid for developers: opens every catalogued window in turn, and reports what is too small, clipped or out of place.</summary>
[Needs(typeof(QelWindowSystem))]
public sealed partial class QelWindowAudit : Component
{
    const int RenderWidth = 2960, RenderHeight = 1440;

    public Key auditKey = Key.F11;
    /// <summary>How long a window is given to find its layout.</summary>
    public int settleFrames = 2;
    /// <summary>Runs at once, and writes the report into a file as well.</summary>
    public bool runOnStart;
    /// <summary>
    /// Resizes the screen before the run and saves a PNG of each window that opens.
    /// </summary>
    public bool captureRenders;
    // Both beside the game's content.
    public string reportPath = "Logs/qel_window_audit.txt";
    public string renderDir = "Logs/qel_window_renders";

    QelWindowSystem system_ = null!;
    bool running;
    int audited, totalDefects;

    /// <summary>Whether any run has come to its end.</summary>
    public static bool Finished { get; private set; }
    public static int LastDefectCount { get; private set; }

    /// <summary>
    /// Returns once the routine is started, not when it is done. Finished stays true after the
    /// first completed run, so it cannot tell when a later one ends.
    /// </summary>
    public void Run()
    {
        if (running) Log.Info("[QEL AUDIT] already running.");
        else StartRoutine(RunOnce());
    }

    /// <summary>
    /// A later capture with the same id overwrites the earlier picture.
    /// </summary>
    public void Capture(string id)
    {
        var folder = Directory.CreateDirectory(BesideContent(renderDir)).FullName;
        var picture = Screen.Capture();
        File.WriteAllBytes(Path.Combine(folder, $"{id}.png"), picture.ToPng());
        picture.Destroy();
    }

    protected override void OnCreated() => system_ = Get<QelWindowSystem>()!;

    protected override void OnStarted()
    {
        if (runOnStart) Run();
    }

    protected override void OnFrame()
    {
        if (Router.Take(auditKey)) Run();
    }

    IEnumerable<Wait?> RunOnce()
    {
        running = true;
        // The finally block clears the flag even when a step throws; otherwise each later Run
        // would be refused.
        try
        {
            if (captureRenders) Screen.Resize(RenderWidth, RenderHeight);
            yield return Wait.NextFrame;

            var report = new StringBuilder();
            audited = 0;
            totalDefects = 0;
            // ToArray must run before CloseAll: a lazy query would ask IsOpen afterwards and find
            // the windows closed.
            var wasOpen = QelWindowCatalog.All.Select(static info => info.Id).Where(system_.IsOpen).ToArray();
            system_.CloseAll();
            yield return Wait.NextFrame;

            // SelectMany is lazy, so a window is opened only after the one before it has been
            // measured and closed. The inner waits are passed on to the engine.
            foreach (var wait in QelWindowCatalog.All.SelectMany(info => MeasureWindow(info.Id, report))) yield return wait;
            foreach (var wait in MeasureHud(report)) yield return wait;
            foreach (var id in wasOpen) system_.Open(id);
            Publish($"[QEL AUDIT] {audited} windows, {totalDefects} defect(s)\n{report}");
        }
        finally
        {
            running = false;
        }
    }

    IEnumerable<Wait?> MeasureWindow(string id, StringBuilder report)
    {
        // A window that fails to open adds a defect but does not count as audited, so the
        // diagnosis moves on to the next one.
        if (system_.Open(id) is not { } view)
        {
            report.AppendLine($"{id}: FAILED TO OPEN");
            totalDefects++;
            yield break;
        }
        // Measuring earlier could read sizes from before the layout.
        yield return Wait.Frames(settleFrames);

        if (audited == 0) Diagnose(view, report);
        if (captureRenders)
        {
            Capture(id);
            yield return Wait.Frames(2);
        }
        List<string> defects = [];
        Audit(view, defects);
        audited++;
        totalDefects += defects.Count;
        report.AppendLine($"{id,-22} {(defects.Count > 0 ? $"{defects.Count} defect(s)" : "clean")}");
        foreach (var defect in defects) report.AppendLine($"      {defect}");
        system_.Close(id);
        yield return Wait.NextFrame;
    }

    IEnumerable<Wait?> MeasureHud(StringBuilder report)
    {
        if (QelHudSystem.Instance is not { } hud || hud.Get<Document>()?.Root is not { } root)
        {
            report.AppendLine("QEL_HUD                not in this scene");
            yield break;
        }
        // The HUD is shown for measuring, and the finally block gives it back its former
        // visibility even if the check throws.
        var wasVisible = hud.visible;
        try
        {
            hud.SetVisible(true);
            yield return Wait.Frames(settleFrames + 2);
            PortCheck(root, report);
        }
        finally
        {
            hud.SetVisible(wasVisible);
        }
    }

    void Publish(string report)
    {
        if (totalDefects > 0) Log.Warning(report);
        else Log.Info(report);
        // The count is set before Finished, so whoever waits for Finished reads the count of this
        // run.
        LastDefectCount = totalDefects;
        if (runOnStart && reportPath.Length > 0) WriteFile(report);
        Finished = true;
    }

    void WriteFile(string report)
    {
        // A failed write is only logged, so Publish still goes on to set Finished.
        try
        {
            var file = new FileInfo(BesideContent(reportPath));
            file.Directory?.Create();
            File.WriteAllText(file.FullName, report);
            Log.Info($"[QEL AUDIT] report written to {reportPath}");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Log.Error($"[QEL AUDIT] could not write report: {failure.Message}");
        }
    }

    /// <summary>
    /// A rooted path replaces the base, as Path.Combine drops what stands before it.
    /// </summary>
    static string BesideContent(string path) => Path.Combine(Engine.Options.ContentFolder, "..", path);
}
