/*
 * Lists the server's rankings as a menu beside the places of one of them. Opening the window asks
 * for the list; ShowMenu fills the menu and selects its first entry, and that request is answered
 * by ShowPlaces.
 */
namespace Selvane;

/// <summary>The rankings that the server keeps, and the places of the chosen one.</summary>
public sealed class CanvasRanking : CanvasWindowBase
{
    public SceneObject grid = null!, menuGrid = null!;
    public CanvasRankingSlot slotPrefab = null!;
    public CanvasRankingMenuSlot menuPrefab = null!;

    readonly List<CanvasRankingSlot> slots = [];
    readonly List<CanvasRankingMenuSlot> menus = [];

    public IEnumerable<CanvasRankingSlot> Slots => slots.Where(static slot => slot.Object.Active);

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply("sv.RANKING_LIST", ShowMenu);
        wiring.Reply("sv.RANKING_UPDATE", ShowPlaces);
        wiring.Arrived(Rankings.RequestList);
    }

    protected override void Shown() => Rankings.RequestList();

    void ShowMenu(ReplyReader reply)
    {
        var kinds = Rankings.Kinds(reply);
        // Fitted to the number of kinds first, so that Zip pairs each kind with a slot of its own.
        menus.Fit(menuGrid, menuPrefab, kinds.Length);
        foreach (var (menu, kind) in menus.Zip(kinds)) menu.UpdateInfo(kind);
        // What was shown belongs to a ranking that has gone.
        if (kinds.Length == 0) slots.Fit(grid, slotPrefab, 0);
        else if (IsOpen) menus[0].Select();
    }

    void ShowPlaces(ReplyReader reply)
    {
        var places = Rankings.Places(reply);
        slots.Fit(grid, slotPrefab, places.Length);
        foreach (var (slot, place) in slots.Zip(places)) slot.UpdateInfo(place);
        // Marked from the reply and not from the click, so the highlight follows the ranking whose
        // places are on view.
        foreach (var menu in menus) menu.checkSelected(reply.Int("id", -1));
    }
}
