namespace Selvane;

/// <summary>Lets a pet stand, trot or gallop on the ground, as fast as its owner takes it along.</summary>
public sealed class PetGait : Component
{
    // In metres a second.
    const float WalksFrom = 0.2f, RunsFrom = 1.6f;
    /// <summary>The speeds at which a cub's paws hold the ground, when its clips play as they were made.</summary>
    const float WalkPace = 0.66f, RunPace = 2.9f;
    /// <summary>How far above or below its owner it finds ground, in metres.</summary>
    const float Stair = 1.5f;
    const int GroundLayers = 1 << Layers.Default | 1 << Layers.Alignment | 1 << Layers.Ground;

    VATPlayer? player;
    (string? Stand, string? Walk, string? Run) clips;
    Vector3 lastPlace;
    float speed;

    protected override void OnEnabled()
    {
        lastPlace = Object.Position;
        speed = 0;
    }

    protected override void OnLateFrame()
    {
        if (Clock.Step <= 0 || (player.Live() ?? FindPlayer()) is not { } body) return;
        // Smoothed, or every late message of the server would be a stumble; capped, for a journey is no run.
        var now = MathF.Min((Object.Position - lastPlace).Flat.Length / Clock.Step, 2 * RunPace);
        speed += (now - speed) * MathF.Min(1, 12 * Clock.Step);
        lastPlace = Object.Position;
        // Its owner may already be up the stairs.
        if (Physics.Ray(Object.Position + Vector3.Up * Stair, Vector3.Down, out var ground, 2 * Stair, GroundLayers, triggers: false))
            Object.Position = ground.Point;

        var (clip, pace) = speed < WalksFrom ? (clips.Stand, 1)
            : speed < RunsFrom ? (clips.Walk, speed / WalkPace)
            : (clips.Run, speed / RunPace);
        if (clip is not null) body.Play(clip, loopClip: true);
        body.speed = pace;
    }

    VATPlayer? FindPlayer()
    {
        player = GetInChildren<VATPlayer>();
        string? Clip(string ending) => player?.clips.Find(clip => clip.name.EndsWith(ending, StringComparison.Ordinal)).name;
        clips = (Clip("_STD"), Clip("_WLK"), Clip("_RUN"));
        return player;
    }
}
