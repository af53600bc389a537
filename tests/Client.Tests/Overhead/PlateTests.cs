/*
 * Checks the plates over characters and the signs in the world: their words, colours, height,
 * facing and when they give way. Most tests enter the yard through Visit, meet a character, change
 * its properties and wait until the plate shows the result. Shown gives the words without markup,
 * while Visit.WordsOver keeps the tags and so shows the colours; Text gives the label's object for
 * tests of place and rotation. Two small components move a body or the camera late in the frame,
 * when a plate could most easily lag behind.
 */
using Qel;
using Selvane;

namespace Tests.Overhead;

public class PlateTests
{
    /// <summary>
    /// Besides the tags, the invisible word joiners (U+2060) are taken out, so that expected words
    /// can be written plainly.
    /// </summary>
    static string Shown(SelvaneObjectNode who) => RichText.Strip(Visit.WordsOver(who)).Replace("\u2060", "");

    static SceneObject Text(SelvaneObjectNode who) => Visit.PlateOf(who).NameRichLabel!.Object;

    [Fact]
    public void A_name_takes_the_colour_of_the_weightiest_thing_that_is_true() => Visit.ToTheYard(async visit =>
    {
        var settings = SelvaneSettings.Instance!;
        await visit.SetOwn(("guildName", "Reed Walkers"), ("qelPkWorld", 0));
        var other = await visit.MeetNamed("Harun", new(2, 0, 4));
        (string Key, object Value, string Colour)[] steps =
        [
            ("reaction", "friendly", "#D9BE88"), ("reaction", 1, "#FFFFFF"), ("aggressive", true, settings.MobNameEnemyColorHash),
            ("guildName", "Reed Walkers", "#A0F0A0"), ("pvpMark", 1, settings.MobNamePvpAttackedColorHash),
            ("pvpMarkTime", 10, "#A0F0A0"), ("pvpMark", 2, settings.MobNamePvpFullColorHash), ("qelPkState", 2L, "#D4574B"),
        ];
        // No change is taken back, so each step is judged on top of those before it. Mark 1 hides
        // the guild's #A0F0A0, and with ten seconds left that colour comes through again because
        // the mark blinks; Until needs to see it just once.
        foreach (var (key, value, colour) in steps)
        {
            await visit.Change(other, (key, value));
            await visit.Game.Until(() => Visit.WordsOver(other).StartsWith($"<{colour}>Harun", StringComparison.Ordinal), 2, $"{key} gives {colour}");
        }
        // The player's own name stays brighter, whatever marks he bears.
        await visit.SetOwn(("pvpMark", 2), ("qelPkState", 2));
        await visit.Game.Until(() => Visit.WordsOver(visit.Player).StartsWith("<#FF8A78>", StringComparison.Ordinal), 2);
    });

    /// <summary>
    /// 10.5 lies before the blinking and -1 after its end. 3.6, 3.3 and 3.1 give on, off and on
    /// again within half a second.
    /// </summary>
    [Theory]
    [InlineData(3.6, true), InlineData(3.3, false), InlineData(3.1, true), InlineData(10.5, false), InlineData(-1, false)]
    public void The_mark_of_the_attacked_blinks_in_its_last_seconds(double left, bool flashes) => Assert.Equal(flashes, SelvaneMobName.Flashes(left));

    [Fact]
    public void A_full_plate_has_its_lines_in_order_and_follows_a_late_name() => Visit.ToTheYard(async visit =>
    {
        var other = await visit.MeetNamed("Devaki", new(2, 0, 4), Visit.EveryHonour);
        Assert.Equal("PK  Devaki\n<Keeper of the Ford>\n<Lamplighter>\nReed Walkers", Shown(other));
        // An emptied property must take its whole line along: "<Lamplighter>" goes without leaving
        // a gap, and "PvP" gets a line of its own where "PK" stood before the name.
        await visit.Change(other, ("displayName", "Devi"), ("inPvp", true), ("qelPkOn", 0), ("qelPatron", 0), ("title", ""));
        Assert.Equal("PvP\nDevi\n<Keeper of the Ford>\nReed Walkers", Shown(other));
        await visit.Change(other, ("nameDisplay", false));
        Assert.Equal("", Shown(other));
    });

