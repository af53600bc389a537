namespace Tests.Documents;

public class ComingAndGoingTests
{
    [Fact]
    public void An_exit_ends_the_entrance_and_is_called_off_by_the_next() => Play(async game =>
    {
        var card = new Hand(game).Place(new Element(), 0, 0, 100, 100);
        var gone = 0;
        card.PlayIn("in");
        card.PlayOut("out", () => gone++);
        await game.Frames(2);
        Assert.Equal(["out"], card.Classes);
        card.PlayIn("in");
        await game.Seconds(1);
        Assert.Equal((0, 0), (gone, card.Classes.Count));

        card.PlayOut("out", () => gone++);
        await game.Seconds(1);
        Assert.Equal((1, 0), (gone, card.Classes.Count));
    }, Hand.Options);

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
        Assert.Equal("Plata", label.ShownText);
    }, Hand.Options);
}
