/*
 * Turns each reply of the server into the store's fields and then tells the listeners. Replies
 * ties every reply name to its reader; state and book end in Announce, while picks, results and
 * payments raise events of their own. A state carries the revision of the book, and one that
 * differs from BookRev makes the client ask for the book. Either may come first, because packs are
 * matched by id and share one object between the two.
 */
using System.Globalization;
using Selvane;

namespace Qel;

// Taking in what the server says. Book and state may come in either order.
public static partial class QelStarterPacks
{
    /// <summary>
    /// Upper bounds on the rows taken from one reply; rows beyond them are dropped without a word.
    /// </summary>
    const int MostPacks = 16, MostRewards = 400, MostChoices = 200, MostPaid = 100;

    static void ReadState(ReplyReader reply)
    {
        // Set even when the packs are disabled, so that "closed" can be told from "not answered
        // yet".
        Mine.Heard = true;
        Mine.Enabled = reply.Flag("enabled");
        // A disabled state leaves level, claims and progress as they were, but is still announced.
        if (Enabled)
        {
            foreach (var i in reply.Rows("n").Take(MostPacks)) ReadProgress(reply, i);
            Mine.Level = reply.Int("level");
            Mine.FreeReady = reply.Int("freeReady");
            Mine.FreeClaimed = Ids(reply.Text("freeClaimed"));
            if (reply.Int("bookRev") != BookRev) Send("book");
        }
        Announce();
    }

    static void ReadProgress(ReplyReader reply, int i)
    {
        var id = reply.Int($"pack{i}");
        // Progress that arrives before its book gets a pack with nothing but an id, which ReadPack
        // later finds and fills in.
        if (Find(id) is not { } pack) packs.Add(pack = new() { id = id });
        pack.Mine = new()
        {
            Active = reply.Flag($"active{i}"), Held = reply.Int($"held{i}"), Pick = reply.Int($"pick{i}"), Ready = reply.Int($"ready{i}"),
            Claimed = Ids(reply.Text($"claimed{i}")),
        };
    }

    /// <summary>
    /// Words that are no number are skipped and repeats collapse: "3,x,3,7" gives 3 and 7.
    /// </summary>
    static HashSet<int> Ids(string text)
    {
        var ids = new HashSet<int>();
        foreach (var word in TextList.Split(text, ','))
            if (int.TryParse(word, CultureInfo.InvariantCulture, out var id)) ids.Add(id);
        return ids;
    }

    static void ReadBook(ReplyReader reply)
    {
        BookRev = reply.Int("bookRev");
        // The new list is complete before it replaces the old one, so Find inside ReadPack still
        // searches the old packs. A pack that the new book leaves out is dropped along with its
        // progress.
        packs = [.. reply.Rows("packN").Take(MostPacks).Select(i => ReadPack(reply, i))];
        Rewards = [.. reply.Rows("rewardN").Take(MostRewards).Select(i => new Reward(
            reply.Int($"rid{i}"), reply.Int($"rpack{i}"), reply.Int($"rlvl{i}"), reply.Int($"ritem{i}"), reply.Int($"rqty{i}"),
            reply.Int($"rcur{i}"), reply.Long($"ramt{i}"), reply.Text($"rlabel{i}")))];
        // These are new objects whose verdicts start at -1, so after a new book the picks must be
        // asked for again.
        Choices = [.. reply.Rows("pickN").Take(MostChoices).Select(i =>
            new Choice(reply.Int($"kpack{i}"), reply.Int($"kitem{i}"), reply.Text($"kkind{i}")))];
        Announce();
    }

    /// <summary>A pack that is known already keeps the character's progress.</summary>
    static Pack ReadPack(ReplyReader reply, int i)
    {
        var id = reply.Int($"id{i}");
        var pack = Find(id) ?? new() { id = id };
        pack.name = reply.Text($"name{i}");
        pack.url = reply.Text($"url{i}");
        pack.passItem = reply.Int($"passItem{i}");
        pack.price = reply.Int($"price{i}");
        pack.enchant = reply.Int($"enchant{i}");
        pack.minLevel = reply.Int($"minLevel{i}");
        return pack;
    }

    static void ReadPicks(ReplyReader reply)
    {
        var pack = reply.Int("pack");
        // An item can stand in several choices, and each gets the verdict; an item without a
        // choice yields an empty group and is ignored.
        var byItem = ChoicesOf(pack).ToLookup(static choice => choice.item);
        foreach (var i in reply.Rows("n").Take(MostChoices))
            foreach (var choice in byItem[reply.Int($"kitem{i}")]) choice.ok = reply.Int($"kok{i}");
        Listeners.Tell($"{Tag} picks listener", PicksArrived, pack);
    }

    static void ReadResult(ReplyReader reply) => Listeners.TellEach($"{Tag} result listener", Answered, listener =>
        listener(reply.Text("verb"), reply.Flag("ok"), reply.Text("reason"), reply.Text("detail")));

    static void ReadPayment(ReplyReader reply)
    {
        List<(int, int, int)> items = [];
        List<(int, long)> amounts = [];
        foreach (var i in reply.Rows("n").Take(MostPaid))
        {
            // A row counts as an item if it names one, else as a currency, else not at all. A
            // quantity below 1 is raised to 1, while a currency's amount is taken as it comes.
            if (reply.Int($"item{i}") is > 0 and var item) items.Add((item, Math.Max(1, reply.Int($"qty{i}")), reply.Int($"enc{i}")));
            else if (reply.Int($"cur{i}") is > 0 and var currency) amounts.Add((currency, reply.Long($"amt{i}")));
        }
        Listeners.Tell($"{Tag} received card", () =>
        {
            foreach (var (item, count, _) in items) QelOverlay.Received(item, count);
            foreach (var (currency, amount) in amounts)
                QelOverlay.ReceivedAmount(currency == CURRENCY_DOVOZ ? "Dovoz" : "Currency", amount,
                    SelvanePrefabManager.Instance?.GetCurrencyIconByID(currency));
        });
        // The listeners share the same two lists, so one that changes them changes what the others
        // see.
        Listeners.TellEach($"{Tag} reward listener", Paid, listener => listener(items, amounts, reply.Flag("mailed")));
    }

    [Service]
    sealed class Replies : ListeningComponent
    {
        protected override void Listen(Wiring wiring)
        {
            wiring.Reply("qelStarter.state", ReadState);
            wiring.Reply("qelStarter.book", ReadBook);
            wiring.Reply("qelStarter.picks", ReadPicks);
            wiring.Reply("qelStarter.result", ReadResult);
            wiring.Reply("qelStarter.reward", ReadPayment);
            wiring.Reply("qelStarter.craftScope", ReadCraftScope);
        }
    }
}
