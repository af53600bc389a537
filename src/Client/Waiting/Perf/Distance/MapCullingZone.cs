namespace Qel;

/// <summary>A part of a map that a <see cref="MapCullingManager"/> shows or hides as a whole.</summary>
public sealed class MapCullingZone : Component
{
    /// <summary>Its corners in the world. Height does not matter.</summary>
    public Vector3 boundsMin, boundsMax;

    public bool IsVisible => !Object.Hidden;
    public int RendererCount { get; private set; }

    public void CacheRenderers() => RendererCount = Object.GetAllInChildren<Renderer>(inactive: true).Count;

    public void SetVisible(bool visible) => Object.Hidden = !visible;

    /// <summary>Along the ground, squared; 0 inside.</summary>
    public float DistanceSqrToPoint(Vector3 point) =>
        Bounds.FromCorners(boundsMin, boundsMax with { Y = boundsMin.Y }).SquaredDistance(point with { Y = boundsMin.Y });

    protected override void OnCreated() => CacheRenderers();
}
