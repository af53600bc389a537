/*
 * Tests effects that belong to places, such as field spots, portals, lanterns and fog, and how the
 * game bears tables that are missing or broken. Offering writes files for the content server
 * before the player comes, and MapWith registers small scenes under the names of real maps. Eye
 * replaces the camera that effects measure from, so a test can move the viewer without moving the
 * player. One test reads the shipped tables and checks that the things they name exist.
 */
using Qel;
using static Tests.Visit;

namespace Tests.WorldEffects;

/// <summary>The effects of maps, and what any downloaded table may hold.</summary>
public class PlaceEffectTests
{
    /// <summary>Lets the game's own content server offer these files, and nothing else, from before the player comes.</summary>
    static Arrival Offering(params (string Key, string Text)[] files) => new()
    {
        Prepare = _ =>
        {
            var source = Files.DataPath("offered", "");
            // The key's slashes become folders below effects, so the files are bundled under the
            // paths by which the game asks for them.
            foreach (var (key, text) in files) File.WriteAllText(Files.DataPath(["offered", "effects", .. key.Split('/')]), text);
            BundleMaker.Make(source, GameServers.OwnRealm!.Options.ContentFolder!);
            // The address ends as it was. What counts is that it is set again once the bundles are
            // made.
            var address = Bundles.Address;
            Bundles.Address = "";
            Bundles.Address = address;
        },
    };

    /// <summary>What effects measure their distances from.</summary>
    static SceneObject Eye()
    {
        // The camera is switched off because only its position is needed.
        OndaraFxEffect.RenderCamera = new SceneObject("Eye").Add<Camera>(camera => camera.Enabled = false);
        return OndaraFxEffect.RenderCamera.Object;
    }

    [Fact]
    public void Everything_that_the_tables_name_can_be_downloaded() => ToTheWorld(async visit =>
    {
        await visit.Game.Until(QelLootFx.Ready);
        T Table<T>(string key) => Json.Read<T>(Bundles.LoadNow<string>(key)!);
        var mobs = Table<QelMobOndaraFx.Table>("QelMobFx/table");
        var drops = Table<QelLootFx.Table>(QelLootFx.TableAddress);
        QelLootFx.Rule[] rules = [.. drops.names, .. drops.types];

        var staged = mobs.mobs.SelectMany(mob => (string[])[mob.born, mob.die, mob.always, .. mob.warm, .. mob.atk.Select(lane => lane.fx)])
            .Concat(mobs.abilities.SelectMany(ability => ability.lanes).Select(lane => lane.fx));
        // Except drops blank names, which stand for no effect, and repeated ones. The name is
        // passed as the message, so a failure tells which one is missing.
        Assert.All(staged.Except([""]), name => Assert.True(Bundles.Has<Template>(QelMobOndaraFx.Folder + name), name));
        // Blank names are not left out here: each loot rule and heap needs a look that contains a
        // mesh, though that mesh may be inactive.
        Assert.All(rules.Select(rule => rule.fx).Concat(drops.coins.Select(heap => heap.fx)).Append(drops.defaultFx), name =>
            Assert.NotNull(Bundles.LoadNow<Template>(QelLootFx.Prefix + name)!.Sample.GetInChildren<MeshRenderer>(inactive: true)));
        Assert.All(rules.Select(rule => rule.sfx).Append(drops.coinSfx).Append(drops.defaultSfx).Except([""]), name =>
            Assert.True(Bundles.LoadNow<SoundClip>(QelLootFx.Prefix + name)!.Length > 0));
        // A row for a creature that the realm does not know could never be used.
        Assert.All(mobs.mobs, mob => Assert.NotNull(GameServers.OwnRealm!.World.Book.Find("creatures", mob.n)));
    });

    /// <summary>
    /// The rows go from no text and no JSON over an empty object and wrong types to lists with
    /// nulls, unknown names and a number given as a word. Each text is offered as all three tables
    /// at once.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("<html>")]
    [InlineData("{}")]
    [InlineData("""{ "mobs": 4, "coins": "many", "spots": ["here"] }""")]
    [InlineData("""
        { "mobs": [null, { "n": "Mire", "born": "Nothing", "always": "Lamp", "atk": [null], "warm": [null, "Nothing"] }],
          "look": [null], "glowTex": [null], "abilities": [{ "id": 1, "lanes": [null] }], "names": [null], "defaultFx": "Nothing",
          "fx": [null, "Nothing"], "move": [null], "spots": [0, 0, 0, 0, 0,  1, 0, 0, 0, 0,  9, 0, 0, 0, 0,  1, "NaN", 0, 0, 0] }
        """)]
    public void A_broken_table_costs_a_few_warnings(string text) => ToTheWorld(async visit =>
    {
        // The field driver, the birth and death of a creature and the looting each make the game
        // use one of the broken tables.
        new SceneObject("Field").Add<QelFieldFxDriver>().Begin("QelMapFx/field");
        var mire = await visit.Summon("Mire", new(0, 0, 2));
        await visit.Game.Seconds(1.2);
        await visit.Slay(mire);
        Selvane.NetworkAPI.SendTargetedCommand(mire.Oid, "/lootAll");
        await visit.Game.Seconds(1.2);

        Assert.Empty(Shown("FX_mob").Concat(Shown("fieldfx_")));
        var warnings = Log.Recent.Where(line => line.Level == LogLevel.Warning && line.Text.Contains("Fx]")).Select(line => line.Text).ToArray();
        // A fault may be reported once, not again with each use, and only in one of the two
        // wordings below.
        Assert.Equal(warnings.Distinct(), warnings);
        Assert.All(warnings, warning => Assert.Matches("no table|missing", warning));
    }, Offering(
        ("QelMobFx/table.json", text), ("QelMobFx/Qel_DropFx.json", text), ("QelMapFx/field.json", text),
        ("QelMobFx/Lamp.template", """{ "template": "Places/Urn" }""")));

