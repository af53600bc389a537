/*
 * Checks what is left out of the picture: props that are far away or out of view, plants that hide
 * the player or a foe, and things right before the camera. The first two tests build a small prop
 * library in code, run two frames and read the renderer's counters of its last draw. The third
 * uses real templates and looks at which of their parts are still shown.
 */
using Qel;

namespace Tests.Maps;

public class PropTests
{
    /// <summary>
    /// The last detail level ends at 120, so props at 119 are drawn and those at 121 are not. A
    /// reach of 2 moves that end to 240 and brings them back. At -30 they are behind the camera,
    /// and 2500 of them take three draw calls.
    /// </summary>
    [Theory]
    [InlineData(2500, 10, 1, 3)]
    [InlineData(5, 119, 1, 1)]
    [InlineData(5, 121, 1, 0)]
    [InlineData(5, 121, 2, 1)]
    [InlineData(5, -30, 1, 0)]
    public void Props_are_drawn_in_batches_while_they_are_near_and_in_view(int count, float ahead, float reachScale, int draws) =>
        Game.Play(async game =>
    {
        // All placements share one point, so distance and view decide about the whole lot at once.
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
        {
            renderer.library = new() { props = [bush], cells = [cell] };
            renderer.targetCamera = camera;
            renderer.lodDistanceScale = reachScale;
        });
        await game.Frames(2);
        // Exactly count instances may be drawn, although the cell claims nine more.
        Assert.Equal((draws, draws > 0 ? count : 0), (props.lastDrawCalls, props.lastInstances));
    }, Desktop.Options([]) with { Screen = ScreenKind.None, FirstScene = null });

    /// <summary>
    /// The line of sight runs from the eye to 1.5 above the player's feet, past a plant at the
    /// origin. The boulder is 2 high and reaches 0.8 to each side. From eye height 4 at -5 to a
    /// player at 2 the line is down to about 1.9 at its far edge and so is blocked; to a player at
    /// 12 from -1 it is still at about 3.6 and passes over.
    /// </summary>
    [Theory]
    [InlineData("its crown", 10, 7, -6, 6, null, 0, 0)]
    [InlineData("the player is before it", 10, 7, -6, -4, null, 0, 1)]
    [InlineData("its crown, and the foe", 10, 7, -6, -4, 6f, 0, 0)]
    [InlineData("its trunk", 10, 2, -6, 6, null, 0, 0)]
    [InlineData("the player is beside its trunk", 10, 2, -6, 6, null, 1, 1)]
    [InlineData("a boulder", 2, 4, -5, 2, null, 0, 0)]
    [InlineData("the player is before the boulder", 2, 4, -8, -2, null, 0, 1)]
    [InlineData("the player is far behind the boulder", 2, 4, -1, 12, null, 0, 1)]
    public void A_plant_is_not_drawn_while_it_hides_the_player_or_a_foe(string what, float height, float eyeHeight, float eye, float player, float? foe,
        float aside, int plants) => Game.Play(async game =>
    {
        // The bounds are 0.8 times as wide as the plant is high. A tree of 10 moved aside by 1
        // still has the line within its bounds, yet must be drawn, since low down only the trunk
        // counts.
        var tree = new OndaraPropLibrary.Prop
        {
            name = what, lods = [new()], lodDistances = [40], material = new("Lit"),
            localBounds = new(Vector3.Up * (height / 2), new(0.8f * height, height, 0.8f * height)),
            placements = [new(Vector3.Right * aside, Quaternion.Identity, 1)],
        };
        var camera = new SceneObject("Eye").Add<Camera>();
        camera.Object.Position = new(0, eyeHeight, eye);
        camera.Subject = new(0, 1.5f, player);
        // Rows without a foe leave this null, so the player alone decides.
        camera.SecondSubject = foe is { } place ? new Vector3(0, 1.5f, place) : null;
        var props = new SceneObject("Props").Add<OndaraInstancedMapRenderer>(renderer =>
        {
            renderer.library = new() { props = [tree] };
            renderer.targetCamera = camera;
        });
        await game.Frames(2);
        Assert.Equal(plants, props.lastInstances);
    }, Desktop.Options([]) with { Screen = ScreenKind.None, FirstScene = null });

    [Theory]
    [InlineData("Places/Festoon", 4.6f)]
    [InlineData("Places/Banner", 0)]
    [InlineData("Places/StandingLamp", 0)]
    [InlineData("Places/Urn", 0)]
    [InlineData("Places/Cottage", 3.2f)]
    public void Nothing_fills_the_picture_from_right_before_the_camera(string template, float aside) => Game.Play(async game =>
    {
        Vector3 eye = new(aside, 2.2f, 0), way = new Vector3(0, -0.1f, 1).Normalised;
        var thing = Resources.Load<Template>(template)!.Make();
        var camera = new SceneObject("Eye").Add<Camera>();
        // From 1 away the subject lies 6.5 ahead, beyond the thing, which must then vanish. From 5
        // away the subject is only 2 ahead, in front of the thing, which must stay.
        foreach (var (away, isSeen) in new[] { (1f, false), (5, true) })
        {
            camera.Object.Position = eye - way * away;
            camera.Subject = camera.Object.Position + way * (away < 2 ? 6.5f : 2);
            await game.Seconds(0.5);
            // Only parts whose bounds come within about 0.32 of the point at height 1.5 count; the
            // rest of the thing may stay visible.
            Assert.Equal(isSeen, thing.GetAllInChildren<MeshRenderer>().Any(part =>
                part.Object is { ActiveInTree: true, UnseenInTree: false } && part.Bounds.SquaredDistance(eye with { Y = 1.5f }) < 0.1f));
        }
    }, Desktop.Options([]) with { Screen = ScreenKind.OffScreen, FirstScene = null });
}
