/*
 * Plays out fights between Ann, other players and creatures, and checks wounds, experience,
 * tempers, effects and duels. Ahead sets a foe before Ann, Attack starts a lasting attack, and
 * Hurt deals a given amount at once. Pass then lets the world run, and Reports picks the combat
 * events that somebody caused out of what a witness has heard. As they are gathered from all that
 * was heard, ForgetHeard marks where a new count begins.
 */
namespace Tests;

public sealed class CombatTests : RealmTest
{
    static int Stat(Thing thing, string name) => thing.Properties.Find<int>(name);

    /// <summary>
    /// Picks by who caused the event and not by whom it struck, so Reports(Ann, mire) tells what
    /// the mire did as Ann heard it.
    /// </summary>
    static Properties[] Reports(Companion witness, Thing by) =>
    [
        .. witness.Heard.Where(heard => heard.Subtype == "combat_event" && heard.Values.Need<Oid>("caster").Value == by.Id)
        .Select(heard => heard.Values),
    ];

    /// <summary>
    /// Ahead means along the Z axis. The usual 2 metres are near enough for a blow by hand.
    /// </summary>
    Creature Ahead(string name, float metres = 2) => World.Spawn(name, place: Ann.Place + new Place(0, 0, metres));

    void Attack(Companion who, Thing whom) => World.Do(world => world.Raise(new Attack(who, whom.Id, "strike", Starts: true)));

    /// <summary>
    /// Needs neither reach nor aim, which makes the amount exact. Wards, shields and resistances
    /// still have their say.
    /// </summary>
    void Hurt(Thing by, Thing whom, int amount) => World.Do(world => world.Get<Combat>().Hurt(by, whom, amount));

    [Fact]
    public void A_slain_mire_has_fought_back_and_leaves_loot_and_experience()
    {
        var mire = Ahead("Mire");
        Attack(Ann, mire);
        Pass(16);
        Assert.True(Combat.IsDead(mire));
        Assert.NotEmpty(Reports(Ann, mire));
        Assert.True(mire.Properties.Find<bool>("lootable"));
        Assert.Equal(50, Stat(Ann, "experience"));
        Assert.Equal(50, Assert.Single(Reports(Ann, Ann), report => Equals(report["event"], "CombatExpGained"))["value1"]);
        // The attack has ended with the foe, although nobody called it off.
        Assert.False(Ann.Properties.Find<bool>("aaActive"));
        Pass(30);
        // Once its time as a corpse is over, the mire belongs to no instance any more.
        Assert.Null(mire.Instance);
        Assert.Equal(100, Stat(Ann, "health"));
    }

    [Fact]
    public void Nobody_lies_dead_in_the_saddle()
    {
        World.Try(Ann, "ride");
        Assert.NotEmpty(Ann.Properties.Find<string>("mount")!);
        Hurt(Ahead("Mire"), Ann, 9999);
        Assert.True(Combat.IsDead(Ann));
        Assert.Equal("", Ann.Properties.Find<string>("mount"));
    }

    [Fact]
    public void Beside_the_game_masters_pet_foes_teach_half_as_much_again_until_it_falls()
    {
        World.Try(Ann, "give GM Pet");
        Ann.Use(Ann.Belongings.Items.Single(item => item.Template == Ledger.Make("GM Pet").Template));
        Hurt(Ann, Ahead("Mire"), 9999);
        // A mire is worth 50, and the pet makes it 75.
        Assert.Equal(75, Stat(Ann, "experience"));
        World.Try(Ann, "pet fallen");
        Hurt(Ann, Ahead("Mire"), 9999);
        // Without the pet the second mire gives 50. That makes 125, of which 100 go into the first
        // level and 25 are left.
        Assert.Equal((2, 25), (Ann.Level, Stat(Ann, "experience")));
    }

