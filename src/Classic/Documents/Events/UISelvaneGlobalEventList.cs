/*
 * Keeps a grid of event icons in step with SelvaneGlobalEvents. registerUI builds the keyed list,
 * listens for updates and fills the grid once; each later update runs the same Refresh.
 */
using Qel;

namespace Selvane;

/// <summary>The events that are under way everywhere, an icon for each, beside the map.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneGlobalEventList() : UISelvaneWindowBase("framework/events", isHud: true)
{
    KeyedList<int, GlobalEvent> events = null!;

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        var grid = window.Need("grid");
        // Whatever the layout put in the grid goes first, leaving it to the rows of the list.
        grid.Clear();
        events = new(grid, MakeRow, static worldEvent => worldEvent.id, static (row, shown) =>
            ((UISelvaneGlobalEventEntry)row.UserData!).UpdateDisplay(shown))
        {
            SelectedClass = null,
        };
        Wiring.Event(EVENTS.GLOABL_EVENTS_UPDATE, Refresh);
        Refresh();
        return true;
    }

    /// <summary>
    /// Without an instance the list is given no events.
    /// </summary>
    void Refresh() => events.Show(SelvaneGlobalEvents.Instance?.List ?? []);

    static Element MakeRow() => new UISelvaneGlobalEventEntry(Layout.Need("framework/event").CreateOne()).m_root;
}
