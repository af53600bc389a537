/*
 * Plays touch gestures on the bag grid and checks which of them count as a tap, a hold, a double
 * tap or a drag. WithSword prepares the bags with the Reedcutter, and Finger sends one pointer
 * event at a time, so the time between events is entirely up to the test. Tests read the cell's
 * centre once at the start and keep using that point, even if the grid is rebuilt or scrolls
 * beneath it.
 */
using Qel;
using Selvane;

namespace Tests.Bags;

public class GestureTests
{
    static void WithSword(Func<Visit, Task> body) => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("give Reedcutter", "give Reed Pouch 3");
        for (var i = 0; i < 3; i++)
        {
            // Each pouch is looked up anew after the server has answered, because using one
            // changes what is carried.
            visit.Carried("Reed Pouch").Activate();
            await visit.Answered();
        }
        await visit.OpenBags();
        await body(visit);
    }, new() { Touch = true });

    /// <summary>A finger so many layout units above the middle of the sword's first place.</summary>
    static Task Finger(Visit visit, InputKind what, Vector2 cell, float above = 0)
    {
        // Layout coordinates grow downwards, so the distance is subtracted; a negative one goes
        // below the cell. The event itself needs screen coordinates.
        var at = visit.Bags.Panel!.ToScreen(cell - new Vector2(0, above));
        return visit.Touch(what, (1, at.X, at.Y));
    }

    static async Task Tap(Visit visit, Vector2 cell)
    {
        await Finger(visit, InputKind.PointerDown, cell);
        await Finger(visit, InputKind.PointerUp, cell);
    }

    static Vector2 Sword(Visit visit) => visit.Cell("Reedcutter").PanelArea.Centre;
    static bool IsArmed(Visit visit) => visit.Inventory.equippedItems.Values.Any(item => item.name == "Reedcutter");

    /// <summary>
    /// The limit lies between 8 and 12 layout units: the shorter way still counts as a tap and
    /// shows the card.
    /// </summary>
    [Theory]
    [InlineData(8, true)]
    [InlineData(12, false)]
    public void A_finger_that_travels_is_no_tap(float travel, bool showsCard) => WithSword(async visit =>
    {
        var cell = Sword(visit);
        await Finger(visit, InputKind.PointerDown, cell);
        await Finger(visit, InputKind.PointerMove, cell, -travel);
        await Finger(visit, InputKind.PointerUp, cell, -travel);
        Assert.Equal(showsCard, QelTooltip.Visible);
    });

    [Fact]
    public void A_hold_shows_the_card_and_its_release_is_no_first_tap() => WithSword(async visit =>
    {
        var cell = Sword(visit);
        await Finger(visit, InputKind.PointerDown, cell);
        await visit.Game.Seconds(0.5);
        Assert.Equal(["EQUIP", "LINK", "DROP"], Visit.Verbs);
        await Finger(visit, InputKind.PointerUp, cell);
        // Had the release counted as a tap, this one would be the second of a quick pair and would
        // equip the sword.
        await Tap(visit, cell);
        await visit.Answered();
        Assert.False(IsArmed(visit));
    });

    /// <summary>
    /// Without a pause the pair equips the sword and leaves no card open. After 0.4 seconds they
    /// are two single taps, which only show the card. The update in between must not make the grid
    /// forget the first tap.
    /// </summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(0.4, false)]
    public void Two_quick_taps_use_the_item_though_the_bags_are_told_anew_between_them(double pause, bool uses) => WithSword(async visit =>
    {
        var cell = Sword(visit);
        await Tap(visit, cell);
        SelvaneEventSystem.DispatchEvent(EVENTS.INVENTORY_UPDATE, "");
        await visit.Game.Seconds(pause);
        await Tap(visit, cell);
        await visit.Answered();
        Assert.Equal((uses, !uses), (IsArmed(visit), QelTooltip.Visible));
    });

    [Fact]
    public void A_press_whose_item_is_replaced_meanwhile_does_nothing() => WithSword(async visit =>
    {
        var cell = Sword(visit);
        await Finger(visit, InputKind.PointerDown, cell);
        // The new item takes the very place that the finger is on, so the release must be matched
        // by item and not by position, or the stranger's card would open.
        visit.Inventory.bags[0].items[0] = new() { itemId = new(77), name = "Stranger" };
        SelvaneEventSystem.DispatchEvent(EVENTS.INVENTORY_UPDATE, "");
        await visit.Game.Frames(3);
        await Finger(visit, InputKind.PointerUp, cell);
        Assert.Equal(["Stranger"], visit.NamesInTheGrid);
        Assert.False(QelTooltip.Visible);
    });

    [Fact]
    public void Dragging_scrolls_the_grid_and_selects_nothing() => WithSword(async visit =>
    {
        var cell = Sword(visit);
        await Finger(visit, InputKind.PointerDown, cell);
        foreach (var above in (float[])[30, 60, 80]) await Finger(visit, InputKind.PointerMove, cell, above);
        // Half a second is enough for a hold, as tested above, but a finger that has begun to drag
        // must no longer trigger one.
        await visit.Game.Seconds(0.5);
        await Finger(visit, InputKind.PointerUp, cell, 80);
        Assert.True(visit.Bags.Need<ScrollView>("iv_gridwrap").Offset.Y > 20);
        Assert.Null(visit.Bags.FindByClass("cell--sel"));
    });
}
