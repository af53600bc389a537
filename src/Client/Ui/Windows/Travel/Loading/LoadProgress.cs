/*
 * Turns the stage of a scene change and its measured loads into one bar value and the words beside
 * it. Follow runs once a frame: it measures the operation or the download, notes whether anything
 * really moved, raises the target and lets Shown run after it. SetStage, Depart and Arrive mark
 * the way and start the clocks that the creeping parts and HasStoodFor read. Status and Detail use
 * the byte counts left by the last measurement.
 */
using Selvane;
using Stage = Qel.QelSceneLoaderUI.Stage;

namespace Qel;

/// <summary>How far a change of scene has come, as a bar and in words. Where nothing can be measured the bar creeps; it never falls.</summary>
sealed class LoadProgress
{
    /// <summary>Seconds after which the player is told how long it has been.</summary>
    const float ClockAfter = 5;
    /// <summary>
    /// Smaller rises are not lost: notedFrac stays put until they add up to more than this.
    /// </summary>
    const float SmallestRise = 0.002f;

    double stageAt, contentAt, lastMoveAt;
    float shownTarget, loadFrac, notedFrac;
    long dlDone, dlTotal;
    (bool Arrived, long Bytes, bool Content, bool Player) noted;

    public Stage Stage { get; private set; }
    public bool SceneArrived { get; private set; }

    /// <summary>0 to 1.</summary>
    public float Shown { get; private set; }

    /// <summary>Of the download, if there is one: "1.0 / 3.3 MB".</summary>
    public string Bytes => dlTotal > 0 ? MB(dlDone, dlTotal) : "";

    bool IsDownloading => dlDone < dlTotal;

    public void SetStage(Stage stage)
    {
        Stage = stage;
        // Restarts the creep of the stage, and the next line gives the stage a fresh start before
        // it can count as stalled.
        stageAt = Clock.UnscaledTime;
        lastMoveAt = Clock.UnscaledTime;
    }
    public void Depart()
    {
        SceneArrived = false;
        loadFrac = 0;
        notedFrac = 0;
    }
    public void Arrive()
    {
        SceneArrived = true;
        // The second creep of Prepare, from 0.64, counts from here and not from the start of the
        // stage.
        contentAt = Clock.UnscaledTime;
    }
    public void Empty() => Pin(0);
    /// <summary>
    /// Sets the target along with the bar, so this can also lower it, which Follow cannot.
    /// </summary>
    public void Pin(float share) => Shown = shownTarget = Maths.Clamp01(share);
    public void ShowDownload(long done, long total)
    {
        // These counts last until the next Follow, which measures anew.
        dlDone = done;
        dlTotal = total;
    }

    public bool HasStoodFor(float seconds) => Stage != Stage.Done && Clock.UnscaledTime - lastMoveAt > seconds;

    /// <summary>Once a frame.</summary>
    public void Follow(QelSceneLoadOp? op, float step)
    {
        // Must come first, as the two calls after it read the counts and the fraction set here.
        Measure(op);
        NoteRealProgress();
        shownTarget = MathF.Max(shownTarget, TargetProgress());
        // The speed grows with the gap: 0.5 behind gives 1.38 a second, 0.01 behind about 0.2. The
        // fixed part lets the bar reach its target.
        Shown = Maths.MoveTowards(Shown, shownTarget, ((shownTarget - Shown) * 2.4f + 0.18f) * step);
    }

    void Measure(QelSceneLoadOp? op)
    {
        // Cleared each time, so that a finished download does not linger in the words of a later
        // stage.
        dlDone = 0;
        dlTotal = 0;
        if (Stage == Stage.Load && op is { Failed: false })
        {
            // Parked is the progress at which a load waits for its activation, so it counts here
            // as a whole load.
            loadFrac = op.progress / QelSceneLoadOp.Parked;
            op.TryGetDownload(out dlDone, out dlTotal);
        }
        else if (Stage == Stage.Prepare && SceneArrived)
        {
            DownloadablesManager.TryGetDownload(out dlDone, out dlTotal);
        }
    }

    void NoteRealProgress()
    {
        // A change in any of these counts as movement; the creep of the bar does not, so a stall
        // is noticed while the bar still moves.
        var now = (SceneArrived, dlDone, DownloadablesManager.AllPrefabsLoaded, QelSafeClient.HasPlayer);
        if (now != noted || loadFrac > notedFrac + SmallestRise)
        {
            noted = now;
            notedFrac = loadFrac;
            lastMoveAt = Clock.UnscaledTime;
        }
    }

    float TargetProgress()
    {
        var fetched = dlTotal > 0 ? Maths.Clamp01((float)dlDone / dlTotal) : 0;
        // Each stage has its own stretch: Load 0.02 to 0.55, Prepare up to 0.88, Enter 0.90 to
        // 0.97. A half-finished load gives 0.285.
        return Stage switch
        {
            Stage.Load => 0.02f + 0.53f * Maths.Clamp01(MathF.Max(fetched, loadFrac)),
            Stage.Prepare when !SceneArrived => Creep(0.55f, 0.64f, stageAt, 1.2f),
            Stage.Prepare when dlTotal > 0 => 0.64f + 0.24f * fetched,
            Stage.Prepare => Creep(0.64f, 0.88f, contentAt, 5),
            Stage.Enter => Creep(0.90f, 0.97f, stageAt, 4),
            Stage.Done => 1,
            _ => 0,
        };
    }

    /// <summary>Covers two thirds of the way in so many seconds, and never arrives.</summary>
    static float Creep(float from, float to, double since, float seconds) =>
        from + (to - from) * (1 - MathF.Exp((float)(since - Clock.UnscaledTime) / seconds));

    /// <summary>
    /// The first match wins, so a running download is named even when it has stalled.
    /// </summary>
    public string Status(bool isWorld, bool isStalled) => Stage switch
    {
        Stage.Load when IsDownloading => "Downloading the region…",
        Stage.Load when isStalled => "Still loading. A slow device or connection can take a while.",
        Stage.Load => isWorld ? "Loading the region…" : "Returning…",
        Stage.Prepare when IsDownloading => "Downloading the map…",
        Stage.Prepare => isStalled ? "Still preparing the world. Your place is safe." : "Preparing the world…",
        Stage.Enter when isWorld => isStalled ? "The realm is slow to answer. Your place is safe." : "Entering the world…",
        Stage.Enter => "Almost there…",
        Stage.Done => "Ready.",
        _ => "",
    };

    /// <summary>
    /// Bytes go before the clock, which appears from the fifth second on and not once all is done.
    /// </summary>
    public string Detail(float secondsShown) =>
        IsDownloading ? Bytes : secondsShown >= ClockAfter && Stage != Stage.Done ? ClockText.Of(secondsShown) : "";

    /// <summary>
    /// The total picks the unit for both numbers: 256000 of 512000 bytes reads "250 / 500 KB".
    /// </summary>
    static string MB(long done, long total)
    {
        const double Kilobyte = 1 << 10, Megabyte = 1 << 20;
        return total < Megabyte
            ? FormattableString.Invariant($"{done / Kilobyte:0} / {total / Kilobyte:0} KB")
            : FormattableString.Invariant($"{done / Megabyte:0.0} / {total / Megabyte:0.0} MB");
    }
}
