namespace Qel;

/// <summary>Shows other objects exactly while its own is active.</summary>
public sealed class BoneFollower : Component
{
    public SceneObject?[]? linkedMeshes;

    public void EnableLinkedMeshes() => SetLinkedMeshesActive(true);
    public void DisableLinkedMeshes() => SetLinkedMeshesActive(false);

    public void SetLinkedMeshesActive(bool state)
    {
        foreach (var mesh in linkedMeshes ?? []) mesh.Live()?.Active = state;
    }

    // Only in the next frame: the engine may be in the middle of switching the same tree.
    protected override void OnEnabled() => Engine.Later(() => SetLinkedMeshesActive(IsActive));
    protected override void OnDisabled() => Engine.Later(() => SetLinkedMeshesActive(IsActive));
}
