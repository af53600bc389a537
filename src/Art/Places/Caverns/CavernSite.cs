namespace Diya.Art;

/// <summary>Where a map has a cavern: the middle of its floor.</summary>
public sealed class CavernSite : Site
{
    /// <summary>Whether it has tents, lamps and the warden's dais.</summary>
    public bool IsCamp;
}
