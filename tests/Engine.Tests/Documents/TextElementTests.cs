/*
 * Checks how elements that carry text translate and show it, and how a Wiring ends what was
 * registered through it. Show hands each body a running game and a root to put elements under.
 */
using static Tests.Documents.Stage;

namespace Tests.Documents;

public class TextElementTests
{
    [Fact]
    public void A_text_is_shown_in_the_players_language_and_read_back_as_it_was_written() => Show(async (game, root) =>
    {
        var french = true;
        // Translation comes before the change of case: "Lamp" turns into "Lampe" and then "LAMPE",
        // while Text keeps "Lamp".
        TextElement.Translate = (_, text) => french && text == "Lamp" ? "Lampe" : text;
        TextElement.SetCase = (element, text) => element.Parent!.Classes.Has("loud") ? text.ToUpperInvariant() : text;
        List<string> heard = [];
        root.On<TextChange>(change => heard.Add(change.Text), Way.Down);
        var label = new Label("Lamp");
        var loud = root.Put("loud");
        loud.Add(label);
        Assert.Equal(("Lamp", "LAMPE"), (label.Text, label.ShownText));
        label.Text = "Lake";
        // The silent setter changes the text without a TextChange, so the root hears "Lake" alone.
        label.SetTextSilently("Lamp");
        Assert.Equal(["Lake"], heard);

        french = false;
        // The element can't know that the language behind the function changed, so it has to be
        // told.
        TextElement.RefreshAll();
        Assert.Equal("LAMP", label.ShownText);
        // Moving the label away from the "loud" parent is enough to have its case worked out anew.
        root.Add(label);
        Assert.Equal("Lamp", label.ShownText);
        await game.Frames();
        Assert.True(label.Resolved.Width > 0);
    });

    [Fact]
    public void A_wiring_ends_as_a_whole() => Show(async (game, root) =>
    {
        var element = root.Put();
        int clicks = 0, ticks = 0;
        var wiring = new Wiring();
        wiring.On<Submit>(element, _ => clicks++);
        // An interval of 0 ticks once a frame.
        wiring.Every(element, 0, () => ticks++);
        element.Send(new Submit());
        await game.Frames();
        Assert.Equal((1, 1), (clicks, ticks));
        wiring.Dispose();
        element.Send(new Submit());
        await game.Frames(2);
        Assert.Equal((1, 1), (clicks, ticks));
    });
}
