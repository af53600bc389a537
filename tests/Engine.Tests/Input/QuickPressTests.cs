/*
 * Checks what becomes of clicks that follow closely on one which closes, opens or changes what
 * lies under the pointer. The tests feed raw pointer events through Click and ClickThrice, let the
 * game run between them, and then read counters raised by buttons, canvas components or a world
 * component. A swallowed click starts the wait again, and 0.4 seconds after the last one a click
 * counts. The pauses are therefore part of what is tested and can't be shortened freely.
 */
using Tests.Canvases;
using Tests.Documents;

namespace Tests.Inputs;

/// <summary>Three quick clicks, 220 ms apart, where the first one closes or opens something.</summary>
public class QuickPressTests
{
    /// <summary>
    /// Two of these make 0.44 s, more than the 0.4 s after which a click counts. The third click of
    /// a row is thus swallowed only if the second has restarted the wait.
    /// </summary>
    const double Apart = 0.22;
    static readonly Vector2 spot = new(740, 360);

    /// <summary>Counts the presses that the world gets.</summary>
    sealed class World : Component
    {
        public int Presses, Releases;

        /// <summary>
        /// Frames in which the router has the pointer are passed over, so the counters rise only
        /// for input left to the world. Without a leading finger, pointer 0 is asked about, which
        /// Click uses for the mouse.
        /// </summary>
        protected internal override void OnFrame()
        {
            if (Router.HasPointer(Input.LeadingFinger?.Pointer ?? 0)) return;
            if (Input.WasPressed(Key.Mouse0)) Presses++;
            if (Input.WasReleased(Key.Mouse0)) Releases++;
        }
    }

    /// <summary>
    /// Down and up are fed in separate frames, so that code polling once a frame can see both. A
    /// pointer above 0 is sent as a touch.
    /// </summary>
    static async Task Click(Game game, Vector2 at, int pointer = 0, int button = 0)
    {
        foreach (var kind in new[] { InputKind.PointerDown, InputKind.PointerUp })
        {
            Input.Feed(new(kind)
            {
                Pointer = pointer, Device = pointer > 0 ? PointerDevice.Touch : PointerDevice.Mouse, Position = at, Button = button, Clicks = 1,
            });
            await game.Frames();
        }
    }

    static async Task ClickThrice(Game game, int pointer = 0)
    {
        for (var i = 0; i < 3; i++)
        {
            await Click(game, spot, pointer);
            await game.Seconds(Apart);
        }
    }

