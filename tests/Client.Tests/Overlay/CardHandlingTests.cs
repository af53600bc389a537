/*
 * Drives item cards with the pointer, the keys and data from the server, and reads the result from
 * the labels of the card on show. Cards come either from hovering or pressing a row in a window or
 * from calling ShowItem directly. Further tests cover pinning, scrolling, a pet's sheet that
 * arrives late and the second card for the worn item.
 */
using Qel;
using static Qel.QelTooltip;

namespace Tests.Overlay;

/// <summary>How a card answers the pointer, the keys and the server.</summary>
public class CardHandlingTests
{
    static Element Shown => Visit.Card;
    static string[] Words(Element card) => [.. card.FindAll<Label>().Select(label => label.Text)];

    [Fact]
    public void A_long_press_reads_a_yield_without_taking_it_and_its_card_goes_with_the_window() => Visit.ToTheWorld(async visit =>
    {
        var window = await visit.Harvest();
        await visit.Game.Until(() => window.Need("gl_list").Children.Count == 2);
        await visit.Game.Seconds(0.3);
        var (ore, garnet) = (window.Need("gl_list").Children[0], window.Need("gl_list").Children[1]);
        await visit.Game.PointAt(garnet);
        Assert.Contains("Ember Garnet", Words(Shown));

        await visit.Game.PointAt(ore);
        // Holding for 0.6 seconds pins the ore's card, so pointing at the garnet no longer
        // replaces it. The release must not count as a click, or the ore would be taken.
        await visit.Game.PointAt(ore, InputKind.PointerDown);
        await visit.Game.Seconds(0.6);
        await visit.Game.PointAt(ore, InputKind.PointerUp);
        await visit.Game.Frames(2);
        await visit.Game.PointAt(garnet);
        await visit.Game.Frames(2);
        Assert.Equal((true, true, false), (Visible, Words(Shown).Contains("Moon Iron Ore"), ore.Classes.Has("lrow--taken")));

        QelGatherWindow.Close();
        Assert.False(Visible);
    });

    [Fact]
    public void A_card_with_buttons_is_scrolled_by_a_drag_and_closed_by_a_tap() => Visit.ToTheWorld(async visit =>
    {
        // Eighty stats make the body taller than its view, so that there is something to scroll.
        // The drag must not count as the tap that closes the card.
        ShowItem(new() { stats = Enumerable.Range(1, 80).ToDictionary(n => $"stat_{n}") }, null, [new("WEAR", null)]);
        await visit.Game.Seconds(0.2);
        var body = Shown.Find<ScrollView>()!;
        await visit.Game.Drag(body, Shown.FindByClass("qel-tt__head")!);
        Assert.True(Visible && body.Offset.Y > 100);
        await visit.Game.Click(body);
        Assert.False(Visible);
    });

    [Fact]
    public void A_p_that_is_typed_pins_nothing() => Visit.ToTheWorld(async visit =>
    {
        QelBoardComposer.OpenPreview();
        // The key has to arrive while a text field has the focus. Then it is a letter, the card
        // stays unpinned and Hide closes it.
        await visit.Game.Until(() => Router.IsTyping);
        ShowItem(new(), null);
        await visit.Game.Press(Key.P);
        Hide();
        Assert.False(Visible);
    });

    [Fact]
    public void A_pets_sheet_is_written_on_the_open_card_when_it_comes() => Visit.ToTheWorld(async visit =>
    {
        var pet = await visit.Receive("Kala Ratri");
        ShowItem(pet, null);
        Assert.Contains("SYNCING...", Words(Shown));
        await visit.Game.Until(() => Words(Shown).Contains("ALIVE"));

        // The card is not shown anew: setting the data rewrites the labels of the open one. 1 of 8
        // is 12.5 percent, told as 12%, and is low enough for the warning class.
        QelPetTooltipData.SetPeek(new() { petItemOid = pet.itemId!.ToLong(), lifeState = QelPetLifeState.Dead, hunger = 1, hungerMax = 8 });
        Assert.Equal(["DEAD", "12%"], Words(Shown).Intersect(["DEAD", "12%"]));
        Assert.True(Shown.FindByClass("qel-tt__petfill")!.Classes.Has("qel-tt__durafill--low"));
    });

    [Fact]
    public void What_is_worn_in_its_place_stands_beside_an_item() => Visit.ToTheWorld(async visit =>
    {
        await visit.Answered();
        var worn = Visit.Piece("Reedcutter");
        // Two pieces are worn, but only the one in the same place as the Nightwarden stands beside
        // it. A worn item is not compared with itself.
        Visit.Believe(Visit.Piece("Helm of the Lamplit Watch"), worn);
        ShowItem(Visit.Piece("Nightwarden"), null);
        Assert.Contains("Reedcutter", Words(Visit.WornCard));
        ShowItem(worn, null);
        Assert.False(Visit.WornCard.Displayed);
    });
}
