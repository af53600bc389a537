/*
 * Checks the small HUD buttons and the states behind them: PK mode and karma, the emote button,
 * satchel, menu, mail, the player's own bars and the weapon switch. Each test but the first runs a
 * whole client through Visit.ToTheWorld, acts by click, touch or command, and then reads the
 * window, HUD or realm state. Where the realm has to reply, Visit.Answered stands between the act
 * and the check, so that a late answer cannot slip past the assertion.
 */
using Qel;
using Selvane;

namespace Tests.Hud;

public class ToolTests
{
    /// <summary>
    /// A negative count gives no text and zero still reads as one minute. At 75 the minutes are
    /// told, but longer times are rounded to whole hours: 149 is 2 H 29 M and goes down to 2 H, 150
    /// is 2 H 30 M and goes up to 3 H.
    /// </summary>
    [Theory]
    [InlineData(-1, "")]
    [InlineData(0, "1 M")]
    [InlineData(60, "1 H")]
    [InlineData(75, "1 H 15 M")]
    [InlineData(149, "2 H")]
    [InlineData(150, "3 H")]
    public void The_time_until_karma_clears_is_told_shortly(int minutes, string text) => Assert.Equal(text, QelPk.ClearText(minutes));

    [Fact]
    public void PK_mode_needs_a_held_yes_ends_at_once_and_is_refused_to_the_locked() => Visit.ToTheWorld(async visit =>
    {
        var button = visit.Hud.Need("hud_pk");
        await visit.Game.Until(() => visit.Hud.IsShown);
        Assert.False(button.Displayed);
        // The button stays hidden until the level and karma commands have made the guest fit for
        // PK mode.
        await visit.Try("level 20");
        await visit.Try("karma 0");
        await visit.Game.Until(() => button.IsShown);
        await visit.Game.Click(button);
        await visit.Game.Seconds(0.5);
        // Yes has to be held, so the press lasts 0.2 seconds longer than HoldSeconds. Turning the
        // mode off further down takes a single click and no confirmation.
        await visit.Tap(visit.Above("ov_cnf_yes"), seconds: QelPk.HoldSeconds + 0.2);
        await visit.Game.Until(() => QelPk.On && button.Classes.Has("hud__btn--pkon"));
        await visit.Game.Seconds(0.5);
        await visit.Game.Click(button);
        await visit.Game.Until(() => !QelPk.On);

        await visit.Try("karma 1800");
        visit.Listen(EVENTS.ERROR_MESSAGE);
        await visit.Game.Click(button);
        // The text ties karma to time: 1,800 karma reads as 36 H, which is 50 karma an hour.
        await visit.Game.Until(() => visit.HudText("hud_karma_text") == "KARMA <color=#D4574B>1,800</color>  ·  LOCKED  ·  CLEARS IN 36 H");
        await visit.Answered();
        Assert.Equal([["Your Karma is too high to fight"]], visit.Told(EVENTS.ERROR_MESSAGE));
    });

    [Fact]
    public void The_tap_after_an_emote_was_chosen_from_the_ring_opens_the_list() => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(path: 1);
        var button = visit.Hud.Need("hud_emote");
        // A press of 0.3 seconds is already too long for a tap, so it must not open the list.
        await visit.Tap(button, seconds: 0.3);
        Assert.False(QelEmoteWindow.IsOpen);

