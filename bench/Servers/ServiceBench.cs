/*
 * Builds large guild and auction replies, hands them straight to the registered extension handlers
 * and times them, then sets four distances to be watched and measures frames. Deliver stands where
 * the network would be: it looks the handlers up by subtype and calls them on the spot. Start has
 * to run first, since it adds the services and saves the items that the replies name.
 */
using System.Diagnostics;
using Selvane;

namespace Bench;

/// <summary>A guild of 500 and a search with 100 items have to be taken in within 5 ms; watching distances may allocate nothing.</summary>
static class ServiceBench
{
    const int Members = 500, Groups = 100, Rounds = 200;

    /// <summary>The yard, with the services and the items that the replies speak of.</summary>
    internal static void Start()
    {
        Yard.Start();
        SceneObject.Build("Services", static services =>
        {
            services.Add<SelvanePrefabManager>();
            services.Add<SelvaneGuild>();
            services.Add<SelvaneAuction>();
            services.Add<SelvaneTrade>();
            services.Add<Crafting>();
            services.Add<Mailing>();
        });
        // The services get a frame before an Instance is used or a reply delivered.
        Engine.Frame();
        // Ids 1 to 100 match the TemplateID n + 1 in Search.
        for (var id = 1; id <= Groups; id++) SelvanePrefabManager.Instance!.SaveItem(new() { templateId = id, name = $"Item {id}" });
    }

    [Measures("services")]
    public static void Run()
    {
        Start();
        Pace.Measure("nothing is watched");
        Time($"a guild of {Members}", "sendGuildData", Guild());
        Time($"a search with {Groups} items", "AuctionListUpdate", Search());
        // Each reply has been delivered 201 times by now, so the counts also show that a repeated
        // reply replaces the last one instead of adding to it.
        if (SelvaneGuild.Instance!.Members.Count != Members || SelvaneAuction.Instance!.Auctions.Count != Groups)
            throw new InvalidOperationException("A reply is broken.");

        WatchEverything();
        Pace.Measure("partner, station, node and mailbox are watched");
        Engine.Stop();
    }

    static void WatchEverything()
    {
        var player = ClientAPI.GetPlayerObject()!;
        // The player becomes their own trade partner. Node and station stand on the player's spot
        // too, and the mailbox is one unit away, so all four stay close while the frames are
        // measured.
        Deliver("sv.TRADE_START", new() { ["ext_msg_subject_oid"] = player.Oid });
        var bench = SceneObject.Build("Bench", thing =>
        {
            thing.Position = player.Position;
            thing.Add<ResourceNode>(static node => node.id = 1);
            thing.Add<CraftingStation>();
        });
        Crafting.Instance!.Station = bench.Get<CraftingStation>();
        // Has to be the id given to the node above.
        Crafting.Instance.CurrentResourceNode = 1;
        Mailing.Instance!.RequestMailList(player.Position.X + 1, player.Position.Y, player.Position.Z);
    }

    static Dictionary<string, EncodedValue> Guild()
    {
        Dictionary<string, EncodedValue> reply = new()
        {
            ["guildName"] = "Lotus", ["motd"] = "", ["omotd"] = "", ["level"] = 5, ["resource"] = "", ["req"] = "1|5",
            ["numRanks"] = 0, ["numMembers"] = Members,
        };
        // Writes as many rows as numMembers announces. The index comes after the key here, as in
        // memberName7, while Search puts it before, as in auction_7Buyout.
        for (var n = 0; n < Members; n++)
        {
            Add(reply, "member", $"{n}", ("Oid", new OID(n + 1)), ("Name", $"Member {n}"), ("Rank", 4), ("Level", 40), ("Zone", "Ford"),
                ("Note", ""), ("Status", 1), ("Race", "Deva"), ("LastOnline", 1L));
        }
        return reply;
    }

    internal static Dictionary<string, EncodedValue> Search()
    {
        Dictionary<string, EncodedValue> reply = new()
        {
            ["sPriceVal"] = 10L, ["SPricePerc"] = 2.5f, ["cPriceVal"] = 0L, ["cPricePerc"] = 5f, ["currency"] = 1,
            ["auctionLimit"] = Groups, ["auctionOwnLimit"] = 10, ["numItems"] = Groups,
        };
        for (var n = 0; n < Groups; n++)
        {
            // Each group takes two rows, auction_n and item_n, tied together by the same n.
            Add(reply, $"auction_{n}", "", ("GroupId", $"{n}"), ("Buyout", 40L), ("Currency", 1),
                ("CountsSell", 3), ("CountsOrder", 0), ("ExpirateDate", 0));
            Add(reply, $"item_{n}", "", ("TemplateID", n + 1), ("Id", new OID(n + 1)), ("Name", "Item"), ("Count", 1), ("Bound", false),
                ("MaxDurability", 60), ("Durability", 50), ("NumResistances", 0), ("NumStats", 1), ("Stat_0Name", "muscle"), ("Stat_0Value", 3),
                ("NumEStats", 0), ("NumSocket", 0), ("NumOfSet", 0), ("ELevel", 0));
        }
        return reply;
    }

    static void Add(Dictionary<string, EncodedValue> reply, string before, string after, params (string Key, EncodedValue Value)[] row)
    {
        foreach (var (key, value) in row) reply[before + key + after] = value;
    }

    internal static void Deliver(string subtype, Dictionary<string, EncodedValue> reply)
    {
        // First throws when no handler is registered for the subtype, so a missing service shows
        // at once instead of being timed as nothing.
        foreach (var handler in NetworkAPI.ExtensionHandlers.First(entry => entry.Key == subtype).Value) handler(reply);
    }

    /// <summary>A player meets the first time, when the code is still cold.</summary>
    static void Time(string what, string subtype, Dictionary<string, EncodedValue> reply)
    {
        var watch = Stopwatch.StartNew();
        Deliver(subtype, reply);
        // Kept apart because the first call includes compiling; the mean covers just the 200
        // rounds after it.
        var first = watch.Elapsed;
        for (var i = 0; i < Rounds; i++) Deliver(subtype, reply);
        Console.WriteLine($"{what}: {(watch.Elapsed - first).TotalMilliseconds / Rounds:0.00} ms, the first time {first.TotalMilliseconds:0.0} ms");
    }
}
