/*
 * Lets the player look over the chambers, select one and travel there. Paint settles the
 * selection, lays out the grid, and then draws the tiles, the details, the plan and the travel
 * button from that one selection. Tiles and chambers are matched by cell index, so LayOutGrid must
 * come before the tiles are painted. Between paints, Tick refreshes just the travel part, whose
 * countdown changes with time alone.
 */
using static Qel.QelMineNet;
using static Qel.Ruzize;

namespace Qel;

/// <summary>The chambers of Ruzize: what wakes in each today, and the way there. Veins are counted only from within.</summary>
sealed class VeinsPage : ResourcesPage
{
    /// <summary>Rows and columns come from the server; a chamber beyond them has no tile.</summary>
    const int WidestGrid = 8;

    readonly IResources resources;
    readonly ChamberPlan plan;
    /// <summary>
    /// Filled row by row and cleared only when the grid changes shape.
    /// </summary>
    readonly List<Element> tiles = [];
    /// <summary>
    /// Made anew at every layout; a null is a cell without a chamber.
    /// </summary>
    Chamber?[] tileChambers = [];
    (int Rows, int Columns) roomsShape;

    /// <summary>The selected chamber; 0 for none.</summary>
    int room;

    public VeinsPage(Wiring wiring, Element root, IResources resources) : base(root, resources)
    {
        this.resources = resources;
        plan = new(Need("rs_plan"), resources);
        wiring.Tap(Need("rs_travel"), TravelPressed);
        wiring.Tap(Need("rs_map"), () =>
        {
            QelWayfinderWindow.Open();
            resources.GiveWayTo(QelWayfinderWindow.Instance);
        });
        // Asks for a new paint whenever the layout gives the plan another size or place.
        wiring.On<GeometryChange>(plan.Root, _ => resources.PaintSoon());
    }

    /// <summary>
    /// Looked up on every use, so a chamber that has gone from the server's list reads as no
    /// selection.
    /// </summary>
    Chamber? Room => RuzizeChambers.GetValueOrDefault(room);

    /// <summary>
    /// Only a count of exactly 1 gets to the last case; 0 takes the plural.
    /// </summary>
    public override string TabLine =>
        !InRuzize ? "RUZIZE"
        : Hollows.Count(static hollow => Awake(hollow).Any()) is var awake and not 1 ? $"RUZIZE · {awake} HOLLOWS AWAKE"
        : "RUZIZE · 1 HOLLOW AWAKE";

    /// <summary>
    /// Sets the selection without painting. An unknown id is replaced at the next paint.
    /// </summary>
    public void Select(int chamber) => room = chamber;

    public override void Tick() => PaintTravel();

    public override void Paint()
    {
        var here = Here();
        // Runs only without a valid selection, so it does not override the player. Standing in the
        // camp does not select the camp: the lode comes next, then the first hollow.
        if (Room is null)
            room = RuzizeChambers.GetValueOrDefault(here) is { IsCamp: false } ? here
                : RuzizeChambers.ContainsKey(RuzizeLode) ? RuzizeLode
                : FirstHollow();
        LayOutGrid();
        foreach (var (cell, tile) in tiles.Index()) PaintTile(tile, tileChambers[cell], here);
        if (Room is { } chamber) PaintRoom(chamber);
        plan.Paint(Room);
        PaintTravel();
    }

    /// <summary>
    /// Separates what changes often from what seldom does: the chambers in the cells are set each
    /// time, while the elements stay as long as the shape is the same.
    /// </summary>
    void LayOutGrid()
    {
        // Drops positions outside 1 to 8, which would otherwise give a wrong index or a huge grid.
        var placed = RuzizeChambers.Values
            .Where(static chamber => chamber is { row: > 0 and <= WidestGrid, col: > 0 and <= WidestGrid })
            .ToList();
        // DefaultIfEmpty supplies a 0 where Max would throw, so no chambers give a grid of zero by
        // zero.
        var rows = placed.Select(static chamber => chamber.row).DefaultIfEmpty().Max();
        var columns = placed.Select(static chamber => chamber.col).DefaultIfEmpty().Max();
        tileChambers = new Chamber?[rows * columns];
        // Turns positions that start at 1 into one index: row 3, column 1 of 5 columns is 2 * 5 +
        // 1 - 1 = 10. The first chamber on a cell stays.
        foreach (var chamber in placed) tileChambers[(chamber.row - 1) * columns + chamber.col - 1] ??= chamber;
        if (roomsShape == (rows, columns)) return;

        roomsShape = (rows, columns);
        var grid = Need("rs_rooms");
        grid.Clear();
        tiles.Clear();
        for (var row = 0; row < rows; row++)
        {
            var line = new Element { Classes = { "rs__rrow" } };
            for (var column = 0; column < columns; column++) line.Add(Tile());
            grid.Add(line);
        }
    }

