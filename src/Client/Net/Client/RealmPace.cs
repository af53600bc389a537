namespace Qel;

/// <summary>While frames are stepped, the game's own realm lives by them: each frame waits until as much time has passed there.</summary>
sealed class RealmPace : Component
{
    TimeSpan passed;

    protected override void OnCreated() => passed = TimeSpan.FromSeconds(Clock.UnscaledTime);

    protected override void OnFrame()
    {
        var now = TimeSpan.FromSeconds(Clock.UnscaledTime);
        GameServers.OwnRealm?.World.Pass(now - passed);
        passed = now;
    }
}
