/*
 * Checks the notices that the canvas puts up, the wearing of an achievement's name, the displays
 * of frame rate and connection, and the dragging of a panel. Notices are set off either by Tell,
 * which raises a client event, or by visit.Hear, which delivers a message with its values; Said
 * and TextsOn then read what stands on the canvas. Several tests depend on how much time has
 * passed since the previous notice, so their pauses belong to what they prove. Those that need no
 * player run on a bare canvas and get the game alone.
 */
using Qel;
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>What the canvas says by itself: errors, announcements, achievements, and how the machine is doing.</summary>
public class MessageTests
{
    /// <summary>Null when nothing is shown.</summary>
    static string? Said<T>() where T : CanvasNotice => Find<T>() is var notice && notice.Get<CanvasGroup>()!.Shown ? notice.RichText!.Text : null;

    /// <summary>
    /// Raises the event directly in the client, then lets two frames pass so that the text can be
    /// read on return.
    /// </summary>
    static async Task Tell(Visit visit, string happened, params string[] what)
    {
        SelvaneEventSystem.DispatchEvent(happened, what);
        await visit.Game.Frames(2);
    }

    [Fact]
    public void The_last_error_is_shown_for_three_seconds() => OnTheCanvas(async visit =>
    {
        // At the last check this error is about four seconds old and the newest about two. A newer
        // error must therefore get its own time and not the remainder of the first one's.
        await Tell(visit, EVENTS.ERROR_MESSAGE, "It is locked.");
        await visit.Game.Seconds(2);
        // Known codes become sentences, while text that is no code comes through unchanged, tags
        // included.
        foreach (var (told, shown) in new (object, string?)[]
        {
            ("PET_TYPE_LIMIT", "Pet limit has been reached"), ("SocialPlayerOffline", "You cannot add somebody who is offline"),
            ("<b>Bold</b>", "<b>Bold</b>"),
        })
        {
            await visit.Hear("error_message", new() { ["ErrorText"] = told });
            Assert.Equal(shown, Said<CanvasErrorText>());
        }
        await visit.Game.Seconds(2);
        Assert.NotNull(Said<CanvasErrorText>());
        Assert.False(QelOverlay.Instance!.Root.Need("ov_err_0").IsShown);
        await visit.Hear("ability_error", new() { ["ErrorText"] = 2 });
        Assert.Equal("Target is too far away", Said<CanvasErrorText>());
        // This code must leave nothing on show, not even the sentence that the code before it put
        // up.
        await visit.Hear("ability_error", new() { ["ErrorText"] = 34 });
        Assert.Null(Said<CanvasErrorText>());
    });

    [Fact]
    public void A_post_that_was_paid_for_crosses_the_canvas() => OnTheCanvas(async visit =>
    {
        (await visit.Receive("Electronic Bulletin Board")).Activate();
        // Type names no field to write in, so the activated item first gets time to be ready for
        // the text.
        await visit.Game.Seconds(0.3);
        await visit.Game.Type("Ore!");
        await visit.Game.Press(Key.Return);
        await visit.Game.Until(() => visit.Notice("ov_board_text") == "Ore! : [Ann]");
    });

    [Fact]
    public void Five_announcements_stand_in_the_order_in_which_they_came() => OnTheCanvas(async visit =>
    {
        // Seven are told and five may stand, so both of the "one" have gone. The result would be
        // the same whether the repeat was dropped or pushed out.
        foreach (var news in new[] { "one", "one", "two", "three", "four", "five", "six" }) await Tell(visit, EVENTS.ANNOUNCEMENT, news);
        Assert.Equal(["two", "three", "four", "five", "six"], TextsOn(Find<CanvasAnnouncementText>()));
        await visit.Game.Seconds(2);
        await Tell(visit, EVENTS.INVENTORY_EVENT, "ItemLooted", "1", "2");
        await Tell(visit, EVENTS.INVENTORY_EVENT, "ItemHarvested", "-7", "2");
        // By the last check the first five are about 3.5 seconds old and gone, while "six" was
        // told again 1.5 seconds before and stands once. The two inventory events in between must
        // add no line.
        await visit.Hear("announcement", new() { ["AnnouncementText"] = "six" });
        await visit.Game.Seconds(1.5);
        Assert.Equal(["six"], TextsOn(Find<CanvasAnnouncementText>()));
    });

