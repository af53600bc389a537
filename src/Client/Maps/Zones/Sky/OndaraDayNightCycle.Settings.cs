/*
 * Holds the values from which the cycle works out ambient light, fog, sun, moon and sky for each
 * hour, and the two helpers that build them. Day sets a handful of colours at fixed points of the
 * day, and Eased turns pairs of hour and value into a curve. Each gradient and curve here ends on
 * the value it starts with, so that nothing jumps at midnight; keep it so when changing one.
 */
namespace Qel;

// Gradients run over the day as 0 to 1, curves over its hours. These are for a scene that sets none: the game's maps have those of Daylight,
// which MapSky hands over.
public sealed partial class OndaraDayNightCycle
{
    /// <summary>
    /// The hour runs from 0 to 24. A day of 1200 seconds moves it by 24 / 1200 = 0.02 each second,
    /// so an hour of the sky takes 50 seconds. The interval is the time between two writes of the
    /// look.
    /// </summary>
    public float timeOfDay = 12, dayLengthSeconds = 1200, updateInterval = 0.1f;
    public bool advanceAutomatically = true;

    public Gradient ambientSky = Day(new(0.238f, 0.33f, 0.342f), new(0.375f, 0.395f, 0.43f), new(0.22f, 0.23f, 0.25f),
        dusk: new(0.405f, 0.318f, 0.278f), evening: new(0.258f, 0.358f, 0.371f));
    public Gradient ambientEquator = Day(new(0.218f, 0.303f, 0.314f), new(0.37f, 0.37f, 0.405f), new(0.42f, 0.4f, 0.38f),
        dusk: new(0.445f, 0.325f, 0.268f), evening: new(0.236f, 0.328f, 0.34f));
    public Gradient ambientGround = Day(new(0.157f, 0.218f, 0.226f), new(0.305f, 0.305f, 0.335f), new(0.42f, 0.42f, 0.43f),
        dusk: new(0.352f, 0.292f, 0.262f), evening: new(0.17f, 0.236f, 0.245f));
    /// <summary>
    /// Also multiplies the three ambient colours: at 6 o'clock the sky's red is 0.375 * 1.5 = 0.56.
    /// </summary>
    public Curve ambientIntensity =
        Eased((0, 1), (3, 1.35f), (6, 1.5f), (7.5f, 1.2f), (9, 1), (14, 1), (17, 1.5f), (18.5f, 1.6f), (20, 1.15f), (24, 1));

    public Gradient fogColor = Day(new(0.018f, 0.13f, 0.162f), new(0.44f, 0.46f, 0.5f), new(0.6f, 0.59f, 0.58f),
        dusk: new(0.395f, 0.28f, 0.25f), evening: new(0.026f, 0.15f, 0.186f));
    /// <summary>
    /// Apply keeps this at least 1 beyond fogStart, whatever the curve says.
    /// </summary>
    public Curve fogEnd = Eased((0, 265), (6, 300), (12, 339), (18, 360), (24, 265));
    public float fogStart = 75;

    /// <summary>The light of the sun, and by night of the moon.</summary>
    public Light? sun;
    public Gradient sunColor = Day(new(0.3f, 0.36f, 0.55f), new(0.86f, 0.86f, 0.84f), new(1, 0.98f, 0.94f), dusk: new(0.72f, 0.68f, 0.78f));
    /// <summary>
    /// Lights the scene only between 6 and 18, while the sun is up; outside these hours the moon's
    /// values take over.
    /// </summary>
    public Curve sunIntensity = Eased((0, 0), (6, 0.35f), (12, 1), (18, 0.35f), (24, 0));
    public float sunAzimuth = 150;

    /// <summary>The scene's own sky when not set.</summary>
    public Material? skybox;
    /// <summary>
    /// When false, the cycle writes its colours into the source material itself instead of a copy.
    /// </summary>
    public bool useSkyboxInstance = true;
    public Gradient skyTint = Day(new(0.15f, 0.21f, 0.21f), new(0.7f, 0.73f, 0.8f), Colour.White,
        dusk: new(1, 0.615f, 0.4f), evening: new(0.19f, 0.26f, 0.26f));
    public Curve skyExposure = Eased((0, 0.62f), (6, 0.9f), (12, 1), (18, 1.05f), (20, 0.8f), (24, 0.62f));
    public Gradient skyNightColor = Day(new(0.042f, 0.285f, 0.35f), new(0.33f, 0.275f, 0.3f), new(0.042f, 0.285f, 0.35f),
        dusk: new(0.92f, 0.4f, 0.215f), evening: new(0.07f, 0.3f, 0.36f));
    public Gradient nightTintColor = Day(new(0.047f, 0.255f, 0.31f), new(0.54f, 0.45f, 0.46f), Colour.White,
        dusk: new(1, 0.56f, 0.33f), evening: new(0.06f, 0.275f, 0.33f));
    public float skyFogAmount = 0.35f;
    public Colour sunsetTint = new(1, 0.5f, 0.3f);
    /// <summary>
    /// Becomes the alpha of sunsetTint, held between 0 and 1; the evening peak at 18.5 is stronger
    /// than the morning's at 6.
    /// </summary>
    public Curve sunsetStrength =
        Eased((0, 0), (4.5f, 0), (6, 0.35f), (8, 0), (15.5f, 0), (17, 0.7f), (18.5f, 0.8f), (20, 0.25f), (21.5f, 0), (24, 0));
    public Curve horizonWarmth = Eased((0, 0.4f), (5, 0.75f), (7, 0.55f), (9, 0.4f), (15, 0.4f), (17, 1.2f), (18.5f, 1.35f), (20, 0.7f), (24, 0.4f));

    public Texture? moonTexture;
    public Gradient moonColor = Day(Colour.White, new(0.85f, 0.87f, 0.95f), Colour.White, dusk: new(0.9f, 0.9f, 1));
    /// <summary>Otherwise it stands still, where its azimuth and elevation say.</summary>
    public bool moonOppositeSun = true;
    /// <summary>
    /// The moon opposite the sun climbs to moonMaxElevation at midnight; moonAzimuth and
    /// moonElevation count only when moonOppositeSun is off.
    /// </summary>
    public float moonSize = 0.098f, moonMaxElevation = 26, moonAzimuth = -30, moonElevation = 40;
    public Colour moonLightColor = new(0.3f, 0.44f, 0.5f);
    public float moonLightIntensity = 2.55f;

    public Curve surfaceDayNight = Eased((0, 0.5f), (3, 0.55f), (6, 0.6f), (12, 0.62f), (17, 0.62f), (18.5f, 0.64f), (20, 0.56f), (24, 0.5f));
    public Curve propMoonlight = Eased((0, 0.85f), (5, 0.62f), (8, 0.55f), (12, 0.55f), (17, 0.55f), (19.5f, 0.68f), (21, 0.85f), (24, 0.85f));

    static Gradient Day(Colour night, Colour dawn, Colour noon, Colour dusk, Colour? evening = null)
    {
        // As hours these are 0, 6, 12, 16.68, 19.32 and 24. Dusk stands twice, so that its colour
        // holds for over two and a half hours.
        List<(float, Colour)> keys = [(0, night), (0.25f, dawn), (0.5f, noon), (0.695f, dusk), (0.805f, dusk), (1, night)];
        // At 20.88 hours, between dusk and night; without it the colour goes from dusk to night
        // with no stop.
        if (evening is { } late) keys.Add((0.87f, late));
        return new([.. keys]);
    }

    static Curve Eased(params (float Hour, float Value)[] keys) => new([.. keys.Select(static key => new CurveKey(key.Hour, key.Value))]);
}
