/*
 * Builds everything an orb shows or sounds once, so that later flights reuse it. Create makes an
 * inactive object and fills the fields that Launch, OnFrame and Land rely on, so an orb added in
 * another way would lack them. Every emitter comes from Particles, which sets it up for a single
 * still particle; the callers then change what differs. No emitter plays at start: the other half
 * of the class sends the particles by hand.
 */
using Selvane;

namespace Qel;

// What an orb is made of. Each light of its head is one particle that outlives the flight. Sizes are metres, times seconds.
sealed partial class PranaOrb
{
    /// <summary>
    /// HeadLife must stay above the longest flight of PranaFlight, 1.25 s, or the head goes dark on
    /// the way. It also sets the pace of Breathe, whose beats are spread over the whole life: 8
    /// beats in 3.2 s are 2.5 a second.
    /// </summary>
    const float HeadSize = 0.9f, CoreSize = 0.34f, SparkleSize = 0.8f, CrossSize = 1.05f, HeadLife = 3.2f;
    const float RibbonTime = 0.34f, RibbonWidth = 0.46f, FlashSize = 1.9f, FlashTime = 0.38f;

    static readonly Colour Teal = new(0, 0.5f, 0.5f), Pale = new(0.77f, 1, 0.77f);
    static readonly Colour GlowTint = new(0.45f, 1, 0.72f, 0.85f), CoreTint = new(0.9f, 1, 0.93f);
    static readonly Gradient FadeOut = new([(0, Colour.White), (0.4f, Pale), (1, Teal)], [(0, 1), (0.45f, 0.7f), (1, 0)]);

    ParticleEmitter[] head = [], flash = [];
    ParticleEmitter dust = null!, sparks = null!;
    Trail ribbon = null!;
    SoundSource voice = null!;
    SoundClip? whoosh;

    public static PranaOrb Create(SceneObject parent, PranaLook look)
    {
        // Inactive until Launch turns it on; OnFrame turns it off again after the fade.
        var body = new SceneObject("Prana Orb") { Parent = parent, Active = false };
        var orb = body.Add<PranaOrb>();
        orb.MakeHead(look);
        orb.MakeTail(look);
        orb.MakeFlash(look);
        orb.voice = body.Add<SoundSource>();
        orb.whoosh = look.Whoosh;
        // Without settings or a mixer the group is null, and the orb is still made.
        orb.voice.Group = SelvaneSettings.Instance?.masterMixer?.Find("SFX");
        return orb;
    }

    void MakeHead(PranaLook look)
    {
        var spiky = Particles("spiky", look.Spiky, HeadLife, SparkleSize, new(0.85f, 1, 0.9f, 0.7f), Breathe(0.8f, 1, beats: 16));
        spiky.RotationZ = new NumberRange(0, 360);
        spiky.Spin = 100;
        head =
        [
            Particles("glow", look.Glow, HeadLife, HeadSize, GlowTint, Breathe(0.9f, 1.06f, beats: 8)),
            Particles("core", look.Core, HeadLife, CoreSize, CoreTint, Breathe(0.85f, 1.1f, beats: 11)),
            Particles("cross", look.Star, HeadLife, CrossSize, new(1, 1, 1, 0.6f), sizeOverLife: null),
            spiky,
        ];
    }

    void MakeTail(PranaLook look)
    {
        dust = Motes("dust", look, new(0.8f, 1, 0.85f, 0.7f), most: 64);
        dust.Weight = -0.06f;
        ribbon = Object.Add<Trail>();
        ribbon.Material = look.Ribbon;
        ribbon.Time = RibbonTime;
        ribbon.Step = 0.04f;
        ribbon.Width = RibbonWidth;
        ribbon.WidthAlong = Curve.Linear((0, 1), (0.35f, 0.6f), (1, 0));
        ribbon.Colours = new([(0, Pale), (0.45f, new(0.25f, 0.85f, 0.7f)), (1, Teal)], [(0, 0.95f), (0.45f, 0.5f), (1, 0)]);
    }

    void MakeFlash(PranaLook look)
    {
        // The bloom swells from a quarter to its full size while the star shrinks to 0.15 of its
        // own. The star is gone after 0.8 * 0.38 = 0.304 s, a little before the bloom.
        var bloom = Particles("flash", look.Glow, FlashTime, FlashSize, GlowTint, Swell(0.25f, 1));
        var star = Particles("flare", look.Spiky, 0.8f * FlashTime, 1.5f, new(0.9f, 1, 0.92f, 0.9f), Swell(1, 0.15f));
        star.RotationZ = new(0, 360);
        bloom.ColourOverLife = star.ColourOverLife = FadeOut;
        flash = [bloom, star];
        sparks = Motes("sparks", look, new(0.85f, 1, 0.88f, 0.9f), most: 32);
    }

    /// <summary>Each is sent with a life and a size of its own, and stays behind in the world.</summary>
    ParticleEmitter Motes(string name, PranaLook look, Colour colour, int most)
    {
        var motes = Particles(name, look.Dust, life: 0, size: 0, colour, Curve.Linear((0, 1), (1, 0.1f)));
        motes.MovesParticles = false;
        // Has to follow the call of Particles, which sets a limit of one. For the sparks, 32
        // leaves room for the 14 of a landing.
        motes.MostParticles = most;
        motes.ColourOverLife = FadeOut;
        return motes;
    }

    /// <summary>
    /// With no speed and the shape of a point, a light stays in the middle of the orb. The limit of
    /// one suits a light of the head or the flash, which is sent once a flight.
    /// </summary>
    ParticleEmitter Particles(string name, Material material, float life, float size, Colour colour, Curve? sizeOverLife) =>
        Object.Child(name).Add<ParticleEmitter>(emitter =>
        {
            emitter.PlaysAtStart = false;
            emitter.Shape = EmitterShape.Point;
            emitter.Speed = 0;
            emitter.MostParticles = 1;
            emitter.Material = material;
            emitter.Lifetime = life;
            emitter.StartSize = size;
            emitter.StartColour = colour;
            emitter.SizeOverLife = sizeOverLife;
        });

    /// <summary>
    /// Lays 2 * beats + 1 keys at even distances, low on the even ones and high on the odd ones, so
    /// the curve begins and ends low. With 8 beats there are 17 keys, at 0, 1/16, 2/16 and so on.
    /// The number of beats must be above zero, since it divides.
    /// </summary>
    static Curve Breathe(float low, float high, int beats) =>
        new([.. Enumerable.Range(0, 2 * beats + 1).Select(key => new CurveKey(key / (2f * beats), key % 2 == 0 ? low : high))]);

    /// <summary>
    /// Starts at 2.5 times the average slope, so that most of the change comes early: from 0.25 to
    /// 1 the average is 0.75 and the first slope 1.875.
    /// </summary>
    static Curve Swell(float from, float to) => new(new CurveKey(0, from, Out: (to - from) * 2.5f), new CurveKey(1, to));
}
