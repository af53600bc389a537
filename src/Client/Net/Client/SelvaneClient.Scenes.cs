namespace Selvane;

public sealed partial class SelvaneClient
{
    string characterScene = "";
    bool delayStart;

    /// <summary>Where a logout leads.</summary>
    public string LoginScene { get; private set; } = "";
    /// <summary>The scene that was asked for last.</summary>
    public string LoadLevelName { get; private set; } = "";
    /// <summary>Loads scenes in the client's stead, when set: with a loading screen, for example.</summary>
    public LoadLevelAsync? LoadLevelAsync { get; set; }

    /// <summary>One who has been sent on only passes through, and would be set down there where he belongs in the next scene.</summary>
    public void SceneReady() => WorldManager.SceneLoaded |= !WorldManager.SceneInLoading;

    public void LoadCharacterScene() => LoadLevel(characterScene);

    public void LoadLevel(string level)
    {
        if (level == "Login" && LoginScene.Length > 0) level = LoginScene;
        WorldManager.TargetId = -1;
        WorldManager.SceneInLoading = true;
        SelvaneLogger.LogInfoMessage($"VyClient.LoadLevel =>{level} async ->{LoadLevelAsync}");
        LoadLevelName = level;
        if (LoadLevelAsync is { } load) load(level);
        else Qel.QelSceneLoad.LoadAsync(level);
        SelvaneEventSystem.DispatchEvent(EVENTS.LOADING_SCENE_START, level);
    }

    void OnSceneLoaded(Scene scene, SceneMode mode)
    {
        SelvaneLogger.LogInfoMessage("Level was loaded");
        if (!string.Equals(scene.Name, LoadLevelName, StringComparison.OrdinalIgnoreCase)) return;
        WorldManager.RenewLostBodies();
        WorldManager.SceneLoaded = true;
        WorldManager.SceneInLoading = false;
        SelvaneEventSystem.DispatchEvent(EVENTS.LOADING_SCENE_END, scene.Name);
        NetworkHelper?.SendSceneLoadedMessage();
    }

    /// <summary>Takes an object that a server has removed out of the world, after the time that it needs to fade.</summary>
    public void StartDespawnDelay(long oid) => After(despawnDelay, () => WorldManager.RemoveObjectNode(oid));

    /// <summary>Moves the player to where the server wants it, as soon as the scene that loads is there.</summary>
    public void StartDelay()
    {
        if (!delayStart && WorldManager.SceneInLoading) StartRoutine(DelayPlayerMove());
    }

    IEnumerator<Wait?> DelayPlayerMove()
    {
        delayStart = true;
        while (!WorldManager.SceneLoaded) yield return Wait.Seconds(0.3f);
        WorldManager.DelayPlayerMove();
        delayStart = false;
    }
}
