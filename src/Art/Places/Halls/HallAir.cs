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
        sun.Add<Light>(light =>
        {
            light.Shape = LightShape.Sun;
            light.Colour = Look.Shaft;
            light.Intensity = 0.28f;
            light.ThrowsShadows = false;
        });
    }

    protected override void OnEnabled()
    {
        Sky.Material = null;
        Ambient.Sky = Look.Ambient;
        Ambient.Equator = Look.Ambient * 0.85f;
        Ambient.Ground = Look.Ambient * 0.7f;
        Ambient.Intensity = 1;
        Fog.On = true;
        Fog.Colour = Look.Haze;
        Fog.Start = 10;
        Fog.End = 70;
        Fog.Mist = Look.Mist;
        Fog.MistLevel = 0;
        Fog.MistHeight = 2.5f;
        Lamps.Brightness = 1;
        Stone.Lights.Set("_EmissionColor", Colour.White);
        Stone.Lights.Tint = Colour.White;
    }
}
