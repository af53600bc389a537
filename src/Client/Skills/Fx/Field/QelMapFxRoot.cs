namespace Qel;

/// <summary>The root of a map's field effects, with the record of how they were placed.</summary>
public sealed class QelMapFxRoot : Component
{
    public string map = "", fxKey = "", sourceJson = "", generatedUtc = "", placedUtc = "";
    public int placed;
    public float globalScale = 0.12f;
    public Material[] shaderKeepAlive = [];
    /// <summary>Above 0, the distance in metres up to which all of them play.</summary>
    public float activeDistanceOverride;

    protected override void OnCreated()
    {
        if (activeDistanceOverride <= 0) return;
        foreach (var effect in Object.GetAllInChildren<OndaraFieldEffect>(inactive: true)) effect.activeDistance = activeDistanceOverride;
    }
}
