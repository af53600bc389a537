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
    public List<PostEffect> Effects { get; set; } = [];
}