    [Fact]
    public void Asking_again_and_again_makes_no_weapon_faster_and_none_longer()
    {
        Ann.Answers = Answers.Never;
        var (near, far) = (Ahead("Practice dummy"), Ahead("Practice dummy", 12));
        // Twenty-five requests 0.2 seconds apart fill 5 seconds, in which only 4 or 5 blows may
        // fall.
        for (var i = 0; i < 25; i++)
        {
            Attack(Ann, near);
            Pass(0.2);
        }
        Assert.InRange(Reports(Ann, Ann).Length, 4, 5);
        Assert.Empty(Reports(Ann, near));
        World.Do(_ =>
        {
            Ann.Approaches = null;
            // Ten metres back, the near dummy is 12 away and out of reach.
            Ann.Place -= new Place(0, 0, 10);
        });
        // Lets a blow that was already under way land before the counting starts anew.
        Pass(0.5);
        Ann.ForgetHeard();
        Pass(5);
        Assert.Empty(Reports(Ann, Ann));
        Hurt(Ann, far, 5000);
        // A practice dummy outlives even 5000.
        Assert.False(Combat.IsDead(far));
    }

    /// <summary>
    /// Each case gives what is earned, then the level, the rest and the need of that level. Of 650,
    /// the first three levels take 100, 200 and 300, which leaves 50 towards the 400 of level 4.
    /// With the largest int the levels stop at 125, and the rest stays one short of the need.
    /// </summary>
    [Theory]
    [InlineData(99, 1, 99, 100)]
    [InlineData(100, 2, 0, 200)]
    [InlineData(650, 4, 50, 400)]
    // From here on it takes a fifth foe of the own level.
    [InlineData(1500, 6, 0, 750)]
    [InlineData(int.MaxValue, 125, 87_499, 87_500)]
    public void Experience_makes_levels_that_outlast_a_logout(int earned, int level, int left, int needed)
    {
        World.Do(world => world.Get<Combat>().GiveExperience(Ann, earned));
        // Each level adds 20 health: 100 at the first, 120 at the second.
        Assert.Equal(80 + 20 * level, Stat(Ann, "health"));
        Ann.Leave();
        Assert.Equal((level, left, needed), (Ann.Level, Stat(Ann, "experience"), Stat(Ann, "experience-max")));
    }

    [Theory]
    [InlineData("Mire", false, false)]
    [InlineData("Temple lion", false, true)]
    [InlineData("Stonewarden", true, false)]
    public void Tempers_differ(string name, bool attacksUnasked, bool aidsItsKind)
    {
        Ann.Answers = Answers.Never;
        Ann.StepTo(World.Home.Map.Places["Market"]);
        var (one, other) = (Ahead(name), Ahead(name, 7));
        // Time for a foe that attacks unasked to strike before Ann has touched it.
        Pass(2);
        Assert.Equal(attacksUnasked, Reports(Ann, one).Length > 0);
        // Only the near one is hurt, so whatever the other does is done to aid its kind.
        Hurt(Ann, one, 1);
        Pass(4);
        Assert.NotEmpty(Reports(Ann, one));
        Assert.Equal(aidsItsKind, Reports(Ann, other).Length > 0);
    }

    [Fact]
    public void A_creature_steps_out_of_whom_it_fights()
    {
        Ann.Answers = Answers.Never;
        // At 0.3 metres the two stand almost inside each other, and within a second the lion has
        // to be 1.5 to 2 away.
        var lion = Ahead("Temple lion", 0.3f);
        Hurt(Ann, lion, 1);
        Pass(1);
        Assert.InRange(Combat.Apart(Ann.Place, lion.Place), 1.5f, 2);
        Pass(3);
        Assert.NotEmpty(Reports(Ann, lion));
    }

    [Fact]
    public void A_creature_follows_as_far_as_its_leash_and_goes_home_whole()
    {
        Ann.Answers = Answers.Never;
        var lion = Ahead("Temple lion");
        var post = lion.Place;
        Hurt(Ann, lion, 50);
        // Far beyond what the lion will follow. It sets out all the same, turns back, and ends at
        // its exact post with its full 200 health.
        Ann.StepTo(new(0, 0, 50));
        Pass(5);
        Assert.True((lion.Place - post).Length > 10);
        Pass(20);
        Assert.Equal((post, 200), (lion.Place, Stat(lion, "health")));
    }

