using Selvane;

namespace Qel;

/// <summary>Prepares a scene of the world to receive a player.</summary>
static class Arrivals
{
    public static void AddTo(Scene scene)
    {
        // Whoever waits for a scene's content waits for this, also where there is none.
        scene.Add("Content", static content => content.Add<DownloadablesManager>());
        scene.Add("Arrival", static arrival =>
        {
            arrival.Add<SelvaneSceneLoadedEventSender>();
            arrival.Add<PlayerSafeSpawnGuard>(static guard => guard.groundLayers |= Layers.Mask(Layers.Ground));
        });
    }
}
