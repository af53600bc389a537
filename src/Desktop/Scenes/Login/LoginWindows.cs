using Selvane;

namespace Qel;

/// <summary>
/// The documents of the login scene, and the web services behind them. The game's parts come after the framework's that they dress.
/// </summary>
static class LoginWindows
{
    /// <summary>The heights of their panels.</summary>
    const float Form = 0, Worlds = 5, Queue = 10, Definitions = 20, Dialog = 300;

    public static void AddTo(Scene scene, GameServers servers)
    {
        GameSite.Home = servers.Site;
        GameSite.HomeToken = servers.SiteToken;
        QelCumulativeWindow.DefaultApiToken = servers.LadderToken;
        scene.Add("Web Site", site => AddWebServices(site, servers));
        // The older windows have forms of their own.
        if (Setup.Current != Setups.Game) return;
        scene.Add("Login", AddForm);
        scene.Add("Worlds", AddWorlds);
        scene.Add("Queue", AddQueue);
        scene.Add("Definitions", AddDefinitions);
    }

    /// <summary>It stays for the whole run.</summary>
    public static void AddDialog(SceneObject owner)
    {
        var document = WindowPanel.Show(owner, "framework/dialog-popup", "Dialog", Dialog);
        owner.Add<UISelvaneDialogPopupManager>(popup => popup.uiDialogPopupDocument = document);
        owner.Add<QelDialogUI>();
    }

    static void AddWebServices(SceneObject site, GameServers servers)
    {
        site.Add<SelvaneVersionChecker>(checker =>
        {
            checker.siteUrl = servers.Site;
            checker.secretToken = servers.SiteToken;
        });
        site.Add<QelGameRegistration>();
        site.Add<QelGoogleLogin>();
        site.Add<QelGoogleLogin>(signIn => signIn.provider = "apple");
    }

    static void AddForm(SceneObject owner)
    {
        var document = WindowPanel.Show(owner, "login/login", "Login", Form);
        owner.Add<UISelvaneLoginSceneManager>(form =>
        {
            form.uiLoginSceneDocument = document;
            form.useMd5Encryption = true;
        });
        owner.Add<QelRegisterUI>();
        owner.Add<PracticeAccount>();
        owner.Add<QelLoginBootVeilUI>(veil =>
        {
            veil.uiDocument = document;
            // It goes as soon as nothing is left to wait for. In stepped frames no time is lost by it.
            if (Clock.SteppedBy is null) (veil.minShowSeconds, veil.settleSeconds) = (0, 0);
        });
        owner.Add<QelPredownloadUI>(offer => offer.uiDocument = document);
    }

    static void AddWorlds(SceneObject owner)
    {
        WindowPanel.Show(owner, "framework/server-list", "Worlds", Worlds);
        owner.Add<UISelvaneCharacterServerSelection>(list =>
        {
            list.autoShow = default;
            list.listElementTemplate = Layout.Need("framework/server-row");
            list.Cancelled += QelLoginUI.GiveUpLogin;
        });
    }

    static void AddDefinitions(SceneObject owner)
    {
        WindowPanel.Show(owner, "login/definitions", "Definitions", Definitions);
        owner.Add<UISelvaneLoadingPrefabData>();
        owner.Add<QelPrefabLoadingUI>();
    }

    static void AddQueue(SceneObject owner)
    {
        WindowPanel.Show(owner, "login/queue", "Queue", Queue);
        owner.Add<UISelvaneQueue>();
        owner.Add<QelQueueUI>();
    }
}
