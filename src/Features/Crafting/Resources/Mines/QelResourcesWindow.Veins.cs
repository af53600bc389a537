/*
 * Draws the chambers as a grid of tiles with a panel, a plan and a travel button for the selected
 * one. BindVeins drops the old elements and wires the buttons, and PaintVeins then redraws
 * everything from the shared mining state. The field room holds the selection that all of these
 * read; a click on a tile changes it and asks for a repaint. LayOutGrid has to run before the
 * tiles are painted, because it fills the array in which each tile finds its chamber.
 */
using static Qel.QelMineNet;

namespace Qel;

// The chambers of Ruzize: what wakes in each today, and the way there. Veins are counted only from within.
public sealed partial class QelResourcesWindow
{
    /// <summary>Rows and columns come from the server; a chamber beyond them has no tile.</summary>
    const int WidestGrid = 8;

    static readonly Colour plainCrystal = new(0.93f, 0.81f, 0.47f, 1);

    /// <summary>
    /// Row by row; a tile's index here is also its index in tileChambers.
    /// </summary>
    readonly List<Element> tiles = [];
    Chamber?[] tileChambers = [];
    (int Rows, int Columns) roomsShape;

    /// <summary>The selected chamber; 0 for none.</summary>
    int room;

    /// <summary>
    /// Null as well when the selected id is no longer among the chambers, which makes the next
    /// paint select another.
    /// </summary>
    Chamber? Room => RuzizeChambers.GetValueOrDefault(room);

    /// <summary>The chamber that the player stands in; 0 outside Ruzize.</summary>
    static int Here() => InRuzize && QelSafeClient.Player is { } player ? ChamberAt(player.Position) : 0;

    static int FirstHollow() => Hollows.FirstOrDefault()?.id ?? 0;

    /// <summary>
    /// Sorted by id, so that FirstHollow does not depend on the order of the dictionary.
    /// </summary>
    static IEnumerable<Chamber> Hollows => RuzizeChambers.Values.Where(static chamber => !chamber.IsCamp).OrderBy(static chamber => chamber.id);

    static Family? FamilyIn(Chamber chamber) => chamber.IsCamp ? null : FamilyOf(RuzizeFamilyToday(chamber.id));

    /// <summary>
    /// The camp is never the lode, even if the ids match.
    /// </summary>
    static bool IsLode(Chamber chamber) => chamber.id == RuzizeLode && !chamber.IsCamp;

    static Colour Tint(Family? family) => TintOf(family?.tint, plainCrystal);

    static IEnumerable<NodeDef> VeinsOf(Chamber chamber) => Nodes.Values.Where(node => node.chamber == chamber.id && node.IsVein);

    /// <summary>
    /// A vein without a known state is dropped by OfType and so counts as asleep.
    /// </summary>
    static IEnumerable<QelMineNet.NodeState> Awake(Chamber chamber) =>
        VeinsOf(chamber).Select(static vein => StateOf(vein.id)).OfType<QelMineNet.NodeState>().Where(static state => state.st != StDark);

    /// <summary>
    /// The pattern binds the count and turns down 1, which leaves the singular to the last case.
    /// Zero reads "0 HOLLOWS AWAKE".
    /// </summary>
    static string VeinsLine() =>
        !InRuzize ? "RUZIZE"
        : Hollows.Count(static hollow => Awake(hollow).Any()) is var awake and not 1 ? $"RUZIZE · {awake} HOLLOWS AWAKE"
        : "RUZIZE · 1 HOLLOW AWAKE";

    /// <summary>
    /// Resetting the shape to zero by zero makes the next LayOutGrid build new tiles for any grid
    /// that has cells. The selection is kept.
    /// </summary>
    void BindVeins(Wiring wiring)
    {
        tiles.Clear();
        planPool.Clear();
        roomsShape = default;
        wiring.Tap(Need("rs_travel"), TravelPressed);
        wiring.Tap(Need("rs_map"), () =>
        {
            Close();
            QelWayfinderWindow.Open();
        });
        wiring.On<GeometryChange>(Need("rs_plan"), _ => PaintSoon());
    }

    void PaintVeins()
    {
        var here = Here();
        // Picks a chamber only if none is selected, so a choice survives repaints. First comes the
        // hollow the player stands in, then the lode, then the hollow with the lowest id.
        if (Room is null)
            room = RuzizeChambers.GetValueOrDefault(here) is { IsCamp: false } ? here
                : RuzizeChambers.ContainsKey(RuzizeLode) ? RuzizeLode
                : FirstHollow();
        LayOutGrid();
        foreach (var (cell, tile) in tiles.Index()) PaintTile(tile, tileChambers[cell], here);
        if (Room is { } chamber) PaintRoom(chamber);
        PaintPlan();
        PaintTravel();
    }

