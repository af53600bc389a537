using Qel;

namespace Selvane;

// Choosing a target without a click on it.
public sealed partial class SelvaneUniversalInput
{
    /// <summary>In metres, whatever the settings allow.</summary>
    const float FarthestSoftTarget = 30;

    readonly TabCycle tab = new();
    readonly Crosshair crosshair = new();

    /// <summary>Steps outward through the foes that can be seen.</summary>
    public void TabTarget() => tab.Next(Foes.Near(Rules, autoPlay: false), Rules);

    /// <summary>Takes the foe that is nearest on foot, seen or not.</summary>
    public void TabTargetNearest()
    {
        if (QelSafeClient.Player is not { SceneObject: { } body } || Foes.Near(Rules, autoPlay: true) is not [_, ..] foes) return;
        if (OndaraChaseRouter.Instance is { } router && NearestOnFoot.Pick(body, foes, router.RouteLength)) return;
        // One who was given up a moment ago would be the nearest again.
        foes.RemoveAll(static foe => QelAutoTargetBlacklist.IsBlocked(foe.Oid));
        if (foes.Count > 0) ClientAPI.WorldManager.TargetId = Foes.TabTargetNearestEnemy(0, foes);
    }

    /// <summary>
    /// After a journey. Whoever struck on the way became the target and has turned back, or is left behind for the foes that stand here, and automatic
    /// play would go back, too. Others are let go when nobody could choose them from here, though a server that shows the whole map still tells of them.
    /// </summary>
    public void LetGoOfWhoIsFar()
    {
        // In metres: up to the first, somebody is still at the player's heels; only bosses follow anybody beyond the second.
        const float AtTheHeels = 12, TurnsBack = 30;
        if (QelSafeClient.Player is not { } player || QelSafeClient.Target is not { } target) return;
        var distance = Apart(target);
        var isFoe = Foes.ReasonToSpare(target, byHand: false) is null;
        var isLeftBehind = isFoe && distance > AtTheHeels && Foes.Near(Rules, autoPlay: true).Exists(foe => Apart(foe) < distance);
        if (isLeftBehind || distance > (isFoe ? TurnsBack : Rules.maxTargetDistance)) ClientAPI.ClearTarget();

        float Apart(SelvaneObjectNode who) => Vector3.Distance(player.Position, who.Position);
    }

    void FollowCrosshair()
    {
        if (QelSafeClient.Player?.SceneObject is not { } body) return;
        crosshair.SetTarget(body);
        crosshair.Show(CanvasCrosshair, Rules);
        if (!Crosshair.Selects(Rules)) return;
        var aim = new Crosshair.Aim(Object, MathF.Min(Rules.maxTargetDistance, FarthestSoftTarget), Rules.targetableMask, Rules.LoseLock);
        if (!Takes(crosshair.Ahead(aim, Rules)) && !Takes(crosshair.Around(aim, Rules)) && Rules.LoseLock) crosshair.Lose();

        bool Takes(Hit? found) => found is { } hit && Vector3.Distance(body.Position, hit.Point) <= aim.Reach && crosshair.UpdateTarget(hit, aim);
    }
}
