using Selvane;

namespace Qel;

/// <summary>
/// Where the game starts, and where it comes back to after a logout. The client and its services are made on the first visit and stay.
/// </summary>
static class LoginScene
{
    [Scene("Login")]
    static void Build(Scene scene)
    {
        LoginOutlook.AddTo(scene);
        var servers = GameServers.Find();
        LoginWindows.AddTo(scene, servers);
        scene.Add("Music", music => music.Add<QelLoginSceneSystems>(systems => systems.music = music.Add<SoundSource>(PlayTheLake)));
        scene.Add("UI Sound", sounds => sounds.Add<QelUISoundUI>());
        scene.Add("UI Motion", motion => motion.Add<QelUIMotionUI>());
        scene.Add("Frame Rate", rate => rate.Add<FrameRateManager>(manager => manager.TargetFrameRate = DisplayPreferences.DefaultFrameRate));
        if (ClientAPI.Instance is null) StartClient(servers);
    }

    static void PlayTheLake(SoundSource source)
    {
        source.Clip = Resources.Load<SoundClip>("Music/lake");
        source.IsLooping = true;
        // Whoever starts it gives it the volume of music already.
        source.Group = Mixer.Main.Find("Master");
    }

    static void StartClient(GameServers servers)
    {
        Bundles.Address = servers.ContentServer;
        // The services stand first: they are told when the client is ready.
        var services = Scenes.Kept.Add("ScriptUpdater", GameServices.AddTo);
        if (Setup.Current != Setups.Canvas) Scenes.Kept.Add("Dialog", LoginWindows.AddDialog);
        Scenes.Kept.Add("Client", client => client.Add<ClientAPI>(api => Configure(api, services, servers)));
        LoadingScreens.Template.Make();
        Scenes.Kept.Add("Login Diagnostics", log => log.Add<LoginDiagnosticLogger>());
    }

    static void Configure(ClientAPI api, SceneObject services, GameServers servers)
    {
        api.scriptObject = services;
        api.playerTag = "Player";
        api.playerLayer = Layers.Mask("Player");
        // The people of a village must not arrive one by one, a third of a second apart.
        api.mobLoadFrameSkip = 2;
        api.masterServer = servers.MasterServer;
        api.masterServerTcpPort = servers.MasterServerTcpPort;
        api.masterServerRdpPort = servers.MasterServerRdpPort;
        api.prefabServer = servers.PrefabServer;
        api.prefabServerPort = servers.PrefabServerPort;
    }
}
