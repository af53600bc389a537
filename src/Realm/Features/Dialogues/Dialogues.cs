/*
 * Leads players through pages of talk whose replies can cost, give or bind them to a god.
 * OfferTopics lists the pages an NPC can tell, and Show sends one and remembers it as the player's
 * open page. Answer accepts a reply to that page alone, has Settle exchange the goods, then shows
 * the next page or closes the card. The map of open pages joins the two steps, and Forget clears a
 * player's entry when he leaves.
 */
namespace Realm;

/// <summary>People's stories, page by page.</summary>
[Feature]
public sealed class Dialogues : Feature
{
    const string Talk = "dialogue";

    /// <summary>The page that each player was last sent, until it is answered.</summary>
    readonly Dictionary<Player, (Creature Speaker, Definition Page)> open = [];

    /// <summary>
    /// The values read here are thrown away; reading them is the check. A new link or price that
    /// replies may carry belongs in this list too.
    /// </summary>
    public Dialogues(World world) : base(world)
    {
        // So that a fault in the file stops the start.
        foreach (var reply in Pages.SelectMany(page => page.Parts("replies")))
            _ = (reply.Link("leads to", "dialogues"), reply.Amounts("costs", "currencies"), reply.Link("takes", "items"), reply.Goods("gives"), GodOf(reply));
    }

    IReadOnlyList<Definition> Pages => World.Book["dialogues"];

    /// <summary>
    /// A page is offered by the speaker it names or by an NPC whose posting lists its id. An NPC
    /// without a posting gives null there, which counts as no.
    /// </summary>
    [Replies("elder"), Replies("steward"), Replies("arena")]
    IEnumerable<NpcReply> OfferTopics(Player player, Creature npc) =>
        from page in Pages
        where page.Text("speaker") == npc.Name || npc.Posting?.Tells.Contains(page.Id) is true
        select new NpcReply(page.Text("kind", Talk), page.Text("asked by"), () => Show(player, npc, page)) { Id = page.Id };

    /// <summary>The god whose follower a reply makes of the player; null for most.</summary>
    Definition? GodOf(Definition reply) => reply.Link("follows", "factions") is >= 0 and var god ? World.Book.Find("factions", god) : null;

    void Show(Player player, Creature speaker, Definition page)
    {
        // Replaces the page that was open before, so a late answer to the older one is ignored.
        open[player] = (speaker, page);
        var replies = page.Parts("replies");
        var values = new Properties
        {
            ["npcOid"] = new Oid(speaker.Id), ["dialogueID"] = page.Id, ["title"] = page.Name, ["text"] = page.Text("text"),
            ["audio"] = page.Text("voice"), ["numOptions"] = replies.Length,
        };
        foreach (var (row, reply) in replies.Index())
        {
            // A reply that costs no currency is sent as currency -1 with amount 0, while one that
            // takes no item is sent as item 0.
            var (currency, amount) = reply.Amounts("costs", "currencies").FirstOrDefault((-1, 0));
            values.AddRow($"option{row}", new()
            {
                ["action"] = Talk, ["actionID"] = row, ["text"] = reply.Text("says"), ["audio"] = "",
                ["curr"] = currency, ["currA"] = (long)amount, ["item"] = Math.Max(0, reply.Link("takes", "items")),
            });
        }
        player.Tell("npc_dialogue", values);
    }

    /// <summary>Counts only for the page last sent, so that a double click does not pay twice.</summary>
    [Command("/dialogueOption")]
    void Answer(Player player, Target target, int pageId, string type, int row)
    {
        var speaker = Npcs.Near(player, target);
        // Speaker, page and type must all match the open page. Anything else is dropped without a
        // word, as it may be just a late click.
        if (!open.TryGetValue(player, out var last) || (last.Speaker, last.Page.Id, Talk) != (speaker, pageId, type)) return;
        // A row outside the replies, below zero or too high, gives null and is dropped as well.
        if (last.Page.Parts("replies").ElementAtOrDefault(row) is not { } reply) return;
        if (!Settle(player, reply))
        {
            // The card keeps its replies dimmed until it is answered.
            Show(player, speaker, last.Page);
            return;
        }
        // Removed after the reply is settled and before the next page, since Show enters that one
        // anew. If the talk ends here, a second click finds no open page.
        open.Remove(player);
        if (reply.Has("leads to")) Show(player, speaker, World.Book.Find("dialogues", reply.Text("leads to"))!);
        else player.Tell("close_dialogue", reply.Has("voice") ? new() { ["audio"] = reply.Text("voice"), ["npc"] = new Oid(speaker.Id) } : []);
    }

    bool Settle(Player player, Definition reply)
    {
        var god = GodOf(reply);
        // Stands before the deal, so that a player who may not follow this god pays nothing. One
        // without an ashram, or whose ashram follows the same god, passes.
        if (god is not null && World.Get<Guilds>().GuildOf(player) is { } ashram && ashram.Faction != god.Id)
        {
            new Denial("Your ashram follows another god. Leave it first.").TellTo(player);
            return false;
        }
        // Costs, the item taken and the gifts form one deal, so a player who lacks one of them
        // loses none of the others.
        var deal = Ledger.Deal();
        var costs = reply.Goods("costs");
        foreach (var (currency, amount) in costs) deal.Take(player, currency, amount);
        if (reply.Has("takes")) deal.Take(player, reply.Text("takes"));
        foreach (var (name, count) in reply.Goods("gives")) deal.Give(player, name, count);
        if (!deal.CloseOrTell(player)) return false;
        // Raised once the payment is certain, one for each currency. The daily missions count the
        // Verida among them.
        foreach (var (currency, amount) in costs) World.Raise(new Spent(player, currency, amount));
        if (god is not null) World.Get<Reputation>().Follow(player, god);
        return true;
    }

    /// <summary>
    /// Without this the map would hold on to players who have left.
    /// </summary>
    [On]
    void Forget(Left left) => open.Remove(left.Player);
}
