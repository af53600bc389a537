/*
 * Fills the loading screen with what its scene entry offers. SetupUI sets the first picture and
 * the texts, then starts loops for pictures and tips and lets the music swell. The loops run
 * beside the load as routines and share the Fade helper; they are stopped with all the others when
 * a load begins or ends.
 */
namespace Selvane;

// What the player sees and hears meanwhile: pictures, tips and music.
public sealed partial class UISelvaneSceneLoader
{
    const float TimeBetweenTips = 0.75f;

    public bool useBackgrounds = true, ShowDescription = true, RandomTips;

    /// <summary>In seconds.</summary>
    public float TimePerBackground = 5, TimeBetweenBackground = 0.5f, TimePerTip = 5;

    /// <summary>Of the whole opacity or volume, in a second.</summary>
    public float FadeBackgroundSpeed = 2, FadeTipsSpeed = 2, FadeAudioSpeed = 0.5f;

    public float AudioVolume = 1, FinishSoundVolume = 0.5f;
    public SoundClip? FinishSound, BackgroundAudio;

    Element? BackgroundImage;
    Label? SceneNameText, DescriptionText, TipText;
    SoundSource? finishSource;
    Routine? musicFade;

    SoundSource Source => Get<SoundSource>()!;

    void SetupUI(VySceneLoaderInfo info)
    {
        if (useBackgrounds && info.Backgrounds is { Length: > 0 } pictures && BackgroundImage is { } wall)
        {
            (wall.Style.BackgroundImage, wall.Style.Tint, wall.Style.Opacity) = (pictures[0], Colour.White, 1);
            // The list is a copy, so shuffling it leaves the order in the scene entry alone. A
            // single picture simply stays.
            if (pictures.Length > 1) StartRoutine(BackgroundTransition(wall, [.. pictures]));
        }
        SceneNameText?.Text = info.DisplayName;
        DescriptionText?.Text = ShowDescription ? info.Description : "";
        ShowTips();
        // Starts out transparent, because StartAsyncOperation fades it in.
        RootUI?.Style.Opacity = 0;
        UITools.ShowElement(RootUI);
        Source.Play();
        FadeAudio(fadeIn: true);
    }

    IEnumerable<Wait?> BackgroundTransition(Element wall, List<Texture> pictures)
    {
        Chance.Shuffle(pictures);
        for (var turn = 0; ; turn++)
        {
            // With three pictures the turns 0 to 4 show 0, 1, 2, 0, 1.
            wall.Style.BackgroundImage = pictures[turn % pictures.Count];
            foreach (var wait in Fade(wall, to: 1, FadeBackgroundSpeed * 0.8f)) yield return wait;
            foreach (var wait in Fade(wall, to: 0, FadeBackgroundSpeed, delay: TimePerBackground)) yield return wait;
            yield return Wait.Seconds(TimeBetweenBackground);
        }
    }

    void ShowTips()
    {
        // TipsLoop reads a tip at once and relies on this check.
        if (Manager.HasTips && TipText is not null) StartRoutine(TipsLoop(TipText, Manager.TipList));
    }

    IEnumerable<Wait?> TipsLoop(Label label, TheTipList tips)
    {
        var current = RandomTips ? Chance.Range(0, tips.Count) : 0;
        (label.Text, label.Style.Opacity) = (tips[current], 1);
        // A single tip stays, and the routine ends.
        while (tips.Count > 1)
        {
            foreach (var wait in Fade(label, to: 0, FadeTipsSpeed, delay: TimePerTip)) yield return wait;
            // A random step is at least 1 and less than the count, so the same tip never follows
            // itself: with 5 tips, 3 plus a step of 4 gives 7, which wraps to 2.
            current = (current + (RandomTips ? Chance.Range(1, tips.Count) : 1)) % tips.Count;
            label.Text = tips[current];
            foreach (var wait in Fade(label, to: 1, FadeTipsSpeed, delay: TimeBetweenTips)) yield return wait;
        }
    }

    void FadeAudio(bool fadeIn)
    {
        // Two fades at once would pull the volume in opposite directions.
        musicFade?.Stop();
        // Fading out is three times as quick: at a speed of 0.5, full volume takes 2 seconds to
        // come and about 0.67 to go.
        if (BackgroundAudio is not null) musicFade = StartRoutine(fadeIn ? Swell(AudioVolume, FadeAudioSpeed) : Swell(0, FadeAudioSpeed * 3));
    }

    IEnumerable<Wait?> Swell(float to, float speed)
    {
        for (; Source.Volume != to; Source.Volume = Maths.MoveTowards(Source.Volume, to, DeltaTime * speed)) yield return null;
    }
}
