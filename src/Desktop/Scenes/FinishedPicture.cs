using Selvane;

namespace Qel;

/// <summary>The effects over the picture of every scene that is played, as far as the player's settings want them.</summary>
static class FinishedPicture
{
    /// <summary>The last three are for those who like them: they start switched off.</summary>
    static readonly (string Name, float Strength, bool Enabled)[] effects =
    [
        ("Bloom", 1, true), ("ColorGrading", 1, true), ("Vignette", 1, true), ("AmbientOcclusion", 1, true), ("AutoExposure", 1, true),
        ("Dithering", 1, true), ("ScreenSpaceReflections", 1, true), ("DepthOfField", 1, false), ("MotionBlur", 1, false),
        ("ChromaticAberration", 1, false),
    ];

    public static void AddTo(Scene scene) => scene.Add("Finish", finish =>
    {
        var volume = finish.Add<PostVolume>(made => made.Effects =
            [.. effects.Select(static effect => new PostEffect(effect.Name, effect.Strength) { Enabled = effect.Enabled })]);
        finish.Add<SelvanePostProcessing>(settings => settings.volumes = [volume]);
    });
}
