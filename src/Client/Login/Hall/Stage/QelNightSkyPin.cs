namespace Qel;

/// <summary>Holds the sun below the horizon and the moon in one place, whatever the hour of the world.</summary>
public sealed class QelNightSkyPin : Component
{
    static readonly ShaderProperty SunDirId = "_OndaraSunDir", MoonDirId = "_MoonDir";

    /// <summary>The directions towards sun and moon, of any length.</summary>
    public Vector3 sunDirection = new(0.2f, -0.8f, 0.3f), moonDirection = new(0.45f, 0.5f, 0.6f);

    protected override void OnEnabled() => Apply();
    protected override void OnFrame() => Apply();

    /// <summary>Taken away, not zeroed: as long as there is a global sun, it stands in for that of every sky.</summary>
    protected override void OnDisabled() => Shader.Globals.Remove(SunDirId);

    void Apply()
    {
        var moon = (Vector4)moonDirection.Normalised;
        Shader.Globals.Set(SunDirId, (Vector4)sunDirection.Normalised);
        Shader.Globals.Set(MoonDirId, moon);
        Sky.Material?.Set(MoonDirId, moon);
    }
}
