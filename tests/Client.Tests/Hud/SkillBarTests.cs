/*
 * Checks the skill bar of the usual HUD and the fight buttons around it, from the key, click or
 * touch to the cast, the cooldown and the marks on the slots. Tests that enter the world do so
 * through Visit.ToTheWorld, with byTouch where fingers are needed. Most then take up a path, which
 * brings its skills, and lay a skill on a numbered action before they press anything. Action
 * numbers and slot names differ: action 16 is slot_13 on F3, action 13 is slot_10, and action 4 is
 * slot_0 in its second set. Results are read from the HUD elements, the client's own state, or the
 * visit's record of what was struck and told.
 */
using Qel;
using Selvane;

namespace Tests.Hud;

public class SkillBarTests
{
    /// <summary>
    /// Path numbers for TakeUp. Skill names go with the path: Whirl, Side Step, Slash and
    /// Gatebreaker are used with Gate, Rain of Sparks with Lamp.
    /// </summary>
    const int Gate = 1, Lamp = 8;

    static readonly Arrival byTouch = new() { Touch = true };

    /// <summary>
    /// True only for an active cooldown whose length is above 1. With none active the pattern meets
    /// null and gives false. The skill must lie on the bar, since its action is looked up there.
    /// </summary>
    static bool IsCooling(Visit visit, string skill) =>
        visit.Bar[visit.ActionOf(skill)].actionObject!.GetLongestActiveCooldown() is { length: > 1 };

    /// <summary>
    /// Asks for full opacity, so a part that is still fading in or out counts as not lit.
    /// </summary>
    static bool IsLit(Element slot, string part) => slot.Need(part).Style.Opacity == 1;

