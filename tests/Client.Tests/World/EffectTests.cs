/*
 * Checks when effect objects appear, get cancelled and go away, both through a realm and by direct
 * calls to CoordinatedEffectSystem. Shine stands in for a real effect and writes its starts and
 * cancels to a shared list, while Shining counts the objects alive in the scene. Tests that need
 * no realm go through Run, which registers the templates and empties the list first; the others
 * enter the yard and let the realm send the messages.
 */
using Selvane;

namespace Tests.World;

/// <summary>What the server lets players see on somebody.</summary>
public class EffectTests
{
    /// <summary>An effect that lasts until it is cancelled, and counts.</summary>
    sealed class Shine : CoordinatedEffect
    {
        /// <summary>
        /// Static, so it outlives the objects and the tests; whoever reads it has to clear it
        /// first.
        /// </summary>
        public static readonly List<string> Heard = [];
        public override void Execute(Dictionary<string, EncodedValue> props) => Heard.Add($"start {id} on {props["targetOID"]}");
        public override void CancelCoordEffect() => Heard.Add("cancel");
    }

    static Shine[] Shining => [.. Scenes.FindComponents<Shine>()];

    /// <summary>
    /// The cancel key is left out entirely for a start, rather than sent as false.
    /// </summary>
    static Dictionary<string, EncodedValue> Arguments(long id, bool cancel = false)
    {
        var arguments = new Dictionary<string, EncodedValue> { ["ceId"] = id, ["targetOID"] = new OID(5) };
        if (cancel) arguments["cancel"] = true;
        return arguments;
    }

    static void Run(Func<Game, Task> body) => Play(async game =>
    {
        Shine.Heard.Clear();
        Resources.Add("Content/CoordinatedEffects/Shine", new Template("Shine", root => root.Add<Shine>()));
        // Slash also carries a Shine, so Shining counts effects from both resource paths.
        Resources.Add("Effects/Slash", new Template("Slash", root => root.Add<Shine>()));
        await body(game);
    }, new() { Screen = ScreenKind.None, Assemblies = [typeof(global::Client).Assembly] });

    [Fact]
    public void An_effect_that_the_server_starts_twice_under_one_id_leaves_one_object() => Visit.ToTheYard(async visit =>
    {
        Shine.Heard.Clear();
        Resources.Add("Content/CoordinatedEffects/Shine", new Template("Shine", root => root.Add<Shine>()));
        for (var i = 0; i < 2; i++) visit.InRealm(_ => visit.Guest.Show("Shine", 7));
        // Three entries are due: the first start, its cancel when id 7 comes again, and the second
        // start. The extra frame lets the replaced object leave the scene before the count.
        await visit.Game.Until(() => Shine.Heard.Count == 3);
        await visit.Game.Frames();
        Assert.Single(Shining);
        var start = $"start 7 on {new OID(visit.Player.Oid)}";
        Assert.Equal([start, "cancel", start], Shine.Heard);

        visit.InRealm(_ => visit.Guest.Show("Shine", 7, new() { ["cancel"] = true }));
        await visit.Game.Until(() => Shining.Length == 0);
    });

    [Fact]
    public void What_starts_in_the_frame_of_a_cancel_can_itself_be_cancelled() => Run(async game =>
    {
        // All three calls fall into one frame. The second start must own id 7 afterwards: if the
        // first object's removal took that entry along, the later cancel would find nothing and
        // Shining would not become empty.
        CoordinatedEffectSystem.ExecuteCoordinatedEffect("Shine", Arguments(7));
        CoordinatedEffectSystem.ExecuteCoordinatedEffect("Shine", Arguments(7, cancel: true));
        CoordinatedEffectSystem.ExecuteCoordinatedEffect("Shine", Arguments(7));
        await game.Frames(2);
        Assert.Single(Shining);
        CoordinatedEffectSystem.ExecuteCoordinatedEffect("Shine", Arguments(7, cancel: true));
        await game.Frames(2);
        Assert.Empty(Shining);
    });

    [Fact]
    public void Untracked_effects_and_those_that_have_ended_are_left_alone() => Run(async game =>
    {
        // Three objects come of this: two under id -1, which is not tracked and so cannot be
        // cancelled, and one under id 8. The full asset path finds the resource Effects/Slash,
        // while the path with "../" yields nothing.
        CoordinatedEffectSystem.ExecuteCoordinatedEffect("Shine", Arguments(-1));
        CoordinatedEffectSystem.ExecuteCoordinatedEffect("Assets/Resources/Effects/Slash.prefab", Arguments(-1));
        CoordinatedEffectSystem.ExecuteCoordinatedEffect("Shine", Arguments(-1, cancel: true));
        CoordinatedEffectSystem.ExecuteCoordinatedEffect("../Shine", Arguments(3));
        CoordinatedEffectSystem.ExecuteCoordinatedEffect("Shine", Arguments(8));
        await game.Frames(2);
        Assert.Equal(3, Shining.Length);
        // The object is destroyed behind the system's back, so the cancel for id 8 meets an effect
        // that has ended and must not call it.
        Shining.Single(shine => shine.id == 8).Object.DestroyNow();
        CoordinatedEffectSystem.ExecuteCoordinatedEffect("Shine", Arguments(8, cancel: true));
        Assert.DoesNotContain("cancel", Shine.Heard);
        Assert.Throws<KeyNotFoundException>(() => CoordinatedEffectSystem.ExecuteCoordinatedEffect("Shine", []));
    });

    [Fact]
    public void A_new_level_shines_once_a_second_and_loot_as_long_as_it_lies_there() => Visit.ToTheYard(async visit =>
    {
        var wolf = new Realm.Creature(5, "Grey", "Wolf") { Properties = new() { ["level"] = 5, ["lootable"] = true } };
        visit.InRealm(world => world.Home.Add(wolf));
        await visit.Game.Until(() => visit.World.GetObjectNode(5) is { CreatedGo: true });
        await visit.Game.Frames(3);

        // Looks at direct children of the wolf's body, by the name that a template's copy gets.
        SceneObject[] On(string effect) => [.. visit.World.GetObjectNode(5)!.SceneObject!.Children.Where(child => child.Name == effect)];
        async Task Change(string property, object value)
        {
            visit.InRealm(world => world.Home.TellAll(wolf.Say(Realm.MessageType.Properties).Values(new Realm.Properties { [property] = value })));
            await visit.Answered();
            await visit.Game.Frames(2);
        }

        SelvaneSettings.Instance!.levelUpPrefab = Resources.Load<Template>("Effects/LevelUp");
        Assert.Empty(On("LevelUp(Clone)"));
        // It was announced with its loot, long before it had a body.
        Assert.Single(On("Loot(Clone)"));
        // Level 7 arrives while the effect for level 6 is still there, and adds no second one.
        // After 2.1 seconds it has gone, so level 8 may show a new one.
        await Change("level", 6);
        await Change("level", 7);
        Assert.Single(On("LevelUp(Clone)"));
        await visit.Game.Seconds(2.1);
        Assert.Empty(On("LevelUp(Clone)"));
        await Change("level", 8);
        Assert.Single(On("LevelUp(Clone)"));

        // Repeating a value that already holds must not add a second loot effect.
        await Change("lootable", true);
        Assert.Single(On("Loot(Clone)"));
        await Change("lootable", false);
        Assert.Empty(On("Loot(Clone)"));
    });
}
