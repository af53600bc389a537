namespace Diya;

/// <summary>Changes the finished picture of an element and all in it.</summary>
public readonly record struct Filter
{
    /// <summary>0 as it is, 1 black; below 0 brighter.</summary>
    public float Darkness { get; init; }
    /// <summary>0 as it is, 1 without colour.</summary>
    public float Greyness { get; init; }
    /// <summary>In layout units.</summary>
    public float Blur { get; init; }
}
