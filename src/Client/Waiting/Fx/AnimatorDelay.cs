namespace Selvane;

/// <summary>Lets the animator beside it begin a moment late, so that things which come together do not move as one.</summary>
public sealed class AnimatorDelay : Component
{
    const float Seconds = 0.2f;

    protected override void OnStarted()
    {
        if (Get<Animator>() is not { Table: { } table } animator) return;
        animator.Table = null;
        After(Seconds, () => animator.Live()?.Table = table);
    }
}
