/*
 * Tests the small parts of the canvas HUD: tool bar and rankings, countdown, fight button, region
 * notice, mail mark, level gate, touch stick and map plate. Most tests reach a part from outside,
 * either by an event of the client through Tell, by a server message through Hear, or by a change
 * in the world through Arrange and Try. They then read whether its CanvasGroup, box or image
 * shows. Several send broken or repeated messages as well, since the parts must hold out against
 * them.
 */
using Qel;
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>The small pieces of the canvas's HUD, and the rankings that its bar opens.</summary>
public class HudPieceTests
{
    /// <summary>
    /// The event is raised inside the client, with no server involved; two frames are left for the
    /// part to react and redraw.
    /// </summary>
    static async Task Tell(Visit visit, string happened, string what)
    {
        SelvaneEventSystem.DispatchEvent(happened, what);
        await visit.Game.Frames(2);
    }

    /// <summary>
    /// Asks the CanvasGroup and not the object, since a part may hide and still be there to hear
    /// the next event. It works only for parts that have such a group.
    /// </summary>
    static bool IsShown<T>() where T : Component => Find<T>().Get<CanvasGroup>()!.Shown;

    [Fact]
    public void The_bar_opens_the_rankings_and_a_click_turns_to_another() => OnTheCanvas(async visit =>
    {
        var bar = Find<CanvasToolBarMenu>();
        await visit.Arrange("standing 40");
        await visit.PressTool("RankingsPanel");
        var rankings = Find<CanvasRanking>();
        Assert.Equal("1. Ann", TextsOn(rankings.Slots.First())[0]);
        await visit.Game.Click(rankings.menuGrid.GetAllInChildren<CanvasRankingMenuSlot>()[1]);
        await visit.Painted();
        Assert.Empty(rankings.Slots);

        // The message claims two billion rows and brings two, the second with an unreadable colour
        // and no value. The list has to stop where the rows end, and the tag in the first name
        // must appear as text.
        await visit.Hear("sv.RANKING_UPDATE", new()
        {
            ["id"] = 1, ["num"] = 2_000_000_000, ["name0"] = "<b>Ana", ["color0"] = "#00FF00", ["value0"] = 7L,
            ["name1"] = "Belan", ["color1"] = "no colour",
        });
        Assert.Equal("1. <b>Ana", TextsOn(rankings.Slots.First())[0]);
        // A negative count must clear the menu and also the rows left from the message before.
        await visit.Hear("sv.RANKING_LIST", new() { ["num"] = -1 });
        Assert.Empty(rankings.menuGrid.GetAllInChildren<CanvasRankingMenuSlot>());
        Assert.Empty(rankings.Slots);

        await visit.Game.Press(Key.Home);
        Assert.Empty(bar.Object.GetAllInChildren<CanvasToolBarButton>());
    });

    [Fact]
    public void A_double_click_on_the_bar_leaves_open_what_its_first_half_has_opened() => OnTheCanvas(async visit =>
    {
        static CanvasToolBarButton Button(string window) => Scenes.FindComponents<CanvasToolBarButton>().Single(one => one.window == window);
        // This button opens a group of further buttons, so whether it is open is read below from
        // one of those, the button of the rankings.
        var more = Scenes.Find("Quillmere Toolbar")!.FindFirst("Other windows")!.Box!;
        foreach (var button in (Component[])[Button("CharacterPanel"), more])
            for (var click = 0; click < 2; click++) await visit.ClickAt(Visitor.PlaceOf(button));
        Assert.True(Find<CanvasCharacterPanel>().IsOpen);
        Assert.True(Button("RankingsPanel").Object.Box!.IsShown);
    });

    /// <summary>
    /// Minutes appear only above sixty seconds: 60.5 gives "1:00", exactly 60 gives "60". Fractions
    /// are cut, and there are no hours, so 3600 is "60:00".
    /// </summary>
    [Theory]
    [InlineData(125.4f, "2:05")]
    [InlineData(3600f, "60:00")]
    [InlineData(60.5f, "1:00")]
    [InlineData(60f, "60")]
    [InlineData(7.2f, "7")]
    public void Minutes_show_as_long_as_there_are_any(float left, string text) => Assert.Equal(text, FightClock.Format(left));

    [Fact]
    public void A_duel_and_a_match_are_counted_down() => OnTheCanvas(async visit =>
    {
        var timer = Find<CanvasTimer>();
        // A length that is no number must not start the clock.
        await Tell(visit, EVENTS.TimerStart, "soon");
        Assert.False(IsShown<CanvasTimer>());
        await Tell(visit, EVENTS.TimerStart, "30");
        await visit.Game.Seconds(15.5f);
        // After 15.5 of 30 seconds a little under 14.5 remain: the text cuts that to 14, and the
        // bar stands just below one half, at the share that is left.
        Assert.Equal(("14", true), (timer.countdownText!.Text, timer.progress!.Value is > 0.4f and < 0.5f));
        // The duel still has some 14 seconds. The match replaces it, and its 2000 are
        // milliseconds, so the clock is gone after 2.5 seconds; read as seconds it would still be
        // showing.
        await visit.Hear("arena_started", new() { ["timeLeft"] = 2000 });
        await visit.Game.Seconds(2.5f);
        Assert.False(IsShown<CanvasTimer>());
    });

