/*
 * Copies its fields into global shader values on every frame, so a change made while running shows
 * from the next frame, and the last values stay set when the component stops.
 */
namespace Selvane;

/// <summary>Tells all shaders of a fog of the map's own.</summary>
public sealed class CustomFog : Component
{
    public bool enableFog = true;
    public Colour fogColor = new(0.5f, 0.5f, 0.5f);
    /// <summary>In metres.</summary>
    public float fogStartDistance = 10, fogEndDistance = 100;
    public float fogDensity = 0.01f;

    protected override void OnFrame()
    {
        var globals = Shader.Globals;
        globals.Set("_CustomFogStartDistance", fogStartDistance);
        globals.Set("_CustomFogEndDistance", fogEndDistance);
        globals.Set("_CustomFogDensity", fogDensity);
        globals.Set("_CustomFogColor", fogColor);
        // Shaders get the switch as 1 or 0; the other values are sent even while the fog is off.
        globals.Set("_CustomFogEnabled", enableFog ? 1 : 0);
    }
}