    /// <summary>
    /// Refills the cells at every paint, but builds new elements only when the number of rows or
    /// columns has changed.
    /// </summary>
    void LayOutGrid()
    {
        // Positions count from 1. The bounds keep every index below inside the array and the grid
        // to 64 cells at most.
        var placed = RuzizeChambers.Values
            .Where(static chamber => chamber is { row: > 0 and <= WidestGrid, col: > 0 and <= WidestGrid })
            .ToList();
        // Max throws on an empty list of numbers, hence the case for no chambers.
        var (rows, columns) = placed.Count == 0 ? (0, 0) : (placed.Max(static chamber => chamber.row), placed.Max(static chamber => chamber.col));
        tileChambers = new Chamber?[rows * columns];
        // In a grid of 4 columns, row 2 and column 3 give (2 - 1) * 4 + 3 - 1 = 6. If two chambers
        // claim one cell, the first keeps it.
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
        // Taken before the tile is added, so it equals the tile's index in the list.
        var cell = tiles.Count;
        tile.On<Click>(_ =>
        {
            // Looked up at the click, because the cell may hold another chamber by then than when
            // the tile was made.
            if (tileChambers[cell] is not { } chamber) return;
            QelUIAudio.Tick();
            room = chamber.id;
            PaintSoon();
        });
        tiles.Add(tile);
        return tile;
    }

    void PaintTile(Element tile, Chamber? chamber, int here)
    {
        tile.Enabled = chamber is not null;
        tile.Classes.Set("rs__tile--none", chamber is null);
        if (chamber is null) return;

        var family = FamilyIn(chamber);
        tile.Classes.Set("rs__tile--on", chamber.id == room);
        tile.Classes.Set("rs__tile--lode", IsLode(chamber));
        tile.Classes.Set("rs__tile--camp", chamber.IsCamp);
        tile.Classes.Set("rs__tile--you", chamber.id == here);
        PaintGlow(tile.Need("glow"), family);
        SetIcon(tile.Need("ico"), family?.Rough ?? 0, "rs__tile-ico--none");
        SetText(tile, "n", chamber.name.ToUpperInvariant());

        var awake = Awake(chamber).Count();
        // Awake veins are known only from within, so outside the line names today's crystal.
        SetText(tile, "c", chamber.IsCamp ? "no veins" : InRuzize ? $"{awake} awake" : family?.name ?? "");
        // The && binds first: the camp is always dim, a hollow only inside Ruzize with nothing
        // awake.
        tile.Need("c").Classes.Set("rs__tile-c--dim", chamber.IsCamp || InRuzize && awake == 0);
    }

    static void PaintGlow(Element glow, Family? family)
    {
        glow.Style.Tint = Tint(family);
        glow.Displayed = family is not null;
    }

    /// <summary>
    /// The two facts have two uses: vein counts for a hollow seen from within, otherwise today's
    /// crystal and the place of the lode.
    /// </summary>
    void PaintRoom(Chamber chamber)
    {
        var family = FamilyIn(chamber);
        SetText("rs_room_h", chamber.name.ToUpperInvariant());
        SetText("rs_room_n", chamber.IsCamp ? "The Camp" : family?.name ?? "Resting");
        SetText("rs_room_f", RoomNote(chamber));
        PaintGlow(Need("rs_gem_glow"), family);
        SetIcon(Need("rs_gem_ico"), family?.tids[1] ?? 0, "rs__tile-ico--none");
        if (InRuzize && !chamber.IsCamp)
        {
            SetFact("rs_kv1", "Veins awake", $"{Awake(chamber).Count()} / {VeinsOf(chamber).Count()}");
            // Counts among the awake veins only, so it never exceeds the first number of the fact
            // above.
            SetFact("rs_kv2", "Rich veins", $"{Awake(chamber).Count(static vein => vein.var != VarNormal)} awake");
            return;
        }
        SetFact("rs_kv1", "Today's crystal", family?.name ?? "None");
        SetFact("rs_kv2", "Mother Lode", IsLode(chamber) ? "This hollow" : RuzizeChambers.GetValueOrDefault(RuzizeLode)?.name ?? "Not dealt yet");
    }

    void SetFact(string name, string key, string value)
    {
        SetText($"{name}_k", key);
        SetText(name, value);
    }

    static string RoomNote(Chamber chamber)
    {
        if (chamber.IsCamp) return "No veins wake in the camp.";
        var feeds = Feeds(FamilyIn(chamber)) is { Length: > 0 } slots ? $"Feeds your {slots}." : "";
        // Without a slot to feed, the text would begin with a space, which TrimStart removes.
        return IsLode(chamber) ? $"{feeds} Today's Mother Lode.".TrimStart() : feeds;
    }

    void PaintTravel()
    {
        // Seconds left; zero or less means ready.
        var wait = TravelReadyAt - Now;
        SetShown("rs_map", InRuzize);
        SetShown("rs_travel", InRuzize);
        SetLive(Need("rs_travel"), CanTravel && !Travelling && wait <= 0);
        // Standing in the chamber goes before the wait. The wait is rounded up, so 0.2 reads
        // "READY IN 1 S" and never 0.
        SetText("rs_travel_t",
            Room is null ? "TRAVEL" : room == Here() ? "YOU ARE HERE" : wait > 0 ? $"READY IN {Math.Ceiling(wait)} S" : "TRAVEL");
        SetText("rs_travel_note", InRuzize
            ? $"{Seconds(TravelCastMs)} s at a Vein Stone, {Seconds(TravelFarCastMs)} s anywhere else. A hit breaks it."
            : "The Vein Stones answer only inside Ruzize.");

        static double Seconds(int ms) => Math.Ceiling(ms / 1000.0);
    }

    bool CanTravel => InRuzize && Room is not null && room != Here();

    void TravelPressed()
    {
        // Tested again at the press, as the player may have walked into the chamber since the last
        // paint.
        if (!CanTravel) return;
        Travel(room);
        Close();
    }
}
