namespace Qel;

/// <summary>A map's pictures, and how the ground lies on them. Map coordinates run from 0 to 1, the second one upwards.</summary>
public sealed class OndaraMapCoords
{
    public string mapDisplayName = "";
    /// <summary>Its height is that of every point taken from the map.</summary>
    public Vector3 worldOrigin = new(-337, 28.2f, -356.9f);
    /// <summary>The side of the square, in metres.</summary>
    public float worldSize = 1228.8f;
    public bool flipU, flipV, swapUV;
    public Texture? mapImage;
    /// <summary>Painted over the picture on the minimap.</summary>
    public Texture? overlayImageNoText;

    public Vector2 WorldToMap(Vector3 world)
    {
        var share = (world - worldOrigin) / MathF.Max(worldSize, 0.0001f);
        return Flipped(swapUV ? new(share.Z, share.X) : new(share.X, share.Z));
    }

    public Vector3 MapToWorld(Vector2 onMap)
    {
        var share = Flipped(onMap);
        return worldOrigin + (swapUV ? new Vector3(share.Y, 0, share.X) : new(share.X, 0, share.Y)) * worldSize;
    }

    public bool Contains(Vector3 world) => WorldToMap(world) is { X: >= 0 and <= 1, Y: >= 0 and <= 1 };

    /// <summary>Near 0 for coordinates that make sense.</summary>
    public float RoundTripError(Vector3 world) => (MapToWorld(WorldToMap(world)) - world).Flat.Length;

    Vector2 Flipped(Vector2 share) => new(flipU ? 1 - share.X : share.X, flipV ? 1 - share.Y : share.Y);
}
