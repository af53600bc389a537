/*
 * Lets the real client duel a second, bare client called Ben, who has no game behind him but only
 * a connection to the test's own realm. Ben enters, says that his scene is loaded, and can be used
 * once his node exists in the visitor's world with its object created. From then on his side is
 * played by writing messages to his line with Say. One test has the visitor challenge Ben, the
 * other has Ben challenge the visitor and fight to the end.
 */
using Qel;
using Selvane;
using Tests.RealmItself;
using static Tests.RealmItself.BareClients;

namespace Tests.Fights;

public sealed class DuelTests
{
    [Fact]
    public void The_challenger_reads_the_rivals_name_and_the_target_key_means_him() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        // A foe stands close by as a rival for the target key, which would otherwise have only Ben
        // to choose.
        await visit.MeetFoe(new(0, 0, 1));
        using var others = new BareClients(GameServers.OwnRealm!);
        var (character, line) = others.Enter("Ben");
        var id = character.ToLong();
        Say(line, id, new SceneLoadedMessage());
        await visit.Game.Until(() => visit.World.GetObjectNode(id) is { CreatedGo: true });
        var ben = visit.World.GetObjectNode(id)!;
        NetworkAPI.SendTargetedCommand(id, "/duel");
        await visit.Answered();
        // Ben accepts in his own name, so the message carries his id and not the challenger's.
        Say(line, id, new CommandMessage { ObjectId = id, Command = "/duelAccept" });
        await visit.Game.Until(() => ben.CheckBooleanProperty("attackable"));
        await visit.Game.Until(() => QelCastRail.Instance!.Get<Document>()!.Root!.Need<Label>("duel_who") is { Displayed: true, Text: "Ben" });
        // A second press would step on to the foe if the key simply went round the possible
        // targets; during a duel it has to stay on Ben.
        for (var press = 0; press < 2; press++)
        {
            await visit.Game.Press(Key.E);
            Assert.Equal(id, ClientAPI.GetTargetOid());
        }
    });

    [Fact]
    public void Two_clients_fight_until_one_yields() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        await visit.Try("level 20");
        using var others = new BareClients(GameServers.OwnRealm!);
        var (character, line) = others.Enter("Ben");
        var (id, me) = (character.ToLong(), visit.Player.Oid);
        Say(line, id, new SceneLoadedMessage());
        await visit.Game.Until(() => visit.World.GetObjectNode(id) is { CreatedGo: true });
        var ben = visit.World.GetObjectNode(id)!;

        Say(line, id, new CommandMessage { ObjectId = me, Command = "/duel" });
        await visit.Game.Until(() => visit.Notice("ov_cnf_msg") is not null);
        Assert.StartsWith("Ben has challenged you to a Duel.", visit.Notice("ov_cnf_msg"));
        await visit.Agree();
        Assert.Equal(id, ClientAPI.GetTargetOid());
        // Agreeing has already made Ben the target. Clearing it here lets the later wait prove
        // that his first blow sets it anew.
        ClientAPI.ClearTarget();
        await visit.Game.Until(() => ben.CheckBooleanProperty("attackable"));

        Say(line, id, new AutoAttackMessage { ObjectId = me, AttackType = "strike", AttackStatus = true });
        await visit.Game.Until(() => ClientAPI.GetTargetOid() == id, what: "Ben's first blow has made him the target");
        await visit.Attack(ben);
        // The end of the duel shows in Ben no longer being attackable. The loser yields alive, so
        // his health must lie between 1 and 20 and deadstate stay false.
        await visit.Game.Until(() => !ben.CheckBooleanProperty("attackable"));
        Assert.False(ben.CheckBooleanProperty("deadstate"));
        Assert.InRange(QelSafeClient.Stat(ben, "health"), 1, 20);
        // Gives the target frame time to vanish, so that its still being shown means something.
        await visit.Game.Seconds(0.5);
        Assert.True(visit.Hud.Need("hud_target").IsShown);
    });
}
