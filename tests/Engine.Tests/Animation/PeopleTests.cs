/*
 * Tests the people made by the art assembly: their clips, meshes, sockets, levels of detail, faces
 * and state table. Some tests pose a body directly with Clip.PoseAt and measure bones or baked
 * skins, with no game time passing; others add a mixer or an animator and let the game run.
 * Bodies, clips and tables are loaded by path through Resources, which needs the art assembly
 * named in the shared options.
 */
using Diya.Art;

namespace Tests.Animation;

public class PeopleTests
{
    static readonly EngineOptions withArt = new() { Screen = ScreenKind.None, Assemblies = [typeof(People).Assembly] };

    /// <summary>
    /// Speeds are in metres a second along Z, and "Back" has a negative one because the body moves
    /// the other way.
    /// </summary>
    [Theory]
    [InlineData("Walk", 2)]
    [InlineData("Run", 5)]
    [InlineData("Back", -1.5f)]
    [InlineData("PC_DEV_ATK_RUN_SPEAR", 4.53f)]
    [InlineData("PC_YAK_WLK", 2.55f)]
    public void Feet_that_touch_the_ground_stay_where_they_are(string name, float speed) => Play(async game =>
    {
        var clip = Resources.Load<Clip>("Clips/" + name)!;
        Assert.Equal(speed, clip.GroundSpeed, 2);
        foreach (var template in new[] { "Bodies/Man/Traveller", "Bodies/Woman/Guard" })
        {
            var body = Resources.Load<Template>(template)!.Make();
            var skeleton = body.Get<Skeleton>()!;
            // A body may be larger or smaller than the one the clip was made for. Foot offsets and
            // ground speed are scaled by this ratio, since a larger body also takes longer
            // strides.
            var size = skeleton.Size / clip.Size;
            var touched = 0;
            var worst = 0f;
            foreach (var side in new[] { "Right", "Left" })
            {
                (int End, float Z)? last = null;
                var slid = 0f;
                // Two passes are sampled, so a step that spans the seam between the end and the
                // start of the clip is measured whole.
                for (var time = 0f; time < clip.Length * 2; time += 1 / 90f)
                {
                    clip.PoseAt(time, body);
                    // The body moves on over the ground; the sole's lowest end must not move with it.
                    var ankle = body.FindFirst($"b_{side}Foot")!;
                    // Gives a point of the sole in the world. Offsets are written for the right
                    // foot, so X is mirrored for the left. The clip plays on the spot, so the
                    // distance covered by this time is added to Z; a planted foot then keeps the
                    // same Z.
                    Vector3 End(Vector3 from) =>
                        ankle.WorldPoint(new Vector3(side == "Right" ? from.X : -from.X, from.Y, from.Z) * size)
                        + new Vector3(0, 0, speed * size * time);
                    Vector3 heel = End(Puppet.Heel), ball = End(Puppet.Ball);
                    // The lower end carries the foot: 0 stands for the heel, 1 for the ball.
                    var (end, low) = heel.Y < ball.Y ? (0, heel) : (1, ball);
                    Assert.True(low.Y > -0.01f, $"{name}: the {side} foot sinks {-low.Y:0.000} m into the ground at {time:0.00} s");
                    // Higher than 3 mm counts as lifted. That ends the step, so the slide measured
                    // so far starts again from zero.
                    if (low.Y > 0.003f)
                    {
                        last = null;
                        slid = 0;
                        continue;
                    }
                    touched++;
                    // Slides add up only while the same end stays down. When the foot rolls from
                    // heel to ball the two Z values are a foot's length apart, which is no slide.
                    if (last is { } before && before.End == end) slid += MathF.Abs(low.Z - before.Z);
                    worst = MathF.Max(worst, slid);
                    last = (end, low.Z);
                }
            }
            // Without enough contacts the slide would be zero for a body that floats, and the next
            // check would pass for nothing.
            Assert.True(touched > 40, $"{name}: the feet hardly touch the ground");
            Assert.True(worst < 0.02f, $"{name}: a foot slides {worst:0.000} m in one step");
        }
    }, withArt);

