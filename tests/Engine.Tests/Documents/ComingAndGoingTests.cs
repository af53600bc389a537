/*
 * Tests what elements show and leave behind as they come, go and change their text. Each test
 * places an element through a Hand, lets frames or seconds pass and then looks at its classes, its
 * shown text or whether it still lives in memory.
 */
namespace Tests.Documents;

public class ComingAndGoingTests
{
    [Fact]
    public void An_exit_ends_the_entrance_and_is_called_off_by_the_next() => Play(async game =>
    {
        var card = new Hand(game).Place(new Element(), 0, 0, 100, 100);
        var gone = 0;
        card.PlayIn("in");
        // The exit takes away the class of the entrance at once, so the two never play together.
        card.PlayOut("out", () => gone++);
        await game.Frames(2);
        Assert.Equal(["out"], card.Classes);
        card.PlayIn("in");
        await game.Seconds(1);
        // The entrance called off the exit, so its callback never came, and its own class was
        // removed when it had played.
        Assert.Equal((0, 0), (gone, card.Classes.Count));

        card.PlayOut("out", () => gone++);
        await game.Seconds(1);
        Assert.Equal((1, 0), (gone, card.Classes.Count));
    }, Hand.Options);

    [Fact]
    public void Nothing_holds_what_went_while_the_window_was_minimised() => Play(async game =>
    {
        // The note lives in a method of its own and comes back as a weak reference, so no variable
        // of the test keeps it alive.
        static async Task<WeakReference> ComeAndGo(Game game)
        {
            var note = new Hand(game).Place(new Element { Style = { BackgroundColour = Colour.White, Opacity = 0.5f } }, 0, 0, 100, 100);
            await game.Frames(2);
            note.Style.Opacity = 0.2f;
            await game.Frames(2);
            note.RemoveFromParent();
            return new(note);
        }
        await game.Frames(3);
        Screen.IsWatched = false;
        var gone = await ComeAndGo(game);
        await game.Seconds(2);
        // Whatever is still alive after the two unwatched seconds is held by the engine.
        GC.Collect();
        Assert.False(gone.IsAlive);
    }, new() { Screen = ScreenKind.OffScreen, Width = 200, Height = 100 });

    [Fact]
    public void A_plain_text_is_neither_read_nor_translated_until_an_ordinary_one_is_set() => Play(async game =>
    {
        TextElement.Translate = (_, text) => text.Replace("Silver", "Plata");
        var label = new Hand(game).Place(new Label(), 0, 0, 400, 100);
        label.Plain = "<b>Silver</b>";
        await game.Frames(2);
        Assert.Equal("<b>Silver</b>", label.ShownText);
        label.Text = "<b>Silver</b>";
        await game.Frames(2);
        // Set through Text, the tags are read as markup and vanish, and the word is translated.
        Assert.Equal("Plata", label.ShownText);
    }, Hand.Options);
}
