/*
 * Runs the registration form: it finds the fields, checks the entries, sends them and waits for
 * the answer. Register stores name and password in asked before it calls the client, and OnEvent
 * in the class's other half clears asked once the answer is there. On success TakeOverNewAccount
 * moves the stored pair into the login form. Both forms share loginState, which ShowPanel keeps in
 * step with the panel in sight.
 */
namespace Selvane;

// The second form, which opens an account at the master server.
public partial class UISelvaneLoginSceneManager
{
    public string uiRegisterPanelName = "panel_register", uiRegisterCreateButtonName = "registerCreateButton";
    public string uiRegisterOpenButtonName = "registerOpenButton", uiRegisterCloseButtonName = "registerCloseButton";
    public string uiRegisterUsernameTextFieldName = "registerUsername";
    public string uiRegisterPasswordTextFieldName = "registerPassword", uiRegisterPasswordConfirmTextFieldName = "registerPasswordConfirm";
    public string uiRegisterEmailTextFieldName = "registerEmail", uiRegisterEmailConfirmTextFieldName = "registerEmailConfirm";

    Element? registerPanel;
    TextField? newName, newPassword, newPasswordAgain, newEmail, newEmailAgain;

    /// <summary>The name and password that were sent, until the answer: the fields may hold something else by then. No second is sent meanwhile.</summary>
    (string Name, string Password)? asked;

    NewAccount Entries => new(
        newName?.Value ?? "", newPassword?.Value ?? "", newPasswordAgain?.Value ?? "", newEmail?.Value ?? "", newEmailAgain?.Value ?? "");

    /// <summary>
    /// Called from registerUI at each enabling, after the wiring of the time before was disposed,
    /// so every field is looked up and wired anew.
    /// </summary>
    void RegisterRegistrationForm()
    {
        // An answer that came while nobody listened will not come again.
        asked = null;
        registerPanel = Find<Element>(uiRegisterPanelName);
        newName = Find<TextField>(uiRegisterUsernameTextFieldName);
        newPassword = Find<TextField>(uiRegisterPasswordTextFieldName);
        newPasswordAgain = Find<TextField>(uiRegisterPasswordConfirmTextFieldName);
        newEmail = Find<TextField>(uiRegisterEmailTextFieldName);
        newEmailAgain = Find<TextField>(uiRegisterEmailConfirmTextFieldName);
        Wire(uiRegisterOpenButtonName, onRegisterOpenButtonClicked);
        Wire(uiRegisterCloseButtonName, onRegisterCloseButtonClicked);
        var createButton = Wire(uiRegisterCreateButtonName, onRegisterCreateButtonClicked);
        // Return in any of the five fields counts as a press of the create button.
        foreach (var field in new[] { newName, newPassword, newPasswordAgain, newEmail, newEmailAgain })
            if (field is not null) elements.Return(field, () => createButton.TakeReturn());
    }

    protected virtual void onRegisterCreateButtonClicked() => Register();

    protected virtual void onRegisterOpenButtonClicked()
    {
        // The other form has its own buttons there.
        Router.CountOnce();
        ShowRegisterPanel();
    }

    /// <summary>
    /// Closing empties the fields but leaves asked alone, so an answer still on its way can fill
    /// the login form.
    /// </summary>
    protected virtual void onRegisterCloseButtonClicked()
    {
        Router.CountOnce();
        clearRegistrationValues();
        ShowLoginPanel();
    }

    public void ShowRegisterPanel() => ShowPanel(LoginState.Register);
    public void ShowLoginPanel() => ShowPanel(LoginState.Login);

    /// <summary>
    /// The state has to change along with the panels, because PressLogin reads it to decide whether
    /// Return may log in.
    /// </summary>
    void ShowPanel(LoginState state)
    {
        loginState = state;
        UITools.SetShown(loginPanel, state == LoginState.Login);
        UITools.SetShown(registerPanel, state == LoginState.Register);
    }

    void clearRegistrationValues()
    {
        foreach (var field in new[] { newName, newPassword, newPasswordAgain, newEmail, newEmailAgain }) field?.SetSilently("");
    }

    /// <summary>False when something has to be put right first; the player is told what.</summary>
    public virtual bool Register()
    {
        // True here means that a request is already under way, not that this call sent one.
        if (asked is not null) return true;
        var entries = Entries;
        // Checked before asked is set, so a refused form can be corrected and sent again at once.
        if (AccountRules.RegistrationFault(entries) is { } fault)
        {
            Tell(Translations.Say(fault));
            return false;
        }
        asked = (entries.Name, entries.Password);
        // Only the server's copy goes through ForServer. The one in asked stays as typed, since
        // Send converts it at login and would otherwise hash it twice.
        SelvaneClient.Instance!.CreateAccount(entries.Name, ForServer(entries.Password), entries.Email);
        return true;
    }

    void TakeOverNewAccount()
    {
        // Matches only while a request is pending, so OnEvent must call this before it clears
        // asked.
        if (asked is not var (name, secret)) return;
        Fill(name, secret);
        clearRegistrationValues();
    }

    public void Fill(string name, string secret)
    {
        username?.Value = name;
        password?.Value = secret;
        ShowLoginPanel();
    }
}