    [Theory]
    [InlineData(0.18f, 0)]
    [InlineData(0, 0.18f)]
    [InlineData(-0.2f, 0.1f)]
    public void Each_foot_stands_on_the_ground_below_it(float right, float left) => Play(async game =>
    {
        // The steps are cubes of 1 m, so a centre at height - 0.5 puts the top at the height: 0.18
        // gives a centre at -0.32. With centres at X = 0.5 and -0.5 they meet at the middle, one
        // under each foot.
        foreach (var (side, height) in new[] { (1, right), (-1, left) })
            new SceneObject("Step") { Position = new(side * 0.5f, height - 0.5f, 0) }.Add<BoxCollider>(step => step.Size = Vector3.One);
        var body = Resources.Load<Template>("Bodies/Man/Traveller")!.Make();
        body.Add<ClipMixer>().Play(Resources.Load<Clip>("Clips/Stand")!);
        await game.Seconds(1.5);
        // Height of the heel in the world, with X mirrored for the left foot.
        float Sole(string side) =>
            body.FindFirst($"b_{side}Foot")!.WorldPoint(new((side == "Right" ? 1 : -1) * Puppet.Heel.X, Puppet.Heel.Y, Puppet.Heel.Z)).Y;
        Assert.Equal(right, Sole("Right"), 0.02f);
        Assert.Equal(left, Sole("Left"), 0.02f);
    }, withArt);

    [Fact]
    public void Every_name_that_the_game_may_ask_for_gives_a_clip_of_that_name() => Play(async game =>
    {
        // The flag says whether the clip must carry an "attack" event. Even a name such as
        // "SomethingElse" gets a clip, which bears the name asked for rather than that of a
        // stand-by.
        foreach (var (asked, events) in new[] { ("PC_ASU_RUN", false), ("02_ASU_SIT", false), ("02_ASU_SITDown", false),
            ("DH_ATK", true), ("PDG103_ATK01", true), ("SomethingElse", true) })
        {
            var clip = Resources.Load<Clip>("Clips/" + asked);
            Assert.Equal(asked, clip?.Name);
            Assert.Equal(events, clip!.Events.Any(mark => mark.Text == "attack"));
        }
        // This name is the exception: it gives null and no clip under its name.
        Assert.Null(Resources.Load<Clip>("Clips/__SkillReady"));
    }, withArt);

    [Fact]
    public void People_keep_to_their_triangles_and_have_the_places_and_shapes_that_the_game_looks_for() => Play(async game =>
    {
        foreach (var template in from sex in new[] { "Man", "Woman" } from outfit in Wardrobe.Outfits.Keys select $"Bodies/{sex}/{outfit}")
        {
            var body = Resources.Load<Template>(template)!.Make();
            var detail = body.Get<BodyDetail>()!;
            // Takes a list of pieces or a single one. A piece that was not found is null and fails
            // the test here.
            static int Triangles(params IEnumerable<SceneObject?> pieces) =>
                pieces.Sum(piece => piece!.Get<SkinRenderer>()!.Mesh!.Triangles.Length / 3);
            Assert.InRange(Triangles(detail.Near), 1500, 2500);
            foreach (var (form, least, most) in new[] { (Detail.Crowd, 300, 800), (Detail.Far, 100, 250) })
            {
                // The form is set first, and switching the component off and on makes it take up
                // that form before the piece is counted.
                detail.Fixed = form;
                detail.Enabled = false;
                detail.Enabled = true;
                // The object that shows a simpler form is named after the enum value, so renaming
                // either breaks this search.
                Assert.InRange(Triangles(body.Find(form.ToString())), least, most);
            }
            foreach (var socket in new[] { "Root", "Head", "Hat", "Main Hand", "Off Hand", "RightHand",
                "LeftHand", "Din", "Dout", "SFX1", "WeaponSpine", "Armor" })
                Assert.True(body.FindNearest(socket) is not null, $"{template} has no socket \"{socket}\"");
            Assert.True(body.Get<Skeleton>()!.IsPerson);
            var shapes = detail.Near.SelectMany(piece => piece.Get<SkinRenderer>()!.Mesh!.Morphs).Select(shape => shape.Name).ToHashSet();
            // Six names with two directions make twelve shapes, such as "Morph_BellyPlus". They
            // may be spread over several pieces, and further shapes do no harm.
            Assert.Superset(new HashSet<string>(from name in new[] { "NoseWidth", "JawWidth", "BrowHeight", "Belly", "Shoulders", "Height" }
                from way in new[] { "Plus", "Minus" } select $"Morph_{name}{way}"), shapes);
        }
    }, withArt);

