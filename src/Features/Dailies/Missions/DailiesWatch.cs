namespace Qel;

/// <summary>Asks for the state of the dailies soon after each arrival and now and then afterwards, whether their window is open or not.</summary>
[StandsIn(Setups.Game)]
public sealed class DailiesWatch : Component
{
    const float FirstAfterSeconds = 0.5f, RefreshSeconds = 900;

    /// <summary>Null while the world is not ready.</summary>
    double? nextRefresh;

    protected override void OnFrame()
    {
        if (QelDailiesWindow.Instance?.Source is not { WorldReady: true } source)
        {
            if (nextRefresh is not null) QelDailiesWindow.Instance?.LoseWorld();
            nextRefresh = null;
            return;
        }
        nextRefresh ??= Clock.UnscaledTime + FirstAfterSeconds;
        if (Clock.UnscaledTime < nextRefresh) return;
        nextRefresh = Clock.UnscaledTime + RefreshSeconds;
        source.RequestSnapshot();
    }
}
