namespace Selvane;

/// <summary>
/// Fades a model in when it appears and out before it is removed, both at the pace of the client's despawn delay.
/// No played scene has it.
/// </summary>
public sealed class SelvaneMobDespawn : Fade
{
    /// <summary>The steps of a fade.</summary>
    public int num = 100;

    Routine? fading;

    [Notice]
    public void ObjectNodeReady()
    {
        Alpha = 0;
        FadeTo(1);
    }

    [Notice]
    public void despawn() => FadeTo(0);

    void FadeTo(float alpha)
    {
        var seconds = (SelvaneClient.Instance?.despawnDelay ?? 2) * 0.9f;
        fading?.Stop();
        fading = StartRoutine(Steps(num, seconds / num, left => Alpha = left == 1 ? alpha : Alpha + (alpha - Alpha) / left));
    }
}