    [Fact]
    public void A_body_on_a_stage_shows_one_form_in_full_however_far_the_player_is() => Play(async game =>
    {
        new SceneObject("Eye").Add<Camera>();
        var body = Resources.Load<Template>("Bodies/Man/Guard")!.Make(new(0, 0, 1400), Quaternion.Identity);
        await game.Seconds(0.5);
        // Looks afresh at each call for the skins that are not forced off.
        IEnumerable<SceneObject> Shown() => body.GetAllInChildren<SkinRenderer>().Where(skin => !skin.ForcedOff).Select(skin => skin.Object);
        // At 1400 m from the camera the single far piece is left.
        Assert.Equal("Far", Assert.Single(Shown()).Name);
        // What a stage does with everything that it is given.
        foreach (var part in body.Tree()) part.Layer = Layers.Stage;
        // This switches on the pieces of all forms at once, so the body has to hide the simpler
        // ones again by itself.
        foreach (var renderer in body.GetAllInChildren<Renderer>(inactive: true)) renderer.ForcedOff = false;
        await game.Seconds(0.5);
        // The distance has not changed, so it is the layer that brings back the near form, with
        // its pieces in their usual order.
        Assert.Equal(body.Get<BodyDetail>()!.Near, Shown());
    }, withArt);

    [Theory]
    [InlineData("Bodies/Woman/Guard", "Sit")]
    [InlineData("Bodies/Man/Traveller", "Sit")]
    [InlineData("Bodies/Man/Merchant", "Walk")]
    [InlineData("Bodies/Man/Guard", "Die")]
    public void Nobody_sinks_into_the_floor_and_cloth_comes_to_lie_on_it(string template, string name) => Play(async game =>
    {
        var body = Resources.Load<Template>(template)!.Make();
        var clip = Resources.Load<Clip>("Clips/" + name)!;
        var baked = new Mesh();
        // Five moments from the first pose to the last, both included.
        for (var moment = 0; moment <= 4; moment++)
        {
            clip.PoseAt(clip.Length * moment / 4, body);
            foreach (var piece in body.Get<BodyDetail>()!.Near)
            {
                // The same mesh is filled anew for each piece, so it must be read before the next
                // Bake.
                piece.Get<SkinRenderer>()!.Bake(baked);
                Assert.True(baked.Positions.Min(place => place.Y) > -0.03f, $"{piece} at {moment}/4");
            }
        }
    }, withArt);

