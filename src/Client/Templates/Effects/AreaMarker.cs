using Selvane;

namespace Qel;

/// <summary>The ring that shows where an ability will fall: warm in range, red out of it.</summary>
static class AreaMarker
{
    [Template(AoeAbilityObject.Usual)]
    static void Build(SceneObject root)
    {
        var (inRange, outOfRange) = (Ring(root, "In range", "#FFD27A", spin: 20), Ring(root, "Out of range", "#FF3B30", spin: 0));
        outOfRange.Active = false;
        root.Add<AoeAbilityObject>(marker => (marker.posivive, marker.nagative) = (inRange, outOfRange));
    }

    static SceneObject Ring(SceneObject root, string name, string colour, float spin)
    {
        var look = root.Child(name);
        look.Add<GroundMark>(ring =>
            (ring.Radius, ring.Scales, ring.Colour, ring.Spin) = (QelAoEPlace.MarkerBaseRadius, true, Colour.Parse(colour), spin));
        return look;
    }
}
