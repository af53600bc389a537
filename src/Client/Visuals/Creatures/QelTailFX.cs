namespace Qel;

/// <summary>The trails and sparks behind something that moves: the faster it goes, the more sparks.</summary>
public sealed class QelTailFX : Component
{
    /// <summary>A longer step within one frame is a jump, across which no streak is drawn.</summary>
    public const float JumpMetres = 6;

    /// <summary>Sparks a second at rest, and how many more for each metre a second.</summary>
    public const float IdleSparks = 5, SparksPerMetre = 4;

    /// <summary>Shares a second by which the speed follows the real one.</summary>
    const float Smoothing = 8;

    public static new bool Enabled = true;

    List<Trail> trails = [];
    ParticleEmitter? sparks;
    Vector3 last;
    float speed;

    public void Clear()
    {
        foreach (var trail in trails) trail.Clear();
        sparks?.Clear();
    }

    protected override void OnCreated()
    {
        trails = Object.GetAllInChildren<Trail>(inactive: true);
        sparks = GetInChildren<ParticleEmitter>(inactive: true);
    }

    protected override void OnEnabled() => StartOver();

    protected override void OnLateFrame()
    {
        FollowSwitch();
        var moved = Vector3.Distance(last, Object.Position);
        if (moved > JumpMetres)
        {
            StartOver();
            return;
        }
        last = Object.Position;
        if (Clock.Step > 0) speed = Maths.Lerp(speed, moved / Clock.Step, Clock.Step * Smoothing);
        sparks?.Rate = IdleSparks + speed * SparksPerMetre;
    }

    void StartOver()
    {
        last = Object.Position;
        speed = 0;
        Clear();
    }

    void FollowSwitch()
    {
        foreach (var trail in trails) trail.Enabled = Enabled;
        if (sparks is null || sparks.IsPlaying == Enabled) return;
        if (Enabled) sparks.Play();
        else
        {
            sparks.Stop();
            sparks.Clear();
        }
    }
}
