/*
 * Tests a PracticeRealm from outside, through sockets held by BareClients, and from inside,
 * through its World, Switches and Refusals. Every test gets a fresh instance, and with it a realm
 * and clients of its own. A login over the socket is handled by the realm in its own time, so
 * tests either read the next message, which waits, or poll the world until the player is there.
 * The order of the reads matters, since each takes one message off the stream.
 */
using System.Net.Sockets;
using Realm;
using Selvane;
using Tests.Net;
using static Tests.RealmItself.BareClients;

namespace Tests.RealmItself;

/// <summary>The realm and the client's messages were written apart; here they meet without the client's login road between them.</summary>
public sealed class RealmTests : IDisposable
{
    readonly PracticeRealm realm = new(TestRealm.Options());
    readonly BareClients clients;

    /// <summary>
    /// Built here because a field initializer cannot use another instance field.
    /// </summary>
    public RealmTests() => clients = new(realm);

    /// <summary>
    /// The clients leave before the realm closes. One test has closed the realm by itself by then,
    /// so closing it a second time must do no harm.
    /// </summary>
    public void Dispose()
    {
        clients.Dispose();
        realm.Dispose();
    }

    [Fact]
    public void Two_players_meet_in_the_yard()
    {
        // This is a static setting of the whole process. Handing the time back unchanged spares
        // the bare client any clock of its own.
        SelvaneIncomingMessage.AdjustTimestamp = static timestamp => timestamp;
        // The wolf is there before Ann, so it must be among the things she is told of on arrival.
        // Its two marks give it a way to walk.
        realm.World.Do(world => world.Home.Add(new Creature(5, "Wolf", "Wolf") { Marks = [new(new(3, 0, 0)), new(new(0, 0, 3))] }));
        var (ann, first) = clients.Enter("Ann");
        Assert.True(Next<AuthorizedLoginResponseMessage>(first).Success);
        Assert.Equal("Ann", Next<NewObjectMessage>(first).Name);
        Assert.Equal("Yard", Next<WorldFileMessage>(first).WorldFileName);
        // The model, the health and the surroundings are looked for only after the realm has heard
        // that the scene is loaded.
        Say(first, ann.ToLong(), new SceneLoadedMessage());
        Assert.Equal("Characters/Deva/Man/Guard", Next<ModelInfoMessage>(first).ModelInfo[0].MeshFile);
        Assert.Equal(100, Next<ObjectPropertyMessage>(first).GetIntProperty("health"));
        Assert.Equal(["Wolf"], Next<AggregatedRDPMessage>(first).SubMessages.OfType<NewObjectMessage>().Select(thing => thing.Name));

        var (ben, second) = clients.Enter("Ben");
        Say(second, ben.ToLong(), new SceneLoadedMessage());
        // Ben's own stream is left unread. What matters is what Ann hears of him: that he appears,
        // moves and leaves.
        var heard = NextNews(first);
        Assert.Equal(["Ben"], ((AggregatedRDPMessage)heard).SubMessages.OfType<NewObjectMessage>().Select(thing => thing.Name));
        Say(second, ben.ToLong(), new DirLocOrientMessage { Location = new(1, 2, 3), Orientation = Quaternion.Identity });
        heard = NextNews(first);
        Assert.Equal((ben.ToLong(), new Vector3(1, 2, 3)), (heard.Oid, ((DirLocOrientMessage)heard).Location));
        Say(second, ben.ToLong(), new LogoutMessage());
        heard = NextNews(first);
        Assert.Equal(ben.ToLong(), ((FreeObjectMessage)heard).ObjectId);
        Assert.Empty(realm.Refusals);

        // The wolf walks and the features speak whenever their time has come.
        static BaseWorldMessage NextNews(NetworkStream stream)
        {
            var next = WorldMessageFactory.ReadMessage(new(new SelvaneIncomingMessage(stream).ReadBytes()))!;
            return next is MobPathMessage or ExtensionMessage or ObjectPropertyMessage ? NextNews(stream) : next;
        }
    }

