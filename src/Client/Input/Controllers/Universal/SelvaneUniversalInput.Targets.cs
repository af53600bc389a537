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

    /// <summary>After a journey: a server that shows the whole map still tells of a target that nobody could choose from here.</summary>
    public void LetGoOfWhoIsFar()
    {
        if (QelSafeClient.Player is { } player && ClientAPI.GetObjectNode(ClientAPI.GetTargetOid()) is { } target
            && Vector3.Distance(player.Position, target.Position) > Rules.maxTargetDistance) ClientAPI.ClearTarget();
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
