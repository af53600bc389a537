using Selvane;

namespace Qel;

/// <summary>
/// The prayer float of the figure: sitting down, and staying seated. Every player's body plays clips on a mixer; one that has only its
/// state machine is seated by that.
/// </summary>
sealed class PrayerFloat
{
    /// <summary>The owner's clips; without them the character's own are taken.</summary>
    public readonly record struct Clips(Clip? Sit, Clip? SitDown, Clip? StandUp);

    const string SIT_STATE = "02_ASU_SIT", SITDOWN_STATE = "02_ASU_SITDown";
    const float FloatCheckSeconds = 0.5f;
    /// <summary>A way down that is shorter than this is not worth playing.</summary>
    const float ShortestSitDown = 0.05f;

    readonly string who;
    readonly Clips clips;
    readonly float crossFade;
    readonly ClipMixer? cloneClipMixer;
    readonly Animator? cloneAnimator;
    ClipState? floatState;
    /// <summary>The state machine has been seated, and is watched from now on.</summary>
    bool legacyFloat;
    bool floatWarned;
    double floatCheckAt;

    /// <param name="who">How the log's lines about the figure begin.</param>
    /// <param name="own">The character's own clips.</param>
    /// <param name="crossFade">Seconds into the seated loop.</param>
    public PrayerFloat(SceneObject clone, string who, SelvaneClipMixerDriver? own, Clips clips, float crossFade)
    {
        this.who = who;
        this.clips = clips;
        this.crossFade = crossFade;
        SitClip = clips.Sit ?? own?.sit;
        SitDownClip = clips.SitDown ?? own?.sitDown;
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

    /// <summary>Whether it is seen sitting down, and how fast.</summary>
    public bool PlaysSitDown { get; init; }
    public float SitDownRate { get; init; } = 1;

    public Clip? SitClip { get; }
    public Clip? SitDownClip { get; }
    public bool UsesClipMixer => cloneClipMixer.Exists();
    public bool IsSittingDown { get; private set; }
    public Wait CrossFadeOver => Wait.RealSeconds(MathF.Max(crossFade, 0) + 0.05f);

    /// <summary>The time at which the seated part of a clip begins: one that does not loop has only its end to offer.</summary>
    public static float HoldFrom(Clip clip) => clip.Loops ? 0 : 0.9f * clip.Length;

    public IEnumerable<Wait?> Enter()
    {
        Log.Info(UsesClipMixer
            ? $"{who} prayer float runs on the mixer path: no controller, the deva clips are played straight into the mixer's graph."
            : $"{who} prayer float runs on the legacy controller path (controller, override and state hashes).");
        foreach (var wait in UsesClipMixer ? EnterPrayerFloatClipMixer() : EnterPrayerFloatAnimator()) yield return wait;
        legacyFloat = !UsesClipMixer;
    }

    /// <summary>Each frame: a figure that something else has moved sits down again.</summary>
    public void Guard()
    {
        Hover();
        if (Clock.UnscaledTime < floatCheckAt) return;
        floatCheckAt = Clock.UnscaledTime + FloatCheckSeconds;
        if (legacyFloat) KeepAnimatorSeated();
        else KeepMixerSeated();
    }

    /// <summary>Lasts until the seated loop has to begin fading in.</summary>
    IEnumerable<Wait?> SitDown(float clipLength)
    {
        IsSittingDown = true;
        yield return Wait.Seconds(MathF.Max(clipLength / SitDownRate - crossFade, ShortestSitDown));
        IsSittingDown = false;
    }

    /// <summary>Puts the owner's clips in the place of the table's own, unless somebody has replaced clips before.</summary>
    void ApplyDevaSitOverride(Animator animator)
    {
        if (animator.Table is not { Base: null } table || (clips.Sit ?? clips.SitDown ?? clips.StandUp) is null) return;
        var replaced = new StateTable(table);
        foreach (var clip in replaced.Clips)
        {
            bool Says(string word) => clip.Name.Contains(word, StringComparison.OrdinalIgnoreCase);
            var ours = Says("sitdown") ? clips.SitDown : Says("standup") ? clips.StandUp : Says("sit") ? clips.Sit : null;
            if (ours is null) continue;
            replaced.Replace(clip, ours);
            animator.Table = replaced;
        }
    }

    IEnumerable<Wait?> EnterPrayerFloatAnimator()
    {
        const float UsualSitDownSeconds = 1.1f;
        if (cloneAnimator.Live() is not { } animator) yield break;
        animator.SetBool("Standup", false);
        animator.SetBool("Sitdown", false);
        var length = clips.SitDown?.Length ?? UsualSitDownSeconds;
        if (PlaysSitDown && length > ShortestSitDown && animator.Play(SITDOWN_STATE))
        {
            animator.Speed = SitDownRate;
            animator.Update(0);
            foreach (var wait in SitDown(length)) yield return wait;
            animator.Speed = 1;
            animator.Live()?.CrossFade(SIT_STATE, crossFade);
        }
        else if (animator.Play(SIT_STATE))
        {
            animator.Update(0);
        }
        else
        {
            // The table's own transitions know the way.
            animator.SetBool("Sitdown", true);
            yield return Wait.Frames(2);
            animator.SetBool("Sitdown", false);
        }
    }

    void KeepAnimatorSeated()
    {
        if (cloneAnimator.Live() is { IsChanging: false } animator && animator.HasState(SIT_STATE) && !animator.Current.Is(SIT_STATE))
            animator.CrossFade(SIT_STATE, crossFade);
    }

    IEnumerable<Wait?> EnterPrayerFloatClipMixer()
    {
        if (SitClip is null && SitDownClip is null)
        {
            Log.Warning($"{who} is a mixer character, but no sit clips are assigned or harvestable; the clone holds its bind pose.");
            yield break;
        }
        if (PlaysSitDown && SitDownClip is { Length: > ShortestSitDown } down)
        {
            cloneClipMixer!.Play(down, fade: 0, FadeMode.FromStart).Speed = SitDownRate;
            foreach (var wait in SitDown(down.Length)) yield return wait;
        }
        if (cloneClipMixer.Live() is not { } mixer || SitClip is not { } sit) yield break;
        Float(mixer, sit, FadeMode.FromStart);
        floatCheckAt = Clock.UnscaledTime + MathF.Max(crossFade, 0) + FloatCheckSeconds;
    }

    void Float(ClipMixer mixer, Clip floatClip, FadeMode mode)
    {
        floatState = mixer.Play(floatClip, crossFade, mode);
        floatState.Speed = 1;
        if (!floatClip.Loops) floatState.Time = HoldFrom(floatClip);
    }

    /// <summary>A clip that does not loop plays its end forth and back.</summary>
    void Hover()
    {
        if (floatState is not { Loops: false } state) return;
        var floatFrom = HoldFrom(state.Clip);
        if (state.Speed > 0 && state.Time >= state.Length) (state.Time, state.Speed) = (state.Length, -1);
        else if (state.Speed < 0 && state.Time <= floatFrom) (state.Time, state.Speed) = (floatFrom, 1);
    }

    void KeepMixerSeated()
    {
        if (cloneClipMixer.Live() is not { } mixer || floatState is not { } state) return;
        if (mixer.IsPlaying(state.Clip) && state.Weight >= 0.5f) return;
        if (!floatWarned)
            Log.Warning($"{QelSanctumStageRig.Tag} the prayer float lost the clone (weight {state.Weight:F2}); putting the sit back.");
        floatWarned = true;
        Float(mixer, state.Clip, FadeMode.FixedSpeed);
    }
}
