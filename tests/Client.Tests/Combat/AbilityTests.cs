/*
 * Uses skills, items, effects and poses through the client and checks what comes back from the
 * realm: the bar, the effects on the player, the wounds of a dummy, the messages. The usual path
 * is to learn a path with Master, place a dummy with Select, use a slot, and wait until the
 * client's own state shows the result. Where events are read, listening has to begin before the
 * action that raises them. Two theories at the end need no visit, since they test tuning values
 * and stat arithmetic directly.
 */
using Qel;
using Selvane;
using static Tests.Controls.Playing;

namespace Tests.Fighting;

public class AbilityTests
{
    const int Gate = 1, Reed = 3, Lamp = 8;

    /// <summary>
    /// Counted from the maximum, so an unhurt dummy has 0 whatever its health is.
    /// </summary>
    static int Wounds(SelvaneObjectNode node) => QelSafeClient.Stat(node, "health-max") - QelSafeClient.Stat(node, "health");

    /// <summary>
    /// The dummy stands straight ahead and becomes the target at once. After two calls the dummy of
    /// the second one is the target.
    /// </summary>
    static async Task<SelvaneObjectNode> Select(Visit visit, float metres)
    {
        var dummy = await visit.Summon("Practice dummy", new(0, 0, metres));
        ClientAPI.SetTarget(dummy.Oid);
        return dummy;
    }

    [Fact]
    public void A_skill_out_of_reach_is_walked_to_and_its_slot_shows_the_follow_up_for_a_while() => InTheYard(async visit =>
    {
        Assert.Equal(["Strike", "Slash", "Side Step"], visit.NamesOnTheBar);
        var dummy = await Select(visit, 9);
        visit.UseSlot("Slash");
        await visit.Game.Until(() => Wounds(dummy) > 0);
        Assert.Equal("Backhand", visit.NamesOnTheBar[1]);
        // Left unused, the follow-up must give its slot back by itself: after 2.6 seconds Slash
        // stands there again and no combo is pending.
        await visit.Game.Seconds(2.6);
        Assert.Equal("Slash", visit.NamesOnTheBar[1]);
        Assert.Null(Actions.Instance!.ComboAction);
        Assert.False(visit.Bar[1].actionObject!.Activate());
    });

    [Fact]
    public void A_cast_needs_a_target_and_a_heal_aimed_at_a_foe_goes_to_the_player() => InTheYard(async visit =>
    {
        await visit.Master(Lamp);
        visit.Listen(EVENTS.ERROR_MESSAGE);
        visit.UseSlot("Fire Bolt");
        await visit.Game.Seconds(1);
        Assert.Equal("You need a valid target", visit.Told(EVENTS.ERROR_MESSAGE).Single()[0]);
        await Select(visit, 5);
        // The foe is still the target, so the heal has to turn to the player by itself. The list
        // pattern also demands that Mended be the sole effect on him.
        visit.UseSlot("Mending Breath");
        await visit.Game.Until(() => Abilities.Instance!.PlayerEffects is [{ name: "Mended", isBuff: true, length: 10 }]);
        Abilities.Instance!.RemoveBuff(Abilities.Instance.PlayerEffects[0], 0);
        await visit.Game.Until(() => Abilities.Instance.PlayerEffects is []);
    });

    [Fact]
    public void A_charge_goes_off_at_its_last_stage() => InTheYard(async visit =>
    {
        await visit.Master(Reed);
        var dummy = await Select(visit, 8);
        visit.Listen(EVENTS.START_POWER_UP);
        visit.UseSlot("Long Draw");
        await visit.Game.Until(() => Wounds(dummy) > 0);
        // Single fails when the charge is announced twice as well as when it is not announced at
        // all.
        Assert.Equal("8005 1600", string.Join(' ', visit.Told(EVENTS.START_POWER_UP).Single()));
        // The -1 shows that the client no longer counts a charge as under way once it has gone
        // off.
        Assert.Equal((36, -1), (Wounds(dummy), Abilities.Instance!.abilityPowerUp));
    });

    [Fact]
    public void A_whirl_strikes_all_who_stand_close_and_a_stance_goes_on_and_off() => InTheYard(async visit =>
    {
        await visit.Master(Gate);
        var (near, far) = (await Select(visit, 3), await Select(visit, 7));
        visit.UseSlot("Whirl");
        await visit.Game.Seconds(1);
        // The target is the dummy at 7 metres, which was selected last, yet the one at 3 metres is
        // hurt: closeness decides, not the selection.
        Assert.Equal((18, 0), (Wounds(near), Wounds(far)));
        // Both passes use the same slot; the first has to switch the stance on, the second to
        // switch it off.
        foreach (var isOn in (bool[])[true, false])
        {
            visit.UseSlot("Still Water");
            await visit.Game.Until(() => Abilities.Instance!.isToggleActive(8006) == isOn);
            // It has to cool down before the next use.
            await visit.Game.Seconds(2.2);
        }
    });

