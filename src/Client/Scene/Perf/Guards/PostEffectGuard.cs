/*
 * Step asks at most every ten seconds whether a volume is in effect, unless LookAgain makes it ask
 * at once, and acts on the remembered answer in between. Cameras it switches off are listed, so
 * that only those are switched on again.
 */
namespace Qel;

/// <summary>Spares the screen's cameras the effects of volumes while no volume has any.</summary>
sealed class PostEffectGuard
{
    const double SecondsBetweenSearches = 10;

    readonly List<Camera> switchedOff = [];
    double nextSearch;
    bool isVolumeLoaded;

    public void LookAgain()
    {
        nextSearch = 0;
        switchedOff.RemoveAll(static camera => camera.Destroyed);
    }

    public void Step(double now)
    {
        if (now >= nextSearch)
        {
            nextSearch = now + SecondsBetweenSearches;
            isVolumeLoaded = PostVolume.AnyInEffect;
        }
        if (isVolumeLoaded) Restore();
        else SwitchOff();
    }

    void SwitchOff()
    {
        for (var i = 0; i < Camera.All.Count; i++)
        {
            // While its flag stays off a camera no longer matches, so scanning at every Step lists
            // it once yet still catches cameras added later.
            if (Camera.All[i] is not { Target: null, TakesVolumes: true } camera) continue;
            camera.TakesVolumes = false;
            switchedOff.Add(camera);
            QelPerfGuards.Note($"post-processing off on {camera.Name} (no post volume loaded)");
        }
    }

    void Restore()
    {
        foreach (var camera in switchedOff) camera.TakesVolumes = true;
        switchedOff.Clear();
    }
}
