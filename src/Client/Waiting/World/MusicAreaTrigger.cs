namespace Selvane;

public enum TrackPlayMode
{
    LoopAll,
    /// <summary>The list once, from its first track.</summary>
    PlayAll,
    /// <summary>The list's next track at each entry.</summary>
    PlayOne,
}

/// <summary>Plays its tracks while the player is within its trigger. No played scene has it: a place has its music from its zone.</summary>
public sealed class MusicAreaTrigger : Component, IRegionVisitor
{
    enum Fade { None, In, Out }

    /// <summary>In volume a second.</summary>
    const float FadeRate = 0.1f;
    /// <summary>A track that was left plays on so softly.</summary>
    const float Faded = 0.1f;
    /// <summary>So many seconds before its end, a track counts as over.</summary>
    const float Tail = 2;

    public SoundClip[] clips = [];
    public float maxVolume = 1, fadeSpeed = 1, secondsBetweenTracks = 5;
    public TrackPlayMode playMode;

    SoundSource source = null!;
    int currentTrack = -1;
    bool playing;
    double? currentTrackEnd, nextTrackStart;
    Fade fade;

    public void OnEntered(Collider other)
    {
        if (playing || clips.Length == 0 || !ClientAPI.IsPlayer(other)) return;
        if (playMode == TrackPlayMode.PlayAll) currentTrack = -1;
        StartNextTrack();
    }

    public void OnLeft(Collider other)
    {
        if (playing && ClientAPI.IsPlayer(other)) (playing, fade) = (false, Fade.Out);
    }

    protected override void OnCreated() => source = Add<SoundSource>(static source => source.Group = Mixer.Main.Find("Music"));

    protected override void OnFrame()
    {
        if (fade == Fade.Out) FadeTo(MathF.Min(Faded, source.Volume));
        if (!playing) return;
        if (fade == Fade.In) FadeTo(maxVolume);
        if (Clock.Time > currentTrackEnd) EndTrack();
        if (Clock.Time > nextTrackStart) StartNextTrack();
    }

    void StartNextTrack()
    {
        currentTrack = (currentTrack + 1) % clips.Length;
        source.Clip = clips[currentTrack];
        source.Volume = 0;
        source.Play();
        playing = true;
        fade = Fade.In;
        currentTrackEnd = Clock.Time + clips[currentTrack].Length - Tail;
        nextTrackStart = null;
    }

    void EndTrack()
    {
        playing = playMode == TrackPlayMode.LoopAll || playMode == TrackPlayMode.PlayAll && currentTrack < clips.Length - 1;
        currentTrackEnd = null;
        nextTrackStart = playing ? Clock.Time + secondsBetweenTracks : null;
    }

    void FadeTo(float volume)
    {
        source.Volume = Maths.MoveTowards(source.Volume, volume, Clock.Step * FadeRate * fadeSpeed);
        if (source.Volume == volume) fade = Fade.None;
    }
}