    /// <summary>
    /// Takes Ann to the mainland, opening it if no public instance is there, and spawns the
    /// creature only when she has arrived.
    /// </summary>
    Creature OnTheMainland(string name, Place place, Place ann)
    {
        Ann.Answers = Answers.Never;
        var mainland = World.Do(world => world.PublicInstance("Qel_MainWorld") ?? world.Open(world.Maps["Qel_MainWorld"]));
        World.Do(world => world.TakeTo(Ann, mainland, ann));
        Pass(1);
        return World.Spawn(name, mainland, place);
    }

    [Fact]
    public void A_creature_comes_round_by_the_gate_of_a_wall_and_goes_home_the_same_way()
    {
        var post = new Place(5, 7, -201);
        var lion = OnTheMainland("Temple lion", post, ann: new(5, 7, -199));
        Hurt(Ann, lion, 1);
        Pass(2);
        // The lion is 2 metres from Ann, but the wall lies between them, so it may not strike
        // through it.
        Assert.Empty(Reports(Ann, lion));
        KeepsOffTheWall(seconds: 14);
        Assert.NotEmpty(Reports(Ann, lion));
        // With Ann dead, the lion has to find its way back round the wall.
        Ann.Command("/try die");
        KeepsOffTheWall(seconds: 20);
        Assert.Equal(post, lion.Place);

        void KeepsOffTheWall(int seconds)
        {
            // Looks five times a second and not only at the end, since a lion that cut through the
            // wall would otherwise go unseen.
            for (var step = 0; step < seconds * 5; step++, Pass(0.2))
                Assert.False(lion.Place is { X: < 13.5f, Z: > -200.5f and < -199.5f }, $"It is in the wall at {lion.Place}.");
        }
    }

    [Fact]
    public void Who_flees_into_a_sanctuary_is_left_alone_at_its_edge()
    {
        const float Edge = -44;
        var post = new Place(0, 0, -55);
        // Ann stands half a metre inside the sanctuary, within easy reach of a lion at its edge.
        var lion = OnTheMainland("Temple lion", post, ann: new(0, 0, Edge + 0.5f));
        Hurt(Ann, lion, 50);
        // Watches for 15 seconds, in which the lion may not cross the edge once.
        for (var step = 0; step < 75; step++, Pass(0.2)) Assert.True(lion.Place.Z < Edge);
        Assert.Empty(Reports(Ann, lion));
        Assert.Equal((post, 200), (lion.Place, Stat(lion, "health")));
    }

    [Fact]
    public void A_ward_keeps_wounds_off_for_as_long_as_it_lasts()
    {
        Ann.Answers = Answers.Never;
        foreach (var warded in (Thing[])[Ann, Ahead("Practice dummy")])
        {
            World.Do(world => world.Get<Effects>().Lay(Ann, warded, "Warded", seconds: 1));
            // The ward keeps 6 of the 26 off, for players and creatures alike. After 2 seconds it
            // has run out and the full 26 are felt.
            Assert.Equal(20, WoundOf(warded));
            Pass(2);
            Assert.Equal(26, WoundOf(warded));
        }

        int WoundOf(Thing thing)
        {
            var before = Stat(thing, "health");
            Hurt(thing, thing, 26);
            return before - Stat(thing, "health");
        }
    }

