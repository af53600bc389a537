using Selvane;

namespace Qel;

/// <summary>
/// Lets a newcomer in with one press of Return. On the client's own realm, while no password is remembered,
/// the realm gives its first account a new one, and the form is filled with it.
/// </summary>
public sealed class PracticeAccount : Component
{
    static Realm.Credentials filledIn, signedIn;

    /// <summary>
    /// A password that its player has never seen, for when it is asked for again: the form was filled with it, or it came with a sign-in from
    /// elsewhere. Empty for other accounts.
    /// </summary>
    public static string PasswordOf(string account) =>
        Array.Find([signedIn, filledIn], known => account.Equals(known.Name, StringComparison.OrdinalIgnoreCase)).Password ?? "";

    /// <summary>Keeps a sign-in's token while the game runs. That of a site elsewhere is nobody's to keep.</summary>
    public static void NoteSignIn(string account, string token)
    {
        if (GameSite.IsOnThisMachine) signedIn = new(account, token);
    }

    protected override void OnStarted() => StartRoutine(Offer());

    IEnumerable<Wait?> Offer()
    {
        if (GameServers.OwnRealm is not { } realm) yield break;
        yield return Wait.Until(() => SelvaneSettings.Instance is not null);
        if (RememberedLogin.IsWanted && RememberedLogin.Secret.Length > 0)
        {
            filledIn = new(RememberedLogin.Name, RememberedLogin.Secret);
            yield break;
        }
        // By then the form has shown what it remembers, which may be a name alone.
        yield return Wait.Frames(2);
        var (name, password) = filledIn = realm.World.Get<Realm.Welcome>().RenewFirstAccount();
        Get<ILoginForm>()!.Fill(name, password);
    }
}
