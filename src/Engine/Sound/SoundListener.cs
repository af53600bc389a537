namespace Diya;

/// <summary>The ears in the world. Without one, the player's camera hears.</summary>
public sealed class SoundListener : Component
{
    static readonly List<SoundListener> all = [];

    internal static SceneObject? Ears => all.Count > 0 ? all[0].Object : Camera.Main?.Object;

    protected internal override void OnEnabled() => all.Add(this);
    protected internal override void OnDisabled() => all.Remove(this);
}
