namespace Selvane;

/// <summary>A piece of land that belongs to somebody.</summary>
public sealed partial class Claim
{
    public int id;
}
