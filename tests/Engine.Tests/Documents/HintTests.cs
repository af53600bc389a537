/*
 * Checks when a tooltip appears, where it stands and when it goes. Each test places elements with
 * a Hand, lets a pointer rest by running game time, and reads Hint.Label, which is null while no
 * tooltip is shown. Pointers above 0 are fed as touches and pointer 0 as the mouse.
 */
namespace Tests.Documents;

public class HintTests
{
    [Fact]
    public void A_finger_that_stays_on_a_button_reads_its_tooltip_and_has_not_pressed_it() => Play(async game =>
    {
        var hand = new Hand(game);
        var pressed = 0;
        var button = hand.Place(new Button { Tooltip = "Map" }, 1400, 700, 100, 100, hand.Place(new Element(), 0, 0, 2960, 1440));
        button.Clicked += () => pressed++;
        await game.Frames(2);
        await hand.Down(Hand.On(button), 1);
        await game.Seconds(0.7);
        Assert.Equal("Map", Hint.Label?.ShownText);
        // This release ends a long touch that has shown the tooltip, so it must not count as a
        // click. The short tap further down does.
        await hand.Up(Hand.On(button), 1);
        await game.Frames(2);
        Assert.Equal((null, 0), (Hint.Label, pressed));
        await hand.Click(button, pointer: 1);
        Assert.Equal(1, pressed);
    }, Hand.Options);

    [Fact]
    public void A_second_finger_reads_a_tooltip_while_the_first_rests_elsewhere() => Play(async game =>
    {
        var hand = new Hand(game);
        var document = hand.Place(new Element(), 0, 0, 2960, 1440);
        var button = hand.Place(new Button { Tooltip = "Map" }, 1400, 700, 100, 100, document);
        await hand.Down(new(300, 1200), 1);
        await game.Frames(2);
        await hand.Down(Hand.On(button), 2);
        await game.Seconds(0.7);
        Assert.Equal("Map", Hint.Label?.ShownText);
    }, Hand.Options);

    /// <summary>
    /// The places are one inside the panel and two opposite corners: 2860 + 100 and 1340 + 100
    /// reach its full 2960 × 1440. In a corner the tooltip has to find room on the inner sides.
    /// </summary>
    [Theory]
    [InlineData(1400, 700)]
    [InlineData(0, 0)]
    [InlineData(2860, 1340)]
    public void A_tooltip_shows_after_a_rest_beside_its_element_and_within_the_screen(float x, float y) => Play(async game =>
    {
        var hand = new Hand(game);
        var document = hand.Place(new Element(), 0, 0, 2960, 1440);
        // The button is disabled, and its tooltip must show all the same.
        var button = hand.Place(new Button { Tooltip = "Costs <b>500</b> Verida each time", Enabled = false }, x, y, 100, 100, document);
        await game.Frames(2);
        await hand.Move(Hand.On(button));
        await game.Seconds(0.3);
        Assert.Null(Hint.Label);
        // Together with the wait before, the mouse has now rested for 0.7 seconds. The delay must
        // therefore end between 0.3 and 0.7.
        await game.Seconds(0.4);
        var area = Hint.Label!.PanelArea;
        Assert.Equal(button.Tooltip, Hint.Label.ShownText);
        Assert.Same(Panel.TopDown[0], Hint.Label.Panel);
        Assert.True(document.PanelArea.Holds(area) && Rect.Intersect(area, button.PanelArea).IsEmpty, $"{area}");

        button.Displayed = false;
        await game.Frames(2);
        Assert.Null(Hint.Label);
        Assert.DoesNotContain(Panel.TopDown, panel => panel.Name == "Hint");
    }, Hand.Options);

    [Fact]
    public void What_comes_to_light_below_a_resting_mouse_waits_for_its_next_move() => Play(async game =>
    {
        var hand = new Hand(game);
        var document = hand.Place(new Element(), 0, 0, 2960, 1440);
        var button = hand.Place(new Button { Tooltip = "Map" }, 1400, 700, 100, 100, document);
        // This button comes later in the same parent and covers the first one, whose middle at
        // (1450, 750) lies within 1300 to 1600 and 600 to 900. The mouse therefore meets "Close"
        // first.
        var window = hand.Place(new Button { Tooltip = "Close" }, 1300, 600, 300, 300, document);
        await game.Frames(2);
        await hand.Move(Hand.On(button));
        await game.Seconds(0.6);
        Assert.Equal("Close", Hint.Label?.ShownText);
        window.Displayed = false;
        await game.Seconds(1);
        Assert.Null(Hint.Label);
        // Three units are enough to count as a move and still stay on the button.
        await hand.Move(Hand.On(button) + new Vector2(3, 0));
        await game.Seconds(0.6);
        Assert.Equal("Map", Hint.Label?.ShownText);
    }, Hand.Options);
}
