namespace Selvane;

/// <summary>Walking by clicks for the controllers that ask the server for blows themselves, without a chase.</summary>
public sealed class PointAndClick
{
    const float Farthest = 1000;
    const string Strike = "strike";

    /// <summary>Where a click leads somewhere.</summary>
    public int layerMask = Layers.Mask("Default", "Ground", "Targetable");
    /// <summary>The layers that a click passes through.</summary>
    public int ignoreLayers = Layers.Mask("Ignore Raycast", "Player", "Water");
    /// <summary>How far beside somebody a click may fall, in metres.</summary>
    public float targetRadius = 2;
    /// <summary>Seconds between coming to a resource or a station and using it.</summary>
    public float harvestDelay = 0.5f;

    internal ClickWalk Walk { get; } = new(Attack);

    /// <summary>Makes the ground under the pointer the goal, and ends the blows.</summary>
    public void LocatePosition(SceneObject body)
    {
        if (WorldPress.Cast(Farthest, ~ignoreLayers) is not { } hit || ClickWalk.IsUsableFromCloser(hit.Object, body)) return;
        Walk.ForgetTarget();
        ClientAPI.SetTarget(-1);
        NetworkAPI.SendAttackMessage(ClientAPI.GetTargetOid(), Strike, false);
        if (ClickWalk.IsGround(hit.Object) && IsInLayerMask(hit.Object, layerMask)) Walk.GoTo(hit.Point);
    }

    /// <summary>Picks what can be used under the pointer, or else somebody to attack who stands close by.</summary>
    public void LocateTarget(SceneObject body, int layers)
    {
        if (WorldPress.Mean(Farthest, layers) is not { Object: var pointed } hit) return;
        var usable = ClickWalk.IsPlayers(pointed) ? null : pointed.Get<ClickToMoveTargetableObject>();
        if (usable is not null) TargetFound(body, pointed, usable.distanceToStopAt);
        else if (ClickWalk.AttackableAround(hit.Point, targetRadius, layers) is { } near) TargetFound(body, near, ClickWalk.GetDistanceToMob(near));
        else Walk.ForgetTarget();
    }

    public void TargetFound(SceneObject body, SceneObject newTarget, float distanceToStop)
    {
        if (newTarget.Get<SelvaneNode>() is { } node && node.PropertyExists("attackable"))
        {
            distanceToStop = ClickWalk.GetDistanceToMob(newTarget);
            ClientAPI.SetTarget(node.Oid);
        }
        Walk.Approach(body, newTarget, distanceToStop);
    }

    /// <summary>The way for this frame; zero near the goal, where the clicked object is used.</summary>
    public Vector3 moveToPosition(SceneObject body) => Walk.moveToPosition(body, harvestDelay);

    public static bool IsInLayerMask(SceneObject thing, int mask) => Layers.Contains(mask, thing.Layer);

    static void Attack(SelvaneNode node)
    {
        NetworkAPI.SendAttackMessage(node.Oid, Strike, true);
        AutoAttackController.Instance?.NotifyAttackStarted(node.Oid);
    }
}
