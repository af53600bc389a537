/*
 * Fills the login fields from the preferences at the start, and stores or removes them when
 * SaveAccount is called. The saved username's key marks whether an account is remembered at all.
 */
namespace Selvane;

/// <summary>Remembers the account of a login screen, if the player wants that. No played scene has it.</summary>
public sealed class SaveAccountsAsPreferences : Component
{
    const string Username = "saved_username", Password = "saved_password", Remember = "remember";

    public Toggle? remember;
    public TextField? username, password;

    protected override void OnStarted()
    {
        if (Preferences.Has(Username))
        {
            username?.Value = Preferences.GetText(Username);
            password?.Value = Vault.OpenOld(Preferences.GetText(Password));
        }
        if (Preferences.Has(Remember)) remember?.Value = Preferences.GetInt(Remember) == 1;
    }

    /// <summary>For the login button.</summary>
    public void SaveAccount()
    {
        if (remember is { Value: true })
        {
            Preferences.Set(Username, username?.Value ?? "");
            // An empty or missing password is stored as empty text, without going through the
            // Vault.
            Preferences.Set(Password, password is { Value.Length: > 0 } ? Vault.Seal(password.Value) : "");
            Preferences.Set(Remember, 1);
        }
        else if (Preferences.Has(Username))
        {
            // Reached only if an account was saved; the 0 then keeps the toggle off at the next
            // start.
            Preferences.Remove(Username);
            Preferences.Remove(Password);
            Preferences.Set(Remember, 0);
        }
    }
}
