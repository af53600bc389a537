/*
 * Lets one full client share a dungeon run with Ben, who is only a socket, while Cleo, another
 * socket, stays outside. The full client is driven through the atlas and the run plate; the other
 * two send extension messages and read the replies from their lines. The order matters: ask,
 * invitation, acceptance, ready, and only then the journey. Ben runs no game of his own, so the
 * test must send in his name what a client would send by itself.
 */
using System.Net.Sockets;
using Qel;
using Selvane;
using Tests.RealmItself;
using static Tests.RealmItself.BareClients;

namespace Tests;

public class SharedRunTests
{
    /// <summary>A player at the other end of a socket.</summary>
    sealed record Other(long Id, NetworkStream Line)
    {
        public void Ask(string subtype, Dictionary<string, EncodedValue> values)
        {
            var request = new ExtensionMessage(Id, clientTargeted: false) { Properties = { ["ext_msg_subtype"] = subtype } };
            foreach (var (key, value) in values) request.Properties[key] = value;
            Say(Line, Id, request);
        }

        /// <summary>
        /// Verb and data travel as two texts in one message, so ids and flags are written out as
        /// strings, such as "1" for ready.
        /// </summary>
        public void AskTheHalls(string verb, string data) => Ask(QelDungeonClient.Ext, new() { ["verb"] = verb, ["data"] = data });

        /// <summary>Reads on until a reply of a kind has come.</summary>
        public List<BaseWorldMessage?> HearUpTo(string subtype)
        {
            // Everything read on the way is returned too, and the reply asked for is the last
            // entry, on which callers rely when they take [^1]. Without such a reply the loop goes
            // on reading the line.
            List<BaseWorldMessage?> heard = [];
            do heard.Add(WorldMessageFactory.ReadMessage(new(new SelvaneIncomingMessage(Line).ReadBytes())));
            while (heard[^1] is not ExtensionMessage reply || (string?)reply.Properties["ext_msg_subtype"] != subtype);
            return heard;
        }

        /// <summary>The ids of all that the realm has shown since the last look.</summary>
        public long[] Sighted()
        {
            // The question serves as a marker: what the realm sent before its reply is read along
            // with it, so the test needs no waiting time. Reading uses the messages up, and a
            // second call therefore reports only what came after the first.
            AskTheHalls("lfglist", "vuded|2");
            var bundled = HearUpTo("qelDungeon.lfg").OfType<AggregatedRDPMessage>().SelectMany(bundle => bundle.SubMessages);
            return [.. bundled.OfType<NewObjectMessage>().Select(sight => sight.ObjectId)];
        }
    }

    /// <summary>
    /// Covers the whole path from the board to the end card, and shows that kills by either member
    /// count for both.
    /// </summary>
    [Fact]
    public void Two_clients_meet_on_the_board_and_share_one_copy_of_the_halls_unseen_by_a_third() => Visit.ToTheWorld(async visit =>
    {
        using var clients = new BareClients(GameServers.OwnRealm!);
        var me = visit.Player.Oid;
        var ben = await Arrive(visit, clients, "Ben");
        var cleo = await Arrive(visit, clients, "Cleo");
        // Besides proving that Cleo can see others at all, this empties her line. The last
        // assertion can then demand that nothing new was shown to her during the run.
        Assert.Contains(ben.Id, cleo.Sighted());

        await visit.OpenHalls();
        await visit.ClickInAtlas("at_dg_lobopen", "atz_dg_find", "inv_toggle");
        ben.AskTheHalls("ask", $"{me}");
        await visit.Game.Until(() => visit.Atlas.Need("inv_asks").Children.Count > 0);
        await visit.Game.Frames(2);
        await visit.ClickInAtlas(visit.AtlasRow("inv_asks", "Ben").Need("go"));
        ben.HearUpTo("sv.GROUP_INVITE_REQUEST");
        // The acceptance names the leader's id, not Ben's own, because it answers that player's
        // invitation.
        ben.Ask("sv.GROUP_INVITE_RESPONSE", new() { ["groupLeaderOid"] = OID.fromLong(me)!, ["response"] = "accept" });
        await visit.Game.Until(() => visit.AtlasText("at_dg_note") == "Waiting for Ben to press READY.");
        await visit.ClickInAtlas("inv_x", "at_dg_lobx");
        ben.AskTheHalls("ready", "1");
        // The start button is enabled only after Ben's "ready" has gone through the realm and
        // reached the leader's client.
        await visit.Game.Until(() => visit.Atlas.Need("at_dg_go").Enabled);

        await visit.JourneyTo("Qel_VudedDungeon", "at_dg_go");
        await visit.InTheHalls();
        // Ben has to report his scene as loaded again after the change to the halls, as he did on
        // arrival; then the test waits for him to appear there.
        Say(ben.Line, ben.Id, new SceneLoadedMessage());
        await visit.Game.Until(() => visit.World.GetObjectNode(ben.Id) is { CreatedGo: true });
        await visit.Game.Until(() => visit.OnRunPlate("title").EndsWith("2 IN THE HALLS", StringComparison.Ordinal));
        // Who stays behind in the village is forgotten two seconds later.
        await visit.Game.Until(() => visit.World.GetObjectNode(cleo.Id) is null);

        // Ben fells all the forces, yet it is the other player's plate that turns to BOSS, so the
        // count belongs to the run and not to the slayer. The second call finds the boss, as it
        // strikes whatever is alive at that time.
        await SlayAs(visit, ben.Id);
        Assert.Equal("BOSS", visit.OnRunPlate("count"));
        await SlayAs(visit, me);
        await visit.Game.Until(() => visit.EndCard is not null);
        Assert.Equal("Ann   ·   Ben", visit.EndCard!.Need<Label>("dge_party").Text);
        // The clear message goes to each member by himself, so Ben's right to a chest is read from
        // his own line, although he did not strike the last blow.
        var bensCard = (ExtensionMessage)ben.HearUpTo("qelDungeon.clear")[^1]!;
        Assert.True((bool)bensCard.Properties["eligible"]);
        Assert.Empty(cleo.Sighted());
    });

    /// <summary>
    /// Returns only when the visiting client has built the newcomer's object, so callers can use
    /// him at once.
    /// </summary>
    static async Task<Other> Arrive(Visit visit, BareClients clients, string name)
    {
        var (character, line) = clients.Enter(name);
        var other = new Other(character.ToLong(), line);
        Say(line, other.Id, new SceneLoadedMessage());
        await visit.Game.Until(() => visit.World.GetObjectNode(other.Id) is { CreatedGo: true });
        return other;
    }

    static Task SlayAs(Visit visit, long id)
    {
        visit.InRealm(world =>
        {
            var slayer = world.FindPlayer(id)!;
            // The living are copied into an array first, because a kill may change the instance's
            // things while they are being walked through. The instance is taken from the slayer,
            // so creatures in other copies are left alone.
            foreach (var foe in slayer.Instance.Things.OfType<Realm.Creature>().Where(creature => !Realm.Combat.IsDead(creature)).ToArray())
                world.Get<Realm.Combat>().Hurt(slayer, foe, 1_000_000);
        });
        return visit.Answered();
    }
}
