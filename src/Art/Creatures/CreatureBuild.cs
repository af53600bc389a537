namespace Diya.Art;

/// <summary>What a creature's model says of it to whoever brings it to life.</summary>
public sealed class CreatureBuild : Component
{
    /// <summary>Of the upright capsule that stands for it, in metres.</summary>
    public float Radius, Height;

    /// <summary>The name of the sound that it makes; null for one that is silent.</summary>
    public string? Call;
}
