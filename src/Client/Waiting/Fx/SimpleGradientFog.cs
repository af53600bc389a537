namespace Selvane;

/// <summary>Fog that changes from one colour to another with the distance.</summary>
public sealed class SimpleGradientFog() : CameraFog("Internal/GradientMobileFog")
{
    static readonly ShaderProperty FogColorNearID = "_FogColorNear", FogColorFarID = "_FogColorFar", FogParamsID = "_FogParams";

    /// <summary>0 to 1.</summary>
    public float fogStrength = 0.7f;
    public Colour fogColorNear = new(0.6f, 0.8f, 0.9f), fogColorFar = new(0.95f, 0.8f, 0.7f);
    /// <summary>In metres, for a camera that sees a kilometre far.</summary>
    public float startDistance = 40, endDistance = 400;
    public float heightGradient = 1.5f;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (fogMaterial is null) Log.Error("Fog shader not found!", this);
    }

    protected override void SetParameters(Material fog, Camera lens)
    {
        var reach = lens.Far / 1000;
        fog.Set(FogColorNearID, fogColorNear);
        fog.Set(FogColorFarID, fogColorFar);
        fog.Set(FogParamsID, new Vector4(startDistance * reach, endDistance * reach, Maths.Clamp01(fogStrength), heightGradient));
    }
}
