namespace Qel;

/// <summary>A stretch of edge that two nodes share, as seen by one who leaves through it.</summary>
public readonly record struct WalkPortal(WalkNode To, Vector3 Left, Vector3 Right);

/// <summary>A rectangle of a walk mesh, within which one can walk straight from anywhere to anywhere.</summary>
public sealed class WalkNode(int number, GridCell first, GridCell last, Vector3 position)
{
    public int Number { get; } = number;
    /// <summary>Its corner cells with the least and the greatest X and Z.</summary>
    public GridCell First { get; } = first;
    public GridCell Last { get; } = last;
    public Vector3 Position { get; } = position;
    /// <summary>False once an obstruction has had it replaced by smaller ones.</summary>
    public bool Walkable { get; internal set; } = true;
    /// <summary>The same for all nodes between which there is a way.</summary>
    public int Area { get; internal set; }
    public List<WalkPortal> Portals { get; } = [];

    /// <summary>The widest, where a ledge parts the shared edge.</summary>
    public WalkPortal PortalTo(WalkNode next) =>
        Portals.Where(portal => portal.To == next).MaxBy(portal => (portal.Left - portal.Right).Flat.SquaredLength);
}

/// <summary>A point on a walk mesh.</summary>
public readonly record struct WalkSpot(WalkNode Node, Vector3 Point);
