/*
 * Checks that mob controllers turn a creature's state into the right animator parameters or clips.
 * Meet registers a "Puppet" template with a human body, lets the test equip it with an animation
 * component and a controller, and waits until the creature stands in the yard. WithAnimator does
 * this for a controller type of choice and passes the Animator on. The tests then set directions,
 * weapons, actions or properties, let frames pass and read the outcome, mostly through Flags.
 */
using Qel;
using Selvane;

namespace Tests.Mobs;

/// <summary>Bodies whose templates bring an animator or a plain clip player, and a controller for it.</summary>
public class AnimatedControllerTests
{
    static Clip Clip(string name) => Resources.Load<Clip>("Clips/" + name)!;

    /// <summary>
    /// Equip runs last, when the body and its Mover are in place, so what it adds can find them.
    /// The half second afterwards lets the controller start before a test begins.
    /// </summary>
    static async Task<SelvaneObjectNode> Meet(Visit visit, Action<SceneObject> equip)
    {
        Resources.Add("Puppet", new Template("Puppet", root =>
        {
            Diya.Art.People.Build(root, woman: false, Diya.Art.Wardrobe.Outfits["Traveller"]);
            root.Add<Mover>(mover => mover.Centre = Vector3.Up);
            equip(root);
        }));
        var node = await visit.Meet("Puppet", new(0, 0, 5), 0);
        await visit.Game.Seconds(0.5);
        return node;
    }

    /// <summary>
    /// T is the controller under test. The Animator is added before it, with its state table
    /// already loaded.
    /// </summary>
    static void WithAnimator<T>(Func<Visit, SelvaneObjectNode, Animator, Task> body)
        where T : MobController3D, new() => Visit.ToTheYard(async visit =>
    {
        var node = await Meet(visit, root =>
        {
            root.Add<Animator>(animator => animator.Table = Resources.Load<StateTable>("Animation/person"));
            root.Add<T>();
        });
        await body(visit, node, node.SceneObject!.Get<Animator>()!);
    });

    static void WithAnimator(Func<Visit, SelvaneObjectNode, Animator, Task> body) => WithAnimator<SelvaneStateMachineMobController3D>(body);

    /// <summary>
    /// Lists the boolean parameters that are on, in the animator's own order, and gives an empty
    /// string when there are none. IsGrounded is left out because it tells of the ground and not of
    /// an action.
    /// </summary>
    static string Flags(Animator animator) => string.Join(", ", animator.Parameters
        .Where(parameter => parameter is { Kind: ParameterKind.Bool, Name: not "IsGrounded" } && animator.GetBool(parameter.Name))
        .Select(parameter => parameter.Name));

    /// <summary>
    /// Bearings count positive to the left of where the body faces: right and ahead in equal parts
    /// give -45, straight right -90, left and back 135.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(1, 1, -45)]
    [InlineData(1, 0, -90)]
    [InlineData(-1, -1, 135)]
    [InlineData(0, -1, 180)]
    public void The_animator_is_told_speed_and_bearing(float right, float ahead, float direction) => WithAnimator(async (visit, node, animator) =>
    {
        node.MobController!.LastDirection = new Vector3(right, 0, ahead).Normalised * 1.5f;
        await visit.Game.Seconds(1.5);
        Assert.Equal(1.5f, animator.GetFloat("Speed2D"), 0.05f);
        // DeltaAngle compares the angles around the circle, so -180 passes where 180 is expected.
        Assert.Equal(0, Maths.DeltaAngle(direction, animator.GetFloat("Direction")), 1f);
    });

    [Fact]
    public void One_short_blade_is_a_sword_two_are_daggers_and_old_weapons_are_forgotten() => WithAnimator(async (visit, node, animator) =>
    {
        (string[], string)[] hands =
            [(["Dagger", "One Hand Sword"], "Dagger"), (["Dagger", "Shield"], "One Hand Sword, Shield"), (["Bow", "Flail"], "Bow")];
        // The same creature goes through all the rows, so a flag left over from the previous
        // weapons would show up. After dagger and shield, for instance, bow and flail must give
        // "Bow" alone.
        foreach (var (kinds, flags) in hands)
        {
            await visit.Arm(node, [.. kinds.Select(kind => (kind, ""))]);
            await visit.Game.Frames();
            Assert.Equal(flags, Flags(animator));
        }
    });

