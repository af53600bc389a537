namespace Qel;

// What a device that is short of memory does without.
public sealed partial class QelPerfGuards
{
    const double LeastSecondsBetweenFreeings = 15;

    /// <summary>Whether phones are asked for their memory at all.</summary>
    public static bool LowMem = true;
    public static bool LowRamOnAndroid;
    /// <summary>Low-RAM mode on any machine.</summary>
    public static bool ForceLowRam;
    public static int LowRamThresholdMB = 4600;

    public static bool LowRamTextureFloor = true;
    public static int LowRamMipLimit = 1, LowRamCrowdBudget = 8, LowRamGlowBudget = 6;

    public static bool FreeOnMemoryWarning = true;

    static bool isFreeingDue;
    static double freedAt = double.NegativeInfinity;

    /// <summary>The device is short of memory. Settings that were lowered for it are never raised again.</summary>
    public static bool LowRamMode { get; private set; }

    /// <summary>A graphics processor draws everybody: with a budget, a foe in plain view would vanish for others behind the camera.</summary>
    static int StartingCrowdBudget => Quality.IsSoftware ? 40 : 0;

    static bool WantLowRam => ForceLowRam
        || LowMem && Device.IsMobile && (LowRamOnAndroid || !OperatingSystem.IsAndroid()) && Device.Memory > 0 && Device.Memory <= LowRamThresholdMB;

    /// <summary>
    /// True once after the system has warned of low memory. Freeing stops the game, and other programs raise the warning too, so the
    /// loading screen asks.
    /// </summary>
    public static bool TakeMemoryWarning()
    {
        if (!isFreeingDue) return false;
        isFreeingDue = false;
        freedAt = Clock.UnscaledTime;
        Note("memory warning: freeing unused assets");
        return true;
    }

    static void OnLowMemory() => isFreeingDue |= FreeOnMemoryWarning && Clock.UnscaledTime - freedAt >= LeastSecondsBetweenFreeings;

    static void ApplyLowRam()
    {
        var wanted = WantLowRam;
        if (wanted && !LowRamMode)
        {
            var textures = LowRamTextureFloor ? ", textures one mip down" : "";
            Note($"low-RAM mode ({Device.Memory} MB): crowd budget {LowRamCrowdBudget}, glow budget {LowRamGlowBudget}{textures}");
        }
        LowRamMode = wanted;
        if (!wanted) return;
        if (LowRamTextureFloor) Quality.TextureLimit = Math.Max(Quality.TextureLimit, LowRamMipLimit);
        if (QelCharacterLOD.MaxFullyRendered is var crowd && (crowd < 1 || crowd > LowRamCrowdBudget))
            QelCharacterLOD.MaxFullyRendered = LowRamCrowdBudget;
        QelWeaponGlow.BudgetMobile = Math.Min(QelWeaponGlow.BudgetMobile, LowRamGlowBudget);
    }
}
