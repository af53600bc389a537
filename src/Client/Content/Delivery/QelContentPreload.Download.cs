/*
 * Downloads the missing bundles in chunks, one chunk at a time. Begin starts RunDownload, which
 * scans, raises the request limit and has FetchMissing go through the chunks; TryChunk repeats a
 * failing chunk, and FetchChunk updates the figures while it runs. If anything was skipped or
 * stopped, a second scan replaces the estimated remainder with a measured one before the final
 * phase is set. RequestStop only sets a flag, which the loops and pauses poll. The figures are
 * static properties shared with the scan.
 */
namespace Qel;

// Bringing what is missing, in small chunks, so that progress shows early and a failure costs little.
public static partial class QelContentPreload
{
    const int ChunkLocations = 24;
    const long ChunkBytes = 8 << 20;
    const int PreloadConcurrency = 16;
    const int ChunkAttempts = 5;
    const int MaxDeadChunks = 12;

    static bool stopRequested;
    static Task? runTask;
    /// <summary>
    /// The request limit to put back; -1 when nothing was changed.
    /// </summary>
    static int savedConcurrency = -1;
    static Rate rate = new();

    /// <summary>Starts the download, unless it runs already.</summary>
    public static Task Begin()
    {
        // A second caller gets the task of the running download; only after that has ended does a
        // call start a new one.
        if (runTask is { IsCompleted: false }) return runTask;
        stopRequested = false;
        return runTask = RunDownload();
    }

    /// <summary>Ends the download soon. What it has fetched stays.</summary>
    public static void RequestStop() => stopRequested = true;

    static async Task RunDownload()
    {
        // Set before the scan, which moves the phase on only from Scanning and so leaves Running
        // alone.
        State = Phase.Running;
        Note = "";
        SessionBytes = 0;
        DownloadExhausted = false;
        try
        {
            if (!await RunScan(keepState: true)) return;
            if (Remaining < 1)
            {
                State = Phase.Complete;
                return;
            }
            RaiseConcurrency();
            var (skippedBytes, dropped) = await FetchMissing();
            WaveName = "";
            if (!stopRequested && skippedBytes == 0)
            {
                Remaining = 0;
                State = Phase.Complete;
                Log.Info($"{Tag} every remote byte is on this device ({Bytes(GrandTotal)})");
                return;
            }
            // Chunks that were skipped or cut off may have come in part.
            if (!await RunScan(keepState: true)) return;
            if (dropped)
            {
                Fail("the connection dropped");
            }
            else if (stopRequested)
            {
                // DownloadExhausted stays false here, so Satisfied holds only if nothing remains.
                State = Phase.Stopped;
                Log.Info($"{Tag} stopped by request — {Bytes(Remaining)} still to fetch, {Bytes(Held)} already held");
            }
            else
            {
                Note = "Some files could not be downloaded — the world will load them as you play";
                // The fresh scan decides: with bytes left, this makes Satisfied true although
                // content is missing.
                DownloadExhausted = Remaining > 0;
                State = DownloadExhausted ? Phase.Stopped : Phase.Complete;
                Log.Warning($"{Tag} finished with {Bytes(skippedBytes)} skipped; {Bytes(Remaining)} still missing");
            }
        }
        catch (Exception exception)
        {
            Fail(exception.Message);
        }
        finally
        {
            RestoreConcurrency();
            BytesPerSecond = 0;
            if (State == Phase.Running) State = Phase.Stopped;
        }
    }

    /// <summary>
    /// Goes through all chunks; gives the bytes of those that could not be had, and whether so many failed in a row that the rest was left.
    /// </summary>
    static async Task<(long SkippedBytes, bool Dropped)> FetchMissing()
    {
        // Remaining is worked out from this start value and SessionBytes, which counts skipped
        // chunks as well. With 100 MB at the start, 20 fetched and 10 skipped, it shows 70 though
        // 80 are missing, until the next scan.
        var baseline = Remaining;
        rate = new();
        var deadChunks = 0;
        var skippedBytes = 0L;
        foreach (var chunk in Chunks(items))
        {
            if (stopRequested) break;
            WaveName = WaveNames[chunk[0].Wave];
            var chunkBytes = chunk.Sum(static item => item.Size);
            var fetched = await TryChunk(chunk, chunkBytes, baseline);
            // A chunk cut off by a stop counts neither as done nor as skipped.
            if (stopRequested) break;
            SessionBytes += chunkBytes;
            Remaining = Math.Max(0, baseline - SessionBytes);
            // Only failures in a row add up: after eleven, one success starts again from 0, while
            // a twelfth gives up the rest.
            deadChunks = fetched ? 0 : deadChunks + 1;
            if (!fetched) skippedBytes += chunkBytes;
            if (deadChunks == MaxDeadChunks) return (skippedBytes, true);
        }
        return (skippedBytes, false);
    }