    /// <summary>The corners of the thighs that a shirt covers at rest are still below it, seen from above.</summary>
    [Theory]
    [InlineData("Bodies/Man/Traveller")]
    [InlineData("Bodies/Woman/Traveller")]
    public void A_shirt_lies_over_the_legs_in_every_pose(string template) => Play(async game =>
    {
        var body = Resources.Load<Template>(template)!.Make();
        Mesh shirt = new(), trousers = new();
        PoseAt("Stand", 0);
        // Picks the corners at thigh height that have the shirt within 11 cm along their normal
        // while standing. Their numbers stay valid in the other poses because baking moves corners
        // but keeps their order.
        int[] covered = [.. Enumerable.Range(0, trousers.Positions.Length)
            .Where(corner => trousers.Positions[corner].Y is > 0.74f and < 0.95f && IsCovered(corner, within: 0.11f))];
        // With hardly any corners picked, the share checked below would say nothing.
        Assert.True(covered.Length > 30);
        foreach (var clip in ("Walk Run Back Jump Attack1 Attack2 Attack3 Thrust Sweep Kick Hurl Hit Die DieWoman SitDown Sit StandUp Ride Dance "
            + "Charge Quarry Gather Shake").Split(' '))
            for (var moment = 1; moment <= 6; moment++)
            {
                PoseAt(clip, moment / 6f);
                // Corners that no longer face upwards are left out, since cloth hangs away from
                // them. The reach grows to 35 cm because a shirt may stand well off a bent leg.
                var bare = covered.Count(corner => trousers.Normals[corner].Y > 0.2f && !IsCovered(corner, within: 0.35f));
                // A few corners may show: of 40, up to 5 pass and 6 fail.
                Assert.True(bare < covered.Length * 0.15f, $"{clip} at {moment}/6: {bare} of {covered.Length} corners have come through");
            }

        // Poses the body at a share of the clip's length, then bakes both garments, so that
        // IsCovered compares them in the same pose.
        void PoseAt(string clip, float share)
        {
            var played = Resources.Load<Clip>("Clips/" + clip)!;
            played.PoseAt(played.Length * share, body);
            body.FindNearest("Torso_Tunic")!.Get<SkinRenderer>()!.Bake(shirt);
            body.FindNearest("Hips_Trousers")!.Get<SkinRenderer>()!.Bake(trousers);
        }

        // Sends a ray from the corner along its normal and looks for a triangle of the shirt that
        // it meets within the given reach (the Möller–Trumbore test). It goes through the whole
        // shirt for each corner and stops at the first hit.
        bool IsCovered(int corner, float within)
        {
            Vector3 from = trousers.Positions[corner], way = trousers.Normals[corner];
            for (var i = 0; i < shirt.Triangles.Length; i += 3)
            {
                var a = shirt.Positions[shirt.Triangles[i]];
                Vector3 ab = shirt.Positions[shirt.Triangles[i + 1]] - a, ac = shirt.Positions[shirt.Triangles[i + 2]] - a;
                Vector3 across = Vector3.Cross(way, ac), aside = Vector3.Cross(from - a, ab);
                var size = Vector3.Dot(ab, across);
                // Zero means that the ray runs parallel to the triangle or that the triangle has
                // no area; dividing by it would give no usable numbers.
                if (size == 0) continue;
                float u = Vector3.Dot(from - a, across) / size, v = Vector3.Dot(way, aside) / size, far = Vector3.Dot(ac, aside) / size;
                // u and v place the hit inside the triangle, and far is its distance in lengths of
                // the normal. A negative far lies behind the corner, where a shirt covers nothing.
                if (u >= 0 && v >= 0 && u + v <= 1 && far > 0 && far < within) return true;
            }
            return false;
        }
    }, withArt);

    /// <summary>Portraits are framed by these boxes.</summary>
    [Theory]
    [InlineData("Stand", 1.8f, 2.0f, 1.1f)]
    [InlineData("Sit", 0.8f, 1.4f, 1.6f)]
    public void The_box_around_somebody_fits_the_pose(string name, float lowest, float highest, float widest) => Play(async game =>
    {
        // Made away from the origin, so that a box which forgets the place of the body fails: 1 is
        // taken off the height below, and the middle must be near X = 3.
        var body = Resources.Load<Template>("Bodies/Man/Traveller")!.Make(new(3, 1, 0), Quaternion.Identity);
        Resources.Load<Clip>("Clips/" + name)!.PoseAt(0, body);
        // Joins the boxes of the pieces into one around the whole body.
        var box = body.Get<BodyDetail>()!.Near.Select(piece => piece.Get<SkinRenderer>()!.Bounds).Aggregate((all, one) => all.Including(one));
        Assert.InRange(box.Max.Y - 1, lowest, highest);
        Assert.InRange(box.Size.X, 0.4f, widest);
        Assert.Equal(3, box.Centre.X, 0.15f);
    }, withArt);

