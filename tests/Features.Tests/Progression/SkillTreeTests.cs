/*
 * Plays the skill tree window in a running world, from the click to what the server makes of it.
 * Most tests open the tree at a chosen level, learn or choose a skill, click through the window's
 * elements by name, and then wait until the bar or a label shows the result. ActionOf gives the
 * bar index of an ability and is negative when it isn't on the bar. Window slots and bar indexes
 * differ: slot_1 is index 1 in the first set of the row and 5 in the second, while from slot_6 on
 * the index is three higher, so slot_20 is 23. Pauses between clicks matter, because quick clicks
 * on one element count as one.
 */
using Qel;
using Selvane;

namespace Tests.Progression;

public class SkillTreeTests
{
    const int Slash = 29001, OpenPalm = 29101, SunVeil = 5501;

    [Fact]
    public void A_skill_is_learned_placed_and_replaced_by_its_next_rank_behind_the_closed_window() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenSkillTree(level: 4);
        await visit.LearnSkill("Open Palm");
        // Learning alone doesn't put a new skill on the bar.
        Assert.Equal(-1, visit.ActionOf("Open Palm"));
        await visit.ClickInTree("dc_equip", "slot_6");
        await visit.Game.Until(() => visit.ActionOf("Open Palm") == 9);
        // The first click takes the skill in hand and the second lays it down. The target is
        // occupied, so the two skills change places and Strike ends on index 9.
        await visit.ClickInTree("slot_6", "slot_0");
        await visit.Game.Until(() => (visit.ActionOf("Open Palm"), visit.ActionOf("Strike")) == (0, 9));
        Assert.True(visit.NodeOf("Heron's Beak").Classes.Has("dc-nd--locked"));

