/*
 * Tests owning and building on land: how times and tax captions are worded, and how the world
 * builder window deals with pieces, materials and purchases. The theories call LandTax and
 * BuildingNeeds directly. The others move the player to a named claim, open the window and wait
 * until the pieces have arrived before they touch one. They share Visit.Builder, which holds the
 * selected piece, the building state and the laid materials, and they check that it agrees with
 * the window after clicks, walks and fresh answers.
 */
using Qel;
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

public class LandTests
{
    /// <summary>
    /// In seconds, the unit that the tested functions take.
    /// </summary>
    const double Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

    /// <summary>
    /// Looked up at each use, so no reference is carried over from one visit to the next.
    /// </summary>
    static CanvasWorldBuilder Window => Find<CanvasWorldBuilder>();

    /// <summary>
    /// A larger unit begins only above its boundary, so a full day reads as 24 hours and a full
    /// hour as 60 minutes. The first two forms drop the seconds and are empty below a minute; the
    /// third names only its largest unit and still tells 59 seconds. The spaces at the edges are
    /// part of the results.
    /// </summary>
    [Theory]
    [InlineData(Day + Hour + Minute + 1, "1 day 01:01", "1 day 1 hour 1 minute", "(1day)")]
    [InlineData(2 * Hour + Minute + 5, " 02:01", "2 hour 1 minute", "(2h)")]
    [InlineData(Day, " 24:00", "24 hour ", "(24h)"), InlineData(Hour, " 60", "60 minute", "(60m)")]
    [InlineData(59, "", "", "(59s)"), InlineData(0.5, "", "", "")]
    public void The_paid_time_is_told_in_three_ways(double left, string clock, string words, string wait) =>
        Assert.Equal((clock, words, wait), (LandTax.TimeLeft(left), LandTax.InWords(left), LandTax.Wait(left)));

    /// <summary>Whoever has missed the day must still be able to pay, or the land goes.</summary>
    [Theory]
    [InlineData(30.1, "Pay(6h)", false), InlineData(23, "PAY", true), InlineData(-1, "PAY", true)]
    public void The_tax_can_be_paid_from_its_last_day_on(double hoursLeft, string caption, bool isOpen)
    {
        // Payment opens in the last 24 hours. With 30.1 left it opens in 6.1, told as 6; the tenth
        // keeps the figure from slipping to 5 while the clock runs on during the test.
        var claim = new ClaimListEntry(1, "Lakeside", Clock.Time + hoursLeft * Hour, taxAmount: 5, taxInterval: 48, taxPeriodPay: 24, taxCurrency: 1);
        Assert.Equal((caption, isOpen), (LandTax.PayCaption(claim, out var mayPay), mayPay));
    }

    /// <summary>
    /// On an exact boundary the two forms differ: 60 seconds are "60 s " on the canvas and "1 m "
    /// in whole units. Between boundaries they agree: 90,061 is one day, one hour, one minute and
    /// one second. Zero gives an empty text.
    /// </summary>
    [Theory]
    [InlineData(0, "", ""), InlineData(90, "1 m 30 s ", "1 m 30 s "), InlineData(60, "60 s ", "1 m "), InlineData(3600, "60 m ", "1 h ")]
    [InlineData(86400, "24 h ", "1 day "), InlineData(90061, "1 day 1 h 1 m 1 s ", "1 day 1 h 1 m 1 s ")]
    public void Building_takes_its_time(float seconds, string onTheCanvas, string inDocuments) =>
        Assert.Equal((onTheCanvas, inDocuments), (BuildingNeeds.Time(seconds), BuildingNeeds.Time(seconds, inWholeUnits: true)));

    [Fact]
    public void The_next_plan_is_free_of_the_last_piece_and_clothes_are_worn_as_ever() => OnTheCanvas(async visit =>
    {
        await visit.MoveTo("Lakeside");
        await visit.Arrange("give Moth Dagger");
        Window.Show();
        await visit.Game.Until(static () => Visit.Pieces("Lamp Post").Count > 0);
        // A piece is selected first and its page awaited, so that there is something for the next
        // plan to clear away.
        Visit.Builder.SelectedObject = Visit.Pieces("Lamp Post").Single();
        await visit.Game.Until(static () => Window.constructObjectPanel.Active);
        await visit.TakeInHand("Lamp Post");
        await visit.Game.Frames(2);
        Assert.Equal((null, true, WorldBuildingState.PlaceItem),
            (Visit.Builder.SelectedObject, Window.objectsPanel.Active, Visit.Builder.buildingState));

        Find<CanvasInventory>().Show();
        await visit.Painted();
        // Tried with the builder still open and a plan in hand: using the dagger must put it on
        // and not lay it in as material.
        Find<CanvasInventory>().Slots.First(static slot => slot.CurrentItem?.name == "Moth Dagger").Activate();
        await visit.Game.Until(() => visit.Inventory.EquippedItems.Values.Any(static item => item.name == "Moth Dagger"));
    });

    [Fact]
    public void One_click_too_many_on_a_page_that_closes_takes_no_building_in_hand() => OnTheCanvas(async visit =>
    {
        await visit.MoveTo("Lakeside");
        Window.Show();
        Window.ShowUpgradeClaim();
        await visit.Game.Until(static () => Window.upgradePanel.Active);
        await visit.Painted();
        // The place is fixed before the first click. That click closes the page, so the other two
        // fall on whatever the list of objects shows there, and they must not pick up a plan.
        await visit.Game.ClickThrice(Visitor.PlaceOf(Window.upgradePanel.GetInChildren<CanvasButton>()!));
        Assert.True(Window.objectsPanel.Active);
        Assert.Null(WorldBuilderInterface.Instance!.currentReticle);
    });

