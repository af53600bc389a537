/*
 * Puts gems into sockets and takes them out again. Setting a gem and emptying a whole item are
 * rites: Perform weighs them at the start and again at the end, and only then closes the deal.
 * EmptyASocket works at once, with a deal of its own. An item's Gems hold one entry for each
 * filled socket; a gem that is being reclaimed stays among them with a BackAt time, and so keeps
 * its socket occupied until it is collected.
 */
namespace Realm;

// Gems go in for a fee and a roll. They come out for a price, the finer ones after a wait, or are smashed for nothing.
public sealed partial class Altar
{
    [Request("inventory.SOCKETING_DETAIL")]
    void QuoteSetting(Player player, Properties request) => Quote(player, Socketing, quote =>
    {
        quote["creationCost"] = FeeToSet(Piece(player, request, "itemOid"));
        quote["creationCurrency"] = VeridaId;
    });

    /// <summary>
    /// Half the gem's price, rounded down: 75 gives 37.
    /// </summary>
    long FeeToSet(Item gem) => Ledger.DefinitionOf(gem).Long("price") / 2;

    [Request("inventory.INSERT_TO_SOCKET")]
    void SetAGem(Player player, Properties request) => Perform(player, Socketing, () => WeighSetting(player, request));

    Rite WeighSetting(Player player, Properties request)
    {
        var (gem, item) = (Piece(player, request, "itemOid"), Piece(player, request, "socketItemOid"));
        var jewel = Ledger.DefinitionOf(gem);
        // Pairs each socket's type with its index and keeps the empty ones that suit the gem. With
        // sockets red, blue, red and a gem in socket 0, a red gem goes into socket 2.
        var fitting = Ledger.DefinitionOf(item).Texts("sockets").Index()
            .Where(socket => socket.Item == jewel.Text("fits socket") && GemIn(item, socket.Index) is null).ToArray();
        if (fitting is not [var (socket, _), ..]) throw new Denial("No free socket takes that gem. One that is being reclaimed waits for COLLECT.");
        return new(FeeToSet(gem), "Verida", deal =>
        {
            // The gem is taken before the roll and whatever it brings: a lost roll costs both gem
            // and fee, and leaves the item as it was.
            deal.Take(player, gem.Id, 1);
            if (World.Dice.Wins(player, Data.Int("chance of a setting") / 100.0))
                deal.Change(player, item.Id, old => WithGem(old, socket, new(socket, gem.Template)));
            return [];
        });
    }

    [Request("inventory.SOCKETING_RESET_DETAIL")]
    void ShowGems(Player player, Properties request) => Quote(player, SocketReset, detail =>
    {
        var item = Piece(player, request, "itemOid");
        var gear = Ledger.DefinitionOf(item);
        detail.AddRow("qel", new()
        {
            ["ItemName"] = gear.Name, ["Sockets"] = gear.Texts("sockets").Length,
            ["PurseVerida"] = Ledger.Count(player, "Verida"), ["PurseDovoz"] = Ledger.Count(player, "Dovoz"),
        });
        detail["creationCost"] = PriceOfAll(item);
        // One row for each socket, filled or not, with its index in the row's name, which is also
        // the "socketId" that EmptyASocket expects.
        foreach (var (n, type) in gear.Texts("sockets").Index())
            detail.AddRow($"qelS{n}", new(Describe(GemIn(item, n))) { ["Id"] = n, ["Type"] = type });
    });

    Properties Describe(SetGem? gem)
    {
        if (gem is null) return new() { ["State"] = "empty" };
        var jewel = JewelOf(gem);
        // Rounded up, so 0.2 seconds left still count as 1 and the gem reads "reclaiming". It
        // turns "ready" only when End has come, just when EmptyASocket accepts "collect".
        var left = gem.BackAt is { } end ? (int)Math.Max(0, Math.Ceiling((end - Clock.Calendar).TotalSeconds)) : 0;
        return new()
        {
            ["State"] = gem.BackAt is null ? "set" : left > 0 ? "reclaiming" : "ready", ["GemName"] = jewel.Name,
            ["Verida"] = jewel.Long("price"), ["Dovoz"] = InDovoz(jewel.Long("price")),
            ["WaitS"] = jewel.Int("seconds to reclaim"), ["LeftS"] = left,
        };
    }

