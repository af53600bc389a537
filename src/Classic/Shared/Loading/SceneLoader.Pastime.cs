/*
 * Fills the time of a load with pictures, tips and music. `LoadLevel` calls `SetupUI` once `Begin`
 * has stopped the routines of the last load; a teleport starts the tips alone. Pictures and tips
 * run in loops that do not end by themselves when there are several: `StopRoutines` ends them, at
 * the next `Begin` or after the last fade. `LoadNextScene` turns the music down.
 */
namespace Selvane;

// What the player sees and hears meanwhile: pictures, tips and music.
public abstract partial class SceneLoader
{
    const float TimeBetweenTips = 0.75f;

    public bool useBackgrounds = true, ShowDescription = true, RandomTips;

    /// <summary>In seconds.</summary>
    public float TimePerBackground = 5, TimeBetweenBackground = 0.5f, TimePerTip = 5;

    /// <summary>Of the whole opacity or volume, in a second.</summary>
    public float FadeBackgroundSpeed = 2, FadeTipsSpeed = 2, FadeAudioSpeed = 0.5f;

    public float AudioVolume = 1, FinishSoundVolume = 0.5f;
    public SoundClip? FinishSound, BackgroundAudio;

    SoundSource? finishSource;
    Routine? musicFade;

    SoundSource Source => Get<SoundSource>()!;

    void SetupUI(VySceneLoaderInfo info)
    {
        if (useBackgrounds && info.Backgrounds is { Length: > 0 } pictures && OpacityOf(LoaderPiece.Picture) is not null)
        {
            ShowPicture(pictures[0]);
            SetOpacity(LoaderPiece.Picture, 1);
            // The shuffle works on a copy, so the scene's own entry keeps its order.
            if (pictures.Length > 1) StartRoutine(BackgroundTransition([.. pictures]));
        }
        ShowNames(info.DisplayName, ShowDescription ? info.Description : "");
        ShowTips();
        // Clear before it is shown, so that the fade in `StartAsyncOperation` starts from nothing.
        SetOpacity(LoaderPiece.Root, 0);
        Show(LoaderPiece.Root, true);
        Source.Play();
        FadeAudio(fadeIn: true);
    }

    IEnumerable<Wait?> BackgroundTransition(List<Texture> pictures)
    {
        Chance.Shuffle(pictures);
        for (var turn = 0; ; turn++)
        {
            ShowPicture(pictures[turn % pictures.Count]);
            foreach (var wait in Fade(LoaderPiece.Picture, to: 1, FadeBackgroundSpeed * 0.8f)) yield return wait;
            // The delay comes before the fade, so the picture stays whole for that long.
            foreach (var wait in Fade(LoaderPiece.Picture, to: 0, FadeBackgroundSpeed, delay: TimePerBackground)) yield return wait;
            yield return Wait.Seconds(TimeBetweenBackground);
        }
    }

    void ShowTips()
    {
        if (Manager.HasTips && OpacityOf(LoaderPiece.Tip) is not null) StartRoutine(TipsLoop(Manager.TipList));
    }

    IEnumerable<Wait?> TipsLoop(TheTipList tips)
    {
        var current = RandomTips ? Chance.Range(0, tips.Count) : 0;
        ShowTip(tips[current]);
        SetOpacity(LoaderPiece.Tip, 1);
        while (tips.Count > 1)
        {
            foreach (var wait in Fade(LoaderPiece.Tip, to: 0, FadeTipsSpeed, delay: TimePerTip)) yield return wait;
            // A random step of at least 1 and less than the count never brings the same place
            // twice running: from place 3 of 4, steps 1 to 3 lead to 0, 1 or 2.
            current = (current + (RandomTips ? Chance.Range(1, tips.Count) : 1)) % tips.Count;
            ShowTip(tips[current]);
            foreach (var wait in Fade(LoaderPiece.Tip, to: 1, FadeTipsSpeed, delay: TimeBetweenTips)) yield return wait;
        }
    }

    void FadeAudio(bool fadeIn)
    {
        // Two fades at once would pull the volume in opposite directions.
        musicFade?.Stop();
        if (BackgroundAudio is not null) musicFade = StartRoutine(fadeIn ? Swell(AudioVolume, FadeAudioSpeed) : Swell(0, FadeAudioSpeed * 3));
    }

    IEnumerable<Wait?> Swell(float to, float speed)
    {
        for (; Source.Volume != to; Source.Volume = Maths.MoveTowards(Source.Volume, to, DeltaTime * speed)) yield return null;
    }
}
