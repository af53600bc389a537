/*
 * Plays against a realm that the client opens for itself, and follows requests from the client's
 * network calls to the realm and back. Quarry is a feature made for the test, which answers a
 * request with the values it was given. The other tests silence the realm or place a sanctuary
 * around the player, and watch the client's state or its count of sent packets.
 */
using Qel;
using Realm;
using Selvane;

namespace Tests.World;

/// <summary>The game as a player starts it, against the realm that it opens for itself.</summary>
public class FeatureRoadTests
{
    sealed class Quarry(Realm.World world) : Feature(world)
    {
        /// <summary>
        /// Both values are needed in the request; the answer returns them so that the test can see
        /// they survived the trip.
        /// </summary>
        [Request("test.MINE")]
        static void Strike(Player player, Realm.Properties values) =>
            player.Tell("test.mined", new() { ["node"] = values.Need<int>("node"), ["verb"] = values.Need<string>("verb"), ["items"] = "17:3,21:1" });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_features_request_and_its_answer_travel_the_whole_road(bool tcp) => Visit.ToTheYard(async visit =>
    {
        // Brings the feature into the world, which has to happen before the request is sent.
        visit.InRealm(world => world.Get<Quarry>());
        var answers = new List<Dictionary<string, EncodedValue>>();
        void Take(Dictionary<string, EncodedValue> answer) => answers.Add(answer);
        NetworkAPI.RegisterExtensionMessageHandler("test.mined", Take);

        // The subtype among the values must lose to the one given as argument. If it won, the
        // request would not reach Strike and no answer would come.
        NetworkAPI.SendExtensionMessage(ClientAPI.GetPlayerOid(),
            false, "test.MINE", new() { ["verb"] = "strike", ["node"] = 4, ["ext_msg_subtype"] = "overruled" });
        await visit.Game.Until(() => answers.Count > 0);
        var answer = Assert.Single(answers);
        Assert.Equal(("strike", 4, "17:3,21:1"), ((string)answer["verb"]!, (int)answer["node"], (string)answer["items"]!));
        Assert.Equal(ClientAPI.GetPlayerOid(), (long)answer["ext_msg_subject_oid"]);

        NetworkAPI.RemoveExtensionMessageHandler("test.mined", Take);
        await visit.Game.Until(() => NetworkAPI.GetLag() > 0);
    }, tcp);

    [Fact]
    public void Who_hears_no_heartbeat_for_20_seconds_is_back_at_the_login() => Visit.ToTheYard(async visit =>
    {
        var game = visit.Game;
        // Waits for a first heartbeat, so that the silence begins on a connection known to work.
        // At 15 seconds, short of the limit of 20, the client must still be in the world.
        await game.Until(() => NetworkAPI.GetLag() > 0);
        GameServers.OwnRealm!.Switches.Silent = true;
        await game.Seconds(15);
        Assert.Equal(GameState.World, SelvaneClient.Instance!.SelvaneState);
        await game.Until(() => Scenes.Active.Name == "Login");
        // The client and its services are still the first ones.
        Assert.Single(Scenes.FindComponents<ClientAPI>());
        Assert.Single(Scenes.FindComponents<SelvaneSettings>());
    });

    [Fact]
    public void Nobody_starts_an_attack_from_a_sanctuary_but_everybody_can_stop_one() => Visit.ToTheYard(async visit =>
    {
        var network = SelvaneNetworkHelper.Instance!;
        // The fewest of a few: the connection may be repeating something of its own just now.
        long Sent(bool start) => Enumerable.Range(0, 4).Min(_ =>
        {
            var before = network.PacketsSentCounter;
            NetworkAPI.SendAttackMessage(5, "strike", start);
            return network.PacketsSentCounter - before;
        });
        Assert.Equal((1, 1), (Sent(true), Sent(false)));
        var sanctuary = new SceneObject("Sanctuary") { Position = ClientAPI.GetPlayerObject()!.Position };
        sanctuary.Add<SelvaneRegion>(region => region.regionType = SelvaneRegionType.Sanctuary);
        sanctuary.Add<SphereCollider>(shape => (shape.Radius, shape.IsTrigger) = (3, true));
        await visit.Game.Seconds(2.5);
        // Within the sanctuary a start sends no packet at all, while a stop still goes out.
        Assert.Equal((0, 1), (Sent(true), Sent(false)));
        // Ten units away is well outside the radius of 3. No frame passes before the next check,
        // so leaving must count at once.
        sanctuary.Position += new Vector3(0, 0, 10);
        Assert.Equal((1, 1), (Sent(true), Sent(false)));
    });
}
