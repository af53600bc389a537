/*
 * Sends a player through the yard by raw input and checks where the body and the camera end up.
 * One test wanders at random from several places and looks for views in water, in stone or behind
 * walls. The other holds two keys against an edge and checks that the player slides along it and
 * then comes to rest. Both start the engine with no screen in the "Yard" scene.
 */
using Diya.Art;

namespace Tests.Yard;

/// <summary>Somebody who tries everything in the yard: runs against walls, falls off edges, turns the view into stone.</summary>
public class StrollTests
{
    static readonly EngineOptions yard = Desktop.Options([]) with { Screen = ScreenKind.None, FirstScene = "Yard" };

    /// <summary>
    /// A key stays down across frames until its release is fed, so each press needs its
    /// counterpart.
    /// </summary>
    static void Press(Key key, bool down = true) => Input.Feed(new(down ? InputKind.KeyDown : InputKind.KeyUp) { Key = key });

    [Fact]
    public void The_view_stays_out_of_stone_and_water_and_nobody_leaves_the_place() => Play(async game =>
    {
        SceneObject player = Scenes.Find("Player")!, eye = Camera.Main!.Object;
        // Every layer but "Ignore Raycast" counts as stone for the checks below.
        var solid = ~Layers.Mask("Ignore Raycast");
        // The fixed seed makes every run take the same walk, so a failure can be repeated.
        var dice = new Random(7);
        Key[] ways = [Key.W, Key.A, Key.S, Key.D];
        // The button is held for the whole walk, while pointer moves are fed to turn the view.
        Input.Feed(new(InputKind.PointerDown) { Button = 1 });
        foreach (var start in new Vector3[] { new(0, 0, -6), new(3, 0, 11), new(0, 0, 42), new(0, 2.5f, 49), new(11, 2.5f, 60), new(-11, 2.5f, 68), new(0, 2.5f, 71) })
        {
            // Set down slightly above the ground, with two frames to land before the walk begins.
            player.Position = start + Vector3.Up * 0.05f;
            await game.Frames(2);
            // 24 turns of 15 frames are 360 checked frames from each of the seven places, 2520 in
            // all. Space goes down in turns 0, 5, 10, 15 and 20.
            for (var turn = 0; turn < 24; turn++)
            {
                var way = ways[dice.Next(4)];
                Press(way);
                if (turn % 5 == 0) Press(Key.Space);
                for (var i = 0; i < 15; i++)
                {
                    // Sideways the push runs from -60 to 99, about 20 on average, so the view
                    // slowly goes round instead of trembling in place.
                    Input.Feed(new(InputKind.PointerMove) { Push = new(dice.Next(-60, 100), dice.Next(-40, 40)) });
                    await game.Frames();
                    // The view follows steps and leaps a little later than the feet take them.
                    var head = player.Position + Vector3.Up * 2.1f;
                    var where = $"The view at {eye.Position} of somebody at {player.Position}";
                    Assert.True(eye.Position.Y > TempleTown.LakeLevel + 0.2f, $"{where} is under water.");
                    Assert.False(Physics.AnyInSphere(eye.Position, 0.12f, solid), $"{where} is in stone.");
                    // The line from the eye to a point 2.1 above the feet must be free, or a wall
                    // hides the player.
                    Assert.False(Physics.Ray(eye.Position, head - eye.Position, out var wall, Vector3.Distance(eye.Position, head), solid), $"{where} is behind {wall.Collider?.Object.Path}.");
                    Assert.True(player.Position.Y > -1.6f, $"Somebody fell into the lake at {player.Position}.");
                }
                Press(way, false);
                Press(Key.Space, false);
            }
        }
    }, yard);

    [Fact]
    public void Whoever_runs_against_a_wall_at_a_slant_runs_along_it_and_stands_still_in_the_corner() => Play(async game =>
    {
        var player = Scenes.Find("Player")!;
        Press(Key.W);
        Press(Key.A);
        await game.Seconds(1.6);
        var before = player.Position;
        await game.Frames();
        // The edge of the causeway leads along +Z, and at its end to the temple's stairs.
        Assert.True((player.Position - before).Z > 0.05f, $"{player.Position} after {before}");
        // Above 0.98 means within about 11 degrees of +Z: the body looks along the edge, not along
        // the slant of the two keys.
        Assert.True(player.Forward.Z > 0.98f, $"looks to {player.Forward}");

        // Only A remains, which pushes against the edge. Moving less than 0.002 in half a second
        // shows that the player does not tremble there.
        Press(Key.W, false);
        await game.Seconds(1);
        before = player.Position;
        await game.Seconds(0.5);
        Assert.True(Vector3.Distance(before, player.Position) < 0.002f, $"{player.Position} after {before}");
    }, yard);
}
