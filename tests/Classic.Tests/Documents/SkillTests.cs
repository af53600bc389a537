/*
 * Plays the skills window in a running world: raising a skill, dragging its ability to and from
 * the action bar, and changing tabs. The tests act through real clicks, drags and the K key, then
 * read the result from labels and from the bar's slots. Because answers come from a realm, a step
 * that depends on one waits with Painted, Answered or Until before it is checked.
 */
using Qel;
using Selvane;

namespace Tests.Documents;

/// <summary>The skills window in the framework's documents.</summary>
public class SkillTests
{
    static void InTheWorld(Func<Visit, Task> body) => Visit.ToTheWorld(body, new() { Ui = "documents" });

    /// <summary>
    /// Searches inactive windows as well, so it can be found while closed, and tells windows of
    /// this type apart by their toolbar button.
    /// </summary>
    static UISelvaneSkillsWindow Skills =>
        Scenes.FindComponents<UISelvaneSkillsWindow>(inactive: true).First(static window => window.MenuBarButton == "toolbar-skills");
    static Element Root => Skills.uiDocument!.Root!;
    static IReadOnlyList<UISelvaneActionBarSlot> Bar => Scenes.FindComponent<UISelvaneActionBar>()!.Slots;

    /// <summary>
    /// Climbs from the visible label to the first element around it that contains a slot, which is
    /// the ability's row. Hidden labels are skipped, as they may carry the same text.
    /// </summary>
    static Element AbilityCalled(string name) =>
        Root.Need("ability-list").FindAll<Label>().First(label => label.IsShown && label.Text == name)
            .SelfAndAncestors.First(static row => row.Find("slot") is not null);

    [Fact]
    public void Four_quick_presses_on_a_long_line_raise_a_skill_four_times() => InTheWorld(async visit =>
    {
        await visit.Arrange("level 100", "points 40");
        await visit.Game.Press(Key.K);
        await visit.Painted();
        Assert.Equal("1/5", Root.Need<Label>("skill-level").Text);
        await visit.Game.Until(static () => NetworkAPI.MayBeUnderWay(Clock.Time), what: "a first heartbeat has come back");
        // With answers held for 250 ms and clicks about 100 ms apart, the second and third clicks
        // come before the first can be answered. None may be swallowed: 1 + 4 = 5.
        GameServers.OwnRealm!.Switches.Delay = TimeSpan.FromMilliseconds(250);
        for (var press = 0; press < 4; press++)
        {
            await visit.Game.Click(Root.Need("levelup-button"));
            await visit.Game.Seconds(0.1);
        }
        // The delay ends first, and the second that follows gives the outstanding answers time to
        // arrive.
        GameServers.OwnRealm.Switches.Delay = TimeSpan.Zero;
        await visit.Game.Seconds(1);
        await visit.Painted();
        Assert.Equal("5/5", Root.Need<Label>("skill-level").Text);
    });

    [Fact]
    public void A_raised_skill_teaches_an_ability_that_is_dragged_to_the_bar_thrown_off_and_taken_again() => InTheWorld(async visit =>
    {
        await visit.Arrange("level 12");
        await visit.Game.Press(Key.K);
        await visit.Painted();
        Assert.Equal("1/5", Root.Need<Label>("skill-level").Text);
        // An ability not yet learnt has no icon in its row, and dragging it leaves the bar slot
        // empty.
        Assert.Null(AbilityCalled("Slash II").Find("activatable-item-icon"));
        await visit.Game.Drag(AbilityCalled("Slash II").Need("slot"), Bar[6]);
        await visit.Answered();
        Assert.Null(Bar[6].action?.actionObject);

        await visit.Game.Click(Root.Need("levelup-button"));
        await visit.Painted();
        Assert.Equal("2/5", Root.Need<Label>("skill-level").Text);
        // The second round shows that throwing the ability off the bar does not prevent it from
        // being placed again.
        for (var round = 0; round < 2; round++)
        {
            await visit.Game.Drag(AbilityCalled("Slash II").Need("slot"), Bar[6]);
            await visit.Game.Until(() => Bar[6].action?.actionObject is SelvaneAbility { name: "Slash II" });
            // The start is worked out in screen coordinates from the slot's centre; the drop point
            // lies a fifth across the screen and halfway down, away from the bar.
            var from = Bar[6].Panel!.ToScreen(Bar[6].PanelArea.Centre);
            await visit.Game.Drag(from, new(Screen.Width * 0.2f, Screen.Height / 2f));
            await visit.Game.Until(() => Bar[6].action?.actionObject is null);
        }
    });

    [Fact]
    public void Tabs_and_page_stay_together_and_a_reused_row_offers_nothing_that_was_not_learnt() => InTheWorld(async visit =>
    {
        await visit.Game.Press(Key.K);
        await visit.Painted();
        var menu = Root.Need<UIButtonToggleGroup>("menu");
        await visit.Game.Click(menu.listofItems[2]);
        await visit.Painted();
        Assert.Equal("Foraging", Root.Need("crafting-list").FindAll<Label>().First(static label => label.IsShown).Text);
        // Closing and reopening has to reset both the tab index and the page; resetting only one
        // would show a page under the wrong tab.
        await visit.Game.Press(Key.K);
        await visit.Game.Press(Key.K);
        await visit.Painted();
        Assert.Equal((0, true), (menu.ItemIndex, Root.Need("skill-tab").IsShown));

        // An icon must be present before the switch, or its absence afterwards would prove nothing
        // about the rows being cleared for Whirl, which is not learnt.
        Assert.NotNull(Root.Need("ability-list").Find("activatable-item-icon"));
        await visit.Game.Click(Root.Need("skill-list").FindAll<Label>().First(static label => label.Text == "Whirl"));
        await visit.Painted();
        Assert.Equal("-", Root.Need<Label>("skill-level").Text);
        Assert.Null(Root.Need("ability-list").Find("activatable-item-icon"));
    });
}
