namespace Diya.Art;

/// <summary>
/// All of a country that can be worked out before any of it stands: its heights, where each plant grows, the colours of its ground.
/// It touches nothing of the scene, so that it can be made on any thread while a loading screen still closes.
/// </summary>
public sealed class LandDraft
{
    public LandDraft(LandPlan plan, LandPalette palette, Vector3 origin, float side)
    {
        var isSeen = Engine.Options.Screen != ScreenKind.None;
        Terrain = new(plan, origin, side);
        var roads = new RoadNet(plan.Roads, Terrain.Origin, side);
        Stands = new Planting(Terrain, roads, palette).Grow(isSeen);
        Paint = isSeen ? new(Terrain, roads, palette, Stands) : null;
    }

    public Terrain Terrain { get; }
    public List<Stand> Stands { get; }
    /// <summary>Null without a screen.</summary>
    internal GroundPaint? Paint { get; }

    SceneObject? buildings;
    IEnumerator<Action<SceneObject>>? works;

    /// <summary>Puts up the next building, which nobody sees yet; false when all of them stand. On the frame's thread.</summary>
    public bool BuildOn()
    {
        buildings ??= SceneObject.Begin("Buildings");
        works ??= Landscape.Works(Terrain).GetEnumerator();
        if (!works.MoveNext()) return false;
        works.Current(buildings);
        return true;
    }

    /// <summary>Brings the buildings into the country, with those that do not stand yet.</summary>
    internal SceneObject Settle(SceneObject land)
    {
        while (BuildOn()) { }
        buildings!.Join(land);
        return buildings;
    }
}
