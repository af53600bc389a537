/*
 * Checks pushes, pulls and dashes by playing them and then measuring where the bodies stand. Five
 * of the tests run on Stagecraft.Play, which puts a stranger ten metres north of the player, so
 * most moves show as a change in Z; the onlooker test builds its own pair in the realm. A move
 * begins either with a line given to Visit.Try or with stage.Start, which plays a bare effect on
 * the client. Positions are compared after waits in game time, since a body needs time to travel
 * and the realm needs time to answer.
 */
using Selvane;

namespace Tests.Effects;

/// <summary>Pushes, pulls and dashes.</summary>
public class ForceTests
{
    /// <summary>
    /// The stranger starts about 10 metres ahead, so Push has to carry it 3.5 to 4.5 metres
    /// further, and Pull has to set it down 1 to 2.1 metres in front of the player.
    /// </summary>
    [Theory]
    [InlineData("Push", 13.5f, 14.5f), InlineData("Pull", 1, 2.1f)]
    public void A_moved_creature_ends_at_the_same_place_in_client_and_realm(string effect, float least, float most) => Stagecraft.Play(async stage =>
    {
        var start = stage.Player.Position;
        await stage.Visit.Try("show " + effect);
        await stage.Game.Seconds(0.6);
        await stage.Visit.Answered();
        await stage.Game.Seconds(3);
        // The realm's own record is read after the answer and three more seconds, so that both
        // sides have come to rest before they are compared.
        var known = stage.Visit.Guest.Instance.Find(stage.Stranger.Oid)!.Place;
        Assert.InRange(stage.Stranger.Position.Z - start.Z, least, most);
        Assert.Equal(known.Z, stage.Stranger.Position.Z, 0.3f);
        Assert.Equal(start.Z, stage.Player.Position.Z, 0.01f);
    });

    [Fact]
    public void An_onlooker_sees_anothers_swings_and_the_pushed_creature_where_its_caster_reports_it() => Visit.ToTheWorld(async visit =>
    {
        Realm.Companion ana = null!;
        Realm.Creature dummy = null!;
        visit.InRealm(world =>
        {
            ana = world.Get<Realm.Companions>().Call("Ana");
            dummy = world.Spawn("Practice dummy", ana.Instance, ana.Place + new Realm.Place(0, 0, 1.5f));
            dummy.Set(new() { ["health"] = 1_000_000, ["health-max"] = 1_000_000 });
        });
        // What is spawned in the realm reaches the client later; without this wait the node or its
        // scene object could still be null below.
        await visit.Game.Until(() => Array.TrueForAll([ana.Id, dummy.Id], id => visit.World.GetObjectNode(id) is { CreatedGo: true }));
        var driver = visit.World.GetObjectNode(ana.Id)!.SceneObject!.Get<Qel.SelvaneClipMixerDriver>()!;
        visit.InRealm(world => world.Raise(new Realm.Attack(ana, dummy.Id, "strike", Starts: true)));
        // A single Attack with Starts set has to bring at least two impacts, so the onlooker sees
        // swings that repeat, not one blow.
        await visit.Game.Until(() => driver.ImpactSerial >= 2);

        // Beside the line of the push, as if it had met a wall on the caster's screen.
        var reported = default(Realm.Place);
        visit.InRealm(world =>
        {
            world.Raise(new Realm.Attack(ana, dummy.Id, "strike", Starts: false));
            world.Get<Realm.Spectacle>().Move(ana, dummy, world.Book.Find("abilities", "Open Palm")!);
            reported = dummy.Place + new Realm.Place(1, 0, 3);
        });
        await visit.Answered();
        await visit.Game.Seconds(0.4);
        ana.Ask("sv.KNOCKBACK_POSITION", new() { ["targetOid"] = dummy.Id, ["x"] = reported.X, ["y"] = reported.Y, ["z"] = reported.Z });
        var seen = visit.World.GetObjectNode(dummy.Id)!;
        await visit.Answered();
        await visit.Game.Seconds(3);
        // Height is left out on both sides. The reported place lies one metre beside the line, so
        // a client that kept to its own straight push would miss it by at least 1, well over 0.3.
        Assert.InRange((seen.Position - new Vector3(reported.X, 0, reported.Z)).Flat.Length, 0, 0.3f);
    }, new() { Inhabited = true });

