using Selvane;

namespace Qel;

/// <summary>While the player sneaks, nothing of the own character is drawn: neither body, gear nor name.</summary>
[Order(FrameOrder)]
public sealed class QelStealthView : Component
{
    /// <summary>After all that may bring a renderer or switch one on.</summary>
    const int FrameOrder = 1000;
    /// <summary>In seconds.</summary>
    const float POLL = 0.1f;
    const string STEALTH = "stealth";

    readonly HashSet<Renderer> _off = [];
    SceneObject? _go;
    double _next;
    int _lastLogged = int.MinValue;

    protected override void OnFrame()
    {
        if (Clock.Time < _next) return;
        _next = Clock.Time + POLL;

        var body = QelSafeClient.Player?.SceneObject.Live();
        var stealth = body is null ? 0 : QelSafeClient.Player!.Properties.GetValueOrDefault(STEALTH).ToInt();
        if (stealth != _lastLogged) Log.Info($"[STEALTH] self stealth={stealth} -> {(stealth > 0 ? "hide model + name" : "show")}");
        _lastLogged = stealth;

        var hidden = stealth > 0 ? body : null;
        if (hidden != _go) Show();
        _go = hidden;
    }

    // In every frame, for the weapon that is drawn meanwhile.
    protected override void OnLateFrame()
    {
        if (_go.Live() is { } body) Hide(body);
    }

    protected override void OnDisabled() => Show();

    void Hide(SceneObject part)
    {
        for (var i = 0; i < part.Components.Count; i++)
        {
            if (part.Components[i] is not Renderer { ForcedOff: false } renderer) continue;
            renderer.ForcedOff = true;
            _off.Add(renderer);
        }
        for (var i = 0; i < part.Children.Count; i++) Hide(part.Children[i]);
    }

    void Show()
    {
        foreach (var renderer in _off) renderer.ForcedOff = false;
        _off.Clear();
        _go = null;
    }
}
