using Qel;

namespace Selvane;

/// <summary>The player's choices for automatic play on this device. Those never made are as the game is tuned.</summary>
public static class AutoSettings
{
    const float Percent = 100;

    public static AutoPlayMode Mode
    {
        get => (AutoPlayMode)Preferences.GetInt("AutoPlay_Mode") is var mode && Enum.IsDefined(mode) ? mode : AutoPlayMode.AbilityPriority;
        set
        {
            Preferences.Set("AutoPlay_Mode", (int)value);
            AtWork<AutoPlayHandler>()?.mode = value;
        }
    }

    public static bool StuckDetection
    {
        get => Preferences.GetInt("AutoChase_StuckEnabled", QelTuning.ChaseStuckOn ? 1 : 0) == 1;
        set => Preferences.Set("AutoChase_StuckEnabled", value ? 1 : 0);
    }

    /// <summary>In seconds.</summary>
    public static float StuckTimeout
    {
        get => Preferences.GetFloat("AutoChase_StuckTimeout", QelTuning.ChaseStuckTime);
        set => Preferences.Set("AutoChase_StuckTimeout", value);
    }

    /// <summary>The share of health below which a potion is drunk.</summary>
    public static float HealthThreshold
    {
        get => Preferences.GetFloat("AutoConsume_HPThreshold", QelTuning.ConsumHpAt * Percent) / Percent;
        set
        {
            Preferences.Set("AutoConsume_HPThreshold", Maths.Clamp01(value) * Percent);
            AtWork<AutoConsumableHandler>()?.SetHPThreshold(value);
        }
    }

    public static float ManaThreshold
    {
        get => Preferences.GetFloat("AutoConsume_ManaThreshold", QelTuning.ConsumMpAt * Percent) / Percent;
        set
        {
            Preferences.Set("AutoConsume_ManaThreshold", Maths.Clamp01(value) * Percent);
            AtWork<AutoConsumableHandler>()?.SetManaThreshold(value);
        }
    }

    /// <summary>Sets everything as the game was shipped. Only the mode stays.</summary>
    public static void Reset()
    {
        StuckDetection = true;
        StuckTimeout = 2.5f;
        HealthThreshold = 0.5f;
        ManaThreshold = 0.3f;
    }

    /// <summary>Each scene brings its own, which has read these when it was made.</summary>
    static T? AtWork<T>() where T : Component => Scenes.FindComponent<T>(inactive: true);
}
