namespace Selvane;

/// <summary>Keeps the world's fog as it says, whoever else changes it. Played maps follow the weather instead.</summary>
public sealed class ForceFogRuntime : Component
{
    public Colour fogColor = new(1, 0.95f, 0.75f);
    /// <summary>In metres.</summary>
    public float fogStart = 43, fogEnd = 445;

    public void ApplyFog()
    {
        Fog.On = true;
        Fog.Colour = fogColor;
        Fog.Start = fogStart;
        Fog.End = fogEnd;
    }

    protected override void OnEnabled() => ApplyFog();
    protected override void OnFrame() => ApplyFog();
}
