using System.Numerics;

namespace Realm;

/// <summary>
/// Land that players own, and what they build on it. A client shows every claim of the map that it is on; who may do what there, only the
/// realm decides.
/// </summary>
[Feature]
public sealed partial class Claims : Feature
{
    /// <summary>The rights on another's land; each holds those below it.</summary>
    const int Use = 1, Build = 2, Rebuild = 3, Invite = 4, Manage = 5, Own = 6;

    /// <summary>Some land, with its owner's name for it.</summary>
    sealed record Plot
    {
        public int Id { get; init; }
        public string Scene { get; init; } = "";
        /// <summary>Its middle, from which clients measure its pieces.</summary>
        public Place Middle { get; init; }
        public int Side { get; set; }
        public string Name { get; set; } = "";
        public int Type { get; set; }

        /// <summary>A character; 0 for nobody.</summary>
        public long Owner { get; set; }
        public bool IsForSale { get; set; }
        public long Price { get; set; }
        public int Currency { get; set; } = 1;
        /// <summary>The item that a buyer has to hand over besides the price; empty for none.</summary>
        public string Deed { get; set; } = "";
        /// <summary>The rights of others, by character.</summary>
        public Dictionary<long, int> Rights { get; init; } = [];

        /// <summary>The tax of a period; 0 for land that is free of it.</summary>
        public long Tax { get; set; }
        /// <summary>0 for the usual one.</summary>
        public int TaxCurrency { get; set; }
        public int TaxHours { get; set; }
        /// <summary>The last hours of a period, in which the next one can be paid.</summary>
        public int PayHours { get; set; }
        /// <summary>So many hours after its tax was due, the land goes to whoever wants it; 0 for never.</summary>
        public int SaleHours { get; set; }
        /// <summary>By the calendar.</summary>
        public DateTime PaidUntil { get; set; }

        public List<Piece> Pieces { get; init; } = [];
    }

    [Saved("claims")]
    sealed record Register
    {
        public List<Plot> Plots { get; init; } = [];
        public int LastPlot { get; set; }
        /// <summary>The plots of the data file that have been laid out once. What has become of them since is the players' affair.</summary>
        public HashSet<string> LaidOut { get; init; } = [];
    }

    public Claims(World world) : base(world)
    {
        foreach (var building in World.Book["buildings"]) _ = new Design(building);
        foreach (var plot in Plots) Stake(plot);
        foreach (var (plot, piece) in Plots.SelectMany(static plot => plot.Pieces.Select(piece => (plot, piece))).ToArray()) Resume(plot, piece);
        World.Every(60, OfferForfeited);
    }

    List<Plot> Plots => World.State<Register>().Plots;

    IEnumerable<Plot> PlotsAround(Player player) =>
        player.Instance.IsPrivate ? [] : Plots.Where(plot => plot.Scene.Equals(player.Instance.Map.Scene, StringComparison.OrdinalIgnoreCase));

    static int RightOf(Player player, Plot plot) => plot.Owner == player.Id ? Own : plot.Rights.GetValueOrDefault(player.Id);

    /// <summary>The plot that a request names, if the player may do so much there.</summary>
    Plot PlotFor(Player player, Properties request, int right, string key = "claimID")
    {
        var id = request.Need<int>(key);
        var plot = PlotsAround(player).FirstOrDefault(plot => plot.Id == id) ?? throw new Refusal("There is no such land here.");
        if (RightOf(player, plot) < right) throw new Denial("You may not do that on this land.");
        return plot;
    }

    protected override void Inhabit()
    {
        foreach (var entry in Data.Parts("plots"))
        {
            if (World.Maps.GetValueOrDefault(entry.Text("map")) is not { IsPrivate: false } map) throw entry.Fault("lies on no public map");
            if (!World.State<Register>().LaidOut.Add(entry.Name)) continue;
            var owner = entry.Has("owner") ? World.Accounts.FindCharacter(entry.Text("owner")) ?? World.Companion(entry.Text("owner")) : null;
            var plot = LayOut(map, map.PlaceOf(entry), entry.Int("side"), entry.Name, entry);
            plot.Owner = owner?.Id ?? 0;
            plot.Deed = entry.Text("deed");
            foreach (var piece in entry.Parts("pieces")) Raise(plot, piece);
        }
    }

    /// <summary>The veteran has had a house for years, and a neighbour who leaves the gate open.</summary>
    [On]
    void SettleVeteran(Welcomed welcome)
    {
        if (!IsInhabited || !welcome.Player.Character.IsVeteran) return;
        if (Plots.Find(plot => plot.Name == Data.Text("veteran's plot")) is { Owner: 0 } home) home.Owner = welcome.Player.Id;
        Plots.Find(plot => plot.Name == Data.Text("veteran may use"))?.Rights[welcome.Player.Id] = Use;
    }

    Plot LayOut(Map map, Place middle, int side, string name, Definition terms)
    {
        var register = World.State<Register>();
        var plot = new Plot
        {
            Id = ++register.LastPlot, Scene = map.Scene, Middle = middle, Side = side, Name = name, Type = terms.Int("type", 1),
            IsForSale = terms.Has("price"), Price = terms.Long("price"), Tax = terms.Long("tax"), TaxHours = terms.Int("tax hours"),
            PayHours = terms.Int("pay hours"), PaidUntil = Clock.Calendar.AddHours(terms.Float("paid hours", terms.Int("tax hours"))),
        };
        register.Plots.Add(plot);
        Stake(plot);
        return plot;
    }

    /// <summary>Puts up what shows the plot's boundary to those who want to see it.</summary>
    void Stake(Plot plot) => World.PublicInstance(plot.Scene)?.Add(new(World.NextId(), MarkerOf(plot), ThingKind.Prop, "Buildings/Boundary")
    {
        Place = plot.Middle, Properties = new() { ["scale"] = SizeOf(plot.Side), ["loc"] = plot.Middle, ["targetable"] = false },
    });

    void Unstake(Plot plot)
    {
        if (World.PublicInstance(plot.Scene) is { } place && place.Things.FirstOrDefault(thing => thing.Name == MarkerOf(plot)) is { } marker)
            place.Remove(marker);
    }

    static string MarkerOf(Plot plot) => $"Claim{plot.Id}";

    /// <summary>Clients take it for three times as high as it is wide.</summary>
    static Place SizeOf(int side) => new(side, 3 * side, side);

    static bool Holds(Plot plot, Vector2 point) =>
        Vector2.Abs(point - plot.Middle.OnGround) is var away && MathF.Max(away.X, away.Y) <= plot.Side / 2f;

    IEnumerable<Player> Neighbours(Plot plot) => World.PublicInstance(plot.Scene)?.Players.Where(static player => player.IsPresent) ?? [];
}
