/*
 * Fills the scene from the one map description found under the scene's own name, so caverns,
 * zones, chart, pathing and camera start share its origin and places.
 */
using Diya.Art;
using Selvane;

namespace Qel;

/// <summary>The caverns of Ruzize. Their veins and stones are the mining world's, which builds them when the server has named them.</summary>
static class RuzizeScene
{
    [Scene("Qel_Ruzize")]
    static void Build(Scene scene)
    {
        // Without a description for this name the scene stays empty, camera included.
        if (MapDescription.Of(scene.Name) is not { } map) return;
        scene.Add("Caverns", caverns => Caverns.Raise(caverns, map.Caverns));
        scene.Add("Zones", zones =>
        {
            zones.LocalPosition = map.Origin;
            zones.Add<OndaraZoneAnchor>(anchor => anchor.field = MapZones.FieldOf(map));
        });
        scene.Add("Chart", place => place.Add<MapChart>(chart =>
        {
            chart.map = map;
            // The picture is made only when there is a screen to show it; the chart gets its map
            // either way.
            if (Engine.Options.Screen != ScreenKind.None) chart.Coords.mapImage = Caverns.Picture(map.Caverns, map.Origin, map.Side);
        }));
        scene.Add("Pathing", pathing => pathing.Add<MapPathing>(ways => ways.map = map));
        scene.Add("Content", static content => content.Add<DownloadablesManager>());
        scene.Add("Arrival", static arrival => arrival.Add<SelvaneSceneLoadedEventSender>());
        // A map without a place called "Gate" throws here.
        PlayersView.AddTo(scene, map.Places["Gate"]);
    }
}
