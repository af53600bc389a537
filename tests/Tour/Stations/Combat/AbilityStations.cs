using Qel;
using Selvane;

/// <summary>What a master of the lamp can do to a practice dummy.</summary>
static class AbilityStations
{
    const int Lamp = 8;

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
        await tour.Until(() => Abilities.Instance!.GetTargetEffects().Count > 0);
        await tour.Seconds(0.2);
        await tour.Save("ability-lands");

        ClientAPI.SetTarget(-1);
        await tour.Seconds(1);
        visit.UseSlot("Rain of Sparks");
        await tour.Seconds(0.3);
        await tour.Save("ability-area");
        await tour.Press(Key.Mouse0);
        await tour.Until(() => QelSafeClient.Player!.CheckBooleanProperty("casting"), what: "the click has cast");
    }
}
