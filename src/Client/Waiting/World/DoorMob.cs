namespace Selvane;

/// <summary>A door that can be destroyed: then nothing bars the way any more.</summary>
public sealed class DoorMob : Component
{
    /// <summary>Those beside it, when not set.</summary>
    public Animator? animator;
    public BoxCollider? boxCollider;

    protected override void OnStarted()
    {
        animator ??= Get<Animator>();
        boxCollider ??= Get<BoxCollider>();
    }

    protected override void OnFrame()
    {
        if (animator.Live() is { } door) boxCollider.Live()?.Enabled = !door.GetBool("Dead");
    }
}
