/*
 * Serves as an entry of CameraScenesSettings.overwrite, where null means "use the default", and as
 * the result of GetSceneInfo, where defaults are already filled in.
 */
namespace Selvane;

public sealed class SceneSettingsInfo
{
    /// <summary>
    /// Compared exactly, so upper and lower case matter.
    /// </summary>
    public string SceneName = "";
    public CameraSettings? CameraSettings;
    public ControllerSettings? ControllerSettings;
    public Template? EventPrefab, CameraPrefab, UiPrefab, MiniMapWorldBoundaryPrefab;
    /// <summary>The scene from above.</summary>
    public Picture? MiniTexture2D;

    public override string ToString() =>
        $"SceneSettingsInfo {SceneName} CS={CameraSettings} cS={ControllerSettings} EP={EventPrefab} cP={CameraPrefab} UP={UiPrefab} MMB={MiniMapWorldBoundaryPrefab} MMT={MiniTexture2D}";
}
