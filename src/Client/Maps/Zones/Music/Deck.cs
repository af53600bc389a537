/*
 * Keeps one source supplied from a playlist. SetList only notes a new list while something is
 * loaded; Tick then fades the old one out, lets ApplyPending swap them and fades back in. Cue asks
 * the shelf for a track, which may come later, so Tick looks for it each time.
 */
namespace Qel;

/// <summary>Plays one playlist round and round, and changes to another through silence.</summary>
sealed class Deck(SoundSource source, TrackShelf shelf)
{
    const float Silent = 0.0005f, FadedOut = 0.001f;

    QelMusicTable.Clip?[] list = [];
    QelMusicTable.Clip?[]? pending;
    ContentLoad<SoundClip>? awaited;
    int index;
    float fade = 1, quietFor;

    /// <summary>Tells its playlist from any other.</summary>
    public string Key { get; private set; } = "";
    public float Volume => source.Volume;

    public void SetList(QelMusicTable.Clip?[]? tracks)
    {
        // While a change is pending, even the current key goes through, so that a return to the
        // old list replaces the one that waits.
        if (pending is null && QelZoneDirector.KeyOf(tracks) == Key) return;
        pending = tracks ?? [];
        if (source.Clip is not null) return;
        fade = 0;
        ApplyPending();
    }

    public void SkipFade() => fade = 1;

    /// <param name="level">How loud it is to be, apart from its own fade.</param>
    public void Tick(float step, float level, float changeSeconds, float pauseAfterSeconds)
    {
        // Each fade takes half the change: 1.5 seconds give 0.75 down and 0.75 up.
        fade = Maths.MoveTowards(fade, pending is null ? 1 : 0, step / MathF.Max(changeSeconds / 2, 0.05f));
        if (pending is not null && fade <= FadedOut) ApplyPending();
        PlayWhatHasCome();
        source.Volume = fade * level;
        quietFor = source.Volume > Silent ? 0 : quietFor + step;
        if (source.Volume > Silent) KeepPlaying();
        else if (quietFor > pauseAfterSeconds && source.IsPlaying) source.Pause();
    }

    void KeepPlaying()
    {
        if (source.Clip is null || source.IsPlaying) return;
        // Resuming tells a paused track from one that has ended: if it still does not play, it is
        // over and the next is due.
        source.Resume();
        if (source.IsPlaying || awaited is not null) return;
        if (list.Length < 2) source.Play();
        else Cue((index + 1) % list.Length);
    }

    void ApplyPending()
    {
        list = pending!;
        Key = QelZoneDirector.KeyOf(pending);
        pending = null;
        // A late track of the old list must not start in the new one.
        awaited = null;
        if (list.Length > 0) Cue(0);
        else
        {
            source.Stop();
            source.Clip = null;
        }
    }

    void Cue(int track)
    {
        index = track;
        awaited = shelf.Fetch(list[track]);
        PlayWhatHasCome();
    }

    void PlayWhatHasCome()
    {
        if (awaited is not { IsDone: true, Result: var clip }) return;
        awaited = null;
        if (clip is null) return;
        source.Clip = clip;
        source.IsLooping = list.Length < 2;
        source.Play();
    }
}
