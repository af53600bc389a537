namespace Qel;

/// <summary>Borrows a body's animation for a pose of the stage, and gives it back to whatever moved the body before.</summary>
sealed class Seat
{
    readonly SceneObject model;
    readonly SelvaneClipMixerDriver? driver;
    readonly ClipMixer mixer;
    readonly bool isMixerBorrowed;
    /// <summary>The former clip of a body without a driver.</summary>
    readonly Clip? before;
    readonly float fadeBack;

    public Seat(SceneObject model, Skeleton skeleton, float fadeBack)
    {
        this.model = model;
        this.fadeBack = fadeBack;
        driver = model.GetInChildren<SelvaneClipMixerDriver>(inactive: true);
        driver?.Enabled = false;
        var own = model.GetInChildren<ClipMixer>(inactive: true);
        mixer = own ?? skeleton.Add<ClipMixer>();
        isMixerBorrowed = own is not null;
        before = own?.Current?.Clip;
    }

    public bool IsInView => model.Live() is { ActiveInTree: true };

    public void Play(Clip clip, float fade)
    {
        if (mixer.Live()?.Play(clip, fade) is { } state) (state.Time, state.Speed) = (0, 1);
    }

    public void ReleaseSeat()
    {
        if (!mixer.Exists()) return;
        if (!isMixerBorrowed)
        {
            mixer.Stop();
            mixer.Skeleton?.ToRest();
            mixer.DestroyNow();
        }
        else if (driver is null && before is not null)
        {
            mixer.Play(before, IsInView ? fadeBack : 0);
        }
        driver.Live()?.Enabled = true;
    }
}
