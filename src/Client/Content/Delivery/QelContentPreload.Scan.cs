namespace Qel;

// What there is, and what of it is missing here.
public static partial class QelContentPreload
{
    /// <summary>A bundle of the remote content: how much of it is to be fetched, how large it is, and in which wave it comes.</summary>
    internal sealed record Item(Bundle Loc, long Size, long Full, int Wave);

    static readonly string[] WaveNames = ["SHARED WORLD DATA", "THE OPEN WORLD", "DUNGEONS AND ARENAS"];

    // How the files of each wave begin; all others belong to the last.
    static readonly string[] Wave0 =
    [
        "4p0_00_patchstamp", "4p0_00_ui_docs", "4p0_00_ui_art", "4p0_00_coords", "shared_assets", "mobs_shared", "vat_library",
        "4p0_00_moblibrary", "4p0_00_music", "4p0_01_mainworld", "4p0_01_newzurorud", "4p0_02_shambala",
    ];
    static readonly string[] Wave1 =
    [
        "99_items_weapons", "4p0_08_", "4p0_09_", "4p0_10_", "4p0_11_", "4p0_12_", "4p0_13_", "4p0_14_", "4p0_15_", "4p0_16_", "4p0_17_",
    ];

    static List<Item> items = [];
    static Task? scanTask;

    /// <summary>Counts what the device has and what it still needs; while a download runs, that one's task.</summary>
    public static Task ScanAsync() =>
        runTask is { IsCompleted: false } ? runTask : scanTask is { IsCompleted: false } ? scanTask : scanTask = RunScan(keepState: false);

    /// <summary>True when the numbers are there.</summary>
    static async Task<bool> RunScan(bool keepState)
    {
        if (!keepState) (State, Note) = (Phase.Scanning, "");
        try
        {
            await QelPatchGate.EnsureChecked(12);
            var found = (await FindRemote()).Select(static bundle => new Item(bundle, bundle.Missing, bundle.Size, WaveOf(bundle.FileName)));
            items = [.. found.OrderBy(static item => item.Wave).ThenBy(static item => item.Size)];
            GrandTotal = items.Sum(static item => item.Full);
            Remaining = items.Sum(static item => item.Size);
            Scanned = true;
            // A download may have begun meanwhile.
            if (State == Phase.Scanning) State = Remaining > 0 ? Phase.Ready : Phase.Complete;
            Log.Info($"{Tag} catalog holds {items.Count} remote bundle(s), {Bytes(GrandTotal)}; this device still needs {Bytes(Remaining)}");
            return true;
        }
        catch (Exception exception)
        {
            ScanFailed = true;
            Fail($"could not read the catalog: {exception.Message}");
            return false;
        }
    }

    static async Task<IReadOnlyList<Bundle>> FindRemote()
    {
        if (Bundles.Address.Length == 0) return [];
        static Catalogue? Remote() => Bundles.Catalogues.FirstOrDefault(static catalogue => catalogue.IsRemote);
        if (Remote() is { } known) return known.Bundles;
        // The server was out of reach at the start, and there was no copy of its catalogue.
        var update = Bundles.UpdateCatalogues();
        await update.Task;
        if (update.Error is { } error) throw error;
        return Remote()?.Bundles ?? [];
    }

    internal static int WaveOf(string internalId)
    {
        var slash = internalId.LastIndexOf('/') + 1;
        var file = (slash < internalId.Length ? internalId[slash..] : internalId).ToLowerInvariant();
        bool BeginsLike(string[] wave) => Array.Exists(wave, prefix => file.StartsWith(prefix, StringComparison.Ordinal));
        return BeginsLike(Wave0) ? 0 : BeginsLike(Wave1) ? 1 : 2;
    }
}
