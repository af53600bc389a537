/*
 * Asks the server for the rankings and for the places in one of them, and shows each reply in its
 * own grid. Opening the window or the end of a scene load requests the list, whose reply fills the
 * menu and selects its first entry. SelectRanking asks for a ranking by id, and ShowPlaces handles
 * the update that carries places.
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
    public IEnumerable<CanvasRankingMenuSlot> Menus => menus.Where(static menu => menu.Object.Active);

    public static void SelectRanking(int id) => NetworkAPI.SendRequest("sv.GET_RANKING", new() { ["id"] = id });

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply("sv.RANKING_LIST", ShowMenu);
        wiring.Reply("sv.RANKING_UPDATE", ShowPlaces);
        wiring.Event(EVENTS.LOADING_SCENE_END, RequestList);
    }

    protected override void Shown() => RequestList();

    static void RequestList() => NetworkAPI.SendRequest("sv.GET_RANKING_LIST", []);

    void ShowMenu(ReplyReader reply)
    {
        int[] rows = [.. reply.Rows("num")];
        menus.Fit(menuGrid, menuPrefab, rows.Length);
        // The row number is both the index into menus and the ending of the keys: row 0 reads id0,
        // name0 and desc0. Rows must therefore stay below the count given to Fit.
        foreach (var row in rows)
            menus[row].UpdateInfo(reply.Int($"id{row}", -1), Translations.Say(reply.Text($"name{row}")), Translations.Say(reply.Text($"desc{row}")));
        if (rows.Length > 0) menus[0].Select();
        // What was shown belongs to a ranking that has gone.
        else slots.Fit(grid, slotPrefab, 0);
    }

    void ShowPlaces(ReplyReader reply)
    {
        int[] rows = [.. reply.Rows("num")];
        slots.Fit(grid, slotPrefab, rows.Length);
        // A row without a position takes its number plus one, so row 0 is shown as place 1.
        foreach (var row in rows)
            slots[row].UpdateInfo(reply.Int($"pos{row}", row + 1), reply.Text($"name{row}"), reply.Long($"value{row}"), reply.Text($"color{row}"));
        // The id in the reply decides which entry is marked, not the last click, so the mark
        // agrees with the places shown.
        foreach (var menu in menus) menu.checkSelected(reply.Int("id", -1));
    }
}
