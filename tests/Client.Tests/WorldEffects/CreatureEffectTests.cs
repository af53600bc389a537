/*
 * Tests the effects that go with creatures: birth, aura, cast, bolt, impact, death, baked intros,
 * the farewell of a summon and the look of ghosts. Nearly all tests act in a visited world and
 * then search the scene for objects by name prefix, such as FX_mob_ for staged effects and
 * FX_mobfollow_ for bolts. Effects are downloaded before the event that should play them. Several
 * tests push past a limit, on births, auras, starts in a frame or baked intros, and check what
 * happens to the surplus.
 */
using Qel;
using Selvane;
using static Tests.Visit;

namespace Tests.WorldEffects;

public class CreatureEffectTests
{
    const int StoneShard = 30010;

    /// <summary>
    /// Letters are lowered, and underscores and spaces dropped. A number at the end goes too, so
    /// Boar_03(Clone) gives boar, but it stays if nothing stands before it, as in _12, or if a
    /// space precedes (Clone), as in the fifth row.
    /// </summary>
    [Theory]
    [InlineData("Boar_03(Clone)", "boar")]
    [InlineData("Boar_A1", "boara1")]
    [InlineData("_12", "12")]
    [InlineData("Boar_", "boar")]
    [InlineData("Old Boar_7 (Clone)", "oldboar7")]
    [InlineData(null, "")]
    public void A_name_has_a_key(string? name, string key) => Assert.Equal(key, QelMobOndaraFx.Key(name));

    [Fact]
    public void A_creature_is_seen_to_be_born_to_cast_to_die_and_to_go() => ToTheWorld(async visit =>
    {
        // The birth effect has to be there before the creature comes, while those for the fight
        // can wait until it stands.
        await visit.Download("MOB_EARTH_BORN");
        var warden = await visit.Summon("Stonewarden", new(0, 0, 8));
        await visit.Sees("FX_mob_MOB_EARTH_BORN");
        await visit.Sees("FX_mob_MOB_EARTH_ALW");
        await visit.Download("MOB_EARTH_SPELL", "MOB_EARTH_FLW", "MOB_EARTH_IPT", "MOB_EARTH_DIE");

        await visit.Try("spell");
        var bolt = (await visit.Sees("FX_mobfollow_")).Get<OndaraFxProjectile>()!;
        Assert.Single(Shown("FX_mob_MOB_EARTH_SPELL"));
        await visit.Sees("FX_mob_MOB_EARTH_IPT");
        // The impact may not show before the bolt has arrived.
        Assert.True(bolt.Arrived);
        // The loss of health is waited for as well, since the hit itself must not add a second
        // impact to the one from the bolt.
        await visit.Game.Until(() => visit.Stat("health") < visit.Stat("health-max"));
        await visit.Game.Frames(2);
        Assert.Single(Shown("FX_mob_MOB_EARTH_IPT"));

        await visit.Slay(warden);
        await visit.Sees("FX_mob_MOB_EARTH_DIE");
        await visit.SeesNoMore("FX_mob_MOB_EARTH_ALW");
        await visit.Dismiss(warden);
        await visit.Sees("FX_mob_despawn");
    });

    [Fact]
    public void A_crowd_gets_four_births_then_baked_intros_and_ten_auras() => ToTheWorld(async visit =>
    {
        await visit.Download("MOB_POISON_BORN", "MOB_POISON_ALW");
        // This one stands behind all places used below and is given three seconds to finish its
        // own birth, which would otherwise be counted with the crowd's.
        var farthest = await visit.Summon("Mire", new(0, 0, 16));
        await visit.Game.Seconds(3);
        // Spawning all ten in one step inside the realm makes them arrive as a crowd. They stand 2
        // to 11 units ahead, nearer than the first at 16.
        visit.InRealm(world =>
        {
            for (var i = 0; i < 10; i++) world.Spawn("Mire", place: visit.Guest.Place + new Realm.Place(0, 0, 2 + i));
        });
        // Births are gathered over many frames, as a set, so one that is seen twice counts once.
        // The first baked intro shows that the births have reached their limit.
        HashSet<SceneObject> births = [];
        await visit.Game.Until(() =>
        {
            births.UnionWith(Shown("FX_mob_MOB_POISON_BORN"));
            return QelSpawnFxRenderer.ActiveCount > 0;
        });
        Assert.Equal(QelMobOndaraFx.MaxBorn, births.Count);

        OndaraFxEffect[] Auras() => [.. Shown("FX_mob_MOB_POISON_ALW").Select(aura => aura.Get<OndaraFxEffect>()!).Where(aura => aura.IsPlaying)];
        bool HasAura() => Auras().Any(aura => aura.Owner == farthest.SceneObject);
        // Eleven creatures now compete for the auras, and the farthest has to lose its own.
        await visit.Game.Until(() => !HasAura());
        Assert.Equal(QelMobOndaraFx.MaxAuras, Auras().Length);
        // One death among the nearer ones frees an aura, which has to go back to the farthest.
        await visit.Change(visit.World.GetMobNodes().Find(node => node.Name == "Mire" && node != farthest)!, ("deadstate", true));
        await visit.Game.Until(HasAura);
    });

