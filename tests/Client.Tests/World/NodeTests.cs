/*
 * Checks how a node takes in what a server tells it: batches of properties, stats known by number,
 * places and turns. The tests build their nodes by hand inside a game without a screen, run by
 * Play, and hand them the news directly. Property news is stored first and then told to handlers.
 * Place news goes either into the node's position or into its controller's SyncOffset, and a turn
 * is worked off by Tick.
 */
using Selvane;

namespace Tests.World;

/// <summary>Nodes as a server's news changes them.</summary>
public class NodeTests
{
    /// <summary>
    /// A component, so that destroying its scene object can stand for a listener that goes away
    /// without unregistering.
    /// </summary>
    sealed class Listener : Component
    {
        public readonly List<string> Heard = [];
        /// <summary>
        /// Reads "level" back from the sender while being told, so the recorded text shows whether
        /// the rest of the batch was already stored at that moment.
        /// </summary>
        public void Hear(SelvaneObjectNode sender, PropertyChangeEventArgs args) =>
            Heard.Add($"{args.PropertyName} at level {sender.GetProperty("level")}");
    }

    /// <summary>Moves nothing by itself.</summary>
    sealed class Stiff : MobController3D
    {
        public override void PlayAnimationFloat(string animationName, float value, float length, float valueAfter) { }
        public override void PlayAnimationTrigger(string animationName, string modSpeedParam, float modSpeed) { }
        public override void PlayAnimationInt(string animationName, int value, float length, int valueAfter) { }
    }

