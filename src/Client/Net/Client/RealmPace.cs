using Selvane;

namespace Qel;

/// <summary>While frames are stepped, the game's own realm lives by them: each frame waits until as much time has passed there.</summary>
sealed class RealmPace : Component
{
    /// <summary>In milliseconds of real time: a test may have cut the line, or made it lose things.</summary>
    const int LongestWay = 50;

    TimeSpan passed;

    static long Received => SelvaneClient.Instance?.NetworkHelper?.PacketsReceivedCounter ?? 0;

    protected override void OnCreated() => passed = TimeSpan.FromSeconds(Clock.UnscaledTime);

    protected override void OnFrame()
    {
        if (GameServers.OwnRealm?.World is not { } world) return;
        var (now, sent, received) = (TimeSpan.FromSeconds(Clock.UnscaledTime), world.MessagesSent, Received);
        world.Pass(now - passed);
        passed = now;
        // Stepped frames fly: what a timer has sent would else arrive seconds late by the game's clock.
        if (world.MessagesSent != sent) SpinWait.SpinUntil(() => Received != received, LongestWay);
    }
}
