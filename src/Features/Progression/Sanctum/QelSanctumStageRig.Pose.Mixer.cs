/*
 * Sits the clone down on its mixer and keeps it seated. EnterPrayerFloatClipMixer plays the way
 * down, if wanted, then has Float start the seated clip and store it in floatState. From then on
 * FloatGuard runs Hover on each call and KeepMixerSeated at intervals; both do nothing while
 * floatState is null.
 */
namespace Qel;

// The prayer float of a body that plays clips on a mixer, as every player's does.
public sealed partial class QelSanctumStageRig
{
    ClipMixer? cloneClipMixer;
    ClipState? floatState;
    bool floatWarned;

    public bool UsesClipMixer => cloneClipMixer.Exists();

    IEnumerable<Wait?> EnterPrayerFloatClipMixer()
    {
        if (SitClip is null && SitDownClip is null)
        {
            Log.Warning($"{Who} is a mixer character, but no sit clips are assigned or harvestable; the clone holds its bind pose.");
            yield break;
        }
        if (playSitDownTransition && SitDownClip is { Length: > ShortestSitDown } down)
        {
            cloneClipMixer!.Play(down, fade: 0, FadeMode.FromStart).Speed = SitDownRate;
            foreach (var wait in SitDown(down.Length)) yield return wait;
        }
        // Looked up afresh, since the clone may have gone during the wait. With only a sit-down
        // clip, floatState stays null.
        if (cloneClipMixer.Live() is not { } mixer || SitClip is not { } sit) yield break;
        Float(mixer, sit, FadeMode.FromStart);
        // With the default fade the first check comes after 0.66 s; during the fade a low weight
        // would look like a lost float.
        floatCheckAt = Clock.UnscaledTime + MathF.Max(sitCrossFade, 0) + FloatCheckSeconds;
    }

    void Float(ClipMixer mixer, Clip floatClip, FadeMode mode)
    {
        floatState = mixer.Play(floatClip, sitCrossFade, mode);
        floatState.Speed = 1;
        // A 2 s clip starts at 1.8 s, and Hover swings it between there and its end.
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
        if (!floatWarned) Log.Warning($"{Tag} the prayer float lost the clone (weight {state.Weight:F2}); putting the sit back.");
        floatWarned = true;
        Float(mixer, state.Clip, FadeMode.FixedSpeed);
    }
}
