/*
 * Plays through the discipline window as a player would: learning, placing, swapping and removing
 * skills, and closing things with Escape. Open has to come first, as it raises the character to
 * level 4 and shows the window; Click presses named parts in order, and Learn relies on the skill
 * having been chosen. Results are read from the action bar and from Skills, with waits in between,
 * because answers come from the realm. The last test compares the client's trees with the realm's
 * book instead.
 */
using Qel;
using Selvane;

namespace Tests.Progression;

public class SkillTreeTests
{
    /// <summary>
    /// The ids also form the names of the nodes in the window, as in dc_n_29101.
    /// </summary>
    const int Slash = 29001, OpenPalm = 29101, Cinder = 29103, HeronsBeak = 29104, Unfold = 5500, SunVeil = 5501;

    static QelDisciplineWindow Window => QelDisciplineWindow.Instance!;

    static string Text(string label) => Window.Need<Label>(label).Text;

    static async Task Click(Visit visit, params string[] names)
    {
        foreach (var name in names)
        {
            // Each part is looked up again at its turn, since an earlier click may have enabled it
            // or changed the window.
            await visit.Game.Until(() => Window.Need(name).Enabled, what: $"{name} can be pressed");
            await visit.Game.Click(Window.Need(name));
            await visit.Game.Seconds(0.2);
        }
    }

    static async Task Open(Visit visit)
    {
        await visit.Settle();
        await visit.Try("level 4");
        // Level 4 brings 3 skill points, and the tests count down from these.
        await visit.Game.Until(() => visit.Hud.IsShown && Skills.Instance!.CurrentSkillPoints == 3);
        await visit.Game.Press(Key.K);
        await visit.Game.Seconds(0.6);
    }

    static async Task Learn(Visit visit, int skill)
    {
        // Read before the clicks, because the wait below ends only when the rank has risen above
        // it.
        var rank = Skills.Instance!.GetPlayerSkillLevel(skill);
        // The first click asks, the second confirms.
        await Click(visit, "dc_learn", "dc_ask_go");
        await visit.Game.Until(() => Skills.Instance.GetPlayerSkillLevel(skill) > rank);
        await visit.Answered();
    }

    [Fact]
    public void A_skill_is_learned_placed_and_replaced_by_its_next_rank_behind_the_closed_window() => Visit.ToTheWorld(async visit =>
    {
        await Open(visit);
        await Click(visit, "dc_d_1", $"dc_n_{OpenPalm}");
        await Learn(visit, OpenPalm);
        // -1 means that the skill is not on the bar: learning does not place it.
        Assert.Equal(-1, visit.ActionOf("Open Palm"));
        // Window slots and bar actions are numbered differently: slot_6 is action 9 and slot_14 is
        // action 17, while slot_0 is action 0.
        await Click(visit, "dc_equip", "slot_6");
        await visit.Game.Until(() => visit.ActionOf("Open Palm") == 9);
        // Clicking a filled slot and then another swaps the two, so Strike moves to 9.
        await Click(visit, "slot_6", "slot_0");
        await visit.Game.Until(() => (visit.ActionOf("Open Palm"), visit.ActionOf("Strike")) == (0, 9));
        Assert.True(Window.Need($"dc_n_{HeronsBeak}").Classes.Has("dc-nd--locked"));

        await visit.Lay("Open Palm", 20);
        // From here the window is closed, so the change on the bar cannot depend on its being
        // open.
        await Click(visit, "dc_x");
        Skills.Instance!.IncreaseSkill(OpenPalm);
        // The second rank takes over action 20, and the first is no longer on the bar.
        await visit.Game.Until(() => (visit.ActionOf("Open Palm II"), visit.ActionOf("Open Palm")) == (20, -1));
        await visit.Game.Press(Key.K);
        await visit.Game.Seconds(0.6);
        Assert.False(Window.Need($"dc_n_{HeronsBeak}").Classes.Has("dc-nd--locked"));
        // Two ranks at one point each leave 1 of the 3.
        Assert.Equal(("1", "Rank 3 requires character level 8."), (Text("dc_pts_v"), Text("dc_hint")));
    });

    [Fact]
    public void The_next_rank_is_cast_from_the_slot_of_the_first_also_after_a_restart() => Visit.AcrossARestart(
        async visit =>
        {
            await Open(visit);
            await Click(visit, "dc_d_1", $"dc_n_{Cinder}");
            await Learn(visit, Cinder);
            // Placed at rank one; learning the next rank must then change the entry on the bar by
            // itself.
            await Click(visit, "dc_equip", "slot_3");
            await Learn(visit, Cinder);
            await visit.Game.Until(() => visit.ActionOf("Cinder II") == 3);
        },
        async visit =>
        {
            await visit.Settle();
            var dummy = await visit.Summon("Practice dummy", new(0, 0, 6));
            await visit.Game.Until(() => visit.Hud.IsShown && visit.ActionOf("Cinder II") == 3);
            // Read before the cast, so that the last wait can see it fall.
            var health = QelSafeClient.Stat(dummy, "health");
            ClientAPI.SetTarget(dummy.Oid);
            await visit.Game.Click(visit.SlotOf("Cinder II"));
            await visit.Game.Until(() => visit.Bar[3].actionObject!.GetLongestActiveCooldown() is { length: > 1 });
            await visit.Game.Until(() => QelSafeClient.Stat(dummy, "health") < health);
        });

