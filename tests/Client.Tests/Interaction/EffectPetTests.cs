/*
 * Drives the effect pet controller inside a running visit and judges it by which pets still stand
 * in the scene and by the orders it sends. Pets come about in two ways: List tells the client a
 * petListUpdate message, and Loose gives the "loose" command and waits for the body. The tests
 * work on the controller's shared instance, so the delays they set there hold for the lists they
 * send afterwards.
 */
using Selvane;

namespace Tests.Interaction;

public class EffectPetTests
{
    static EffectPetController Pets => EffectPetController.Instance!;

    static bool Shows(SelvaneObjectNode pet) => pet.SceneObject is { Destroyed: false, Active: true };

    static Task List(Visit visit, int profile, params long[] pets)
    {
        // The keys are built by position. List(visit, 1, 7, 9) sends p0 = 1, p0num = 2, p0m0 = 7
        // and p0m1 = 9, while a call without pets sends p0num = 0, which is how a test empties a
        // profile.
        Realm.Properties list = new() { ["num"] = 1, ["p0"] = profile, ["p0num"] = pets.Length };
        foreach (var (place, pet) in pets.Index()) list[$"p0m{place}"] = pet;
        return visit.BeTold("petListUpdate", list);
    }

    static async Task<SelvaneObjectNode> Loose(Visit visit)
    {
        // Has to be read before the command, since the pet is found as the one oid that is new
        // afterwards. Single fails if the command brought none or several.
        var before = Pets.GetActiveEffectPetOids();
        await visit.Try("loose");
        var oid = Pets.GetActiveEffectPetOids().Except(before).Single();
        await visit.Game.Until(() => ClientAPI.GetObjectNode(oid) is { CreatedGo: true });
        return ClientAPI.GetObjectNode(oid)!;
    }

    [Fact]
    public void A_loosed_beast_strikes_the_target_and_goes_after_its_death_or_with_the_next() => Visit.ToTheWorld(async visit =>
    {
        var foe = await visit.Summon("Stonewarden", new(0, 0, 9));
        ClientAPI.SetTarget(foe.Oid);
        var first = await Loose(visit);
        await visit.Game.Until(() => Qel.QelSafeClient.Stat(foe, "health") < Qel.QelSafeClient.Stat(foe, "health-max"));
        var second = await Loose(visit);
        Assert.Equal((false, true), (Shows(first), Shows(second)));

        await visit.Game.Seconds(1.5);
        await visit.Slay(foe);
        await visit.Game.Until(() => !Shows(second));
        await visit.Game.Until(() => Pets.GetActiveEffectPetOids().Count == 0 && ClientAPI.GetObjectNode(second.Oid) is null);
    });

    [Fact]
    public void Every_pet_of_a_target_goes_and_one_that_was_dropped_while_awaited_never_attacks() => Visit.ToTheWorld(async visit =>
    {
        var orders = visit.Overhear(request => request.Contains("/petCommand", StringComparison.Ordinal));
        var foe = await visit.MeetFoe(new(0, 0, 5));
        var one = await visit.MeetFoe(new(2, 0, 2));
        var two = await visit.MeetFoe(new(-2, 0, 2));
        Pets.enableDebugLogs = true;
        Pets.maxNodeWaitTime = 20;
        ClientAPI.SetTarget(foe.Oid);
        // The delay of 8 leaves room for the empty list to arrive while the attack is pending. The
        // 9 seconds waited below outlast it, so a late order would have been overheard.
        Pets.attackCommandDelay = 8;
        await List(visit, 1, one.Oid);
        await List(visit, 1);
        ClientAPI.ClearTarget();
        await visit.Game.Seconds(9);
        Assert.True(orders.IsEmpty && ClientAPI.GetTargetOid() != foe.Oid && Shows(one));

        ClientAPI.SetTarget(foe.Oid);
        Pets.attackCommandDelay = 0.5f;
        await List(visit, 1, one.Oid, two.Oid);
        await visit.Game.Until(() => orders.Count == 2);
        // A deadstate that is set but false must not send the pets away, so they are checked after
        // two seconds before the real death follows.
        await visit.Change(foe, ("deadstate", false));
        await visit.Game.Seconds(2);
        Assert.True(Shows(one) && Shows(two));
        await visit.Change(foe, ("deadstate", true));
        await visit.Game.Until(() => !Shows(one) && !Shows(two));
    });

    [Fact]
    public void Of_too_many_regular_pets_the_old_go_first_and_a_broken_list_changes_nothing() => Visit.ToTheWorld(async visit =>
    {
        SelvaneObjectNode[] pets = [await visit.MeetFoe(new(0, 0, 5)), await visit.MeetFoe(new(2, 0, 2)), await visit.MeetFoe(new(-2, 0, 2))];
        await List(visit, 2, pets[2].Oid);
        await List(visit, 2, [.. pets.Select(pet => pet.Oid)]);
        // pets[2] was there from the first list and pets[0] stands before pets[1] in the second,
        // so pets[1] is the one that remains.
        Assert.Equal([false, true, false], pets.Select(Shows));

        await List(visit, 1, pets[1].Oid, 987_654);
        visit.Game.Expect("petListUpdate");
        // Here num promises two entries but one is given, and the next message promises two
        // thousand million and gives none. The pets of the list before must outlast both, also
        // 987654, which has no body here.
        await visit.BeTold("petListUpdate", new() { ["num"] = 2, ["p0"] = 1, ["p0num"] = 1, ["p0m0"] = 5L });
        await visit.BeTold("petListUpdate", new() { ["num"] = 2_000_000_000 });
        Assert.True(Shows(pets[1]) && Pets.GetActiveEffectPetOids().SetEquals([pets[1].Oid, 987_654]));
    });
}
