using System.Net;
using System.Security.Cryptography;
using System.Text;

namespace Realm;

/// <summary>
/// The shop on the web site. It is make-believe: it takes no payment, asks for no card and names no payee, and what is "paid" comes by mail.
/// </summary>
[Feature]
public sealed partial class WebShop(World world) : Feature(world)
{
    const string Api = "/wp-json/qel/v1/shop/", PayNow = "pretend-now", PayBySlip = "pretend-slip";
    /// <summary>The ways to pay, in words for customers.</summary>
    static readonly Dictionary<string, string> labels = new() { [PayNow] = "Pretend to pay now", [PayBySlip] = "Pretend bank slip" };

    /// <summary>One for each device. The oldest has to sign in again.</summary>
    const int MostTokens = 8;

    /// <summary>The letter in which the store delivers; clients know it by sender and subject.</summary>
    public static readonly Letter Parcel = new("The Item Shop", "Item Shop Purchase", "With our thanks. May it serve you well.");

    [Saved("web shop sessions")]
    sealed record Sessions
    {
        /// <summary>Accounts by the hashes of their tokens, the oldest first.</summary>
        public List<Session> All { get; init; } = [];
    }

    sealed record Session(string Account, string TokenHash);

    [Saved("web shop customer")]
    sealed record Customer
    {
        /// <summary>The character that was last in the world.</summary>
        public long Recipient { get; set; }
    }

    sealed record SignIn(string? Username, string? Password);

    static SiteAnswer SignInFirst => SiteAnswer.Json(new { ok = false, reason = "signin" }, HttpStatusCode.Unauthorized);

    [On]
    void NoteRecipient(Arriving arriving)
    {
        if (arriving.Player is not Companion) World.Accounts.OwnerOf(arriving.Player).State<Customer>().Recipient = arriving.Player.Id;
    }

    [Route("POST", Api + "session")]
    SiteAnswer BeginSession(SiteRequest request)
    {
        var wish = request.Read<SignIn>();
        if (World.Accounts.Login(wish.Username ?? "", Welcome.AsSent(wish.Password ?? ""), out var account) != LoginStatus.Success)
            return Refuse("Wrong password.");

        var token = NewSecret();
        var sessions = World.State<Sessions>().All;
        sessions.Add(new(account!.Name, Hash(token)));
        if (sessions.FindAll(session => session.Account == account.Name) is { Count: > MostTokens } own) sessions.Remove(own[0]);
        return SiteAnswer.Json(new { ok = true, token });
    }

    [Route("GET", Api + "config")]
    SiteAnswer ListMethods(SiteRequest request) => AccountOf(request) is null ? SignInFirst : SiteAnswer.Json(new
    {
        ok = true,
        methods = new[]
        {
            new { key = PayNow, label = labels[PayNow], instant = true },
            new { key = PayBySlip, label = labels[PayBySlip], instant = false },
        },
    });

    Account? AccountOf(SiteRequest request)
    {
        var hash = Hash(request.Headers.GetValueOrDefault("X-Qel-Shop", ""));
        var session = World.State<Sessions>().All.Find(session => session.TokenHash == hash);
        return session is not null && World.Accounts.Find(session.Account) is { Banned: false } account ? account : null;
    }

    static string NewSecret() => RandomNumberGenerator.GetHexString(48, lowercase: true);
    static string Hash(string token) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(token)));

    static SiteAnswer Refuse(string message) => SiteAnswer.Json(new { ok = false, message });
}
