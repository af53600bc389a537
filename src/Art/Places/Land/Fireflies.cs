/*
 * Scatters glowing particles over the ground near the camera while the lamps burn bright. Each
 * frame OnFrame has Release make a number of tries that follows from the time passed, and Haunt
 * turns down those on unfit ground. The emitter itself emits nothing, so that no spot goes
 * untested.
 */
namespace Diya.Art;

/// <summary>They swarm by night over the grass around whoever looks, in drifts, and keep away from water and from streets.</summary>
sealed class Fireflies : Component
{
    /// <summary>How far around the camera they rise, in metres.</summary>
    const float Reach = 30;
    const float TriesASecond = 110, Life = 5;

    public Terrain Terrain = null!;

    readonly Random dice = new(1);
    ParticleEmitter swarm = null!;
    Vector3? lastEye;
    float due;

    protected override void OnCreated() => swarm = Add<ParticleEmitter>(static emitter =>
    {
        emitter.Rate = 0;
        emitter.MovesParticles = false;
        emitter.MostParticles = 320;
        emitter.StartColour = new(new Colour(0.75f, 1, 0.3f), new Colour(1, 0.9f, 0.35f));
        emitter.ColourOverLife =
            new([(0, Colour.Black), (0.15f, Colour.White), (0.4f, Colour.White * 0.3f), (0.65f, Colour.White), (1, Colour.Black)]);
    });

    protected override void OnFrame()
    {
        if (Lamps.Brightness < 0.9f || Camera.Main?.Object.Position is not { } eye) return;
        // Whoever comes by a leap finds them there.
        if (lastEye is not { } last || Vector3.Distance(last, eye) > Reach)
            for (var second = 0; second < Life; second++)
            {
                Release(eye, 1);
                swarm.Simulate(1);
            }
        lastEye = eye;
        Release(eye, Clock.Step);
    }

    void Release(Vector3 eye, float seconds)
    {
        // What is left below 1 waits for the next frame: a step of 0.015 s adds 1.65, which gives
        // one try and carries 0.65.
        for (due += seconds * TriesASecond; due >= 1; due--)
        {
            // The root spreads them evenly over the disc; without it they would crowd around the
            // camera.
            var at = eye + Greenery.Heading(dice.NextSingle()) * (Reach * MathF.Sqrt(dice.NextSingle()));
            at.Y = Terrain.HeightAt(at.X, at.Z);
            if (!Haunt(at)) continue;
            var drift = Greenery.Heading(dice.NextSingle()) * 0.3f + Vector3.Up * 0.08f;
            swarm.Send(at + Vector3.Up * dice.Between(0.3f, 2.2f), drift, Life, dice.Between(0.11f, 0.19f));
        }
    }

    bool Haunt(Vector3 ground) => ground.Y > Terrain.WaterLevel
        && dice.NextSingle() < Terrain.Swell(ground.X, ground.Z, 18, 40) && !Patch.AnyHolds(Terrain.Plan.Pavings, new(ground.X, ground.Z), 5);
}
