/*
 * Keeps what each account has topped up, and lets the web site show the total and claim the rungs
 * that it opens. Both routes find the account by a character's name and answer with the same
 * report. Total and claims belong to the account, so its characters share them, while the goods
 * and the title go to the character named.
 */
using System.Net;

namespace Realm;

/// <summary>The web site's ladder of all that an account has topped up. Nothing real is ever paid.</summary>
[Feature]
public sealed class TopUps : Feature
{
    const string Path = "/wp-json/qel/v1/cumulative";

    [Saved("top-ups")]
    sealed record Climb
    {
        /// <summary>
        /// Only what TopUp has added. Compare TotalOf with a threshold, not this, or the web shop's
        /// share is left out.
        /// </summary>
        public long Total { get; set; }
        /// <summary>
        /// Keys of rungs. A rung whose key is changed in the data counts as unclaimed again.
        /// </summary>
        public List<string> Claimed { get; init; } = [];
    }

    sealed record Rung(string Key, string Title, (string Name, long Count)[] Goods);
    sealed record Wish(string? Character, string? Rung);

    readonly Rung[] rungs;

    public TopUps(World world) : base(world) =>
        rungs = [.. Data.Parts("rungs").Select(static entry => new Rung(entry.Text("key"), entry.Text("title"), entry.Goods("goods")))];

    /// <summary>With what the account has ordered on the web site, as soon as it has come.</summary>
    public long TotalOf(Account account) => account.State<Climb>().Total + World.Get<WebShop>().DeliveredTo(account);

    [Route("GET", Path)]
    SiteAnswer Show(SiteRequest request) =>
        OwnerOf(request["character"]) is var (account, _) ? Report(account) : SiteAnswer.Failure(HttpStatusCode.NotFound);

    /// <summary>A rung that is taken or not reached changes nothing, which the answer shows.</summary>
    [Route("POST", Path)]
    SiteAnswer Claim(SiteRequest request)
    {
        var wish = request.Read<Wish>();
        if (OwnerOf(wish.Character) is not var (account, character) || Array.Find(rungs, one => one.Key == wish.Rung) is not { } rung)
            return SiteAnswer.Failure(HttpStatusCode.NotFound);
        var climb = account.State<Climb>();
        // The threshold is not in the rung but is the count of the title it names: at 500, a total
        // of 499 only gets the report, and 500 goes on.
        if (climb.Claimed.Contains(rung.Key) || TotalOf(account) < World.Get<Titles>().CountOf(rung.Title)) return Report(account);

        var letter = new Letter("The Keepers of the Lamp", rung.Title, "For all that you have given, with our thanks.");
        // The goods go out before the claim is noted, so a rung whose letter fails stays open to
        // another try.
        if (!Ledger.Deal().Send(character, letter, [.. rung.Goods.Select(good => Ledger.Make(good.Name, (int)good.Count))]).Close())
            return SiteAnswer.Failure(HttpStatusCode.ServiceUnavailable);
        climb.Claimed.Add(rung.Key);
        // The claim comes from the web site, so the character may be away; Grant covers that case
        // too.
        World.Get<Titles>().Grant(character, rung.Title);
        return Report(account);
    }

    [Practice("topup")]
    void TopUp(Player player, int amount)
    {
        // Zero would change nothing, and a negative amount would lower the total.
        if (amount < 1) throw new Refusal("A top-up is at least 1.");
        player.Account.State<Climb>().Total += amount;
        player.Inform($"Your top-ups come to {TotalOf(player.Account):N0}. Nothing was paid.");
    }

    (Account, Character)? OwnerOf(string? name) =>
        World.Accounts.FindCharacter(name ?? "") is { } character ? (World.Accounts.OwnerOf(character), character) : null;

    SiteAnswer Report(Account account) => SiteAnswer.Json(new { spent = TotalOf(account), claimed = account.State<Climb>().Claimed });
}