    /// <summary>
    /// Each blow is of 100. Fire resistance of 100 halves a fire spell and does nothing against
    /// thunder, and the elemental absorption takes its 20 from a spell but not from a slash. Of the
    /// two mirrors, one gives back 15 percent and the other a flat 7.
    /// </summary>
    [Theory]
    [InlineData("fire_resistance", 100, "Fire Bolt", 50, 0)]
    [InlineData("fire_resistance", 100, "Thunder Word", 100, 0)]
    [InlineData("absorb_elemental", 20, "Thunder Word", 80, 0)]
    [InlineData("absorb_elemental", 20, "Slash", 100, 0)]
    [InlineData("reflect_damage_pct", 15, "Slash", 100, 15)]
    [InlineData("reflect_damage", 7, "Slash", 100, 7)]
    public void The_sheet_says_how_much_of_a_blow_is_felt_and_comes_back(string stat, int points, string ability, int felt, int comesBack)
    {
        Ann.Answers = Answers.Never;
        var lion = Ahead("Temple lion");
        lion.Set(stat, points);
        var (lions, anns) = (Stat(lion, "health"), Stat(Ann, "health"));
        // The ability decides which resistances count, so it has to be passed along with the
        // amount.
        World.Do(world => world.Get<Combat>().Hurt(Ann, lion, 100, world.Book.Find("abilities", ability)!.Id));
        Assert.Equal((felt, comesBack), (lions - Stat(lion, "health"), anns - Stat(Ann, "health")));
    }

    [Fact]
    public void A_mirror_throws_back_nothing_that_a_shield_has_taken()
    {
        Ann.Answers = Answers.Never;
        var lion = Ahead("Temple lion");
        lion.Set("reflect_damage_pct", 50);
        World.Do(world => world.Get<Effects>().Lay(lion, lion, "Veiled"));
        var whole = Stat(Ann, "health");
        // The shield takes all 10, so the lion feels nothing and Ann gets nothing back.
        Hurt(Ann, lion, 10);
        Assert.Equal(whole, Stat(Ann, "health"));
        var lions = Stat(lion, "health");
        Hurt(Ann, lion, 150);
        // Half of what got through comes back: had the lion lost 100, Ann would lose 50.
        Assert.Equal((lions - Stat(lion, "health")) / 2, whole - Stat(Ann, "health"));
    }

    [Fact]
    public void Whoever_tolerates_sleep_stays_awake()
    {
        var lion = Ahead("Temple lion", 5);
        lion.Set("sleep_resistance", 100);
        World.Do(world => world.Get<Effects>().Lay(Ann, lion, "Asleep"));
        Assert.Contains(Reports(Ann, Ann), static report => Equals(report["event"], "CombatImmune"));
        Assert.False(Effects.IsHeld(lion));
    }

    /// <summary>
    /// At wear 0 the shield is sound and the miss counts as a parry. At 100 it is worn out, and the
    /// same miss is a dodge.
    /// </summary>
    [Theory]
    [InlineData(0, "CombatParried"), InlineData(100, "CombatDodged")]
    public void What_misses_the_bearer_of_a_sound_shield_is_parried(int worn, string word)
    {
        Ann.Answers = Answers.Never;
        World.Try(Ann, "level 60");
        Assert.True(Ledger.Deal().Give(Ann, Ledger.Make("Gatewatch Shield"), Spot.Worn("Off Hand")).Close());
        World.Try(Ann, $"wear {worn}");
        // Makes the warden miss, so that only the word for it is in question.
        Ann.Set("dodge_rate", 2000);
        var warden = Ahead("Stonewarden");
        Hurt(Ann, warden, 1);
        Pass(3.5);
        Assert.Equal(word, Reports(Ann, warden)[0]["event"]);
    }

    [Fact]
    public void The_pieces_of_a_set_give_together_what_their_cards_promise()
    {
        World.Try(Ann, "level 5");
        // The pieces are put on one after another and stay on, so their order matters. In the sums
        // below, the first figure is the piece's own and the second is what the set adds at that
        // number of pieces.
        Assert.Equal((4, 14), GainOf("Helm of the Lamplit Watch", "Helmet"));
        Assert.Equal((8, 32 + 20), GainOf("Cuirass of the Lamplit Watch", "Armor"));
        // The ward that the whole set brings is worth 60 defence.
        Assert.Equal((3 + 10, 24 + 60), GainOf("Gatewatch Shield", "Off Hand"));
        World.Try(Ann, "wear 100");
        // Worn-out gear gives nothing, and the bonuses of the set go with it.
        Assert.Equal((0, 0), (Stat(Ann, "heart"), Stat(Ann, "defense")));

        (int Heart, int Defence) GainOf(string piece, string slot)
        {
            var (heart, defence) = (Stat(Ann, "heart"), Stat(Ann, "defense"));
            Assert.True(Ledger.Deal().Give(Ann, Ledger.Make(piece), Spot.Worn(slot)).Close());
            return (Stat(Ann, "heart") - heart, Stat(Ann, "defense") - defence);
        }
    }

