using Selvane;

namespace Qel;

/// <summary>The news that every login form tells before the player has done anything.</summary>
public static class LoginNews
{
    static bool knowsOfLoss;

    /// <summary>Null for nothing. Each thing is told once.</summary>
    public static string? Take()
    {
        if (SelvaneClient.Instance?.TakeCutOff() is true) return Translations.Say("The connection to the server was lost. Please try again.");
        if (knowsOfLoss || GameServers.OwnRealm?.World.LostState is not { } file) return null;
        knowsOfLoss = true;
        return $"{Translations.Say("The saved realm could not be understood, so a new one has begun without your characters. The old one is kept as:")}\n{file}";
    }
}
