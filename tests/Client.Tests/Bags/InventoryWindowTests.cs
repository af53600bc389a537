/*
 * Plays the inventory window through a live client: keys, clicks and pointer moves go in through a
 * Visit, and the checks read window state, labels, style classes and what the realm holds for the
 * guest. The world tests hand a body to Visit.ToTheWorld, put items in the bags first and open the
 * window before they look up a cell. Much of what is checked is static state of QelInventoryWindow
 * and QelTooltip, so the steps of a body build on one another and can't be reordered. The smart
 * food theory needs no world and calls PetFoods directly.
 */
using Qel;
using Selvane;

namespace Tests.Bags;

public class InventoryWindowTests
{
    /// <summary>
    /// Reads the narrow form from a style class on iv_dock, so no test has to measure the window.
    /// </summary>
    static bool IsNarrow(Visit visit) => visit.Bags.Need("iv_dock").Classes.Has("iv--commerce");

    [Fact]
    public void Escape_leaves_the_search_then_the_card_then_the_window() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("give Reedcutter");
        await visit.OpenBags();
        await visit.ClickInBags("iv_search");
        await visit.Game.Press(Key.I);
        Assert.True(QelInventoryWindow.IsOpen && QelInventoryWindow.TextFieldFocused);
        await visit.Game.Press(Key.Escape);
        Assert.True(QelInventoryWindow.IsOpen && !QelInventoryWindow.TextFieldFocused);

