/*
 * Opens accounts from the web site's form. Register checks the name, address and password, then
 * either admits the applicant at once or, if AsksForCode is set, keeps them in memory until
 * VerifyCode gets the right code. Both ways end in Admit, which creates the account and turns its
 * status into an answer. Waiting applicants are not saved, so a restart forgets them.
 */
using System.Security.Cryptography;

namespace Realm;

// Accounts that are opened on the web site.
public sealed partial class Welcome
{
    const int MostGuesses = 5;

    /// <summary>
    /// SentPassword holds what AsSent makes of the typed password, the form that Accounts.Create is
    /// given.
    /// </summary>
    sealed record Applicant(string Name, string Email, string SentPassword, string Code)
    {
        public int Guesses { get; set; }
    }

    /// <summary>
    /// By name, whatever its case, so "Anna" and "anna" are one applicant.
    /// </summary>
    readonly Dictionary<string, Applicant> applicants = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>New accounts wait for a code. No mail leaves a practice realm, so the answer to a wrong code names the right one.</summary>
    public bool AsksForCode { get; set; }

    [Route("POST", "/wp-json/qel/v1/register")]
    SiteAnswer Register(SiteRequest request)
    {
        NeedToken(request);
        var name = request["username"];
        var email = request["email"];
        var password = request["password"];
        if (RefusalOfName(name) is { } refusal) return refusal;
        if (email.Length > 254 || email.Split('@') is not [{ Length: > 0 }, { Length: > 0 }]) return Refuse("bad_email", "That is no email address.");
        if (password.Length < 6) return Refuse("bad_password", "The password is too short.");

        var applicant = new Applicant(name, email, AsSent(password), RandomNumberGenerator.GetString("0123456789", 6));
        if (!AsksForCode) return Admit(applicant);
        // Registering again under the name replaces the earlier applicant, with a new code and no
        // guesses counted.
        applicants[name] = applicant;
        return SiteAnswer.Json(new { ok = true, verify = "required", message = $"Your code is {applicant.Code}." });
    }

    [Route("POST", "/wp-json/qel/v1/verify-code")]
    SiteAnswer VerifyCode(SiteRequest request)
    {
        NeedToken(request);
        // Counts before comparing, so the fifth try can still succeed and the sixth is refused
        // even with the right code.
        if (applicants.GetValueOrDefault(request["username"]) is not { } applicant || ++applicant.Guesses > MostGuesses)
            return Refuse("no_code", "That code has expired. Press CANCEL and register again.");
        if (request["code"] != applicant.Code) return Refuse("bad_code", $"Incorrect code. This realm sends no mail: yours is {applicant.Code}.");
        // Removed before the account is made: if Admit refuses, the player has to register again.
        applicants.Remove(applicant.Name);
        return Admit(applicant);
    }

    /// <summary>
    /// The name or address may have been taken while the applicant waited, so Create has the last
    /// word.
    /// </summary>
    SiteAnswer Admit(Applicant applicant) => World.Accounts.Create(applicant.Name, applicant.SentPassword, applicant.Email, out _) switch
    {
        LoginStatus.Success => SiteAnswer.Json(new { ok = true }),
        LoginStatus.EmailUsed => Refuse("email_taken", "An account with that email address already exists."),
        _ => NameTaken,
    };

    static SiteAnswer NameTaken => Refuse("name_taken", "That name is already taken.");

    /// <summary>
    /// Null means that the name may be used. Signing in through a provider applies the same rule.
    /// </summary>
    SiteAnswer? RefusalOfName(string name) =>
        name.Length is < 4 or > 20 || !name.All(char.IsAsciiLetterOrDigit) ? Refuse("bad_name", "A name has 4 to 20 letters or numbers.")
        : IsTaken(name) ? NameTaken
        : null;

    /// <summary>The first account's name is never given away: its password is handed to whoever sits at the client.</summary>
    internal bool IsTaken(string name) =>
        World.Accounts.Find(name) is not null || name.Equals(Data.Text("firstAccount"), StringComparison.OrdinalIgnoreCase);
}