        await visit.Touch(InputKind.PointerDown, Visit.On(button));
        await visit.Game.Seconds(0.3);
        // The finger slides far off the button before it is lifted, which ends the long press with
        // a choice. The short tap that follows must count as a new one and not be swallowed as the
        // end of that gesture.
        await visit.Touch(InputKind.PointerMove, Visit.On(button, up: -500));
        await visit.Touch(InputKind.PointerUp, Visit.On(button, up: -500));
        await visit.Tap(button);
        Assert.True(QelEmoteWindow.IsOpen);
    }, new() { Touch = true });

    [Fact]
    public void The_buttons_open_the_satchel_and_the_menu() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => visit.Hud.IsShown);
        await visit.Game.Click(visit.Hud.Need("hud_inventory"));
        Assert.True(QelInventoryWindow.IsOpen);
        await visit.Game.Press(Key.Escape);
        await visit.Game.Seconds(0.5);
        await visit.Game.Click(visit.Hud.Need("hud_menu"));
        Assert.True(QelMainMenu.IsOpen);
    });

    [Fact]
    public void A_double_click_on_a_button_leaves_open_what_it_has_opened() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => visit.Hud.IsShown);
        // The state is read through a delegate because it has to be asked after the clicks, not
        // when the array is built.
        foreach (var (button, isOpen) in ((string, Func<bool>)[])
            [("hud_emote", static () => QelEmoteWindow.IsOpen), ("hud_inventory", static () => QelInventoryWindow.IsOpen)])
        {
            // The place is taken once, so the second click lands on the same spot even if the
            // opened window now covers the button. The button's name is the message of the
            // assertion and tells which case failed.
            var place = Visitor.PlaceOf(visit.Hud.Need(button));
            await visit.ClickAt(place);
            await visit.ClickAt(place);
            await visit.Game.Seconds(0.5);
            Assert.True(isOpen(), button);
        }
    });

    [Fact]
    public void A_letter_marks_the_mail_button_also_in_the_next_scene() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => visit.Hud.IsShown);
        Assert.False(visit.Hud.Need("hud_mail_dot").Displayed);
        visit.GetALetter();
        await visit.Game.Until(() => visit.Hud.Need("hud_mail_dot").Displayed);
        await visit.GoTo("Qel_Vedid");
        // The HUD is looked up anew because the scene has changed. While the instance or its root
        // is null the comparison with true gives false, and the wait goes on.
        await visit.Game.Until(() => QelHudSystem.Instance?.Root?.Need("hud_mail_dot").IsShown == true);
    });

    [Fact]
    public void A_refusal_of_PK_mode_is_told_and_ends_the_waiting() => Visit.ToTheWorld(async visit =>
    {
        // With karma at 0 the guest's low level is the reason left for the refusal.
        await visit.Try("karma 0");
        visit.Listen(EVENTS.ERROR_MESSAGE);
        QelPk.SetMode(true);
        // Asked with no await after SetMode, so the answer cannot have come yet and the request
        // must still be pending.
        Assert.True(QelPk.Pending(out _));
        await visit.Answered();
        Assert.False(QelPk.Pending(out _) || QelPk.On);
        Assert.Equal([["Players under level 20 can't fight other players"]], visit.Told(EVENTS.ERROR_MESSAGE));
    });

    [Fact]
    public void A_finger_that_trembles_on_the_emote_button_chooses_nothing() => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(path: 1);
        var button = visit.Hud.Need("hud_emote");
        await visit.Touch(InputKind.PointerDown, Visit.On(button));
        await visit.Game.Seconds(0.3);
        // Six units aside is a tremble and not a choice. The realm is given time to answer before
        // sitState is read, so an emote sent by mistake would show.
        await visit.Touch(InputKind.PointerMove, Visit.On(button, right: 6));
        await visit.Touch(InputKind.PointerUp, Visit.On(button, right: 6));
        await visit.Answered();
        Assert.Equal(0, visit.Guest.Properties.Find<int>("sitState"));
    }, new() { Touch = true });

    [Fact]
    public void A_click_on_the_own_bars_chooses_the_player() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => visit.Hud.IsShown);
        await visit.Game.Click(visit.Hud.Need("hud_mp_clip"));
        Assert.Equal(visit.Player.Oid, ClientAPI.GetTargetOid());
    });

    [Fact]
    public void Weapons_are_not_asked_for_again_while_the_answer_is_on_its_way() => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(path: 1);
        var asked = 0;
        visit.Guest.Asks += what => asked += what == "inventory.SWITCH_WEAPON" ? 1 : 0;
        // Both calls run without an await between them, so the second finds the first request
        // still unanswered and must not send another. The counter is attached before them, or it
        // would miss the first.
        QelWeaponSwitch.Next();
        QelWeaponSwitch.Next();
        await visit.Answered();
        Assert.Equal(1, asked);
    });
}
