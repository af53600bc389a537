using Selvane;

namespace Qel;

/// <summary>The screens between scenes. One of them is made with the client, and stays for the whole run.</summary>
static class LoadingScreens
{
    /// <summary>The loading screen of the set-up.</summary>
    public static Template Template => Resources.Load<Template>(Setup.Current switch
    {
        Setups.Canvas => "UI/CanvasSceneLoader",
        Setups.Documents => "UI/DocumentSceneLoader",
        _ => "UI/Qel_SceneLoader",
    })!;

    /// <summary>Above every window and all of the HUD.</summary>
    const float Order = 35000;

    [Template("UI/Qel_SceneLoader")]
    static void OfTheGame(SceneObject owner)
    {
        owner.Add<Document>(document =>
        {
            document.Panel = WindowPanel.Shared;
            document.TakeOwnPanel("Loading", Order);
        });
        owner.Add<QelSceneLoaderUI>(loader =>
        {
            loader.tree = Layout.Need("travel/scene-loader");
            loader.atlas = Resources.Load<QelLoaderAtlas>(QelLoaderAtlas.ResourcePath);
            loader.ambience = Resources.Load<SoundClip>("Sounds/lakeNight");
            loader.finishSting = Resources.Load<SoundClip>("Sounds/altarOpen");
            // As soon as nothing shows through, and without making anybody look at a full bar.
            loader.holdBeforeActivateSeconds = loader.fadeInSeconds;
            loader.holdFullSeconds = 0.1f;
            // Most of what would make a new scene stutter has been drawn by then.
            loader.steadyFrames = 6;
            loader.steadySeconds = 0.2f;
        });
    }

    [Template("UI/DocumentSceneLoader")]
    static void OfTheDocuments(SceneObject owner)
    {
        owner.Add<DontDestroy>();
        WindowPanel.Show(owner, "framework/scene-loader", "Loading", Order);
        owner.Add<UISelvaneSceneLoader>(loader => loader.LoadingTextFormat = "{0}%");
        owner.Add<QelLoaderFX>();
    }

    [Template("UI/CanvasSceneLoader")]
    static void OfTheCanvas(SceneObject owner)
    {
        owner.Add<DontDestroy>();
        Resources.Load<Template>("canvas/loading/scene-loader")!.Make(owner).Get<VySceneLoader>()!.LoadingTextFormat = "{0}%";
    }
}
