namespace Qel;

/// <summary>Lets a scene set the finish of all effect materials. What it has set stays when it goes. No played scene has it.</summary>
public sealed class OndaraFxPolishTuner : Component
{
    public float haloCutParticles, haloCutPlanes, ripplePlanes, rippleModels, rimBoostModels;
    public float intensityAdditive = 1, intensityAlpha = 1;

    protected override void OnEnabled() => Apply();

    public void Apply()
    {
        OndaraFxEffect.PolishSoften = haloCutParticles;
        OndaraFxEffect.PolishSoftenPlane = haloCutPlanes;
        OndaraFxEffect.PolishDistortPlane = ripplePlanes;
        OndaraFxEffect.PolishDistortModel = rippleModels;
        OndaraFxEffect.PolishFresnel = rimBoostModels;
        OndaraFxEffect.PolishIntensityAdditive = intensityAdditive;
        OndaraFxEffect.PolishIntensityAlpha = intensityAlpha;
        OndaraFxEffect.ApplyPolishToMaterials();
    }
}
