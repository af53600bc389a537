namespace Selvane;

/// <summary>The one owner of the player's frame rate. Vertical sync it leaves to the quality preset: without it the picture tears.</summary>
public sealed class FrameRateManager : Component
{
    const int Lowest = 30, Highest = 240;

    /// <summary>Frames a second: what the scene sets for a player who has stored none, and from then on the rate in force.</summary>
    public int TargetFrameRate = 45;

    public static FrameRateManager? Instance { get => field.Live(); private set; }

    protected override void OnCreated()
    {
        if (Instance is not null)
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        Object.Keep();
        TargetFrameRate = Math.Clamp(Preferences.GetInt(DisplayPreferences.FrameRateKey, TargetFrameRate), Lowest, Highest);
        ApplyFrameRate();
    }

    public void ApplyFrameRate() => Quality.FrameCap = TargetFrameRate;

    public void ChangeFrameRate(int rate)
    {
        TargetFrameRate = Math.Clamp(rate, Lowest, Highest);
        ApplyFrameRate();
        Preferences.Set(DisplayPreferences.FrameRateKey, TargetFrameRate);
        Preferences.Save();
    }
}
