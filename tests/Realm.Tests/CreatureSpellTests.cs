/*
 * Stages fights around Ann and reads their outcome from the combat events she hears, the effects
 * on her and the places of those involved. Spawn sets a creature at an offset from where Ann
 * stands at that moment, Hurt or the "announce" command starts the trouble, and Pass lets it run.
 * Deeds then picks the events between two given things, and Felt asks whether one named blow was
 * among them. Both read what Ann has heard since the last ForgetHeard, so that call belongs after
 * the preparations and before the wait that is judged.
 */
namespace Tests;

/// <summary>What creatures cast, whom a cone reaches, and how long what is called stays.</summary>
public class CreatureSpellTests : RealmTest
{
    Creature Spawn(string name, float x, float z) => World.Spawn(name, place: Ann.Place + new Place(x, 0, z));

    Creature[] Named(string name) => [.. Ann.Instance.Things.OfType<Creature>().Where(creature => creature.Name == name)];

    static bool IsHurt(Thing thing) => thing.Properties.Find<int>("health") < thing.Properties.Find<int>("health-max");

    [Fact]
    public void A_creature_casts_in_a_fight_and_the_wound_carries_its_spell()
    {
        Ann.Answers = Answers.Never;
        World.Try(Ann, "level 60");
        // A wound of one point is enough to draw the creature into the fight.
        World.Get<Combat>().Hurt(Ann, Spawn("Stonewarden", 0, 2), 1);
        Pass(12);
        // Single also fails on a second such event, so the spell may land just once within the
        // twelve seconds.
        Assert.Single(Ann.Heard, heard => heard.Subtype == "combat_event" && heard.Values.Find<int>("abilityID") == 30010);
    }

    /// <summary>It strikes every 2.6 s, and a blow would end the sleep.</summary>
    [Theory]
    [InlineData("Vetala, the Corpse Rider", "Asleep"), InlineData("The Pishacha King", "Blinded")]
    public void What_a_spell_leaves_stays_for_three_seconds_and_its_caster_lets_a_sleeper_sleep(string caster, string ill)
    {
        Ann.Answers = Answers.Never;
        World.Try(Ann, "level 60");
        World.Get<Combat>().Hurt(Ann, Spawn(caster, 0, 2), 1);
        bool IsIll() => World.Get<Effects>().Lasts(Ann, ill);
        // Looks every 0.1 s, so the effect is at most about that old when the loop ends. After 2.8
        // s more it is under 3 s old and has to last; after another 0.3 s it is past 3 s and has
        // to be gone. The 2.8 s are longer than the 2.6 s between two blows, so a caster that went
        // on striking would wake her. If nothing lands within 12 s, the first assertion fails.
        for (var waited = 0.0; !IsIll() && waited < 12; waited += 0.1) Pass(0.1);
        Pass(2.8);
        Assert.True(IsIll());
        Pass(0.3);
        Assert.False(IsIll());
    }

    [Fact]
    public void A_companion_does_not_walk_in_its_sleep()
    {
        Ben.Follows = Ann;
        World.Do(world => world.Get<Effects>().Lay(Ann, Ben, "Asleep", 3));
        var bed = Ben.Place;
        World.Do(_ => Ann.StepTo(bed + new Place(9, 0, 0)));
        // Ann is 9 away and Ben follows her, so sleep alone holds him. At 2.5 s he still has half
        // a second to sleep; at 5.5 s he has had time to set out.
        Pass(2.5);
        Assert.Equal(bed, Ben.Place);
        Pass(3);
        Assert.NotEqual(bed, Ben.Place);
    }

    /// <summary>
    /// A positive stepsBy moves Ann sideways along x, a negative one north by its amount: -6 takes
    /// her to z = 6, three beyond the boss, which was set at z = 3.
    /// </summary>
    [Theory]
    [InlineData(0, "Falling Vault", true), InlineData(5, "Falling Vault", false), InlineData(0, "Sweep", true), InlineData(-6, "Sweep", false)]
    public void A_great_blow_falls_on_marked_ground_and_hurts_whoever_is_still_there(float stepsBy, string name, bool isHurt)
    {
        Ann.Answers = Answers.Never;
        World.Try(Ann, "level 60");
        var boss = Spawn("Vuded Colossus", 0, 3);
        // Announcements come in the order of the "announces" list, so those before the wanted one
        // are used up first. Draw waits three seconds to let such a blow fall before the next is
        // announced. ForgetHeard then drops what those blows did to Ann.
        for (var before = 0; boss.Definition.Texts("announces")[before] != name; before++) Draw();
        Ann.ForgetHeard();
        World.Try(Ann, "announce");
        Pass(0.5);
        // The Colossus stands north: behind it nobody is swept.
        Ann.StepTo(Ann.Place + (stepsBy < 0 ? new Place(0, 0, -stepsBy) : new Place(stepsBy, 0, 0)));
        Pass(3);
        Assert.Equal(isHurt, Felt(boss, name));

        void Draw()
        {
            World.Try(Ann, "announce");
            Pass(3);
        }
    }