    [Fact]
    public void A_drag_on_the_chosen_skill_leaves_it_on_the_bar_and_a_right_click_opens_the_picker() => Visit.ToTheWorld(async visit =>
    {
        await Open(visit);
        await Click(visit, $"dc_n_{Slash}");
        var node = Window.Need($"dc_n_{Slash}");
        // Press, move by 30 and release make a drag, which must not count as a click on the node.
        await visit.Touch(InputKind.PointerDown, Visit.On(node));
        await visit.Touch(InputKind.PointerMove, Visit.On(node, right: 30));
        await visit.Touch(InputKind.PointerUp, Visit.On(node, right: 30));
        await visit.Answered();
        Assert.Equal(1, visit.ActionOf("Slash"));
        // A plain click on the same chosen node does take the skill off the bar.
        await Click(visit, node.Name);
        await visit.Game.Until(() => visit.ActionOf("Slash") < 0);
        await visit.Game.Click(Window.Need("slot_14"), button: 1);
        await visit.Game.Seconds(0.3);
        await Click(visit, "pick_8001");
        await visit.Game.Until(() => visit.ActionOf("Slash") == 17);
    });

    [Fact]
    public void Escape_undoes_one_thing_at_a_time() => Visit.ToTheWorld(async visit =>
    {
        await Open(visit);
        await Click(visit, "dc_d_1", $"dc_n_{OpenPalm}");
        await Learn(visit, OpenPalm);
        // Leaves two things open at once, the choice of a slot and the question whether to learn,
        // for Escape to undo one by one.
        await Click(visit, "dc_equip", "dc_learn");
        (bool Asks, string Equip, bool IsOpen)[] steps = [(false, "CANCEL", true), (false, "EQUIP", true), (false, "EQUIP", false)];
        // The first press closes the question, the second ends the choice of a slot, and the third
        // closes the window.
        foreach (var step in steps)
        {
            await visit.Game.Press(Key.Escape);
            await visit.Game.Seconds(0.3);
            Assert.Equal(step, (Window.Need("dc_ask").Classes.Has("rpc--on"), Text("dc_equip_t"), QelDisciplineWindow.IsOpen));
        }
        Assert.False(QelMainMenu.IsOpen);
        await visit.Game.Until(() => visit.Hud.IsShown);
    });

    [Fact]
    public void A_god_skill_takes_a_god_point_and_a_refusal_is_shown() => Visit.ToTheWorld(async visit =>
    {
        await Open(visit);
        await visit.Try("godpoints 2");
        await Click(visit, "dc_d_2", $"dc_n_{Unfold}");
        await Learn(visit, Unfold);
        await visit.Game.Until(() => Text("dc_pts_v") == "1");
        // God points are a purse of their own: one of the 2 is spent, and the 3 skill points stay.
        Assert.Equal(3, Skills.Instance!.CurrentSkillPoints);
        // Sent straight to the realm and not through a button, so the refusal is the realm's. The
        // character is only level 4.
        NetworkAPI.SendRequest(QelDisciplineWindow.GodExt, new() { ["verb"] = "learn", ["data"] = $"{SunVeil}" });
        await visit.Game.Until(() => Text("dc_hint") == "Sun Veil needs level 10.");
    });

    [Fact]
    public void The_trees_ask_what_the_realm_asks() => Visit.ToTheWorld(visit =>
    {
        var trees = ClassSkillTree.LoadAll();
        visit.InRealm(world =>
        {
            // Keyed by class, which requires that no two paths share one; ToDictionary would
            // throw.
            var paths = world.Book["skills"].Where(skill => skill.Flag("path")).ToDictionary(path => path.Int("class"));
            Assert.Equal(paths.Keys.Order(), trees.Select(tree => tree.classId));
            foreach (var tree in trees)
                foreach (var node in tree.tabs.SelectMany(tab => tab.nodes))
                {
                    var (skill, path) = (world.Book.Find("skills", node.skillId)!, paths[tree.classId]);
                    // A gift needs its path, at the number that the path lists beside the gift's
                    // name. Other skills carry their own list of needs.
                    var needs = skill.Text("type") == "gift"
                        ? [(path.Id, path.Numbers("abilities").Single(ability => ability.Name == skill.Name).Number)]
                        : skill.Amounts("needs", "skills");
                    Assert.Equal(needs, node.prereqSkillIds.Zip(node.prereqLevels));
                }
        });
        return Task.CompletedTask;
    });
}
