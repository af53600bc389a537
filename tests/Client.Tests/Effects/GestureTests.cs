/*
 * Plays single effects on the client and checks what can be seen or heard of them, where, and
 * when. In most tests Stagecraft.Start builds a template of one part from the given settings, runs
 * it with an order and hands back the live component; the extra pairs play the part of what a
 * server sends. Spark and Shot are empty templates, so Copies can count what is shown by name
 * alone. The waits between assertions are part of what is checked. Auras and item looks are
 * reached differently, through lines given to Visit.Try and through DisplayVFX on a loaded sword.
 */
using Selvane;

namespace Tests.Effects;

/// <summary>When and where effects show what they show.</summary>
public class GestureTests
{
    [Fact]
    public void A_slow_cast_stretches_the_delay_and_the_servers_length_replaces_the_duration() => Stagecraft.Play(async stage =>
    {
        stage.Start<CoordParticleEffect>(effect =>
        {
            effect.particle = Stagecraft.Spark;
            effect.target = CoordinatedEffectTarget.Target;
            effect.slot = "Head";
            effect.activationDelay = 0.5f;
            effect.useCastingModToActivationDelayMod = true;
        }, ("castingMod", 500), ("length", 3f));
        await stage.Game.Seconds(0.9);
        // Nothing shows at 0.9 seconds although the set delay is 0.5; the spark is there at 3.8
        // and gone at 4.3. The 3 seconds of length thus run from the end of the stretched delay:
        // counted from the order, they would be over before 3.8.
        Assert.Empty(Stagecraft.Copies("Spark"));
        await stage.Game.Seconds(2.9);
        Assert.Equal("Head", Assert.Single(Stagecraft.Copies("Spark")).Parent!.Name);
        await stage.Game.Seconds(0.5);
        Assert.Empty(Stagecraft.Copies("Spark"));
    });

    /// <summary>
    /// Sounds are matched by their place in genderIds. Gender 1 with ids 1 and 0 hears the first
    /// set. Gender 2 is not listed there and takes the set of id 0, the second. With ids 1 and 3
    /// there is no 0 to fall back on, so nothing sounds.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 0, "first"), InlineData(2, 1, 0, "second"), InlineData(2, 1, 3, null)]
    public void A_gender_without_sounds_of_its_own_takes_those_of_gender_0(int gender, int first, int second, string? heard) =>
        Stagecraft.Play(async stage =>
        {
            await stage.Visit.Change(stage.Player, ("genderId", gender));
            stage.Start<CoordParticleEffect>(effect =>
            {
                effect.genderIds = [first, second];
                effect.genderClips = [Set("first"), Set("second")];
            });
            // SingleOrDefault throws if two sounds exist, so this also proves that no more than
            // one set is played.
            Assert.Equal(heard, Scenes.Everything.SingleOrDefault(thing => thing.Name == "Sound")?.Get<SoundSource>()!.Clip!.Name);

            static GenderClips Set(string name) => new() { soundClip = [new(name, new short[10])] };
        });

    [Fact]
    public void A_character_keeps_its_round_of_gestures_through_shorter_lists() => Stagecraft.Play(stage =>
    {
        string Next(params string[] names) =>
            stage.Start<CoordAnimationSwitcher>(effect => effect.animationParameters = [.. names]).lastParamSelected;
        // Every call starts a new effect, so the place in the round has to be kept outside it. The
        // fifth answer is the telling one: a plain count taken modulo the list would give B (4 % 3
        // = 1), and a separate round for each list would give C.
        Assert.Equal(["A", "B", "P", "Q", "A"], [Next("A", "B", "C"), Next("A", "B", "C"), Next("P", "Q"), Next("P", "Q"), Next("A", "B", "C")]);
        return Task.CompletedTask;
    });

    [Fact]
    public void Whoever_turns_to_somebody_for_a_gesture_forgets_an_earlier_turn() => Stagecraft.Play(async stage =>
    {
        stage.Player.SetOrientation(Quaternion.About(Vector3.Up, 180));
        await stage.Game.Seconds(0.1);
        stage.Start<CoordAnimation>(effect => (effect.lookAtTarget, effect.duration) = (true, 1));
        await stage.Game.Seconds(1);
        // The stranger stands to the north, so facing it means no rotation at all. If the earlier
        // half turn were still being followed, the angle would be far above 5.
        Assert.InRange(Quaternion.Angle(stage.Player.SceneObject!.Rotation, Quaternion.Identity), 0, 5);
    });