    /// <summary>A button with a window over it, in which another button closes that window.</summary>
    static (Button Below, Element Window, Func<int> Pressed) Shop(Hand hand)
    {
        // The lambdas share this variable, so the returned function gives the count at the time it
        // is called; a plain number would stay 0.
        var pressed = 0;
        var below = hand.Place(new Button("BUY A SABRE", () => pressed++), 1000, 400, 900, 600);
        var window = hand.Place(new Element(), 1000, 400, 900, 600);
        window.Meaning = window;
        hand.Place(new Button("BUY", () => window.Displayed = false), 0, 0, 900, 600, window);
        return (below, window, () => pressed);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void What_a_closing_window_uncovers_is_not_pressed_before_the_player_has_seen_it(int pointer) => Play(async game =>
    {
        var (_, window, pressed) = Shop(new(game));
        await game.Frames(2);
        await ClickThrice(game, pointer);
        Assert.False(window.Displayed);
        Assert.Equal(0, pressed());

        // The third one began the time anew.
        await game.Seconds(0.4 - Apart);
        await Click(game, spot, pointer);
        Assert.Equal(1, pressed());
    }, Hand.Options);

    [Fact]
    public void Elsewhere_and_with_other_buttons_a_press_counts_at_once() => Play(async game =>
    {
        var hand = new Hand(game);
        var (below, _, pressed) = Shop(hand);
        var heard = 0;
        // Adds the button's number: a press of button 0 adds nothing, so a sum of 1 stands for one
        // press of button 1.
        below.On<PointerDown>(press => heard += press.Button);
        await game.Frames(2);
        await Click(game, spot);
        await Click(game, spot, button: 1);
        Assert.Equal(1, heard);
        await Click(game, spot + new Vector2(40, 0));
        Assert.Equal(1, pressed());
    }, Hand.Options);

    [Fact]
    public void A_window_that_opens_below_the_pointer_and_a_new_question_in_an_old_one_wait_as_well() => Play(async game =>
    {
        var hand = new Hand(game);
        List<string> answered = [];
        var question = hand.Place(new Element { Displayed = false }, 1000, 400, 900, 600);
        hand.Place(new Button("YES", () =>
        {
            // The old Meaning is noted before it changes, so the list tells which question a click
            // has answered.
            answered.Add($"{question.Meaning}");
            question.Meaning = "Really?";
        }), 0, 0, 900, 600, question);
        await game.Frames(2);
        await Click(game, spot);
        question.Meaning = "Sure?";
        question.Displayed = true;
        await game.Frames(2);
        await Click(game, spot);
        Assert.Empty(answered);
        await game.Seconds(0.4);
        // The first click answers "Sure?" and changes the Meaning; the other two fall into the
        // wait which that change begins.
        await ClickThrice(game);
        Assert.Equal(["Sure?"], answered);
        await game.Seconds(0.4);
        await Click(game, spot);
        Assert.Equal(["Sure?", "Really?"], answered);
    }, Hand.Options);

    [Fact]
    public void Rows_that_move_up_and_prompts_that_come_and_go_are_pressed_as_quickly_as_the_player_likes() => Play(async game =>
    {
        var hand = new Hand(game);
        var taken = 0;
        var list = hand.Place(new Element(), 1000, 400, 900, 600);
        for (var i = 0; i < 3; i++)
        {
            // The lambda needs the variable before Place has returned the button; it is read only
            // on a click, when it has been set.
            Button row = null!;
            row = hand.Place(new Button($"{i}", () =>
            {
                row.RemoveFromParent();
                taken++;
            }), 0, 0, 900, 600, list);
        }
        await game.Frames(2);
        await ClickThrice(game);
        Assert.Equal(3, taken);
    }, Hand.Options);

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void The_world_behind_a_window_that_closes_gets_neither_press_nor_release(int pointer) => Play(async game =>
    {
        var hand = new Hand(game);
        var (below, _, _) = Shop(hand);
        below.RemoveFromParent();
        var world = Scenes.Active.Add("world", made => made.Add<World>()).Get<World>()!;
        await game.Frames(2);
        await Click(game, spot, pointer);
        // Only releases are reset. A press that reached the world during the closing click would
        // still show in the zero expected below.
        world.Releases = 0;
        await ClickThrice(game, pointer);
        Assert.Equal((0, 0), (world.Presses, world.Releases));
        await game.Seconds(0.4);
        await ClickThrice(game, pointer);
        Assert.Equal((3, 3), (world.Presses, world.Releases));
    }, Hand.Options);

    sealed class Card : Component, IClickable, IMeaningful
    {
        public void OnPointerClick(CanvasPointer pointer) => Object.Active = false;
    }

    sealed class Ware : Component, IClickable
    {
        public int Sold;
        public void OnPointerClick(CanvasPointer pointer) => Sold++;
    }

    [Fact]
    public void On_a_canvas_too_a_card_that_closes_leaves_nothing_to_the_clicks_behind_it() => Play(async game =>
    {
        // The card comes second and takes the first click; only after it is inactive can clicks
        // get to the ware.
        var board = new Board("""<Box name="ware" size="400"><CanvasPicture/></Box><Box name="card" size="400"><CanvasPicture/></Box>""");
        var ware = board["ware"].Object.Add<Ware>();
        board["card"].Object.Add<Card>();
        await game.Frames(2);
        await ClickThrice(game);
        Assert.Equal(0, ware.Sold);
        await game.Seconds(0.4);
        await ClickThrice(game);
        Assert.Equal(3, ware.Sold);
    });
}
