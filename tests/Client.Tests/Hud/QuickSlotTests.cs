/*
 * Checks the consumable slots: which items fit, how a slot is filled, used and cleared, and when
 * automatic use takes an item. AtTheBar puts a character of path 1 into the world, by mouse or by
 * touch, and the static import supplies the slot functions such as Get, Set, SetAuto and Fits. A
 * slot holds an item id, or -1 when empty, and Left turns that id into the number still in the
 * inventory. A loss that should happen is awaited with Until; a count that should stay is read
 * only after time has passed and Answered has returned.
 */
using Qel;
using Selvane;
using static Qel.QelConsumableSlots;

namespace Tests.Hud;

public class QuickSlotTests
{
    static void AtTheBar(Func<Visit, Task> body, bool touch = false) => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(path: 1);
        await body(visit);
    }, new() { Touch = touch });

    /// <summary>
    /// Counts what the inventory holds of the slotted item, including any the character had before.
    /// Several tests therefore compare with an earlier reading and not with a fixed number.
    /// </summary>
    static int Left(Visit visit, Kind kind) => visit.Inventory.GetCountOfItem(Get(kind));

    /// <summary>
    /// The cases fix the matching rules: upper and lower case are equal, a trailing "x20" does no
    /// harm, and "Seito" fits both Hp and Tp. Containing the word is not enough, since "Drum", "Dru
    /// Bundle" and "Pet Orb of Fire" are refused.
    /// </summary>
    [Theory]
    [InlineData(Kind.Hp, "Dahara Amrita x20", true)]
    [InlineData(Kind.Hp, "Seito", true)]
    [InlineData(Kind.Tp, "seito", true)]
    [InlineData(Kind.Tp, "Small Amrita", false)]
    [InlineData(Kind.Dru, "Greater Dru", true)]
    [InlineData(Kind.Dru, "Dru Bundle", false)]
    [InlineData(Kind.Dru, "Drum", false)]
    [InlineData(Kind.Orb, "golden orb", true)]
    [InlineData(Kind.Orb, "Pet Orb of Fire", false)]
    [InlineData(Kind.Free1, "Orb of Fire", false)]
    public void A_name_tells_which_slot_an_item_fits(Kind kind, string name, bool fits) => Assert.Equal(fits, Fits(kind, name));

    [Fact]
    public void A_tap_picks_for_an_empty_slot_and_drinks_from_a_filled_one() => AtTheBar(async visit =>
    {
        await visit.Receive("Small Amrita", 3);
        var slot = visit.Hud.Need("slot_hp");
        await visit.Tap(slot);
        // Single also asserts that the picker offers one entry for the three potions, not three.
        await visit.Tap(Assert.Single(visit.Hud.FindAllByClass("qs__item")));
        Assert.False(QelConsumablePicker.IsOpen);

        var had = Left(visit, Kind.Hp);
        await visit.Tap(slot);
        await visit.Game.Until(() => slot.Need<Label>("cons_n").Text == $"{had - 1}");
        // The longer press opens the picker on a filled slot, where a short tap would drink.
        await visit.Tap(slot, seconds: 0.5);
        await visit.Tap(visit.Hud.Need("clear"));
        await visit.Answered();
        // Asks for id 1301, the item slotted here, directly. Left can't be used any more because
        // Get already returns -1. The count proves that neither the long press nor clearing drank
        // a potion.
        Assert.Equal((-1, had - 1), (Get(Kind.Hp), visit.Inventory.GetCountOfItem(1301)));
    }, touch: true);

    [Fact]
    public void An_item_that_went_while_the_picker_was_open_is_slotted_as_used_up() => AtTheBar(async visit =>
    {
        var orb = await visit.Receive("Lamp Orb");
        var slot = visit.Hud.Need("slot_orb");
        await visit.Tap(slot);
        // The orb has to be used up after the picker has listed it; that is how the entry picked
        // below comes to stand for an item that is gone.
        orb.Activate();
        await visit.Game.Until(() => visit.Inventory.GetCountOfItem(orb.templateId) == 0);
        await visit.Tap(Assert.Single(visit.Hud.FindAllByClass("qs__item")));
        Assert.Equal(("0", 0.45f), (slot.Need<Label>("cons_n").Text, slot.Style.Opacity));
        // A tap on a used-up slot opens the picker again, which now has nothing to offer.
        await visit.Tap(slot);
        Assert.True(visit.Hud.Need("nothing").IsShown);
    }, touch: true);

    [Fact]
    public void A_click_switches_automatic_use_which_drinks_one_potion_for_each_cooldown() => AtTheBar(async visit =>
    {
        await visit.Stock(Kind.Hp, "Small Amrita", 3);
        var had = Left(visit, Kind.Hp);
        // Automatic use is on from the start, as the last test of this class shows for a new
        // character, so this first click turns it off. Health of 10 in 100,000 would otherwise
        // call for a potion at once.
        await visit.Game.Click(visit.Hud.Need("slot_hp"));
        await visit.SetOwn(("health-max", 100_000), ("health", 10));
        await visit.Game.Seconds(1.5);
        await visit.Answered();
        Assert.Equal(had, Left(visit, Kind.Hp));

        await visit.Game.Click(visit.Hud.Need("slot_hp"));
        await visit.Game.Until(() => Left(visit, Kind.Hp) < had);
        // Listening starts after the first potion. Within the next three seconds no second one may
        // go and no error may arrive, so automatic use must not keep trying during the cooldown.
        visit.Listen(EVENTS.ERROR_MESSAGE);
        await visit.Game.Seconds(3);
        await visit.Answered();
        Assert.Equal(had - 1, Left(visit, Kind.Hp));
        Assert.Empty(visit.Told(EVENTS.ERROR_MESSAGE));
    });

    [Fact]
    public void A_Dru_is_taken_only_on_the_move_and_not_while_one_lasts() => AtTheBar(async visit =>
    {
        await visit.Stock(Kind.Dru, "Dru", 3);
        await visit.Game.Seconds(3.5);
        SetAuto(Kind.Dru, true);
        // A second of standing still with automatic use on must cost nothing; only the walk below
        // may take the first Dru.
        await visit.Game.Seconds(1);
        await visit.Answered();
        Assert.Equal(3, Left(visit, Kind.Dru));

        await visit.Game.Hold(Key.W, 1);
        await visit.Game.Until(() => Left(visit, Kind.Dru) == 2);
        // Ten seconds later the character walks again, which would take another Dru if the one
        // still lasting were not noticed.
        await visit.Game.Seconds(10);
        await visit.Game.Hold(Key.S, 1);
        await visit.Answered();
        Assert.Equal(2, Left(visit, Kind.Dru));
    });

    [Fact]
    public void A_Dru_whose_effect_never_shows_is_trusted_to_last() => AtTheBar(async visit =>
    {
        await visit.Stock(Kind.Dru, "Small Panaka", 3);
        var had = Left(visit, Kind.Dru);
        SetAuto(Kind.Dru, true);
        await Stroll();
        await visit.Game.Until(() => Left(visit, Kind.Dru) == had - 1);
        // The wait is long and is followed by another walk, so the condition for taking one is met
        // again. The count must stay, though no visible effect tells that the first still lasts.
        await visit.Game.Seconds(30);
        await Stroll();
        Assert.Equal(had - 1, Left(visit, Kind.Dru));

        async Task Stroll()
        {
            await visit.Game.Hold(Key.W, 1);
            await visit.Answered();
        }
    });

    [Fact]
    public void Only_the_page_in_front_takes_the_pointer() => AtTheBar(async visit =>
    {
        await visit.Stock(Kind.Free1, "Temple Lion's Bell", 1);
        await visit.Game.Press(Key.Tab);
        // Two presses of Tab bring up the page on which slot_free_1 can be clicked.
        await visit.Game.Press(Key.Tab);
        Assert.Equal("QUICK", visit.HudText("desk_auto_word"));
        // Button 1 opens the picker on slot_hp at the end of this test, but must not do so here.
        // The plain click after it uses the slot and calls the lion.
        await visit.Game.Click(visit.Hud.Need("slot_free_1"), button: 1);
        Assert.False(QelConsumablePicker.IsOpen);
        await visit.Game.Click(visit.Hud.Need("slot_free_1"));
        await visit.Game.Until(() => visit.Guest.Properties.Find<string>("mount") == Visit.Lion);

        // The flick turns the page. The title then proves that slot_hp received the click and not
        // the slot of the page now behind.
        await visit.Flick(visit.Hud.Need("slot_free_1"));
        await visit.Game.Click(visit.Hud.Need("slot_hp"), button: 1);
        Assert.Equal("HP SLOT", visit.Hud.Need("qel_qs_panel").Need<Label>("title").Text);
    });

    [Fact]
    public void A_double_click_calls_a_mount_and_does_not_send_it_away_again() => AtTheBar(async visit =>
    {
        await visit.Stock(Kind.Free1, "Temple Lion's Bell", 1);
        await visit.Game.Press(Key.Tab);
        await visit.Game.Press(Key.Tab);
        await ClickTwice("slot_free_1");
        Assert.Equal(Visit.Lion, visit.Guest.Properties.Find<string>("mount"));
        await ClickTwice("btn_auto");
        Assert.True(AutoPlayHandler.AnyActive);

        // Rests the pointer on the button first, then sends two presses 0.2 seconds apart at the
        // same place. Were both counted, the second would dismiss the mount or switch autoplay off
        // again.
        async Task ClickTwice(string button)
        {
            var at = Visitor.PlaceOf(visit.Hud.Need(button));
            await visit.Game.Point(InputKind.PointerMove, at);
            await visit.Game.Seconds(0.5);
            for (var i = 0; i < 2; i++)
            {
                await visit.Game.Point(InputKind.PointerDown, at);
                await visit.Game.Point(InputKind.PointerUp, at);
                await visit.Game.Seconds(0.2);
            }
            await visit.Answered();
        }
    });

    [Fact]
    public void The_next_character_has_slots_of_its_own() => AtTheBar(async visit =>
    {
        // Both values differ from what a fresh character has, so anything carried over to Bea
        // would show in the assertion.
        Set(Kind.Hp, 1301);
        SetAuto(Kind.Hp, false);
        await visit.ChangeCharacter("Bea");
        Assert.Equal((-1, true), (Get(Kind.Hp), GetAuto(Kind.Hp)));
    });
}
