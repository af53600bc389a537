namespace Diya.Art;

/// <summary>The measures of a creature's model, for those who bring it to life.</summary>
public sealed class CreatureBuild : Component
{
    /// <summary>The size of the upright capsule that stands for it, in metres.</summary>
    public float Radius, Height;

    /// <summary>The name of the sound that it makes; null for one that is silent.</summary>
    public string? Call;
}
