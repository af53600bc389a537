/*
 * Puts one trigger box around each truce ground of a map, with the component that announces the
 * truce on the same object.
 */
using Selvane;

namespace Qel;

/// <summary>The grounds on which players do not fight one another, whatever their mode.</summary>
static class Truces
{
    /// <summary>In metres, above and below the ground.</summary>
    const float Reach = 6;
    const float PanelOrder = -20;

    public static void AddTo(Scene scene, MapDescription map)
    {
        foreach (var ground in map.Truces)
            scene.Add("Truce", place =>
            {
                place.Layer = Layers.IgnoreRays;
                place.LocalPosition = ground.Position;
                place.Add<BoxCollider>(room =>
                {
                    // The frame is flat: its height becomes the depth along Z, while the box
                    // stands 2 * 6 = 12 metres tall.
                    room.Size = new(ground.Frame.Width, 2 * Reach, ground.Frame.Height);
                    room.IsTrigger = true;
                });
                place.Add<PvPRegionClientOff>(truce =>
                {
                    // The panel is made when this function is called, not while the scene is
                    // built.
                    truce.makeAnnouncementText = () => WindowPanel.Show(place, "party/truce", "Truce", PanelOrder).Root!.Need<Label>("truce");
                    truce.pvpDingSound = Resources.Load<SoundClip>("Sounds/arrival");
                });
            });
    }
}
