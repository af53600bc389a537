namespace Qel;

/// <summary>Fills one catalogued window and answers its buttons. It stands on the object of <see cref="QelWindowSystem"/>.</summary>
public abstract class QelWindowBinder : Component
{
    public abstract string WindowId { get; }

    /// <summary>There from the window's first opening on.</summary>
    public QelWindowView? View { get; private set; }

    public bool IsOpen { get; private set; }

    public void Attach(QelWindowView view)
    {
        Detach();
        View = view;
        view.ActionInvoked += OnAction;
        view.RowSelected += OnRow;
        view.TabChanged += OnTab;
        OnAttached();
    }

    public void Detach()
    {
        if (View is not { } view) return;
        view.ActionInvoked -= OnAction;
        view.RowSelected -= OnRow;
        view.TabChanged -= OnTab;
        OnDetached();
        View = null;
    }

    public void OnOpened(QelWindowView view)
    {
        IsOpen = true;
        Refresh();
    }

    public void OnClosed(QelWindowView view)
    {
        IsOpen = false;
        OnWindowClosed();
    }

    protected virtual void OnAttached() { }
    protected virtual void OnDetached() { }
    /// <summary>Shows things as they are now.</summary>
    protected virtual void Refresh() { }
    protected virtual void OnWindowClosed() { }
    protected virtual void OnAction(string verb) { }
    protected virtual void OnRow(string key) { }
    protected virtual void OnTab(string group, string key) { }

    /// <summary>For a verb that the window offers and the server does not.</summary>
    protected void Pending(string verb, string whatTheServerNeeds)
    {
        Log.Info($"[QEL Windows] BACKEND PENDING · {WindowId} · '{verb}' — {whatTheServerNeeds}");
        View?.SetStatus($"Not yet on the wire: {whatTheServerNeeds}");
    }

    protected static void OpenWindow(string id) => QelWindowSystem.Instance?.Open(id);
    protected void CloseWindow() => QelWindowSystem.Instance?.Close(WindowId);
}
