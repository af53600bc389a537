using Qel;

namespace Selvane;

/// <summary>The way out of an arena or a dungeon, after a question.</summary>
public static class InstanceExit
{
    /// <summary>Matches may also be fought in the middle of an ordinary scene.</summary>
    public static bool IsArena =>
        SelvaneSettings.Instance?.ArenaInstances.Contains(Scenes.Active.Name) is true || Arena.Instance is { InArena: true };

    public static bool IsDungeon => SelvaneSettings.Instance?.DungeonInstances.Contains(Scenes.Active.Name) is true;

    /// <summary>Whether the player needs a way out. An arena with a scene of its own still has to be left after its match.</summary>
    public static bool IsNeeded => IsArena || IsDungeon;

    public static void LeaveInstance(Component owner)
    {
        if (IsArena) Ask("Are you sure you want exit arena", "arena.leaveArena");
        if (IsDungeon) Ask("Are you sure you want exit instance", "sv.leaveInstance");

        void Ask(string term, string request) => new Question
        {
            Message = $"{Translations.Say(term)}?",
            Verb = "Leave",
            WayOut = "Stay",
            Yes = () => NetworkAPI.SendRequest(request),
        }.Put(owner);
    }
}
