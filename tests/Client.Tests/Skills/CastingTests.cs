/*
 * Checks how casts ordered by a realm appear on the bodies in the client. Some cases let the realm
 * cast by command; others use Visit.Order to hand the client single "Cast" and "Apply" words, so
 * that their order, length and target can be chosen freely. The caster of the body then runs
 * through its phases, and a case looks at it when a phase is reached or after some time. Damage
 * numbers, interruptions, lost bodies and errors are brought in from outside at a chosen moment.
 */
using Qel;
using Selvane;

namespace Tests.Casting;

public class CastingTests
{
    /// <summary>
    /// These are the realm's ability ids. OndaraKitMap translates them into the skill ids of the
    /// database.
    /// </summary>
    const int Slash = 8001, Whirl = 8003, FireBolt = 8004, ThunderWord = 14001;

    [Fact]
    public void The_realm_stages_exactly_the_abilities_that_the_manifest_has_a_skill_for() => Visit.ToTheWorld(visit =>
    {
        visit.InRealm(world =>
        {
            var database = OndaraSkillDatabase.Load()!;
            foreach (var ability in world.Book["abilities"])
            {
                var shown = database.Get(OndaraKitMap.Instance.PcSkillFor(ability.Id));
                // The comparison works both ways: a staged ability must lead to the skill of its
                // "like" name, or of its own name if it has none, and any other ability must lead
                // to no skill.
                Assert.Equal(ability.Flag("staged") ? ability.Text("like", ability.Name) : null, shown?.name);
            }
        });
        return Task.CompletedTask;
    });

    [Theory]
    [InlineData("Slash", 3, true)]
    [InlineData("Gatebreaker", 3, false)]
    [InlineData("Thunder Word", 10, false)]
    [InlineData("Fire Bolt", 15, true)]
    [InlineData("Fire Bolt", 15, false)]
    [InlineData("Long Draw", 15, false)]
    [InlineData("Frost Lance", 12, false)]
    [InlineData("Seeking Wisp", 10, false)]
    public void Impact_and_number_come_together(string ability, float metres, bool isOwn) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        await visit.Try("level 9");
        var by = isOwn ? visit.Player : await visit.Bring("Eshan", new(1, 0, 0));
        var foe = await visit.Summon("Practice dummy", new(0, 0, metres));

