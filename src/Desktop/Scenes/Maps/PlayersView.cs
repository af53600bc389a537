using Selvane;

namespace Qel;

/// <summary>The camera of a scene of the world, and the person behind whom it stands.</summary>
static class PlayersView
{
    /// <summary>The camera's place behind somebody at the start, in a scene that is begun by itself and so has no player.</summary>
    static readonly Vector3 behind = new(0, 2.9f, -5.1f);

    public static void AddTo(Scene scene, Vector3 start)
    {
        FinishedPicture.AddTo(scene);
        if (SelvaneClient.Instance is null) scene.Add("MainCamera", camera =>
        {
            camera.SetPlace(start + behind, Quaternion.FromAngles(12, 0, 0));
            camera.Add<Camera>();
        });
        else scene.Add("Player's view", static view => Resources.Load<Template>("Cameras/Player")!.Fill(view));
    }
}