    [Fact]
    public void Without_a_content_server_the_game_goes_on_without_effects() => ToTheWorld(async visit =>
    {
        var mire = await visit.Summon("Mire", new(0, 0, 1.5f));
        await visit.Attack(mire);
        await visit.Try("crit");
        await visit.Slay(mire);
        // The corpse has to be lootable before the command is sent, and the loot has to be gone
        // before the result is judged, so the whole chain runs without effects.
        await visit.Game.Until(() => mire.CheckBooleanProperty("lootable"));
        Selvane.NetworkAPI.SendTargetedCommand(mire.Oid, "/lootAll");
        await visit.Game.Until(() => !mire.CheckBooleanProperty("lootable"));
        await visit.Game.Seconds(2);

        Assert.Empty(Shown("FX_mob").Concat(Shown("FX_selector_")).Concat(Shown("FX_loot_")));
        var warnings = Log.Recent.Where(line => line.Level == LogLevel.Warning && line.Text.Contains("Fx]")).Select(line => line.Text).ToArray();
        // Each download that fails may warn only once, however often its effect is wanted.
        Assert.Equal(warnings.Distinct(), warnings);
    }, new() { Prepare = _ => GameServers.OwnRealm!.Content.Troubles.Stopped = true });

    /// <summary>
    /// The offered table has twenty spots of five numbers, the fourth being Z, from 0 to 19. The
    /// two numbers left over at the end make no spot.
    /// </summary>
    [Fact]
    public void The_nearest_spots_play_and_one_that_falls_behind_is_used_again() => ToTheWorld(async visit =>
    {
        var eye = Eye();
        var map = Scenes.LoadNow(MapWith("Qel_ZivuDungeon", "Fog", "Rock"), SceneMode.Additive);
        var driver = map.Objects.Single(thing => thing.Name == "QEL Field FX").Get<QelFieldFxDriver>()!;
        // Only effects that are children of the driver are counted, each known by its Z.
        IEnumerable<int> Playing() => driver.Object.GetAllInChildren<OndaraFxEffect>().Select(effect => (int)effect.Object.Position.Z).Order();
        await visit.Game.Until(() => Playing().Any());
        // With the eye at 0, the sixteen nearest of the twenty spots play.
        Assert.Equal(Enumerable.Range(0, 16), Playing());
        // The map's objects keep the order given to MapWith: Fog, which the table hides, then
        // Rock, which it moves.
        Assert.Equal((false, new Vector3(1, 2, 3)), (map.Objects[0].Active, map.Objects[1].Position));

        eye.Position = new(0, 0, 68);
        await visit.Game.Seconds(0.6);
        // From Z 68 the spots at 18 and 19 are 50 and 49 away and play, while 17 is 51 away and
        // does not. The driver still has sixteen children, so effects are used again instead of
        // added.
        Assert.Equal(16, driver.Object.Children.Count);
        Assert.Equal([18, 19], Playing());
    }, Offering(
        ("QelMapFx/Wisp.template", """{ "template": "Fx/MAP_WISP" }"""),
        ("QelMapFx/field_ZivuDungeon.json", $$"""
            { "fx": ["Wisp"], "hide": ["Fog"], "move": [{ "name": "Rock", "x": 1, "y": 2, "z": 3 }],
              "spots": [{{string.Concat(Enumerable.Range(0, 20).Select(z => $"0, 0, 0, {z}, 0, "))}} 0, 0] }
            """)));

    [Fact]
    public void A_portals_effect_goes_further_out_than_it_comes() => ToTheWorld(async visit =>
    {
        var eye = Eye();
        var portal = new SceneObject("Portal").Add<QelMapFx>(light => light.fx = QelMapFx.Portal);
        await visit.Game.Until(() => portal.IsShown);
        List<bool> shown = [];
        // The order of distances matters: the effect is still there at 97 and gone at 98, but at
        // 91 it stays away and returns only at 89. The gap keeps it from flickering for a viewer
        // near the edge.
        foreach (var away in (float[])[97, 98, 91, 89])
        {
            eye.Position = Vector3.Right * away;
            await visit.Game.Seconds(0.8);
            shown.Add(portal.IsShown);
        }
        Assert.Equal([true, false, false, true], shown);
    });

    [Fact]
    public void Listed_maps_light_their_lanterns_and_hide_their_fog() => ToTheWorld(async visit =>
    {
        static float Width() => Shader.Globals.Float("_OndaraGlowArrayW");
        var lit = Scenes.LoadNow(MapWith("Qel_Rozoz"), SceneMode.Additive);
        var clear = Scenes.LoadNow(MapWith("Qel_ZurorudDungeonFloor1", "FogWispy", "Rock"), SceneMode.Additive);
        // Both maps are loaded, and the width is read from a global shader value that the lantern
        // map sets.
        Assert.Equal(128, Width());
        Assert.Equal([false, true], clear.Objects.Select(thing => thing.Active));
        Scenes.Unload(lit);
        // Unloading the lantern map has to reset the value, even though the other map is still
        // loaded.
        Assert.Equal(0, Width());
        await visit.Game.Frames();
    });

    /// <summary>
    /// Registers a scene that holds just the named things and returns its name, so the call can
    /// stand inside LoadNow: arguments are evaluated first, and the scene is known by the time it
    /// is loaded.
    /// </summary>
    static string MapWith(string name, params string[] things)
    {
        Scenes.Register(name, scene => Array.ForEach(things, thing => scene.Add(thing, static _ => { })));
        return name;
    }
}
