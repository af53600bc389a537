using Selvane;

namespace Qel;

/// <summary>What every scene of the world needs to receive a player.</summary>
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