    /// <summary>
    /// The numbers are the gain in health, mana and damage from ten ranks. What a chakra gives
    /// depends on tribe and weapon: Nerve adds 5 damage with a bow or a dagger and nothing with a
    /// sword.
    /// </summary>
    [Theory]
    [InlineData("Banar", "Novice's Sword", "Heart", 50, 30, 0)]
    [InlineData("Banar", "Novice's Sword", "Nerve", 0, 0, 0)]
    [InlineData("Vuded", "Novice's Bow", "Nerve", 0, 0, 5)]
    [InlineData("Druka", "Novice's Dagger", "Nerve", 0, 0, 5)]
    [InlineData("Banar", "Novice's Sword", "Muscle", 0, 0, 5)]
    [InlineData("Banar", "Novice's Sword", "Mental", 0, 0, 5)]
    [InlineData("Deva", "Novice's Staff", "Heart", 50, 0, 0)]
    [InlineData("Deva", "Novice's Staff", "Mental", 0, 30, 5)]
    [InlineData("Garuda", "Novice's Staff", "Heart", 50, 30, 0)]
    [InlineData("Garuda", "Novice's Staff", "Mental", 0, 30, 5)]
    public void Ten_ranks_of_a_chakra_do_what_its_card_says(string tribe, string weapon, string chakra, int health, int mana, int damage)
    {
        Ann.Properties["raceName"] = tribe;
        Assert.True(Ledger.Deal().Give(Ann, Ledger.Make(weapon), Spot.Worn("Main Hand")).Close());
        World.Try(Ann, "points 10");
        // Measured after the weapon is in hand, so that its own figures are not taken for a gain.
        var (hadHealth, hadMana, hadDamage) = Figures();
        for (var rank = 0; rank < 10; rank++) Ann.Command($"/skillIncrease {World.Book.Find("skills", chakra)!.Id}");
        Assert.Equal((hadHealth + health, hadMana + mana, hadDamage + damage), Figures());

        (int, int, int) Figures() => (Stat(Ann, "health-max"), Stat(Ann, "mana-max"), Stat(Ann, "dmg-base"));
    }

    [Fact]
    public void Each_shot_uses_up_a_loaded_arrow_and_a_bow_without_any_still_shoots()
    {
        Assert.True(Ledger.Deal().Give(Ann, Ledger.Make("Novice's Bow"), Spot.Worn("Main Hand")).Give(Ann, "Reed Arrows", 2).Close());
        // The bow is worn, so the arrows are the only thing in the bags. Using them loads them.
        Ann.Use(Ann.Belongings.In(Area.Bags).Single());
        var dummy = Ahead("Practice dummy", metres: 15);
        Ann.ForgetHeard();
        Attack(Ann, dummy);
        Pass(9);
        Assert.Equal(0, Ledger.Count(Ann, "Reed Arrows"));
        // Two arrows are spent, but 4 or 5 shots are counted, so the later ones were made without
        // any.
        Assert.InRange(Reports(Ann, Ann).Count(static report => Equals(report["abilityID"], 8500)), 4, 5);
        Assert.Equal(["That was the last of your Reed Arrows."], Lines(Ann));
    }