    [Fact]
    public void A_gesture_that_walking_has_stopped_stays_stopped() => Stagecraft.Play(async stage =>
    {
        var reins = await stage.Visit.TakeReins();
        stage.Start<CoordAnimation>(effect =>
        {
            effect.particle = Stagecraft.Spark;
            effect.loopParticle = true;
            effect.particleRepeatTime = 0.2f;
            effect.activationDelay = 0.1f;
            effect.interruptWhenMoving = true;
            effect.duration = -1;
        });
        await stage.Game.Until(() => Stagecraft.Copies("Spark").Length > 0);
        reins.Way = Vector3.Forward;
        await stage.Game.Seconds(0.3);
        reins.Way = Vector3.Zero;
        // One second holds five repeat times of 0.2, so a loop that had survived the walk would
        // have made new sparks by now.
        await stage.Game.Seconds(1);
        Assert.Empty(Stagecraft.Copies("Spark"));
    });

    /// <summary>
    /// The two levels lie on either side of the change, and 100 comes as text, so a level must be
    /// understood in either form. It is set on the stranger, because useCasterForLevel is off.
    /// </summary>
    [Theory]
    [InlineData(99, "Spark"), InlineData("100", "Shot")]
    public void The_level_chooses_between_two_effects_and_a_cancel_reaches_the_chosen_one(object level, string shown) =>
        Stagecraft.Play(async stage =>
    {
        await stage.Visit.Change(stage.Stranger, ("playerLevel", level));
        var switcher = stage.Start<CoordParticleEffectSwitcher>(effect =>
        {
            effect.normalEffectPrefab = Of(Stagecraft.Spark);
            effect.prestigeEffectPrefab = Of(Stagecraft.Shot);
            effect.useCasterForLevel = false;
        });
        Assert.Single(Stagecraft.Copies(shown));
        // The id is the switcher's, but the visible copy belongs to the effect it has made, so the
        // cancel must be passed on, and at once: no frame runs before the next assertion.
        Stagecraft.Cancel(switcher.id);
        Assert.Empty(Stagecraft.Copies(shown));

        static Template Of(Template visual) => new("Chosen", root => root.Add<CoordParticleEffect>(effect => effect.particle = visual));
    });

    [Fact]
    public void A_line_is_laid_step_by_step_and_strikes_with_its_last_piece() => Stagecraft.Play(async stage =>
    {
        stage.Start<CoordSpawnEffect>(line =>
        {
            line.spawnObject = Stagecraft.Shot;
            line.hitParticle = Stagecraft.Spark;
            line.spawnJump = 3;
        });
        await stage.Game.Until(() => Stagecraft.Copies("Spark").Length > 0);
        // The stranger is 10 metres away and the pieces are 3 apart, so the fourth, at 12, is the
        // first to reach it. The test waits only for the spark, so a strike before the last piece
        // would leave the list too short.
        Assert.Equal([3, 6, 9, 12], Stagecraft.Copies("Shot").Select(piece => MathF.Round(piece.Position.Z - stage.Player.Position.Z)));
    });

    [Fact]
    public void The_highest_and_newest_aura_alone_is_seen() => Stagecraft.Play(async stage =>
    {
        async Task Expect(string line, string seen)
        {
            await stage.Visit.Try(line);
            await stage.Game.Frames(3);
            var auras = stage.Player.SceneObject!.GetAllInChildren<CoordEffectPriorityRegistrar>();
            // Hidden auras keep their registrar in the scene with its first child switched off;
            // exactly one may have that child on.
            Assert.Equal(seen + "(Clone)", Assert.Single(auras, aura => aura.Object.Children[0].Active).Name);
        }

        await Expect("effect Winged", "Wings");
        await Expect("effect Haloed", "SpecialShield");
        // The newcomer does not displace SpecialShield. Shield and then Wings come forward as the
        // ones above them are taken away, so an aura that is covered must be kept, not destroyed.
        await Expect("effect Veiled", "SpecialShield");
        await Expect("set shield_aegis false", "Shield");
        await Expect("set shield_ward false", "Wings");
    });

    [Fact]
    public void An_item_shows_only_what_its_latest_value_says_and_skips_what_is_garbled() => Stagecraft.Play(async stage =>
    {
        var sword = Resources.Load<Template>("Enchanted/Sword")!.Make();
        async Task Expect(string value, params string[] seen)
        {
            sword.Get<SelvaneItemVFX>()!.DisplayVFX("Main Hand", null, value);
            await stage.Game.Seconds(0.2);
            // The same sword serves for all three values, so a part left over from the previous
            // value would appear here. Names are compared in the order of the children.
            Assert.Equal(seen, sword.Children.Where(part => part.Active && part.Name != Qel.QelWeaponGlow.ShellName).Select(part => part.Name));
        }

        await Expect("1002;E1;SGem|0|7030;SGem|1|20022", "Enchant1", "Gem(Clone)");
        // Ex and S0 show nothing, yet E4 behind them still does: an entry that cannot be used must
        // not cost the rest. E999 alone leaves the sword bare.
        await Expect("1002;Ex;S0;E4;SGem|0|7031", "Enchant2", "Gem(Clone)");
        await Expect("1002;E999");
    });
}
