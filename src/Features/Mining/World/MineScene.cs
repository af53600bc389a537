namespace Qel;

/// <summary>All that mining adds to a scene stands below one object, and goes with the scene.</summary>
sealed class MineScene
{
    public SceneObject? Root { get => field.Live(); private set; }

    public void Begin() => Root = new("QEL Veins");

    public void End()
    {
        Root?.Destroy();
        Root = null;
    }

    public void Flash(Template? effect, Vector3 place, float seconds, float scale = 1)
    {
        if (Root is null || effect?.Make(place, Quaternion.Identity, Root) is not { } made) return;
        made.LocalScale = Vector3.One * scale;
        made.DestroyAfter(seconds);
    }
}
