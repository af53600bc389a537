using System.Net;
using System.Security.Cryptography;
using System.Text;

namespace Realm;

// Signing in with an account from elsewhere. The realm plays the provider too: its page asks for an address and a phrase,
// and the first visit with an address sets its phrase. No real provider is ever asked.
public sealed partial class Welcome
{
    const string SignInPath = "/practice-sign-in";
    const long SignInMilliseconds = 10 * 60 * 1000, DoneMilliseconds = 24 * 60 * 60 * 1000;
    static readonly string[] Providers = ["google", "apple", "facebook"];

    sealed record Identity(string Email, byte[] Salt, byte[] Phrase)
    {
        /// <summary>Empty until its owner has chosen a name.</summary>
        public string Account { get; set; } = "";
    }

    [Saved("signIns")]
    sealed record Identities
    {
        /// <summary>By provider and address.</summary>
        public Dictionary<string, Identity> Known { get; init; } = [];
    }

    sealed record SignIn(string State, string Provider, long Ends)
    {
        /// <summary>Null until the player is done in the browser.</summary>
        public Identity? Identity { get; set; }

        /// <summary>The game has the account. Nothing else is kept, so that the page in the browser can still be reloaded.</summary>
        public bool IsHandedOver { get; init; }

        public bool IsDone => IsHandedOver || Identity is not null;
        public string Page => $"{SignInPath}?state={State}";
    }

    readonly Dictionary<string, SignIn> signIns = [];

    static SiteAnswer Expired => Refuse("no_state", "That sign-in has expired. Please try again.");

    SignIn? Find(SiteRequest request) => signIns.GetValueOrDefault(request["state"]) is { } found && found.Ends > Clock.Now ? found : null;

    /// <summary>Null also once it is handed over: asking again must not give the account a new password.</summary>
    SignIn? SignInOf(SiteRequest request) => Find(request) is { IsHandedOver: false } found ? found : null;

    [Route("POST", "/wp-json/qel/v1/oauth-start")]
    SiteAnswer StartSignIn(SiteRequest request)
    {
        NeedToken(request);
        if (!Providers.Contains(request["provider"]))
            return Refuse("no_provider", "That way of signing in is not offered here.") with { Status = HttpStatusCode.Forbidden };
        foreach (var (key, earlier) in signIns)
            if (earlier.Ends <= Clock.Now) signIns.Remove(key);
        var state = NewSecret();
        var signIn = signIns[state] = new(state, request["provider"], Clock.Now + SignInMilliseconds);
        return SiteAnswer.Json(new { ok = true, state, auth_url = $"http://{request.Headers.GetValueOrDefault("Host")}{signIn.Page}" });
    }

    [Route("GET", SignInPath)]
    SiteAnswer ShowSignIn(SiteRequest request) => Find(request) is { IsDone: true }
        ? Page("Signed in", "Go back to the game; if it no longer waits, begin again there.")
        : SignInPage(request, "The first visit with an address sets its phrase.");

    SiteAnswer SignInPage(SiteRequest request, string hint) => SignInOf(request) is null
        ? Page("Too late", "This sign-in has expired. Begin it again in the game.")
        : Page("Practice sign-in", $"This page only stands in for a provider: never type a real password here. {hint}", $"""
            <form method="post" action="{SignInPath}">
              <input type="hidden" name="state" value="{request["state"]}">
              <input name="email" type="email" placeholder="Any email address" required autofocus>
              <input name="phrase" type="password" placeholder="A phrase you make up" required>
              <button>Sign in</button>
            </form>
            """);

    [Route("POST", SignInPath)]
    SiteAnswer FinishSignIn(SiteRequest request)
    {
        // The second half of a double click comes when the game may have the account already.
        if (Find(request) is { IsDone: true } done) return SiteAnswer.GoOn(done.Page);
        var email = request["email"].Trim().ToLowerInvariant();
        var phrase = request["phrase"];
        if (SignInOf(request) is not { } signIn || email.Length is 0 or > 254 || phrase.Length == 0)
            return SignInPage(request, "Fill in both fields.");
        var known = World.State<Identities>().Known;
        var key = $"{signIn.Provider} {email}";
        if (!known.TryGetValue(key, out var identity))
        {
            var salt = RandomNumberGenerator.GetBytes(16);
            known[key] = identity = new(email, salt, Digest(phrase, salt));
        }
        if (!CryptographicOperations.FixedTimeEquals(identity.Phrase, Digest(phrase, identity.Salt)))
            return SignInPage(request, "That is not its phrase.");
        signIn.Identity = identity;
        return SiteAnswer.GoOn(signIn.Page);
    }

    byte[] Digest(string phrase, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(phrase), salt, World.Options.PasswordRounds, HashAlgorithmName.SHA256, 32);

    [Route("POST", "/wp-json/qel/v1/oauth-poll")]
    SiteAnswer PollSignIn(SiteRequest request)
    {
        NeedToken(request);
        return SignInOf(request) switch
        {
            null => Expired,
            { Identity: null } => SiteAnswer.Json(new { ok = true, status = "pending" }),
            { Identity: var identity } when World.Accounts.Find(identity.Account) is { } account => HandOver(request, account),
            { Identity: var identity } => SiteAnswer.Json(new { ok = true, status = "needs_username", email = identity.Email }),
        };
    }

    [Route("POST", "/wp-json/qel/v1/oauth-register")]
    SiteAnswer NameSignIn(SiteRequest request)
    {
        NeedToken(request);
        if (SignInOf(request) is not { Identity: { Account: "" } identity }) return Expired;
        if (RefusalOfName(request["username"]) is { } refusal) return refusal;
        // Without the address: nobody has proved that it is theirs.
        World.Accounts.Create(request["username"], NewSecret(), "", out var account);
        identity.Account = account!.Name;
        return HandOver(request, account);
    }

    /// <summary>The token is the account's password until the next sign-in, and is told once.</summary>
    SiteAnswer HandOver(SiteRequest request, Account account)
    {
        var state = request["state"];
        signIns[state] = new(state, "", Clock.Now + DoneMilliseconds) { IsHandedOver = true };
        return SiteAnswer.Json(new { ok = true, status = "ready", username = account.Name, token = Renew(account).Password });
    }
}
