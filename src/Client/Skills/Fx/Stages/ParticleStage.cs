using System.Runtime.InteropServices;
using static Qel.OndaraFxEffect;

namespace Qel;

/// <summary>A small particle system: it sends out particles, moves them, and draws them as one mesh that faces the camera.</summary>
sealed partial class ParticleStage : OndaraFxEffect.Stage
{
    /// <summary>Whatever a definition asks for.</summary>
    public const int MostParticles = 4000;

    /// <summary>Seconds before the end of its life at which a particle goes, so that its curves never start over.</summary>
    public const float EarlyDeath = 0.1f;

    const float Tenth = 0.1f, StepsPerSecond = 60;

    internal struct Particle
    {
        /// <summary>In the effect's run time, which no loop turns back.</summary>
        public double Birth;
        /// <summary>In units: from the emitter, or from the origin of the world for those that stay behind.</summary>
        public Vector3 Position;
        public Vector3 Velocity;
    }

    /// <summary>Stages come and go with every cast and every cycle; their memory and their mesh are handed on.</summary>
    static readonly Stack<(List<Particle>, MeshWriter)> spare = [];

    List<Particle> particles = null!;
    MeshWriter writer = null!;
    MeshRenderer renderer = null!;
    Vector3 origin, lastOrigin, spun;

    public override bool Finished => Ended && particles.Count == 0;

    internal IReadOnlyList<Particle> Particles => particles;

    bool WorldSpace => Def.worldSpace && (WingAuraTrails || !Fx.IsWingFx);

    /// <summary>The effect's own place, in units from the origin of the world.</summary>
    Vector3 EffectPlace => Fx.Object.Position / Fx.unitScale;

    private protected override void Begin()
    {
        (particles, writer) = spare.TryPop(out var used) ? used : (new(256), new("particles"));
        renderer = Show(Root, writer.Mesh, Def.additive, MatKind.Particle);
        Root.LocalScale = Vector3.One * Fx.unitScale;
        FindAxes();
        origin = Origin();
        lastPlace = EffectPlace;
        Tick(Fx.ElapsedTime, 0);
    }

    public override void Tick(float t, float dt)
    {
        lastOrigin = origin;
        origin = Origin();
        if (!Ended && StageTime(t) >= 0) EmitWhenDue();
        lastPlace = EffectPlace;
        spun += Def.rot * (dt * StepsPerSecond);
        Move(dt);
        Build(StageTime(t));
    }

    public override void Dispose()
    {
        base.Dispose();
        renderer.Mesh = null;
        particles.Clear();
        spare.Push((particles, writer));
    }

    Vector3 Origin() => Fx.ToUnits(Fx.ResolveAnchor(Def).pos) + Fx.OffsetUnits(Def, tenthSpace: true);

    void Move(float dt)
    {
        var isPushed = Def.accel.SquaredLength > 1e-12f;
        var kept = Def.damp != 0 && !isPushed ? MathF.Pow(MathF.Max(Def.damp, 0), dt * StepsPerSecond) : 1;
        var push = isPushed ? Quaternion.About(Vector3.Up, Fx.Owner.Live()?.Angles.Y ?? 0) * Def.accel * (Tenth * dt) : Vector3.Zero;
        var oldestBirth = Fx.RunTime - (Def.particleLife - EarlyDeath);

        var all = CollectionsMarshal.AsSpan(particles);
        var alive = 0;
        foreach (ref var particle in all)
        {
            if (particle.Birth < oldestBirth) continue;
            particle.Velocity = particle.Velocity * kept + push;
            particle.Position += particle.Velocity * dt;
            all[alive++] = particle;
        }
        CollectionsMarshal.SetCount(particles, alive);
    }
}
