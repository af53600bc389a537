/*
 * Checks the beasts and the guard that decorate the login and its loading screen. The beast tests
 * run on a small Depot holding one Lion template, and follow QelLoginSpawnTracker.Pending, which
 * must return to zero whether a spawn succeeds or fails. The guard test runs on the real form and
 * looks for the camera that draws the portrait.
 */
using Qel;
using Selvane;
using Tests.Contents;

namespace Tests.Logins;

/// <summary>What keeps the player company at the login.</summary>
public class LoginDecorTests
{
    static Depot WithALion() => new(("mobs/Lion.template", """{ "template": "Creatures/Lion" }"""));

    /// <summary>
    /// Both sides share one entry, so either point gets the same beast. The left point is turned by
    /// 10 degrees to show that its own angle counts too.
    /// </summary>
    static LoginMonsterRandomSpawner Spawner(string key) => new SceneObject("Beasts").Add<LoginMonsterRandomSpawner>(beasts =>
    {
        beasts.leftSpawn = new("Left", beasts.Object) { LocalAngles = new(0, 10, 0) };
        beasts.rightSpawn = new("Right", beasts.Object);
        beasts.monsterPrefabs = [new(key)];
        beasts.worldScales = [0];
        beasts.yawOffsets = [90];
    });

    [Fact]
    public void Beasts_stand_at_their_points_and_fidget_and_late_ones_are_sent_away()
    {
        using var depot = WithALion();
        depot.Play(async game =>
        {
            var beasts = Spawner("Lion");
            // One spawn is pending for each point. Calling Spawn now starts a second round while
            // the first is under way, and the single child below shows that the first round's
            // beast was not kept.
            await game.Until(() => QelLoginSpawnTracker.Pending == 2);
            beasts.Spawn();
            await game.Until(() => QelLoginSpawnTracker.Pending == 0);
            await game.Frames(2);
            var lion = Assert.Single(beasts.leftSpawn!.Children);
            // The angle is 10 from the point plus 90 from the offset. A world scale of 0 comes out
            // as 1.5.
            Assert.Equal((1.5f, 100), (lion.LocalScale.X, MathF.Round(lion.Angles.Y)));
            var player = lion.GetInChildren<VATPlayer>()!;
            // The waits run in order, so the beast has to stand, fidget and stand again.
            foreach (var ending in new[] { "_STD", "_IDL", "_STD" }) await game.Until(() => player.clips[player.currentClip].name.EndsWith(ending));
        }, withArt: true);
    }

    [Fact]
    public void A_beast_that_cannot_be_had_keeps_nobody_waiting()
    {
        using var depot = WithALion();
        depot.Play(async game =>
        {
            Spawner("Dragon");
            // The depot has no Dragon, so the spawn fails; the count must still fall to zero, or
            // whoever waits for it would wait for ever.
            await game.Until(() => Log.Recent.Any(line => line.Text.Contains("Failed to spawn right monster")));
            await game.Until(() => QelLoginSpawnTracker.Pending == 0);
        });
    }

    [Fact]
    public void The_guard_is_seen_by_one_camera_and_only_while_somebody_waits() => LoginVisit.ToTheForm(async login =>
    {
        new SceneObject("Guard").Add<QelGuardPortraitUI>(portrait => portrait.guardPrefab = Resources.Load<Template>("Creatures/Mire"));
        SelvaneEventSystem.DispatchEvent(EVENTS.LOADING_PREFAB_SHOW);
        await login.Game.Seconds(2);
        // Single fails on a second camera that sees layer 6 as well as on none.
        var lens = Assert.Single(Camera.All, camera => Layers.Contains(camera.Mask, 6));
        // The camera must draw into the very image that the element shows, hence the same
        // instance.
        Assert.Same(lens.Target, login.Find<Element>("qel_guard").Style.BackgroundImage);
        SelvaneEventSystem.DispatchEvent(EVENTS.LOADING_PREFAB_HIDE);
        await login.Game.Seconds(1.1);
        Assert.False(lens.IsActive);
    });
}
