using Selvane;

namespace Qel;

/// <summary>The floors on which nobody rides.</summary>
static class Footways
{
    /// <summary>In metres.</summary>
    const float Headroom = 6;

    public static void AddTo(Scene scene, MapDescription map)
    {
        foreach (var floor in map.Footways)
            scene.Add("Footway", place =>
            {
                (place.Layer, place.LocalPosition) = (Layers.IgnoreRays, floor.Position + Vector3.Up * (Headroom / 2));
                place.Add<BoxCollider>(room => (room.Size, room.IsTrigger) = (new(floor.Frame.Width, Headroom, floor.Frame.Height), true));
                place.Add<DismountRegion>();
            });
    }
}
