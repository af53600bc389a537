namespace Selvane;

/// <summary>A thing that does something of its own for a player who stands beside it, such as a token or an altar.</summary>
public interface IUsedInPlace
{
    /// <summary>In metres.</summary>
    float radius { get; }

    void Use();
}
