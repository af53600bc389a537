using Realm;
using Selvane;

namespace Qel;

/// <summary>
/// While frames are stepped, the game's own realm lives by them: each frame waits until as much time has passed there, and until nothing is
/// on its way between the two.
/// </summary>
sealed class RealmPace : Component
{
    TimeSpan passed;

    /// <summary>Whether the realm tells what is on its way. Another server does not, and neither does a line that a test has made bad.</summary>
    public static bool IsTold => Line is not null;

    static (IMessageHandler Client, Link Realm)? Line =>
        SelvaneClient.Instance?.NetworkHelper?.WorldLine is { } client
        && GameServers.OwnRealm is { Switches.IsLineBad: false } realm && realm.FindLink(client.LocalPort) is { } link ? (client, link) : null;

    protected override void OnCreated()
    {
        passed = TimeSpan.FromSeconds(Clock.UnscaledTime);
        Clock.HoldWhile(IsAnythingOnItsWay);
    }

    protected override void OnFrame()
    {
        if (GameServers.OwnRealm?.World is not { } world) return;
        var now = TimeSpan.FromSeconds(Clock.UnscaledTime);
        world.Pass(now - passed);
        passed = now;
    }

    /// <summary>In this order: the realm counts a request as heard when all its answers count as told.</summary>
    static bool IsAnythingOnItsWay() =>
        Line is var (client, realm) && (client.MessagesSent != realm.Heard || realm.Told != client.MessagesTaken);
}