    /// <summary>Ann's last word is from a metre inside the mark, at the run of a player.</summary>
    [Theory]
    [InlineData(5, 0.25, false), InlineData(0, 0.25, true), InlineData(-5, 0.25, true), InlineData(5, 0.5, true), InlineData(2, 0.25, true)]
    public void Whoever_has_run_out_of_a_mark_by_when_it_falls_is_not_hurt(float speed, double saidBefore, bool isHurt)
    {
        Ann.Answers = Answers.Never;
        World.Try(Ann, "level 60");
        var boss = Spawn("Vuded Colossus", 0, 3);
        var vault = World.Book.Find("abilities", boss.Definition.Texts("announces")[0])!;
        var middle = Ann.Place;
        World.Try(Ann, "announce");
        // Waits until saidBefore seconds are left before the blow. Ann then stands one metre
        // inside the rim and says how fast she runs: at 5 for 0.25 s she covers 1.25 m and is out,
        // at 2 just 0.5 m and is hit. With 0.5 s left she would cover 2.5 m and is hit all the
        // same, so a word that old does not clear her.
        Pass(vault.Float("cast") - saidBefore);
        Ann.StepTo(middle + new Place(vault.Float("radius") - 1, 0, 0), new(speed, 0, 0));
        Pass(1);
        Assert.Equal(isHurt, Felt(boss, vault.Name));
    }

    /// <summary>Over a line of 100 ms each way, on which she tells of her steps ten times a second.</summary>
    /// <param name="outside">Metres beyond the rim when she sees the blow fall.</param>
    [Theory]
    [InlineData(0.1f, false), InlineData(0.6f, false), InlineData(1.3f, false), InlineData(-0.5f, true)]
    public void It_counts_where_one_is_when_one_sees_the_blow_fall(float outside, bool isHurt)
    {
        const float OneWay = 0.1f, Speed = 5;
        Ann.Answers = Answers.Never;
        // Lag is in milliseconds and covers both ways: 2000 * 0.1 = 200.
        Ann.Lag = (long)(2000 * OneWay);
        World.Try(Ann, "level 60");
        var boss = Spawn("Vuded Colossus", 0, 3);
        var vault = World.Book.Find("abilities", boss.Definition.Texts("announces")[0])!;
        var middle = Ann.Place;
        World.Try(Ann, "announce");
        // One step is told in each tenth of a second. The limit is 0.01 and not 0 because repeated
        // subtraction of 0.1f leaves a rounding error, which could otherwise add a round.
        for (var left = vault.Float("cast"); left > 0.01f; left -= 0.1f)
        {
            // What comes now was said a moment ago, and the blow will be seen a moment late.
            var run = vault.Float("radius") + outside - Speed * (left + 2 * OneWay);
            // Until the way left is short enough she waits in the middle. With outside at 0.1, the
            // last word, at 0.1 s before the blow, puts her at radius + 0.1 - 5 * 0.3, which is
            // 1.4 m inside the rim; she still has to go unhurt, because she is out by the time she
            // sees it fall.
            if (run > 0) Ann.StepTo(middle + new Place(run, 0, 0), new(Speed, 0, 0));
            Pass(0.1);
        }
        Pass(1);
        Assert.Equal(isHurt, Felt(boss, vault.Name));
    }

    /// <summary>What one has done to the other since the last question.</summary>
    Properties[] Deeds(Thing by, Thing on) =>
    [
        .. Ann.Heard.Where(static heard => heard.Subtype == "combat_event").Select(static heard => heard.Values!)
        .Where(deed => deed.Need<Oid>("caster").Value == by.Id && deed.Need<Oid>("target").Value == on.Id),
    ];

    /// <summary>
    /// Goes by the ability's id alone and not by what "event" says, so a combat event of that blow
    /// counts whatever its outcome.
    /// </summary>
    bool Felt(Thing by, string blow) => Deeds(by, Ann).Any(deed => deed.Find<int>("abilityID") == World.Book.Find("abilities", blow)!.Id);

    [Fact]
    public void A_great_blow_dies_with_whoever_has_announced_it()
    {
        Ann.Answers = Answers.Never;
        var boss = Spawn("Vuded Colossus", 0, 3);
        World.Try(Ann, "announce");
        // Kills the boss between announcement and blow. The four seconds after it are longer than
        // the three in which the other tests see a blow fall.
        World.Get<Combat>().Hurt(Ann, boss, 100_000);
        Pass(4);
        Assert.False(Felt(boss, "Falling Vault"));
        Assert.Null(World.Get<Combat>().WayOut(Ann));
    }

