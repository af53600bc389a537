/*
 * Shows the skill bar, its pickers and the tools around it, as laid out for a desk and for
 * fingers. Most stations begin with Equipped, which gives a level, a path with its skills, and
 * stocked consumables; FightUntilSpent then brings the slots into differing states for either
 * form. Touch stations use taps, holds and flicks where the others use clicks and keys. Many steps
 * wait for the slot or the realm to confirm a change, since acting earlier would meet the old bar.
 */
using Qel;
using Selvane;
using static Qel.QelConsumableSlots;

/// <summary>The skill bar in both its forms, and the buttons around it.</summary>
static class SkillBarStations
{
    /// <summary>
    /// Paths for Equipped to take up. The path decides which skills lie ready: the stations look
    /// for Whirl under Gate and for Rain of Sparks under Lamp.
    /// </summary>
    const int Gate = 1, Lamp = 8;

    [Station]
    static async Task The_desk_bar_is_filled_from_its_picker(Tour tour)
    {
        var visit = await Equipped(tour, Gate);
        await tour.Save("desk-bar");
        await tour.Click(visit.SlotOf("Whirl"), button: 1);
        await tour.Save("desk-slot-menu");
        await tour.Click(visit.Hud.Need("clear"));
        // A negative action means that the skill lies in no slot. Whirl must be gone before the
        // picker can prove that it puts it back.
        await tour.Until(() => visit.ActionOf("Whirl") < 0);
        await tour.Click(visit.Hud.Need("slot_13"), button: 1);
        await tour.Save("desk-skill-picker");
        await tour.Click(visit.Hud.Need("pick_8003"));
        // The number in a button's name is not that of the action: a skill picked from slot_13 is
        // expected at action 16.
        await tour.Until(() => visit.ActionOf("Whirl") == 16);

        await tour.Click(visit.Hud.Need("slot_hp"), button: 1);
        await tour.Save("consumable-picker");
        await tour.Press(Key.Escape);
        Visit.SlotPetSkills();
        QelPetSkillSlots.SetPending(2);
        // Tab turns the pages of the bar. This press leads to the pet's page and the later one to
        // the quick page.
        await tour.Press(Key.Tab);
        await tour.Click(visit.Hud.Need("hud_chat"));
        await tour.Seconds(0.5);
        await tour.Save("desk-pet-page-and-chat");
        await tour.Press(Key.Escape);
        await tour.Press(Key.Tab);
        await tour.Press(Key.Q);
        // The weapon set changes some time after the key, so the mark on the second set is
        // awaited, not just a pause.
        await tour.Until(() => visit.Hud.Need("wset_1").Classes.Has("wset__pip--on"));
        await tour.Seconds(0.4);
        await tour.Save("desk-quick-page-and-second-weapons");
    }

    [Station]
    static async Task Slots_tell_how_their_skills_stand(Tour tour)
    {
        var visit = await Equipped(tour, Gate);
        // Targeting and pressing are passed in as functions, so the desk form with E and clicks
        // and the touch form with taps share one fight.
        await FightUntilSpent(tour, visit, () => tour.Press(Key.E), skill => tour.Click(visit.SlotOf(skill)));
        await tour.Save("desk-states");
    }

    [Station(Touch = true)]
    static async Task Slots_lie_in_arcs_for_fingers(Tour tour)
    {
        var visit = await Equipped(tour, Gate);
        await tour.Save("touch-bar");
        await FightUntilSpent(tour, visit, () => visit.Tap(visit.Hud.Need("btn_target")), skill => visit.Tap(visit.SlotOf(skill)));
        await tour.Save("touch-states");

        // A tap held for 0.6 seconds opens the picker, as the other button does at the desk.
        await visit.Tap(visit.Hud.Need("slot_tp"), seconds: 0.6);
        await tour.Save("touch-picker");
        // The close button is looked up inside the panel, so another element of that name
        // elsewhere cannot be hit.
        await visit.Tap(visit.Hud.Need("qel_qs_panel").Need("close"));
        await visit.Lay("Slash", 4);
        await visit.Flick(visit.Hud.Need("slot_1"));
        await visit.Flick(visit.Hud.Need("slot_tp"));
        Visit.SlotPetSkills();
        QelPetSkillSlots.SetPending(2);
        await visit.Tap(visit.Hud.Need("btn_auto"));
        await tour.Seconds(0.6);
        await tour.Save("touch-second-set-pet-page-auto");
    }

    [Station(Touch = true)]
    static async Task Every_slot_is_taken_and_an_area_is_held(Tour tour)
    {
        var visit = await Equipped(tour, Lamp);
        var known = Abilities.Instance!.PlayerAbilities;
        // Fills actions 9 to 23 by going round the known skills. With 10 known, action 9 takes the
        // last and action 10 the first again. At least one skill must be known, or the remainder
        // fails.
        for (var action = 9; action < 24; action++) Actions.Instance!.SetAction(0, action, known[action % known.Count], false, 0, 0);
        await visit.Answered();
        // The finger goes down and is not lifted, so the area is still being placed when the
        // picture is taken.
        await visit.Touch(InputKind.PointerDown, Visit.On(visit.SlotOf("Rain of Sparks")));
        await tour.Seconds(0.7);
        await tour.Save("touch-full-and-placing");
    }

