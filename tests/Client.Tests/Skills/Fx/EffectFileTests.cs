/*
 * Plays small effect files through a player and checks what appears, where, and for how long.
 * Caster builds the player on the fixtures' rig. A test then hands Play a file written in place,
 * lets game time pass, and reads the returned collection again, which empties once the things made
 * have gone. The last test needs no running game and asks the database directly which file and
 * which skill count when names repeat.
 */
using Qel;
using static Tests.Fx.FxFixtures;

namespace Tests.Fx;

/// <summary>The framework's effect files on a caster with one hand, whose target stands 15 m ahead and has no sockets.</summary>
public class EffectFileTests
{
    const string Path = "Trial";

    static Template Thing(string name) => new(name, _ => { });

    static OndaraSelvaneVfxPlayer Caster()
    {
        var body = Rig("Main Hand");
        body.Child("Main Hand").LocalScale = Vector3.One * 4;
        return body.Add<OndaraSelvaneVfxPlayer>(player =>
        {
            player.casterSocket = body.Find;
            player.impactPoint = new(0, 1, 15);
        });
    }

    /// <summary>
    /// The rows fix which time wins. An emitter that does not loop uses its own duration (3), or
    /// the hint when that is zero (5). A looping one ignores its duration for the hint (8), and
    /// with no hint lasts 12 seconds, even where the duration says 99.
    /// </summary>
    [Theory]
    [InlineData(0, 0, false, 12), InlineData(3, 8, true, 8), InlineData(3, 8, false, 3), InlineData(0, 5, false, 5), InlineData(99, 0, true, 12)]
    public void What_follows_a_socket_lives_its_whole_time_and_takes_its_holder_along(float duration, float hint, bool loop, float seconds) =>
        Rehearse(async game =>
        {
            var player = Caster();
            var glow = new SelvaneEmitter { prefab = Thing("Glow"), slot = "Main Hand", parent = true };
            var made = player.Play(new() { emitters = [glow with { duration = duration, loop = loop }] }, hint);
            player.Object.Position = Vector3.Right;
            await game.Seconds(seconds - 0.2);
            var effect = Assert.Single(made).Live()!;
            // The hand sits at height 1 and the body has moved one to the right, so the glow is at
            // (1, 1, 0). Its scale stays one although the hand's is four.
            Assert.Equal((new Vector3(1, 1, 0), Vector3.One), (effect.Position, effect.Scale));
            await game.Seconds(0.4);
            Assert.Empty(made);
            Assert.Empty(player.Object.Child("Main Hand").Children);
        });

    /// <summary>
    /// The edit also moves its thing to the socket "Target". The target has no such socket, so the
    /// thing lands on the impact point, hence Z 15, while the unedited glow stays at 0. Replacing
    /// without a template leaves nothing, and joining without one leaves the glow alone.
    /// </summary>
    [Theory]
    [InlineData(VfxEditMode.Mute, true, ""), InlineData(VfxEditMode.Replace, false, ""), InlineData(VfxEditMode.Replace, true, "SLV_Other 15")]
    [InlineData(VfxEditMode.Alongside, false, "SLV_Glow 0"), InlineData(VfxEditMode.Alongside, true, "SLV_Glow 0, SLV_Other 15")]
    public void An_edit_mutes_replaces_or_joins_an_emitter(VfxEditMode mode, bool hasTemplate, string expected) => Rehearse(async game =>
    {
        var edit = new VfxPlacementEdit { key = OndaraVfxEdits.EmitterKey(Path, 0), mode = mode, overrideSocket = true, socket = "Target" };
        edit.prefab = hasTemplate ? Thing("Other") : null;
        Resources.Add(OndaraVfxEdits.Path, new OndaraVfxEdits { placements = [edit] });
        // The table must be in Resources before Reload, and Reload must come before Play, for the
        // edit to count here.
        OndaraVfxEdits.Reload();
        var made = Caster().Play(new() { path = Path, emitters = [new() { prefab = Thing("Glow") }] }, 0);
        await game.Frames(2);
        Assert.Equal(expected, string.Join(", ", made.Select(thing => $"{thing.Name} {thing.Position.Z}")));
    });

    [Fact]
    public void Later_shots_wait_from_the_landing_before_and_longer_each_time() => Rehearse(async game =>
    {
        var start = Clock.Time;
        var leaving = new List<double>();
        var bolt = new Template("Bolt", _ => leaving.Add(Clock.Time - start));
        Caster().Play(new() { projectiles = [new() { prefab = bolt, repeat = 3, delay = 0.5f, repeatDelay = 0.2f }] }, 0);
        await game.Seconds(5);
        // A flight over the 15 m takes about a second. The second shot leaves at 0.5 + 1 + 0.2 =
        // 1.7 and the third at 1.7 + 1 + 0.4 = 3.1, so the pause grows by repeatDelay with each
        // shot.
        Assert.Equal([0.5, 1.7, 3.1], leaving, (expected, found) => Math.Abs(expected - found) < 0.17);
    });

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_bolt_lands_with_its_impact_unless_all_is_stopped(bool stops) => Rehearse(async game =>
    {
        var player = Caster();
        var made = player.Play(new() { projectiles = [new() { prefab = Thing("Bolt"), hit = Resources.Load<Template>("Fx/COLD_IPT") }] }, 0);
        await game.Seconds(0.5);
        var bolt = Assert.Single(made);
        Assert.InRange(player.ProjectileEta - Clock.Time, 0.4, 0.6);
        if (stops) player.StopAll();
        await game.Seconds(0.7);
        Assert.True(bolt.Destroyed);
        // By now 1.2 s have passed and the bolt is gone either way, so only the impact tells a
        // landing from a stop.
        Assert.Equal(!stops, Scenes.Find("SLV_hit_COLD_IPT")?.Get<OndaraFxEffect>() is { IsPlaying: true });
    });

    /// <summary>
    /// Both entries for the path and both for skill 1 differ in content, so the answers show which
    /// was taken. The blank bind already in the list must vanish, and the stage name matches in
    /// another case. Skill 2 does not count, because its file holds nothing to play.
    /// </summary>
    [Fact]
    public void The_later_file_and_the_first_skill_of_a_name_hold()
    {
        SelvaneBind bind = new() { stage = "Activated", path = Path };
        var files = new OndaraSelvaneVfxDatabase
        {
            coords = [new() { path = Path }, new() { path = Path, sounds = [new()] }, new() { path = "Empty" }],
            skills = [new() { pcSkillId = 1, binds = [bind] }, new() { pcSkillId = 1 }, new() { pcSkillId = 2, binds = [new() { path = "Empty" }] }],
        };
        List<SelvaneBind> found = [new()];
        files.Binds(1, "activated", found);
        Assert.Equal([bind], found);
        Assert.Equal((true, false, false), (files.Has(1), files.Has(2), files.Has(3)));
    }
}
