namespace Diya.Art;

/// <summary>Sparks from all the lamps around, which rise and go out. By day nobody sees them.</summary>
sealed class Embers : Component
{
    /// <summary>How far around they fly, in metres.</summary>
    public float Radius = 30;

    ParticleEmitter emitter = null!;

    protected override void OnCreated()
    {
        Object.Rotation = Quaternion.Look(Vector3.Up, Vector3.Back);
        emitter = Object.Add<ParticleEmitter>(emitter =>
        {
            emitter.Radius = Radius;
            emitter.ConeAngle = 14;
            emitter.Rate = 16;
            emitter.MostParticles = 140;
            emitter.Lifetime = new(4, 9);
            emitter.Speed = new(0.25f, 0.7f);
            emitter.StartSize = new(0.04f, 0.09f);
            emitter.StartColour = new(new Colour(1, 0.45f, 0.12f), new Colour(1, 0.72f, 0.30f));
            emitter.ColourOverLife =
                new([(0, Colour.Black), (0.12f, Colour.White), (0.5f, new(0.6f, 0.5f, 0.5f)), (0.62f, Colour.White), (1, Colour.Black)]);
        });
    }

    /// <summary>Lets them fly already when somebody comes by night.</summary>
    protected override void OnStarted()
    {
        OnFrame();
        if (emitter.Emits) emitter.Simulate(6);
    }

    protected override void OnFrame() => emitter.Emits = Lamps.Brightness > 0.6f;
}
