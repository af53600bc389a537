namespace Realm;

/// <summary>The portals and wayside tokens that the maps list.</summary>
[Feature]
public sealed partial class Travel : Feature
{
    /// <summary>In metres: as far as clients offer them, and a few steps for what the realm has not yet heard of.</summary>
    const float PortalReach = 20, TokenReach = 10;
    const string Coin = "Verida", TokenGift = "Small Amrita";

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
    }

    [Request("sv.INTERACT_WITH_OBJECT", "profileID")]
    void TakeRoute(Player player, Properties values)
    {
        var (id, map) = (values.Find<int>("profileID"), player.Instance.Map);
        var offered = Near(player, "portals", PortalReach).SelectMany(static portal => portal.Parts("routes"));
        var route = offered.FirstOrDefault(route => route.Id == id) ?? throw new Refusal("No portal near you leads there.");
        if (Combat.IsDead(player)) throw new Refusal("The dead do not travel.");
        var (target, landing) = Landing(route, map);
        if (player.Level < route.Int("level")) player.Report("requirement_failed_event", "RequirementResultLevelTooLow", route.Int("level"));
        else if (!Pays(player, route.Int("fee"))) player.Report("requirement_failed_event", "You dont have required item");
        else World.TakeTo(player, target == map ? player.Instance : World.PublicInstance(target.Scene)!, landing);
    }

    [Request("sv.QEL_RARIR_USE")]
    void UseToken(Player player, Properties values)
    {
        var token = Near(player, "tokens", TokenReach).FirstOrDefault(token => token.Id == values.Find<int>("tokenId"))
            ?? throw new Refusal("You are too far away.");
        var used = player.State<Travels>().TokensUsed;
        if (used.Contains(token.Id)) throw new Refusal($"The {token.Name} has nothing more for you.");
        if (!Ledger.Deal().Give(player, TokenGift, 3).CloseOrTell(player)) return;
        used.Add(token.Id);
        player.Inform($"A traveller has left some {TokenGift} in the {token.Name}.");
    }

    bool Pays(Player player, int fee) => fee < 1 || Ledger.Deal().Take(player, Coin, fee).Close();

    static IEnumerable<Definition> Near(Player player, string list, float reach) =>
        player.Instance.Map.Sheet.Parts(list).Where(entry => (player.Instance.Map.PlaceOf(entry) - player.Place).Length <= reach);

    (Map Map, Place Place) Landing(Definition route, Map from)
    {
        var map = route.Has("map") ? World.PublicInstance(route.Text("map"))?.Map : from;
        return map is not null && map.Places.TryGetValue(route.Text("to", Map.Gate), out var place)
            ? (map, place)
            : throw route.Fault("leads to no place of a public map");
    }
}
