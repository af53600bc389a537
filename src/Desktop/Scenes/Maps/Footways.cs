/*
 * Puts a trigger box with a DismountRegion over each footway of a map while its scene is built; a
 * map without footways gets none.
 */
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
                place.Layer = Layers.IgnoreRays;
                // The box reaches equally far up and down from its middle, so lifting it 3 of its
                // 6 metres sets its underside on the floor.
                place.LocalPosition = floor.Position + Vector3.Up * (Headroom / 2);
                place.Add<BoxCollider>(room =>
                {
                    // The frame lies flat: its Height is the depth along the ground.
                    room.Size = new(floor.Frame.Width, Headroom, floor.Frame.Height);
                    room.IsTrigger = true;
                });
                place.Add<DismountRegion>();
            });
    }
}