    [Fact]
    public void A_pushed_player_is_thrown_back_and_then_free() => Stagecraft.Play(async stage =>
    {
        var start = stage.Player.Position;
        await stage.Visit.Try("suffer Push");
        await stage.Game.Seconds(1);
        Assert.InRange(start.Z - stage.Player.Position.Z, 3.4f, 4.8f);
        Assert.False(((MobController3D)stage.Player.MobController!).IsNoMove());
        Assert.True(stage.Player.CanBeRotated);
    });

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_push_gives_back_the_mover_and_the_path_unless_a_newer_one_has_come(bool getsNewPath) => Stagecraft.Play(async stage =>
    {
        await stage.Visit.SendAlong(stage.Stranger, 0.1f, stage.Stranger.Position + Vector3.Forward * 20);
        var controller = stage.Stranger.MobController!;
        var mover = stage.Stranger.SceneObject!.Get<Mover>()!;
        var expected = controller.PathInterpolator;
        // Switched off beforehand, so that the last assertion can tell a push that restores what
        // it found from one that simply switches the mover on.
        mover.Enabled = false;
        // Without destroyWhenFinished the effect stays until DestroyNow, so the test decides when
        // the path is given back.
        var push = stage.Start<CoordKnockback>(effect => effect.destroyWhenFinished = false);
        Assert.Null(controller.PathInterpolator);
        if (getsNewPath)
        {
            await stage.Visit.SendAlong(stage.Stranger, 0.1f, stage.Stranger.Position - Vector3.Forward * 20);
            // A path that comes during the push takes the place of the old one; giving back the
            // old one would undo the newer order to walk the other way.
            expected = controller.PathInterpolator;
        }
        push.Object.DestroyNow();
        Assert.NotNull(expected);
        Assert.Same(expected, controller.PathInterpolator);
        Assert.False(mover.Enabled);
    });

    [Fact]
    public void A_push_for_the_party_moves_only_who_is_in_it() => Stagecraft.Play(async stage =>
    {
        var ana = await stage.Visit.Bring("Ana", new(0, 0, 5));
        // Who has seen her at her own stand sees her walk over.
        await stage.Game.Until(() => Vector3.Distance(ana.Position, new(0, 0, 5)) < 0.2f);
        var start = Vector3.Zero;
        float Way() => (ana.Position - start).Flat.Length;
        // The start is taken anew each time, so Way measures this push alone. The targetOID given
        // here replaces the stranger's, because Order writes the extra pairs last.
        void Push()
        {
            start = ana.Position;
            stage.Start<CoordKnockback>(effect => effect.requireGroupMember = true, ("targetOID", OID.fromLong(ana.Oid)));
        }

        Push();
        await stage.Game.Seconds(0.5);
        Assert.InRange(Way(), 0, 0.01f);
        await stage.Visit.Try("party Ana");
        await stage.Game.Until(() => stage.Visit.PartyMates is ["Ana"]);
        Push();
        await stage.Game.Until(() => Way() > 1);
        SelvaneGroup.Instance!.LeaveGroup();
        // She comes back to where the realm knows her.
        await stage.Game.Seconds(3);
        Push();
        await stage.Game.Seconds(0.5);
        Assert.InRange(Way(), 0, 0.01f);
    });

    [Fact]
    public void A_lock_that_ends_stops_its_own_dash_and_no_other() => Stagecraft.Play(async stage =>
    {
        CoordLockMove Dash() => stage.Start<CoordLockMove>(dash =>
        {
            dash.moveCharacter = true;
            dash.moveSpeed = 4;
            dash.duringTime = 1;
        });
        async Task<float> Pace()
        {
            var from = stage.Player.Position;
            await stage.Game.Seconds(0.3);
            return (stage.Player.Position - from).Flat.Length;
        }

        var (earlier, later) = (Dash(), Dash());
        Stagecraft.Cancel(earlier.id);
        // The later dash must go on: speed 4 for 0.3 seconds makes 1.2 metres. Had the first
        // cancel stopped both, this would be 0.
        Assert.InRange(await Pace(), 0.9f, 1.6f);
        Stagecraft.Cancel(later.id);
        // Only about 0.3 of the dash's 1 second is over, so the standstill comes from the cancel
        // and not from its time running out.
        Assert.InRange(await Pace(), 0, 0.01f);
    });
}
