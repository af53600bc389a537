/*
 * Joins the panes of the crafting window and decides which source of recipes they read. The panes
 * share one Bookmark, which holds the bench, the search, the filter and the selection. Input
 * changes the bookmark and asks for a repaint, while a change of bags or recipes goes through
 * Reshelve first. Paint then fills the head, the benches and the list, and the chosen recipe last.
 * Listen has to run before Build, which hands the request made there to the batch and pass panes.
 */
using Selvane;

namespace Qel;

/// <summary>
/// The book of recipes: what can be made now, and what is missing for the rest. It shows direct crafting while the server has that on,
/// and otherwise the recipes of the definitions, which only a game master may try.
/// </summary>
[StandsIn(Setups.Game)]
public sealed partial class QelCraftingWindow()
    : FormWindow<QelCraftingWindow>("crafting/Qel_Crafting", order: 33645, suppressor: "crafting", hold: "Qel.Crafting"), ICraftingDoor
{
    const int GmGate = 3;
    const string Ground = "forge";

    /// <summary>Stands between the facts of one line.</summary>
    internal const string Dot = "   ·   ";
    /// <summary>The class of a button that is off.</summary>
    internal const string OffLook = "cw__b--off";

    static readonly SelvaneSource live = new();

    readonly Bookmark place = new();
    CraftRequest request = null!;
    BenchRail benches = null!;
    RecipeList recipes = null!;
    RecipePage page = null!;
    ResultStage stage = null!;
    BatchPane batch = null!;
    CraftPass pass = null!;

    public static bool GmTestingLock { get; set; } = true;
    public static bool GmLifted { get; set; }

    public static QelCraftDirect? Direct => QelCraftDirect.Live;
    /// <summary>
    /// Looked up at each use, so all readers change over together when direct crafting comes or
    /// goes.
    /// </summary>
    public static ISource Src => Direct ?? (ISource)live;
    /// <summary>
    /// Holds only if all three agree: with the testing lock on and no direct crafting, the window
    /// is locked until GmLifted is set. Live direct crafting unlocks it whatever the two flags say.
    /// </summary>
    public static bool Locked => GmTestingLock && !GmLifted && Direct is null;

    protected override bool MayOpen => Src.WorldReady;

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.CRAFTING_START, Open);
        wiring.Events(["CRAFTING_RECIPE_UPDATE", EVENTS.INVENTORY_UPDATE], Reshelve);
        QelCraftDirect.Changed += Reshelve;
        wiring.AtEnd(() => QelCraftDirect.Changed -= Reshelve);
        request = new(wiring, PaintSoon, Reshelve);
        // A craft may be reported while the window is closed, and then there is nothing to strike.
        request.Made += () =>
        {
            if (IsOpen) stage.Strike();
        };
    }

    protected override void Build(Wiring wiring)
    {
        base.Build(wiring);
        QuestionCard = new(wiring, Piece("cw_ask"));
        recipes = new(wiring, Piece("cw_body"), place, PaintSoon);
        // Takes a method of recipes, so the list must be made before the benches.
        benches = new(Piece("cw_benches"), place, recipes.TurnTo);
        page = new(Piece("cw_detailin"));
        stage = new(wiring, Piece("cw_stage"), Object);
        batch = new(wiring, Piece("cw_foot"), place, request, PaintSoon, question => question.Put(this));
        pass = new(wiring, Piece("cw_foot"), place, request, PaintSoon);
        wiring.On<PointerDown>(Root, _ => QelTooltip.Hide(), Way.Down);
        wiring.Tap(Piece("cw_gmlift"), () =>
        {
            GmLifted = !GmLifted;
            PaintSoon();
        });
    }

    protected override void Opened(Wiring wiring)
    {
        place.Open();
        recipes.ClearSearch();
        request.Open();
        stage.Open(wiring);
        QelCraftHub.Source?.Ask();
        QelStarterPacks.AskCraftScope();
        QelWindowGround.PaintBehind(Piece("cw_paint"), Ground);
        if (Locked) place.Showcase();
        wiring.Every(Root, 100, Watch);
    }

    protected override void Closed()
    {
        pass.WithdrawQuestion();
        stage.Clear();
        place.Reshelve();
    }

    /// <summary>
    /// True only when a tooltip was there to hide, so one call takes away the tooltip and leaves
    /// the window to a later one.
    /// </summary>
    protected override bool CloseLayer()
    {
        if (!QelTooltip.Visible) return false;
        QelTooltip.HideForOtherStack();
        return true;
    }

    protected override void Paint()
    {
        Mark("cw_body", "cw__body--gm", Locked);
        // Shown only where lifting would matter. GmLifted is left out of the test, so the button
        // stays after a lift and can set the lock again.
        Show("cw_gmlift", QelWindowSystem.PlayerAdminLevel() >= GmGate && GmTestingLock && Direct is null);
        Set("cw_gmlift_t", QelAltarVeil.LiftWords(GmLifted));
        PaintHead();
        benches.Paint();
        recipes.Paint();
        PaintChosen();
        request.Paint(Piece("cw_receipt"));
    }

    void PaintHead()
    {
        Set("cw_tallyv", N(place.Book.ReadyTotal));
        Show("cw_purse", Direct is not null);
        Set("cw_verida", N(Direct?.Verida ?? 0));
        Set("cw_sub", place.IsSearching
            ? $"EVERY BENCH{Dot}SEARCHING BY NAME AND BY MATERIAL"
            : place.Book.BenchName(place.bench) + Dot + place.Book.BenchBlurb(place.bench).ToUpperInvariant());
    }

    void PaintChosen()
    {
        var entry = place.Selected;
        Show("cw_detailin", entry is not null);
        Show("cw_foot", entry is not null);
        // Painted even without a selection: 0 takes the last model off the stage before the early
        // return.
        stage.Paint(entry is null ? 0 : RecipeBook.ResultOf(entry.Recipe));
        if (entry is null) return;
        page.Paint(place.Book, entry);
        batch.Paint(entry);
        pass.Paint(entry);
    }

    void Reshelve()
    {
        // The bookmark goes first, so that the paint does not show the old counts.
        place.Reshelve();
        PaintSoon();
    }

    void Watch()
    {
        request.WatchAnswer();
        if (!Src.WorldReady) Close();
    }
}
