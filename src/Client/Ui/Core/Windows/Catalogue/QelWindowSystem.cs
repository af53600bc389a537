namespace Qel;

/// <summary>
/// The host of the windows in <see cref="QelWindowCatalog"/>. They share its document, are made at their first opening, and are hidden with
/// the HUD.
/// </summary>
[Order(ComponentStep.SpareKeys)] // After the windows with a panel of their own, whose hotkeys come first.
public sealed partial class QelWindowSystem : Component
{
    /// <summary>Above the HUD, and below every window with a panel of its own.</summary>
    public const float SortingOrder = 32000;

    const string Bare = "qel-win--bare";

    /// <summary>Layouts that take the place of those in the folder "catalogue", each named as the id of its window.</summary>
    public List<Layout?> windowAssets = [];
    public List<StyleSheet?> sharedStyleSheets = [];
    public int adminGate = 3;
    public bool bindGameHotkeys;
    public bool closeOnCancelKey = true;

    readonly Dictionary<string, QelWindowView> views = [];
    readonly Dictionary<string, QelWindowBinder> binders = [];
    /// <summary>The windows whose layouts want no scrim.</summary>
    readonly HashSet<string> authoredBare = [];
    /// <summary>The oldest first; the last lies on top.</summary>
    readonly List<string> openOrder = [];
    Document? document;
    Element? layer;

    public static QelWindowSystem? Instance { get => field.Live(); private set; }

    /// <summary>Tells the id, and whether that window is open now.</summary>
    public event Action<string, bool>? WindowToggled;

    public string? TopWindow => openOrder.LastOrDefault();

    internal static bool IsDisplayed => QelHudSystem.Instance is { IsDisplayed: true };

    public static int PlayerAdminLevel() =>
        QelSafeClient.Player is { } player && player.Properties.TryGetValue("adminLevel", out var level) ? level.ToInt() : 0;

    public bool IsOpen(string id) => openOrder.Contains(id);

    public bool MayOpen(string id) => !QelWindowCatalog.TryGet(id, out var info) || !info.AdminOnly || PlayerAdminLevel() >= adminGate;

    /// <summary>Null when the player may not have the window, or there is none of that id.</summary>
    public QelWindowView? Open(string id)
    {
        if (!MayOpen(id))
        {
            Log.Warning($"[QelWindowSystem] refused '{id}': adminLevel {PlayerAdminLevel()} < {adminGate}");
            return null;
        }
        if (Resolve(id) is not { } view) return null;
        if (QelWindowCatalog.TryGet(id, out var info) && info.Exclusive) CloseAll(id);
        view.Container.Displayed = true;
        view.Container.BringToFront();
        openOrder.Remove(id);
        openOrder.Add(id);
        binders.GetValueOrDefault(id)?.OnOpened(view);
        Restack();
        WindowToggled?.Invoke(id, true);
        return view;
    }

    public void Close(string id)
    {
        if (!views.TryGetValue(id, out var view)) return;
        view.HideAllModals();
        view.Container.Displayed = false;
        openOrder.Remove(id);
        binders.GetValueOrDefault(id)?.OnClosed(view);
        Restack();
        WindowToggled?.Invoke(id, false);
    }

    public QelWindowView? Toggle(string id)
    {
        if (!IsOpen(id)) return Open(id);
        Close(id);
        return null;
    }

    /// <summary>Closes the top window's dialog, or else that window. False when none was open.</summary>
    public bool CloseTop()
    {
        if (TopWindow is not { } top) return false;
        if (!views[top].HideTopModal()) Close(top);
        return true;
    }

    public void CloseAll(string? except = null)
    {
        foreach (var id in openOrder.Where(id => id != except).Reverse().ToArray()) Close(id);
    }

    public void RegisterBinder(QelWindowBinder? binder)
    {
        if (binder is null || !QelWindowCatalog.TryGet(binder.WindowId, out _)) return;
        binders[binder.WindowId] = binder;
        if (views.TryGetValue(binder.WindowId, out var view)) binder.Attach(view);
    }

    /// <summary>Tells the player and the log when a verb is one that the server does not offer yet.</summary>
    public void ReportIfPending(string id, string verb)
    {
        if (!QelBackendQueue.TryGet(id, verb, out var need)) return;
        views.GetValueOrDefault(id)?.SetStatus(need.PlayerLine);
        Log.Info($"[QEL Windows] BACKEND PENDING · {id} · {verb} — {need.Requirement}");
    }

    QelWindowView? Resolve(string id)
    {
        if (views.TryGetValue(id, out var view) || layer is null) return view;
        if (LayoutOf(id) is not { } layout)
        {
            Log.Error($"[QEL Windows] no layout document registered for '{id}'.", this);
            return null;
        }
        var container = new Element { Name = $"win:{id}", Classes = { "qel-layer__window" }, IgnoresPointer = true, Displayed = false };
        layout.Fill(container);
        layer.Add(container);

        view = views[id] = new(id, container);
        if (view.Root.Classes.Has(Bare)) authoredBare.Add(id);
        view.CloseRequested += () => Close(id);
        // Before the binder listens, so that its word is the one that stays.
        view.ActionInvoked += verb => ReportIfPending(id, verb);
        binders.GetValueOrDefault(id)?.Attach(view);
        return view;
    }

    /// <summary>Read only when it is needed: most players never open one of these.</summary>
    Layout? LayoutOf(string id) => QelWindowCatalog.TryGet(id, out _)
        ? windowAssets.FindLast(layout => layout?.Name == id) ?? Resources.Load<Layout>($"catalogue/{id}")
        : null;

    /// <summary>Only the top window has a scrim, which keeps the pointer from all below. The dock stays above it.</summary>
    void Restack()
    {
        foreach (var id in openOrder)
        {
            var bare = id != TopWindow || authoredBare.Contains(id);
            views[id].Root.Classes.Set(Bare, bare);
            views[id].Root.IgnoresPointer = bare;
        }
        RefreshDock();
        dock?.BringToFront();
    }
}
