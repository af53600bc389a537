/*
 * Checks how pointer input becomes clicks and link taps, with a Hand feeding events at places in
 * panel units. PlayWith gives each test a game and a Hand made for it, and the tests collect what
 * is reported in a list.
 */
namespace Tests.Documents;

public class HandlingTests
{
    static void PlayWith(Func<Hand, Game, Task> body) => Play(game => body(new Hand(game), game), Hand.Options);

    [Fact]
    public void A_click_manipulator_answers_to_its_buttons_keys_and_counts_on_the_element_it_is_put_on() => PlayWith(async (hand, game) =>
    {
        Element first = hand.Place(new Element(), 0, 0, 100, 100), second = hand.Place(new Element(), 200, 0, 100, 100);
        await game.Frames(2);
        var clicks = new List<string>();
        var manipulator = new ClickManipulator(click => clicks.Add($"{click.Button} {click.Modifiers}")) { target = first };
        manipulator.Filters.Add(new(1, Modifiers.Alt));
        await hand.Click(first);
        await hand.Click(first, button: 1);
        // Button 1 counts only together with Alt, as the added filter asks, so the plain click
        // before this one leaves no entry.
        await hand.Do(InputKind.PointerDown, new(50, 50), button: 1, modifiers: Modifiers.Alt);
        await hand.Do(InputKind.PointerUp, new(50, 50), button: 1, modifiers: Modifiers.Alt);
        await hand.Down(new(50, 50));
        // The release at 150 falls in the gap between the elements, which end at 100 and begin at
        // 200, so this press is no click.
        await hand.Up(new(150, 50));
        Assert.Equal(["0 None", "1 Alt"], clicks);

        manipulator.target = second;
        await hand.Click(first);
        Assert.Equal(2, clicks.Count);
        await hand.Click(second);
        Assert.Equal(3, clicks.Count);
    });

    [Fact]
    public void A_link_in_a_text_tells_its_name_to_whoever_holds_the_text() => PlayWith(async (hand, game) =>
    {
        var chat = hand.Place(new Element(), 0, 0, 1000, 400);
        hand.Place(new Label("I sell <link=\"item#12\">[a sword of the lake, nearly new]</link> to the first who comes"), 0, 0, 1000, 60, chat);
        await game.Frames(2);
        var links = new List<string>();
        // The listener sits on the parent, so the tap must travel up from the label. The press at
        // 20 hits the words before the link and reports nothing.
        chat.On<LinkClick>(tap => links.Add(tap.Link));
        await hand.Down(new(300, 20));
        await hand.Up(new(300, 20));
        await hand.Down(new(20, 20));
        await hand.Up(new(20, 20));
        Assert.Equal(["item#12"], links);
    });
}
