using Selvane;

namespace Qel;

/// <summary>Who looks at a scene of the world.</summary>
static class PlayersView
{
    /// <summary>In the game the server says who the player is. A scene that is started by itself gets a stroller at <paramref name="start"/>.</summary>
    public static void AddTo(Scene scene, Vector3 start)
    {
        FinishedPicture.AddTo(scene);
        if (SelvaneClient.Instance is null) AddStroller(scene, start);
        else scene.Add("Player's view", view => Resources.Load<Template>("Cameras/Player")!.Fill(view));
    }

    static void AddStroller(Scene scene, Vector3 start)
    {
        var camera = scene.Add("MainCamera", camera =>
        {
            camera.Tag = "MainCamera";
            camera.Add<Camera>();
        }).Get<Camera>()!;
        scene.Add("Player", player =>
        {
            player.Layer = Layers.IgnoreRays;
            player.LocalPosition = start + Vector3.Up * 0.1f;
            Resources.Load<Template>("Bodies/Man/Guard")!.Make(player);
            player.Add<Stroller>(stroller => stroller.Camera = camera);
        });
    }
}