    [Fact]
    public void A_companion_steps_out_of_marked_ground_and_fights_on()
    {
        Ben.Follows = Ann;
        Ann.Answers = Answers.Never;
        World.Try(Ben, "level 40");
        var boss = Spawn("Vuded Colossus", 0, 3);
        // Enough health for the boss to outlast the fight, as Ben still has to be striking it at
        // the end.
        boss.Set(new Properties { ["health"] = 100_000, ["health-max"] = 100_000 });
        World.Get<Combat>().Hurt(Ann, boss, 1);
        Pass(3);
        // Puts Ann where Ben stands, so that the ground marked for her lies under him too. WayOut
        // gives something while he is in it and null once he is out.
        World.Do(_ => Ann.StepTo(Ben.Place));
        World.Try(Ann, "announce");
        Assert.NotNull(World.Get<Combat>().WayOut(Ben));
        Pass(1.5);
        Assert.Null(World.Get<Combat>().WayOut(Ben));
        Pass(4);
        Assert.Equal(boss.Id, World.Get<Combat>().StruckBy(Ben));
    }

    [Fact]
    public void A_wolf_falls_upon_whom_its_master_wounds_and_bites_as_hard_as_its_master_is_strong()
    {
        Ann.Answers = Answers.Never;
        // ToArray runs the rounds in order, level 1 and then level 40, each with a dummy of its
        // own. The wolf's bites are told with Ann as caster. ForgetHeard drops her own wound of 1,
        // which would otherwise be the least, and Min throws if there was no bite.
        var least = new[] { 1, 40 }.Select(level =>
        {
            World.Try(Ann, $"level {level}");
            World.Try(Ann, "summon");
            var dummy = Spawn("Practice dummy", 0, 4);
            World.Get<Combat>().Hurt(Ann, dummy, 1);
            Ann.ForgetHeard();
            Pass(5);
            return Deeds(Ann, dummy).Where(static deed => deed["event"] is "CombatDamage").Min(static deed => deed.Need<int>("value1"));
        }).ToArray();
        Assert.True(least[0] >= 6 && least[1] > 4 * least[0], string.Join(", ", least));
    }

    [Fact]
    public void The_sheet_of_a_called_wolf_tells_how_hard_it_bites_also_once_its_owner_has_grown()
    {
        World.Try(Ann, "summon");
        var wolf = Ann.Instance.Things.OfType<Creature>().Single();
        var first = wolf.Properties["damage"];
        World.Try(Ann, "level 40");
        // The sheet shows 6 plus the owner's level: 7 at level 1, 46 at level 40. The same wolf is
        // read twice, so it has to be brought up to date without being called again.
        Assert.Equal((6 + 1, 6 + 40), (first, wolf.Properties["damage"]));
    }

    [Theory]
    [InlineData("The Drowned King"), InlineData("Practice dummy")]
    public void A_called_wolf_gets_near_enough_to_bite_and_stands_in_nobody(string name)
    {
        Ann.Answers = Answers.Never;
        World.Try(Ann, "level 100");
        World.Try(Ann, "summon");
        var foe = Spawn(name, 0, 8);
        var wolf = Named("Wolf").Single();
        World.Get<Combat>().Hurt(Ann, foe, 1);
        Ann.ForgetHeard();
        Pass(4);
        Assert.Contains(Deeds(Ann, foe), static deed => deed["event"] is "CombatDamage");
        // The distance between the two may not fall below the sum of their girths, or they would
        // stand in one another.
        Assert.True(Combat.Apart(wolf.Place, foe.Place) >= Combat.GirthOf(wolf.Definition) + Combat.GirthOf(foe.Definition));
    }

    [Fact]
    public void A_cone_reaches_who_stands_before_the_caster()
    {
        World.Try(Ann, "level 20");
        // The second dummy stands about 79 degrees to the side at a distance of 5.1 and is still
        // reached; the third is behind Ann, and the fourth, 8 ahead, is too far.
        Creature[] foes =
            [Spawn("Practice dummy", 0, 2), Spawn("Practice dummy", 5, 1), Spawn("Practice dummy", 0, -3), Spawn("Practice dummy", 0, 8)];
        World.Try(Ann, "cast Prabeja");
        Pass(2);
        Assert.Equal([true, true, false, false], foes.Select(IsHurt));
    }

    [Fact]
    public void A_totem_calls_three_at_most_and_takes_them_along_and_a_kudu_cannot_stay()
    {
        World.Try(Ann, "totem 50");
        World.Try(Ann, "summon Kudu");
        // The looks at 44 s and at 51 s lie on either side of the 50 given to the totem. At the
        // second no creature of whatever name may be left, the Kudu included.
        Pass(44);
        Assert.Equal((3, 1), (Named("Kalia Tundera").Length, Named("Kudu").Length));
        Assert.All(Named("Kalia Tundera"), called => Assert.True(called.IsNear(Named("Guda")[0], 6)));
        Pass(7);
        Assert.Empty(Ann.Instance.Things.OfType<Creature>());
        Assert.False(Ann.Properties.Find<bool>("hasPet"));
    }
}
