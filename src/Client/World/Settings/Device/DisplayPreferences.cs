using Qel;

namespace Selvane;

/// <summary>The settings of the picture on this device, for every settings window. Setting a value also puts it in force.</summary>
public static class DisplayPreferences
{
    public const string FrameRateKey = "TargetFrameRate";
    /// <summary>The event that tells name plates of a change of <see cref="ShowTitles"/>.</summary>
    public const string TitlesSwitched = "TITLES_SWITCHED";
    public const int DefaultFrameRate = 60;

    const string ShowFpsKey = "ShowInGameFPS", RenderScaleKey = "RenderScalePreset";

    /// <summary>The size of the world's picture as a share of the screen's.</summary>
    public static IReadOnlyList<(string Label, float Scale)> RenderScales { get; } =
        [("Full (native)", 1), ("High", 0.85f), ("Medium", 0.7f), ("Low", 0.55f)];

    public static int DefaultScaleIndex => Device.IsMobile ? 2 : 0;

    public static int FrameRate
    {
        get => Preferences.GetInt(FrameRateKey, DefaultFrameRate);
        set
        {
            Preferences.Set(FrameRateKey, value);
            if (FrameRateManager.Instance is { } manager) manager.ChangeFrameRate(value);
            else Quality.FrameCap = value;
        }
    }

    /// <summary>Whether the HUD counts frames.</summary>
    public static bool ShowFps
    {
        get => Preferences.GetInt(ShowFpsKey) == 1;
        set
        {
            Preferences.Set(ShowFpsKey, value ? 1 : 0);
            SelvaneSettings.Instance?.GetVideoSettings().fps = value;
        }
    }

    /// <summary>Whether name plates show titles.</summary>
    public static bool ShowTitles
    {
        get => SelvaneSettings.Instance?.GetGeneralSettings().showTitle ?? false;
        set
        {
            SelvaneSettings.Instance?.GetGeneralSettings().showTitle = value;
            SelvaneEventSystem.DispatchIfHeard(TitlesSwitched);
        }
    }

    /// <summary>The chosen one's place among the <see cref="RenderScales"/>.</summary>
    public static int ScaleIndex
    {
        get => Math.Clamp(Preferences.GetInt(RenderScaleKey, DefaultScaleIndex), 0, RenderScales.Count - 1);
        set
        {
            Preferences.Set(RenderScaleKey, value);
            Quality.RenderScale = RenderScales[ScaleIndex].Scale;
        }
    }

    /// <summary>The player's own choice, which no guard caps.</summary>
    public static void PickFrameRate(int rate)
    {
        QelPerfGuards.MarkFpsPicked(true);
        FrameRate = rate;
    }

    public static void ApplyStored()
    {
        FrameRate = FrameRate;
        ShowFps = ShowFps;
        ScaleIndex = ScaleIndex;
    }

    public static void Reset()
    {
        FrameRate = DefaultFrameRate;
        ShowFps = false;
        ShowTitles = true;
        ScaleIndex = DefaultScaleIndex;
    }
}