    [Fact]
    public void Only_so_many_effects_start_in_a_frame_and_play_at_once() => ToTheWorld(async visit =>
    {
        await visit.HasArrived();
        List<int> started = [];
        for (var frame = 0; frame < 7; frame++)
        {
            // Count makes all eight calls and counts those that returned true, so each frame asks
            // for more than it may start.
            started.Add(Enumerable.Range(0, 8).Count(_ => QelMobOndaraFx.PlayOnce(QelPlayerSpawnFx.AppearFx, visit.Player.SceneObject, 1, 0)));
            await visit.Game.Frames();
        }
        // Six start in each frame until 32 are playing: 5 * 6 + 2 = 32. The last frame gets none,
        // as the earlier ones have not ended yet.
        Assert.Equal([6, 6, 6, 6, 6, 2, 0], started);
    });

    [Fact]
    public void An_order_with_wrong_values_or_a_caster_that_vanishes_costs_only_its_effect() => ToTheWorld(async visit =>
    {
        var warden = await visit.Summon("Stonewarden", new(0, 0, 8));
        await visit.Download("MOB_EARTH_SPELL", "MOB_EARTH_FLW");
        // Hands the order directly to the effect system, which allows values that a real cast
        // would not send.
        void Order(EncodedValue ability, long by) => CoordinatedEffectSystem.ExecuteCoordinatedEffect("Ondara/MobSkill", new()
        {
            ["ceId"] = -1L, ["abilityID"] = ability, ["sourceOID"] = new OID(by), ["targetOID"] = new OID(visit.Player.Oid),
        });

        visit.Game.Expect("[QEL MobOndaraFx] coord");
        // The first order has a word where the ability's number belongs, the second a caster that
        // does not exist. Neither may show an effect, and together they leave one log line.
        Order("shard", warden.Oid);
        Order(StoneShard, by: 77);
        Assert.Empty(Shown("FX_mob_MOB_EARTH_SPELL"));
        Assert.Single(Log.Recent, line => line.Text == "[QEL MobOndaraFx] coord");

        // A proper order still works after the bad ones. Its caster is then removed in mid-cast,
        // which has to end the cast effect and keep any bolt from staying behind.
        Order(StoneShard, warden.Oid);
        Assert.Single(Shown("FX_mob_MOB_EARTH_SPELL"));
        visit.World.RemoveNode(warden);
        await visit.Game.Seconds(0.8);
        Assert.Empty(Shown("FX_mobfollow_").Concat(Shown("FX_mob_MOB_EARTH_SPELL")));
    });

    [Fact]
    public void The_oldest_baked_intro_makes_room_for_the_next() => ToTheWorld(async visit =>
    {
        var bake = Resources.Load<QelSpawnFxBake>("Qel/MobFx/SpawnFx_MON_IN")!;
        // Forty are asked for and 32 are kept, so eight have to give way. Each one kept adds one
        // instance for every track of the bake.
        for (var i = 0; i < 40; i++) QelSpawnFxRenderer.Spawn(bake, visit.Player.SceneObject, null);
        await visit.Game.Seconds(0.4);
        Assert.Equal((32, 3, 32 * bake.tracks.Length),
            (QelSpawnFxRenderer.ActiveCount, QelSpawnFxRenderer.LastDrawCalls, QelSpawnFxRenderer.LastInstances));
        // Waiting one more full duration lets the newest intro end too, and the instance count has
        // to drop with it.
        await visit.Game.Seconds(bake.duration);
        Assert.Equal((0, 0), (QelSpawnFxRenderer.ActiveCount, QelSpawnFxRenderer.LastInstances));
    });

    [Fact]
    public void Baked_intros_leave_no_garbage() => Gear.Workbench.Play(async game =>
    {
        var body = new SceneObject("Eye") { Tag = "MainCamera" }.Add<Camera>().Object;
        var bake = Resources.Load<QelSpawnFxBake>("Qel/MobFx/SpawnFx_MON_IN")!;
        // The idle second is measured before any intro is spawned, as the yardstick for the later
        // one.
        var idle = await Gear.Workbench.LeastGarbageOfASecond(game);
        Engine.Each(FrameStep.Animation, () => QelSpawnFxRenderer.Spawn(bake, body, null));
        // Without its sound the bake is measured for the spawning and drawing alone.
        bake.sound = null;
        Assert.InRange(await Gear.Workbench.LeastGarbageOfASecond(game), 0, idle);
        // Shows that intros really were drawn, since an empty renderer would pass the garbage
        // check as well.
        Assert.True(QelSpawnFxRenderer.LastInstances > 0);
    });

