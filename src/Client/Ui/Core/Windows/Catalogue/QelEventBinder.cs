using Selvane;

namespace Qel;

/// <summary>A binder whose window, while it is open, is refreshed by certain events.</summary>
public abstract class QelEventBinder : QelWindowBinder
{
    readonly Wiring listening = new();

    protected abstract string[] Events { get; }

    protected override void OnEnabled() => listening.Events(Events, OnSelvaneEvent);
    protected override void OnDisabled() => listening.Dispose();

    void OnSelvaneEvent()
    {
        if (IsOpen) Refresh();
    }
}
