namespace Selvane;

/// <summary>The clips in which a body with a plain clip player gets about, and how fast they may play. Any may be missing.</summary>
readonly record struct GaitClips(Clip? Idle, Clip? Walk, Clip? Run, Clip? Jump, Clip? SwimIdle, Clip? Swim)
{
    /// <summary>From this square of the speed on, a body counts as moving.</summary>
    const float MovesFrom = 0.1f;

    public required float RunThreshold { get; init; }
    public required (float Walk, float Run, float Jump, float Land) Speeds { get; init; }

    public static bool Moves(Vector3 velocity) => velocity.SquaredLength > MovesFrom;

    /// <summary>Up at one pace, and from the top on the same way back.</summary>
    public void PlayJump(ClipPlayer player, bool isPastApex)
    {
        if (Jump is null) return;
        player.Add(Jump);
        player.SetEnd(Jump.Name, ClipEnd.Hold);
        Play(player, Jump, isPastApex ? -Speeds.Land : Speeds.Jump);
    }

    public void PlayGait(ClipPlayer player, Vector3 velocity, bool swims)
    {
        var speed = velocity.Length;
        if (!Moves(velocity)) Play(player, swims ? SwimIdle : Idle);
        else if (swims) Play(player, Swim, MathF.Min(speed, Speeds.Run));
        else if (speed > RunThreshold) Play(player, Run, MathF.Min(speed, Speeds.Run));
        else Play(player, Walk, MathF.Min(speed, Speeds.Walk));
    }

    public static void Play(ClipPlayer player, Clip? clip, float speed = 1)
    {
        if (clip is null) return;
        player.Add(clip);
        player.SetSpeed(clip.Name, speed);
        player.CrossFade(clip.Name);
    }
}