    [Fact]
    public void A_point_buys_a_rank_and_an_orb_leaves_its_effect() => InTheYard(async visit =>
    {
        var skills = Skills.Instance!;
        await visit.Try("points 3");
        skills.IncreaseSkill(29002);
        await visit.Game.Until(() => Abilities.Instance!.PlayerAbilities.Exists(ability => ability.name == "Whirl"));
        // Of the three points given, one went into the rank, which leaves two.
        Assert.Equal((1, 2, 4), (skills.GetPlayerSkillLevel("Whirl"), skills.CurrentSkillPoints, skills.TotalSkillPoints));
        (await visit.Receive("Lamp Orb")).Activate();
        await visit.Game.Until(() => Abilities.Instance!.PlayerEffects is [{ name: "Lamp Orb" }]);
    });

    [Fact]
    public void A_line_goes_to_whoever_has_taken_its_word_or_else_to_the_server() => InTheYard(async visit =>
    {
        List<string> heard = [];
        SelvaneCommand.ClearCommandHandlers();
        SelvaneCommand.RegisterCommandHandler("say", heard.Add);
        // The empty line reaches nobody. A line without a slash goes to the say handler, and "/say
        // on" loses one of its two blanks, which leaves " on". Nobody has registered for /try, so
        // that line goes to the server, and the Warded effect proves that it arrived.
        foreach (var line in (string[])["", "hello there", "/say  on", "/try effect Warded"]) SelvaneCommand.HandleCommand(line);
        Assert.Equal(["hello there", " on"], heard);
        await visit.Game.Until(() => Abilities.Instance!.PlayerEffects is [{ name: "Warded" }]);
    });

    [Fact]
    public void A_dodge_carries_the_player_off_but_not_twice() => InTheYard(async visit =>
    {
        var start = visit.Player.Position;
        // The second request follows a second after the first. Both together may carry the player
        // 5 metres at the utmost, which is how its refusal shows.
        for (var i = 0; i < 2; i++)
        {
            NetworkAPI.SendRequest("combat.DODGE");
            await visit.Game.Seconds(1);
        }
        Assert.InRange(Vector3.Distance(start, visit.Player.Position), 2.5f, 5);
    });

    [Fact]
    public void A_potion_on_the_bar_is_drunk_from_the_bags_and_its_slot_goes_with_the_last() => InTheYard(async visit =>
    {
        Actions.Instance!.SetAction(0, 5, await visit.Receive("Small Amrita"), false, 0, 0);
        await visit.Game.Until(() => visit.Bar[5].actionType == ActionType.Item);
        visit.UseSlot("Small Amrita");
        await visit.Game.Until(() => visit.Bar[5].actionType == ActionType.None);
        // The cooldown is looked up under the shared name Potion, not under the name of the item
        // that was drunk.
        Assert.Equal(10, Abilities.Instance!.GetCooldown("Potion", globalCooldown: true)!.length);
    });

    [Fact]
    public void A_chill_slows_the_player_until_it_ends_and_a_sleeper_takes_no_step() => InTheYard(async visit =>
    {
        var legs = visit.Player.MobController!;
        var usual = legs.RunSpeed;
        await visit.Try("effect Chilled");
        Assert.Equal(usual - 0.75f, legs.RunSpeed, 0.01f);
        // The comparison is exact: taking the slowness off must bring back the very same number,
        // with no rounding left over.
        await visit.Game.Until(() => legs.RunSpeed == usual);
        await visit.Try("effect Asleep");
        var bed = visit.Player.Position;
        await visit.Game.Hold(Key.W, 0.5);
        Assert.InRange(FlatDistance(bed, visit.Player.Position), 0, 0.05f);
    });

    [Fact]
    public void A_trap_that_is_announced_before_its_object_is_set_up_under_it() => InTheYard(async visit =>
    {
        const long Owner = 987_654;
        await visit.Hear("Trap", new()
        {
            ["name"] = "Snare", ["oid"] = new Realm.Oid(Owner), ["point"] = new Realm.Place(1, 0, 4),
            ["model"] = $"Assets/Resources/{AoeAbilityObject.Usual}.prefab",
        });
        await visit.Game.Seconds(2);
        // Two seconds after the announcement its owner appears in the realm under the same id. The
        // trap must have been kept until then, as it is looked for beneath the owner's scene
        // object.
        visit.InRealm(_ => visit.Guest.Instance.Add(new Realm.Creature(Owner, "Mire", "Creatures/Mire") { Place = new(0, 0, 4) }));
        await visit.Game.Until(() => visit.World.GetObjectNode(Owner)?.SceneObject?.GetInChildren<AoeAbilityObject>() is not null);
    });

