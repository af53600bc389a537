/*
 * Drives the realm's web site with a real HttpClient and checks both the page that a form ends on
 * and what the server keeps of it. Ask posts JSON and Post posts a form, and both parse the reply
 * as JSON; Press returns the raw page and leaves the request that was finally answered in shown.
 * The tests then repeat a step and let time run with Pass, to see that the page stays the same
 * while nothing is counted or granted twice. xUnit builds a new instance for each test, so shown
 * and the browser's default headers do not leak from one to the next.
 */
using System.Net;
using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Tests;

/// <summary>The web site's pages as a browser meets them: reloaded, pressed twice and mistyped.</summary>
public class SitePagesTests : RealmTest
{
    const int VipPass = 505388;

    /// <summary>
    /// No proxy, so that a proxy set on the machine cannot come between the test and the realm's
    /// own address. The handler follows redirects by default, which Press relies on.
    /// </summary>
    readonly HttpClient browser = new(new SocketsHttpHandler { UseProxy = false });
    HttpRequestMessage shown = new();

    /// <summary>
    /// The property names of the anonymous record become the JSON names, so renaming one changes
    /// what is sent.
    /// </summary>
    async Task<JsonNode> Ask(string path, object record) =>
        JsonNode.Parse(await (await browser.PostAsync(Realm.Site.Address + path, new StringContent(JsonSerializer.Serialize(record)))).Content.ReadAsStringAsync())!;

    async Task<JsonNode> Post(string path, params (string, string)[] form) => JsonNode.Parse(await Press(Realm.Site.Address + path, form))!;

    /// <summary>The page on which a browser ends that sends a form.</summary>
    async Task<string> Press(string address, params (string Name, string Value)[] form)
    {
        // ToDictionary throws on a repeated name, so a form here can hold a field only once.
        var answer = await browser.PostAsync(address, new FormUrlEncodedContent(form.ToDictionary(static field => field.Name, static field => field.Value)));
        // After redirects this is the last request sent, not the POST, so its method and address
        // tell where the browser came to rest.
        shown = answer.RequestMessage!;
        return await answer.Content.ReadAsStringAsync();
    }

    [Fact]
    public async Task A_payment_ends_on_a_page_to_reload_and_counts_once_among_the_top_ups()
    {
        // The account is created with the lower-case hex MD5 of the password, while the shop
        // session below is asked for with the plain word.
        Realm.Accounts.Create("Anjali", Convert.ToHexStringLower(MD5.HashData("secret"u8)), "", out var account);
        Realm.Accounts.AddCharacter(account!, "Anjali", [], out _);
        var session = await Ask("/wp-json/qel/v1/shop/session", new { username = "Anjali", password = "secret" });
        // The token has to be set before the order; as a default header it then goes along with
        // each later request.
        browser.DefaultRequestHeaders.Add("X-Qel-Shop", (string)session["token"]!);
        var order = await Ask("/wp-json/qel/v1/shop/order", new { method = "pretend-now", lines = new[] { new { sku = $"{VipPass}", qty = 2 } } });

        for (var press = 0; press < 2; press++)
        {
            // The form is sent by POST but must end in a GET of the same address, so that a reload
            // sends no form again.
            Assert.Contains("Order received", await Press(order["payUrl"] + "/order-received"));
            Assert.Equal((HttpMethod.Get, order["payUrl"] + "/order-received"), (shown.Method, $"{shown.RequestUri}"));
            // The first press expects 0 × total, because the payment counts only after the five
            // seconds below. The second expects 1 × total, and the check after the loop still
            // finds a single total.
            Assert.Equal(press * (long)order["total"]!, await Spent());
            Pass(5);
        }
        Assert.Equal((long)order["total"]!, await Spent());

        async Task<long> Spent() =>
            (long)JsonNode.Parse(await browser.GetStringAsync($"{Realm.Site.Address}/wp-json/qel/v1/cumulative?character=Anjali"))!["spent"]!;
    }

    [Fact]
    public async Task A_sign_in_that_was_handed_over_can_be_reloaded_and_gives_nothing_again()
    {
        browser.DefaultRequestHeaders.Add("X-Selvane-Token", "any");
        var begun = await Post("/wp-json/qel/v1/oauth-start", ("provider", "google"));
        var page = (string)begun["auth_url"]!;
        var state = ("state", (string)begun["state"]!);
        // The query is cut off because the state travels as a form field instead; the sign-in must
        // nevertheless end on the full address with its query.
        Task<string> SignIn() => Press(page.Split('?')[0], state, ("email", "anjali@lake.test"), ("phrase", "lamp"));
        Assert.Contains("<form", await browser.GetStringAsync(page));
        Assert.Contains("Signed in", await SignIn());
        Assert.Equal(page, $"{shown.RequestUri}");
        Assert.Equal("ready", (string?)(await Post("/wp-json/qel/v1/oauth-register", state, ("username", "Anjali")))["status"]);

        // Neither a reload, nor the second half of a double click, nor six minutes change what the page says.
        Assert.Contains("Signed in", await SignIn());
        Pass(6 * 60);
        Assert.Contains("Signed in", await browser.GetStringAsync(page));
        // Registering has used up the state. The page still says that the sign-in worked, yet both
        // paths refuse the state, even under another name.
        foreach (var path in (string[])["oauth-poll", "oauth-register"])
            Assert.Equal("no_state", (string?)(await Post($"/wp-json/qel/v1/{path}", state, ("username", "Another")))["error"]);
    }

    [Fact]
    public async Task A_mistyped_address_is_answered_in_words()
    {
        var answer = await browser.GetAsync($"{Realm.Site.Address}/my-acount/");
        Assert.Equal((HttpStatusCode.NotFound, true), (answer.StatusCode, (await answer.Content.ReadAsStringAsync()).Contains("No such page")));
        Assert.Single(Refused());
        Assert.Contains(Options.DataFolder, await browser.GetStringAsync($"{Realm.Site.Address}/delete-account/"));
    }
}
