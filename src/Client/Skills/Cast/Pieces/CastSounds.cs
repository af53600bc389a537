/*
 * Plays a caster's sounds through two sources: one for the voice, made by SetUp unless one was
 * given, and one for everything else, made when PlayFx first needs it. PlayFx asks for no layer
 * itself, so whoever plays a stage's sound has to check LayerOn first. Since all effects share one
 * source, it holds one loop at a time, which StopLoopFx ends.
 */
namespace Qel;

/// <summary>The caster's voice, the sounds of effects that bring none, and the layers that switch them off.</summary>
sealed class CastSounds(Component owner, CastTrace trace)
{
    public const float Loudness = 0.9f;
    /// <summary>In seconds; a shorter delay is none.</summary>
    const float LeastDelay = 0.01f;

    public SoundSource? voice;
    public bool sfxReady = true, sfxActivate = true, sfxVoice, sfxImpact = true, sfxWeapon = true;

    SoundSource? _fx;

    /// <summary>
    /// Any stage not named here, and not just the activation, follows sfxActivate.
    /// </summary>
    public bool LayerOn(string stage) => stage switch
    {
        SkillStages.Ready or SkillStages.Cast => sfxReady,
        SkillStages.Impact => sfxImpact,
        _ => sfxActivate,
    };

    public void PlayVoice(OndaraSkillDef skill, string sex)
    {
        if (!sfxVoice || voice.Live() is not { } source) return;
        var who = sex == SkillAnimSet.Woman ? "woman" : "man";
        var spoken = skill.sounds.FindAll(sound => sound.clipAsset is not null);
        // Prefers a cry of the caster's own sex and otherwise takes the first that has a clip; the
        // trace then notes the other sex.
        if ((spoken.Find(sound => sound.who == who) ?? spoken.FirstOrDefault()) is not { } cry) return;
        source.PlayOnce(cry.clipAsset, Loudness);
        trace.Tr("voice", $"{cry.clip}{(cry.who == who ? "" : " (other sex)")}");
    }

    public void PlaySoundFallback(SkillSoundFallback? substitute)
    {
        if (substitute?.clipAsset is null) return;
        trace.Tr("sound", $"{substitute.clip} (substitute — {substitute.why})");
        PlayFx(substitute.clipAsset);
    }

    public void PlayWeaponAttackOk(WeaponDef? weapon)
    {
        if (sfxWeapon && weapon is not null) PlayFx(Chance.Pick(weapon.attackOkAssets.FindAll(sound => sound is not null)));
    }

    public void PlayFx(SoundClip? clip, float delay = 0, bool loop = false)
    {
        if (clip is null) return;
        trace.Tr("sound", $"{clip.Name} delay={delay:F2} loop={loop}");
        // A destroyed source counts as none, so a new one is made in its place.
        var source = _fx = _fx.Live() ?? AddSource(spatial: 0.5f);
        if (loop)
        {
            // A loop occupies the source's own clip, so a second loop replaces the first.
            source.Clip = clip;
            source.IsLooping = true;
            source.Play(delay > LeastDelay ? delay : 0);
        }
        else if (delay > LeastDelay) owner.After(delay, () => source.Live()?.PlayOnce(clip, Loudness));
        else source.PlayOnce(clip, Loudness);
    }

    public void StopLoopFx()
    {
        // Without a loop the source is left alone, so single sounds play on.
        if (_fx.Live() is not { IsLooping: true } source) return;
        source.Stop();
        source.IsLooping = false;
        source.Clip = null;
    }

    public void SetUp()
    {
        voice ??= AddSource(spatial: 0.4f);
        voice.Group ??= OndaraFxEffect.SfxGroup();
        // Adds a listener to the main camera only if no other is found in the scenes.
        if (Camera.Main is { } camera && camera.Get<SoundListener>() is null && Scenes.FindComponent<SoundListener>() is null)
            camera.Add<SoundListener>();
    }

    SoundSource AddSource(float spatial) => owner.Add<SoundSource>(source =>
    {
        source.Spatial = spatial;
        source.Falloff = SoundFalloff.Linear;
        source.SmallestDistance = 8;
        source.LargestDistance = 60;
        source.Group = OndaraFxEffect.SfxGroup();
    });
}
