using Qel;

namespace Selvane;

/// <summary>Hides a button from everybody whose rank as an administrator is too low. The server decides what anybody may do.</summary>
public sealed class AdminButtonVisibilityController : CanvasPart
{
    public int requiredAdminLevel = 5;
    /// <summary>Looks again every so many seconds while it shows, also without news.</summary>
    public bool checkEveryFrame;
    public float checkInterval = 1;

    readonly Wiring wiring = new();
    double lastCheckTime;

    public bool isAdmin { get; private set; }

    public void ForceCheckAdminStatus() =>
        Object.Active = isAdmin = QelSafeClient.Player is { } player && QelSafeClient.Stat(player, "adminLevel") >= requiredAdminLevel;

    protected override void OnStarted()
    {
        // A hidden button still hears of a new rank.
        if (QelSafeClient.Player is { } player) wiring.Properties(player, ["adminLevel"], ForceCheckAdminStatus);
        ForceCheckAdminStatus();
    }

    protected override void OnFrame()
    {
        if (!checkEveryFrame || Clock.Time < lastCheckTime + checkInterval) return;
        lastCheckTime = Clock.Time;
        ForceCheckAdminStatus();
    }

    protected override void OnDestroyed() => wiring.Dispose();
}
