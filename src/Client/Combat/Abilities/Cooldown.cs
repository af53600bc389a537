namespace Selvane;

/// <summary>One running cooldown.</summary>
public sealed class Cooldown
{
    /// <summary>The type of the cooldown, or "GLOBAL".</summary>
    public string name = "";
    /// <summary>In seconds.</summary>
    public float length;
    /// <summary>The game time at which it ends.</summary>
    public double expiration;
}
