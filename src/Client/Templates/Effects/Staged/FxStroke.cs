namespace Qel;

/// <summary>One stage of a <see cref="FxSheet"/>. It is told metres, degrees and seconds, and works out the units of the record.</summary>
public sealed class FxStroke(OndaraFxStage stage)
{
    const float UnitsPerMetre = 10, TenthsPerMetre = 100;

    /// <summary>A stage sends one burst in a frame at most; this gap is kept at 30 frames a second too.</summary>
    const float ShortestGap = 0.03f;

    float[] sizes = [1];
    Colour[] colours = [Colour.White];
    float opening, closing;

    public Texture? Texture { get; init; }
    public OndaraFxModelData? Model { get; init; }
    public SoundClip? Sound { get; init; }

    bool IsParticles => stage.type == OndaraFxStage.Particles;

    // When and where

    public FxStroke During(float from, float to) => With(() => (stage.lifeStart, stage.lifeEnd) = (from, to));
    public FxStroke Repeating(int times) => With(() => stage.cycles = times);
    public FxStroke At(string socket) => With(() => stage.socket = socket);
    public FxStroke AtFeet() => At("Root");
    public FxStroke AtChest() => At("Din");
    public FxStroke Overhead() => With(() =>
    {
        stage.socket = "Root";
        stage.pos = Vector3.Right * (OndaraFxStage.OverheadMark + 1);
    });
    public FxStroke Raised(float metres) => Moved(Vector3.Up * metres);

    public FxStroke Moved(Vector3 metres) =>
        With(() => stage.pos = metres * (stage.type == OndaraFxStage.Plane ? UnitsPerMetre : TenthsPerMetre));

    /// <summary>Rolls a model about the way that it faces.</summary>
    public FxStroke Rolled(float degrees) => With(() => stage.rot.Z = degrees * Maths.Radians);

    /// <summary>Spins a plane, or lets particles circle their emitter, by so many degrees a second.</summary>
    public FxStroke Turning(float degrees) => With(() => stage.rot.Z = degrees * Maths.Radians / (IsParticles ? 60 : 1));

    // Its looks, at even steps through its life, or that of a particle

    /// <summary>The width in metres; for a model, how many times its own size.</summary>
    public FxStroke Sized(params float[] steps) => With(() => sizes = steps);

    public FxStroke Tinted(params Colour[] steps) => With(() => colours = steps);

    /// <summary>Comes out of the dark and goes back into it, in so many seconds.</summary>
    public FxStroke Fading(float @in, float @out = 0) => With(() => (opening, closing) = (@in, @out));

    /// <summary>Particles so many times as high as they are wide.</summary>
    public FxStroke Stretched(float by) => With(() => stage.sizeY = by);

    // Particles

    /// <summary>All at once, when the stage begins; it ends with them.</summary>
    public FxStroke Once(int count, float life, float at = 0) => During(at, at + life).Sending(count, gap: 1000, life);

    public FxStroke PerSecond(float rate, float life)
    {
        var count = (int)MathF.Ceiling(rate * ShortestGap);
        return Sending(count, count / rate, life);
    }

    /// <summary>To all sides, and slowing down.</summary>
    public FxStroke Bursting(float speed, float kept = 0.92f) =>
        With(() =>
        {
            stage.shape = OndaraFxStage.Burst;
            stage.radius = speed * TenthsPerMetre;
            stage.damp = kept;
        });

    /// <summary>Out of a level square that reaches so far from the middle; at a speed below 0 they fall.</summary>
    public FxStroke Rising(float reach, float speed) => Leaving(OndaraFxStage.Square, reach, speed);

    /// <summary>Level, away from the middle; at a speed below 0 towards it.</summary>
    public FxStroke Spreading(float reach, float speed) => Leaving(OndaraFxStage.Radial, reach, speed);

    /// <summary>Upwards, by metres a second squared. What is pulled does not slow down.</summary>
    public FxStroke Pulled(float up) => With(() => stage.accel = Vector3.Up * (up * TenthsPerMetre));

    public FxStroke StayingBehind() => With(() => stage.worldSpace = true);

    FxStroke Sending(int count, float gap, float life) =>
        With(() =>
        {
            stage.emitCount = count;
            stage.emitInterval = gap;
            stage.particleLife = life + ParticleStage.EarlyDeath;
        });

    FxStroke Leaving(int shape, float reach, float speed) =>
        With(() =>
        {
            stage.shape = shape;
            stage.radius = reach * TenthsPerMetre;
            stage.speed = speed * TenthsPerMetre;
            stage.speedJitter = 0.3f;
        });

    FxStroke With(Action change)
    {
        change();
        return this;
    }

    public OndaraFxStage Finish()
    {
        if (Texture is null) return stage;
        (stage.kf1Times, stage.kf1Values) = Keys(Array.ConvertAll(sizes, size => size * SizeOfOneMetre(Texture)));
        (stage.kf2Times, stage.kf2Colors) = Keys(colours);
        if (opening > 0) Darken(..1, opening / stage.Period);
        if (closing > 0) Darken(^1.., 1 - closing / stage.Period);
        return stage;
    }

    float SizeOfOneMetre(Texture texture) => stage switch
    {
        { type: OndaraFxStage.Model } => TenthsPerMetre,
        { type: OndaraFxStage.Plane, planeMode: OndaraFxStage.Decal } => TenthsPerMetre / texture.Width,
        _ => TenthsPerMetre / 2 / texture.Width,
    };

    /// <summary>The last value is held to the end of the period, which a particle does not live to see.</summary>
    (float[] Times, T[] Values) Keys<T>(T[] steps)
    {
        if (steps.Length == 1) return ([0, 1], [steps[0], steps[0]]);
        var lived = IsParticles ? 1 - ParticleStage.EarlyDeath / stage.particleLife : 1;
        float[] times = [.. Enumerable.Range(0, steps.Length).Select(step => lived * step / (steps.Length - 1))];
        return IsParticles ? ([.. times, 1], [.. steps, steps[^1]]) : (times, steps);
    }

    /// <summary>Makes the first or the last key clear, and keeps the colour that the curve has at a share of its period.</summary>
    void Darken(Range end, float fullAt)
    {
        OndaraFxCurve.EvalColor(stage.kf2Times, stage.kf2Colors, fullAt, 1, out var full);
        foreach (ref var colour in stage.kf2Colors.AsSpan(end)) colour.A = 0;
        var after = Array.FindIndex(stage.kf2Times, time => time > fullAt);
        stage.kf2Times = [.. stage.kf2Times[..after], fullAt, .. stage.kf2Times[after..]];
        stage.kf2Colors = [.. stage.kf2Colors[..after], full, .. stage.kf2Colors[after..]];
    }
}
