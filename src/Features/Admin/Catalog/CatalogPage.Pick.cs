/*
 * Shows the picked entry beside the ids sent before, and sends the pick to the server. The list's
 * selection sets `selected` too, and PaintPick then repaints both the details and the recent
 * buttons, so that the highlight follows. SendCatalog hands the id to RecentPicks, and PickRecent
 * turns a remembered id back into the pick.
 */
using static System.FormattableString;

namespace Qel;

// The entry that is picked, sending it, and those that were sent before.
sealed partial class CatalogPage
{
    readonly KeyedList<int, CatalogEntry> recents;

    void PaintPick()
    {
        PaintSelected();
        PaintRecent();
    }

    void PaintSelected()
    {
        Need<Element>("adm_sel").Classes.Set("sel--on", selected is not null);
        Need<Element>("adm_sel_ic").Style.BackgroundImage = catalog.IconFor(selected);
        Need<Label>("adm_sel_n").Plain = selected?.Name ?? "nothing picked";
        Need<Label>("adm_sel_m").Plain = selected?.Meta ?? "";
        Need<Label>("adm_sel_id").Plain = selected is null ? "" : $"#{selected.IdText}";
        Need<Label>("adm_stack").Text = selected is { Stack: >= 1 } ? Invariant($"stacks to {selected.Stack}") : "";
        Need<Button>("adm_get").Classes.Set("b--off", selected is null);
        Need<Label>("adm_get_t").Text = selected is null ? "PICK ONE" : catalog.Kind.Verb;
    }

    void SendCatalog()
    {
        if (selected is null)
        {
            Console.Foot("Pick an entry first.");
            return;
        }
        // A count below 1 is raised to 1, so -3 sends 1; 1 is also the fallback given to ParseInt.
        var count = Math.Max(1, ParseInt(countF, 1));
        // The id is remembered only if Command returns true, so a command that was not taken
        // leaves the recent ids as they were.
        if (!Console.Command(Invariant($"{catalog.Kind.Command} {selected.Id} {count}"))) return;
        RecentPicks.PushRecent(catalog.Kind, selected.Id);
        PaintRecent();
    }

    void PaintRecent()
    {
        var ids = RecentPicks.ReadRecent(catalog.Kind);
        Need<Label>("adm_recent_cap").Text = ids.Count > 0 ? "RECENT" : "RECENT  -  none yet";
        recents.Show(ids.Select(id => catalog.FindEntry(id) ?? CatalogEntry.Gone(id)));
    }

    void BindRecent(Element button, CatalogEntry entry)
    {
        button.Classes.Set("rc--on", entry.Id == selected?.Id);
        button.Need("ic").Style.BackgroundImage = catalog.IconFor(entry);
        button.Need<Label>("n").Plain = entry.IsGone ? "(gone)" : entry.Name;
        button.Need<Label>("id").Plain = $"#{entry.IdText}";
    }

    void PickRecent(CatalogEntry entry)
    {
        // The entry may be Gone or hidden by the search. MarkSelected then selects -1 and the list
        // does not scroll, but the pick stands.
        selected = entry;
        MarkSelected();
        if (list.SelectedIndex >= 0) list.ScrollTo(list.SelectedIndex);
        PaintPick();
    }
}
