/*
 * Keeps one selected position for the list and lets code, clicks and keys change it. Clicks arrive
 * through Pick and keys through Respond; both assign SelectedIndex, which has SelectSilently store
 * and mark the position, then raises SelectionChanged if it differs. ListSelection.None turns away
 * clicks and keys, while code can still select.
 */
namespace Diya;

public partial class ListView
{
    int selectedIndex = -1;

    public ListSelection Selection { get; set; } = ListSelection.Single;

    /// <summary>The position of the selected item; -1 for none.</summary>
    public int SelectedIndex
    {
        get => selectedIndex;
        set
        {
            var before = selectedIndex;
            SelectSilently(value);
            if (selectedIndex != before) SelectionChanged?.Invoke(SelectedItems);
        }
    }

    /// <summary>
    /// The upper bound matters when the owner shortens the list before calling Refresh.
    /// </summary>
    public object? SelectedItem => selectedIndex >= 0 && selectedIndex < items.Count ? items[selectedIndex] : null;
    IReadOnlyList<object> SelectedItems => SelectedItem is { } item ? [item] : [];

    /// <summary>Called with the selected items, when others are selected than before.</summary>
    public event Action<IReadOnlyList<object>>? SelectionChanged;

    /// <summary>Called with the selected items, when the player clicks twice or presses Return.</summary>
    public event Action<IReadOnlyList<object>>? ItemsChosen;

    /// <summary>Selects without telling anyone.</summary>
    public void SelectSilently(int index)
    {
        // A position outside the items becomes -1. Only rows in use are marked here; others get
        // their mark in Bind.
        selectedIndex = index >= 0 && index < items.Count ? index : -1;
        foreach (var row in rows) row.Classes.Set("list-view__row--on", row.Index >= 0 && row.Index == selectedIndex);
    }

    internal void Pick(ListRow row, Click click)
    {
        if (Selection == ListSelection.None || row.Index < 0) return;
        SelectedIndex = row.Index;
        if (click.Clicks == 2) ItemsChosen?.Invoke(SelectedItems);
    }

    protected internal override void Respond(UiEvent happened)
    {
        if (Selection == ListSelection.None || happened is not KeyDown key || happened.Target != this || items.Count == 0) return;
        // A page is one row less than fits, so one stays in sight: 960 high with rows of 96 gives
        // 9. It is at least 1.
        var page = Math.Max(1, (int)(ScrollView.Viewport.Place.Height / rowHeight) - 1);
        int? next = key.Key switch
        {
            Key.UpArrow => selectedIndex - 1,
            Key.DownArrow => selectedIndex + 1,
            Key.PageUp => selectedIndex - page,
            Key.PageDown => selectedIndex + page,
            Key.Home => 0,
            Key.End => items.Count - 1,
            _ => null,
        };
        if (next is { } index)
        {
            // With nothing selected, Up gives -2 and Down 0; both end at the first item.
            SelectedIndex = Math.Clamp(index, 0, items.Count - 1);
            ScrollTo(selectedIndex);
        }
        else if (key.Key is Key.Return or Key.KeypadEnter && selectedIndex >= 0)
        {
            ItemsChosen?.Invoke(SelectedItems);
        }
        else
        {
            return;
        }
        happened.Prevent();
    }
}
