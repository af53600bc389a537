using System.Runtime.InteropServices;

namespace Diya;

public enum EmitterShape { Point, Sphere, Cone, Circle }

/// <summary>Sends out small pictures or meshes: sparks, smoke, embers, leaves.</summary>
public sealed partial class ParticleEmitter : Renderer
{
    struct Particle
    {
        public Vector3 Position, Velocity, Rotation;
        public Colour Colour;
        public float Size, Spin, Age, Life;
    }

    static Material? plain;

    readonly List<Particle> particles = [];
    readonly MeshWriter writer = new();
    Matrix[] places = [];
    Vector4[] tints = [];
    double owed;
    float time, last;
    Bounds reach;

    // The emitter

    /// <summary>Seconds of one pass.</summary>
    public float Duration { get; set; } = 5;
    public bool Loops { get; set; } = true;
    public bool PlaysAtStart { get; set; } = true;
    public float StartDelay { get; set; }
    /// <summary>How fast its time passes.</summary>
    public float Pace { get; set; } = 1;
    /// <summary>Switches rate and bursts; what flies already flies on.</summary>
    public bool Emits { get; set; } = true;
    /// <summary>Particles a second.</summary>
    public float Rate { get; set; } = 10;
    public Burst[] Bursts { get; set; } = [];
    public int MostParticles { get; set; } = 1000;

    public EmitterShape Shape { get; set; } = EmitterShape.Cone;
    public float Radius { get; set; } = 1;
    /// <summary>From the axis of a cone to its side, in degrees.</summary>
    public float ConeAngle { get; set; } = 25;
    /// <summary>Particles go where the emitter goes; otherwise they stay in the world.</summary>
    public bool MovesParticles { get; set; } = true;

    // The particles

    /// <summary>In seconds.</summary>
    public NumberRange Lifetime { get; set; } = 5;
    /// <summary>In metres a second, along the shape's directions.</summary>
    public NumberRange Speed { get; set; } = 5;
    /// <summary>In metres.</summary>
    public NumberRange StartSize { get; set; } = 1;
    /// <summary>In degrees. Pictures only turn by Z.</summary>
    public NumberRange RotationX { get; set; } = 0;
    public NumberRange RotationY { get; set; } = 0;
    public NumberRange RotationZ { get; set; } = 0;
    /// <summary>Adds to the rotation about Z, in degrees a second.</summary>
    public NumberRange Spin { get; set; } = 0;
    /// <summary>How much of the world's gravity pulls at them; below 0 they rise.</summary>
    public float Weight { get; set; }
    public ColourRange StartColour { get; set; } = Colour.White;
    /// <summary>The height of the ground over its object, in metres. Pictures then lie on it; they would be cut off along it otherwise.</summary>
    public float? Floor { get; set; }
    /// <summary>Multiplies the size over a life from 0 to 1.</summary>
    public Curve? SizeOverLife { get; set; }
    public Gradient? ColourOverLife { get; set; }
    /// <summary>Drawn for each particle, aligned with the emitter; a picture that faces the camera when null.</summary>
    public Mesh? Mesh { get; set; }

    public bool IsPlaying { get; private set; }
    /// <summary>Plays, or has particles left.</summary>
    public bool IsAlive => IsPlaying || particles.Count > 0;
    public int Count => particles.Count;

    public override Bounds Bounds => MovesParticles ? reach.Transformed(Object.ToWorld) : reach;

    protected internal override void OnCreated()
    {
        if (Materials.Length == 0) Material = plain.Live() ?? (plain = SoftLight());
        if (PlaysAtStart) Play(children: false);
    }

    /// <summary>A round, soft light that is added to what is behind it.</summary>
    static Material SoftLight()
    {
        var material = new Material("OFX/FX") { MainTexture = EffectTextures.SoftDot };
        material.Set("_DstBlend", 1);
        return material;
    }

    public void Play(bool children = true) => Each(children, static emitter =>
    {
        if (emitter.IsPlaying) return;
        emitter.IsPlaying = true;
        emitter.time = -emitter.StartDelay;
        emitter.last = -emitter.StartDelay - 0.001f;
        emitter.owed = 0;
    });

    /// <summary>Ends the sending; what flies lives on.</summary>
    public void Stop(bool children = true) => Each(children, static emitter => emitter.IsPlaying = false);

    public void Clear(bool children = true) => Each(children, static emitter => emitter.particles.Clear());

