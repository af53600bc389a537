namespace Selvane;

// The second form. The fields of both call the same methods, so what they mean depends on which one is shown.
public sealed partial class LoginController
{
    string regUsername = "", regPassword = "", password2 = "", email = "", email2 = "";

    /// <summary>The name and password that were sent, until the answer: the fields may hold something else by then. No second is sent meanwhile.</summary>
    (string Name, string Password)? asked;

    public void SetUserName(string text)
    {
        if (loginState == LoginState.Login) username = text;
        else regUsername = text;
    }

    public void SetPassword(string text)
    {
        if (loginState == LoginState.Login) password = text;
        else regPassword = text;
    }

    public void SetPassword2(string text) => password2 = text;
    public void SetEmail(string text) => email = text;
    public void SetEmail2(string text) => email2 = text;

    public void Register()
    {
        if (asked is not null) return;
        if (AccountRules.RegistrationFault(new(regUsername, regPassword, password2, email, email2)) is { } fault)
        {
            ShowDialogWithButton(Translations.Say(fault));
            return;
        }
        asked = (regUsername, regPassword);
        SelvaneClient.Instance!.CreateAccount(regUsername, ForServer(regPassword), email);
    }

    void TellOfRegistration(string code)
    {
        if (code == AccountReplies.Success && asked is var (name, secret)) Fill(name, secret);
        asked = null;
        ShowDialogWithButton(AccountReplies.OfRegistration(code));
    }
}