    [Fact]
    public void The_player_lies_down_and_gets_up() => InTheYard(async visit =>
    {
        // One call serves both ways: the first lays the player down, the second gets him up, after
        // which the property holds the text "null".
        foreach (var pose in (string[])["lie", "null"])
        {
            AnimationCommands.Instance!.PlayLieDown();
            await visit.Answered();
            Assert.Equal(pose, visit.Player.GetProperty("currentAnim").Boxed);
        }
    });

    [Fact]
    public void Half_an_effect_costs_no_other_and_the_next_character_inherits_nothing() => InTheYard(async visit =>
    {
        // The first field is the id, the second the stack and the last the state id, so the first
        // entry becomes (220281, 2, 42). The middle one breaks off after "tr" and must be dropped
        // without taking its neighbours along.
        object?[] entries = ["220281,2,true,x,5000,true,8000,a,b,30,42", "230206,1,tr", "230084,1,false,x,1,true,1,a,b,10,43"];
        visit.InRealm(_ => visit.Guest.Set("effects", entries));
        await visit.Hear("activeToggle", new() { ["num"] = 1, ["a0"] = 8006 });
        var abilities = Abilities.Instance!;
        Assert.Equal([(230084, 1, 43L), (220281, 2, 42L)], abilities.PlayerEffects.Select(effect => (effect.id, effect.stackSize, effect.stateid)));
        // Both the effects and the active toggle belong to the old character, so the change has to
        // clear the two of them.
        await visit.ChangeCharacter("Bea");
        Assert.Empty(abilities.PlayerEffects);
        Assert.False(abilities.isToggleActive(8006));
    });

    [Fact]
    public void Follow_ups_in_a_ring_end() => InTheYard(async visit =>
    {
        // Each of the two combos names the other as its parent, so a search that climbs from
        // parent to parent would never come to an end.
        foreach (var (combo, parent) in ((int, int)[])[(8003, 8004), (8004, 8003)])
            await visit.Hear("comboAction",
                new() { ["cId"] = combo, ["aId"] = parent, ["time"] = 5000, ["r"] = false, ["scu"] = true, ["rs"] = true });
        Assert.False(Actions.Instance!.CheckParentCombo(8001, 8004));
        Assert.Equal(["Strike", "Slash", "Side Step"], visit.NamesOnTheBar);
    });

    /// <summary>
    /// A number beyond the range is cut to its limit (1e9 becomes 40), NaN ends at 2.5, and a
    /// whole-number knob drops the fraction (2.5 becomes 2). For a switch, blanks and capitals make
    /// no difference.
    /// </summary>
    [Theory]
    [InlineData("CHASE_REACH_MELEE", "6", "6")]
    [InlineData("CHASE_REACH_MELEE", "1e9", "40")]
    [InlineData("CHASE_REACH_MELEE", "NaN", "2.5")]
    [InlineData("CHASE_REACH_MELEE", "2,5", "2.5")]
    [InlineData("AP_SLOTS", "2.5", "2")]
    [InlineData("AUTOPLAY_ON", " OFF ", "false")]
    [InlineData("AUTOPLAY_ON", "enabled", "true")]
    public void A_knob_takes_what_it_can_and_returns_to_its_default_when_not_named(string suffix, string sent, string used) => Game.Play(_ =>
    {
        QelTuning.ResetToDefaults();
        var shipped = QelTuning.Dump();
        QelTuning.Apply(new() { [QelTuning.PREFIX + suffix] = sent });
        // The blank after the value matters: without it, an expected "2" would also be found in
        // "2.5".
        Assert.Contains($"{QelTuning.PREFIX}{suffix} = {used} ", QelTuning.Dump());
        // Apply takes the whole set of named knobs, so an empty one must undo the change from
        // before, down to the same dump.
        QelTuning.Apply([]);
        Assert.Equal(shipped, QelTuning.Dump());
        return Task.CompletedTask;
    });

    /// <summary>
    /// For 15, the first ten points at two a unit give 5 and the next five at five a unit give 1,
    /// together 6. For 31, the remaining 21 give 4 whole units, together 9. A negative value counts
    /// as nothing.
    /// </summary>
    [Theory]
    [InlineData(31, 9)]
    [InlineData(15, 6)]
    [InlineData(-4, 0)]
    public void A_stat_counts_band_by_band(int value, long units) => Assert.Equal(units, new StatBands("reach", [new(10, 2), new(20, 5)]).Sum(value));
}
