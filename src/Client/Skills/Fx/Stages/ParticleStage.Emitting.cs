using static Qel.OndaraFxEffect;

namespace Qel;

// Where particles are born, and how they set out.
sealed partial class ParticleStage
{
    static readonly Random random = new(12345);

    double lastEmit = double.NegativeInfinity;
    Vector3 axis, across, along, spinX, spinY, lastPlace;

    /// <summary>A random number from -1 to just below 1.</summary>
    static float R11() => (float)(2 * random.NextDouble() - 1);

    void FindAxes()
    {
        axis = Def.dir.SquaredLength > 1e-8f ? Def.dir.Normalised : Vector3.Up;
        across = Vector3.Cross(axis, MathF.Abs(axis.Y) > 0.9f ? Vector3.Right : Vector3.Up).Normalised;
        along = Vector3.Cross(across, axis).Normalised;

        var side = Vector3.Cross(Vector3.Forward, axis);
        spinX = (side.SquaredLength < 1e-8f ? Vector3.Cross(Vector3.Right, axis) : side).Normalised;
        spinY = Vector3.Cross(axis, spinX).Normalised;
    }

    /// <summary>Emits a burst when it is due: one at most, however long the frame was.</summary>
    void EmitWhenDue()
    {
        if (!(Fx.RunTime - lastEmit > Def.emitInterval / MathF.Max(ParticleDensity, 0.01f))) return;
        lastEmit = Fx.RunTime;
        Emit(Math.Min(Math.Max(Def.emitCount, 1), MostParticles - particles.Count), lastPlace + lastOrigin, EffectPlace + origin);
    }

    /// <summary>A burst that stays behind is spread over the way that the emitter has come, so that a fast bolt leaves a line.</summary>
    void Emit(int count, Vector3 from, Vector3 to)
    {
        var staysBehind = WorldSpace;
        for (var i = 0; i < count; i++)
        {
            var (offset, velocity) = SetOut();
            if (Def.speedJitter != 0) velocity *= 1 + R11() * Def.speedJitter;
            var delay = Def.birthJitter != 0 ? R11() * Def.birthJitter * Def.particleLife : 0;
            var place = offset * Tenth;
            if (staysBehind) place += Vector3.Lerp(from, to, count == 1 ? 1 : i / (count - 1f));
            particles.Add(new() { Birth = Fx.RunTime + delay, Position = place, Velocity = velocity * Tenth });
        }
    }

    (Vector3 Offset, Vector3 Velocity) SetOut()
    {
        switch (Def.shape)
        {
            case OndaraFxStage.Square or OndaraFxStage.OtherSquare:
                return (InSquare(), axis * Def.speed);
            case OndaraFxStage.Burst:
                return (Vector3.Zero, new Vector3(R11(), R11(), R11()) * Def.radius);
            case OndaraFxStage.Radial:
                var offset = InSquare();
                return (offset, (offset.SquaredLength > 1e-8f ? offset.Normalised : axis) * Def.speed);
            case OndaraFxStage.Cone:
                return (Vector3.Zero, (axis * 100 + InSquare()).Normalised * Def.speed);
            default:
                return default;
        }
    }

    Vector3 InSquare() => (along * R11() + across * R11()) * Def.radius;
}
