/*
 * Wraps one row of the arena list: the constructor finds its labels and wires the hover look, and
 * UpdateDisplay fills it from an entry. The same row can be filled again for another arena, so
 * each call sets or clears every mark that depends on the entry.
 */
using Qel;

namespace Selvane;

/// <summary>An arena in the list, in which stands out what keeps the player from it.</summary>
public sealed class UISelvaneArenaListEntry
{
    const string Failed = "arena-entry-require-failed";

    readonly Label arenaTitleText, arenaLevelText, arenaTimeText;
    readonly Element queue;

    public UISelvaneArenaListEntry(Element root)
    {
        Root = root;
        // Lets the list, which holds only the element, find its way back to this object when it
        // binds the row.
        root.UserData = this;
        queue = root.Need("queue");
        arenaTitleText = root.Need<Label>("name");
        arenaLevelText = root.Need<Label>("level");
        arenaTimeText = root.Need<Label>("time");
        root.On<PointerEnter>(_ => root.Classes.Add("arena-entry-hover"));
        root.On<PointerLeave>(_ => root.Classes.Remove("arena-entry-hover"));
    }

    public Element Root { get; }

    public void UpdateDisplay(ArenaEntry entry, bool isSelected)
    {
        Root.Classes.Set("arena-entry-selected", isSelected);
        queue.Style.Visibility = entry.ArenaQueued ? Visibility.Visible : Visibility.Hidden;
        arenaTitleText.Plain = entry.Called;
        arenaLevelText.Text = entry.Levels;
        arenaTimeText.Text = entry.AlwaysOpen ? "" : entry.Hours;
        var isOpen = entry.IsOpenNow(withEnds: true);
        var isAdmitted = entry.AdmitsPlayer;
        // The name is marked for either hindrance, the other two for their own. An open arena that
        // does not admit the player marks name and level and leaves the time plain.
        arenaTitleText.Classes.Set(Failed, !isOpen || !isAdmitted);
        arenaLevelText.Classes.Set(Failed, !isAdmitted);
        arenaTimeText.Classes.Set(Failed, !isOpen);
    }
}