    [Fact]
    public void What_other_players_wrote_is_never_read_as_markup() => Visit.ToTheYard(async visit =>
    {
        // Holds a tag, a line break and far too many letters. On the plate the angle brackets
        // become ‹ and ›, the break becomes a space, and the end is cut off with "…".
        var hostile = "<size=900>a\nb</size>" + new string('x', 1000);
        var other = await visit.MeetNamed(hostile, new(2, 0, 4),
            ("shopTitle", hostile), ("subTitle", "#FF0000"), ("title", "sprite=0"), ("guildName", "<#7AB2D6>" + hostile));
        var lines = Shown(other).Split('\n');
        // These two lines are set in angle brackets by the plate itself, so "sprite=0" turns into
        // "<sprite=0>", which looks like a tag. That Strip leaves it standing proves that it is
        // taken as words.
        Assert.Equal(["<#FF0000>", "<sprite=0>"], lines[2..4]);
        Assert.All([lines[0], lines[1], lines[4]], line => Assert.Matches("^‹size=900›a b‹/size›x{1,40}…$", line));
        // A colour at the head of a guild's name does stay a tag, while the rest of that name is
        // treated like the others.
        Assert.Contains("<#7AB2D6>", Visit.WordsOver(other));
    });

    [Fact]
    public void A_rival_is_masked_steadily_and_wears_his_factions_colour() => Visit.ToTheYard(async visit =>
    {
        await visit.SetOwn(("faction", 9));
        var rival = await visit.MeetNamed("Harun of the Ford", new(2, 0, 4), ("rpColorName", true), ("faction", 11), ("qelPkOn", true));
        await visit.Game.Until(() => Visit.WordsOver(rival).StartsWith("<#B493EA", StringComparison.OrdinalIgnoreCase));
        var mask = Shown(rival);
        // "Harun of the Ford" has 17 characters with its spaces, and the mask has as many. It must
        // be the same after five seconds, so it may not be drawn by lot anew at each refresh.
        Assert.Matches("^[Oo]{17}$", mask);
        await visit.Game.Seconds(5);
        Assert.Equal(mask, Shown(rival));
        // The player is of faction 9 as well, so the rival is now one of his own and the name is
        // shown.
        await visit.Change(rival, ("faction", 9));
        Assert.Equal("Harun of the Ford", Shown(rival));
    });

    [Fact]
    public void A_fighters_rank_stands_before_the_name_as_long_as_the_player_wants_that() => Visit.ToTheYard(async visit =>
    {
        var fighter = await visit.MeetNamed("Devi", new(2, 0, 4), ("rpChangeName", true), ("pvpRankName", "Seeker Level 2"));
        await visit.Game.Until(() => Shown(fighter) == "Seeker Level 2 - Devi");
        // No property of the fighter changes here; the plate has to notice the setting by itself.
        SelvaneSettings.Instance!.GetGeneralSettings().showPvpTitle = false;
        await visit.Game.Until(() => Shown(fighter) == "Devi");
    });

    [Fact]
    public void Name_emblem_and_mark_go_together_with_distance_and_death_and_outlast_a_missing_camera() => Visit.ToTheYard(async visit =>
    {
        var other = await visit.MeetNamed("Devaki", new(2, 0, 4), Visit.EveryHonour);
        // Counts the visible renderers under the label: three with name, emblem and mark. One or
        // two would mean that a part was left behind, and the wait would run out.
        Task Shows(int parts) => visit.Game.Until(() => Text(other).GetAllInChildren<Renderer>().Count(part => part.Enabled) == parts, 2);
        await Shows(3);
        Visit.PlateOf(other).renderDistance = 1;
        await Shows(0);
        var camera = Camera.Main!;
        // The plate must live through half a second of frames without this camera and still come
        // back once its reach is 50 again.
        camera.Enabled = false;
        await visit.Game.Seconds(0.5);
        camera.Enabled = true;
        Visit.PlateOf(other).renderDistance = 50;
        await Shows(3);
        await visit.Change(other, ("deadstate", true));
        await Shows(0);
    });

