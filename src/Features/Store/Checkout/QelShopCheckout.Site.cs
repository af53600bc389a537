using Selvane;

namespace Qel;

// Speaking with the shop on the game's web site.
public sealed partial class QelShopCheckout
{
    const string TokenKeyPrefix = "qel_shop_tok_";
    const int UsualSeconds = 15, LargestPicture = 4096;

    static (string Account, OrderRow[]? Rows) lastOrders;

    public static string ApiBase => GameSite.Home + "/wp-json/qel/v1/shop/";

    /// <summary>Takes the place of the main menu's token for the web site.</summary>
    public static string ClientToken { get; set; } = "";

    /// <summary>The shop is the practice realm's, and make-believe.</summary>
    public static bool Practice => GameSite.IsOnThisMachine;

    /// <summary>The present account's orders as they were last told; null while they are not known.</summary>
    public static OrderRow[]? LastOrders => lastOrders.Account == TokenKey ? lastOrders.Rows : null;

    static string TokenKey => TokenKeyPrefix + Username().ToLowerInvariant();

    public static string Username() => SelvaneClient.Instance?.LoginSettings.username ?? "";

    /// <summary>The token of an account that has signed in to the shop on this device; empty when none has.</summary>
    public static string Token() => Username().Length > 0 ? Vault.Open(Preferences.GetText(TokenKey)) ?? "" : "";

    public static void SetToken(string token)
    {
        if (Username().Length == 0) return;
        if (token.Length == 0) Preferences.Remove(TokenKey);
        else Preferences.Set(TokenKey, Vault.Seal(token));
        Preferences.Save();
    }

    static string ClientSecret() => ClientToken.Length > 0 ? ClientToken : QelMainMenu.Instance?.apiToken ?? "";

    /// <summary>A failure leaves the last list. <paramref name="done"/> is called in any case.</summary>
    public void RefreshOrders(Action? done)
    {
        var account = TokenKey;
        if (Token().Length == 0)
        {
            lastOrders = default;
            done?.Invoke();
            return;
        }
        Go(Call("orders", null, withToken: true), reply =>
        {
            if (reply is { ok: true }) lastOrders = (account, [.. reply.orders?.OfType<OrderRow>() ?? []]);
            done?.Invoke();
        });
    }

    /// <summary>One exchange, which is never repeated. Null when there is no reply that can be used.</summary>
    /// <param name="body">Is posted as JSON; without one the path is only asked for.</param>
    static async Task<Reply?> Call(string path, object? body, bool withToken, int seconds = UsualSeconds)
    {
        List<(string, string)> headers = [("Content-Type", "application/json"), ("Accept", "application/json")];
        if (ClientSecret() is { Length: > 0 } secret) headers.Add(("X-Selvane-Token", secret));
        if (withToken && Token() is { Length: > 0 } token) headers.Add(("X-Qel-Shop", token));

        var answer = await Web.Send(new(ApiBase + path) { Record = body, Headers = headers, Seconds = seconds });
        // The site may refuse with a reason under any status.
        if (GameSite.TryRead<Reply>(answer, out var reply, out _)) return reply;
        return answer.Status is 401 or 403 ? new() { reason = "unauthorized" } : null;
    }

    static async Task<Texture?> LoadImage(string url) =>
        await Web.Get(url) is { Succeeded: true } answer ? await PictureLoader.Decode("The shop's picture", answer.Body, LargestPicture) : null;

    /// <summary>Waits on the host, so that nothing is called once that is gone.</summary>
    void Go<T>(Task<T> work, Action<T> done)
    {
        host.StartRoutine(Await());

        IEnumerable<Wait?> Await()
        {
            yield return Wait.Task(work);
            done(work.Result);
        }
    }
}
