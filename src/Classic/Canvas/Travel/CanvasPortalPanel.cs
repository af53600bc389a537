/*
 * Loads the portal categories once, makes a tab for each, and lists the places of the tab that was
 * turned on. A tab calls SelectCategory, which fills destinations and selects the first; a click
 * on a row changes the selection through OnRowSelected. Both end in Draw, which brings the cells,
 * the enter button, the reason and the fare up to date, and which OnFrame repeats while the window
 * is open.
 */
using Qel;

namespace Selvane;

/// <summary>The destinations of the gates, region by region, and the cost of the journey. The atlas has the rules.</summary>
[Needs(typeof(CanvasListWindow))]
public sealed class CanvasPortalPanel : VyList<CanvasPortalButton>
{
    /// <summary>Gates open and close by the server's events, and the player's level and purse change.</summary>
    const float scheduleRefreshInterval = 1;

    public string fallbackConfigPath = QelAtlasWindow.PortalAssetPath;
    /// <summary>They hold a tab for each region.</summary>
    public SceneObject tabBar = null!;
    public CanvasToggle tabPrefab = null!;
    public CanvasButton? enterButton;
    public CanvasLabel? costAmount, reason;

    PortalCategory[] categories = [];
    QelAtlasWindow.Place[] destinations = [];
    /// <summary>
    /// Null until a tab with places is turned on, and again after one without any.
    /// </summary>
    QelAtlasWindow.Place? selected;
    double nextScheduleRefreshTime;

    CanvasListWindow Window => Get<CanvasListWindow>()!;

    public override int NumberOfCells() => destinations.Length;
    public override void UpdateCell(int index, CanvasPortalButton cell) => cell.SetEntry(destinations[index], destinations[index] == selected, this);

    public void OnRowSelected(QelAtlasWindow.Place place)
    {
        selected = place;
        Draw();
    }

    /// <summary>Asks first, with the price. The server carries the journey out.</summary>
    public void HandleEnterClick()
    {
        if (selected is not { } place) return;
        QelOverlay.Confirm(QelAtlasWindow.TravelQuestion(place), agreed =>
        {
            // Uses the place that the question was about, even if another row was selected
            // meanwhile. The window stays open if Travel returns false.
            if (agreed && QelAtlasWindow.Travel(place.entry)) Window.Hide();
        });
    }

    protected override void OnCreated()
    {
        // A missing config, or one without categories, gives an empty array and so no tabs.
        categories = [.. Resources.Load<PortalConfig>(fallbackConfigPath)?.categories?.OfType<PortalCategory>() ?? []];
        foreach (var category in categories)
        {
            var tab = tabPrefab.Object.Copy(tabBar).Get<CanvasToggle>()!;
            tab.GetInChildren<CanvasLabel>()?.Text = category.categoryName;
            tab.Changed += isOn =>
            {
                if (isOn) SelectCategory(category);
            };
        }
        Window.Opening += () =>
        {
            // With nothing listed yet, turning on the first tab fills the list through its Changed
            // handler. Otherwise the tab and selection of the last visit are kept, and only Draw
            // is needed.
            if (destinations.Length == 0) tabBar.GetInChildren<CanvasToggle>()?.IsOn = true;
            Draw();
        };
    }

    protected override void OnFrame()
    {
        if (Window.IsOpen && Clock.UnscaledTime >= nextScheduleRefreshTime) Draw();
    }

    void SelectCategory(PortalCategory category)
    {
        var places = category.entries?.OfType<PortalEntry>().Select(entry => new QelAtlasWindow.Place(category.categoryName, entry)) ?? [];
        // Places are filtered only when a tab is turned on. The repeated Draw checks whether the
        // selected one is available, but does not filter the list again.
        destinations = [.. places.Where(QelAtlasWindow.Shown)];
        selected = destinations.FirstOrDefault();
        Draw();
    }

    void Draw()
    {
        // Set on every draw, so a click or a change of tab also puts off the next timed one by a
        // full second.
        nextScheduleRefreshTime = Clock.UnscaledTime + scheduleRefreshInterval;
        Refresh();
        var entry = selected?.entry;
        var why = destinations.Length == 0 ? "No road leads there yet." : "";
        enterButton?.Interactable = entry is not null && QelAtlasWindow.DestAvailable(entry, out why);
        reason?.Text = why;
        costAmount?.Text = entry is null ? ""
            : QelAtlasWindow.ChooseOption(entry) is { } fare ? QelAtlasWindow.OptionLabel(fare)
            : QelAtlasWindow.CostText(entry);
    }
}