    [Fact]
    public void Nobody_gets_in_on_a_wrong_password_a_taken_name_or_a_strangers_pass()
    {
        // The empty email makes these calls registrations and not logins. The second shows that
        // names differing only in case count as the same.
        Assert.Equal((int)Realm.LoginStatus.Success, clients.Master("Ann", "secret", "").Status);
        Assert.Equal((int)Realm.LoginStatus.UsernameUsed, clients.Master("ann", "other", "").Status);
        // It will belong to whoever sits at the realm.
        Assert.Equal((int)Realm.LoginStatus.UsernameUsed, clients.Master("traveller", "other", "").Status);
        Assert.Equal((int)Realm.LoginStatus.InvalidPassword, clients.Master("Ann", "other").Status);
        var world = clients.Connect(realm.ProxyPort);
        Say(world, 0, new AuthorizedLoginMessage { CharacterId = new(1), ClientVersion = "10.13.0", WorldToken = [1, 2, 3] });
        Assert.Equal("Login Failed: Secure token invalid.", Next<AuthorizedLoginResponseMessage>(world).Message);
        // Closed before the file is read, so that whatever is written on closing is searched for
        // the password too.
        realm.Dispose();
        Assert.DoesNotContain("secret", File.ReadAllText(Path.Combine(realm.Options.DataFolder, "realm.json")));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_client_that_no_longer_reads_holds_up_nobody_and_is_let_go(bool tcp)
    {
        if (tcp) clients.Enter("Ann");
        else clients.EnterAndFallSilent("Ann");
        Player? ann = null;
        // Entering only sends the login and does not wait for it to be taken, so the player has to
        // be looked for until she appears.
        Assert.True(SpinWait.SpinUntil(() => (ann = realm.World.Do(static world => world.FindPlayer("Ann"))) is not null, Wire.Patience));
        // That makes 30 million characters that nobody reads. Telling runs as a task of its own,
        // so that if Inform were to wait for the reader, the wait below would run out instead of
        // the test hanging.
        var telling = Task.Run(() =>
        {
            for (var i = 0; i < 10_000; i++) ann!.Inform(new string('x', 3000));
        }, TestContext.Current.CancellationToken);
        await telling.WaitAsync(TimeSpan.FromMilliseconds(Wire.Patience), TestContext.Current.CancellationToken);
        Assert.True(SpinWait.SpinUntil(() => ann!.HasLeft, Wire.Patience));
        // One entry only, however many messages were still to be told.
        Assert.Equal(["Ann no longer reads what it is told, and is disconnected."], realm.Refusals);
    }

    [Fact]
    public void One_who_has_crashed_gives_way_to_the_next_login_and_one_who_plays_does_not()
    {
        clients.EnterAndFallSilent("Ann");
        Player? ann = null;
        Assert.True(SpinWait.SpinUntil(() => (ann = realm.World.Do(static world => world.FindPlayer("Ann"))) is not null, Wire.Patience));
        // While the longest pause has its usual length, the silent player still counts as playing:
        // the newcomer is turned away and she keeps her place.
        Assert.Equal("Login Failed: Already connected", Next<AuthorizedLoginResponseMessage>(clients.Enter("Ann", isNew: false).World).Message);
        Assert.False(ann!.HasLeft);
        // What she was told about that has been left unanswered since.
        realm.Switches.LongestPause = TimeSpan.Zero;
        // With a longest pause of zero, any time that has passed is too long. The sleep makes sure
        // that some has.
        Thread.Sleep(50);
        Assert.True(Next<AuthorizedLoginResponseMessage>(clients.Enter("Ann", isNew: false).World).Success);
        Assert.True(ann.HasLeft);
        // The first Ann has gone from the world, so the two logins leave one player and not two.
        Assert.Single(realm.World.Do(static world => world.Players.ToArray()));
    }

    [Fact]
    public void What_the_protocol_does_not_allow_is_refused()
    {
        var stream = clients.Connect(realm.WorldLogin.Port);
        stream.Write(Wire.Of(Wire.Of(7)));
        // The end of the stream shows that the realm closed the connection. A read that merely
        // timed out would throw another type and fail the test.
        Assert.Throws<EndOfStreamException>(() => new SelvaneIncomingMessage(stream).ReadByte());
        Assert.Equal(["WorldLoginServer: There is no request 7."], realm.Refusals);
    }
}
