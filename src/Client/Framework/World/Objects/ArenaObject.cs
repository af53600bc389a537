namespace Selvane;

/// <summary>A gate that rises when the match begins, and is down again before the next one.</summary>
public sealed class ArenaObject : ListeningComponent
{
    public float moveDistanceY = 4;
    /// <summary>How long it takes, and how long each of its jerks; in seconds.</summary>
    public float movetime = 3, timeStep = 0.1f;
    /// <summary>One of them is heard.</summary>
    public List<SoundClip> soundClip = [];
    public bool soundClip3D = true;
    public float soundVolume = 1;

    float? closedAt;
    float destinationPosition;

    public void MoveObject()
    {
        PlaySound();
        Rise();
    }

    public void PlaySound()
    {
        if (soundClip.Count == 0) return;
        var source = Add<SoundSource>();
        source.Clip = soundClip[Chance.Range(0, soundClip.Count)];
        source.Spatial = soundClip3D ? 1 : 0;
        source.Group = SelvaneSettings.Instance?.masterMixer?.Find("SFX");
        source.Volume = SoundSystem.SoundEffectVolume * soundVolume;
        source.Play();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Reply("arena_setup", _ => Object.LocalPosition = Object.LocalPosition with { Y = closedAt ?? Object.LocalPosition.Y });
        wiring.Reply("arena_started", _ =>
        {
            closedAt ??= Object.LocalPosition.Y;
            destinationPosition = closedAt.Value + moveDistanceY;
            MoveObject();
        });
    }

    void Rise()
    {
        var left = destinationPosition - Object.LocalPosition.Y;
        if (left <= 0) return;
        Object.LocalPosition += Vector3.Up * MathF.Min(left, moveDistanceY * timeStep / movetime);
        Clock.Later(timeStep, () => this.Live()?.Rise());
    }
}
