/*
 * Checks what abilities cost, hurt and leave behind, as seen from the player Ann. Tests act
 * through her commands or through World.Try, let the realm's time run with Pass, and then read a
 * dummy's lost health or the last message of a kind that Ann was sent. Wounds are read only after
 * a Pass, as a blow needs time to land. The two ways in differ: "/ability" is refused for a
 * follow-up not on offer, while "cast" lands a Backhand with no opener before it.
 */
namespace Tests;

public sealed class AbilityTests : RealmTest
{
    const int Slash = 8001, Backhand = 8002, Whirl = 8003, WhirlSkill = 29002;

    static int Stat(Thing thing, string name) => thing.Properties.Find<int>(name);

    /// <summary>
    /// Health lost so far, summed over all blows; a test after one blow's damage must subtract an
    /// earlier reading.
    /// </summary>
    static int Wounds(Thing thing) => Stat(thing, "health-max") - Stat(thing, "health");

    Creature Dummy(float metres = 2) => World.Spawn("Practice dummy", place: Ann.Place + new Place(0, 0, metres));

    void Use(int ability, Thing? target = null) => Ann.Command($"/ability {ability} -1 -1", target);

    /// <summary>
    /// Reads the bar as Ann was last told of it, not the realm's own record, so it needs an
    /// "actions" message to have reached her.
    /// </summary>
    string Slot(int slot) => Ann.Last("actions")!.Need<string>($"bar0action{slot}");

    [Fact]
    public void An_ability_is_paid_for_once_and_its_follow_up_comes_only_while_offered()
    {
        var dummy = Dummy();
        // No time passes between these three commands, and 16 wounds are one Slash: the Backhand
        // before it, worth 22, and the second Slash add nothing.
        Use(Backhand, dummy);
        Use(Slash, dummy);
        Use(Slash, dummy);
        Assert.Equal(4, Ann.Last("ability_error")!["ErrorText"]);
        Assert.Equal(44, Stat(Ann, "mana"));
        Pass(1);
        Assert.Equal(16, Wounds(dummy));
        Use(Backhand, dummy);
        Pass(1);
        // Sent again a second after the first, this Backhand must add nothing: the total is 38,
        // not 60.
        Use(Backhand, dummy);
        Pass(0.5);
        Assert.Equal(16 + 22, Wounds(dummy));
        Assert.True(Ann.Last("comboAction")!.Need<bool>("r"));
    }

    /// <summary>
    /// A null percent marks a pair that forms no chain, so plain damage is expected; a number
    /// raises the damage by that share and makes the blow a critical one.
    /// </summary>
    [Theory]
    [InlineData("Visa Crow", "Prapad II", 18, 2), InlineData("Prapad III", "Azhbata II", 24, 60), InlineData("Visa Crow", "Azhbata", 16, null)]
    public void A_chain_gains_with_each_rank_of_its_opener(string opener, string follower, int hurts, int? percent)
    {
        var dummy = Dummy();
        World.Try(Ann, $"cast {opener}");
        Pass(2);
        var before = Wounds(dummy);
        World.Try(Ann, $"cast {follower}");
        Pass(2);
        var damage = hurts + World.Get<Combat>().Power(Ann);
        Assert.Equal(percent is { } gain ? Combat.AsCritical(Ann, damage * (100 + gain) / 100) : damage, Wounds(dummy) - before);
    }

    /// <summary>
    /// At 9 metres Slash is out of reach; the other two stand near enough at 2 but are not known to
    /// Ann. No cooldown message may follow either.
    /// </summary>
    [Theory]
    [InlineData("/ability 8001 -1 -1", 9)]
    [InlineData("/ability 8003 -1 -1", 2)]
    [InlineData("/ability 1 -1 -1", 2)]
    public void What_is_too_far_off_or_not_known_costs_and_does_nothing(string line, float metres)
    {
        var dummy = Dummy(metres);
        Ann.Command(line, dummy);
        Pass(1);
        Assert.Equal(0, Wounds(dummy));
        Assert.Null(Ann.Last("cooldown"));
    }

    [Fact]
    public void A_cast_is_broken_off_by_walking_and_else_leaves_its_effect_for_a_while()
    {
        var dummy = Dummy(8);
        World.Try(Ann, "cast Fire Bolt");
        Assert.True(Ann.Properties.Find<bool>("casting"));
        // The step comes while the cast still runs, so the three seconds after it must bring no
        // wounds; those counted at the end are the second cast's alone.
        Ann.StepTo(Ann.Place + new Place(2, 0, 0));
        Pass(3);
        Assert.Equal((0, false), (Wounds(dummy), Ann.Properties.Find<bool>("casting")));
        World.Try(Ann, "cast Fire Bolt");
        Pass(2.5);
        Assert.True(World.Get<Effects>().Lasts(dummy, "Burning"));
        Pass(7);
        Assert.False(World.Get<Effects>().Lasts(dummy, "Burning"));
        Assert.Equal(24 + 3 * 3, Wounds(dummy));
    }

    [Theory]
    [InlineData("Slash III", "Rank 3: {0} damage · Rank 4: 35 · Rank 5: 42", 28)]
    [InlineData("Backhand", "{0} damage", 20)]
    public void The_card_of_a_rank_tells_what_it_does_and_what_the_next_one_brings(string name, string figures, int damage)
    {
        World.Try(Ann, "level 20");
        var dummy = Dummy();
        World.Try(Ann, $"cast {name}");
        Pass(1);
        // Level 20 adds 2 × 20, so Slash III must take 28 + 40 = 68. The same 28 fills the {0} of
        // the card, which ties the text to the real blow.
        Assert.Equal(damage + 2 * 20, Wounds(dummy));
        var ability = World.Book.Find("abilities", name)!;
        Assert.EndsWith($"\n{string.Format(figures, damage)} · 2 more for each of your levels · 0.5 for each muscle and mental", Figures.TextOf(ability));
    }