    [Fact]
    public void An_action_holds_its_flag_for_its_time_and_no_recoil_cuts_an_attack_short() => WithAnimator(async (visit, node, animator) =>
    {
        var controller = node.MobController!;
        async Task<string> After(double seconds)
        {
            await visit.Game.Seconds(seconds);
            return Flags(animator);
        }
        controller.PlayAnimation("mining", 5, "SkillSpeed", 2);
        controller.PlayAnimationInt("AttackID", 3, 0.5f, 1);
        // The tuple is evaluated from left to right, so the two numbers are read after the 0.1
        // seconds have passed.
        Assert.Equal(("Mining", 2, 3), (await After(0.1), animator.GetFloat("SkillSpeed"), animator.GetInt("AttackID")));
        controller.PlayMeleeAttackAnimation("normal", "hit");
        // The recoil comes while the attack is running and must leave no trace. Attack is still on
        // after 0.8 seconds and off after 1.1, with no Wound following it.
        controller.PlayMeleeRecoilAnimation("hit");
        Assert.Equal(("Attack", 1), (await After(0.8), animator.GetInt("AttackID")));
        Assert.Equal("", await After(0.3));
        // With no attack running the same recoil does show: Wound is on after 0.3 seconds and gone
        // after 0.6.
        controller.PlayMeleeRecoilAnimation("hit");
        Assert.Equal("Wound", await After(0.3));
        Assert.Equal("", await After(0.3));
    });

    [Fact]
    public void Death_shows_once_nothing_holds_it_back_and_not_on_a_spirit() => WithAnimator(async (visit, node, animator) =>
    {
        var flies = true;
        // The second function reads the variable itself and not a copy, so setting flies to false
        // further down is what releases the held death.
        CombatImpactSync.DeferUntil(() => { }, () => flies, 9, node.Oid);
        node.MobController!.PlayAnimation("attack_normal", 9, "", 1);
        await visit.Change(node, ("deadstate", true));
        // The creature is already dead by its property, yet the attack stays on view while the
        // impact is pending.
        Assert.Equal("Attack", Flags(animator));
        flies = false;
        await visit.Game.Frames(3);
        Assert.Equal(("Dead", "Die"), (Flags(animator), animator.Current.Name));
        node.SetProperty("state", "spirit");
        // Other people's spirits are hidden, and nothing hidden moves.
        node.SceneObject!.Active = true;
        await visit.Game.Frames();
        Assert.False(animator.GetBool("Dead"));
    });

    [Fact]
    public void A_thing_that_can_be_broken_never_moves() => WithAnimator<SelvaneStateMachineDestructibleObject>(async (visit, node, animator) =>
    {
        // Taken before the path is sent and compared exactly at the end, so even a small step
        // along the path would fail.
        var place = node.Position;
        await visit.SendAlong(node, 2, new Vector3(0, 0, 20));
        await visit.Game.Seconds(0.5);
        await visit.Change(node, ("deadstate", true));
        await visit.Game.Frames();
        Assert.Equal((place, "Dead"), (node.Position, Flags(animator)));
    });

    [Fact]
    public void A_plain_clip_player_is_given_the_clip_that_fits() => Visit.ToTheYard(async visit =>
    {
        var node = await Meet(visit, root =>
        {
            root.Add<ClipPlayer>();
            root.Add<SelvaneLegacyAnimationMobController3D>(controller =>
            {
                controller.idleAnimation = Clip("Stand");
                controller.walkAnimation = Clip("Walk");
                controller.runAnimation = Clip("Run");
                controller.jumpPoseAnimation = Clip("Jump");
                controller.waveAnimation = Clip("Wave");
                controller.deathAnimation = Clip("Die");
            });
        });
        // Sets speed and properties, gives the controller three frames and returns the clip now
        // playing, or null if there is none. Properties stay on the creature from one call to the
        // next, so the order of the calls below matters.
        async Task<string?> With(float speed, params (string, object?)[] properties)
        {
            node.MobController!.LastDirection = Vector3.Forward * speed;
            await visit.Change(node, properties);
            await visit.Game.Frames(3);
            return node.SceneObject!.Get<ClipPlayer>()!.Current?.Name;
        }
        Assert.Equal("Wave", await With(0, ("currentAnim", "Waving")));
        // currentAnim still says Waving here, so moving outranks the wave.
        Assert.Equal("Walk", await With(2));
        Assert.Equal("Run", await With(3));
        Assert.Equal("Stand", await With(0, ("currentAnim", "null")));
        Assert.Equal("Jump", await With(0, ("jump", true)));
        // No step has set jump back to false, so death has to win over the jump pose.
        Assert.Equal("Die", await With(0, ("deadstate", true)));
    });
}
