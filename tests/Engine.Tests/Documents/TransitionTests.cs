/*
 * Checks how style values glide when a transition is set. Each test gives Show a small style
 * sheet, changes classes or styles on an element, lets frames or seconds pass and reads the
 * resolved value. The ranges are wide because a glide is sampled at whole frames.
 */
using static Tests.Documents.Stage;

namespace Tests.Documents;

public class TransitionTests
{
    const string Fading = ".x { opacity: 0; transition: opacity 300ms linear; } .x--on { opacity: 1; }";

    [Fact]
    public void A_value_glides_turns_from_where_it_is_and_tells_its_end() => Show(async (game, root) =>
    {
        var element = root.Put("x");
        var ended = 0;
        element.On<TransitionEnd>(end => ended += end.Property == "opacity" ? 1 : 0);
        await game.Frames();
        Assert.Equal(0, element.Resolved.Opacity);
        element.Classes.Add("x--on");
        await game.Frames();
        // The frame that notices the change still shows the start value, and the glide runs from
        // there.
        Assert.Equal(0, element.Resolved.Opacity);
        await game.Seconds(0.15);
        var half = element.Resolved.Opacity;
        // 0.15 of 0.3 seconds is half the way, so a linear glide stands near 0.5.
        Assert.InRange(half, 0.4f, 0.6f);
        element.Classes.Remove("x--on");
        await game.Frames(2);
        // Turning back starts from the value reached, with no jump to either end.
        Assert.InRange(element.Resolved.Opacity, half - 0.15f, half);
        await game.Seconds(0.35);
        // Two glides began but one end is told: the one that was turned round never arrived.
        Assert.Equal((0, 1), (element.Resolved.Opacity, ended));
    }, Fading);

    [Fact]
    public void A_value_that_is_another_in_every_frame_is_followed() => Show(async (game, root) =>
    {
        var element = root.Put("x");
        await game.Frames();
        for (var step = 1; step <= 50; step++)
        {
            // The goal moves by 0.02 in every frame. If each move began the glide anew without
            // progress, the value would stay near 0; it has to follow, though it lags behind.
            element.Style.Opacity = step / 50f;
            await game.Frames();
        }
        Assert.InRange(element.Resolved.Opacity, 0.4f, 0.99f);
    }, Fading);

    [Fact]
    public void Nothing_glides_at_first_sight_or_while_it_is_hidden() => Show(async (game, root) =>
    {
        var element = root.Put("x x--on");
        await game.Frames();
        Assert.Equal(1, element.Resolved.Opacity);

        root.Style.Display = Display.None;
        await game.Frames();
        element.Classes.Remove("x--on");
        await game.Frames();
        // Null takes the inline value back, so the element is seen again. The class went while it
        // was hidden, so it appears at 0 at once.
        root.Style.Display = null;
        await game.Frames();
        Assert.Equal(0, element.Resolved.Opacity);
    }, Fading);

    [Fact]
    public void Without_a_duration_a_value_jumps_even_on_its_way() => Show(async (game, root) =>
    {
        var element = root.Put("x");
        await game.Frames();
        element.Classes.Add("x--on");
        await game.Frames(3);
        Assert.InRange(element.Resolved.Opacity, 0.01f, 0.99f);
        element.Style.Transitions = [];
        await game.Frames();
        Assert.Equal(1, element.Resolved.Opacity);
    }, Fading);

    [Fact]
    public void Children_follow_a_colour_on_its_way() => Show(async (game, root) =>
    {
        var element = root.Put("x");
        var child = element.Put();
        await game.Frames();
        element.Classes.Add("x--on");
        await game.Seconds(0.15);
        Assert.InRange(child.Resolved.Colour.R, 0.3f, 0.7f);
        // The child has no rule of its own and inherits the colour, so it must show the gliding
        // value of the same frame, not the goal.
        Assert.Equal(element.Resolved.Colour, child.Resolved.Colour);
    }, ".x { color: #000000; transition: color 300ms linear; } .x--on { color: #FFFFFF; }");
}
