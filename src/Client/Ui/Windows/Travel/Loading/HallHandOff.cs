using Selvane;

namespace Qel;

/// <summary>From the login into the hall there is no loading screen: the form leaves, and the hall is there. All times are in seconds.</summary>
public static class HallHandOff
{
    public static bool IsTheWay(string loginScene, string level) =>
        (Scenes.Active.Name == loginScene || Scenes.Active.Name == "Qel_Login") && level == ClientAPI.Instance?.characterSceneName;

    /// <param name="exit">What the login's form needs to leave; with 0 for the way into black there is no dip.</param>
    public static IEnumerable<Wait?> Go(string level, float exit, float intoBlack, float outOfBlack)
    {
        var start = Clock.UnscaledTime;
        var load = Scenes.Load(level);
        load.AllowSceneActivation = false;
        while (load.Progress < QelSceneLoadOp.Parked || Clock.UnscaledTime - start < exit) yield return null;

        var dip = intoBlack > 0 ? QelSceneDipUI.Get() : null;
        try
        {
            foreach (var wait in dip?.FadeOut(intoBlack) ?? []) yield return wait;
            yield return Wait.EndOfFrame;
            yield return null;

            var preload = Clock.UnscaledTime - start;
            var released = Clock.RealTime;
            load.AllowSceneActivation = true;
            yield return null;
            var arrived = Clock.RealTime;
            yield return null;
            Log.Info($"[QEL hand-off] activation frame {(arrived - released) * 1000:F0} ms, "
                + $"next frame {(Clock.RealTime - arrived) * 1000:F0} ms "
                + $"(preload took {preload:F2}s including the {exit:F2}s exit)");
            foreach (var wait in dip?.FadeIn(outOfBlack) ?? []) yield return wait;
        }
        finally
        {
            // Also when it is broken off: the screen must not stay black.
            dip.Live()?.Cut(0);
        }
    }
}