    Element Tile()
    {
        var tile = Make("chamber");
        // Must be read before tiles.Add, or the handler would look one cell too far.
        var cell = tiles.Count;
        tile.On<Click>(_ =>
        {
            // The handler knows its cell and not its chamber, since tiles outlive the chambers
            // they show.
            if (tileChambers[cell] is not { } chamber) return;
            QelUIAudio.Tick();
            room = chamber.id;
            resources.PaintSoon();
        });
        tiles.Add(tile);
        return tile;
    }

    void PaintTile(Element tile, Chamber? chamber, int here)
    {
        tile.Enabled = chamber is not null;
        tile.Classes.Set("rs__tile--none", chamber is null);
        // An empty cell has no chamber to read from; it is disabled and marked, and that is all.
        if (chamber is null) return;

        var family = FamilyIn(chamber);
        tile.Classes.Set("rs__tile--on", chamber.id == room);
        tile.Classes.Set("rs__tile--lode", IsLode(chamber));
        tile.Classes.Set("rs__tile--camp", chamber.IsCamp);
        tile.Classes.Set("rs__tile--you", chamber.id == here);
        PaintGlow(tile.Need("glow"), family);
        SetIcon(tile.Need("ico"), family?.Rough ?? 0, "rs__tile-ico--none");
        SetPlain(tile, "n", chamber.name.ToUpperInvariant());

        var awake = Awake(chamber).Count();
        // From outside, a hollow shows the name of its crystal, or nothing if it has none today.
        SetPlain(tile, "c", chamber.IsCamp ? "no veins" : InRuzize ? $"{awake} awake" : family?.name ?? "");
        tile.Need("c").Classes.Set("rs__tile-c--dim", chamber.IsCamp || InRuzize && awake == 0);
    }

    /// <summary>
    /// The glow is hidden without a family, as in the camp.
    /// </summary>
    static void PaintGlow(Element glow, Family? family)
    {
        glow.Style.Tint = Tint(family);
        glow.Displayed = family is not null;
    }

    void PaintRoom(Chamber chamber)
    {
        var family = FamilyIn(chamber);
        SetPlain("rs_room_h", chamber.name.ToUpperInvariant());
        SetPlain("rs_room_n", chamber.IsCamp ? "The Camp" : family?.name ?? "Resting");
        SetPlain("rs_room_f", RoomNote(chamber));
        PaintGlow(Need("rs_gem_glow"), family);
        // The large picture uses the second item of the family, whereas the tiles use Rough.
        SetIcon(Need("rs_gem_ico"), family?.tids[1] ?? 0, "rs__tile-ico--none");
        // From within, a hollow shows its counts. The camp has none to show, so it gets the same
        // facts as a view from outside.
        if (InRuzize && !chamber.IsCamp)
        {
            SetFact("rs_kv1", "Veins awake", $"{Awake(chamber).Count()} / {VeinsOf(chamber).Count()}");
            SetFact("rs_kv2", "Rich veins", $"{Awake(chamber).Count(static vein => vein.var != VarNormal)} awake");
            return;
        }
        SetFact("rs_kv1", "Today's crystal", family?.name ?? "None");
        // If no chamber has the lode's id, the text says that it is not dealt yet.
        var lode = IsLode(chamber) ? "This hollow" : RuzizeChambers.GetValueOrDefault(RuzizeLode)?.name ?? "Not dealt yet";
        SetFact("rs_kv2", "Mother Lode", lode);
    }

    /// <summary>
    /// Either sentence may be missing; a hollow that feeds nothing and is not the lode gets an
    /// empty note.
    /// </summary>
    static string RoomNote(Chamber chamber)
    {
        if (chamber.IsCamp) return "No veins wake in the camp.";
        var feeds = FoundationAsks.Feeds(FamilyIn(chamber)) is { Length: > 0 } slots ? $"Feeds your {slots}." : "";
        return IsLode(chamber) ? $"{feeds} Today's Mother Lode.".TrimStart() : feeds;
    }

    void PaintTravel()
    {
        // Time left in seconds. It counts down by itself, which is why Tick repaints this part.
        var wait = TravelReadyAt - Now;
        Show("rs_map", InRuzize);
        Show("rs_travel", InRuzize);
        // The button needs a valid target, no journey under way and no wait left.
        SetLive(Need("rs_travel"), CanTravel && !Travelling && wait <= 0);
        SetPlain("rs_travel_t",
            Room is null ? "TRAVEL" : room == Here() ? "YOU ARE HERE" : wait > 0 ? $"READY IN {Math.Ceiling(wait)} S" : "TRAVEL");
        SetPlain("rs_travel_note", InRuzize
            ? $"{Seconds(TravelCastMs)} s at a Vein Stone, {Seconds(TravelFarCastMs)} s anywhere else. A hit breaks it."
            : "The Vein Stones answer only inside Ruzize.");

        // Rounds up, so 2500 ms reads as 3 s.
        static double Seconds(int ms) => Math.Ceiling(ms / 1000.0);
    }

    bool CanTravel => InRuzize && Room is not null && room != Here();

    void TravelPressed()
    {
        // The player or the selection may have changed since the button was painted.
        if (!CanTravel) return;
        Travel(room);
        GameWindow.ClearTheView();
    }
}