    [Fact]
    public void A_key_casts_its_slot_in_the_frame_in_which_it_goes_down() => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(Gate);
        await visit.Lay("Whirl", 16);
        var heard = new ManualResetEventSlim();
        visit.Guest.Asks += what =>
        {
            if (what == "/ability") heard.Set();
        };
        // Feeds the bare key event, so that the test itself decides how far the frames run before
        // the request must have gone out.
        Input.Feed(new(InputKind.KeyDown) { Key = Key.F3 });
        await visit.Game.Frames();
        // No further frame can pass while this waits.
        Assert.True(heard.Wait(TimeSpan.FromSeconds(30), TestContext.Current.CancellationToken));
        // The clock has not moved on since the key was handled, so equality means that the cast
        // was made in that same frame.
        Assert.Equal(Clock.Time, Selvane.Abilities.PlayerLastAbilityCastTime);
        await visit.Game.Until(() => visit.SkillBar.SecondsLeft(visit.Hud.Need("slot_13")) > 5);
        // Numbers outside the bar, on either side, are answered with false and don't throw.
        Assert.False(QelHudW7SkillsModule.DesktopKey(20) || QelHudW7SkillsModule.DesktopKey(-1));
    });

    [Fact]
    public void The_pause_after_a_skill_shows_on_every_slot_and_a_press_within_it_says_so() => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(Gate);
        await visit.Lay("Whirl", 16);
        await visit.Lay("Side Step", 17);
        await visit.Game.Press(Key.F3);
        // Slot_14 was not used, yet it must be shaded by more than half. The short limit keeps the
        // next press inside the pause.
        await visit.Game.Until(() => visit.SkillBar.Remaining01(visit.Hud.Need("slot_14")) > 0.5f, seconds: 0.3f);
        await visit.Game.Press(Key.F4);
        Assert.Equal("One skill after the other", visit.Notice("ov_err_t_0"));
        await visit.Game.Seconds(0.9);
        Assert.Equal(0, visit.SkillBar.Remaining01(visit.Hud.Need("slot_14")));
    });

    [Fact]
    public void No_key_casts_behind_a_window_that_fills_the_screen() => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(Gate);
        // With no window open, F10 brings up the picker, as the next test shows. That it stays
        // closed here means the key never reached the bar.
        Door<IAtlasDoor>.Window!.Open();
        await visit.Game.Press(Key.F10);
        Assert.False(QelDesktopMode.PickerOpen);
    });

    [Fact]
    public void A_second_press_of_a_slot_counts_only_after_a_quarter_of_a_second() => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(Gate);
        // F10 belongs to an empty slot, and pressing an empty slot opens the picker. That makes
        // each counted press visible without a cast.
        await visit.Game.Press(Key.F10);
        Assert.True(QelDesktopMode.PickerOpen);
        await visit.Game.Press(Key.Escape);
        // Escape has closed the picker, but this press comes too soon after the first and is
        // dropped. After a further 0.25 seconds the same key works again.
        await visit.Game.Press(Key.F10);
        Assert.False(QelDesktopMode.PickerOpen);
        await visit.Game.Seconds(0.25);
        await visit.Game.Press(Key.F10);
        Assert.True(QelDesktopMode.PickerOpen);
    });

    [Fact]
    public void The_picker_moves_a_skill_and_the_menu_clears_it_unless_the_bar_is_locked() => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(Gate);
        var slot = visit.Hud.Need("slot_10");
        var before = visit.ActionOf("Whirl");
        await visit.Game.Click(slot, button: 1);
        Assert.Equal("CHOOSE A SKILL FOR 0", visit.Hud.Need("qel_desk_picker").Need<Label>("title").Text);
        // The picker marks the skills that already lie on the bar, one mark for each name.
        Assert.Equal(visit.NamesOnTheBar.Length, visit.Hud.FindAllByClass("dpk__b--on").Count);
        await visit.Game.Click(visit.Hud.Need("pick_8003"));
        // Picking moves the skill: it arrives at action 13, which is slot_10, and its former place
        // becomes empty. Entry 8003 is Whirl.
        await visit.Game.Until(() => visit.ActionOf("Whirl") == 13 && visit.Bar[before].actionObject is null);

        await visit.Game.Click(slot, button: 1);
        // A click elsewhere on the HUD closes the picker. It has to be closed before the lock is
        // tried, or the next assertion would see the old one.
        await visit.Game.Click(visit.Hud.Need("btn_target"));
        Assert.False(QelDesktopMode.PickerOpen);
        QelDesktopMode.BarLocked = true;
        await visit.Game.Click(slot, button: 1);
        Assert.False(QelDesktopMode.PickerOpen);

        // The lock must come off first, because the menu with "clear" opens only on an unlocked
        // bar.
        QelDesktopMode.BarLocked = false;
        await visit.Game.Click(slot, button: 1);
        await visit.Game.Click(visit.Hud.Need("clear"));
        await visit.Game.Until(() => !slot.Classes.Has("slot--filled"));
    });

    /// <summary>
    /// The result is an index into abilities, counted from zero: owning 1 and 2 gives 1, owning 1,
    /// 2 and 3 gives 2. Owning none gives 0, not -1, so it can't be read as "rank owned".
    /// </summary>
    [Theory]
    [InlineData(new[] { 1, 2 }, 1)]
    [InlineData(new[] { 1, 2, 3 }, 2)]
    [InlineData(new int[0], 0)]
    public void Of_a_skills_ranks_the_highest_owned_is_the_current(int[] owned, int rank) =>
        Assert.Equal(rank, new Skill { abilities = [1, 2, 3, 4], abilityLevelReqs = [1, 5, 9, 9] }.CurrentRankIndex(owned.Contains));

    [Theory]
    [InlineData(3)]
    [InlineData(300)]
    public void A_bar_of_any_length_with_unknown_abilities_breaks_nothing(int length) => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(Gate);
        Realm.Properties bars = new() { ["currentBar"] = 0, ["numBars"] = 1, ["barActionCount0"] = length };
        // Only the first action names a known ability; the rest carry an id that nothing knows.
        // Lengths 3 and 300 lie below and above the number of slots, and in both cases one slot
        // ends up filled.
        for (var slot = 0; slot < length; slot++) bars[$"bar0action{slot}"] = slot == 0 ? "a8003" : "a999999";
        await visit.Hear("actions", bars);
        await visit.Game.Press(Key.F10);
        await visit.Game.Until(() => visit.Hud.Need("bar_row").FindAllByClass("slot--filled").Count == 1);
        Assert.False(visit.Hud.Need("slot_5").Classes.Has("slot--filled"));
    });

    [Fact]
    public void A_flick_changes_the_set_and_casts_nothing_and_a_tap_then_casts_from_the_other_set() => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(Gate);
        // Action 4 is the place of slot_0 in the second set, so Whirl is out of sight until the
        // flick.
        await visit.Lay("Whirl", 4);
        var slot = visit.Hud.Need("slot_0");
        await visit.Flick(slot);
        Assert.True(visit.SkillBar.SetB);
        // Still zero, as no skill has been cast since the visit began. The flick was thus not
        // taken for a tap.
        Assert.Equal(0, Selvane.Abilities.PlayerLastAbilityCastTime);
        Assert.Single(visit.Hud.Need("bar_row").FindAllByClass("slot--filled"));
        await visit.Tap(slot);
        await visit.Game.Until(() => IsCooling(visit, "Whirl"));
    }, byTouch);

    [Theory]
    [InlineData(0, true)]
    [InlineData(0, false)]
    [InlineData(12, true)]
    [InlineData(12, false)]
    public void A_held_area_is_cast_only_when_the_finger_lifts_on_its_slot(int action, bool liftsInside) => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(Lamp);
        await visit.Lay("Rain of Sparks", action);
        var slot = visit.SlotOf("Rain of Sparks");
        await visit.Touch(InputKind.PointerDown, Visit.On(slot));
        // The aim mark lights only once the finger has been held for a while; waiting for it makes
        // sure that the area has begun.
        await visit.Game.Until(() => IsLit(slot, "qr_aim"));
        Assert.True(Selvane.Abilities.Instance!.AoeInProgress);

        // 20 units up still ends on the slot, while 300 ends far outside it.
        var end = Visit.On(slot, up: liftsInside ? 20 : 300);
        await visit.Touch(InputKind.PointerMove, end);
        await visit.Touch(InputKind.PointerUp, end);
        await visit.Answered();
        // Either way the aiming is over. SetB must be false too, because the upward movement of a
        // holding finger must not pass for a flick.
        Assert.Equal((false, false), (Selvane.Abilities.Instance.AoeInProgress, visit.SkillBar.SetB));
        Assert.Equal(liftsInside, visit.Player.CheckBooleanProperty("casting"));
    }, byTouch);

    [Theory]
    [InlineData(Lamp, "Rain of Sparks")]
    [InlineData(Gate, "Whirl")]
    public void Who_holds_an_area_that_still_rests_is_told_so(int path, string skill) => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(path);
        await visit.Lay(skill, 12);
        var slot = visit.SlotOf(skill);
        // Starts a shared cooldown of 9000, long enough to outlast the hold of half a second
        // below.
        await visit.Hear("cooldown", new() { ["CdType"] = "GLOBAL", ["CdLength"] = 9000L, ["CdStart"] = 9000L });
        await visit.Touch(InputKind.PointerDown, Visit.On(slot));
        await visit.Game.Seconds(0.5);
        // Holding starts no aim while the skill rests. The notice comes after the finger lifts.
        Assert.False(IsLit(slot, "qr_aim"));
        await visit.Touch(InputKind.PointerUp, Visit.On(slot));
        await visit.Game.Frames(2);
        Assert.Equal("One skill after the other", visit.Notice("ov_err_t_0"));
    }, byTouch);

    [Fact]
    public void While_one_finger_holds_an_area_another_turns_the_view_to_aim_and_casts_nothing_by_that() => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(Lamp);
        await visit.Lay("Rain of Sparks", 12);
        await visit.Touch(InputKind.PointerDown, Visit.On(visit.SlotOf("Rain of Sparks")));
        await visit.Game.Until(() => Selvane.Abilities.Instance!.AoeInProgress);
        // The second finger touches, drags 60 units and lifts. After each step the area must still
        // be waiting, so neither the drag nor the lift may cast or cancel it.
        foreach (var (what, x) in new[] { (InputKind.PointerDown, 500), (InputKind.PointerMove, 560), (InputKind.PointerUp, 560) })
        {
            await visit.Touch(what, (2, x, 450));
            Assert.True(Selvane.Abilities.Instance!.AoeInProgress);
        }
    }, byTouch);

    [Fact]
    public void An_area_that_a_key_began_follows_the_pointer() => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(Lamp);
        await visit.Lay("Rain of Sparks", 0);
        var place = visit.Player.Position + new Vector3(2, 0, 6);
        // The pointer is put in place before the key, so the area must appear within one unit of
        // it at once, without a further movement.
        await visit.Game.Point(InputKind.PointerMove, Visit.OnScreen(place));
        await visit.Game.Press(Key.Alpha1);
        Assert.InRange(Vector3.Distance(place, Selvane.Abilities.Instance!.aoeObject!.Position), 0, 1);

        var stood = visit.Player.Position;
        await visit.ClickAt(Visit.OnScreen(place));
        await visit.Game.Until(() => IsCooling(visit, "Rain of Sparks"));
        // The click that places the area must not also count as a click on the ground. The player
        // may not have moved by more than 0.1.
        Assert.InRange(Vector3.Distance(stood, visit.Player.Position), 0, 0.1f);
    });

    [Fact]
    public void A_finger_reaches_the_prompt_behind_empty_slots_and_the_skill_in_a_full_one() => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(Gate);
        await visit.Lay("Whirl", 16);
        var (empty, full) = (visit.Hud.Need("slot_14"), visit.Hud.Need("slot_13"));
        // A slot ignores the pointer until its skill has arrived, so the pick waits for that
        // change.
        await visit.Game.Until(() => !full.IgnoresPointer);
        // Pick returning null for the empty slot means that no HUD element takes the touch, and
        // what lies behind can have it.
        Assert.Equal((null, full), (Router.Pick(Visitor.PlaceOf(empty)), Router.Pick(Visitor.PlaceOf(full))));
    }, byTouch);

    [Fact]
    public void One_finger_walks_while_another_casts() => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(Gate);
        // Finger 2 holds the stick and stays down throughout. Move.Y above zero at the end shows
        // that the tap on the slot did not release it.
        await visit.Touch(InputKind.PointerDown, visit.OnStick(2, 0, 0));
        await visit.Touch(InputKind.PointerMove, visit.OnStick(2, 0, 1));
        await visit.Tap(visit.SlotOf("Side Step"));
        await visit.Game.Until(() => IsCooling(visit, "Side Step"));
        Assert.True(QelHudSystem.Instance!.Get<QelHudW7Driver>()!.Move.Y > 0);
    }, byTouch);

    [Fact]
    public void A_press_whose_pointer_is_taken_away_leaves_nothing_half_done() => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(Gate);
        var slot = visit.Hud.Need("slot_hp");
        await visit.Touch(InputKind.PointerDown, Visit.On(slot));
        await visit.Touch(InputKind.PointerMove, Visit.On(slot, up: 10));
        // Takes the pointer from the group in the middle of a press, with no PointerUp. The 0.6
        // seconds that follow are longer than the press that opens the picker elsewhere, so a
        // timer left running would show.
        visit.Hud.Need("consumable_group").ReleaseCapture(1);
        await visit.Game.Seconds(0.6);
        Assert.False(QelConsumablePicker.IsOpen);
        // The pressed look must be undone as well: no scale left on the slot, and the page back at
        // full opacity.
        Assert.Null(slot.Style.Scale);
        Assert.Equal(1, visit.Hud.Need("cpage_1").Style.Opacity);
    }, byTouch);

    [Fact]
    public void Slots_show_what_is_too_far_too_dear_and_just_critical() => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(Gate);
        var (slash, breaker) = (visit.SlotOf("Slash"), visit.SlotOf("Gatebreaker"));
        await visit.Game.Until(() => IsLit(slash, "qr_ready"));
        // At 14 units the dummy is out of reach for Slash once E has made it the target, and the
        // far mark takes the place of the ready mark.
        var dummy = await visit.Summon("Practice dummy", new(0, 0, 14));
        await visit.Game.Press(Key.E);
        await visit.Game.Until(() => IsLit(slash, "qr_far") && !IsLit(slash, "qr_ready"));
        await visit.SetOwn(("mana", 6));
        // Mana of 6 pays for Slash but not for Gatebreaker. On the latter the cost mark displaces
        // the far mark, so one slot doesn't show both.
        await visit.Game.Until(() => IsLit(breaker, "qr_chip") && !IsLit(breaker, "qr_far") && !IsLit(slash, "qr_chip"));
        await visit.HitCritically(dummy, "Slash");
        await visit.Game.Until(() => IsLit(slash, "qr_crit") && !IsLit(breaker, "qr_crit"));
        // The critical mark is brief: it belongs to the skill that hit and must be gone again
        // within a second.
        await visit.Game.Until(() => !IsLit(slash, "qr_crit"), seconds: 1);
    });

    [Fact]
    public void The_target_key_goes_outwards_through_the_foes_and_round_again() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        // Two foes count, at 12 and 5 units, and are met in the wrong order on purpose of the
        // sorting. The others must be skipped: one with reaction 1, one without health, and one at
        // 41 units. The first two stand nearest, so going by distance alone would choose them.
        var far = await visit.MeetFoe(new(0, 0, 12));
        var near = await visit.MeetFoe(new(0, 0, 5));
        await visit.MeetFoe(new(0, 0, 3), ("reaction", 1));
        await visit.MeetFoe(new(0, 0, 4), ("health", 0));
        await visit.MeetFoe(new(0, 0, 41));
        foreach (var expected in new[] { near, far, near })
        {
            await visit.Game.Press(Key.E);
            Assert.Equal(expected.Oid, ClientAPI.GetTargetOid());
        }
    });

    [Fact]
    public void The_attack_button_finds_a_foe_and_strikes_it() => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(Gate);
        var corpse = await visit.MeetFoe(new(2, 0, 9), ("deadstate", true), ("health", 0));
        ClientAPI.SetTarget(corpse.Oid);
        await visit.Game.Click(visit.Hud.Need("btn_attack"));
        // A dead target is no reason to run: the button must not start a chase although the corpse
        // is selected.
        Assert.False(visit.Controller.Get<AutoChaseHandler>()!.isChasing);

        var dummy = await visit.Summon("Practice dummy", new(0, 0, 6));
        // Nothing sets the dummy as target, so the button has to leave the corpse and find the foe
        // itself.
        await visit.Game.Click(visit.Hud.Need("btn_attack"));
        await visit.Game.Until(() => visit.Struck == dummy.Oid);
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_thumb_that_rests_on_a_button_of_the_fight_has_pressed_it(bool older) => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(Gate);
        if (older) await visit.Game.Press(Key.F7);
        await visit.Game.Seconds(0.5);
        var dummy = await visit.Summon("Practice dummy", new(0, 0, 3));
        // 0.8 seconds is far longer than a quick tap. These buttons have no second meaning for a
        // long press, so it must count as a press in both HUDs.
        await visit.Tap(Button("btn_attack", "OfficialWindow/Quillmere Action Bar/Attack"), seconds: 0.8);
        await visit.Game.Until(() => visit.Struck == dummy.Oid, seconds: 5);
        await visit.Tap(Button("btn_auto", "OfficialWindow/bar_left/btn_auto"), seconds: 0.8);
        await visit.Game.Until(static () => AutoPlayHandler.AnyActive, seconds: 2);

        // The same button goes by its name in the usual HUD and by its ViewKey path in the older
        // one.
        Element Button(string name, string path) =>
            older ? visit.Hud.Descendants.First(element => element.ViewKey == path) : visit.Hud.Need(name);
    }, byTouch);

    [Fact]
    public void A_thumb_that_rests_on_the_buttons_beside_them_has_pressed_them_too() => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(Gate);
        await visit.Game.Seconds(0.5);
        var dummy = await visit.Summon("Practice dummy", new(0, 0, 6));
        await visit.Tap(visit.Hud.Need("btn_target"), seconds: 0.8);
        // With one foe around, the target key's button must have chosen it, even though the press
        // was long.
        Assert.Equal(dummy.Oid, visit.World.TargetId);
        await visit.Tap(visit.Hud.Need("hud_run"), seconds: 0.8);
        Assert.True(visit.Controller.autoRun);
    }, byTouch);

    [Fact]
    public void Who_opens_with_a_skill_goes_on_with_the_weapon_until_the_first_step() => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(Gate);
        await visit.Lay("Gatebreaker", 16);
        var warden = await visit.Summon("Stonewarden", new(0, 0, 2));
        ClientAPI.SetTarget(warden.Oid);
        await visit.Game.Press(Key.F3);
        await visit.Game.Until(() => visit.Struck == warden.Oid);
        // Only the key going down is fed, so the player keeps stepping until the weapon has
        // stopped. The matching KeyUp below keeps the key from staying held.
        Input.Feed(new(InputKind.KeyDown) { Key = Key.A });
        await visit.Game.Until(() => visit.Struck == 0);
        Input.Feed(new(InputKind.KeyUp) { Key = Key.A });
    });

    [Fact]
    public void A_bar_that_is_bound_again_doubles_nothing() => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(Gate);
        var elements = visit.Hud.Need("qel_bar").Descendants.Count();
        var controller = QelHudSystem.Instance!.Get<QelHudController>()!;
        // Switching the controller off and on binds the bar a second time to the same elements.
        controller.Enabled = false;
        controller.Enabled = true;
        await visit.Game.Frames(2);
        Assert.Equal(elements, visit.Hud.Need("qel_bar").Descendants.Count());
        // Autoplay is a toggle, so it also reveals doubled handlers: with two of them, one click
        // would switch it on and straight off again.
        await visit.Game.Click(visit.Hud.Need("btn_auto"));
        Assert.True(AutoPlayHandler.AnyActive && visit.SkillBar.Autoplay);
    });

    [Theory]
    [InlineData(700, 58)]
    [InlineData(500, 48)]
    public void A_bar_in_a_window_shrinks_its_slots_to_fit(float width, float edge) => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(Gate);
        var host = new Element { Name = "dc_barhost", Style = { Width = width, Height = 300 } };
        host.Add(Layout.Need("hud/bar").CreateOne());
        visit.Hud.Add(host);
        using var wiring = new Wiring();
        // KeepBar ties the bar to the host's width through this wiring, which is disposed when the
        // test ends. The frames let the layout settle before the slot width is read: 58 for a host
        // of 700, 48 for one of 500.
        DeskBar.KeepBar(host, wiring);
        await visit.Game.Frames(2);
        Assert.Equal(edge, host.Need("slot_13").Style.Width?.Value);
        Assert.False(host.Need("bar_center").Displayed);
    });

    [Fact]
    public void The_pet_page_shows_its_skills_and_hands_a_click_on() => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(Gate);
        Visit.SlotPetSkills();
        QelHudW7Skillbar.ShowPetPage();
        // The index counts from zero while the names count from one: 1 means slot_pet_2 with the
        // tag II. The click below hands on the same 1.
        QelPetSkillSlots.SetPending(1);
        var slot = visit.Hud.Need("slot_pet_2");
        await visit.Game.Until(() => slot.Need("pet_ring").Style.Opacity > 0);
        Assert.Equal("II", slot.Need<Label>("pet_tag").Text);

        List<int> used = [];
        QelPetSkillSlots.UseRequested += used.Add;
        await visit.Game.Click(slot);
        Assert.Equal([1], used);
    });

    [Fact]
    public void The_run_button_runs_again_at_once_after_the_run_ended_by_itself() => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(Gate);
        await visit.Game.Click(visit.Hud.Need("hud_run"));
        Assert.True(visit.Controller.autoRun);
        // Ends the run without the button. If the button kept its own idea of running, the next
        // click would switch off instead of on.
        visit.Controller.AutoRunOFF();
        await visit.Game.Click(visit.Hud.Need("hud_run"));
        Assert.True(visit.Controller.autoRun);
    });

    [Fact]
    public void Weapons_change_by_key_and_by_pip_and_the_way_back_is_told() => Visit.ToTheWorld(async visit =>
    {
        await visit.TakeUp(Gate);
        visit.Listen(EVENTS.ERROR_MESSAGE);
        // Not behind a window that fills the screen.
        foreach (var key in (Key[])[Key.G, Key.Q, Key.G])
        {
            await visit.Game.Press(key);
            await visit.Game.Seconds(1);
        }
        Assert.Empty(visit.Told(EVENTS.ERROR_MESSAGE));
        await visit.Game.Press(Key.Q);
        await visit.Game.Until(() => visit.HudText("wset_name") == "SET II");
        await visit.Answered();
        // Exactly one message with one text, so the single change that took place is told once.
        Assert.Equal([["You've switched weapons. Press Q again to switch back."]], visit.Told(EVENTS.ERROR_MESSAGE));

        await visit.Game.Click(visit.Hud.Need("wset_0"));
        await visit.Game.Until(() => visit.Hud.Need("wset_0").Classes.Has("wset__pip--on"));
    });
}
