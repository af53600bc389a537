/*
 * Renders a plain grey background through SimplePostFX and judges the captured pixels, then checks
 * the extra camera that the effect creates.
 */
using Selvane;

namespace Tests.Settings;

public class SimplePostFXTests
{
    [Fact]
    public void The_picture_is_graded_and_the_effects_camera_follows_the_lens() => Play(async game =>
    {
        Quality.ImagePasses = true;
        var lens = new SceneObject("Eye").Add<Camera>(camera =>
        {
            camera.Clear = CameraClear.Colour;
            camera.Background = new(0.5f, 0.5f, 0.5f);
        });
        var post = lens.Object.Add<SimplePostFX>(effect => (effect.brightness, effect.vignetteIntensity) = (-0.25f, 1));
        lens.FieldOfView = 30;
        await game.Frames(3);
        // Grey 0.5 with brightness -0.25 gives 0.25 in the middle, while the full vignette darkens
        // the corner.
        Assert.Equal(0.25f, Middle(), 0.02f);
        Assert.True(Screen.Capture().Texel(1, 1).X < 0.1f);

        // At threshold 0 the grey itself blooms, which lifts the middle above 0.4.
        post.bloomThreshold = 0;
        await game.Frames(2);
        Assert.True(Middle() > 0.4f);

        // Switching off and on must leave one effects camera, not two.
        post.Enabled = false;
        post.Enabled = true;
        var effects = Assert.Single(Camera.All, camera => camera != lens);
        // The masks share no layer, so nothing is drawn by both cameras.
        Assert.Equal((30f, Layers.Mask("VFX_Particles"), 0), (effects.FieldOfView, effects.Mask, lens.Mask & effects.Mask));

        static float Middle() => Screen.Capture().Texel(Screen.Width / 2, Screen.Height / 2).X;
    }, Desktop.Options([]) with { Screen = ScreenKind.OffScreen, FirstScene = null });
}
