/*
 * Answers the web site's request to redeem a code. Redeem checks the token header, the code, and
 * that the named character belongs to the named account, then lets Objection judge the code's own
 * terms. The reward goes out as a letter through a Ledger deal, and only then is the account added
 * to the saved takers. Refusals are plain JSON with a reason, while a missing token or an unsent
 * letter gives an HTTP failure.
 */
using System.Globalization;
using System.Net;

namespace Realm;

/// <summary>Codes that the web site exchanges for a letter with a reward.</summary>
[Feature]
public sealed class Codes(World world) : Feature(world)
{
    /// <summary>The accounts that have redeemed each code.</summary>
    [Saved("codes")]
    sealed record Redeemed
    {
        public Dictionary<string, HashSet<long>> By { get; init; } = [];
    }

    sealed record Wish(string? Username, string? Code, string? CharacterName);

    [Route("POST", "/wp-json/qel/v1/redeem")]
    SiteAnswer Redeem(SiteRequest request)
    {
        // The practice site has no secret to compare the token with, but misses it as a real one would.
        if (!request.Headers.ContainsKey("X-Selvane-Token")) return SiteAnswer.Failure(HttpStatusCode.Unauthorized);
        var wish = request.Read<Wish>();
        if (Array.Find(Data.Parts("codes"), known => known.Text("code") == wish.Code) is not { } code) return Refuse("invalid");

        var account = World.Accounts.Find(wish.Username ?? "");
        var character = World.Accounts.FindCharacter(wish.CharacterName ?? "");
        if (account is null || character is null || !account.Characters.Contains(character)) return Refuse("ineligible");

        var redeemed = World.State<Redeemed>().By;
        // For a code that nobody has redeemed, this empty set is not in the dictionary yet; the
        // assignment after sending puts it there.
        var takers = redeemed.GetValueOrDefault(code.Text("code"), []);
        if (Objection(code, account, takers) is { } reason) return Refuse(reason);
        // Sending comes before recording, so that a deal that does not close leaves the code open
        // for another try.
        if (!SendReward(code, character)) return SiteAnswer.Failure(HttpStatusCode.ServiceUnavailable);
        redeemed[code.Text("code")] = [.. takers, account.Id];
        return SiteAnswer.Json(new { ok = true });
    }

    /// <summary>
    /// The order decides which reason is given: who has redeemed a code hears so even after it has
    /// expired or run out.
    /// </summary>
    string? Objection(Definition code, Account account, HashSet<long> takers)
    {
        // A code that names no account falls back to the asker's own name and so passes.
        if (!code.Text("account", account.Name).Equals(account.Name, StringComparison.OrdinalIgnoreCase)) return "ineligible";
        if (takers.Contains(account.Id)) return "already_redeemed";
        if (code.Has("until") && Clock.Today > DateOnly.Parse(code.Text("until"), CultureInfo.InvariantCulture)) return "expired";
        // With a stock of 3, the third taker finds 2 before them and is served; the fourth finds
        // 3.
        return takers.Count >= code.Int("stock", int.MaxValue) ? "fully_claimed" : null;
    }

    bool SendReward(Definition code, Character to)
    {
        var letter = new Letter("The Keepers of the Lamp", $"Your code {code.Text("code")}", "With our thanks. May it light your way.")
        {
            Currency = code.Link("currency", "currencies"), Amount = code.Long("amount"),
        };
        return Ledger.Deal().Send(to, letter, [.. code.Goods("goods").Select(good => Ledger.Make(good.Name, (int)good.Count))]).Close();
    }

    static SiteAnswer Refuse(string reason) => SiteAnswer.Json(new { ok = false, reason });
}
