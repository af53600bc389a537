namespace Selvane;

/// <summary>Camera and controller of each scene of the world: the defaults, and the scenes that differ.</summary>
public sealed class CameraScenesSettings
{
    public CameraSettings? defaultCameraSettings;
    public ControllerSettings? defaultControllerSettings;
    public Template? defaultEventPrefab, defaultCameraPrefab, defaultUiPrefab, defaultMiniMapWorldBoundaryPrefab;
    public List<SceneSettingsInfo> overwrite = [];

    /// <summary>The settings of a scene: the first entry of its name, and the defaults for all that it leaves out.</summary>
    public SceneSettingsInfo GetSceneInfo(string scene)
    {
        var own = overwrite.Find(entry => entry.SceneName == scene);
        return new()
        {
            CameraSettings = own?.CameraSettings ?? defaultCameraSettings ?? Resources.Load<CameraSettings>("Settings/Camera/CameraDefaultSettings"),
            ControllerSettings = own?.ControllerSettings ?? defaultControllerSettings
                ?? Resources.Load<ControllerSettings>("Settings/Controller/ControllerDefaultSettings"),
            EventPrefab = own?.EventPrefab ?? defaultEventPrefab,
            CameraPrefab = own?.CameraPrefab ?? defaultCameraPrefab,
            UiPrefab = own?.UiPrefab ?? defaultUiPrefab,
            MiniMapWorldBoundaryPrefab = own?.MiniMapWorldBoundaryPrefab ?? defaultMiniMapWorldBoundaryPrefab,
            MiniTexture2D = own?.MiniTexture2D,
        };
    }
}
