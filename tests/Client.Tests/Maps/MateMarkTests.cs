/*
 * Checks that Ana, prepared as a companion in the realm, changes from an ordinary creature's map
 * marker to a party member's on joining, and loses that mark when the player leaves the group.
 */
using Qel;

namespace Tests.Maps;

public class MateMarkTests
{
    [Fact]
    public void A_member_of_the_party_is_one_on_the_maps_until_they_leave() => Visit.ToTheWorld(async visit =>
    {
        bool IsMarkedAs(OndaraMarkerKind kind) => OndaraMapMarker.Active.Any(marker => marker.Label == "Ana" && marker.kind == kind);

        await visit.Game.Until(() => IsMarkedAs(OndaraMarkerKind.Npc) || IsMarkedAs(OndaraMarkerKind.Mob));
        await visit.Try("party Ana");
        await visit.Game.Until(() => IsMarkedAs(OndaraMarkerKind.PartyMember));
        // Gives a later refresh the chance to turn the marker back wrongly.
        await visit.Game.Seconds(2);
        Assert.True(IsMarkedAs(OndaraMarkerKind.PartyMember));
        Selvane.SelvaneGroup.Instance!.LeaveGroup();
        await visit.Game.Until(() => !IsMarkedAs(OndaraMarkerKind.PartyMember));
    }, new() { Prepare = static realm => realm.Companion("Ana") });
}
