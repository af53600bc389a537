namespace Diya.Art;

/// <summary>The light below the ground, which knows neither hour nor weather.</summary>
sealed class HallAir : Component
{
    public HallLook Look = new();

    protected override void OnCreated()
    {
        // It only gives the stone its sides, and comes through the roof for that.
        var sun = Object.Child("From above");
        sun.Forward = new Vector3(0.35f, -1, 0.5f).Normalised;
        sun.Add<Light>(light => (light.Shape, light.Colour, light.Intensity, light.ThrowsShadows) = (LightShape.Sun, Look.Shaft, 0.28f, false));
    }

    protected override void OnEnabled()
    {
        Sky.Material = null;
        (Ambient.Sky, Ambient.Equator, Ambient.Ground, Ambient.Intensity) = (Look.Ambient, Look.Ambient * 0.85f, Look.Ambient * 0.7f, 1);
        (Fog.On, Fog.Colour, Fog.Start, Fog.End) = (true, Look.Haze, 10, 70);
        (Fog.Mist, Fog.MistLevel, Fog.MistHeight) = (Look.Mist, 0, 2.5f);
        Lamps.Brightness = 1;
        Stone.Lights.Set("_EmissionColor", Colour.White);
        Stone.Lights.Tint = Colour.White;
    }
}
