namespace Selvane;

/// <summary>Stands in scenes of the world, and tells the client when its scene is there.</summary>
public sealed class SelvaneSceneLoadedEventSender : Component
{
    protected override void OnStarted() => SelvaneClient.Instance?.SceneReady();
}
