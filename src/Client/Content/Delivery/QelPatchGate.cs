using System.Globalization;

namespace Qel;

/// <summary>
/// Looks once, right after the first scene has come, whether the downloadable content can be reached and which content is live.
/// Whatever fails or takes too long, the game goes on with the content that the device has.
/// </summary>
public static class QelPatchGate
{
    const string StampAddress = "Qel/PatchStamp";
    const string Tag = "[QEL-PATCH]";
    const string OfflineNote = "No connection — using the content already installed";
    const float BootTimeoutSeconds = 12;

    static Task? inFlight;

    /// <summary>The check has ended, with success or not.</summary>
    public static bool Checked { get; private set; }
    /// <summary>A newer catalogue came into use in this run.</summary>
    public static bool Refreshed { get; private set; }
    /// <summary>Names the live content; null until it is known.</summary>
    public static string? Stamp { get; private set; }
    /// <summary>The gate's present work, in words for the player; empty when there is none.</summary>
    public static string Status { get; private set; } = "";
    /// <summary>A warning for the rest of the run; empty when all is well.</summary>
    public static string Note { get; private set; } = "";
    /// <summary>The game runs on the content that was on the device already.</summary>
    public static bool Offline { get; private set; }
    /// <summary>Bytes that <see cref="PreloadAsync"/> has fetched, and has to fetch in all.</summary>
    public static long Downloaded { get; private set; }
    public static long Total { get; private set; }

    [OnLoad(StartStep.GameParts)]
    internal static void ResetStatics()
    {
        inFlight = null;
        Stamp = null;
        Status = "";
        Note = "";
        Checked = false;
        Refreshed = false;
        Offline = false;
        Downloaded = 0;
        Total = 0;
    }

    [OnLoad(StartStep.AfterFirstScene)]
    static void Boot() => EnsureChecked(BootTimeoutSeconds);

    /// <summary>The check of this run, started by whoever asks first. Only the first one's time-out counts.</summary>
    public static Task EnsureChecked(float timeoutSeconds) => inFlight ??= RunCheck(timeoutSeconds);

    static async Task RunCheck(float timeoutSeconds)
    {
        try
        {
            // One deadline for all steps together.
            var deadline = Clock.After(MathF.Max(timeoutSeconds, 2));
            var reachable = Device.Reachability != Reachability.None;
            Status = reachable ? "Checking for updates" : OfflineNote;
            var start = Bundles.Start();
            if (!await Race(start.Task, deadline))
            {
                Fail("downloadables init did not finish in time");
                return;
            }
            if (start.Error is { } error) throw error;
            if (Bundles.Address.Length > 0 && !Bundles.Catalogues.Any(static catalogue => catalogue.IsRemote))
            {
                Fail("the content server gave no catalog, and there is none from an earlier start");
                return;
            }
            if (!reachable) GoOffline();
            await ReadStamp(deadline);
            Checked = true;
            Status = "";
        }
        catch (Exception exception)
        {
            Fail(exception.Message);
        }
    }

    static async Task ReadStamp(Task deadline)
    {
        if (!Bundles.Has<string>(StampAddress))
        {
            Log.Info($"{Tag} no patch stamp in the catalog (a build that predates the stamp, or a local-only build)");
            return;
        }
        var load = Bundles.Load<string>(StampAddress);
        if (!await Race(load.Task, deadline))
        {
            GoOffline();
        }
        else if (load.Result is { } text)
        {
            Stamp = text.Trim();
            Log.Info($"{Tag} live content stamp: {Stamp}");
        }
        else
        {
            GoOffline();
            Log.Warning($"{Tag} the catalog names a patch stamp but it could not be fetched — the remote content is not reachable from this device");
        }
        load.Release();
    }

    /// <summary>
    /// Looks for newer catalogues and takes them into use; true when there was one. What changed is fetched when it is next asked for.
    /// </summary>
    public static async Task<bool> RefreshAsync(float timeoutSeconds)
    {
        try
        {
            var deadline = Clock.After(MathF.Max(timeoutSeconds, 5));
            var check = Bundles.CheckCatalogues();
            var inTime = await Race(check.Task, deadline);
            var newer = check.Result ?? [];
            check.Release();
            if (!inTime) return Fail("catalog check timed out");
            if (newer.Count == 0)
            {
                Log.Info($"{Tag} catalog is already current");
                return false;
            }
            Status = "Updating";
            Log.Info($"{Tag} newer catalog on the server for {newer.Count} catalog(s): {string.Join(", ", newer)}");
            var update = Bundles.UpdateCatalogues(newer);
            var applied = await Race(update.Task, deadline) && update.Succeeded;
            update.Release();
            Status = "";
            if (!applied) return Fail("catalog update failed");
            Refreshed = true;
            Log.Info($"{Tag} catalog updated in session — changed assets will download on next use");
            await ReadStamp(deadline);
            return true;
        }
        catch (Exception exception)
        {
            return Fail(exception.Message);
        }
    }

    /// <summary>Brings everything behind these keys to the device; true when it is there.</summary>
    public static async Task<bool> PreloadAsync(IReadOnlyCollection<string>? keys, float timeoutSeconds)
    {
        if (keys is null or { Count: 0 }) return true;
        try
        {
            var deadline = Clock.After(MathF.Max(timeoutSeconds, 5));
            var query = Bundles.AskSize(keys);
            var inTime = await Race(query.Task, deadline);
            var size = query.Result;
            query.Release();
            if (!inTime) return false;
            // A key that the catalogue lacks must not pass for one that is here.
            if (query.Error is { } error) throw error;
            Total = size;
            Downloaded = 0;
            if (size <= 0) return true;
            Status = "Downloading update";
            Log.Info(string.Create(CultureInfo.InvariantCulture, $"{Tag} pre-download {size / 1048576.0:0.0} MB for {keys.Count} key(s)"));
            var download = Bundles.Download(keys);
            while (!download.IsDone)
            {
                Downloaded = download.DownloadedBytes;
                Total = Math.Max(Total, download.TotalBytes);
                if (deadline.IsCompleted) return Fail("pre-download timed out");
                await Task.Yield();
            }
            if (!download.Succeeded) return Fail("pre-download failed");
            Downloaded = Total;
            Status = "";
            return true;
        }
        catch (Exception exception)
        {
            return Fail(exception.Message);
        }
    }

    /// <summary>True when the work is done by the deadline. Done at the same time counts.</summary>
    static async Task<bool> Race(Task work, Task deadline) => await Task.WhenAny(work, deadline) == work;

    static void GoOffline()
    {
        Offline = true;
        Note = OfflineNote;
    }

    static bool Fail(string why)
    {
        GoOffline();
        Checked = true;
        Status = "";
        Total = 0;
        Downloaded = 0;
        Log.Warning($"{Tag} running on the content already on this device — {why}");
        return false;
    }
}