        // Each side is timed by its own clock, so that the way between them does not count.
        double? woundedAfter = null;
        visit.InRealm(world =>
        {
            var dummy = visit.Guest.Instance.Find(foe.Oid)!;
            var began = world.Clock.Now;
            // The starting time and health are read inside the realm just before the cast is
            // ordered, so the measured span holds nothing of the way to the client.
            var health = dummy.Properties.Find<int>("health");
            world.Try(visit.Guest, isOwn ? $"cast {ability}" : $"as Eshan cast {ability}");
            // The health is looked at every 10 ms. The lambda stays null until it has dropped, and
            // the ??= then keeps the first time, so later wounds do not move it.
            world.Every(0.01, () => woundedAfter ??= dummy.Properties.Find<int>("health") < health ? (world.Clock.Now - began) / 1000.0 : null);
        });
        await visit.Reaches(by, CastPhases.Hit);
        // The client's span runs from the start of its cast to its Hit phase. Two durations are
        // compared and not two moments, and they may differ by 0.1 s.
        var shownAfter = Visit.CasterOf(by)!.PhaseStart - Visit.CasterOf(by)!.CastStartedAt;
        await visit.Game.Until(() => woundedAfter is not null);
        Assert.Equal(woundedAfter!.Value, shownAfter, tolerance: 0.1);
    });

    [Fact]
    public void A_number_that_comes_early_waits_for_the_players_bolt() => Visit.ToTheWorld(async visit =>
    {
        var boss = await visit.TargetBoss();
        Visit.Order("Cast", 1, visit.Player, boss, FireBolt, length: 3);
        // The number is sent right after the order of a three-second cast, so it is far too early.
        // It must be kept back until the bolt lands, which is why nothing floats yet.
        await visit.Strike("CombatDamage", boss, 85, FireBolt);
        Assert.Empty(visit.Floaties);
        await visit.Game.Until(() => visit.Floaties.Length > 0);
        Assert.Equal(CastPhases.Hit, Visit.CasterOf(visit.Player)!.Phase);
        await visit.Game.Seconds(1.3);
        Assert.DoesNotContain("SUCCESS", visit.Floaties);
    });

    [Fact]
    public void Walking_breaks_the_own_cast_and_leaves_nothing_of_it() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        Visit.Order("Cast", 1, visit.Player, await visit.Summon("Practice dummy", new(0, 0, 12)), FireBolt, length: 1.5f);
        await visit.Reaches(visit.Player, CastPhases.Cast);
        // During the cast the automatic attack must not chase the target, since its steps would
        // break the cast just as the key below does.
        Assert.True(AutoAttackController.Instance!.CastHoldsChase);
        await visit.Game.Hold(Key.S, seconds: 0.2);
        var caster = Visit.CasterOf(visit.Player)!;
        Assert.False(caster.IsCasting || caster.AwaitingBullet);
        Assert.Empty(caster.Spawned);
    });

    [Fact]
    public void A_cast_is_seen_once_whatever_the_order_in_which_its_two_words_come() => Visit.ToTheWorld(async visit =>
    {
        var mage = await visit.Bring("Eshan", new(1, 0, 2));
        // A completion without a beginning must still show the cast, because the viewer may have
        // come into sight too late for the first word.
        Visit.Order("Apply", 1, mage, visit.Player, ThunderWord);
        var caster = Visit.CasterOf(mage)!;
        var began = caster.CastStartedAt;
        Assert.True(caster.IsCasting, "a cast that began out of sight");

        await visit.Game.Seconds(0.5);
        // The late "Cast" belongs to the cast that is already running. The same start time shows
        // that it was not begun again.
        Visit.Order("Cast", 2, mage, visit.Player, ThunderWord, length: 1.5f);
        Assert.Equal(began, caster.CastStartedAt);
        await visit.Reaches(mage, CastPhases.Idle);
        // The cast has been shown to its end, so another completion must not play it a second
        // time.
        Visit.Order("Apply", 3, mage, visit.Player, ThunderWord);
        Assert.False(caster.IsCasting, "a repeated completion");

        Visit.Order("Cast", 4, mage, visit.Player, ThunderWord, length: 1.5f);
        // The number given to CallOff is the one under which the cast was ordered. The cancel ends
        // the cast, yet a completion that follows shows that it went off after all, so it is
        // played.
        Visit.CallOff(4);
        Assert.False(caster.IsCasting);
        Visit.Order("Apply", 5, mage, visit.Player, ThunderWord);
        Assert.True(caster.IsCasting, "a cast that went off although it was taken for cancelled");
    });

    /// <summary>
    /// A length that is negative, zero, enormous or not a number must not be used to stretch or
    /// shrink the clips. In each row the cast begins and is over within 2.5 s, even with a length
    /// of a million seconds.
    /// </summary>
    [Theory]
    [InlineData(-3f)]
    [InlineData(0f)]
    [InlineData(1e6f)]
    [InlineData(float.NaN)]
    public void A_cast_of_an_absurd_length_takes_its_own_time(float length) => Visit.ToTheWorld(async visit =>
    {
        Visit.Order("Cast", 1, visit.Player, visit.Player, ThunderWord, length);
        Assert.True(Visit.CasterOf(visit.Player)!.IsCasting);
        await visit.Game.Seconds(2.5);
        Assert.False(Visit.CasterOf(visit.Player)!.IsCasting);
    });

    /// <summary>
    /// The rows walk through the phases because different things exist in each of them: a charge, a
    /// bolt in flight or an impact, each of which may hang on either body.
    /// </summary>
    [Theory]
    [InlineData(CastPhases.Ready, false)]
    [InlineData(CastPhases.Cast, false)]
    [InlineData(CastPhases.Apply, false)]
    [InlineData(CastPhases.Hit, false)]
    [InlineData(CastPhases.Cast, true)]
    [InlineData(CastPhases.Apply, true)]
    public void Nothing_is_left_when_target_or_caster_goes(string phase, bool casterGoes) => Visit.ToTheWorld(async visit =>
    {
        var mage = await visit.Bring("Eshan", new(1, 0, 2));
        var foe = await visit.Summon("Temple lion", new(0, 0, 12));
        Visit.Order("Cast", 1, mage, foe, ability: 14002, length: 1);
        await visit.Reaches(mage, phase);
        (casterGoes ? mage : foe).SceneObject!.Destroy();
        // Nine seconds let everything that may rightly fade out do so. What remains then has lost
        // its owner.
        await visit.Game.Seconds(9);
        Assert.Empty(Scenes.FindComponents<OndaraCoordEffect>());
        Assert.DoesNotContain(Scenes.Everything, thing => thing.Name.StartsWith("FX_", StringComparison.Ordinal));
        Assert.DoesNotContain(Scenes.FindComponents<OndaraSkillCaster>(), caster => caster.IsCasting);
    });

    [Fact]
    public void An_error_inside_a_cast_ends_it_and_an_unknown_ability_starts_none() => Visit.ToTheWorld(async visit =>
    {
        Visit.Order("Cast", 1, visit.Player, visit.Player, ability: 77);
        var caster = Visit.CasterOf(visit.Player)!;
        Assert.False(caster.IsCasting);

        visit.Game.Expect("A routine of OndaraSkillCaster");
        // The throw sits in a conditional because a lambda of this form needs an expression. It
        // strikes in the Apply phase and leaves the other phases alone.
        caster.CastEvent += (_, _, phase) => _ = phase == CastPhases.Apply ? throw new InvalidOperationException("a listener's fault") : 0;
        Visit.Order("Cast", 2, visit.Player, visit.Player, Slash);
        await visit.Game.Seconds(0.4);
        // The listener's error ends the routine halfway, so the caster must have been reset, or it
        // would count as busy from then on.
        Assert.False(caster.IsCasting);
    });

    [Fact]
    public void An_area_skill_shows_its_impact_once_on_every_victim() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        var foes = new List<SelvaneObjectNode>();
        // The dummies stand side by side from x = -2 to x = 2, and the cast aims at the middle
        // one, foes[2].
        for (var i = 0; i < 5; i++) foes.Add(await visit.Summon("Practice dummy", new(i - 2, 0, 2)));
        Visit.Order("Cast", 1, visit.Player, foes[2], Whirl);
        await visit.Reaches(visit.Player, CastPhases.Hit);
        // Each victim is reported twice, yet one impact per body is expected. The object ids are
        // passed in hexadecimal.
        foreach (var foe in foes.Concat(foes))
            SelvaneEventSystem.DispatchEvent(EVENTS.COMBAT_EVENT, "CombatDamage", $"{visit.Player.Oid:x}", $"{foe.Oid:x}", "9", "0", $"{Whirl}");
        await visit.Game.Frames(2);
        Assert.All(foes, foe => Assert.Equal(["FX_impact_WIND_IPT"], Visit.EffectsOn(foe)));
    });
}
