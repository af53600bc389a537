/*
 * Builds the effects of levelling, loot, arrivals, blessings, clicks and blows from two shared
 * strokes, Ring on the ground and Rising motes. Motes fade through their own gradient, while
 * rings, lights and glows stay at full strength unless a Pulse on the root drives them. Pulse
 * collects its targets once, when it is created, so a template adds it after them. Loot and the
 * grid probe have no Pulse and shine on; only Arrival removes itself, through Brief.
 */
namespace Diya.Art;

/// <summary>The small lights that mark what happens to people and things of the world.</summary>
static class WorldEffects
{
    /// <summary>
    /// Kept apart from the colours in Lights: gold has the same value there, but ember differs, so
    /// a change in one place does not reach the other.
    /// </summary>
    static readonly Colour gold = Colour.Parse("#FFD27A"), ember = Colour.Parse("#FF963B"), moonlight = Colour.Parse("#A9C4FF");

    /// <summary>Comes up, stays, and fades.</summary>
    static Gradient Fade(Colour colour) => new([(0, colour), (1, colour)], [(0, 0), (0.15f, colour.A), (0.6f, 0.8f * colour.A), (1, 0)]);

    /// <summary>A ring of gold opens under the character, and light rises from it.</summary>
    [Template("Effects/LevelUp")]
    static void LevelUp(SceneObject root)
    {
        Ring(root, 1.25f, gold, 2);
        Rising(root, gold, rate: 90, radius: 0.9f, size: new(0.07f, 0.20f), speed: new(1.1f, 2.2f), life: new(0.9f, 1.5f), seconds: 1.1f);
        root.Child("Light").LocalPosition = new(0, 1.2f, 0);
        root.Child("Light").Add<Light>(light =>
        {
            light.Colour = gold;
            light.Intensity = 1.8f;
            light.Range = 5;
        });
        root.Child("Light").Add<Glow>(glow =>
        {
            glow.Colour = ember;
            glow.Intensity = 0.55f;
            glow.Radius = 2.2f;
            glow.Flicker = 0;
        });
        // Comes last, since it takes the colours and strengths set above as its full values. Motes
        // are born until 1.1 s and live up to 1.5 s, so the last go out at 2.6 s, after the ring
        // and lights have died at 2 s.
        root.Add<Pulse>(pulse => pulse.Seconds = 2);
    }

    /// <summary>A few motes over something that waits to be taken.</summary>
    [Template("Effects/Loot")]
    static void Loot(SceneObject root)
    {
        Rising(root, gold, rate: 12, radius: 0.6f, size: new(0.06f, 0.14f), speed: new(0.25f, 0.6f), life: new(1.4f, 2.4f), seconds: null);
        root.Child("Glow").LocalPosition = new(0, 0.3f, 0);
        root.Child("Glow").Add<Glow>(glow =>
        {
            glow.Colour = gold;
            glow.Intensity = 0.6f;
            glow.Radius = 1.3f;
            glow.Flicker = 0.1f;
        });
    }

    /// <summary>Moonlit mist from which somebody steps.</summary>
    [Template("Effects/Arrival")]
    static void Arrival(SceneObject root)
    {
        // The mist is gone after at most 0.6 + 1.4 = 2 s, within the 3 s that Brief leaves it.
        // Longer times below need a longer stay there.
        root.Add<Brief>();
        Rising(root, moonlight.WithAlpha(0.075f), rate: 60, radius: 0.7f, size: new(0.6f, 1.1f), speed: new(0.5f, 1.2f),
            life: new(0.8f, 1.4f), seconds: 0.6f);
        // Rising hands nothing back, so its emitter is looked up here, and this must follow that
        // call.
        root.GetInChildren<ParticleEmitter>(inactive: true)!.Floor = 0.02f;
    }

    /// <summary>Petals of light that rise around somebody.</summary>
    [Template("Effects/Blessing")]
    static void Blessing(SceneObject root)
    {
        Ring(root, 0.8f, moonlight, 1.6f);
        Rising(root, moonlight, rate: 60, radius: 0.7f, size: new(0.06f, 0.17f), speed: new(0.8f, 1.6f), life: new(0.9f, 1.4f), seconds: 1);
        root.Add<Pulse>(pulse => pulse.Seconds = 1.6f);
    }

    /// <summary>The mark where a click on the ground leads.</summary>
    [Template("Effects/Click")]
    static void Click(SceneObject root)
    {
        Ring(root, 0.5f, gold, 0.8f);
        // The same child that Ring has just filled, so only the ring sinks and the motes still
        // start at the root's height.
        root.Child("Ring").LocalPosition = new(0, -0.2f, 0);
        Rising(root, gold, rate: 50, radius: 0.3f, size: new(0.05f, 0.11f), speed: new(0.5f, 1.1f), life: new(0.4f, 0.7f), seconds: 0.25f);
        root.Add<Pulse>(pulse => pulse.Seconds = 1);
    }

