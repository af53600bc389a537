namespace Selvane;

/// <summary>Tells when its object disappears, by itself or with those around it.</summary>
public sealed class DisableWithParent : Component
{
    public event Action? onParentDeactivated;

    protected override void OnDisabled() => Guarded.Raise(onParentDeactivated);
}
