/*
 * Polls the player's stealth value ten times a second and hides the body while it is above 0,
 * remembering the hidden object in _go so that it is shown again when stealth ends, the body
 * changes or the component is disabled.
 */
namespace Qel;

/// <summary>While the player sneaks, nothing of the own character is drawn: neither body, gear nor name.</summary>
public sealed class QelStealthView : Component
{
    /// <summary>In seconds.</summary>
    const float POLL = 0.1f;
    const string STEALTH = "stealth";

    SceneObject? _go;
    double _next;
    /// <summary>
    /// Differs from 0, so the first poll logs even for a player who is not sneaking.
    /// </summary>
    int _lastLogged = int.MinValue;

    protected override void OnFrame()
    {
        if (Clock.Time < _next) return;
        _next = Clock.Time + POLL;

        var body = QelSafeClient.Player?.SceneObject.Live();
        var stealth = body is null ? 0 : QelSafeClient.Player!.Properties.GetValueOrDefault(STEALTH).ToInt();
        if (stealth != _lastLogged) Log.Info($"[STEALTH] self stealth={stealth} -> {(stealth > 0 ? "hide model + name" : "show")}");
        _lastLogged = stealth;
        Hide(stealth > 0 ? body : null);
    }

    protected override void OnDisabled() => Hide(null);

    void Hide(SceneObject? body)
    {
        if (body == _go) return;
        _go.Live()?.Hidden = false;
        _go = body;
        _go?.Hidden = true;
    }
}
