using Qel;

namespace Tests.Maps;

public class PropTests
{
    [Theory]
    [InlineData(2500, 10, 1, 3)]
    [InlineData(5, 119, 1, 1)]
    [InlineData(5, 121, 1, 0)]
    [InlineData(5, 121, 2, 1)]
    [InlineData(5, -30, 1, 0)]
    public void Props_are_drawn_in_batches_while_they_are_near_and_in_view(int count, float ahead, float reachScale, int draws) =>
        Game.Play(async game =>
    {
        var at = Vector3.Forward * ahead;
        var bush = new OndaraPropLibrary.Prop
        {
            lods = [new(), new(), new()], lodDistances = [40, 120], material = new("Lit"),
            placements = [.. Enumerable.Repeat(new OndaraPropLibrary.Placement(at, Quaternion.Identity, 1), count)],
        };
        // Its range runs past the last placement, and it names a prop that is not there.
        var cell = new OndaraPropLibrary.Cell
        {
            bounds = new(at, Vector3.One), propIndices = [0, 7], placementStart = [0, 0], placementCount = [count + 9, 1],
        };
        var camera = new SceneObject("Eye").Add<Camera>();
        var props = new SceneObject("Props").Add<OndaraInstancedMapRenderer>(renderer =>
            (renderer.library, renderer.targetCamera, renderer.lodDistanceScale) = (new() { props = [bush], cells = [cell] }, camera, reachScale));
        await game.Frames(2);
        Assert.Equal((draws, draws > 0 ? count : 0), (props.lastDrawCalls, props.lastInstances));
    }, Desktop.Options([]) with { Screen = ScreenKind.None, FirstScene = null });
}
