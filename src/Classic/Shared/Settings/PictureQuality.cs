namespace Selvane;

/// <summary>The quality of the picture: one of the levels, or what the player has set one by one.</summary>
public static class PictureQuality
{
    const string Custom = "Custom";

    /// <summary>The levels, and behind them the player's own.</summary>
    public static IEnumerable<string> Captions => Quality.Levels.Append(Custom).Select(Translations.Say);

    public static int Chosen => Video.customSettings ? Quality.Levels.Count : Quality.Level;

    static SelvaneSettings Settings => SelvaneSettings.Instance!;
    static SelvaneVideoSettings Video => Settings.GetVideoSettings();

    public static void Choose(int place)
    {
        if (place < Quality.Levels.Count)
        {
            Settings.ChooseLevel(place);
            return;
        }
        Settings.ReadBackQuality();
        Video.customSettings = true;
    }

    /// <summary>The other options stay what the level has made them.</summary>
    public static void Change(Action<SelvaneVideoSettings> set)
    {
        FollowTheLevel();
        set(Video);
        Video.customSettings = true;
        Settings.ApplyCustomQuality();
    }

    /// <summary>The record may still hold what was set before the level was chosen.</summary>
    public static void FollowTheLevel()
    {
        if (!Video.customSettings) Settings.ReadBackQuality();
    }
}