    [Fact]
    public void People_near_by_blink_and_look_about() => Play(async game =>
    {
        new SceneObject("Eye").Add<Camera>();
        var head = Resources.Load<Template>("Bodies/Woman/Traveller")!.Make(new(0, 0, 2), Quaternion.Identity)
            .FindNearest("Head_Bare")!.Get<SkinRenderer>()!;
        var blinks = 0;
        var shut = false;
        var glances = new HashSet<float>();
        for (var frame = 0; frame < 30 * 20; frame++)
        {
            await game.Frames();
            var now = head.Morph("Blink") > 60;
            // Counts the moment when the eyes shut, not the frames they stay shut, so a blink of
            // several frames counts once.
            if (now && !shut) blinks++;
            shut = now;
            glances.Add(MathF.Round(head.Morph("Glance")));
        }
        Assert.InRange(blinks, 3, 20);
        // The lowest and highest glance must lie more than 20 apart, which a fixed look or a
        // slight tremble does not reach.
        Assert.True(glances.Max() - glances.Min() > 20, "She only stares ahead.");
    }, withArt);

    [Fact]
    public void A_copy_of_a_living_person_moves_by_itself() => Play(async game =>
    {
        var body = Resources.Load<Template>("Bodies/Woman/Guard")!.Make();
        body.Add<ClipMixer>().Play(Resources.Load<Clip>("Clips/Sit")!);
        // The body is copied in the middle of playing, so the copy is taken with a running mixer
        // and a posed skeleton.
        await game.Frames(5);
        var copy = body.Copy();
        copy.Get<ClipMixer>()!.Play(Resources.Load<Clip>("Clips/Stand")!);
        await game.Frames(5);
        SceneObject Hips(SceneObject of) => of.Get<Skeleton>()![BodyBone.Hips]!;
        // The copy stands while the other still sits, so its hips are higher. Shared bones would
        // give a difference of zero.
        Assert.True(Hips(copy).Position.Y - Hips(body).Position.Y > 0.6f);
        // The skin must hang on the bones of the copy; left on the old ones it would follow the
        // other body.
        Assert.Same(Hips(copy), copy.GetInChildren<SkinRenderer>()!.Bones[0]);
        // A copy already has the shadow it was copied with and must not make a second one.
        Assert.Single(copy.Children, child => child.Name == "Shadow");
    }, withArt);

    [Fact]
    public void The_state_table_of_people_finds_all_its_clips() => Play(async game =>
    {
        var table = Resources.Load<StateTable>("Animation/person")!;
        // These three names have clips without tracks, in the order of the table. Another name
        // here means a state whose clip has no movement.
        Assert.Equal(["__SkillReady", "__SkillCast", "__SkillAtv"], table.Clips.Where(clip => clip.Tracks.Count == 0).Select(clip => clip.Name));
        var animator = Resources.Load<Template>("Bodies/Man/Guard")!.Make().Add<Animator>(animator => animator.Table = table);
        animator.SetBool("Sitdown", true);
        await game.Seconds(2);
        Assert.True(animator.Current.Is("02_ASU_SIT"));
        // A path that climbs out of its folder gives null.
        Assert.Null(Resources.Load<StateTable>("Animation/../settings/secret"));
    }, withArt with { ContentFolder = Content });

    static string Content
    {
        // Climbs from the folder of the test program to the one that holds the solution file. The
        // tests must run somewhere below it: at the root of the disk there is no parent, and the
        // next Path.Combine throws on null.
        get
        {
            var folder = AppContext.BaseDirectory;
            while (!File.Exists(Path.Combine(folder, "Qel.slnx"))) folder = Path.GetDirectoryName(folder)!;
            return Path.Combine(folder, "content");
        }
    }
}
