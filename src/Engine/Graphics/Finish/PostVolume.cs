namespace Diya;

/// <summary>A change to the finished picture, such as "Bloom", that the player can do without.</summary>
public sealed class PostEffect(string name, float strength = 1)
{
    public string Name { get; } = name;
    public bool Enabled { get; set; } = true;
    /// <summary>1 as it is meant.</summary>
    public float Strength { get; set; } = strength;
}

/// <summary>
/// Lists what a scene does to its finished picture, wherever the camera stands: "AmbientOcclusion", "AutoExposure", "Bloom",
/// "ChromaticAberration", "ColorGrading", "DepthOfField", "Dithering", "MotionBlur", "ScreenSpaceReflections", "Vignette".
/// </summary>
public sealed class PostVolume : Component
{
    static readonly List<PostVolume> all = [];

    /// <summary>Some enabled volume has an effect that is on.</summary>
    public static bool AnyInEffect => all.Exists(static volume => volume.Effects.Exists(static effect => effect.Enabled));

    public List<PostEffect> Effects { get; set; } = [];

    /// <summary>How strong an effect is now: 0 where no enabled volume has it, or the player does without.</summary>
    public static float StrengthOf(string name)
    {
        var strongest = 0f;
        foreach (var volume in all)
            foreach (var effect in volume.Effects)
                if (effect.Enabled && effect.Name == name) strongest = MathF.Max(strongest, effect.Strength);
        return strongest;
    }

    protected internal override void OnEnabled() => all.Add(this);
    protected internal override void OnDisabled() => all.Remove(this);

    [OnLoad(StartStep.EngineParts)]
    static void Reset() => all.Clear();
}