    static readonly EngineOptions options = new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly] };

    [Fact]
    public void Listeners_find_a_whole_batch_applied_and_are_forgotten_when_destroyed() => Play(async game =>
    {
        // The definition ties the number 7 in "S_7" to the name "strength". With division 10 and
        // precision 1, the raw 125 reads as 12.5.
        new SceneObject("Definitions").Add<SelvanePrefabManager>().SaveStat(new() { id = 7, name = "strength", precision = 1, division = 10 });
        await game.Frames(2);
        var node = new SelvaneObjectNode(1, "Chest", ObjectNodeType.Prop, new());
        var listener = new SceneObject("Listener").Add<Listener>();
        // Registered before the listener for the same name, so what the listener hears also proves
        // that a handler which throws does not keep the next one from its turn.
        node.RegisterPropertyChangeHandler("strength", (_, _) => throw new InvalidOperationException("deaf"));
        // "level" is registered twice on purpose: the same handler is then called twice for one
        // change.
        foreach (var name in new[] { "strength", "level", "level" }) node.RegisterPropertyChangeHandler(name, listener.Hear);
        game.Expect("Exception OnPropertyChange :deaf");
        node.UpdateProperties(new() { ["S_7"] = 125, ["level"] = 3, ["follow_terrain"] = true });
        // "strength" is told first and yet sees level 3, so the whole batch is stored before the
        // first handler runs.
        Assert.Equal(["strength at level 3", "level at level 3", "level at level 3"], listener.Heard);
        Assert.Equal(12.5f, node.GetPropertyStatWithPrecision("strength"));
        // Beside the stat stands its time of arrival under the name with "_t". No frame passes
        // after the update, which is why the two times can be compared exactly.
        Assert.Equal((float)Clock.Time, (float)node.GetProperty("strength_t"));
        Assert.True(node.FollowTerrain);

        // Takes away one of the two registrations. The next change of "level" is heard once, which
        // makes 3 + 1 = 4, although the value 3 is the one already held.
        node.RemovePropertyChangeHandler("level", listener.Hear);
        node.SetProperty("level", 3);
        Assert.Equal(4, listener.Heard.Count);
        // No handler is removed here: the node itself has to pass over a listener whose component
        // is destroyed, so the count stays at 4.
        listener.Object.DestroyNow();
        node.SetProperty("level", 4);
        Assert.Equal(4, listener.Heard.Count);
    }, options);

    [Fact]
    public void Stats_that_came_before_their_definitions_get_their_names_later() => Play(async game =>
    {
        var definitions = new SceneObject("Definitions").Add<SelvanePrefabManager>();
        await game.Frames(2);
        var node = new SelvaneObjectNode(1, "Chest", ObjectNodeType.Prop, new());
        var told = 0;
        node.RegisterPropertyChangeHandler("strength", (_, _) => told++);
        // Neither number has a definition yet, so both values are kept under their raw keys.
        node.UpdateProperties(new() { ["S_7"] = 125, ["S_8"] = 1 });
        definitions.SaveStat(new() { id = 7, name = "strength", precision = 1, division = 10 });
        // Moves S_7 to "strength", together with its time, and tells the handler once. S_8 still
        // has no definition and stays under its raw key.
        node.NameStats();
        Assert.Equal((1, 12.5f, false, true),
            (told, node.GetPropertyStatWithPrecision("strength"), node.PropertyExists("S_7"), node.PropertyExists("S_8")));
        Assert.True(node.PropertyExists("strength_t"));
    }, options);

    /// <summary>
    /// An Npc 0.05 off is set in place at once, one 2 off is blended without height, a User 2 off
    /// is blended with height, and a User 6 off is set in place again.
    /// </summary>
    [Theory]
    [InlineData(ObjectNodeType.Npc, 0.05f, false, false)]
    [InlineData(ObjectNodeType.Npc, 2, true, false)]
    [InlineData(ObjectNodeType.User, 2, true, true)]
    [InlineData(ObjectNodeType.User, 6, false, false)]
    public void A_small_difference_is_worked_off_and_others_are_put_right_at_once(ObjectNodeType type,
        float distance, bool blended, bool withHeight) => Play(async game =>
    {
        var node = new SelvaneMobNode(1, "Wolf", new(), type);
        var body = new SceneObject("Wolf");
        var controller = body.Add<Stiff>();
        // Giving the node its body is what lets it find the controller on it, so the controller
        // must have been added before.
        node.SceneObject = body;
        Assert.Same(controller, node.MobController);
        // Scaled so that the difference is exactly as long as the distance, height included: for 2
        // it is about (1.79, 0.89, 0).
        var place = new Vector3(distance, 1, 0).Normalised * distance;
        node.SetDirLoc(10, Vector3.Zero, place);
        Assert.Equal(blended ? Vector3.Zero : place, node.Position);
        // While blending, the node keeps its old position and the controller carries the
        // difference; otherwise the node moves and the offset stays zero.
        Assert.Equal(blended ? withHeight ? place : place.Flat : Vector3.Zero, controller.SyncOffset);
        // News that is no news.
        node.SetDirLoc(10, Vector3.Forward, new(50, 0, 0));
        // The second call repeats the stamp 10, so its direction is dropped along with its far-off
        // place.
        Assert.Equal(Vector3.Zero, node.Direction);
        // Nothing of the small difference is left after a long way.
        node.SetDirLoc(20, Vector3.Zero, new(50, 0, 0));
        Assert.Equal((new(50, 0, 0), Vector3.Zero), (node.Position, controller.SyncOffset));
        await game.Frames();
    }, options);

    /// <summary>
    /// Two seconds are covered in about 200 ticks or in 4, and both must arrive.
    /// </summary>
    [Theory]
    [InlineData(0.01f)]
    [InlineData(0.5f)]
    public void A_turn_ends_where_it_should_however_few_frames_there_are(float step) => Play(async game =>
    {
        var node = new SelvaneObjectNode(1, "Guard", ObjectNodeType.Prop, new()) { Orientation = Quaternion.About(Vector3.Up, 170) };
        // The same rotation as 190 degrees, written the other way round.
        var towards = Quaternion.About(Vector3.Up, 190 - 360);
        node.SetOrientation(towards);
        var angles = new List<float>();
        for (var time = 0f; time < 2; time += step)
        {
            node.Tick(step);
            angles.Add(node.Orientation.Angles.Y);
        }
        // The turn from 170 to 190 takes the short way of 20 degrees and does not overshoot. Going
        // by the numbers 170 and -170 instead would lead through 340 degrees and leave this range.
        Assert.All(angles, angle => Assert.InRange(angle, 169.9f, 190.1f));
        Assert.Equal(190, angles[^1], 0.1f);
        await game.Frames();
    }, options);
}
