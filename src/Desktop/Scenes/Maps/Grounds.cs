using Diya.Art;
using Selvane;

namespace Qel;

/// <summary>
/// The parts of a map whose names are told to whoever enters, those where players fight one another, and those that nobody can own.
/// </summary>
static class Grounds
{
    /// <summary>In metres, above and below the ground.</summary>
    const float Reach = 30;

    public static void AddTo(Scene scene, MapDescription map)
    {
        var quarters = Array.FindAll(map.Zones, static zone => zone.Kind == MapDescription.ZoneKind.Quarter);
        foreach (var zone in quarters.Length > 0 ? quarters : map.Zones) PutNamed(scene, zone, zone.Name);
        foreach (var ground in map.Pvp) PutNamed(scene, ground, ground.Name).Add<PvPRegion>();
        foreach (var common in map.Commons) Put(scene, common, "Common").Add<NoBuildClaimRegion>();
    }

    static SceneObject PutNamed(Scene scene, Patch patch, string name)
    {
        var place = Put(scene, patch, name);
        place.Add<Region>(region => region.regionName = name);
        return place;
    }

    static SceneObject Put(Scene scene, Patch patch, string name) => scene.Add(name, place =>
    {
        place.Layer = Layers.IgnoreRays;
        place.LocalPosition = patch.Position;
        place.Add<BoxCollider>(room =>
        {
            room.Size = new(patch.Frame.Width, 2 * Reach, patch.Frame.Height);
            room.IsTrigger = true;
        });
    });
}
