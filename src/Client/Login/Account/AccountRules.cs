using System.Text.RegularExpressions;

namespace Selvane;

/// <summary>The player's entries for a new account.</summary>
public readonly record struct NewAccount(string Name, string Password, string PasswordAgain, string Email, string EmailAgain)
{
    /// <summary>Without the password.</summary>
    public override string ToString() => Name;
}

/// <summary>The rules for names, passwords and addresses. A fault is the sentence to tell the player; null when there is none.</summary>
public static partial class AccountRules
{
    const int ShortestName = 4, ShortestPassword = 6;

    /// <summary>The web site's rule, which also sets a longest name.</summary>
    public static bool IsName(string text) => Name().IsMatch(text);
    public static bool IsCode(string text) => Code().IsMatch(text);
    public static bool validateEmail(string text) => Email().IsMatch(text);

    public static string? LoginFault(string name, string password) =>
        name.Length == 0 ? "Please enter a username" : password.Length == 0 ? "Please enter a password" : null;

    /// <summary>For an account at the master server.</summary>
    public static string? RegistrationFault(NewAccount typed)
    {
        if (typed.Name.Length == 0) return "Please enter a username";
        if (typed.Name.Length < ShortestName) return "Your username must be at least 4 characters long";
        if (!typed.Name.All(char.IsAsciiLetterOrDigit)) return "Your username can only contain letters and numbers";
        if (typed.Password.Length == 0) return "Please enter a password";
        if (HasForbiddenSign(typed.Password)) return "Your password cannot contain * ' \" / \\ or spaces";
        if (typed.Password.Length < ShortestPassword) return "Your password must be at least 6 characters long";
        if (typed.Password != typed.PasswordAgain) return "Your passwords must match";
        if (typed.Email.Length == 0) return "Please enter an email address";
        if (!validateEmail(typed.Email)) return "Please enter a valid email address";
        return typed.Email == typed.EmailAgain ? null : "Your email addresses must match";
    }

    /// <summary>For an account at the web site, which forgives blanks around name and address, and an address that is not repeated.</summary>
    public static string? WebRegistrationFault(NewAccount typed)
    {
        if (!IsName(typed.Name.Trim())) return "Username must be 4-20 letters or numbers";
        if (!validateEmail(typed.Email.Trim())) return "Please enter a valid email address";
        if (typed.Password.Length < ShortestPassword) return "Password must be at least 6 characters";
        if (HasForbiddenSign(typed.Password)) return "Password cannot contain * ' \" / \\ or spaces";
        if (typed.Password != typed.PasswordAgain) return "Passwords do not match";
        return typed.EmailAgain.Length == 0 || typed.Email.Trim() == typed.EmailAgain.Trim() ? null : "Email addresses do not match";
    }

    /// <summary>For the name of an account that was made by signing in elsewhere.</summary>
    public static string? PickedNameFault(string name) => IsName(name) ? null : "Name must be 4-20 letters or numbers";

    static bool HasForbiddenSign(string password) => password.AsSpan().ContainsAny(" \"'*/\\");

    [GeneratedRegex(@"^[A-Za-z0-9]{4,20}\z")]
    private static partial Regex Name();

    [GeneratedRegex(@"^[0-9]{6}\z")]
    private static partial Regex Code();

    [GeneratedRegex(@"^([\w\.\-]+)@([\w\-]+)((\.(\w){2,5})+)\z")]
    private static partial Regex Email();
}
