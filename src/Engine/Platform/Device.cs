using System.Net.NetworkInformation;
using static SDL.SDL3;

namespace Diya;

public enum DevicePlatform { Windows, Linux, Mac }

/// <summary>How the internet can be reached; a desktop never reports a carrier by itself.</summary>
public enum Reachability { None, Carrier, LocalNetwork }

/// <summary>The machine that the game runs on.</summary>
public static class Device
{
    const double ReachabilityAge = 2;
    static string? id;
    static Reachability? forced;
    static float? forcedCharge;
    static Reachability measured;
    static double measuredAt;
    static int tidied;

    /// <summary>The same in every run of this installation, and no other's.</summary>
    public static string Id => id ??= FindId();
    public static string Name => Environment.MachineName;
    public static DevicePlatform Platform =>
        OperatingSystem.IsWindows() ? DevicePlatform.Windows : OperatingSystem.IsMacOS() ? DevicePlatform.Mac : DevicePlatform.Linux;
    /// <summary>A phone or tablet, where nobody has keys and much is touched. Set it to see how the game behaves on one.</summary>
    public static bool IsMobile { get; set; }
    /// <summary>In megabytes.</summary>
    public static int Memory { get; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>The machine has hardly any memory left. Set it to see what the game then gives up.</summary>
    public static bool IsMemoryLow
    {
        get;
        set
        {
            var began = value && !field;
            field = value;
            if (began) MemoryRanLow?.Invoke();
        }
    }

    public static event Action? MemoryRanLow;

    /// <summary>0 to 1; below 0 where there is no battery. Set it to see how the game shows one.</summary>
    public static unsafe float Battery
    {
        get
        {
            if (forcedCharge is { } set) return set;
            int percent;
            SDL_GetPowerInfo(null, &percent);
            return percent < 0 ? -1 : percent / 100f;
        }
        set => forcedCharge = value;
    }

    /// <summary>Whether there is a network to try. Set it to see how the game behaves without one.</summary>
    public static Reachability Reachability
    {
        get
        {
            if (forced is { } set) return set;
            if (measuredAt == 0 || Clock.RealTime - measuredAt > ReachabilityAge)
            {
                measuredAt = Math.Max(Clock.RealTime, double.Epsilon);
                measured = NetworkInterface.GetIsNetworkAvailable() ? Reachability.LocalNetwork : Reachability.None;
            }
            return measured;
        }
        set => forced = value;
    }

    static string FindId()
    {
        var path = Files.DataPath("device.id");
        if (File.Exists(path) && File.ReadAllText(path).Trim() is { Length: 32 } known) return known;
        var fresh = Guid.NewGuid().ToString("N");
        Files.Replace(path, System.Text.Encoding.ASCII.GetBytes(fresh));
        return fresh;
    }

    /// <summary>Memory is only measured when it is tidied up.</summary>
    static void WatchMemory()
    {
        if (GC.CollectionCount(2) == tidied) return;
        tidied = GC.CollectionCount(2);
        var memory = GC.GetGCMemoryInfo();
        IsMemoryLow = memory.MemoryLoadBytes > memory.HighMemoryLoadThresholdBytes;
    }

    [OnLoad(StartStep.Preferences)]
    static void Reset()
    {
        MemoryRanLow = null;
        forcedCharge = null;
        id = null;
        forced = null;
        measuredAt = 0;
        IsMobile = OperatingSystem.IsAndroid() || OperatingSystem.IsIOS();
        IsMemoryLow = false;
        Engine.Each(FrameStep.Memory, WatchMemory);
    }
}
