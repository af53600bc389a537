/*
 * Lists the player's stance with the factions and keeps it current while the window is open. Show
 * watches the player's faction properties and Hide stops that. UpdateData reads the stances afresh
 * and hands them to the list, which binds them to rows made by UISelvaneFactionStancesListEntry.
 */
using Qel;

namespace Selvane;

/// <summary>How the player stands with every faction.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneFactionStances() : UISelvaneWindowBase("framework/factions")
{
    const float RowHeight = 150;

    readonly Wiring watching = new();
    ListView list = null!;

    public override string MenuBarButton => "toolbar-factions";

    /// <summary>The player may have met another faction since the last time.</summary>
    public override void Show()
    {
        base.Show();
        // A second Show without a Hide between them would otherwise leave two subscriptions.
        watching.Dispose();
        if (QelSafeClient.Player is not { } player)
        {
            Hide();
            return;
        }
        watching.Properties(player, FactionStance.PropertiesOf(player), UpdateData);
        UpdateData();
    }

    public override void Hide()
    {
        base.Hide();
        watching.Dispose();
    }

    public override void UpdateData()
    {
        var stances = FactionStance.AllOf(QelSafeClient.Player);
        list.Items = stances;
        Need("nobody").Displayed = stances.Length == 0;
    }

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        list = window.Need<ListView>("faction-list");
        list.Selection = ListSelection.None;
        list.RowHeight = RowHeight;
        list.MakeRow = static () => new UISelvaneFactionStancesListEntry(Layout.Need("framework/faction-row").CreateOne()).uiRoot;
        list.BindRow = (row, index) => ((UISelvaneFactionStancesListEntry)row.UserData!).UpdateDisplay((FactionStance)list.Items[index]!);
        // Ends the watch on the player together with the window's own wiring, even if Hide was not
        // called.
        Wiring.AtEnd(watching.Dispose);
        return true;
    }
}
