/*
 * Checks the character window, the reading of gear that other players show, and the window that
 * displays somebody else. Frame picks the equipment frame inside the character panel, and Worn,
 * Place and SetButton find things in it by slot or set name. The drag test compares three views of
 * one change: the worn item, the bag slot and the weapon on the avatar's model.
 */
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

public class CharacterTests
{
    /// <summary>That of the character window: the bags have one of their own.</summary>
    static CanvasCharacterEquipFrame Frame => Find<CanvasCharacterPanel>().GetInChildren<CanvasCharacterEquipFrame>()!;

    /// <summary>
    /// Gives null for an empty slot, which the tests compare directly.
    /// </summary>
    static string? Worn(string slot) => Frame.GetItemInSlot(slot)?.name;
    /// <summary>
    /// Slots are found by their name; a name that does not exist gives null and fails at the first
    /// use.
    /// </summary>
    static CanvasCharacterEquipSlot Place(string slot) => Frame.slots.Find(place => place.slotName == slot)!;
    static CanvasButton SetButton(string set) => Frame.setsSlots.Find(choice => choice.set == set)!.button;

    [Fact]
    public void Weapons_are_put_on_and_taken_off_by_dragging_and_the_model_follows() => OnTheCanvas(async visit =>
    {
        // The two weapons land in bag slots 0 and 1, from where they are dragged later.
        await visit.Arrange("level 60", "give Nightwarden", "give Ford Spear");
        await visit.Game.Press(Key.C);
        await visit.Game.Press(Key.I);
        await visit.Painted();
        var bags = Find<CanvasInventory>();
        // Asks the avatar's model rather than the slot, so a model that did not follow the change
        // would be noticed.
        string? InHand() => SelvaneSettings.Instance!.characterAvatar!.Get<SelvaneMobAppearance>()!.GetWeaponName();

        await visit.Game.Drag(bags.Slots[0], Place("Main Hand"));
        await visit.Painted();
        var sword = InHand();
        Assert.Equal(("Nightwarden", null, true), (Worn("Main Hand"), Worn("Off Hand"), sword is not null));

        // What takes both hands is seen in both.
        await visit.Game.Drag(bags.Slots[1], Place("Main Hand"));
        await visit.Painted();
        Assert.Equal(("Ford Spear", "Ford Spear"), (Worn("Main Hand"), Worn("Off Hand")));
        Assert.NotEqual(sword, InHand());

        // Each set has a main hand of its own: Set 2 is empty, and back in Set 1 the spear is
        // still there to be dragged off.
        await visit.Game.Click(SetButton("Set 2"));
        await visit.Painted();
        Assert.Equal((null, "Set 2"), (Worn("Main Hand"), visit.Inventory.setSelected));
        await visit.Game.Click(SetButton("Set 1"));
        await visit.Painted();
        await visit.Game.Drag(Place("Main Hand"), bags.Slots[5]);
        await visit.Painted();
        // The last null means that the emptied slot has kept no icon.
        Assert.Equal((null, "Ford Spear", null), (Worn("Main Hand"), bags.Slots[5].CurrentItem?.name, Place("Main Hand").CanvasActivatable));
    });

    /// <summary>
    /// {0} becomes the item's number. In the second case E9 gives level 9, Bstrength|12 a stat of
    /// 12, Tdmg-base|40 an enchantment of 40 and the S part one gem. In the third, E without a
    /// number leaves 0, incomplete or unknown parts are passed over, and the final Bstrength|3
    /// still counts.
    /// </summary>
    [Theory]
    [InlineData("{0}", 0, 0, 0, 0)]
    [InlineData("{0};E9;Bstrength|12;Tdmg-base|40;SGem|0|1002", 9, 12, 40, 1)]
    [InlineData("{0};E;Bstrength;B|;Sx|y|z;Q5;;Bstrength|3", 0, 3, 0, 0)]
    public void What_somebody_shows_of_a_piece_is_read_as_far_as_it_makes_sense(string value, int level, int stat, int damage, int gems) =>
        OnTheCanvas(visit =>
        {
            var id = Visit.Piece("Nightwarden").templateId;
            var item = ShownItem.Read(value.Replace("{0}", $"{id}"))!;
            Assert.Equal((id, level, stat, damage, gems), (item.templateId, item.enchantLeval, item.stats.GetValueOrDefault("strength"),
                item.enchantStats.GetValueOrDefault("dmg-base"), item.socketSlots.Count));
            // Without a number in front there is no item to speak of, and the whole text yields
            // null.
            Assert.Null(ShownItem.Read("sword;E9"));
            return Task.CompletedTask;
        });

    [Fact]
    public void Somebody_else_is_shown_with_name_stats_and_gear() => OnTheCanvas(async visit =>
    {
        var ana = await visit.BringArmed("Ana", new(2, 0, 0), "Nightwarden", enchanted: 9);
        var panel = CanvasOtherCharacterPanel.Instance!;
        panel.UpdateCharacterData(ana.Oid);
        await visit.Game.Frames(2);
        // Names and texts of the stats are parallel lists, so the position of "level" in one finds
        // its value in the other; the slots below work the same way.
        Assert.Equal(("ANA", true, "Ridez 21"), (panel.targetName!.Text, panel.IsOpen, panel.StatsText[panel.StatsName.IndexOf("level")].Text));
        Assert.True(panel.slots[panel.slotName.IndexOf("Main Hand")].itemIcon!.Enabled);
        Assert.NotNull(SelvaneSettings.Instance!.otherCharacterAvatar!.Get<SelvaneMobAppearance>()!.GetWeaponName());
        panel.Hide();
        // The panel has a camera of its own for the avatar, which must not go on running once the
        // panel is hidden.
        Assert.False(SelvaneSettings.Instance.otherCharacterPanelCamera!.Enabled);
    });
}
