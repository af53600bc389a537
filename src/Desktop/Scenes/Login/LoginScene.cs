using Diya.Art;
using Selvane;

namespace Qel;

/// <summary>Where the game starts, and where it comes back to after a logout. The client and its services are made on the first visit and stay.</summary>
static class LoginScene
{
    static Panel? panel;

    [Scene("Login")]
    static void Build(Scene scene)
    {
        var town = scene.Add("Town", town => Resources.Load<Template>("Places/TempleTown")?.Make(town));
        scene.Add("MainCamera", camera =>
        {
            camera.Tag = "MainCamera";
            var eye = camera.Add<Camera>();
            if (town.FindFirst("View from the lake")?.Get<Vista>() is { } view) view.Camera = eye;
        });
        scene.Add("Login", AddScreen);
        if (ClientAPI.Instance is not null) return;
        var servers = GameServers.Find();
        Bundles.Address = servers.ContentServer;
        // The services stand first: they are told when the client is ready.
        var services = Scenes.Kept.Add("ScriptUpdater", GameServices.AddTo);
        Scenes.Kept.Add("Dialog", AddDialog);
        Scenes.Kept.Add("Client", client => client.Add<ClientAPI>(api => Configure(api, services, servers)));
    }

    static void AddScreen(SceneObject screen)
    {
        panel = panel.Live() ?? new("Login");
        var document = screen.Add<Document>(login => (login.Layout, login.Panel) = (Resources.Load<Layout>("login/login"), panel));
        screen.Add<QelLoginBootVeilUI>(veil => veil.uiDocument = document);
        screen.Add<QelPredownloadUI>(offer => offer.uiDocument = document);
    }

    static void AddDialog(SceneObject dialog)
    {
        var document = dialog.Add<Document>(popup => (popup.Layout, popup.Panel) = (Resources.Load<Layout>("framework/dialog-popup"), new("Dialog") { Order = 300 }));
        dialog.Add<UISelvaneDialogPopupManager>(popup => popup.uiDialogPopupDocument = document);
    }

    static void Configure(ClientAPI api, SceneObject services, GameServers servers)
    {
        api.scriptObject = services;
        api.playerTag = "Player";
        api.playerLayer = Layers.Mask("Player");
        api.masterServer = servers.MasterServer;
        api.masterServerTcpPort = servers.MasterServerTcpPort;
        api.masterServerRdpPort = servers.MasterServerRdpPort;
        api.prefabServer = servers.PrefabServer;
        api.prefabServerPort = servers.PrefabServerPort;
    }
}
