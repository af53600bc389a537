namespace Selvane;

/// <summary>Blends a sky from its first picture to its second, again and again.</summary>
public sealed class DayNightCycle : Component
{
    public Material? skyboxMaterial;
    /// <summary>In seconds.</summary>
    public float dayDuration = 60;

    double start;

    protected override void OnStarted()
    {
        Sky.Material = skyboxMaterial;
        start = Clock.Time;
    }

    protected override void OnFrame()
    {
        if (dayDuration > 0) Sky.Material.Live()?.Set("_Blend", (float)((Clock.Time - start) % dayDuration / dayDuration));
    }
}
