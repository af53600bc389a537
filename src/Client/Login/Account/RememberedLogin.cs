namespace Selvane;

/// <summary>The name and the password that the player has the game remember. Every login form shows and keeps the same.</summary>
public static class RememberedLogin
{
    /// <summary>Whether the player wants to be remembered. A no forgets him at once.</summary>
    public static bool IsWanted
    {
        get => SelvaneSettings.Instance?.GetGeneralSettings().saveCredential ?? false;
        set
        {
            if (SelvaneSettings.Instance is not { } settings) return;
            settings.GetGeneralSettings().saveCredential = value;
            if (!value) Write(settings, "", "");
        }
    }

    public static string Name => SelvaneSettings.Instance?.GetCredentials().l ?? "";
    public static string Secret => SelvaneSettings.Instance?.GetCredentials().p ?? "";

    /// <summary>Keeps name and password, if the player wants that.</summary>
    public static void Keep(string name, string secret)
    {
        if (IsWanted) Write(SelvaneSettings.Instance!, name, secret);
    }

    static void Write(SelvaneSettings settings, string name, string secret) =>
        (settings.GetCredentials().l, settings.GetCredentials().p) = (name, secret);
}