    /// <summary>Groups what is missing: of one wave, and no more than the limits, unless a single bundle is larger.</summary>
    internal static IEnumerable<List<Item>> Chunks(IEnumerable<Item> items)
    {
        var chunk = new List<Item>();
        var bytes = 0L;
        foreach (var item in items)
        {
            if (item.Size < 1) continue;
            // The scan sorts by wave, so the chunks of a wave follow each other, and the wave of
            // the first item holds for the whole chunk.
            if (chunk.Count == ChunkLocations || bytes >= ChunkBytes || chunk.Count > 0 && chunk[0].Wave != item.Wave)
            {
                yield return chunk;
                chunk = [];
                bytes = 0;
            }
            chunk.Add(item);
            bytes += item.Size;
        }
        if (chunk.Count > 0) yield return chunk;
    }

    static async Task<bool> TryChunk(List<Item> chunk, long chunkBytes, long baseline)
    {
        // When all five attempts fail, the pauses between them add up to 22.5 seconds.
        for (var attempt = 0; attempt < ChunkAttempts; attempt++)
        {
            // 1.5, 3, 6 and 12 seconds.
            if (attempt > 0) await Pause(1.5 * (1 << Math.Min(attempt - 1, 3)));
            if (stopRequested) return false;
            if (await FetchChunk(chunk, chunkBytes, baseline)) return true;
            // Takes back the partial progress that the failed attempt had shown.
            Remaining = Math.Max(0, baseline - SessionBytes);
        }
        return false;
    }

    static async Task Pause(double seconds)
    {
        // Polled instead of awaited, so that a stop cuts the pause short.
        var end = Clock.After(seconds);
        while (!end.IsCompleted && !stopRequested) await Task.Yield();
    }

    static async Task<bool> FetchChunk(List<Item> chunk, long chunkBytes, long baseline)
    {
        var download = Bundles.Download(chunk.Select(static item => item.Loc));
        while (!download.IsDone && !stopRequested)
        {
            // Capped at the chunk's size, so that progress cannot run past what the chunk is
            // counted for.
            Remaining = Math.Max(0, baseline - SessionBytes - Math.Min(chunkBytes, download.DownloadedBytes));
            BytesPerSecond = rate.Of(baseline - Remaining);
            await Task.Yield();
        }
        // What is still on its way ends with this.
        download.Release();
        if (download.Error is { } error) Log.Warning($"{Tag} chunk failed: {error.Message}");
        return download.Succeeded;
    }

    /// <summary>
    /// Also ends a failed scan. The reason goes to the log, while the player reads the note. With
    /// DownloadExhausted set, Satisfied no longer waits for the bytes that a scan found missing.
    /// </summary>
    static void Fail(string why)
    {
        Note = "Could not finish the download — the world will load as you play";
        State = Phase.Stopped;
        DownloadExhausted = true;
        WaveName = "";
        BytesPerSecond = 0;
        Log.Warning($"{Tag} stopped: {why} — the app keeps streaming on demand");
    }

    static void RaiseConcurrency()
    {
        savedConcurrency = -1;
        var limit = Bundles.MostRequests;
        // A limit that is already as high stays, and there is then nothing to restore. A limit of
        // 6 becomes 16 and later 6 again.
        if (limit >= PreloadConcurrency) return;
        savedConcurrency = limit;
        Bundles.MostRequests = PreloadConcurrency;
        Log.Info($"{Tag} web requests {limit} -> {PreloadConcurrency} for the preload");
    }

    static void RestoreConcurrency()
    {
        if (savedConcurrency > 0) Bundles.MostRequests = savedConcurrency;
        savedConcurrency = -1;
    }

    /// <summary>Bytes per second, measured no more often than makes sense and smoothed.</summary>
    sealed class Rate
    {
        const double ShortestSpan = 0.75;
        const float Smoothing = 0.35f;

        double since = Clock.RealTime;
        long before;
        float value;

        public float Of(long bytes)
        {
            var now = Clock.RealTime;
            if (now - since < ShortestSpan) return value;
            // A chunk that failed takes its bytes back.
            var fresh = MathF.Max(0, (float)((bytes - before) / (now - since)));
            since = now;
            before = bytes;
            // From 0 the fresh value is taken as it is; after that the value moves by 35% of the
            // difference, so 10 and a fresh 20 give 13.5.
            return value = value > 0 ? value + (fresh - value) * Smoothing : fresh;
        }
    }
}