    /// <summary>The wounds of many blows lie between the two figures of the sword's card, both of which its level has raised.</summary>
    [Theory]
    [InlineData(0), InlineData(10)]
    public void A_blow_does_what_the_card_of_the_weapon_says(int level)
    {
        var sword = Ledger.Make("Nightwarden") with { Level = level };
        Assert.True(Ledger.Deal().Give(Ann, sword, Spot.Worn("Main Hand")).Close());
        Attack(Ann, Ahead("Practice dummy"));
        // The wounds are rolled, so it takes many blows until both the least and the most have
        // turned up.
        Pass(300);
        var strike = World.Book.Find("abilities", "Strike")!.Id;
        // Leaves out misses and other abilities, whose figures would spoil the two extremes.
        var blows = Reports(Ann, Ann).Where(report => Equals(report["event"], "CombatDamage") && Equals(report["abilityID"], strike))
            .Select(static report => (int)report["value1"]!).ToArray();
        var (least, most) = Ledger.DamageOf(sword);
        var power = World.Get<Combat>().Power(Ann);
        // The power of the wearer is added to both ends of the card's range.
        Assert.Equal((least + power, most + power), (blows.Min(), blows.Max()));
    }

    [Fact]
    public void A_sleeper_stands_still_until_it_is_hurt()
    {
        Ann.Answers = Answers.Never;
        var lion = Ahead("Temple lion", 5);
        // Makes the lion Ann's foe before it sleeps, for otherwise its standing still would prove
        // nothing.
        Hurt(Ann, lion, 1);
        World.Do(world => world.Get<Effects>().Lay(Ann, lion, "Asleep"));
        var bed = lion.Place;
        Pass(5);
        Assert.Equal(bed, lion.Place);
        Hurt(Ann, lion, 1);
        Pass(5);
        Assert.NotEmpty(Reports(Ann, lion));
    }

    [Fact]
    public void The_map_keeps_its_creatures_and_not_those_that_were_called()
    {
        Hurt(Ann, World.Spawn("Mire"), 1000);
        Hurt(Ann, Ahead("Mire"), 1000);
        // A minute later exactly one Mire stands at home and it is alive, though two were killed.
        Pass(60);
        Assert.False(Combat.IsDead(Assert.Single(World.Home.Things, thing => thing.Name == "Mire")));
    }

    [Fact]
    public void The_fallen_learn_who_did_it_and_rise_at_the_gate()
    {
        Ann.Answers = Answers.Never;
        Ann.StepTo(new(0, 0, 30));
        // Ann is still alive, so this must not carry her to the gate.
        Ann.Command("/release");
        Assert.NotEqual(World.Home.Gate, Ann.Place);
        Hurt(Ahead("Mire"), Ann, 300);
        // Nobody rises unasked: after 20 seconds her health is still 0.
        Pass(20);
        Assert.Equal(0, Stat(Ann, "health"));
        Ann.Ask("sv.QEL_DEATH", new() { ["verb"] = "info" });
        // The hit is given in full, 300, although Ann had only 100 health to lose.
        Assert.Equal(("Mire", "300"), (Ann.Last("qelDeath.info")!.Need<string>("killer"), Ann.Last("qelDeath.info")!.Need<string>("hit")));
        Ann.Command("/release");
        Assert.Equal((false, 100, World.Home.Gate), (Combat.IsDead(Ann), Stat(Ann, "health"), Ann.Place));
    }

    /// <summary>What somebody has been told of duels since the last question: code, number and text.</summary>
    static string[] DuelNews(Companion fighter)
    {
        // Trims the end, since a piece of news without text would otherwise keep a trailing space.
        var news = fighter.Heard.Where(heard => heard.Subtype == "general_event")
            .Select(heard => $"{heard.Values!["event"]} {heard.Values["val"]} {heard.Values["data"]}".TrimEnd()).ToArray();
        // This drops combat reports and chat lines too, so they have to be read before the news is
        // asked for.
        fighter.ForgetHeard();
        return news;
    }

