using System.Globalization;

namespace Qel;

/// <summary>
/// Fetches the whole remote content before play instead of during it, for players who want that: what all places share first, then the open
/// world, then dungeons and arenas. Nothing here is needed to play: what was not fetched comes when it is first used.
/// </summary>
public static partial class QelContentPreload
{
    public enum Phase
    {
        Idle,
        Scanning,
        /// <summary>Scanned, and the device still needs something.</summary>
        Ready,
        Running,
        Complete,
        /// <summary>A download ended without everything.</summary>
        Stopped,
    }

    const string Tag = "[QEL-PREDL]";
    const float GateGraceSeconds = 45;

    static float gateFirstAsk = -1;

    public static Phase State { get; private set; }
    /// <summary>Bytes of the remote content, here or not.</summary>
    public static long GrandTotal { get; private set; }
    /// <summary>Bytes still to fetch.</summary>
    public static long Remaining { get; private set; }
    /// <summary>Bytes that the running download is done with, fetched or skipped.</summary>
    public static long SessionBytes { get; private set; }
    /// <summary>The wave that is being fetched; empty when none is.</summary>
    public static string WaveName { get; private set; } = "";
    /// <summary>The last failure, in words for the player; empty when there was none.</summary>
    public static string Note { get; private set; } = "";
    public static float BytesPerSecond { get; private set; }
    public static bool Scanned { get; private set; }
    public static bool ScanFailed { get; private set; }
    /// <summary>A download ended with bytes that it could not get.</summary>
    public static bool DownloadExhausted { get; private set; }
    /// <summary>Why the gate opened without numbers; empty when it did not.</summary>
    public static string GateNote { get; private set; } = "";

    public static long Held => Math.Max(0, GrandTotal - Remaining);
    public static float Fraction => GrandTotal < 1 ? 1 : Maths.Clamp01((float)((GrandTotal - Remaining) / (double)GrandTotal));
    public static bool Running => State == Phase.Running;
    public static bool OnCellular => Device.Reachability == Reachability.Carrier;
    public static bool Offline => Device.Reachability == Reachability.None;

    /// <summary>There is nothing more to ask of the player.</summary>
    public static bool Satisfied
    {
        get
        {
            if (Scanned) return Remaining <= 0 || DownloadExhausted;
            if (ScanFailed) return OpenGate("the catalog could not be read");
            var now = (float)Clock.UnscaledTime;
            if (gateFirstAsk < 0) gateFirstAsk = now;
            return now - gateFirstAsk > GateGraceSeconds && OpenGate($"no scan produced numbers within {GateGraceSeconds}s");
        }
    }

    static bool OpenGate(string why)
    {
        if (GateNote.Length > 0) return true;
        GateNote = why;
        Log.Warning($"{Tag} gate opened: {why}");
        return true;
    }

    /// <summary>A number of bytes as players read it.</summary>
    public static string Bytes(long b)
    {
        static string Whole(double value) => Math.Round(value, MidpointRounding.AwayFromZero).ToString("0", CultureInfo.InvariantCulture);
        var mb = b / 1048576.0;
        return b < 1 ? "0 MB"
            : mb < 1 ? Whole(b / 1024.0) + " KB"
            : mb < 1024 ? Whole(mb) + " MB"
            : Math.Round(mb / 1024, 1, MidpointRounding.AwayFromZero).ToString("0.0", CultureInfo.InvariantCulture) + " GB";
    }

    [OnLoad(StartStep.GameParts)]
    internal static void ResetStatics()
    {
        State = Phase.Idle;
        GrandTotal = 0;
        Remaining = 0;
        SessionBytes = 0;
        BytesPerSecond = 0;
        WaveName = "";
        Note = "";
        GateNote = "";
        gateFirstAsk = -1;
        Scanned = false;
        ScanFailed = false;
        DownloadExhausted = false;
        stopRequested = false;
        items = [];
        scanTask = null;
        runTask = null;
        savedConcurrency = -1;
    }
}
