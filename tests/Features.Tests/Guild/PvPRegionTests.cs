/*
 * Puts a guild PvP region into the running world and checks two things: its flag comes on only
 * after a short delay, and from then on the attack rule spares the members of the player's own
 * party.
 */
using Qel;
using Selvane;

namespace Tests.Guild;

public class PvPRegionTests
{
    [Fact]
    public void A_region_turns_to_fighting_soon_and_spares_the_players_group() => Visit.ToTheWorld(async visit =>
    {
        var region = new SceneObject("Arena").Add<GuildPvPRegion>();
        await visit.Game.Seconds(0.3);
        Assert.False(region.isInGuildPvpRegion);
        await visit.Game.Until(() => region.isInGuildPvpRegion, 0.5);

        var me = OID.fromLong(visit.Guest.Id)!;
        var mate = OID.fromLong(7)!;
        var stranger = OID.fromLong(8)!;
        // Id 7 may be attacked while it is nobody's mate. Ben's own id is read from the member
        // list later, once the party has formed.
        Assert.True(GuildPvPRegion.CanAttackPlayer(me, mate));
        await visit.Arrange("party Ben");
        await visit.Game.Until(() => SelvaneGroup.Instance!.Members.Count == 1);
        mate = SelvaneGroup.Instance!.Members[0].oid;
        Assert.Equal((false, true), (GuildPvPRegion.CanAttackPlayer(me, mate), GuildPvPRegion.CanAttackPlayer(me, stranger)));
    }, new() { Prepare = realm => _ = realm.Companion("Ben") });
}
