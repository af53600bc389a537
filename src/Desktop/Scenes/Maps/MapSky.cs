using Diya.Art;

namespace Qel;

/// <summary>The day and night of a map: the server's hour, in the colours of the lake country, with the weather laid over it.</summary>
static class MapSky
{
    public static void Build(SceneObject root, Terrain terrain)
    {
        var air = TownAir.Surround(root, terrain.Waters);
        air.IsLed = true;
        air.LetItRain(default);
        var keeper = root.Child("Day and night");
        keeper.Add<OndaraDayNightCycle>(cycle =>
        {
            Colours(cycle);
            cycle.sun = air.Light;
            cycle.Applied += air.LayOver;
        });
        keeper.Add<OndaraServerTimeBridge>(static bridge =>
        {
            if (QelDesktopMode.FunctionKeysCast) bridge.timeLapseKey = Key.None;
        });
    }

    static void Colours(OndaraDayNightCycle cycle)
    {
        var usual = cycle.skybox = new("Sky");
        Curve Steady(string property) => Curve.Constant(usual.Float(property));
        Gradient Always(string property) => new([(0, usual.Colour(property))]);
        static Curve ByHour(Curve ofDay) => Curve.Linear([.. ofDay.Keys.Select(static key => (key.Time * 24, key.Value))]);

        cycle.ambientSky = Daylight.Above;
        cycle.ambientEquator = Daylight.Around;
        cycle.ambientGround = Daylight.Below;
        // Away from the lamps a night must still show the way.
        cycle.ambientIntensity = Curve.Linear((4.6f, 1.3f), (6.6f, 1), (17.2f, 1), (19.2f, 1.3f));
        cycle.fogColor = Daylight.Haze;
        cycle.fogEnd = ByHour(Daylight.Sight);
        // It sets over the lake, left of the temple.
        cycle.sunColor = Daylight.Sun;
        cycle.sunAzimuth = -55;
        // At noon it stands straight above, where its full strength would bleach the ground.
        cycle.sunIntensity = Curve.Linear((6, 0.3f), (7, 0.85f), (9, 0.8f), (12, 0.6f), (15, 0.8f), (17, 0.85f), (18, 0.3f));
        // The moon stays where the causeway has it, behind the towers.
        cycle.moonOppositeSun = false;
        cycle.moonAzimuth = 168;
        cycle.moonElevation = 11.5f;
        cycle.moonSize = 0.085f;
        cycle.moonLightColor = Daylight.Moon;
        cycle.moonLightIntensity = 0.55f;
        cycle.moonColor = new([(0.2f, Colour.White), (0.28f, default), (0.73f, default), (0.81f, Colour.White)]);
        cycle.skyTint = Always("_Tint");
        cycle.nightTintColor = Always("_NightTintColor");
        cycle.skyNightColor = Daylight.Horizon;
        cycle.horizonWarmth = Steady("_HorizonWarmth");
        // Ground and plants take the light as houses and people do.
        cycle.surfaceDayNight = Curve.Constant(0.62f);
        cycle.propMoonlight = Curve.Constant(0.55f);
    }
}
