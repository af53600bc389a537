using Qel;

namespace Selvane;

/// <summary>For what is asked of the server anew in each place to which the player comes.</summary>
public static class Arrivals
{
    /// <summary>
    /// Calls once for each scene that has the player in it, though the client and the loading screen both tell that a scene is there.
    /// </summary>
    public static void Arrived(this Wiring wiring, Action act)
    {
        Scene? last = null;
        wiring.Event(EVENTS.LOADING_SCENE_END, Arrive);
        Arrive();

        void Arrive()
        {
            // While a scene is on its way nothing is sent.
            if (Scenes.Active == last || !QelSafeClient.HasPlayer || ClientAPI.WorldManager.SceneInLoading) return;
            last = Scenes.Active;
            act();
        }
    }
}