        await visit.OpenCard(visit.Cell("Reedcutter"));
        // The click on the cell leaves a card open, and this Escape must take that alone. If it
        // closed the window too, the next Escape would have nothing left to prove.
        await visit.Game.Press(Key.Escape);
        Assert.True(QelInventoryWindow.IsOpen && !QelTooltip.Visible);
        await visit.Game.Press(Key.Escape);
        Assert.False(QelInventoryWindow.IsOpen);
    });

    [Fact]
    public void The_mouse_shows_cards_in_passing_but_leaves_one_that_was_clicked() => Visit.ToTheWorld(async visit =>
    {
        // Turns the element's centre from panel into screen coordinates, because pointer input is
        // given in screen terms, then waits two frames so that the card can appear or go before
        // the check.
        async Task Hover(Element element)
        {
            await visit.Game.Point(InputKind.PointerMove, element.Panel!.ToScreen(element.PanelArea.Centre));
            await visit.Game.Frames(2);
        }
        await visit.Arrange("give Reedcutter", "give Small Amrita");
        await visit.OpenBags();
        await Hover(visit.Cell("Small Amrita"));
        Assert.Contains("USE", Visit.Verbs);
        // The sort button holds no item, so resting on it must take away the card that was shown
        // in passing.
        await Hover(visit.Bags.Need("iv_sort"));
        Assert.False(QelTooltip.Visible);

        await visit.OpenCard(visit.Cell("Reedcutter"));
        await Hover(visit.Cell("Small Amrita"));
        // EQUIP belongs to Reedcutter's card and USE to Small Amrita's, so the verb tells whose
        // card is still up after the hover.
        Assert.Contains("EQUIP", Visit.Verbs);
    });

    [Fact]
    public void It_is_narrow_at_a_merchant_and_waits_behind_other_windows() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenBags();
        QelHudSystem.Instance!.SetSuppressor("merchant", true);
        Visit.TradeFromTheBags();
        await visit.Game.Seconds(0.3);
        Assert.True(QelInventoryWindow.IsOpen && IsNarrow(visit));
        // What the player unfolds stays so, whatever happens to the gear; the next merchant finds it narrow again.
        await visit.Game.Click(visit.Bags.Need("iv_expand"));
        // Both events are raised by hand though no gear has changed. They make the window refresh,
        // and a refresh must not fold it again.
        SelvaneEventSystem.DispatchEvent(EVENTS.INVENTORY_UPDATE);
        SelvaneEventSystem.DispatchEvent(EVENTS.EQUIPPED_UPDATE);
        await visit.Game.Frames(3);
        Assert.False(IsNarrow(visit));
        // Trade ends and starts again with no frame between. The player's unfolding must be
        // dropped even so, or the next merchant would find the window wide.
        QelInventoryWindow.CommerceEnded();
        Visit.TradeFromTheBags();
        await visit.Game.Frames(2);
        Assert.True(IsNarrow(visit));
        QelInventoryWindow.CommerceEnded();
        await visit.Game.Frames(2);
        Assert.False(IsNarrow(visit));

        // K brings up the skill tree. The bags stay open behind it, which is why being open and
        // being in sight are asked separately.
        await visit.Game.Press(Key.K);
        await visit.Game.Seconds(0.3);
        Assert.False(QelInventoryWindow.Instance!.IsInSight);
        // Its key brings it before the skill tree, and only then closes it.
        await visit.Game.Press(Key.I);
        Assert.True(QelInventoryWindow.Instance.IsInSight);
        await visit.Game.Press(Key.I);
        Assert.Equal((false, true), (QelInventoryWindow.IsOpen, Door<IDisciplineDoor>.Window!.IsOpen));
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_stall_leaves_the_window_as_it_found_it(bool wasOpen) => Visit.ToTheWorld(async visit =>
    {
        // The window is opened in both cases and then closed for the false one, so the closed case
        // also starts from a window that has been shown before.
        await visit.OpenBags();
        if (!wasOpen) QelInventoryWindow.Close();
        QelHudSystem.Instance!.SetSuppressor("stall", true);
        QelInventoryWindow.StallBeside(true);
        await visit.Game.Seconds(0.3);
        Assert.True(QelInventoryWindow.IsOpen && IsNarrow(visit));

        QelHudSystem.Instance.SetSuppressor("stall", false);
        QelInventoryWindow.StallBeside(false);
        Assert.Equal(wasOpen, QelInventoryWindow.IsOpen);
        // Reopens the window in the closed case, so that its width can be read. The narrow form
        // must not outlast the stall.
        QelInventoryWindow.Open();
        await visit.Game.Frames(2);
        Assert.False(IsNarrow(visit));
    });

    [Fact]
    public void A_layout_that_lacks_an_element_says_so_and_works_on() => Visit.ToTheWorld(async visit =>
    {
        // The message about iv_mode is announced first and the label is cut before the bags open,
        // so the complaint is expected by the time the window meets the gap.
        visit.Game.Expect("iv_mode");
        Visit.CutFromTheBags("""<Label name="iv_mode" class="iv__mode" pointer="ignore"/>""");
        await visit.Arrange("give Reedcutter");
        await visit.OpenBags();
        await visit.DoubleClick(visit.Cell("Reedcutter"));
        // The double click has put Reedcutter on, so the grid is empty. The window still does its
        // work without the label.
        Assert.Empty(visit.NamesInTheGrid);
    });

    [Fact]
    public void The_choice_between_pet_and_artifact_reaches_the_world_and_the_realm() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("kit pet");
        await visit.PutOn("Kala Ratri");
        await visit.OpenBags();
        await visit.ClickInBags("iv_tab_3");
        await visit.Game.Seconds(0.5);
        var display = visit.Player.SceneObject!.Get<PetArtifactDisplayManager>()!;
        // Artifact, channel 1, comes before pet, channel 0, so the second press has to undo the
        // first and can't pass on a starting value.
        foreach (var (button, channel) in ((string, int)[])[("iv_pa_art", 1), ("iv_pa_pet", 0)])
        {
            await visit.ClickInBags(button);
            Assert.Equal((channel, channel), ((int)display.CurrentChannel, visit.Guest.Properties.Find<int>("petArtifactChannel")));
            Assert.True(visit.Bags.Need(button).Classes.Has("pa--on"));
        }
    });

    [Theory]
    [InlineData(500, 1000, 1, 1)]
    [InlineData(900, 1000, 1, 0)]
    [InlineData(100, 1000, 0, 0)]
    [InlineData(0, 0, 1, -1)]
    public void The_smart_food_is_the_least_that_heals_all(int hp, int maxHp, int largeOnes, int tier)
    {
        // The foods have just a name and a count, so their percentages must come from the name,
        // past the stray plus in the second. At 500 of 1000, 20% gives 700 and 60% fills the bar,
        // so tier 1. At 900 the 20% is enough, so tier 0. At 100 with no large food left, tier 0
        // is taken though it doesn't fill. With a maximum of 0 the answer is -1.
        InvItem[] foods = [new() { name = "Rice +20%", count = 2 }, new() { name = "Feast + more +60%", count = largeOnes }];
        Assert.Equal(tier, PetFoods.SmartTier(new() { hp = hp, maxHp = maxHp, foodSlots = foods }));
    }

    [Fact]
    public void The_pet_is_fed_and_revived_and_its_skill_goes_on_the_hud() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("kit pet");
        await visit.OpenBags();
        await visit.DoubleClick(visit.Cell("Kala Ratri"));
        await visit.ClickInBags("iv_tab_3");
        await visit.Arrange("pet hungry");
        // The hunger is set on the realm, so the test waits until the window shows it before it
        // feeds.
        await visit.Game.Until(() => visit.BagsText("iv_pet_state") == "HUNGRY");
        await visit.Game.Seconds(0.5);
        // This picks the food and iv_feed gives it. Temple Feast is gone from the grid afterwards,
        // which shows which food was eaten.
        await visit.ClickInBags("iv_food_3");
        await visit.ClickInBags("iv_feed");
        Assert.Equal("ALIVE", visit.BagsText("iv_pet_state"));
        Assert.DoesNotContain("Temple Feast", visit.NamesInTheGrid);

        await visit.ClickInBags("iv_node_2");
        // The skill of this node can't be put on the HUD yet, so its slot is disabled. Escape then
        // closes the popup before the next node is clicked.
        Assert.False(visit.Bags.Need("iv_skslot_0").Enabled);
        await visit.Game.Press(Key.Escape);
        await visit.ClickInBags("iv_node_1");
        await visit.ClickInBags("iv_skslot_2");
        Assert.Equal("On your HUD's pet slot III. Tap another slot to move it.", visit.BagsText("iv_skpop_state"));
        await visit.ClickInBags("iv_skpop_x");
        // Slots count from 0, so slot 2 is the III in the text above. It now holds skill 1, and -1
        // means that no pick is waiting for a slot.
        Assert.Equal((1, -1), (QelPetSkillSlots.SkillIn(2), QelPetSkillSlots.Pending));

        await visit.Arrange("pet fallen");
        Assert.False(visit.Bags.Need("iv_feed").Enabled);
        await visit.ClickInBags("iv_revive");
        Assert.NotEqual("FALLEN", visit.BagsText("iv_pet_state"));
    });
}