    [Fact]
    public void Outlaws_have_a_button_for_their_fights() => OnTheCanvas(async visit =>
    {
        Assert.False(IsShown<CanvasPvpButton>());
        await visit.Arrange("karma 10");
        Assert.True(IsShown<CanvasPvpButton>());
        await visit.Game.Click(Find<CanvasPvpButton>());
        await visit.Answered();
        // Read from the player's own property, so the click must have gone to the server and come
        // back, not merely changed the button.
        Assert.True(ClientAPI.GetPlayerObject()!.CheckBooleanProperty("inPvp"));
        await visit.Arrange("karma 0");
        Assert.False(IsShown<CanvasPvpButton>());
    });

    [Fact]
    public void Regions_are_named_once_and_letters_light_the_mark() => OnTheCanvas(async visit =>
    {
        var region = Find<CanvasRegions>();
        await Tell(visit, EVENTS.REGION_MESSAGE, "Mire Shore");
        Assert.Equal(("Mire Shore", true), (TextsOn(region).Single(), IsShown<CanvasRegions>()));
        await visit.Game.Seconds(4.5f);
        // By now the first notice has had time to fade, so a shown group could only come from the
        // repeated name, which must be ignored.
        await Tell(visit, EVENTS.REGION_MESSAGE, "Mire Shore");
        Assert.False(IsShown<CanvasRegions>());

        var mark = Find<CanvasNewMail>();
        await Tell(visit, EVENTS.NEW_MAIL, "");
        Assert.True(mark.image!.Enabled);
        await Tell(visit, EVENTS.MAILBOX_OPENED, "");
        Assert.False(mark.image.Enabled);

        // As after a journey, when nobody tells of them again.
        await visit.Try("letters 1");
        await visit.Game.Until(() => mark.image.Enabled);
        mark.Hide();
        // Switching the part off and on stands for a new start without a NEW_MAIL event. It has to
        // find out for itself that a letter is waiting.
        mark.Enabled = false;
        mark.Enabled = true;
        Assert.True(mark.image.Enabled);
    });

    [Fact]
    public void What_takes_a_level_waits_for_it() => OnTheCanvas(async visit =>
    {
        var gate = Put("""<Box><Picture><QelLevelGatedObject requiredLevel="30"/></Picture></Box>""")
            .GetAllInChildren<QelLevelGatedObject>().Single();
        // The order matters: the last step falls from 30 to 12, so the gate must also close again.
        foreach (var (level, isShown) in new (int, bool)[] { (29, false), (30, true), (12, false) })
        {
            await visit.SetOwn(("level", level));
            await visit.Game.Frames(2);
            // Only the box is hidden. The component has to stay active, or it would not notice
            // when the level is reached.
            Assert.Equal((isShown, true), (gate.Object.Box!.IsShown, gate.IsActive));
        }
    });

    [Fact]
    public void One_finger_has_the_stick_until_it_lets_go() => Visit.ToTheWorld(async visit =>
    {
        var stick = Find<CanvasStick>();
        (int, float, float) Finger(int number, float right, float up)
        {
            // Both offsets are measured in widths of the ring from its centre, so the test does
            // not depend on screen size. The place is taken anew for each touch.
            var ring = stick.Object.Box!.OnScreen;
            return (number, ring.Centre.X + right * ring.Width, ring.Centre.Y + up * ring.Width);
        }

        Vector2 Push() => new(VirtualAxis.Read("Horizontal"), VirtualAxis.Read("Vertical"));
        await visit.Touch(InputKind.PointerDown, Finger(1, 0, 0));
        // Two widths up lies far outside the ring, yet the push must be cut to a length of one,
        // which gives (0, 1).
        await visit.Touch(InputKind.PointerMove, Finger(1, 0, 2));
        await visit.Touch(InputKind.PointerDown, Finger(2, 0.4f, 0));
        // The second finger goes down and up inside the ring. It may neither turn the stick nor
        // release it while the first one still holds it.
        await visit.Touch(InputKind.PointerUp, Finger(2, 0.4f, 0));
        Assert.True(Vector2.Distance(Push(), new(0, 1)) < 0.02f, $"The stick says {Push()}.");
        await visit.Touch(InputKind.PointerUp, Finger(1, 0, 2));
        Assert.Equal(Vector2.Zero, Push());
    }, new() { Ui = "canvas", Touch = true });

    [Fact]
    public void The_plate_below_the_map_names_where_the_player_stands_also_beyond_all_regions() => OnTheCanvas(async visit =>
    {
        string Place() => TextsOn(Find<CanvasRegionMinimap>()).Single();
        var land = Place();
        // Outside any region the plate falls back to the name of the map.
        Assert.Equal(QelAtlasWindow.CurrentMapName(), land);
        var shore = new SceneObject("Shore") { Position = visit.Player.Position };
        // The box is 20 wide around the player's place and a trigger, so the player stands in it
        // without being pushed out.
        shore.Add<BoxCollider>(static room => (room.Size, room.IsTrigger) = (new(20, 20, 20), true));
        shore.Add<Region>(static region => region.regionName = "Mire Shore");
        await visit.Game.Until(() => Place() == "Mire Shore");
        // Moves the region and not the player: 100 to the side is well beyond the box's half width
        // of 10, so the plate has to return to the name of the land.
        shore.Position += new Vector3(100, 0, 0);
        await visit.Game.Until(() => Place() == land);
    });
}
