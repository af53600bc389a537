using System.Collections;

namespace Diya;

public enum ListSelection { None, Single }

/// <summary>
/// A long list of which only the rows in sight exist. Rows are made by <see cref="MakeRow"/> and filled again and again by <see
/// cref="BindRow"/> while the list scrolls.
/// </summary>
public partial class ListView : Element
{
    public const string ClassName = "list-view";
    readonly RowPlaces places = new();
    readonly List<ListRow> rows = [], spare = [];
    IList items = Array.Empty<object>();
    float rowHeight = 96;
    bool rowHeightsVary;
    int wanted = -1;

    public ListView()
    {
        Classes.Add(ClassName);
        Focusable = true;
        AddInner(ScrollView);
        ScrollView.VerticalScroller.OnChange(_ => ShowRows());
        ScrollView.Viewport.On<GeometryChange>(_ => ShowRows());
        ScrollView.Content.On<GeometryChange>(_ => BringWanted());
    }

    /// <summary>The part that scrolls.</summary>
    public ScrollView ScrollView { get; } = new();

    /// <summary>The items, a row for each. The list does not notice by itself that something in them changed: call <see cref="Refresh"/>.</summary>
    public IList Items
    {
        get => items;
        set
        {
            items = value;
            Refresh();
        }
    }

    public Func<Element> MakeRow { get; set; } = static () =>
    {
        var text = new Label();
        text.Classes.Add("list-view__text");
        return text;
    };

    /// <summary>Fills a row with the item at a position.</summary>
    public Action<Element, int>? BindRow { get; set; }

    /// <summary>In layout units; when heights vary, the height of rows that were not seen yet.</summary>
    public float RowHeight
    {
        get => rowHeight;
        set
        {
            if (rowHeight == value || value <= 0) return;
            rowHeight = value;
            Rebuild();
        }
    }

    /// <summary>Each row is as high as its content.</summary>
    public bool RowHeightsVary
    {
        get => rowHeightsVary;
        set
        {
            if (rowHeightsVary == value) return;
            rowHeightsVary = value;
            Rebuild();
        }
    }

    /// <summary>Makes all rows anew: for when they are made in another way now.</summary>
    public void Rebuild()
    {
        foreach (var row in rows) row.RemoveFromParent();
        foreach (var row in spare) row.RemoveFromParent();
        rows.Clear();
        spare.Clear();
        places.Reset(0, rowHeight, rowHeightsVary);
        Refresh();
    }

    /// <summary>
    /// Fills the rows in sight anew, each in its place, so that it costs no press: for when items came, went or changed.
    /// </summary>
    public void Refresh()
    {
        places.Reset(items.Count, rowHeight, rowHeightsVary);
        ScrollView.Content.Style.Height = places.Whole;
        if (selectedIndex >= items.Count) SelectSilently(-1);
        foreach (var row in rows) row.IsStale = true;
        ShowRows();
    }

    /// <summary>Scrolls as little as it takes to show a row; -1 is the last one.</summary>
    public void ScrollTo(int index)
    {
        wanted = index < 0 ? items.Count - 1 : Math.Min(index, items.Count - 1);
        BringWanted();
        // Rows that just came get their place in this frame's layout, and it may show that they are higher than expected.
        Schedule.Once(() =>
        {
            BringWanted();
            wanted = -1;
        }, 1);
    }

    void BringWanted()
    {
        if (wanted < 0 || wanted >= places.Count) return;
        float seen = ScrollView.Viewport.Place.Height, top = places.Top(wanted), end = top + places.Height(wanted), offset = ScrollView.Offset.Y;
        if (top < offset) ScrollView.Offset = new(0, top);
        else if (end > offset + seen) ScrollView.Offset = new(0, end - seen);
    }

    /// <summary>Gives every place in sight a row, and takes the rows for it that went out of sight.</summary>
    void ShowRows()
    {
        float from = ScrollView.Offset.Y, seen = ScrollView.Viewport.Place.Height;
        int first = 0, end = 0;
        if (seen > 0 && places.Count > 0) (first, end) = (places.At(from), places.At(from + seen) + 1);

        for (var i = rows.Count - 1; i >= 0; i--)
        {
            if (rows[i].Index >= first && rows[i].Index < end) continue;
            spare.Add(rows[i]);
            rows.RemoveAt(i);
        }
        var hasMoved = false;
        for (var index = first; index < end; index++)
        {
            var row = Find(index);
            if (row is null)
            {
                row = TakeRow();
                rows.Add(row);
                row.Index = index;
                row.IsStale = true;
                // The layout tells only of changes, and this row may stay as high as it was for another item.
                hasMoved |= row.Place.Height > 0 && places.Set(index, row.Place.Height);
            }
            if (row.IsStale) Bind(row);
            row.IsStale = false;
            row.Style.Translate = new Vector2(0, places.Top(index));
        }
        foreach (var row in spare) row.Style.Display = Display.None;
        if (hasMoved) FollowPlaces();
    }

    void FollowPlaces()
    {
        ScrollView.Content.Style.Height = places.Whole;
        ShowRows();
    }

    ListRow? Find(int index)
    {
        foreach (var row in rows)
            if (row.Index == index) return row;
        return null;
    }

    ListRow TakeRow()
    {
        ListRow row;
        if (spare.Count > 0)
        {
            row = spare[^1];
            spare.RemoveAt(spare.Count - 1);
        }
        else
        {
            row = new ListRow(this, MakeRow());
            Furnish(row);
            ScrollView.Add(row);
        }
        row.Style.Display = null;
        row.Style.Height = rowHeightsVary ? null : rowHeight;
        return row;
    }

    /// <summary>Adds what every row of this kind of list has besides what its owner makes.</summary>
    private protected virtual void Furnish(ListRow row) { }

    private protected virtual void Bind(ListRow row)
    {
        row.Classes.Set("list-view__row--on", row.Index == selectedIndex);
        if (BindRow is not null) BindRow(row.Made, row.Index);
        else if (row.Made is TextElement text) text.Text = items[row.Index]?.ToString() ?? "";
    }

    /// <summary>The layout found out how high a row is.</summary>
    internal void Measured(ListRow row, float height)
    {
        if (row.Index < 0 || row.Index >= places.Count || height <= 0 || !places.Set(row.Index, height)) return;
        FollowPlaces();
    }
}