    [Station]
    static async Task Letters_and_events_mark_the_tools(Tour tour)
    {
        var visit = await Equipped(tour, Lamp);
        Realm.Properties events = new() { ["num"] = 7 };
        // The keys count from 0 and the ids from 1: id0 is 1 and belongs to Night 1, id6 is 7. The
        // "num" above has to match the number of rounds.
        for (var i = 0; i < 7; i++)
        {
            events[$"id{i}"] = i + 1;
            events[$"name{i}"] = $"Night {i + 1}";
            events[$"desc{i}"] = "Lamps on the lake.";
        }
        await visit.Hear("GlobalEventList", events);
        await visit.Try("admin 5");
        visit.GetALetter();
        Doors.Add(new SceneObject("Gift").Add<WaitingGift>());
        // Relies on the orbs that Equipped has stocked.
        ItemOf(Kind.Orb)!.Activate();
        await visit.TargetBoss();
        await tour.Seconds(1);
        await tour.Save("tools");
        await tour.Click(visit.Hud.Need("gev_strip"));
        await tour.Seconds(0.4);
        await tour.Save("tools-events");
        // A second click folds the list of events away again before the emote ring is opened.
        await tour.Click(visit.Hud.Need("gev_strip"));
        await tour.PointAt(visit.Hud.Need("hud_name"));
        // The press is held: the ring is opened by it, and the pointer then moves without a
        // release.
        await visit.Touch(InputKind.PointerDown, Visit.On(visit.Hud.Need("hud_emote")));
        await tour.Seconds(0.4);
        await visit.Touch(InputKind.PointerMove, Visit.On(visit.Hud.Need("hud_emote"), up: -500));
        await tour.Save("tools-emote-ring");
    }

    [Station]
    static async Task Killing_players_is_asked_for_and_marked(Tour tour)
    {
        var visit = await Equipped(tour, Gate);
        await visit.Try("karma 750");
        await tour.Until(() => visit.Hud.Need("hud_pk").IsShown);
        await tour.Click(visit.Hud.Need("hud_pk"));
        await tour.Seconds(0.5);
        await tour.Save("pk-question");
        // Escape leaves the question unanswered. The mode is then set directly, and On is awaited
        // because the change need not take hold at once.
        await tour.Press(Key.Escape);
        QelPk.SetMode(true);
        await tour.Until(() => QelPk.On);
        await tour.Seconds(0.6);
        await tour.Save("pk-on");
        await visit.Try("purple 100");
        await tour.Seconds(0.2);
        await tour.Save("pk-purple");
        await visit.Try("karma 1800");
        await tour.Seconds(0.6);
        await tour.Save("pk-locked");
    }

    [Station]
    static async Task A_pets_skill_is_slotted_and_used(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("kit pet");
        await visit.PutOn("Kala Ratri");
        await tour.Until(() => QelPetSkillSlots.HasPet);
        await visit.OpenBags();
        // The order counts: first the tab, then the skill, then the slot that is to receive it.
        foreach (var button in (string[])["iv_tab_3", "iv_node_0", "iv_skslot_1"]) await visit.ClickInBags(button);
        await tour.Until(() => QelPetSkillSlots.SkillIn(1) == 0);
        while (QelInventoryWindow.IsOpen) await tour.Press(Key.Escape);
        await tour.Seconds(0.5);
        // The HUD's buttons count from one here, so slot_pet_2 is the slot that SkillIn knows as
        // 1.
        await tour.Click(visit.Hud.Need("slot_pet_2"));
        await visit.Answered();
        await tour.Seconds(0.5);
        await tour.Save("desk-pet-skill");
    }

    sealed class WaitingGift : Component, IEventGiftDoor
    {
        /// <summary>
        /// A constant count, so the gift is still waiting whenever the HUD asks.
        /// </summary>
        public int Waiting => 1;
    }

    /// <summary>
    /// Brings the player to the common starting point of the bar's stations. Each kind of
    /// consumable slot gets an item and a count, which later steps use, such as the orb that is
    /// activated or the Tp slot whose automatic use is stopped.
    /// </summary>
    static async Task<Visit> Equipped(Tour tour, int path)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("level 24");
        await visit.TakeUp(path);
        await visit.Stock(Kind.Hp, "Small Amrita", 43);
        await visit.Stock(Kind.Tp, "Small Panaka", 26);
        await visit.Stock(Kind.Orb, "Orb of Mending", 90);
        await visit.Stock(Kind.Free1, "Temple Lion's Bell", 1);
        await visit.Stock(Kind.Free2, "Dru", 9);
        // The card of the new level has to pass.
        await tour.Seconds(6);
        return visit;
    }

    /// <summary>Leaves one skill cooling, one too dear, one out of range, and the first fresh from a critical hit.</summary>
    static async Task FightUntilSpent(Tour tour, Visit visit, Func<Task> target, Func<string, Task> press)
    {
        // The dummy stands 14 ahead, far enough that a skill of short reach cannot get to it.
        var dummy = await visit.Summon("Practice dummy", new(1.5f, 0, 14));
        await target();
        await press("Whirl");
        await tour.Seconds(2);
        // Automatic use has to stop before mana is lowered, or the slot could refill it and no
        // skill would stay too dear.
        SetAuto(Kind.Tp, false);
        await visit.SetOwn(("mana", 7));
        // The critical hit comes last, since its mark has to be fresh when the caller takes its
        // picture a quarter of a second later.
        await visit.HitCritically(dummy, "Slash");
        await tour.Seconds(0.25);
    }
}
