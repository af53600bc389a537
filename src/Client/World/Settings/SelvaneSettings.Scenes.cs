namespace Selvane;

// What a scene needs besides what stands in it.
public sealed partial class SelvaneSettings
{
    const string LoginScene = "Login";

    bool loginRequested;

    // The stage on which the character windows show people: cameras, and where the people stand.
    public Camera? characterPanelCamera { get; private set; }
    public Camera? otherCharacterPanelCamera { get; private set; }
    public Camera? petPanelCamera { get; private set; }
    public SceneObject? characterPanelSpawn { get; private set; }
    public SceneObject? otherCharacterPanelSpawn { get; private set; }
    public SceneObject? petPanelSpawn { get; private set; }

    /// <summary>The figures on the stages now.</summary>
    public SceneObject? characterAvatar { get; set; }
    public SceneObject? otherCharacterAvatar { get; set; }
    public SceneObject? petAvatar { get; set; }

    public UISelvaneMiniMap? UiMiniMap { get => field.Live(); set; }
    public Component? MiniMap { get; set; }

    protected override void OnFrame()
    {
        // Nothing works without the client, which the login scene starts.
        if (loginRequested || ClientAPI.Instance is not null || Scenes.Active.Name == LoginScene) return;
        loginRequested = true;
        Scenes.Load(LoginScene);
    }

    protected override void OnFocus(bool focused)
    {
        masterMixer?.Blend(focused ? Mixer.Focus : Mixer.NoFocus, focused ? 0.1f : 0.2f);
        // In a window the pointer has to reach the frame around it.
        Cursor.Confined = focused && Window.IsFullScreen;
    }

    void SceneLoaded(Scene scene, SceneMode mode)
    {
        if (Instance != this) return;
        loginRequested = false;
        if (scene.Name == LoginScene || scene.Name == ClientAPI.Instance?.characterSceneName)
        {
            Cursor.Show(null);
        }
        else if (gameInstances.Contains(scene.Name))
        {
            Furnish(scene);
        }
        if (scene.Name == SelvaneClient.Instance?.LoadLevelName) ForgetWindows();
    }

    static void Furnish(Scene scene)
    {
        if (Resources.Load<CameraScenesSettings>("Settings/CameraScenesSettings")?.GetSceneInfo(scene.Name) is not { } info) return;
        info.MiniMapWorldBoundaryPrefab?.Make();
        if (Scenes.FindRoot("EventSystem") is null) info.EventPrefab?.Make();
        info.UiPrefab?.Make();
        info.CameraPrefab?.Make();
    }

    void PrepareStage()
    {
        KeepOne("Avatars", customisationRootTemplate);
        if (KeepOne("Wardrobe", wardrobeRootTemplate) is not { } stage || characterPanelCamera.Exists()) return;
        foreach (var camera in stage.GetAllInChildren<Camera>(inactive: true))
        {
            camera.Enabled = false;
            switch (camera.Name)
            {
                case "CameraCharacterPanel": characterPanelCamera = camera; break;
                case "PetCameraCharacterPanel": petPanelCamera = camera; break;
                default: otherCharacterPanelCamera = camera; break;
            }
        }
        foreach (var place in stage.GetAllInChildren<CapsuleCollider>(inactive: true).Select(capsule => capsule.Object))
        {
            switch (place.Name)
            {
                case "CharacterCapsulePoint": characterPanelSpawn = place; break;
                case "PetCharacterCapsulePoint": petPanelSpawn = place; break;
                default: otherCharacterPanelSpawn = place; break;
            }
        }
    }

    /// <summary>The object of that name, made if it is missing; it outlives scenes.</summary>
    static SceneObject? KeepOne(string name, Template? template)
    {
        if ((Scenes.FindRoot(name) ?? template?.Make()) is not { } kept) return null;
        kept.Name = name;
        kept.Keep();
        return kept;
    }

    void PrepareSceneLoader()
    {
        if (sceneLoaderPrefab is not { } template) return;
        var loader = Scenes.FindRoot(template.Name) ?? template.Make();
        // Last among all, it is drawn over the rest.
        loader.Index = int.MaxValue;
    }
}