    [Fact]
    public void The_cards_tell_of_what_lasts_what_is_called_and_what_a_passive_rank_adds()
    {
        string LastLine(string name) => Figures.TextOf(World.Book.Find("abilities", name)!).Split('\n')[^1];
        Assert.Equal("Poisoned · 30 s · 1 damage every 2 s · 0.24 more for each of your levels · 0.06 for each muscle and mental", LastLine("Viper's Kiss"));
        Assert.Equal("Frostbitten · 6 s · 30% slower", LastLine("Frost Lance"));
        Assert.Equal("Kudu · 12 to 18 damage every 1.5 s · 1.2 more for each of your levels · 0.3 for each muscle and mental", LastLine("Call Kudu"));
        Assert.Equal("Blows have taught it. Each rank adds 10 defense.", LastLine("Thick Hide II"));
    }

    /// <summary>
    /// By the card's figures a pulse is 1 + 0.24 for each level: 1 + 12 = 13 at level 50, and 1.24
    /// counts as 1 at level 1. The wait of 2.1 s holds just one pulse, as they come every 2 s.
    /// </summary>
    [Theory]
    [InlineData(1, 1), InlineData(50, 13)]
    public void Poison_works_as_strongly_as_whoever_has_laid_it(int level, int pulse)
    {
        World.Try(Ann, $"level {level}");
        var dummy = Dummy();
        World.Do(world => world.Get<Effects>().Lay(Ann, dummy, "Poisoned"));
        Pass(2.1);
        Assert.Equal(pulse, Wounds(dummy));
    }

    [Fact]
    public void A_lance_hurts_all_in_its_line_and_nobody_beside_it()
    {
        var near = Dummy(6);
        var behind = Dummy(10);
        // Six metres to the side and about 8.5 from Ann, so nearer than the dummy at 10 that is
        // hit: only the line, not the reach, can spare it.
        var aside = World.Spawn("Practice dummy", place: Ann.Place + new Place(6, 0, 6));
        World.Try(Ann, "cast Frost Lance");
        Pass(3);
        Assert.Equal((true, true, false), (Wounds(near) > 0, Wounds(behind) > 0, Wounds(aside) > 0));
    }

    [Fact]
    public void A_second_potion_is_neither_drunk_nor_lost_while_the_first_cools_down()
    {
        World.Try(Ann, "give Small Amrita 3");
        World.Try(Ann, "hit 90");
        // Single also demands that the potions are one stack and the only thing in the bags. Two
        // of three must remain, so the second use takes none.
        for (var i = 0; i < 2; i++) Ann.Use(Ann.Belongings.In(Area.Bags).Single());
        Assert.Equal((72, 2), (Stat(Ann, "health"), Ann.Belongings.In(Area.Bags).Single().Count));
    }

    [Fact]
    public void A_rank_takes_a_point_and_leaves_the_bar_to_the_player()
    {
        // Ann has no point to spend yet, so this first try must teach nothing; the same command
        // works once she is given one.
        Ann.Command($"/skillIncrease {WhirlSkill}");
        Assert.DoesNotContain(Whirl, World.Get<Realm.Abilities>().KnownTo(Ann));
        World.Try(Ann, "points 1");
        Ann.Command($"/skillIncrease {WhirlSkill}");
        Assert.Contains(Whirl, World.Get<Realm.Abilities>().KnownTo(Ann));
        Assert.Equal(("", 0), (Slot(3), Ann.Last("skills")!.Need<int>("skillPoints")));
    }

    /// <summary>
    /// The bar starts with a220550 in slot 0 and a8001 in slot 1. Only the first case swaps them;
    /// slot 24 and the unknown a8003 leave both as they were.
    /// </summary>
    [Theory]
    [InlineData(0, "a8001", "a8001", "a220550")]
    [InlineData(24, "a8001", "a220550", "a8001")]
    [InlineData(0, "a8003", "a220550", "a8001")]
    public void A_moved_ability_changes_places_if_it_is_known_and_the_slot_exists(int to, string action, string first, string second)
    {
        Ann.Ask("combat.UPDATE_ACTIONBAR", new()
        {
            ["bar"] = 0, ["slot"] = to, ["action"] = action, ["movingSlot"] = true, ["sourceBar"] = 0, ["sourceSlot"] = 1,
        });
        Assert.Equal((first, second), (Slot(0), Slot(1)));
    }

    [Fact]
    public void The_slot_of_the_plain_blow_is_an_arrow_for_whoever_holds_a_bow()
    {
        World.Try(Ann, "level 10");
        Deal(deal => deal.Give(Ann, "Heron's Bow"));
        Deal(deal => deal.Give(Ann, "Reedcutter"));
        Use("Heron's Bow");
        Assert.Equal("a8500", Slot(0));
        Ann.Ask("combat.UPDATE_ACTIONBAR", new()
        {
            ["bar"] = 0, ["slot"] = 9, ["action"] = "a8500", ["movingSlot"] = true, ["sourceBar"] = 0, ["sourceSlot"] = 0,
        });
        // Slot 9 was empty, so the move leaves slot 0 empty. Changing weapons must then turn the
        // blow back where it now lies, not in slot 0.
        Assert.Equal(("", "a8500"), (Slot(0), Slot(9)));
        Use("Reedcutter");
        Assert.Equal("a220550", Slot(9));

        void Use(string weapon) => Ann.Use(Ann.Belongings.Items.First(item => Ledger.DefinitionOf(item).Name == weapon));
    }
}
