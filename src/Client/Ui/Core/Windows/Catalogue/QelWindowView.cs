/*
 * Turns a laid-out tree of elements into a working window by reading their names once, in the
 * constructor, where Wire registers or wires each element by its kind. From then on clicks lead to
 * methods that switch classes on the elements and raise events for whoever drives the window. The
 * active tab, the selected row and what is folded are kept only as those classes. Groups of tabs
 * and panels are filled in that one pass, so an element added later joins none.
 */
namespace Qel;

/// <summary>
/// One catalogued window, alive. The names in its layout say what its elements do:
/// <list type="table">
/// <item><term>tab:GROUP:KEY</term><description>a button that shows "panel:GROUP:KEY" and hides the group's other panels</description></item>
/// <item><term>open:KEY, close:KEY</term><description>buttons that show and hide the dialog "modal:KEY"</description></item>
/// <item><term>close:window, act:VERB</term><description>buttons for the host and the binder</description></item>
/// <item><term>toggle:KEY</term><description>folds and unfolds "target:KEY"</description></item>
/// <item><term>row:KEY</term><description>is selected, and shows "detail:KEY"</description></item>
/// </list>
/// Whatever names an element that is not there does nothing.
/// </summary>
public sealed partial class QelWindowView
{
    internal const string Folded = "qel-target--closed", ModalShown = "qel-modalscrim--open";
    const string ActiveTabClass = "qel-tab--active", SelectedRow = "qel-row--selected";

    readonly Dictionary<string, List<Element>> tabsByGroup = [], panelsByGroup = [];

    public QelWindowView(string id, Element container)
    {
        Id = id;
        Container = container;
        // Without an element of that id the container stands as the root; Q searches from the
        // container either way.
        Root = container.Find(id) ?? container;
        foreach (var element in container.Descendants.ToArray())
        {
            // Only the first colon splits: "tab:shop:gems" gives "tab" and "shop:gems". A name
            // without a colon gives one piece and is passed over.
            if (element.Name.Split(':', 2) is [var kind, var rest]) Wire(element, kind, rest);
        }
    }

    public string Id { get; }
    public Element Container { get; }
    public Element Root { get; }

    public event Action<string>? ActionInvoked;
    public event Action? CloseRequested;
    public event Action<string>? RowSelected;
    /// <summary>Tells the group and the key.</summary>
    public event Action<string, string>? TabChanged;

    public Element? Q(string? name) => Q<Element>(name);
    public T? Q<T>(string? name) where T : Element => string.IsNullOrEmpty(name) ? null : Container.Find<T>(name);

    public void RaiseAction(string verb) => ActionInvoked?.Invoke(verb);

    public void SelectTab(string group, string key)
    {
        // Whole names are compared, so a key that no member has leaves the group with no active
        // tab and its panels hidden. TabChanged is raised even then.
        foreach (var tab in MembersOf(tabsByGroup, group)) tab.Classes.Set(ActiveTabClass, tab.Name == $"tab:{group}:{key}");
        foreach (var panel in MembersOf(panelsByGroup, group)) panel.Classes.Set("qel-panel--hidden", panel.Name != $"panel:{group}:{key}");
        TabChanged?.Invoke(group, key);
    }

    /// <summary>
    /// Read from the class, so a tab that the layout marks as active counts before the first
    /// SelectTab. Null when none is marked.
    /// </summary>
    public string? ActiveTab(string group) => MembersOf(tabsByGroup, group).Find(static tab => tab.Classes.Has(ActiveTabClass))?.Name.Split(':')[^1];

    public void ToggleTarget(string key, Element? toggle)
    {
        if (Q($"target:{key}") is not { } target) return;
        target.Classes.Toggle(Folded);
        // Read after the toggle, so the arrow shows the new state.
        toggle?.FindByClass<Label>("qel-study__chev")?.Text = target.Classes.Has(Folded) ? "▾" : "▴";
    }

    public void SelectRow(string key, Element? row)
    {
        // The search starts above the row and stops at the nearest list. Only that list's direct
        // children lose the mark, so selections in other lists stay.
        var list = row?.Parent?.SelfAndAncestors.FirstOrDefault(static above => above.Classes.Has("qel-list"));
        foreach (var other in list?.Children ?? []) other.Classes.Remove(SelectedRow);
        row?.Classes.Add(SelectedRow);
        // A row without a detail leaves the panes as they are, but is still reported.
        if (Q($"detail:{key}") is { } detail) ShowAlone(detail);
        RowSelected?.Invoke(key);
    }

    /// <summary>Only marks the row: nobody is told, and no detail is shown.</summary>
    public void SetSelectedRow(string listName, string? key)
    {
        foreach (var row in Q(listName)?.Children ?? []) row.Classes.Set(SelectedRow, row.Name == $"row:{key}");
    }

    void ShowAlone(Element detail)
    {
        // Goes through the whole container, so details of rows in different lists also replace one
        // another.
        foreach (var pane in Container.Descendants.Where(static element => element.Name.StartsWith("detail:", StringComparison.Ordinal)))
            pane.Classes.Set(Folded, pane != detail);
    }

    void Wire(Element element, string kind, string rest)
    {
        switch (kind)
        {
            case "modal":
                AddModal(rest, element);
                break;
            // Needs a group that is not empty and a second colon; a name such as "panel:shop"
            // matches no case and stays unwired.
            case "panel" when rest.Split(':', 2) is [not "" and var group, _]:
                Join(panelsByGroup, group, element);
                break;
            case "tab" when element is Button && rest.Split(':', 2) is [not "" and var group, var key]:
                Join(tabsByGroup, group, element);
                OnClick(element, () => SelectTab(group, key));
                break;
            case "close" when element is Button:
                // The key "window" is taken: a button "close:window" asks the host to close and
                // never hides a dialog.
                OnClick(element, rest == "window" ? () => CloseRequested?.Invoke() : () => HideModal(rest));
                break;
            case "open" or "act" when element is Button:
                // Wired first so that it runs first: "open:confirm" inside "modal:buy" hides "buy"
                // and then shows "confirm". Likewise the enclosing dialog is already closed when
                // the binder hears of an action.
                OnClick(element, () => CloseEnclosingModal(element));
                OnClick(element, kind == "open" ? () => ShowModal(rest) : () => RaiseAction(rest));
                break;
            case "toggle":
                OnClick(element, () => ToggleTarget(rest, element));
                break;
            case "row":
                OnClick(element, () => SelectRow(rest, element));
                break;
        }
    }

    /// <summary>Wires a click for good: the view and its elements go together.</summary>
    static void OnClick(Element element, Action action)
    {
        if (element is Button button) button.Clicked += action;
        else element.On<Click>(_ => action());
    }

    /// <summary>
    /// An unknown group gives a new empty list that is not stored, so adding to the result would
    /// register nothing; Join does that.
    /// </summary>
    static List<Element> MembersOf(Dictionary<string, List<Element>> groups, string? group) => groups.GetValueOrDefault(group ?? "") ?? [];

    static void Join(Dictionary<string, List<Element>> groups, string group, Element member) => groups[group] = [.. MembersOf(groups, group), member];
}