    long PriceOfAll(Item item) => (item.Gems ?? []).Sum(gem => JewelOf(gem).Long("price"));

    /// <summary>Takes gems out of an item; where no socket is named, all at once.</summary>
    [Request("inventory.SOCKETING_RESET")]
    void EmptySockets(Player player, Properties request)
    {
        if (request.ContainsKey("socketId")) EmptyASocket(player, request);
        else Perform(player, SocketReset, () => WeighReset(player, request));
    }

    Rite WeighReset(Player player, Properties request)
    {
        var item = Piece(player, request, "itemOid");
        // Refuses both null and an empty list, so the rite below has at least one gem.
        if (item.Gems is not [_, ..] gems) throw new Denial("There is no gem in it.");
        return new(PriceOfAll(item), "Verida", deal =>
        {
            deal.Change(player, item.Id, static old => old with { Gems = null });
            foreach (var gem in gems) deal.Give(player, JewelOf(gem).Name);
            return [];
        });
    }

    void EmptyASocket(Player player, Properties request) => FailOnDenial(player, SocketReset, () =>
    {
        var item = Piece(player, request, "itemOid");
        var socket = request.Need<int>("socketId");
        var action = request.Need<string>("action");
        var gem = GemIn(item, socket) ?? throw new Denial("That socket is empty.");
        var jewel = JewelOf(gem);
        var wait = jewel.Int("seconds to reclaim");
        // The action and the gem's state decide together. A gem at rest can be reclaimed or
        // destroyed; one being reclaimed can only be collected, and only when its time has come. A
        // gem with no wait skips that stage and is collected at once.
        var result = (action, gem.BackAt) switch
        {
            ("reclaim", null) => wait > 0 ? "reclaiming" : "collected",
            ("destroy", null) => "destroyed",
            ("collect", { } end) when end <= Clock.Calendar => "collected",
            _ => throw new Denial("That cannot be done with this gem now."),
        };
        // Only "reclaim" costs anything and reads the currency from the request; the other actions
        // are priced at 0 Verida.
        var currency = action == "reclaim" ? request.Need<int>("currency") : VeridaId;
        var (price, currencyName) = PriceIn(currency, action == "reclaim" ? jewel.Long("price") : 0);
        // With a wait of 3600 seconds the gem stays in its socket, due back in an hour. In the
        // other cases null takes it out.
        var stays = result == "reclaiming" ? gem with { BackAt = Clock.Calendar.AddSeconds(wait) } : null;
        // Price, socket and returned gem share one deal, so a full bag also stops the payment and
        // the change to the item.
        var deal = Ledger.Deal().Take(player, currencyName, price).Change(player, item.Id, old => WithGem(old, socket, stays));
        if (result == "collected") deal.Give(player, jewel.Name);
        if (!deal.Close()) throw new Denial(deal.Hindrance == Hindrance.NoRoom ? "Your bag is full." : $"Not enough {currencyName}.");
        Tell(player, SocketReset, "Completed", new()
        {
            ["qelResult"] = result, ["qelGemName"] = jewel.Name, ["qelSocketId"] = socket, ["qelCharged"] = price, ["qelCurrency"] = currency,
        });
    });

    Definition JewelOf(SetGem gem) => World.Book.Find("items", gem.Template) ?? throw new Denial("The altar does not know that gem.");

    static SetGem? GemIn(Item item, int socket) => item.Gems?.FirstOrDefault(gem => gem.Socket == socket);

    /// <summary>
    /// Replaces what the socket holds, or empties it when the gem is null, since OfType drops
    /// nulls. The new gem goes to the end of the list, so gems must be found by their Socket, not
    /// by position. An item left without gems gets null rather than an empty list.
    /// </summary>
    static Item WithGem(Item item, int socket, SetGem? gem)
    {
        SetGem[] gems = [.. (item.Gems ?? []).Where(other => other.Socket != socket).Append(gem).OfType<SetGem>()];
        return item with { Gems = gems.Length > 0 ? gems : null };
    }
}
