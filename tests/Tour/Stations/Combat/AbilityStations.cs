/*
 * Casts skills from the bar and pictures the stages a player sees: aiming, charging, landing,
 * refusal and follow-up. A station enters the world, takes a path, usually summons a dummy and
 * targets it by Oid, then presses a slot. Most waits poll client state such as health, effects or
 * the names on the bar, so they follow the game's own pace. An area skill adds a step, in which
 * the pointer places it before a button confirms or cancels.
 */
using Qel;
using Selvane;

/// <summary>What the masters of the paths can do to a practice dummy.</summary>
static class AbilityStations
{
    const int Gate = 1, Reed = 3, Lamp = 8;

    [Station]
    static async Task Abilities_are_cast_at_a_dummy_and_placed_on_the_ground(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Settle();
        await visit.Master(Lamp);
        var dummy = await visit.Summon("Practice dummy", new(1.5f, 0, 6));
        ClientAPI.SetTarget(dummy.Oid);
        visit.UseSlot("Fire Bolt");
        await tour.Seconds(1);
        await tour.Save("ability-cast");
        // The effects are read from the current target, so the dummy must stay targeted until this
        // wait and the picture are done.
        await tour.Until(() => Abilities.Instance!.GetTargetEffects().Count > 0);
        await tour.Seconds(0.2);
        await tour.Save("ability-lands");

        // The target is dropped so that the next skill is aimed with the pointer and not at the
        // dummy.
        ClientAPI.SetTarget(-1);
        await tour.Seconds(1);
        visit.UseSlot("Rain of Sparks");
        await tour.Point(InputKind.PointerMove, Visit.OnScreen(dummy.Position + new Vector3(-1.5f, 0, 0)));
        await tour.Seconds(0.3);
        await tour.Save("ability-area");
        await tour.Press(Key.Mouse0);
        await tour.Until(() => QelSafeClient.Player!.CheckBooleanProperty("casting"), what: "the click has cast");
    }

    [Station]
    static async Task A_skill_is_refused_walked_to_and_followed_up(Tour tour)
    {
        var visit = await Enter(tour, Gate);
        await tour.Click(visit.SlotOf("Slash"));
        await tour.Seconds(0.5);
        await tour.Save("skill-without-a-target");
        ClientAPI.SetTarget((await visit.Summon("Practice dummy", new(1.5f, 0, 10))).Oid);
        await tour.Seconds(1);
        await tour.Click(visit.SlotOf("Slash"));
        // The dummy stands 10 units off, so Slash has to walk there before it can strike. Backhand
        // on the bar is the sign that it has landed.
        await tour.Until(() => visit.NamesOnTheBar.Contains("Backhand"));
        await tour.Seconds(0.5);
        await tour.Save("follow-up-on-offer");
        await tour.Until(() => visit.NamesOnTheBar.Contains("Slash"));
    }

    [Station]
    static async Task A_shot_is_charged_an_area_lies_too_far_and_the_player_dodges(Tour tour)
    {
        var visit = await Enter(tour, Reed);
        var dummy = await visit.Summon("Practice dummy", new(1.5f, 0, 10));
        ClientAPI.SetTarget(dummy.Oid);
        await tour.Click(visit.SlotOf("Long Draw"));
        await tour.Seconds(1);
        await tour.Save("shot-charging");
        // Any loss of health counts as the hit, which works because the dummy starts at full
        // health.
        await tour.Until(() => QelSafeClient.Stat(dummy, "health") < QelSafeClient.Stat(dummy, "health-max"));

        ClientAPI.ClearTarget();
        await tour.Seconds(1);
        await tour.Click(visit.SlotOf("Rain of Sparks"));
        await tour.Point(InputKind.PointerMove, Visit.OnScreen(visit.Player.Position + new Vector3(0, 0, 21.5f)));
        // The point lies 21.5 units from the player, beyond the skill's reach, and nagative
        // turning active is the sign of that. A skill that reached further would leave this wait
        // unmet.
        await tour.Until(() => Abilities.Instance!.aoeObject?.Get<AoeAbilityObject>() is { nagative.Active: true });
        await tour.Save("area-out-of-range");
        await tour.Press(Key.Mouse1);
        await tour.Until(() => !Abilities.Instance!.isAbilityAoe);
        await tour.Seconds(1);
        await tour.Click(visit.SlotOf("Rain of Sparks"));
        // Placing must have begun again before Escape is pressed. Otherwise the last wait would
        // pass without Escape having cancelled anything.
        await tour.Until(() => Abilities.Instance!.isAbilityAoe);
        await tour.Press(Key.Escape);
        await tour.Until(() => !Abilities.Instance!.isAbilityAoe);

        await tour.Seconds(1);
        // Taken before the click, since the dodge is measured as distance from here. At 1.5 units
        // the player is pictured while still on the move.
        var start = visit.Player.Position;
        await tour.Click(visit.SlotOf("Side Step"));
        await tour.Until(() => Vector3.Distance(start, visit.Player.Position) > 1.5f);
        await tour.Save("dodge");
    }

    static async Task<Visit> Enter(Tour tour, int path)
    {
        var visit = await tour.EnterWorld();
        await visit.Settle();
        await visit.TakeUp(path);
        return visit;
    }
}
