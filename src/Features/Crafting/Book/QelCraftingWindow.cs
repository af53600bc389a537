using Selvane;
using static Qel.QelCraftBench;

namespace Qel;

/// <summary>
/// The book of recipes: what can be made now, and what is missing for the rest. It shows direct crafting while the server has that on,
/// and otherwise the recipes of the definitions, which only a game master may try.
/// </summary>
[StandsIn(Setups.Game)]
public sealed partial class QelCraftingWindow()
    : FormWindow<QelCraftingWindow>("crafting/Qel_Crafting", order: 33645, suppressor: "crafting", hold: "Qel.Crafting"), ICraftingDoor
{
    const int GmGate = 3, NoRecipe = -1;
    const string ShowcaseRecipe = "Rodo Chid", Ground = "forge";

    static readonly SelvaneSource live = new();

    Bench bench;
    int selId = NoRecipe, qty = 1;
    string search = "";
    bool onlyReady;
    RecipeBook? book;
    ISource? lastSrc;

    public static bool GmTestingLock { get; set; } = true;
    public static bool GmLifted { get; set; }

    public static QelCraftDirect? Direct => QelCraftDirect.Live;
    public static ISource Src => Direct ?? (ISource)live;
    public static bool Locked => GmTestingLock && !GmLifted && Direct is null;

    protected override string OffClass => "cw__b--off";
    protected override bool MayOpen => Src.WorldReady;

    RecipeBook Book => book is not null && book.Source == Src ? book : book = BuildShelves();
    RecipeBook.Entry? Selected => Book[selId];

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.CRAFTING_START, Open);
        wiring.Events(["CRAFTING_RECIPE_UPDATE", EVENTS.INVENTORY_UPDATE], Reshelve);
        ListenForAnswers(wiring);
        ListenForPasses(wiring);
    }

    protected override void Build(Wiring wiring)
    {
        base.Build(wiring);
        QuestionCard = new(wiring, Piece("cw_ask"));
        BuildPages(wiring);
        BuildDetail(wiring);
        BuildFoot(wiring);
        wiring.Tap(Piece("cw_gmlift"), () =>
        {
            GmLifted = !GmLifted;
            PaintSoon();
        });
    }

    protected override void Opened(Wiring wiring)
    {
        qty = 1;
        onlyReady = false;
        book = null;
        ClearSearch();
        StopWaiting();
        Receipt("Nothing sent yet.");
        QelCraftHub.Source?.Ask();
        QelStarterPacks.AskCraftScope();
        QelWindowGround.Paint(Piece("cw_paint"), Ground);
        if (Locked) Showcase();
        wiring.Every(Root, 100, Watch);
    }

    protected override void Closed()
    {
        QelOverlay.Cancel(askingForPass);
        PaintStage(0);
        book = null;
    }

    protected override bool CloseLayer()
    {
        if (!QelTooltip.Visible) return false;
        QelTooltip.HideForOtherStack();
        return true;
    }

    protected override void Paint()
    {
        Mark("cw_body", "cw__body--gm", Locked);
        Show("cw_gmlift", QelWindowSystem.PlayerAdminLevel() >= GmGate && GmTestingLock && Direct is null);
        Set("cw_gmlift_t", QelAltarVeil.LiftWords(GmLifted));
        PaintHead();
        PaintBenches();
        PaintBook();
        PaintDetail();
    }

    void Reshelve()
    {
        book = null;
        PaintSoon();
    }

    RecipeBook BuildShelves()
    {
        var fresh = new RecipeBook(Src);
        if (fresh.Source != lastSrc)
        {
            lastSrc = fresh.Source;
            selId = NoRecipe;
            qty = 1;
        }
        if (fresh.Shelves[(int)bench].Total == 0) bench = Array.Find(fresh.Shelves, shelf => shelf.Total > 0)?.bench ?? bench;
        return fresh;
    }

    /// <summary>While nothing can be made, the window at least opens on something worth seeing.</summary>
    void Showcase()
    {
        var piece = Book.All.FirstOrDefault(entry => entry.Recipe.recipeName.Trim().Equals(ShowcaseRecipe, StringComparison.OrdinalIgnoreCase))
            ?? Book.All.FirstOrDefault(entry => QelItemStage.CatalogPath(RecipeBook.ResultOf(entry.Recipe)) is not null);
        if (piece is not null) (bench, selId) = (piece.Bench, piece.Id);
    }

    void Watch()
    {
        WatchAnswer();
        if (!Src.WorldReady) Close();
    }
}
