/*
 * Changes the "model" property of a character already in view and checks what carries over to the
 * new body, and what happens when the value names nothing usable. The tests run mostly through
 * Dressed.Play, which takes the starting properties and hands over the visit and the stranger.
 * Where it matters whether the body was replaced, stranger.Model is kept before the change and
 * compared afterwards. The last test meets its own node, because it needs a body that has no
 * Animator at first.
 */
using static Tests.Visit;

namespace Tests.Appearance;

public class ModelSwapTests
{
    /// <summary>
    /// The starting BodyColor "300,x" is no colour, so this also shows that one unreadable look
    /// keeps neither the hair colour nor the gear from reaching the new model.
    /// </summary>
    [Fact]
    public void Another_model_stands_where_the_old_one_did_in_the_same_colours_and_gear() => Dressed.Play(
        [Wearing("Main Hand", "Sword"), Wearing("Armor", "WatchCuirass"), ("BodyColor", "300,x"), ("HairColor", "10,20,30,255")],
        async (visit, stranger) =>
        {
            var old = stranger.Model;
            var place = stranger.Model.Position;
            await stranger.Change(("model", $"Assets/Resources/{Dressed.Woman}.prefab"));
            await visit.Game.Frames();
            Assert.True(old.Destroyed);
            Assert.True(Vector3.Distance(place, stranger.Model.Position) < 0.2f);
            Assert.Equal("Stranger", stranger.Model.Name);
            Assert.Equal(["WatchCuirass"], stranger.Apparel);
            Assert.StartsWith("Sword", Assert.Single(stranger.Gear), StringComparison.Ordinal);
            Assert.Equal(new(10, 20, 30, 255), stranger.Body.ActiveHairColor);
            // The node's controller has to point at the new body; otherwise it would be left
            // holding the destroyed one.
            Assert.Same(stranger.Model, stranger.Node.MobController!.Object);
        });

    /// <summary>
    /// An unknown name, an empty one, a bare extension, a null character, a path that climbs out of
    /// the resources and a web address must all end alike: a new body with a hand socket, and
    /// exactly one line in the log.
    /// </summary>
    [Theory]
    [InlineData("Nobody")]
    [InlineData("")]
    [InlineData(".prefab")]
    [InlineData("Characters/Deva/M\0n")]
    [InlineData("../../../etc/passwd")]
    [InlineData("https://example.org/Resources/x.prefab")]
    public void A_model_that_the_game_lacks_becomes_the_example_character(string model) => Dressed.Play([], async (_, stranger) =>
    {
        var old = stranger.Model;
        await stranger.Change(("model", model));
        Assert.NotSame(old, stranger.Model);
        Assert.NotNull(stranger.Look.GetSocketTransformOrNull("Main Hand"));
        Assert.Single(Log.Recent, line => line.Text.StartsWith("Could not find prefab: ", StringComparison.Ordinal));
    });

    [Fact]
    public void Who_is_given_the_same_model_keeps_the_body_and_gets_all_looks_in_their_order() => Dressed.Play([], async (_, stranger) =>
    {
        var old = stranger.Model;
        // The looks stand before the model in the same change, and the colour before the skin
        // material, so neither of the later steps may undo what an earlier one set.
        await stranger.Change(("BodyColor", "10,20,30,255"), ("SkinMaterial", 1), ("FaithValue", "Lake"), ("model", Dressed.Man));
        Assert.Same(old, stranger.Model);
        Assert.Equal((new ByteColour(10, 20, 30), "Lake"), (stranger.Body.ActiveBodyColor, stranger.Body.ActiveFaith));
    });

    [Fact]
    public void A_resource_that_is_no_model_changes_nothing() => Dressed.Play([], async (_, stranger) =>
    {
        var old = stranger.Model;
        // This name does load, but as a string and not as a template. Unlike an unknown name, it
        // must leave the old body standing instead of bringing the example character.
        Resources.Add("Riddle", "not a model");
        await stranger.Change(("model", "Riddle"));
        Assert.Same(old, stranger.Model);
    });

    [Fact]
    public void The_new_model_of_a_spirit_is_hidden_unless_it_is_the_players() => Dressed.Play([], async (visit, stranger) =>
    {
        (string, object?)[] spirit = [("state", "spirit"), ("BodyColor", "no colour"), ("model", Dressed.Woman)];
        await stranger.Change(spirit);
        await visit.Change(visit.Player, spirit);
        Assert.Equal((false, true), (stranger.Model.Active, visit.Player.SceneObject!.Active));
    });

    [Fact]
    public void Emotes_and_sitting_reach_the_state_machine_of_a_model_that_arrives_late() => Visit.ToTheYard(async visit =>
    {
        Resources.Add("Unloaded", new Template("Unloaded", _ => { }));
        var node = await visit.Meet("Unloaded", new(0, 0, 3), 0, ("sitState", 1));
        await visit.Game.Frames(10);
        var table = Resources.Load<StateTable>("Animation/person");
        // The Animator comes ten frames after sitState was set and sits on a child object, so the
        // waiting state has to be handed over once the Animator is found.
        var animator = new SceneObject("Model", node.SceneObject).Add<Animator>(animator => animator.Table = table);
        await visit.Game.Until(() => animator.GetBool("Sitdown"), 1);
        await visit.Game.Frames(3);
        // Sitdown is a pulse: it was seen true above and must be false again three frames later,
        // or the model would keep sitting down anew.
        Assert.False(animator.GetBool("Sitdown"));

        // The state is a long here and was an int above; both have to be understood.
        await visit.Change(node, ("sitState", 0L), ("emoteAnim", "b:Mining:1"));
        await visit.Game.Until(() => animator.GetBool("Standup"), 1);
        await visit.Change(node, ("emoteAnim", "b:Mining"));
        await visit.Game.Seconds(1.2);
        Assert.Equal((false, true), (animator.GetBool("Standup"), animator.GetBool("Mining")));
    });
}
