namespace Selvane;

/// <summary>Gives life to a creature without a skeleton: it stands, walks and runs as fast as it is moved.</summary>
public sealed class VATMobController : Component
{
    public float walkThreshold = 0.1f, runThreshold = 4.2f;
    public string stdSuffix = "_STD", wlkSuffix = "_WLK", runSuffix = "_RUN";

    VATPlayer? vat;
    MobController3D? controller;
    string? std, wlk, run;

    protected override void OnEnabled()
    {
        vat = GetInChildren<VATPlayer>();
        controller = GetInParents<MobController3D>();
        (std, wlk, run) = (Find(stdSuffix), Find(wlkSuffix), Find(runSuffix));
    }

    protected override void OnFrame()
    {
        if (vat is null || controller is null) return;
        var clip = controller.Speed < walkThreshold ? std : controller.Speed < runThreshold ? wlk ?? run : run ?? wlk;
        if (clip is not null) vat.Play(clip, loopClip: true);
    }

    string? Find(string suffix) => vat?.clips.Find(clip => clip.name.EndsWith(suffix, StringComparison.Ordinal)).name;
}
