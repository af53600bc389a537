namespace Qel;

/// <summary>
/// A list that keeps one element for each key and binds it again, so that new data costs no press, hover or scroll place.
/// Clicks give the item as it is now; the selection goes by key, and gone means none. For thousands of rows take a <see cref="ListView"/>.
/// </summary>
/// <param name="host">Holds the rows and nothing else.</param>
/// <param name="bind">Shows an item in a row that may have shown an older state of it: set all that can differ.</param>
public sealed class KeyedList<TKey, T>(Element host, Func<Element> makeRow, Func<T, TKey> keyOf, Action<Element, T> bind)
    where TKey : notnull where T : class
{
    const float ArrangeAfterMs = 100;

    sealed class Row(Element element, T item)
    {
        public readonly Element Element = element;
        public T Item = item;
    }

    readonly Dictionary<TKey, Row> rows = [];
    readonly Dictionary<string, Action<T>> verbs = [];
    readonly List<T> items = [];
    Row? selected;
    ScheduledJob? arranging;

    /// <summary>With rows made from a layout, such as "kit/row".</summary>
    public KeyedList(Element host, string layout, Func<T, TKey> keyOf, Action<Element, T> bind)
        : this(host, () => Layout.Need(layout).CreateOne(), keyOf, bind) { }

    /// <summary>The class of the selected row; null for a list in which a click selects nothing.</summary>
    public string? SelectedClass { get; init; } = "qel-row--selected";

    /// <summary>Shown while there are no rows.</summary>
    public Element? Empty { get; init; }

    /// <summary>A row was clicked, and is selected by now. The click tells a double one.</summary>
    public Action<T, Click>? Clicked { get; init; }

    /// <summary>The player has selected another row.</summary>
    public Action? Picked { get; init; }

    /// <summary>The items in the order in which they are shown.</summary>
    public IReadOnlyList<T> Items => items;
    public T? Selected => selected?.Item;

    public Element? RowOf(TKey key) => rows.GetValueOrDefault(key)?.Element;

    /// <summary>Gives the button of this name in every row its action. Pressing it selects nothing.</summary>
    public void OnButton(string name, Action<T> act) => verbs[name] = act;

    /// <summary>A key that is not in the list selects none.</summary>
    public void Select(TKey key) => Select(rows.GetValueOrDefault(key));

    /// <summary>Shows these items. Of two with one key the first counts.</summary>
    public void Show(IEnumerable<T> present)
    {
        var fresh = new OrderedDictionary<TKey, T>();
        foreach (var item in present) fresh.TryAdd(keyOf(item), item);
        foreach (var (key, row) in rows)
        {
            if (fresh.ContainsKey(key)) continue;
            if (row == selected) selected = null;
            row.Element.RemoveFromParent();
            rows.Remove(key);
        }
        items.Clear();
        items.AddRange(fresh.Values);
        foreach (var (key, item) in fresh) Put(key, item);
        Arrange();
        Empty?.Displayed = items.Count == 0;
    }

    void Put(TKey key, T item)
    {
        if (!rows.TryGetValue(key, out var row))
        {
            var made = rows[key] = row = new(makeRow(), item);
            made.Element.On<Click>(click => Take(made, click));
            host.Add(made.Element);
        }
        row.Item = item;
        bind(row.Element, item);
    }

    /// <summary>Brings the rows into their order, but not under a press: its release would meet another row, and click nothing.</summary>
    void Arrange()
    {
        if (host.IsPressed)
        {
            arranging ??= host.Schedule.Once(Arrange);
            arranging.Restart(ArrangeAfterMs);
            return;
        }
        foreach (var (place, item) in items.Index())
            if (RowOf(keyOf(item)) is { } row && host.Children[place] != row) host.Insert(place, row);
    }

    void Take(Row row, Click click)
    {
        for (var hit = click.Target; hit is not null && hit != row.Element; hit = hit.Parent)
        {
            if (!verbs.TryGetValue(hit.Name, out var act)) continue;
            if (hit.EnabledInTree) act(row.Item);
            return;
        }
        if (SelectedClass is not null && row != selected)
        {
            Select(row);
            Picked?.Invoke();
        }
        Clicked?.Invoke(row.Item, click);
    }

    void Select(Row? row)
    {
        if (SelectedClass is not null)
        {
            selected?.Element.Classes.Remove(SelectedClass);
            row?.Element.Classes.Add(SelectedClass);
        }
        selected = row;
    }
}
