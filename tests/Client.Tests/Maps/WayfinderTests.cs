/*
 * Tests the large map window and the calculations behind both maps. The first group plays in a
 * running world with keys, pointer and touches, and reads the result from the window's labels and
 * styles. The second group calls the layout, zoom, projection and wording code directly with plain
 * numbers, and needs no game.
 */
using Qel;

namespace Tests.Maps;

public class WayfinderTests
{
    [Fact]
    public void M_goes_from_no_map_over_the_minimap_and_the_whole_map_to_none() => Visit.ToTheWorld(async visit =>
    {
        await visit.GoTo("Qel_MainWorld");
        await visit.Game.Press(Key.M);
        await visit.Game.Until(() => QelMinimap.Shown);
        await visit.Game.Press(Key.M);
        Assert.True(QelWayfinderWindow.IsOpen);
        await visit.Game.Press(Key.M);
        // Lets both maps finish closing before they are checked.
        await visit.Game.Seconds(0.5);
        Assert.False(QelWayfinderWindow.IsOpen || QelMinimap.Shown);
    });

    [Fact]
    public void In_the_touch_form_M_opens_the_whole_map_at_once_also_where_there_is_none() => Visit.ToTheWorld(async visit =>
    {
        // The player is still where the visit begins, in a yard without a map. The window must
        // open all the same and show that place's name.
        await visit.Game.Press(Key.M);
        Assert.True(QelWayfinderWindow.IsOpen);
        Assert.Equal("YARD", visit.Wayfinder.Need<Label>("Title").Text);
    }, new() { Touch = true });

    [Fact]
    public void The_list_is_searched_by_words_and_Escape_first_leaves_the_field() => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut("Wood");
        await visit.OpenWayfinder();
        await visit.LookUp("Creatures", "");
        string[] ghosts = ["Possessed Mlecchas", "Mourning Shade", "Restless Preta"];
        string[] nearTheVillage = ["Practice dummy", "Barley jackal", "Mire", "Drowned pilgrim", "Temple lion", "Stonewarden"];
        // The full list in its order, 6 + 3 + 2 = 11 names, which is the 11 in the count below.
        Assert.Equal([.. nearTheVillage, .. ghosts, "Mire Mother", "The Drowned King"], visit.Listed);
        // Both words must occur, in any order and letter case, and double spaces don't matter.
        // That leaves out Mire, which lacks "moth".
        await visit.LookUp("Creatures", "moth  MIRE");
        Assert.Equal(["Mire Mother"], visit.Listed);
        Assert.Equal("1 OF 11", visit.Wayfinder.Need<Label>("ResultCount").Text);

