using System.Security.Cryptography;
using System.Text;

namespace Realm;

/// <summary>A name with a password, as a player would type them.</summary>
public readonly record struct Credentials(string Name, string Password)
{
    /// <summary>Without the password.</summary>
    public override string ToString() => Name;
}

/// <summary>The way in for a newcomer: the first account, the list of worlds, and what the web site does for the login screen.</summary>
[Feature]
public sealed partial class Welcome(World world) : Feature(world)
{
    /// <summary>The worlds that players can choose from. All of them lead to the same place.</summary>
    public List<WorldListing> Worlds { get; } = [.. world.Options.Worlds.Select(static name => new WorldListing(name))];

    /// <summary>
    /// Gives the first account a new password, and opens it if this is the first start. For the client that the realm runs in: no server
    /// offers this.
    /// </summary>
    public Credentials RenewFirstAccount() => World.Do(_ =>
    {
        var name = Data.Text("firstAccount");
        return Renew(World.Accounts.Find(name) ?? OpenFirstAccount(name));
    });

    Account OpenFirstAccount(string name)
    {
        World.Accounts.Create(name, NewSecret(), "", out var account);
        if (IsInhabited) AddVeteran(account!);
        return account!;
    }

    /// <summary>The password that it had before no longer opens the account.</summary>
    Credentials Renew(Account account)
    {
        var password = NewSecret();
        World.Accounts.SetPassword(account, AsSent(password));
        return new(account.Name, password);
    }

    static string NewSecret() => RandomNumberGenerator.GetHexString(24, lowercase: true);

    /// <summary>A password as the client sends it to the master server.</summary>
    internal static string AsSent(string password) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(password)));

    /// <summary>The practice site has no secret to compare the token with, but misses it as a real one would.</summary>
    static void NeedToken(SiteRequest request)
    {
        if (!request.Headers.ContainsKey("X-Selvane-Token")) throw new Refusal("The request carries no token.");
    }

    static SiteAnswer Refuse(string error, string message) => SiteAnswer.Json(new { ok = false, error, message });
}