    [Fact]
    public void Double_clicks_pick_a_piece_and_set_it_down_and_send_nobody_off() => OnTheCanvas(async visit =>
    {
        await visit.MoveTo("Lakeside");
        await visit.Game.Until(static () => Visit.Pieces("Lamp Post").Count > 0);
        var post = Visit.Pieces("Lamp Post").Single();
        // Kept in order to show at the end, by exact comparison, that no double click on the
        // ground has made the player walk.
        var stood = visit.Player.Position;
        // Sets the view so that the post, and the spot beside it, can be hit by clicks in the
        // world.
        Visit.LookAt(post.Object.Position + new Vector3(-2, 6, -8), post.Object.Position);
        Window.Show();
        Window.StartSelectObject();
        await DoubleClick(post.Object.Position + Vector3.Up);
        Assert.Equal(post, Visit.Builder.SelectedObject);

        WorldBuilderInterface.Instance!.StartMove(post);
        var there = post.Object.Position + new Vector3(-1, 0, -1);
        await DoubleClick(there);
        // The click is turned back into a point on the ground, so the piece may land up to half a
        // unit from the place aimed at.
        Assert.InRange(Vector3.Distance(post.Object.Position, there), 0, 0.5f);
        Assert.Equal((null, stood), (Visit.Builder.SelectedObject, visit.Player.Position));

        async Task DoubleClick(Vector3 place)
        {
            for (var click = 0; click < 2; click++) await visit.ClickInWorld(place);
            // The pause ends the double click, so the next pair is not joined to it.
            await visit.Game.Seconds(0.5);
        }
    });

    [Fact]
    public void Whoever_walks_on_buys_nothing() => OnTheCanvas(async visit =>
    {
        await visit.MoveTo("Reed Bank", own: false);
        Window.Show();
        Window.BuyClaim();
        await visit.Game.Until(static () => QelOverlay.IsAsking);
        var away = Visit.Land.loc + new Vector3(0, 0, 40);
        // Moved by the server and not by the client, 40 units away, while the question is still
        // open. The question must then go away unanswered, and the window with it.
        visit.InRealm(world => world.SetDown(visit.Guest, new(away.X, away.Y, away.Z)));
        await visit.Game.Until(static () => !QelOverlay.IsAsking);
        Assert.False(Window.IsOpen);
        Assert.DoesNotContain(Visit.Builder.Claims, static claim => claim.name == "Reed Bank" && claim.playerOwned);
    });

    /// <summary>What was laid into a place and not built in is the player's to use again.</summary>
    [Fact]
    public void Materials_that_were_not_taken_come_home() => OnTheCanvas(async visit =>
    {
        await visit.MoveTo("Lakeside");
        Window.Show();
        await visit.Game.Until(static () => Visit.Pieces("Lamp Post").Count > 0);
        var post = Visit.Pieces("Lamp Post").Single();
        Visit.Builder.SelectedObject = post;
        // The piece's needs come after the selection, and the search below reads the template from
        // the first slot.
        await visit.Game.Until(static () => Window.constructObjectPanel.Active && Window.requiredItems[0].component is not null);
        Scenes.FindComponent<CanvasInventory>()!.Show();
        await visit.Painted();
        var slot = Window.requiredItems[0];
        // The bag slot is found by template, since the need names a kind of item and not a
        // particular one.
        var home = Scenes.FindComponents<CanvasInventorySlot>()
            .First(place => place.CurrentItem?.templateId == slot.component!.templateId).CanvasActivatable!;
        Assert.True(slot.SetActivatable(home));
        Assert.Single(Visit.Builder.itemsPlacedToUpgrade);
        // The link marks the item in the bags as lent. Laying it in has to set both this and the
        // entry in the builder's list.
        Assert.NotNull(home.Link);
        // The answer describes the piece afresh and empties the list of laid materials. The item
        // in the bags must lose its link then too, or it could not be used again.
        Visit.Builder.RequestClaimObjectInfo(post.id);
        await visit.Game.Until(static () => Visit.Builder.itemsPlacedToUpgrade.Count == 0);
        await visit.Game.Frames(2);
        Assert.Null(home.Link);
    });

    [Fact]
    public void A_piece_that_is_let_go_leaves_the_frame_of_the_target() => OnTheCanvas(async visit =>
    {
        await visit.MoveTo("Lakeside");
        await visit.Game.Until(static () => Visit.Pieces("Lamp Post").Count > 0);
        // The portrait serves pieces of a claim as well as living targets, so selecting one has to
        // show it without any target being set.
        Visit.Builder.SelectedClaimObject = Visit.Pieces("Lamp Post").Single();
        var frame = Scenes.FindComponent<CanvasTargetPortrait>()!.Get<CanvasGroup>()!;
        await visit.Game.Until(() => frame.Shown);
        // As a click on the ground does.
        ClientAPI.SetTarget(-1);
        await visit.Game.Frames(2);
        // Clearing the target must also let go of the piece, as otherwise the frame would stay up
        // for it.
        Assert.False(frame.Shown);
    });
}