    [Fact]
    public void Players_strike_each_other_only_in_a_duel_which_kills_nobody()
    {
        Attack(Ann, Ben);
        Assert.Contains("You cannot attack Ben.", Lines(Ann));
        Ann.Command("/duel", Ben);
        // Ann is the challenger, so there is nothing for her to accept.
        Ann.Command("/duelAccept");
        Assert.Contains("Nobody has challenged you.", Lines(Ann));
        // Leaves time for the countdown from 3, before which no blow would count.
        Pass(6);
        Attack(Ann, Ben);
        Pass(3);
        Assert.NotEmpty(Reports(Ann, Ben));
        Hurt(Ann, Ben, 1000);
        Assert.Equal(["DuelCountdown 3", "DuelCountdown 2", "DuelCountdown 1", "DuelStart 180", "DuelVictory 0 Ann,Ben"], DuelNews(Ann));
        // The loser hears who won and then of the defeat. The countdown stands before these two
        // and is cut off.
        Assert.Equal(["DuelVictory 0 Ann,Ben", "DuelDefeat 0 Ben"], DuelNews(Ben)[^2..]);
        Pass(5);
        Assert.False(Combat.IsDead(Ben));
        // Ben's reports were forgotten with his news, so this covers the seconds after the duel,
        // in which Ann's attack must have stopped.
        Assert.Empty(Reports(Ben, Ann));
    }

    [Fact]
    public void Who_flees_from_a_duel_is_warned_and_loses_it()
    {
        Ann.Command("/duel", Ben);
        Pass(6);
        Ann.ForgetHeard();
        Ben.ForgetHeard();
        var ground = Ann.Place;
        void GoTo(Place place)
        {
            Ann.StepTo(place);
            Pass(6);
        }
        GoTo(ground + new Place(0, 0, 60));
        // Coming back in time ends the warning, and the duel goes on.
        GoTo(ground);
        Assert.Equal(["DuelOutOfBounds 0", "DuelNotOutOfBounds 0"], DuelNews(Ann));
        GoTo(ground + new Place(0, 0, 60));
        // Six seconds outside do not decide it yet. After six more Ben has won.
        Assert.Empty(DuelNews(Ben));
        Pass(6);
        Assert.Equal(["DuelVictory 0 Ben,Ann"], DuelNews(Ben));
    }

    [Fact]
    public void A_challenge_runs_out()
    {
        // Ben lets the challenge lie, so that it can run out.
        Ben.Answers = Answers.Never;
        Ann.Command("/duel", Ben);
        Pass(31);
        Assert.NotNull(Ben.Last("Duel_Challenge_End"));
        Ben.Command("/duelAccept");
        Assert.Contains("Nobody has challenged you.", Lines(Ben));
    }

    [Fact]
    public void A_companion_of_the_world_fights_with_her_skills_and_mends_whom_she_follows()
    {
        var devi = World.Companion("Devi");
        devi.Follows = Ann;
        Ann.Answers = Answers.Never;
        // At level 40 Ann has 880 health, so the 600 below wound her badly without killing her.
        World.Try(Ann, "level 40");
        var colossus = Ahead("Vuded Colossus");
        // Keeps the colossus alive for as long as Devi is being watched.
        colossus.Set(new Properties { ["health"] = 1_000_000, ["health-max"] = 1_000_000 });
        Hurt(colossus, Ann, 600);
        Pass(20);
        var deeds = Reports(Ann, devi);
        Assert.Contains(deeds, deed => deed["event"] is "CombatHeal" && deed.Need<Oid>("target").Value == Ann.Id);
        // An ability id above 0 tells a skill from a blow without one.
        Assert.Contains(deeds, deed => deed["event"] is "CombatDamage" && deed.Need<int>("abilityID") > 0 && deed.Need<Oid>("target").Value == colossus.Id);
    }

    [Fact]
    public void A_companion_joins_the_fight_of_whom_it_follows()
    {
        Ben.Follows = Ann;
        Ann.Answers = Answers.Never;
        var mire = Ahead("Mire", 9);
        // Ann gives a single scratch. The rest is left to Ben, and the 50 experience still come to
        // her.
        Hurt(Ann, mire, 1);
        Pass(20);
        Assert.True(Combat.IsDead(mire));
        Assert.Equal(50, Stat(Ann, "experience"));
    }
}
