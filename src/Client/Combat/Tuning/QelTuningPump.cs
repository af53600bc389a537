using Selvane;

namespace Qel;

/// <summary>Hands the server's settings to <see cref="QelTuning"/>, and asks for them a few times if a player is in the world without.</summary>
[Service]
public sealed class QelTuningPump : Component
{
    // In seconds.
    const float TICK = 2, Patience = 5;
    const int MAX_REQUESTS = 3;

    double _next, _askAfter = -1;
    int _requests;

    /// <summary>The settings are asked for in this same moment, so their first reply is not missed.</summary>
    [Notice]
    public void ClientReady() => SelvaneNetworkHelper.Instance!.RegisterPrefabMessageHandler("GameSettings", QelTuning.OnGameSettings);

    protected override void OnFrame()
    {
        var now = Clock.RealTime;
        if (now < _next || QelTuning.Received || _requests == MAX_REQUESTS) return;
        _next = now + TICK;
        if (!QelSafeClient.HasPlayer) _askAfter = -1;
        else if (_askAfter < 0) _askAfter = now + Patience;
        else if (now >= _askAfter)
        {
            _requests++;
            SelvaneNetworkHelper.Instance?.GetPrefabs([], "GameSettings");
        }
    }
}