    /// <summary>The ring that "/probe" leaves where the player stands, as wide as a cell of the building grid.</summary>
    [Template("Content/BuildingGridProbe")]
    static void BuildingGridProbe(SceneObject root) => Ring(root, 0.5f, gold, 20);

    /// <summary>Sparks that fly from whomever an ability strikes.</summary>
    [Template("Effects/Sparks")]
    static void Sparks(SceneObject root)
    {
        Ring(root, 0.9f, ember, 0.8f);
        Rising(root, ember, rate: 260, radius: 0.5f, size: new(0.07f, 0.22f), speed: new(1.8f, 4), life: new(0.3f, 0.7f), seconds: 0.25f);
        root.Add<Pulse>(pulse => pulse.Seconds = 0.8f);
    }

    /// <summary>
    /// The time sets nothing but the spin, and must be above zero: 0.8 s gives 75, the probe's 20 s
    /// gives 3. Fading is left to Pulse, whose own Seconds are set separately.
    /// </summary>
    static void Ring(SceneObject root, float radius, Colour colour, float seconds) =>
        root.Child("Ring").Add<GroundMark>(ring =>
        {
            ring.Radius = radius;
            ring.Colour = colour;
            ring.Spin = 60 / seconds;
        });

    /// <summary>
    /// Without seconds the motes never stop, and the 5 below is merely the length of one round.
    /// With seconds they are made once for that long: 260 a second for 0.25 s makes about 65.
    /// </summary>
    static void Rising(SceneObject root, Colour colour, float rate, float radius, NumberRange size, NumberRange speed,
        NumberRange life, float? seconds)
    {
        var motes = root.Child("Motes");
        // Tips the cone from lying along the ground to pointing up.
        motes.LocalRotation = Quaternion.FromAngles(-90, 0, 0);
        motes.Add<ParticleEmitter>(emitter =>
        {
            emitter.Shape = EmitterShape.Cone;
            emitter.Radius = radius;
            emitter.ConeAngle = 4;
            emitter.Rate = rate;
            emitter.StartSize = size;
            emitter.Speed = speed;
            emitter.Lifetime = life;
            emitter.Loops = seconds is null;
            emitter.Duration = seconds ?? 5;
            emitter.ColourOverLife = Fade(colour);
        });
    }

    /// <summary>Removes an effect when it has been seen, for those who only set it down.</summary>
    sealed class Brief : Component
    {
        protected override void OnStarted() => Object.DestroyAfter(3);
    }

    /// <summary>Lets rings and lights swell up and die away.</summary>
    sealed class Pulse : Component
    {
        public float Seconds = 2;
        double began;
        (GroundMark Mark, Colour Colour, float Radius)[] marks = [];
        (Light Light, float Intensity)[] lights = [];
        (Glow Glow, float Intensity)[] glows = [];

        /// <summary>
        /// Full values are remembered because a frame scales from them; scaling the current ones
        /// would shrink them again and again. The first OnFrame is called at once, so that things
        /// start at strength 0 and do not flash up before the first frame.
        /// </summary>
        protected override void OnCreated()
        {
            began = Clock.Time;
            marks = [.. Object.GetAllInChildren<GroundMark>().Select(mark => (mark, mark.Colour, mark.Radius))];
            lights = [.. Object.GetAllInChildren<Light>().Select(light => (light, light.Intensity))];
            glows = [.. Object.GetAllInChildren<Glow>().Select(glow => (glow, glow.Intensity))];
            OnFrame();
        }

        protected override void OnFrame()
        {
            var share = Maths.Clamp01((float)(Clock.Time - began) / Seconds);
            // Up during the first 15% of the time, full until 45%, then down to nothing at the
            // end. With 2 s that is full from 0.3 s to 0.9 s, half at 1.45 s and dark at 2 s.
            // Rings meanwhile widen from 0.6 of their radius to all of it by half time.
            var strength = Maths.SmoothStep(0, 1, share / 0.15f) * Maths.SmoothStep(1, 0, (share - 0.45f) / 0.55f);
            foreach (var (mark, colour, radius) in marks)
                (mark.Colour, mark.Radius) = (colour.WithAlpha(colour.A * strength), radius * (0.6f + 0.4f * Maths.SmoothStep(0, 1, share * 2)));
            foreach (var (light, intensity) in lights) light.Intensity = intensity * strength;
            foreach (var (glow, intensity) in glows) glow.Intensity = intensity * strength;
        }
    }
}
