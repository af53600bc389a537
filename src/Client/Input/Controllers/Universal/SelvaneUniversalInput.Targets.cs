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
    /// After a walk. Whoever struck on the way became the target and has long turned back, and automatic play would go back, too. Others are let go
    /// when nobody could choose them from here, though a server that shows the whole map still tells of them.
    /// </summary>
    public void LetGoOfWhoIsFar()
    {
        // In metres: only bosses follow anybody so far.
        const float TurnsBack = 30;
        if (QelSafeClient.Target is not { } target) return;
        var isFoe = Foes.ReasonToSpare(target, byHand: false) is null;
        if (Apart(target) > (isFoe ? TurnsBack : Rules.maxTargetDistance)) ClientAPI.ClearTarget();
    }

    /// <summary>
    /// After a journey: whoever became the target by striking on the way is left for the foes that stand at its end. One whom the player has chosen
    /// stays.
    /// </summary>
    public void LetGoOfWhoWasPassed()
    {
        // In metres: within it, somebody is still at the player's heels.
        const float AtTheHeels = 12;
        if (QelSafeClient.Target is not { } target || target.Oid != SelvaneCombat.Instance!.TurnedOn) return;
        var distance = Apart(target);
        if (distance > AtTheHeels && Foes.Near(Rules, autoPlay: true).Exists(foe => Apart(foe) < distance)) ClientAPI.ClearTarget();
    }

    static float Apart(SelvaneObjectNode who) => QelSafeClient.Player is { } player ? Vector3.Distance(player.Position, who.Position) : 0;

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
