using Selvane;

namespace Qel;

// Low-RAM mode caps the frame rate, until the player picks one.
public sealed partial class QelPerfGuards
{
    public const string FpsPickedKey = "QelFpsPicked";

    const int NoCap = int.MaxValue;

    public static bool FpsPolicy = true;
    public static int LowRamFpsDefault = 45;
    /// <summary>From the thermal state <see cref="HotState"/> on, not even the player's pick gets more.</summary>
    public static int HotFps = 30, HotState = 2;

    /// <summary>The largest number while there is no cap.</summary>
    public static int FpsCap { get; private set; } = NoCap;

    /// <summary>No device tells it yet.</summary>
    public static int ThermalState => -1;

    static bool FpsPicked => Preferences.GetInt(FpsPickedKey) == 1;
    static int PlayerFps => FrameRateManager.Instance?.TargetFrameRate ?? DisplayPreferences.FrameRate;

    /// <summary>The rate that a settings window shows for the stored one.</summary>
    public static int ShownFps(int saved) => FpsPolicy && LowRamMode && !FpsPicked ? Math.Min(saved, LowRamFpsDefault) : saved;

    public static void MarkFpsPicked(bool picked) => Preferences.Set(FpsPickedKey, picked ? 1 : 0);

    static void ApplyFpsPolicy()
    {
        var cap = ShownFps(NoCap);
        if (FpsPolicy && LowRamMode && ThermalState >= HotState) cap = Math.Min(cap, HotFps);
        if (cap != FpsCap) ChangeCap(cap);
        if (cap != NoCap && (Quality.FrameCap > cap || Quality.FrameCap <= 0)) Quality.FrameCap = cap;
    }

    static void ChangeCap(int cap)
    {
        Note($"frame cap {(cap == NoCap ? "off" : $"{cap} fps")} (thermal {ThermalState}{(FpsPicked ? ", player's pick" : "")})");
        if (cap > FpsCap && Quality.FrameCap == FpsCap) Quality.FrameCap = Math.Min(PlayerFps, cap);
        FpsCap = cap;
    }
}