    [Fact]
    public void A_plate_stands_just_over_its_body_holds_still_under_effects_and_sinks_with_a_head() => Visit.ToTheYard(async visit =>
    {
        // Measured from the body's own position, so that uneven ground does not matter.
        float Height(SelvaneObjectNode who) => Text(who).Position.Y - who.SceneObject!.Position.Y;
        var person = await visit.MeetNamed("Devaki", new(2, 0, 4));
        var lion = await visit.Meet("Creatures/Lion", new(-2, 0, 4), 0);
        await visit.Game.Seconds(3);
        var standing = Height(person);
        Assert.InRange(standing, 1.8f, 2.3f);
        Assert.InRange(Height(lion), 1f, 1.9f);

        // The bubble is a renderer four units up and a child of the body. A plate that counted it
        // as part of the body's size would jump upwards.
        var before = Height(lion);
        foreach (var who in (SelvaneObjectNode[])[person, lion])
            new SceneObject("Bubble", who.SceneObject) { LocalPosition = Vector3.Up * 4 }.Add<MeshRenderer>(look =>
                look.Mesh = OndaraFxEffect.Quad());
        await visit.Game.Seconds(2);
        Assert.Equal(standing, Height(person), 0.07);
        Assert.Equal(before, Height(lion), 0.01);

        await visit.Change(person, ("sitState", 1));
        // The plate follows the head and not a fixed height, so sitting must bring it down by more
        // than half a unit; the pose gets up to five seconds.
        await visit.Game.Until(() => Height(person) < standing - 0.5f, 5);
    });

    [Fact]
    public void A_name_faces_the_player_also_while_its_bearer_whirls_round() => Visit.ToTheYard(async visit =>
    {
        var dancer = await visit.MeetNamed("Devaki", new(2, 0, 4));
        // The label must exist before the loop, which reads its rotation in the very next frame.
        await visit.Game.Until(() => Visit.PlateOf(dancer).NameRichLabel is { Enabled: true });
        dancer.SceneObject!.Add<Whirl>();
        for (var i = 0; i < 5; i++)
        {
            await visit.Game.Frames(1);
            Assert.InRange(Quaternion.Angle(Text(dancer).Rotation, Camera.Main!.Object.Rotation), 0, 1);
        }
    });

    /// <summary>Turns a body as late in each frame as a caster turns to the foe.</summary>
    sealed class Whirl : Component
    {
        /// <summary>
        /// Five turns of 130 degrees leave the body at 130, 260, 30, 160 and 290 degrees from its
        /// start. None is near 0, so a name that turned with the body could not pass the limit of 1
        /// degree by chance.
        /// </summary>
        protected internal override void OnLateFrame() => Object.Rotation = Quaternion.About(Vector3.Up, 130) * Object.Rotation;
    }

    [Fact]
    public void In_a_crowd_a_name_gives_way_to_a_nearer_one_and_comes_back() => Visit.ToTheYard(async visit =>
    {
        var far = await visit.MeetNamed("Devaki", new(2, 0, 9));
        var eye = Camera.Main!.Object.Position;
        // Compares exactly, so fading has to end at a full 0 or 1 and not merely come close.
        Task Seen(SelvaneObjectNode who, float clarity) => visit.Game.Until(() => Visit.PlateOf(who).NameRichLabel!.Colour.A == clarity, 2);
        await Seen(far, 1);
        // Four fifths of the way from the eye to the far one, and put on the ground: nearer, and
        // in the same direction.
        var near = await visit.MeetNamed("Harun", Vector3.Lerp(eye, new(2, 0, 9), 0.8f) with { Y = 0 });
        // HeldHigh reads both labels in each late frame and would fail on one that is not there
        // yet.
        await visit.Game.Until(() => Visit.PlateOf(near).NameRichLabel is not null);
        // Whatever the ground between them does: one name right before the other.
        Camera.Main.Object.Add<HeldHigh>(held => held.Over = () => (Text(near).Position, Text(far).Position));
        await Seen(far, 0);
        await Seen(near, 1);
        // Hides the near name by its reach alone; its bearer stays in place, so the far name comes
        // back because no name covers it.
        Visit.PlateOf(near).renderDistance = 1;
        await Seen(far, 1);
    });

