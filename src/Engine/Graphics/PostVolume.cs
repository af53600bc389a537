namespace Diya;

/// <summary>A change to the finished picture, such as "Bloom", that the player can do without.</summary>
public sealed class PostEffect(string name)
{
    public string Name { get; } = name;
    public bool Enabled { get; set; } = true;
}

/// <summary>Lists what a scene does to its finished picture. Whoever draws an effect, with <see cref="Camera.ImagePass"/>, asks here whether it is on.</summary>
public sealed class PostVolume : Component
{
    static readonly List<PostVolume> all = [];

    /// <summary>Some enabled volume has an effect that is on.</summary>
    public static bool AnyInEffect => all.Exists(static volume => volume.Effects.Exists(static effect => effect.Enabled));

    public List<PostEffect> Effects { get; set; } = [];

    protected internal override void OnEnabled() => all.Add(this);
    protected internal override void OnDisabled() => all.Remove(this);

    [OnLoad(LoadPhase.Reset, -930)]
    static void Reset() => all.Clear();
}
