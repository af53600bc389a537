namespace Diya;

/// <summary>A list whose items can open to show others below them. The rows' positions count what is in sight.</summary>
public class TreeView : ListView
{
    readonly HashSet<int> open = [];
    readonly List<(TreeItem Item, int Depth)> seen = [];
    IReadOnlyList<TreeItem> roots = [];

    public TreeView() => Classes.Add("tree-view");

    public IReadOnlyList<TreeItem> Roots
    {
        get => roots;
        set
        {
            roots = value;
            ShowTree();
        }
    }

    /// <summary>How far each step inwards is, in layout units.</summary>
    public float Indent { get; set; } = 40;

    public TreeItem ItemAt(int index) => seen[index].Item;

    public bool IsOpen(int id) => open.Contains(id);

    public void Open(int id)
    {
        if (open.Add(id)) ShowTree();
    }

    /// <summary>Closes an item; with <paramref name="all"/> also everything below it, so that it opens afresh.</summary>
    public void Close(int id, bool all = false)
    {
        var closed = open.Remove(id);
        if (all && Find(roots, id) is { } item) CloseBelow(item);
        if (closed) ShowTree();
    }

    void CloseBelow(TreeItem item)
    {
        foreach (var child in item.Children)
        {
            open.Remove(child.Id);
            CloseBelow(child);
        }
    }

    static TreeItem? Find(IReadOnlyList<TreeItem> items, int id)
    {
        foreach (var item in items)
            if ((item.Id == id ? item : Find(item.Children, id)) is { } found) return found;
        return null;
    }

    void ShowTree()
    {
        var selected = SelectedItem as TreeItem;
        seen.Clear();
        Collect(roots, 0);
        Items = seen.ConvertAll(entry => entry.Item);
        // What was selected stays so, unless it is hidden now.
        SelectSilently(seen.FindIndex(entry => entry.Item == selected));
    }

    void Collect(IReadOnlyList<TreeItem> items, int depth)
    {
        foreach (var item in items)
        {
            seen.Add((item, depth));
            if (open.Contains(item.Id)) Collect(item.Children, depth + 1);
        }
    }

    private protected override void Furnish(ListRow row)
    {
        var arrow = new Element();
        arrow.Classes.Add("tree-view__arrow");
        arrow.On<Click>(click =>
        {
            Toggle(ItemAt(row.Index).Id);
            // Opening a branch does not select it.
            click.Stop();
        });
        row.Insert(0, arrow);
    }

    void Toggle(int id)
    {
        if (IsOpen(id)) Close(id);
        else Open(id);
    }

    private protected override void Bind(ListRow row)
    {
        var (item, depth) = seen[row.Index];
        row.Style.PaddingLeft = depth * Indent;
        row.Classes.Set("tree-view__row--parent", item.Children.Count > 0);
        row.Classes.Set("tree-view__row--open", IsOpen(item.Id));
        base.Bind(row);
    }

    protected internal override void Respond(UiEvent happened)
    {
        if (happened is KeyDown { Key: Key.RightArrow or Key.LeftArrow } key && happened.Target == this && SelectedItem is TreeItem item)
        {
            if (key.Key == Key.RightArrow) Open(item.Id);
            else Close(item.Id);
            happened.Prevent();
            return;
        }
        base.Respond(happened);
    }
}
