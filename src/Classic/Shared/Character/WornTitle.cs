using Qel;

namespace Selvane;

/// <summary>The title that a player wears: the name of an achievement that they have earned.</summary>
public static class WornTitle
{
    public static bool IsWorn(SelvaneAchievement achievement) =>
        QelSafeClient.Player?.GetProperty("title").Is(out string? title) is true && title == achievement.name;

    /// <summary>Puts its name on, or takes it off.</summary>
    public static void Toggle(SelvaneAchievement achievement)
    {
        if (achievement.id <= 0) return;
        // A double click would take it off again.
        Router.CountOnce();
        NetworkAPI.SendRequest("sv.SET_ACHIEVEMENTS_TITLE", new() { ["id"] = IsWorn(achievement) ? 0 : achievement.id });
    }

    public static string Progress(SelvaneAchievement achievement) => $"{achievement.value} / {achievement.max}";

    /// <summary>The achievement's condition, and how far the player is.</summary>
    public static TooltipText Describe(SelvaneAchievement achievement)
    {
        var text = new TooltipText { Title = Translations.Say(achievement.name), Description = achievement.desc };
        text.Full(Translations.Say("Progress"), Progress(achievement));
        return text;
    }
}