    [Fact]
    public void A_special_announcement_may_come_again_once_it_has_gone() => OnTheCanvas(async visit =>
    {
        await visit.Hear("announcement_special", new() { ["AnnouncementText"] = "The gate opens" });
        await visit.Game.Seconds(2);
        // Repeated after two seconds, while the first still stands, it must not lengthen the stay:
        // 1.5 seconds later nothing is shown. The same words are accepted again after that.
        await Tell(visit, EVENTS.ANNOUNCEMENT_SPECIAL, "The gate opens");
        await visit.Game.Seconds(1.5);
        Assert.Null(Said<CanvasAnnouncementSpecialText>());
        await Tell(visit, EVENTS.ANNOUNCEMENT_SPECIAL, "The gate opens");
        Assert.Equal("The gate opens", Said<CanvasAnnouncementSpecialText>());
    });

    [Fact]
    public void The_name_of_an_achievement_is_put_on_and_taken_off() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("title First Blood");
        Find<CanvasAchievement>().Show();
        await visit.Painted();
        var row = Scenes.FindComponents<CanvasAchievementSlot>().First(static row => row.IsActive && row.Name.Text == "First Blood");
        // One button does both. The first click sets the title to "First Blood" and the label to
        // "Take off"; the second empties the title and brings "Wear" back.
        foreach (var worn in new[] { "First Blood", "" })
        {
            await visit.Game.Click(row.wearButton);
            await visit.Painted();
            Assert.Equal((worn, worn == "" ? "Wear" : "Take off"), (QelSafeClient.Player!.GetProperty("title").ToString(), row.wearText.Text));
        }
        Assert.Contains(Scenes.FindComponents<CanvasAchievementSlot>(), static row => row.IsActive && !row.wearButton.IsActive);
    });

    /// <summary>
    /// The change to green lies between 29.9 and 29.97, so a rate just short of 30 already counts
    /// as full.
    /// </summary>
    [Theory]
    [InlineData(9.9f, "#FF0000"), InlineData(29.9f, "#FFEB04"), InlineData(29.97f, "#00FF00"), InlineData(30, "#00FF00")]
    public void A_slow_picture_is_told_by_its_colour(float rate, string colour) => Assert.Equal(Colour.Parse(colour), CanvasFps.ColourOf(rate));

    /// <summary>
    /// 505 is the highest value told as good, and 506 is already poor.
    /// </summary>
    [Theory]
    [InlineData(505, "Good"), InlineData(506, "Poor")]
    public void A_connection_is_good_up_to_half_a_second(int milliseconds, string told) => OnABareCanvas(async game =>
    {
        await game.Frames();
        Find<CanvasLag>().ShowConnection(milliseconds);
        Assert.Equal(told, Find<CanvasLag>().RichTextOutput!.Text);
    });

    /// <summary>
    /// The panel is 200 wide and is gripped 60 left of and 40 off its middle, so a pointer at 1000,
    /// 600 leaves the middle at 1060, 640. Past the edge the middle stops half a panel short: 3000
    /// would give 3060 but ends at 1820, and -500 with 2000 ends at 100 and 980.
    /// </summary>
    [Theory]
    [InlineData(1000, 600, 1060, 640)]
    [InlineData(3000, 540, 1820, 580)]
    [InlineData(-500, 2000, 100, 980)]
    public void A_panel_is_dragged_to_the_edge_and_no_further(float x, float y, float endsX, float endsY) => OnABareCanvas(async game =>
    {
        var panel = Put("""<Picture size="200" takes-pointer="true"><SelvaneDragWindow/></Picture>""").Box!;
        var from = Visitor.PlaceOf(panel) + new Vector2(-60, -40);
        await game.Drag(from, new(x, y));
        Assert.Equal(new Vector2(endsX, endsY), Visitor.PlaceOf(panel));
    });
}
