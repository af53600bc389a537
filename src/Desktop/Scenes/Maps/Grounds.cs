using Diya.Art;
using Selvane;

namespace Qel;

/// <summary>The parts of a map whose names are told to whoever enters, and those where players fight one another.</summary>
static class Grounds
{
    /// <summary>In metres, above and below the ground.</summary>
    const float Reach = 30;

    public static void AddTo(Scene scene, MapDescription map)
    {
        var quarters = Array.FindAll(map.Zones, static zone => zone.Kind == MapDescription.ZoneKind.Quarter);
        foreach (var zone in quarters.Length > 0 ? quarters : map.Zones) Put(scene, zone, zone.Name);
        foreach (var ground in map.Pvp) Put(scene, ground, ground.Name).Add<PvPRegion>();
    }

    static SceneObject Put(Scene scene, Patch patch, string name) => scene.Add(name, place =>
    {
        (place.Layer, place.LocalPosition) = (Layers.IgnoreRays, patch.Position);
        place.Add<BoxCollider>(room => (room.Size, room.IsTrigger) = (new(patch.Frame.Width, 2 * Reach, patch.Frame.Height), true));
        place.Add<Region>(region => region.regionName = name);
    });
}
