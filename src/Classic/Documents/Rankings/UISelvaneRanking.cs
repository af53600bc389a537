/*
 * Shows the kinds of ranking in a menu and the places of the chosen kind in a list. Opening the
 * window asks the server for the kinds; their reply fills the menu and chooses the first, which in
 * turn asks for its places. A second reply then fills the list. A click in the menu enters the
 * same path at Choose.
 */
using Qel;

namespace Selvane;

/// <summary>The rankings that the server keeps, and the places of the chosen one.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneRanking() : UISelvaneWindowBase("framework/rankings")
{
    const float KindHeight = 76, PlaceHeight = 72;

    TreeView menuGrid = null!;
    ListView list = null!;

    public override string MenuBarButton => "toolbar-rankings";

    public override void Show()
    {
        base.Show();
        Rankings.RequestList();
    }

    public void SelectRanking(int id) => Rankings.Request(id);

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        menuGrid = window.Need<TreeView>("menu");
        menuGrid.RowHeight = KindHeight;
        menuGrid.MakeRow = static () => new Label { Classes = { "fb-kind" }, IgnoresPointer = true };
        // The rows are plain labels, bound by position to the kind that the tree item carries.
        menuGrid.BindRow = (row, index) => ((Label)row).Text = ((RankingMenuTreeEntry)menuGrid.ItemAt(index).Data!).name;
        Action<IReadOnlyList<object>> chosen = TreeMenuSelected;
        menuGrid.SelectionChanged += chosen;
        Wiring.AtEnd(() => menuGrid.SelectionChanged -= chosen);

        list = window.Need<ListView>("list-grid");
        list.Selection = ListSelection.None;
        list.RowHeight = PlaceHeight;
        list.MakeRow = static () => new UISelvaneRankingListEntry(Layout.Need("framework/ranking-row").CreateOne()).Root;
        list.BindRow = (row, index) => ((UISelvaneRankingListEntry)row.UserData!).UpdateInfo((RankingListEntry)list.Items[index]!);

        Wiring.Reply("sv.RANKING_LIST", handleRankingListUpdate);
        Wiring.Reply("sv.RANKING_UPDATE", handleRankingUpdate);
        // Asks for the kinds through the same request as Show, so both are answered by
        // handleRankingListUpdate.
        Wiring.Arrived(Rankings.RequestList);
        return true;
    }

    /// <summary>Starts with the first of them.</summary>
    void handleRankingListUpdate(ReplyReader reply)
    {
        var kinds = Rankings.Kinds(reply);
        // The item's id is its position in the reply and not the ranking's own id, which is sent
        // to the server from kind.id.
        menuGrid.Roots = [.. kinds.Select(static (kind, place) => new TreeItem(place, kind))];
        // Selected without notice, since Choose is called directly below and the event would ask
        // for the same places twice. With no kinds, -1 selects nothing.
        menuGrid.SelectSilently(kinds.Length > 0 ? 0 : -1);
        if (kinds.Length > 0) Choose(kinds[0]);
        // What was shown belongs to a ranking that has gone.
        else ShowPlaces([]);
    }

    void handleRankingUpdate(ReplyReader reply) => ShowPlaces(Rankings.Places(reply));

    void TreeMenuSelected(IReadOnlyList<object> chosen)
    {
        // An empty selection does not match and changes nothing.
        if (chosen is [TreeItem { Data: RankingMenuTreeEntry kind }, ..]) Choose(kind);
    }

    void Choose(RankingMenuTreeEntry kind)
    {
        Need<Label>("about").Text = kind.desc;
        // A closed window sets the description but asks for no places; Show requests the kinds
        // again, and their reply comes back here.
        if (IsVisible) SelectRanking(kind.id);
    }

    void ShowPlaces(RankingListEntry[] places)
    {
        list.Items = places;
        Need("nobody").Displayed = places.Length == 0;
    }
}
