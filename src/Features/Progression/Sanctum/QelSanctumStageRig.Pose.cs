namespace Qel;

// The prayer float: sitting down, and staying seated.
public sealed partial class QelSanctumStageRig
{
    const float FloatCheckSeconds = 0.5f;
    /// <summary>A way down that is shorter than this is not worth playing.</summary>
    const float ShortestSitDown = 0.05f;

    /// <summary>The owner's clips; without them the character's own are taken.</summary>
    public Clip? devaSit, devaSitDown, devaStandup;

    public bool playSitDownTransition;
    public float sitDownSpeed = 3.1f, sitCrossFade = 0.16f;

    Clip? harvestedSit, harvestedSitDown;
    Routine? sitCo;
    bool sittingDown;
    double floatCheckAt;

    Clip? SitClip => devaSit ?? harvestedSit;
    Clip? SitDownClip => devaSitDown ?? harvestedSitDown;
    float SitDownRate => MathF.Max(sitDownSpeed, 0.1f);
    Wait CrossFadeOver => Wait.RealSeconds(MathF.Max(sitCrossFade, 0) + 0.05f);

    /// <summary>Where the seated part of a clip begins: one that does not loop has only its end to offer.</summary>
    static float HoldFrom(Clip clip) => clip.Loops ? 0 : 0.9f * clip.Length;

    void HarvestClips(SceneObject source)
    {
        var driver = source.GetInChildren<SelvaneClipMixerDriver>(inactive: true);
        harvestedSit = driver?.sit;
        harvestedSitDown = driver?.sitDown;
    }

    void PrepareAnimation(SceneObject clone)
    {
        if (cloneSkeleton.Live() is { } skeleton) (skeleton.FollowsPath, skeleton.EveryFrames) = (false, 1);
        cloneClipMixer = clone.Get<ClipMixer>();
        if (cloneClipMixer is { } mixer)
        {
            // The character may have been stunned or slowed.
            mixer.Paused = false;
            mixer.Speed = 1;
            // Its state machine would move the bones until the mixer has something to play.
            clone.Get<Animator>()?.Enabled = false;
            return;
        }
        cloneAnimator = clone.GetOrAdd<Animator>();
        cloneAnimator.Speed = 1;
        ApplyDevaSitOverride(cloneAnimator);
        cloneAnimator.Rebind();
    }

    /// <summary>The pose that the fits measure.</summary>
    void PoseOnSettledFloat()
    {
        if (SitClip is { } sit) Sample(sit, HoldFrom(sit));
        else if (SitDownClip is { } down) Sample(down, down.Length);
    }

    IEnumerable<Wait?> EnterPrayerFloat()
    {
        yield return null;
        if (!IsLive) yield break;
        Log.Info(UsesClipMixer
            ? $"{Who} prayer float runs on the mixer path: no controller, the deva clips are played straight into the mixer's graph."
            : $"{Who} prayer float runs on the legacy controller path (controller, override and state hashes).");
        foreach (var wait in UsesClipMixer ? EnterPrayerFloatClipMixer() : EnterPrayerFloatAnimator()) yield return wait;
        legacyFloat = !UsesClipMixer;
        if (!framingPreSolved && !PixelFitted)
            foreach (var wait in SettleOnStage()) yield return wait;
        yield return CrossFadeOver;
        ReportAchievedSize();
        foreach (var wait in BodyFitted ? BodySettle() : ReportRefine()) yield return wait;
    }

    /// <summary>Lasts until the seated loop has to begin fading in.</summary>
    IEnumerable<Wait?> SitDown(float clipLength)
    {
        sittingDown = true;
        yield return Wait.Seconds(MathF.Max(clipLength / SitDownRate - sitCrossFade, ShortestSitDown));
        sittingDown = false;
    }

    void FloatGuard()
    {
        Hover();
        if (Clock.UnscaledTime < floatCheckAt) return;
        floatCheckAt = Clock.UnscaledTime + FloatCheckSeconds;
        if (legacyFloat) KeepAnimatorSeated();
        else KeepMixerSeated();
    }

    void ForgetPose()
    {
        sitCo?.Stop();
        sitCo = null;
        harvestedSit = null;
        harvestedSitDown = null;
        cloneClipMixer = null;
        cloneAnimator = null;
        floatState = null;
        sittingDown = floatWarned = legacyFloat = false;
    }
}
