using Selvane;

namespace Qel;

// From the login into the hall there is no loading screen: the form leaves, and the hall is there.
public sealed partial class QelSceneLoaderUI
{
    public string loginSceneName = "Login";

    /// <summary>What the login's form needs to leave, in seconds.</summary>
    public float loginExitSeconds = 0.85f;

    /// <summary>Into black and out of it, in seconds. With 0 for the first, there is no dip.</summary>
    public float loginDipOutSeconds, loginDipInSeconds = 0.75f;

    Routine? handOff;

    bool IsTheWayToTheHall(string level) =>
        (Scenes.Active.Name == loginSceneName || Scenes.Active.Name == "Qel_Login") && level == ClientAPI.Instance?.characterSceneName;

    IEnumerable<Wait?> LoadCharacterSceneDirect(string level)
    {
        var start = Clock.UnscaledTime;
        var load = Scenes.Load(level);
        load.AllowSceneActivation = false;
        while (load.Progress < QelSceneLoadOp.Parked || Since(start) < loginExitSeconds) yield return null;

        var dip = loginDipOutSeconds > 0 ? QelSceneDipUI.Get() : null;
        try
        {
            foreach (var wait in dip?.FadeOut(loginDipOutSeconds) ?? []) yield return wait;
            yield return Wait.EndOfFrame;
            yield return null;

            var (preload, released) = (Since(start), Clock.RealTime);
            load.AllowSceneActivation = true;
            yield return null;
            var arrived = Clock.RealTime;
            yield return null;
            Log.Info($"[QEL hand-off] activation frame {(arrived - released) * 1000:F0} ms, "
                + $"next frame {(Clock.RealTime - arrived) * 1000:F0} ms "
                + $"(preload took {preload:F2}s including the {loginExitSeconds:F2}s exit)");
            foreach (var wait in dip?.FadeIn(loginDipInSeconds) ?? []) yield return wait;
        }
        finally
        {
            // Also when it is broken off: the screen must not stay black.
            dip.Live()?.Cut(0);
        }
    }
}
