/*
 * Takes the player out of PvP on entering this object's collider and shows a notice for three
 * seconds. The collider's OnEntered and a check every half second both end in Follow, which
 * compares the new answer with isInPvpRegion and acts only on the step from outside to inside.
 */
using Qel;

namespace Selvane;

/// <summary>A zone of truce: who enters its collider leaves PvP and is told so, once.</summary>
public sealed class PvPRegionClientOff : Component
{
    const float messageDuration = 3, checkInterval = 0.5f;

    /// <summary>Is called at the first entry: most stays never come here.</summary>
    public Func<Label>? makeAnnouncementText;
    public SoundClip? pvpDingSound;

    Label? pvpAnnouncementText;
    Collider? pvpRegionCollider;
    bool isInPvpRegion;
    double checkAt;
    double? hideAt;

    /// <summary>
    /// Tests the collider's bounding box, not its exact shape; without a collider or a player body
    /// the answer is false.
    /// </summary>
    public bool IsPlayerInRegion() =>
        pvpRegionCollider is not null && QelSafeClient.Player?.SceneObject is { } body && pvpRegionCollider.Bounds.Contains(body.Position);

    public void OnEntered(Collider other)
    {
        if (other.Object == QelSafeClient.Player?.SceneObject) Follow();
    }

    protected override void OnStarted()
    {
        if ((pvpRegionCollider = Get<Collider>()) is null) Log.Error("PvP region collider is not assigned.", this);
    }

    protected override void OnFrame()
    {
        // A null hideAt compares as false. It is set only once a label exists, which is why the
        // label can't be null here.
        if (Clock.Time >= hideAt) (pvpAnnouncementText!.Displayed, hideAt) = (false, null);
        if (Clock.Time < checkAt) return;
        checkAt = Clock.Time + checkInterval;
        Follow();
    }

    void Follow()
    {
        var wasInside = isInPvpRegion;
        isInPvpRegion = IsPlayerInRegion();
        // Leaving is recorded but not announced, so coming back later announces again.
        if (wasInside || !isInPvpRegion) return;
        PvPStateManager.LeavePvp();
        Log.Info("PvP state set to false.");
        AnnounceMessage("PvP is currently disabled in this zone.");
    }

    void AnnounceMessage(string message)
    {
        // The label is made once and reused; without a maker the sound can still play.
        pvpAnnouncementText ??= makeAnnouncementText?.Invoke();
        if (pvpAnnouncementText is { } label)
        {
            label.Text = message;
            label.Displayed = true;
            hideAt = Clock.Time + messageDuration;
        }
        if (pvpDingSound is not null) (Get<SoundSource>() ?? Add<SoundSource>()).PlayOnce(pvpDingSound);
    }
}
