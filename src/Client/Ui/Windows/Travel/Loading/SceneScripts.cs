namespace Selvane;

/// <summary>For a button that leaves its scene at once, without a loading screen.</summary>
public sealed class ChangeCharacterScene : Component
{
    public void ChangeScene(string sceneName) => Scenes.LoadNow(sceneName);
}

/// <summary>Stands in scenes of the world, and tells the client when its scene is there.</summary>
public sealed class SelvaneSceneLoadedEventSender : Component
{
    protected override void OnStarted() => SelvaneClient.Instance?.SceneReady();
}
