namespace Selvane;

// Which windows of the framework are open, which is on top, and where they were left.
public sealed partial class SelvaneSettings
{
    const int BelowTop = 49, Lowest = 20;

    readonly List<Component> openedWindow = [], actionBars = [];
    /// <summary>In the order in which they came forward: the last one lies in front.</summary>
    readonly List<UISelvaneWindowBase> openedDocumentWindow = [], openedDocumentWindowEscKey = [];
    UISelvaneWindowBase? lastWindow;
    UIDropdown? openedUIDropdown;
    SceneObject? contextMenu;

    public bool isMenuBarOpened { get; set; }

    /// <summary>Whether some window has the mouse to itself.</summary>
    public bool isWindowOpened() => openedWindow.Count > 0;
    internal IEnumerable<Component> OpenedWindows => openedWindow;

    /// <summary>Whether a canvas window shares the screen with this one. A question that waits takes no room.</summary>
    public bool IsOtherWindowOpen(CanvasWindowBase window)
    {
        foreach (var open in openedWindow)
            if (open is CanvasWindowBase && open != window) return true;
        return false;
    }

    internal IEnumerable<CanvasWindowBase> CanvasWindowsInFront =>
        openedWindow.OfType<CanvasWindowBase>().OrderByDescending(static window => window.Object.Index);

    internal IEnumerable<UISelvaneWindowBase> DocumentWindowsInFront => openedDocumentWindow.AsEnumerable().Reverse();

    public void OpenWindow(Component window)
    {
        SelvaneLogger.LogDebugMessage($"OpenWindow {window.Name}");
        if (!openedWindow.Contains(window)) openedWindow.Add(window);
    }

    public void CloseWindow(Component window)
    {
        SelvaneLogger.LogDebugMessage($"CloseWindow {window.Name}");
        openedWindow.Remove(window);
    }

    public void AddActionBar(Component bar)
    {
        if (!actionBars.Contains(bar)) actionBars.Add(bar);
    }

    public void RemoveActionBar(Component bar) => actionBars.Remove(bar);

    public void OpenDocumentWindow(UISelvaneWindowBase window) => openedDocumentWindow.Add(window);
    public void CloseDocumentWindow(UISelvaneWindowBase window) => openedDocumentWindow.Remove(window);
    public void OpenDocumentWindowEscKey(UISelvaneWindowBase window) => openedDocumentWindowEscKey.Add(window);
    public void CloseDocumentWindowEscKey(UISelvaneWindowBase window) => openedDocumentWindowEscKey.Remove(window);
    public bool IsAnyOpenedWindowEscKey() => openedDocumentWindowEscKey.Count > 0;

    /// <summary>The window in front. A new one gives itself its order; those behind it are put in order here.</summary>
    public UISelvaneWindowBase? WindowOnTop
    {
        get => lastWindow.Live();
        set
        {
            if (WindowOnTop is { } last)
            {
                if (last.IsVisible && last != value) last.uiDocument?.Order = BelowTop;
                var order = BelowTop - 1;
                for (var i = openedDocumentWindow.Count - 1; i >= 0; i--)
                {
                    var window = openedDocumentWindow[i];
                    if (!window.Exists() || window == last || window == value || window.uiDocument is not { } document) continue;
                    document.Order = order;
                    if (order > Lowest) order--;
                }
            }
            lastWindow = value;
        }
    }

    /// <summary>Opens a list of choices, and closes the one that was open.</summary>
    public void ShowUIDropdown(UIDropdown dropdown)
    {
        if (openedUIDropdown != dropdown) openedUIDropdown?.HidePopup();
        openedUIDropdown = dropdown;
    }

    /// <summary>Opens a context menu, and closes the one that was open; null only closes.</summary>
    public void QmContextMenu(SceneObject? menu)
    {
        if (contextMenu != menu) contextMenu.Live()?.Active = false;
        contextMenu = menu;
    }

    public bool HasWindowPosition(string name) => settings.windowsSettings.ContainsKey(name);

    /// <summary>The zero vector for a window that was never moved.</summary>
    public Vector3 GetWindowPosition(string name) =>
        settings.windowsSettings.TryGetValue(name, out var place) ? new(place.x, place.y, place.z) : default;

    public void SetWindowPosition(string name, Vector3 position)
    {
        if (!settings.windowsSettings.TryGetValue(name, out var place)) settings.windowsSettings[name] = place = new() { windowName = name };
        (place.x, place.y, place.z) = (position.X, position.Y, position.Z);
    }

    /// <summary>Brings all windows back to where they stand by default.</summary>
    public void ResetWindows()
    {
        settings.windowsSettings.Clear();
        SelvaneEventSystem.DispatchEvent(EVENTS.WINDOWS_RESET);
    }

    bool CloseLastWindow()
    {
        openedDocumentWindowEscKey.RemoveAll(window => window.Destroyed);
        if (ClientAPI.UIHasFocus() || openedDocumentWindowEscKey is not [.., var last]) return false;
        last.CloseLayer();
        return true;
    }

    void ForgetWindows()
    {
        openedWindow.Clear();
        openedDocumentWindow.Clear();
        openedDocumentWindowEscKey.Clear();
    }
}
