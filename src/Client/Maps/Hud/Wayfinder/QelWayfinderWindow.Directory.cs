/*
 * Runs the list of destinations: its tabs, its search and its rows. A change of tab or of the
 * search text goes through SortAnew, which asks for a fresh order and a repaint; the timed refresh
 * repaints without that request. PaintRows fetches the list, filters it, settles the order and
 * hands it to `rows`, which calls Bind for the elements. Portraits are collected by a routine of
 * their own, which asks for a repaint too.
 */
namespace Qel;

// The list with its tabs and its search.
public sealed partial class QelWayfinderWindow
{
    TabStrip tabs = null!;
    TextField search = null!;
    KeyedList<(string, int, OndaraMarkerKind, Vector3), Destination> rows = null!;

    /// <summary>
    /// While the pointer is over the list, rows keep their places; `sortsAnew` lifts that for one
    /// paint.
    /// </summary>
    bool isPointedAt, sortsAnew;

    /// <summary>
    /// The index is cast straight to Tab, so the buttons given to the TabStrip must stand in the
    /// order of that enum.
    /// </summary>
    Tab CurrentTab => (Tab)tabs.Index;

    void BuildDirectory(Wiring wiring)
    {
        var list = Need<ScrollView>("List");
        QelDragScroll.Enable(list);
        rows = new(list, "maps/wayfinder-row", static row => row.Key, Bind) { SelectedClass = null, Empty = Need("Empty"), Clicked = Pick };
        wiring.On<PointerEnter>(list, _ => isPointedAt = true);
        wiring.On<PointerLeave>(list, _ => isPointedAt = false);
        wiring.On<ValueChange<string>>(search = Need<TextField>("Search"), _ => SortAnew());
        tabs = new(wiring, ShowTab, Need("Tab_Places"), Need("Tab_People"), Need("Tab_Creatures"));

        void ShowTab()
        {
            list.Offset = Vector2.Zero;
            CollectPortraits();
            SortAnew();
        }
    }

    void SortAnew()
    {
        sortsAnew = true;
        PaintSoon();
    }

    void Pick(Destination row, Click click)
    {
        QelUIAudio.Tick();
        Select(row);
    }

    void CollectPortraits()
    {
        // The collection for the tab before is stopped first, so that only the names of the
        // present one are being gathered. Places show a sign in place of a portrait and need none.
        StopRoutines();
        if (CurrentTab == Tab.Places || Engine.Options.Screen == ScreenKind.None) return;
        StartRoutine(portraits.Collect(Destinations.Of(CurrentTab, Me ?? default).Select(static row => row.Name), PaintSoon));
    }

    void PaintRows()
    {
        var all = Destinations.Of(CurrentTab, Me ?? default);
        var filter = search.Value.Trim();
        // Whoever searches may not know under which tab it stands.
        var isElsewhere = filter.Length > 0 && !all.Exists(row => OndaraDirectory.Matches(row.Name, filter));
        // The other tabs are searched only when the present one has no match, so a hit here is not
        // buried among hits from elsewhere.
        if (isElsewhere) all = [.. Enum.GetValues<Tab>().SelectMany(static tab => Destinations.Of(tab, Me ?? default))];
        var shown = all.Where(row => OndaraDirectory.Matches(row.Name, filter));
        // Whoever walks finds the row that he is about to press where he saw it.
        if (isPointedAt && !sortsAnew)
        {
            // The keys are copied out before Show replaces the items, because `shown` is not
            // worked out until Show reads it.
            var places = rows.Items.Select(static row => row.Key).ToList();
            // If A, B, C are on show and the fresh order is D, C, A, the list becomes A, C, D.
            // Rows not seen before go last, in their fresh order, since OrderBy is stable.
            shown = shown.OrderBy(row => places.IndexOf(row.Key) is >= 0 and var place ? place : int.MaxValue);
        }
        sortsAnew = false;
        rows.Show(shown);
        var (category, nothing) = CurrentTab switch
        {
            Tab.Places => ("PLACES   ·   NEAREST FIRST", "No places are charted on this map yet."),
            Tab.People => ("PEOPLE   ·   NEAREST FIRST", "No one is charted on this map yet."),
            _ => ("CREATURES   ·   BY LEVEL", "No creatures are charted on this map yet."),
        };
        Need<Label>("Category").Text = filter.Length == 0 || !isElsewhere ? category : "EVERYTHING ON THIS MAP";
        // The items are counted after Show, so they are the matches: "3 OF 40". When the search
        // has spread to all tabs, the total covers them too.
        Need<Label>("ResultCount").Text = filter.Length == 0 ? $"{all.Count}" : $"{rows.Items.Count} OF {all.Count}";
        Need("Empty").Need<Label>("text").Text = filter.Length == 0 ? nothing : $"Nothing on this map matches “{RichText.Escape(filter)}”.";
    }

    void Bind(Element element, Destination row)
    {
        element.Classes.Set("wf-row--selected", row.IsSameAs(selected));
        // Names are set as plain text; what goes through Text is escaped, so that signs in it are
        // not read as markup.
        element.Need<Label>("name").Plain = QelLocalize.T(row.Name);
        element.Need<Label>("sub").Text = RichText.Escape(row.Sub);
        element.Need<Label>("count").Text = row.Spawns.Count > 1 ? $"×{row.Spawns.Count}" : "";
        element.Need<Label>("distance").Text = Me is { } me ? MapWords.DistanceText(Vector3.Distance(me, row.World)) : "";
        portraits.Show(element.Need("art"), row, "wf-row__art--marker");
    }
}
