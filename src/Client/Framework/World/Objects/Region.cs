namespace Selvane;

/// <summary>A part of the world whose name is shown to whoever enters it.</summary>
public sealed class Region : Component, IRegionVisitor
{
    public string regionName = "";

    /// <summary>The smallest one around a point; null for a point in none.</summary>
    public static Region? At(Vector3 point) => Scenes.FindComponents<Region>()
        .Select(static region => (Region: region, Bounds: region.Get<Collider>()?.Bounds ?? default))
        .Where(found => found.Bounds.Contains(point))
        .OrderBy(static found => found.Bounds.Size.X * found.Bounds.Size.Z).FirstOrDefault().Region;

    public void OnEntered(Collider other)
    {
        if (other.Object.Layer == Layers.IgnoreRays && other.Get<SelvaneNode>() is not null)
            SelvaneEventSystem.DispatchEvent(EVENTS.REGION_MESSAGE, regionName);
    }
}
