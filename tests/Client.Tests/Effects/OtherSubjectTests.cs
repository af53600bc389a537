/*
 * Covers effects whose subject is a place, a scene object or a mount, and looks that arrive only
 * after a download. The first three tests start a CoordAnimation on the usual stage and check
 * where its spark hangs. The last works on EffectCopies directly, with a Depot that supplies the
 * template, because it needs control over what happens between request and arrival.
 */
using Selvane;
using Tests.Contents;

namespace Tests.Effects;

/// <summary>Effects on what is no character, and those whose looks have to be downloaded.</summary>
public class OtherSubjectTests
{
    const string Ember = "Content/Sparks/Ember";

    [Fact]
    public void A_gesture_on_the_ground_shows_there_for_its_own_time() => Stagecraft.Play(async stage =>
    {
        stage.Start<CoordAnimation>(effect =>
        {
            effect.objectType = GestureSubject.Location;
            effect.particle = Stagecraft.Spark;
        },
            ("locX", 3f), ("locY", 1f), ("locZ", -4f), ("length", 60f));
        // The order's length of 60 must not count here: the spark has to be gone 1.7 seconds
        // later.
        Assert.Equal(new(3, 1, -4), Assert.Single(Stagecraft.Copies("Spark")).Position);
        await stage.Game.Seconds(1.7);
        Assert.Empty(Stagecraft.Copies("Spark"));
    });

    [Fact]
    public void Of_a_templates_gestures_only_the_one_that_the_order_fits_is_made() => Stagecraft.Play(stage =>
    {
        var lever = new SceneObject("Lever");
        (string, EncodedValue)[] order = [("gameObject", EncodedValue.Of(lever)), ("interObjId", -1)];
        stage.Start<CoordAnimation>(effect =>
        {
            effect.objectType = GestureSubject.SceneObject;
            effect.particle = Stagecraft.Spark;
        }, order);
        // The same order also names the player and the stranger, yet a gesture left at its default
        // subject must stay away when the order carries a gameObject.
        stage.Start<CoordAnimation>(effect => effect.particle = Stagecraft.Shot, order);
        Assert.Same(lever, Assert.Single(Stagecraft.Copies("Spark")).Parent);
        Assert.Empty(Stagecraft.Copies("Shot"));
        return Task.CompletedTask;
    });

    [Fact]
    public void A_riders_gesture_shows_on_the_mount() => Stagecraft.Play(async stage =>
    {
        await stage.Visit.Try("ride");
        stage.Start<CoordAnimation>(effect =>
        {
            effect.onMount = true;
            effect.particle = Stagecraft.Spark;
        });
        Assert.Same(stage.Player.MobController!.Mount, Assert.Single(Stagecraft.Copies("Spark")).Parent);
    });

    [Fact]
    public void What_is_downloaded_finds_its_socket_and_shows_nothing_for_an_effect_that_has_ended()
    {
        using var depot = new Depot(($"4p0_00_sparks/{Ember}.template", "{}"));
        depot.Play(async game =>
        {
            var socket = new SceneObject("Socket");
            var lasting = new EffectCopies();
            var ended = new EffectCopies();
            foreach (var copies in new[] { ended, lasting }) copies.Load(new(Ember), EffectPlace.At(socket, attached: true, Vector3.Up), 60);
            // Ended while the template is still on its way, and the socket moves only afterwards.
            // The copy must therefore appear at (5, 1, 0), the new place plus the offset of one
            // up, and the extra frames give a wrongly made second copy time to show.
            ended.RemoveAll();
            socket.Position = new(5, 0, 0);
            await game.Until(() => socket.Children.Count > 0);
            await game.Frames(3);
            Assert.Equal(new(5, 1, 0), Assert.Single(socket.Children).Position);
            lasting.Release();
            Assert.Empty(socket.Children);
        });
    }
}