    /// <summary>Lets time pass at once, so that smoke is there when it is first seen.</summary>
    public void Simulate(float seconds, bool children = true) => Each(children, emitter =>
    {
        for (var left = seconds; left > 0; left -= 0.05f) emitter.Advance(MathF.Min(left, 0.05f));
    });

    void Each(bool children, Action<ParticleEmitter> act)
    {
        act(this);
        if (!children) return;
        foreach (var emitter in Object.GetAllInChildren<ParticleEmitter>(inactive: true))
            if (emitter != this) act(emitter);
    }

    protected internal override void OnFrame() => Advance(Clock.Step);

    void Advance(float step)
    {
        step *= Pace;
        if (step <= 0) return;
        Move(step);
        if (IsPlaying) Run(step);
        Measure();
    }

    void Move(float step)
    {
        var all = CollectionsMarshal.AsSpan(particles);
        var pull = Weight == 0 ? Vector3.Zero : Physics.Gravity * (Weight * step);
        if (MovesParticles && Weight != 0) pull = Object.LocalDirection(pull);
        var kept = 0;
        foreach (ref var particle in all)
        {
            particle.Age += step;
            if (particle.Age >= particle.Life) continue;
            particle.Velocity += pull;
            particle.Position += particle.Velocity * step;
            particle.Rotation.Z += particle.Spin * step;
            all[kept++] = particle;
        }
        particles.RemoveRange(kept, particles.Count - kept);
    }

    void Run(float step)
    {
        time += step;
        if (time < 0) return;
        if (Emits)
        {
            owed += MathF.Min(step, time) * Rate;
            for (; owed >= 1; owed--) Send(1);
            foreach (var burst in Bursts)
                if (burst.Time > last && burst.Time <= time || Loops && time > Duration && burst.Time <= time - Duration)
                    Send(burst.Count);
        }
        last = time;
        if (time <= Duration) return;
        if (Loops) last = time = Maths.Repeat(time, MathF.Max(0.01f, Duration));
        else IsPlaying = false;
    }

    /// <summary>Sends so many at once, also while the emitter rests.</summary>
    public void Send(int count)
    {
        for (; count > 0; count--)
        {
            var (from, way) = Shape switch
            {
                EmitterShape.Sphere => Ball(),
                EmitterShape.Cone => Cone(),
                EmitterShape.Circle => Ring(),
                _ => (Vector3.Zero, Vector3.Forward),
            };
            var speed = Speed.Draw();
            if (!MovesParticles)
            {
                from = Object.WorldPoint(from);
                way = Object.WorldDirection(way);
            }
            Send(from, way * speed, Lifetime.Draw(), StartSize.Draw());
        }
    }

    /// <summary>Sends one from a place of its own: below the emitter if that moves its particles, otherwise in the world.</summary>
    public void Send(Vector3 from, Vector3 velocity, float life, float size)
    {
        if (particles.Count >= MostParticles) return;
        particles.Add(new()
        {
            Position = from, Velocity = velocity, Rotation = new(RotationX.Draw(), RotationY.Draw(), RotationZ.Draw()), Spin = Spin.Draw(),
            Colour = StartColour.Draw(), Size = size, Life = MathF.Max(0.001f, life),
        });
    }

    (Vector3, Vector3) Ball()
    {
        var point = Chance.InsideSphere;
        return (point * Radius, point.Normalised);
    }

    (Vector3, Vector3) Cone()
    {
        var point = Chance.InsideCircle;
        var spread = MathF.Tan(Math.Clamp(ConeAngle, 0, 89) * Maths.Radians);
        return (new(point.X * Radius, point.Y * Radius, 0), new Vector3(point.X * spread, point.Y * spread, 1).Normalised);
    }

    (Vector3, Vector3) Ring()
    {
        var (sin, cos) = MathF.SinCos(Chance.Range(0f, 360f) * Maths.Radians);
        return (new Vector3(cos, sin, 0) * Radius, new(cos, sin, 0));
    }

    void Measure()
    {
        var home = MovesParticles ? Vector3.Zero : Object.Position;
        Vector3 min = home, max = home;
        var size = 0f;
        foreach (ref var particle in CollectionsMarshal.AsSpan(particles))
        {
            min = Vector3.Min(min, particle.Position);
            max = Vector3.Max(max, particle.Position);
            size = MathF.Max(size, particle.Size);
        }
        if (Mesh.Live() is { } mesh) size *= mesh.Bounds.Size.Length;
        reach = new((min + max) / 2, max - min + Vector3.One * (size * 1.5f));
    }
}
