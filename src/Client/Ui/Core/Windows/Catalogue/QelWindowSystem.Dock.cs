/*
 * Builds one button for each catalogue row plus CLOSE ALL, and keeps the buttons in step with the
 * host. BuildLayer calls BuildDock, Restack calls RefreshDock after each opening or closing, and
 * OnDisabled drops the buttons and the dock so that they can be built anew.
 */
namespace Qel;

// The dock: a button for each window of the catalogue.
public sealed partial class QelWindowSystem
{
    public bool showDock = true;
    /// <summary>Shows and hides the dock; <see cref="Key.None"/> for no key.</summary>
    public Key dockKey = Key.F9;

    readonly Dictionary<string, Button> dockButtons = [];
    Element? dock;

    public void SetDockVisible(bool visible)
    {
        showDock = visible;
        // Before the dock is built only the flag is kept, and BuildDock applies it at its end.
        dock?.Classes.Set("qel-dock--hidden", !visible);
    }

    public void ToggleDock() => SetDockVisible(!showDock);

    void BuildDock(Element parent)
    {
        dock = new() { Name = "QelWindowDock", Classes = { "qel-dock" } };
        dock.Add(new Label("QEL · WINDOWS") { Classes = { "qel-dock__title" } });
        // Starts from the first row's group, so that no line is drawn above the first button.
        var group = QelWindowCatalog.All[0].Group;
        foreach (var info in QelWindowCatalog.All)
        {
            if (info.Group != group) dock.Add(new Element { Classes = { "qel-dock__line" } });
            group = info.Group;
            var button = dockButtons[info.Id] = DockButton(info.Id, info.Label, () => Toggle(info.Id));
            button.Tooltip = $"{info.Lane} · {info.Id}";
            dock.Add(button);
        }
        // Not put in dockButtons, so RefreshDock neither marks nor hides it.
        var closeAll = DockButton("closeall", "CLOSE ALL", () => CloseAll());
        closeAll.Classes.Add("qel-dock__btn--last");
        dock.Add(closeAll);
        parent.Add(dock);
        SetDockVisible(showDock);
        RefreshDock();
    }

    static Button DockButton(string key, string caption, Action clicked) =>
        new(caption, clicked) { Name = $"dock:{key}", Classes = { "qel-dock__btn" } };

    void RefreshDock()
    {
        foreach (var (id, button) in dockButtons)
        {
            button.Classes.Set("qel-dock__btn--active", IsOpen(id));
            button.Displayed = MayOpen(id);
        }
    }
}
