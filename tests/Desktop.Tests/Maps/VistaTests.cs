/*
 * Hands the main camera to the town's Vista and checks, for two shapes of screen, that the subject
 * lands at the wanted point of the picture with the moon above the same spot.
 */
using Diya.Art;

namespace Tests.Maps;

public class VistaTests
{
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(2400, 1080)]
    public void A_picture_has_its_subject_where_it_wants_it_and_the_moon_behind_it(int width, int height) => Play(async game =>
    {
        var view = Scenes.Find("Town")!.FindFirst("View from the lake")!.Get<Vista>()!;
        var camera = view.Camera = Camera.Main!;
        await game.Frames(3);
        var seen = camera.WorldToViewport(view.Object.Parent!.WorldPoint(view.Subject));
        Assert.Equal(view.At.X, seen.X, 0.02f);
        Assert.Equal(view.At.Y, seen.Y, 0.02f);
        // The moon is only a direction, so a point 100 along it from the camera stands for it.
        var moon = camera.WorldToViewport(camera.Object.Position + (Vector3)Sky.Material!.Vector("_MoonDir") * 100);
        Assert.Equal(view.At.X, moon.X, 0.03f);
        Assert.InRange(moon.Y, 0.6f, 0.9f);
    }, Desktop.Options([]) with { Screen = ScreenKind.None, FirstScene = "Yard", Width = width, Height = height });
}
