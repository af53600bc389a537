/*
 * Moves players between maps and lets each take a gift once from a wayside token. The constructor
 * resolves every portal route and reads the gates, so later requests work on data that has been
 * checked. TakeRoute first offers the requested id to the gates, then looks among the routes of
 * nearby portals; either way level and payment are settled before World.TakeTo moves the player.
 * Pays, the two reports and Landing serve the gates as well.
 */
namespace Realm;

/// <summary>The portals and wayside tokens that the maps list, and the gates of the atlas.</summary>
[Feature]
public sealed partial class Travel : Feature
{
    /// <summary>In metres: as far as clients offer them, and a few steps for what the realm has not yet heard of.</summary>
    const float PortalReach = 20, TokenReach = 10;
    const string Coin = "Verida", TokenGift = "Small Amrita", HomeGate = "Zurorud Village";

    [Saved("travel")]
    sealed record Travels
    {
        public HashSet<int> TokensUsed { get; } = [];
        public DateTime StuckUntil { get; set; }
    }

    public Travel(World world) : base(world)
    {
        // So that a route to nowhere stops the start.
        foreach (var map in World.Maps.Values)
            foreach (var route in map.Sheet.Parts("portals").SelectMany(static portal => portal.Parts("routes")))
                _ = Landing(route, map);
        Gates = ReadGates();
    }

    [Request("sv.INTERACT_WITH_OBJECT", "profileID")]
    void TakeRoute(Player player, Properties values)
    {
        var id = values.Find<int>("profileID");
        var map = player.Instance.Map;
        // Gates come first and need no nearness, so an id that a gate and a route share means the
        // gate.
        if (TakesGate(player, id)) return;
        if (Combat.IsDead(player) && !Combat.IsSpirit(player)) throw new Refusal("The dead do not travel.");
        var offered = Near(player, "portals", PortalReach).SelectMany(static portal => portal.Parts("routes"));
        // Only routes of portals within reach are searched, so a known id is not enough from afar.
        var route = offered.FirstOrDefault(route => route.Id == id) ?? throw new Refusal("No portal near you leads there.");
        var (target, landing) = Landing(route, map);
        // The level is checked before Pays, because Pays already takes the fee when it succeeds.
        if (player.Level < route.Int("level")) ReportLevel(player, route.Int("level"));
        else if (!Pays(player, route.Int("fee"))) ReportLack(player);
        else
        {
            // From an island no other way leads to where a spirit rises.
            if (Combat.IsSpirit(player)) World.Get<Combat>().Raise(player);
            // A route within the same map keeps the player in their present instance; only another
            // map leads to its public one.
            World.TakeTo(player, target == map ? player.Instance : World.PublicInstance(target.Scene)!, landing);
        }
    }

    [Request("sv.QEL_RARIR_USE")]
    void UseToken(Player player, Properties values)
    {
        var token = Near(player, "tokens", TokenReach).FirstOrDefault(token => token.Id == values.Find<int>("tokenId"))
            ?? throw new Refusal("You are too far away.");
        var used = player.State<Travels>().TokensUsed;
        if (used.Contains(token.Id)) throw new Refusal($"The {token.Name} has nothing more for you.");
        // The token is marked as used only after the deal has closed, so a gift that fails can be
        // tried again.
        if (!Ledger.Deal().Give(player, TokenGift, 3).CloseOrTell(player)) return;
        used.Add(token.Id);
        player.Inform($"A traveller has left some {TokenGift} in the {token.Name}.");
    }

    bool Pays(Player player, int fee, params string[] items)
    {
        if (fee < 1 && items.Length == 0) return true;
        // Items and coins go into one deal, so a single Close decides on all of them: two items
        // and a fee of 50 make three takings.
        var deal = items.Aggregate(Ledger.Deal(), (deal, item) => deal.Take(player, item));
        return (fee < 1 ? deal : deal.Take(player, Coin, fee)).Close();
    }

    static void ReportLevel(Player player, int least) => player.Report("requirement_failed_event", "RequirementResultLevelTooLow", least);
    static void ReportLack(Player player) => player.Report("requirement_failed_event", "You dont have required item");

    static IEnumerable<Definition> Near(Player player, string list, float reach) =>
        player.Instance.Map.Sheet.Parts(list).Where(entry => (player.Instance.Map.PlaceOf(entry) - player.Place).Length <= reach);

    internal (Map Map, Place Place) Landing(Definition route, Map? from)
    {
        // A route without "map" stays on the given one. Gates pass null, so they must name a map
        // or the fault below is thrown.
        var map = route.Has("map") ? World.PublicInstance(route.Text("map"))?.Map : from;
        return map is not null && map.Places.TryGetValue(route.Text("to", Map.Gate), out var place)
            ? (map, place)
            : throw route.Fault("leads to no place of a public map");
    }
}
