namespace Selvane;

/// <summary>A part of the world whose name is shown to whoever enters it.</summary>
public sealed class Region : Component, IRegionVisitor
{
    public string regionName = "";

    public void OnEntered(Collider other)
    {
        if (other.Object.Layer == Layers.IgnoreRays && other.Get<SelvaneNode>() is not null)
            SelvaneEventSystem.DispatchEvent(EVENTS.REGION_MESSAGE, regionName);
    }
}