    [Fact]
    public void A_name_can_be_read_through_a_light_on_the_screen_but_not_through_a_window() => Visit.ToTheYard(async visit =>
    {
        var label = Visit.PlateOf(await visit.MeetNamed("Devaki", new(2, 0, 9))).NameRichLabel!;
        await visit.Game.Until(() => label.Colour.A == 1, 2);
        // White in the middle and clear at the rim. As a background image it must not count as a
        // cover, though it lies over most of the screen.
        var light = GradientPicture.Radial(new(0.5f, 0.5f), new(0, Colour.White), new(1, Colour.White.WithAlpha(0)));
        var cover = new Element
        {
            Style = { Position = Placement.Absolute, Top = 0, Left = 0, Width = Length.Percent(90), Height = Length.Percent(90), BackgroundImage = light },
        };
        visit.Hud.Add(cover);
        // Nothing is expected to change, so there is nothing to wait for; the time gives a wrong
        // fade the chance to show.
        await visit.Game.Seconds(0.6f);
        Assert.Equal(1, label.Colour.A);
        // The same element with a solid background colour counts as a window, and the name behind
        // it must go.
        cover.Style.BackgroundColour = Colour.Black;
        await visit.Game.Until(() => label.Colour.A == 0, 2);
        cover.RemoveFromParent();
        await visit.Game.Until(() => label.Colour.A == 1, 3);
    });

    /// <summary>Keeps the camera on the line through two places.</summary>
    [Order(ComponentStep.Last)]
    sealed class HeldHigh : Component
    {
        /// <summary>
        /// Has to be set while the component is added, since each late frame calls it.
        /// </summary>
        public Func<(Vector3 Near, Vector3 Far)> Over = null!;

        /// <summary>
        /// Comes last, so that the place given here holds against whatever else moves the camera in
        /// the same frame.
        /// </summary>
        protected internal override void OnLateFrame()
        {
            var (near, far) = Over();
            // Goes six units on from the near place, away from the far one, and looks back along
            // the line: with near at z 8 and far at z 10 the camera stands at z 2. The two places
            // must differ, or there is no direction.
            Object.SetPlace(near + (near - far).Normalised * 6, Quaternion.Look(far - near));
        }
    }

    [Fact]
    public void A_sign_grows_with_distance_and_hides_beyond_its_reach() => Visit.ToTheYard(async visit =>
    {
        WorldText Put(string term, float away)
        {
            // Hangs on the camera, so that the distance is exactly the one given, wherever the
            // camera stands.
            var place = new SceneObject("Sign", Camera.Main!.Object) { LocalPosition = Vector3.Forward * away };
            place.Add<SelvaneObjectText>(sign => (sign.textfield, sign.height) = (term, 0));
            return place.Child("obj").Child("ObjectText").Add<WorldText>();
        }

        var near = Put("Signs/Market", 25);
        var far = Put("Signs/Market", 50.1f);
        var unknown = Put("Signs/Nowhere", 5);
        await visit.Game.Frames(3);
        // At 25 the sign is seen and at 50.1 it is out of reach. A term that has no text leaves
        // the sign empty and does not show the term itself.
        Assert.Equal(("The Market", true, false, ""), (near.Text, near.Enabled, far.Enabled, unknown.Text));
        Assert.Equal(3, near.Size, 0.01);
    });
}