        await visit.Lay("Open Palm", 20);
        await visit.ClickInTree("dc_x");
        // The rank is bought past the window, which is closed, so the bar has to replace the
        // ability without any help from it. The new rank takes over index 20, and the old one must
        // be gone from the bar.
        Skills.Instance!.IncreaseSkill(OpenPalm);
        await visit.Game.Until(() => (visit.ActionOf("Open Palm II"), visit.ActionOf("Open Palm")) == (20, -1));
        await visit.Game.Press(Key.K);
        await visit.Game.Seconds(0.6);
        // The second rank of Open Palm has opened this node, which the first rank left locked.
        Assert.False(visit.NodeOf("Heron's Beak").Classes.Has("dc-nd--locked"));
        Assert.Equal(("1", "3 / 4 SPENT"), (visit.TreeText("dc_pts_v"), visit.TreeText("dc_spent")));
        Assert.Equal("Rank 3 requires character level 8.", visit.TreeText("dc_hint"));
        // It is still chosen, but a visit's first click on it takes nothing off the bar.
        await visit.Game.Click(visit.NodeOf("Open Palm"));
        await visit.Answered();
        Assert.Equal(20, visit.ActionOf("Open Palm II"));
    });

    [Fact]
    public void The_open_tree_speaks_another_language_at_once() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenSkillTree(level: 4);
        // Shows that the English name is there to begin with; without this the empty result below
        // would prove nothing.
        Assert.NotEmpty(Named("Open Palm"));
        QelLocalize.SetLanguage(1);
        await visit.Painted();
        Assert.Empty(Named("Open Palm"));

        // Searches the window afresh on each call, so labels that were rebuilt for the new
        // language are seen too.
        static IEnumerable<Label> Named(string skill) => QelDisciplineWindow.Instance!.Root.FindAll<Label>().Where(label => label.Text == skill);
    });

    [Theory]
    [InlineData(1, "Banar", "Slash", "Gatebreaker")]
    [InlineData(3, "Vuded", "Long Draw", "Viper's Kiss")]
    [InlineData(7, "Abikara", "Fire Bolt", "Cinder")]
    [InlineData(8, "Samabat", "Fire Bolt", "Seeking Wisp")]
    public void Each_class_casts_the_next_rank_from_the_slot_of_the_first(int classId, string aspect, string first, string learned)
    {
        Visit.ToTheWorld(async visit =>
        {
            await visit.OpenSkillTree(level: 5);
            Assert.Equal(($"{aspect.ToUpperInvariant()}  ·  LV 5", 1), (visit.TreeText("dc_hero_c"), visit.ActionOf(first)));
            await visit.LearnSkill(learned);
            // The first rank is equipped before the second is learned, so the second has to take
            // over its slot for the cast below to find it on 3.
            await visit.ClickInTree("dc_equip", "slot_3");
            await visit.LearnSkill(learned);
            await visit.ClickInTree("dc_x");
            // The window must be closed by now, since the cast waits for the HUD and clicks the
            // slot there.
            await CastAtADummy(visit, $"{learned} II", slot: 3);
        }, new() { Wishes = { ["aspect"] = aspect, ["aspectId"] = classId } });
    }

    /// <summary>
    /// Casts from the HUD and returns once the server has taken health from the dummy. The ability
    /// must already be on the given bar index or be about to arrive there, or the first wait runs
    /// out.
    /// </summary>
    static async Task CastAtADummy(Visit visit, string ability, int slot)
    {
        var dummy = await visit.Summon("Practice dummy", new(0, 0, 3));
        await visit.Game.Until(() => visit.Hud.IsShown && visit.ActionOf(ability) == slot);
        // Read before the click, so that the hit can't be missed however soon it lands.
        var health = QelSafeClient.Stat(dummy, "health");
        ClientAPI.SetTarget(dummy.Oid);
        await visit.Game.Click(visit.SlotOf(ability));
        // A cooldown of 1 or less doesn't count as proof that this ability was cast.
        await visit.Game.Until(() => visit.Bar[slot].actionObject!.GetLongestActiveCooldown() is { length: > 1 });
        await visit.Game.Until(() => QelSafeClient.Stat(dummy, "health") < health);
    }

    [Fact]
    public void Ranks_points_and_bar_are_still_there_after_a_restart() => Visit.AcrossARestart(
        async visit =>
        {
            await visit.OpenSkillTree(level: 4);
            await visit.Try("godpoints 2");
            await visit.LearnSkill("Unfold");
            await visit.LearnSkill("Slash");
            // The first visit may end only when the new rank is on the bar, as that is what the
            // second visit casts from the same slot.
            await visit.Game.Until(() => visit.ActionOf("Slash II") == 1);
        },
        async visit =>
        {
            await visit.Settle();
            await CastAtADummy(visit, "Slash II", slot: 1);
            await visit.OpenSkillTree(level: 4);
            await visit.ChooseSkill("Unfold");
            // With a god skill chosen the counter shows god points: two were given and Unfold took
            // one.
            Assert.Equal(("1", "Maxed"), (visit.TreeText("dc_pts_v"), visit.TreeText("dc_c_state")));
        });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_second_set_of_the_row_is_filled_swapped_and_cleared(bool touch) => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenSkillTree(level: 2);
        await visit.LearnSkill("Whirl");
        // A flick along the row turns it to its second set, and the pause lets it come to rest
        // before the next click.
        await visit.Flick(visit.SkillTree.Need("slot_3"));
        await visit.Game.Seconds(0.6);
        await visit.ClickInTree("dc_equip", "slot_2");
        // In the second set slot_2 stands for index 6, not 2.
        await visit.Game.Until(() => visit.ActionOf("Whirl") == 6);
        // The skill is taken in hand here and stays there while the row is flicked back, so it can
        // be laid down in the other set. Slash, which held index 1, goes to 6 in exchange.
        await visit.ClickInTree("slot_2");
        await visit.Flick(visit.SkillTree.Need("slot_3"));
        await visit.Game.Seconds(0.6);
        await visit.ClickInTree("slot_1");
        await visit.Game.Until(() => (visit.ActionOf("Whirl"), visit.ActionOf("Slash")) == (1, 6));
        // A second click on the slot the skill was taken from takes it off the bar.
        await visit.ClickInTree("slot_1", "slot_1");
        await visit.Game.Until(() => visit.ActionOf("Whirl") < 0);
    }, new() { Touch = touch });

    [Fact]
    public void A_drag_on_the_chosen_skill_leaves_it_on_the_bar_and_a_right_click_opens_the_picker() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenSkillTree(level: 1);
        await visit.ChooseSkill("Slash");
        var node = visit.NodeOf("Slash");
        await visit.Touch(InputKind.PointerDown, Visit.On(node));
        // The pointer moves 30 to the right between press and release, which makes this a drag. As
        // a click it would have unequipped the skill, because the skill is already chosen.
        await visit.Touch(InputKind.PointerMove, Visit.On(node, right: 30));
        await visit.Touch(InputKind.PointerUp, Visit.On(node, right: 30));
        await visit.Answered();
        Assert.Equal(1, visit.ActionOf("Slash"));
        // The same node, now really clicked, does take the skill off the bar.
        await visit.ClickInTree(node.Name);
        await visit.Game.Until(() => visit.ActionOf("Slash") < 0);
        await visit.Game.Click(visit.SkillTree.Need("slot_14"), button: 1);
        await visit.Game.Seconds(0.3);
        // The picker's entries are named after ability ids; 8001 is Slash.
        await visit.ClickInTree("pick_8001");
        await visit.Game.Until(() => visit.ActionOf("Slash") == 17);
    });

    [Fact]
    public void Quick_clicks_only_choose_a_skill_and_later_ones_take_it_off_the_bar_and_in_hand() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenSkillTree(level: 1);
        var node = visit.NodeOf("Slash");
        // Three clicks in a row amount to the first one: the node becomes chosen, and the skill
        // keeps its place on the bar.
        await visit.Game.ClickThrice(Visitor.PlaceOf(node));
        await visit.Answered();
        Assert.Equal((1, true), (visit.ActionOf("Slash"), node.Classes.Has("dc-nd--on")));
        // After this pause a click counts as a new one. On a chosen skill the first such click
        // unequips and the next takes it in hand.
        await visit.Game.Seconds(0.4);
        await visit.Game.Click(node);
        await visit.Game.Until(() => visit.ActionOf("Slash") < 0);
        await visit.Game.Click(node);
        await visit.Game.Until(() => node.Classes.Has("dc-nd--armed"));
    });

    [Fact]
    public void A_double_click_on_UNEQUIP_takes_the_skill_off_the_bar_and_one_on_EQUIP_in_hand() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenSkillTree(level: 1);
        await visit.ChooseSkill("Slash");
        // The button starts as UNEQUIP. One double click must lead to EQUIP and not straight on to
        // CANCEL; the next must lead to CANCEL and not back to EQUIP.
        foreach (var next in (string[])["EQUIP", "CANCEL"])
        {
            await visit.Game.Seconds(0.4);
            // The place is measured once, so both clicks hit the same point even though the
            // button's text changes in between.
            var place = Visitor.PlaceOf(visit.SkillTree.Need("dc_equip"));
            await visit.ClickAt(place);
            await visit.ClickAt(place);
            await visit.Answered();
            Assert.Equal(next, visit.TreeText("dc_equip_t"));
        }
        // CANCEL means the skill is in hand, which is not the same as being on the bar.
        Assert.True(visit.ActionOf("Slash") < 0);
    });

    [Fact]
    public void Quick_clicks_on_a_slot_pick_its_skill_up_and_on_another_put_it_down() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenSkillTree(level: 1);
        // If every click counted, the second on slot_1 would already take the skill off the bar.
        // As one action each, the two groups pick it up and lay it on slot_3.
        foreach (var slot in (string[])["slot_1", "slot_3"])
        {
            await visit.Game.ClickThrice(Visitor.PlaceOf(visit.SkillTree.Need(slot)));
            await visit.Answered();
        }
        Assert.Equal(3, visit.ActionOf("Slash"));
    });

    [Fact]
    public void Quick_taps_move_a_skill_to_the_slot_beside_it_also_near_the_edge_between_them() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenSkillTree(level: 1);
        // The taps land on either side of the edge between two slots, 0.1 seconds apart. Close as
        // they are in time and place, they must not be taken for a double tap, since they hit
        // different slots.
        foreach (var (slot, right) in ((string, float)[])[("slot_1", 30), ("slot_2", -30)])
        {
            var finger = Visit.On(visit.SkillTree.Need(slot), right);
            await visit.Touch(InputKind.PointerDown, finger);
            await visit.Touch(InputKind.PointerUp, finger);
            await visit.Game.Seconds(0.1);
        }
        Assert.Equal(2, visit.ActionOf("Slash"));
    }, new() { Touch = true });

    [Fact]
    public void The_last_keys_slots_take_a_skill_and_the_picker_fills_the_set_that_was_clicked() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenSkillTree(level: 2);
        await visit.LearnSkill("Whirl");
        await visit.ClickInTree("dc_equip", "slot_20");
        await visit.Game.Until(() => visit.ActionOf("Whirl") == 23);

        // The HUD goes on showing its first set.
        await visit.Flick(visit.SkillTree.Need("slot_3"));
        await visit.Game.Seconds(0.6);
        // The window's row shows its second set while the HUD shows the first. The picker must go
        // by the window, so Whirl moves from 23 to 5 and Slash stays on 1.
        await visit.Game.Click(visit.SkillTree.Need("slot_1"), button: 1);
        await visit.Game.Seconds(0.3);
        await visit.ClickInTree("pick_8003");
        await visit.Game.Until(() => (visit.ActionOf("Whirl"), visit.ActionOf("Slash")) == (5, 1));
    });

    [Fact]
    public void Escape_undoes_one_thing_at_a_time() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenSkillTree(level: 4);
        await visit.LearnSkill("Open Palm");
        // Leaves two things open at once: the skill in hand, which the button shows as CANCEL, and
        // the question about learning. The confirm dialog then comes on top of both.
        await visit.ClickInTree("dc_equip", "dc_learn");
        QelOverlay.Confirm(new QelOverlay.ConfirmSpec { message = "Really?" }, _ => { });
        await visit.Game.Until(() => QelOverlay.EatsEscape);
        // Each press closes only the topmost thing: the dialog, then the question, then the skill
        // in hand, and last the window itself.
        Assert.Equal((true, "CANCEL", true), await Escape());
        Assert.Equal((false, "CANCEL", true), await Escape());
        Assert.Equal((false, "EQUIP", true), await Escape());
        Assert.Equal((false, "EQUIP", false), await Escape());
        // The press that closed the window must not open the main menu as well.
        Assert.False(QelMainMenu.IsOpen);
        await visit.Game.Until(() => visit.Hud.IsShown);

        async Task<(bool Asks, string Equip, bool IsOpen)> Escape()
        {
            await visit.Game.Press(Key.Escape);
            await visit.Game.Seconds(0.4);
            return (visit.SkillTree.Need("dc_ask").Classes.Has("rpc--on"), visit.TreeText("dc_equip_t"), QelDisciplineWindow.IsOpen);
        }
    });

    [Fact]
    public void The_card_of_a_long_press_stays_until_the_next_press_or_escape() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenSkillTree(level: 1);
        await visit.Tap(visit.NodeOf("Whirl"), seconds: 0.7);
        await visit.Game.Seconds(0.5);
        // The card outlasts the finger, and the long press has not chosen the skill.
        Assert.Equal((true, false), (QelTooltip.Visible, visit.NodeOf("Whirl").Classes.Has("dc-nd--on")));
        await visit.Game.Press(Key.Escape);
        // Escape is used up by the card, so the window stays open.
        Assert.Equal((false, true), (QelTooltip.Visible, QelDisciplineWindow.IsOpen));
        await visit.Tap(visit.NodeOf("Whirl"), seconds: 0.7);
        await visit.ClickInTree("dc_d_1");
        Assert.False(QelTooltip.Visible);

        await visit.ClickInTree("dc_d_0");
        await visit.Tap(visit.NodeOf("Whirl"));
        await visit.ClickInTree("dc_c_abil");
        Assert.True(QelTooltip.Visible);
        await visit.Game.Press(Key.K);
        // The key closes the window, and the card must not be left behind without it.
        Assert.Equal((false, false), (QelTooltip.Visible, QelDisciplineWindow.IsOpen));
    });

    [Fact]
    public void A_god_skill_takes_a_god_point_and_a_refusal_is_shown() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenSkillTree(level: 4);
        await visit.Try("godpoints 2");
        await visit.LearnSkill("Unfold");
        await visit.Game.Until(() => visit.TreeText("dc_pts_v") == "1");
        // Ordinary points are a separate count, which the god skill leaves alone.
        Assert.Equal(3, Skills.Instance!.CurrentSkillPoints);
        // Sent past the window, so the refusal comes from the server and must still reach the hint
        // line.
        NetworkAPI.SendRequest(QelDisciplineWindow.GodExt, new() { ["verb"] = "learn", ["data"] = $"{SunVeil}" });
        await visit.Game.Until(() => visit.TreeText("dc_hint") == "Sun Veil needs level 10.");
    });

    [Fact]
    public void A_broken_tree_is_shown_as_far_as_it_goes() => Visit.ToTheWorld(async visit =>
    {
        const int Whirl = 29002, Unknown = 77777;
        // The skill templates are altered below, so they have to be loaded first.
        await visit.Game.Until(() => Skills.Instance is { skilldataloaded: true });
        var whirl = Skills.Instance!.GetSkillByID(Whirl)!;
        whirl.skillname = new string('W', 200);
        // One level requirement for a skill with more ranks than that.
        whirl.abilityLevelReqs = [1];
        SkillTreeNodeData Node(int skill, int x, params int[] needs) => new() { skillId = skill, position = new(x, 0), prereqSkillIds = [.. needs] };
        List<SkillTreeNodeData> nodes =
            [Node(Slash, 0), Node(Slash, 150, Slash), Node(Unknown, 0), Node(Whirl, 300, OpenPalm, Unknown), Node(OpenPalm, 450, Whirl)];
        visit.SkillTree.trees = [new() { classId = 1, tabs = [new() { nodes = nodes }] }];
        await visit.OpenSkillTree(level: 9);
        // Four of the five nodes get a button.
        Assert.Equal(4, visit.SkillTree.Root.FindAll<Button>("dc-nd").Count());

        await visit.ChooseSkill(whirl.skillname);
        Assert.Equal("Learn the required skills first.", visit.TreeText("dc_hint"));
        Assert.Contains(visit.SkillTree.Root.FindAll<Label>("dc__req-t"), row => row.Text == "Skill 77777  ·  Level 1");
        await visit.Hear("qelGod.status", []);
        // A bar of only three actions, with Slash on index 1. The click on slot_12 below points
        // past its end and must do no harm, so that the one on slot_1 still chooses Slash.
        await visit.Hear("actions", new()
        {
            ["currentBar"] = 0, ["numBars"] = 1, ["barActionCount0"] = 3, ["bar0action0"] = "", ["bar0action1"] = "a8001", ["bar0action2"] = "",
        });
        await visit.ClickInTree("slot_12", "slot_1");
        Assert.Equal("Learned  ·  On your bar", visit.TreeText("dc_c_state"));
    });

    [Fact]
    public void A_double_click_on_the_question_buys_one_rank() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenSkillTree(level: 20);
        await visit.ChooseSkill("Whirl");
        await visit.ClickInTree("dc_learn");
        var place = Visit.On(visit.SkillTree.Need("dc_ask_go"));
        // The events follow each other without a pause, and the place was measured beforehand, so
        // the second press lands where the question's button was.
        foreach (var what in new[] { InputKind.PointerDown, InputKind.PointerUp, InputKind.PointerDown, InputKind.PointerUp })
            await visit.Game.Point(what, new(place.X, place.Y));
        await visit.Answered();
        Assert.Equal(1, Skills.Instance!.GetPlayerSkillLevel("Whirl"));
    });

    [Fact]
    public void A_silent_server_is_asked_once_and_its_next_bar_ends_what_was_promised() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenSkillTree(level: 4);
        await visit.ChooseSkill("Whirl");
        var asked = visit.Overhear(static request => request.Contains("skillIncrease"));
        GameServers.OwnRealm!.Switches.Silent = true;
        await visit.ClickInTree("dc_learn", "dc_ask_go");
        // The button comes back although no answer arrived. The extra second then shows that the
        // request isn't repeated and no point was deducted.
        await visit.Game.Until(() => asked.Count > 0 && visit.SkillTree.Need("dc_learn").Enabled);
        await visit.Game.Seconds(1);
        Assert.Equal((1, "3"), (asked.Count, visit.TreeText("dc_pts_v")));

        await visit.ClickInTree("slot_1", "slot_1");
        // The window already shows Slash as unequipped, but the bar the server last sent still has
        // it on 1.
        Assert.Equal(("EQUIP", 1), (visit.TreeText("dc_equip_t"), visit.ActionOf("Slash")));
        GameServers.OwnRealm.Switches.Silent = false;
        await visit.Lay("Slash", 2);
        // The next bar from the server contains Slash, so it overrules the promised removal.
        await visit.Game.Until(() => visit.TreeText("dc_equip_t") == "UNEQUIP");
    });

    [Fact]
    public void Without_the_keyboard_form_the_key_of_the_settings_toggles_it() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => GameWindow.IsWorldReady);
        // The key is changed after the world is ready, and the new one must work without a
        // restart.
        SelvaneSettings.Instance!.GetKeySettings().skills.key = Key.U;
        foreach (var isOpen in (bool[])[true, false])
        {
            await visit.Game.Press(Key.U);
            Assert.Equal(isOpen, QelDisciplineWindow.IsOpen);
        }
    }, new() { Touch = true });

    [Fact]
    public void The_trees_ask_what_the_realm_asks() => Visit.ToTheWorld(visit =>
    {
        var trees = ClassSkillTree.LoadAll();
        visit.InRealm(world =>
        {
            // Only the realm's side is sorted, so the trees must already come in the order of
            // their class ids.
            Assert.Equal(world.Book["classes"].Select(path => (path.Id, path.Name)).Order(), trees.Select(tree => (tree.classId, tree.className)));
            foreach (var tree in trees)
                foreach (var skill in world.Book["skills"])
                {
                    // A skill outside this tree gives null, and the realm must then answer null
                    // too. The same skill twice in one tree makes the lookup throw.
                    var node = tree.tabs.SelectMany(tab => tab.nodes).SingleOrDefault(node => node.skillId == skill.Id);
                    // Zip stops at the shorter list, so a prerequisite without a level goes
                    // missing here and the comparison fails.
                    Assert.Equal(world.Get<Realm.Skills>().NeedsOf(tree.classId, skill), node?.prereqSkillIds.Zip(node.prereqLevels).ToArray());
                }
        });
        return Task.CompletedTask;
    });
}