        // What stands under another tab is found as well.
        await visit.LookUp("People", "moth  MIRE");
        Assert.Equal(["Mire Mother"], visit.Listed);
        // A tag in the search is ordinary text that matches no name. It must not upset the list.
        await visit.LookUp("People", "<b>x ");
        Assert.Empty(visit.Listed);
        // The first Escape only takes the focus from the search field, and the second closes the
        // window.
        await visit.Game.Press(Key.Escape);
        Assert.True(QelWayfinderWindow.IsOpen);
        await visit.Game.Press(Key.Escape);
        Assert.False(QelWayfinderWindow.IsOpen);
    });

    [Fact]
    public void A_tap_picks_a_pin_or_a_spot_and_a_drag_picks_nothing() => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut();
        await visit.OpenWayfinder();
        var name = visit.Wayfinder.Need<Label>("SelName");
        var map = visit.Wayfinder.Need("Map");
        var meadow = map.FindAllByClass("wf-pin--place").Single(pin => pin.UserData is Destination { Name: "The Meadow" });
        // Begins on a pin but ends elsewhere. The legend is still displayed, which means that
        // nothing was picked.
        await visit.Game.Drag(meadow, visit.Wayfinder.Need("Coords"));
        Assert.True(visit.Wayfinder.Need("Legend").Displayed);

        await visit.Game.Click(meadow);
        await visit.Game.Seconds(0.5);
        Assert.Equal("The Meadow", name.Text);
        // A click on the map away from any pin picks the bare spot, which goes by the general name
        // "Map pin".
        await visit.Game.Click(map);
        await visit.Game.Frames(2);
        Assert.Equal("Map pin", name.Text);
    });

    [Fact]
    public void The_wheel_and_a_pinch_zoom_and_a_double_tap_shows_all_again() => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut();
        await visit.OpenWayfinder();
        var map = visit.Wayfinder.Need("Map");
        // From the map's own units over the panel to the screen, because pointer events are given
        // in screen coordinates.
        var middle = map.Panel!.ToScreen(map.ToPanel(map.Place.Size / 2));
        var (x, y) = (middle.X, middle.Y);
        // Reads the scale anew on each call, so it can be compared after every gesture.
        float Zoom() => map.Need("MapZoom").Style.Scale!.Value.X;

        // The wheel acts on what is under the pointer, so the pointer has to be over the map
        // first.
        await visit.Game.Point(InputKind.PointerMove, new(x, y));
        await visit.TurnWheel(1);
        Assert.Equal(1.15f, Zoom(), 0.01f);
        // The fingers go from 80 to 160 apart, which doubles the zoom of 1.15 to 2.3.
        await visit.Touch(InputKind.PointerDown, (1, x - 40, y), (2, x + 40, y));
        await visit.Touch(InputKind.PointerMove, (1, x - 80, y), (2, x + 80, y));
        await visit.Touch(InputKind.PointerUp, (1, x - 80, y), (2, x + 80, y));
        Assert.Equal(2.3f, Zoom(), 0.05f);
        // Lifting the fingers after a pinch must not count as a tap that picks a spot.
        Assert.True(visit.Wayfinder.Need("Legend").Displayed);
        await visit.ClickAt(new(x, y));
        await visit.ClickAt(new(x, y));
        Assert.Equal(1, Zoom());
    });

    [Fact]
    public void It_stays_closed_until_every_owner_has_let_go() => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut();
        await visit.OpenWayfinder();
        // Two owners hold the window shut: "chakra" and the one without a name. Releasing with an
        // empty name lets go of the second only, so Open is still refused until "chakra" lets go
        // too.
        QelWayfinderWindow.SuspendForModal("chakra", true);
        QelWayfinderWindow.SuspendForModal(true);
        QelWayfinderWindow.SuspendForModal("", false);
        QelWayfinderWindow.Open();
        Assert.False(QelWayfinderWindow.IsOpen);
        QelWayfinderWindow.SuspendForModal("chakra", false);
        QelWayfinderWindow.Open();
        Assert.True(QelWayfinderWindow.IsOpen);
    });

    /// <summary>
    /// The map takes the full height while at least 840 remain beside it: 1300 - 460 = 840. The
    /// rail is stacked at 1500, with 900 left, but not at 2000, with 1400 left. Upright, the map
    /// takes the whole width.
    /// </summary>
    [Theory]
    [InlineData(2000, 600, false, 600, false)]
    [InlineData(1500, 600, false, 600, true)]
    [InlineData(1300, 600, false, 460, true)]
    [InlineData(500, 1200, true, 500, true)]
    public void The_map_leaves_the_rail_its_room(float width, float height, bool isPortrait, float side, bool isStacked) =>
        Assert.Equal((side, isStacked), QelWayfinderWindow.Arrange(new(width, height), isPortrait));

    [Fact]
    public void Zooming_keeps_the_point_under_the_pointer_and_the_picture_over_the_frame()
    {
        var zoom = new MapZoom { Size = new(400, 400) };
        // The 9 is cut to the largest zoom of 4, and the point (100, 300) must still lie under the
        // pointer after the cut.
        zoom.ZoomAbout(new(100, 300), new(100, 300), 9);
        Assert.Equal((4, new Vector2(100, 300)), (zoom.Zoom, zoom.FrameToMap(new(100, 300))));
        // At zoom 4 the picture is 1600 wide in a frame of 400, so the pan can go from -1200 to 0.
        // Both directions are pushed past their end here.
        zoom.Move(new(5000, -5000));
        Assert.Equal(new(0, -1200), zoom.Pan);
        // Would fall below 1, where the picture no longer fills the frame. It stops at 1, and
        // there the pan has no room but zero.
        zoom.ZoomCentre(0.2f);
        Assert.Equal((1, Vector2.Zero), (zoom.Zoom, zoom.Pan));
    }

    [Fact]
    public void The_turned_minimap_shows_ahead_above_and_gives_the_same_spot_back()
    {
        var coords = new OndaraMapCoords { worldOrigin = Vector3.Zero, worldSize = 600 };
        // A window of 260 reaches 130 to either side, so a centre at x = 10 is pushed to 130 to
        // stay on the map, while z = 300 is free.
        var view = new MinimapView(MinimapView.ClampedWindowCentre(new(10, 0, 300), coords, 260), Span: 260, Yaw: 90, Radius: 130);
        Assert.Equal(new(130, 0, 300), view.Centre);
        // Facing along x, a point 50 metres ahead is drawn 50 units above the middle: 130 - 50 =
        // 80. WorldAt must undo this exactly.
        Assert.InRange(Vector2.Distance(new(130, 80), view.DiscPoint(new(180, 0, 300))), 0, 0.01f);
        Assert.InRange(Vector3.Distance(new(180, 0, 300), view.WorldAt(new(130, 80))), 0, 0.01f);
        // 128 metres from the centre is inside the radius of 130 but too near the rim to be shown.
        Assert.False(view.Shows(new(258, 0, 300)));
    }

    [Fact]
    public void Swapped_and_flipped_coordinates_lead_back_to_the_same_ground()
    {
        // x gives 0.25 and z gives 0.5. Swapped they are (0.5, 0.25), and the flip turns 0.25 into
        // 0.75. The height of 9 has no part in it.
        var coords = new OndaraMapCoords { worldOrigin = Vector3.Zero, worldSize = 100, swapUV = true, flipV = true };
        Assert.Equal(new(0.5f, 0.75f), coords.WorldToMap(new(25, 9, 50)));
        Assert.Equal(0, coords.RoundTripError(new(25, 9, 50)));
    }

    /// <summary>
    /// Each word covers 45 degrees around its direction, so north ends at 22.5. 350 lies past the
    /// turn of the circle and is north again.
    /// </summary>
    [Theory]
    [InlineData(22, "north")]
    [InlineData(23, "north-east")]
    [InlineData(270, "west")]
    [InlineData(350, "north")]
    public void A_bearing_is_one_of_eight(float degrees, string word) =>
        Assert.Equal(word, MapWords.Bearing(new(), Vector3.Zero, Quaternion.About(Vector3.Up, degrees) * Vector3.Forward * 100));

    /// <summary>
    /// A half goes to the even number, so 2.5 becomes 2. The unit is chosen before rounding: 999.6
    /// stays in metres and reads 1000 M.
    /// </summary>
    [Theory]
    [InlineData(2.5f, "2 M")]
    [InlineData(999.6f, "1000 M")]
    [InlineData(1234, "1.2 KM")]
    public void Distances_are_rounded_to_the_even_metre(float metres, string text) => Assert.Equal(text, MapWords.DistanceText(metres));

    /// <summary>
    /// Copies carry a suffix in brackets that players shouldn't see. A name that is wholly in
    /// brackets is kept, since nothing would be left of it, and loses only the space at its end.
    /// </summary>
    [Theory]
    [InlineData("Mire(Clone)", "Mire")]
    [InlineData("Mire (12) ", "Mire")]
    [InlineData("(Nameless) ", "(Nameless)")]
    public void A_marker_drops_what_stands_in_brackets(string raw, string label) => Assert.Equal(label, OndaraMapSelvaneBridge.CleanName(raw));
}