    [Fact]
    public void An_intro_plays_near_the_camera_or_in_its_picture() => ToTheWorld(async visit =>
    {
        await visit.Settle();
        var eye = Camera.Main!.Object;
        bool At(float ahead) => QelMobIntroFx.OnCamera(eye.Position + eye.Forward * ahead);
        // An intro counts within about 20 units even behind the camera, and ahead of it up to
        // about 150.
        Assert.Equal([true, false, true, false], [At(-19), At(-21), At(149), At(151)]);
    });

    [Fact]
    public void A_summon_leaves_one_lifeless_copy_that_falls_and_sinks() => ToTheWorld(async visit =>
    {
        await visit.Try("summon Kudu");
        // The height is kept now, because the sinking is measured against it after the Kudu has
        // been replaced.
        var height = (await visit.Sees("Kudu")).Position.Y;
        await visit.Game.Seconds(1);
        await visit.Try("summon Wolf");
        var copy = await visit.Sees("Summon_farewell_");
        // A mesh and its animation are all that the copy may carry, so no behaviour of the living
        // summon runs on in it.
        Assert.Equal([typeof(MeshRenderer), typeof(VATPlayer)], copy.Components.Select(part => part.GetType()));
        Assert.Equal((0, 1), (copy.Children.Count, copy.Get<MeshRenderer>()!.Opacity));
        Assert.EndsWith("_DIE", copy.Get<VATPlayer>()!.clips[copy.Get<VATPlayer>()!.currentClip].name);

        await visit.Game.Until(() => copy.Destroyed, seconds: 5);
        // The position is read after the copy was destroyed and tells how deep it had sunk by
        // then.
        Assert.InRange(height - copy.LocalPosition.Y, 0.8f, 1);
        await visit.Try("summon Kudu");
        await visit.Game.Seconds(3);
        Assert.Empty(Shown("Summon_farewell_"));
    });

    [Fact]
    public void Ghosts_of_a_kind_share_their_look_and_get_their_own_back() => ToTheWorld(async visit =>
    {
        async Task<Renderer> Body(string name) => (await visit.Summon(name, new(0, 0, 5))).SceneObject!.GetInChildren<MeshRenderer>()!;
        var one = await Body("Mourning Shade");
        var other = await Body("Mourning Shade");
        var boss = await Body("The Pishacha King");
        var living = await Body("Wolf");

        // Ghosts of a kind share one material instead of each having a copy.
        Assert.Same(one.Material, other.Material);
        Assert.Equal((1, 1, 0), (one.Material!.Int("_SrcBlend"), one.Material.Int("_DstBlend"), one.Material.Int("_ZWrite")));
        Assert.Equal(1.45f, boss.Material!.Colour("_Tint").B);
        await visit.Game.Frames(2);
        bool HasShadow(Renderer body) => body.Object.Find("Shadow")!.Get<Renderer>()!.Enabled;
        Assert.Equal((false, true), (HasShadow(one), HasShadow(living)));

        // Switching a ghost off has to give its renderer its own material back. Material is
        // therefore read anew here and not kept from above.
        one.Object.Active = false;
        Assert.Equal((0, true), (one.Material.Int("_DstBlend"), one.CastsShadow));
    });

    [Fact]
    public void Nothing_starts_while_the_world_goes_and_nothing_is_left_of_it() => ToTheWorld(async visit =>
    {
        // Fills the world with a totem, a summon, a corpse and a selected target, so that leaving
        // it has various things to clear up.
        await visit.Arrange("totem", "summon Kudu");
        var corpse = await visit.Summon("Mire", new(0, 0, 3));
        await visit.Download("MOB_POISON_BORN");
        await visit.Slay(corpse);
        ClientAPI.SetTarget((await visit.Summon("Stonewarden", new(0, 0, 9))).Oid);
        await visit.Sees("FX_selector_");
        // The scene is held here because Scenes.Active is another one after the logout.
        var yard = Scenes.Active;

        NetworkAPI.SendLogoutMessage();
        await visit.Game.Until(() => Scenes.Active.Name == "CharacterSelection");
        await visit.Game.Frames(3);
        Assert.Empty(yard.Objects);
        Assert.Empty(Shown("FX_").Concat(Shown("Summon_farewell_")));
    });
}
