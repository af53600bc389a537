namespace Qel;

/// <summary>Names the bone on which this part of an effect rides.</summary>
public sealed class OndaraEffectSocket : Component
{
    public string socket = "";
}

/// <summary>Carries such a part: to where the bone is, but turned as the whole effect is.</summary>
public sealed class OndaraEffectSocketFollow : Component
{
    public SceneObject? bone, effectRoot;

    public void Bind(SceneObject? b, SceneObject? root)
    {
        bone = b;
        effectRoot = root;
        Follow();
    }

    public void Follow()
    {
        if (bone.Live() is { } on) Object.SetPlace(on.Position, effectRoot.Live()?.Rotation ?? Quaternion.Identity);
    }

    protected override void OnLateFrame() => Follow();
}
