/*
 * Checks the bag window: the size of its cells, its search, sorting and type filter, and how it
 * draws incomplete items. Items come either from the server through visit.Arrange or straight from
 * the inventory followed by INVENTORY_UPDATE. Results are read from the drawn grid, so each test
 * waits for frames or painting before it looks.
 */
using Qel;

namespace Tests.Bags;

public class BagViewTests
{
    /// <summary>
    /// Below a width of 100 there is no size at all. The size does not simply grow with the width:
    /// from 699 to 700 it falls from 130 to 106, so these values guard the edges.
    /// </summary>
    [Theory]
    [InlineData(99, null)]
    [InlineData(100, 25f)]
    [InlineData(400, 125f)]
    [InlineData(600, 140f)]
    [InlineData(699, 130f)]
    [InlineData(700, 106f)]
    public void Cells_fill_their_rows(float width, float? side) => Assert.Equal(side, BagGrid.CellSide(width));

    [Fact]
    public void The_grid_is_searched_filtered_and_ordered() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("give Moon Iron Ore 9", "give Reedcutter", "give Small Amrita 12", "give Ember Garnet 2", "give Nightwarden");
        await visit.OpenBags();
        var search = visit.Bags.Need<TextField>("iv_search");
        (string Query, string Found)[] searches =
        [
            ("SWORD night", "Nightwarden"), ("q:rare", "Ember Garnet"), ("q:common  ore", "Moon Iron Ore"), ("q:shiny", ""),
        ];
        // Upper and lower case are alike, and each word has to match: "SWORD night" leaves out the
        // Reedcutter, which is also a sword. A "q:" word asks for the quality, and a double blank
        // does no harm.
        foreach (var (query, found) in searches)
        {
            search.Value = query;
            await visit.Game.Frames(2);
            Assert.Equal(found, string.Join(',', visit.NamesInTheGrid));
        }
        Assert.True(visit.Bags.Need("iv_nothing").Displayed);
        // A blank query counts as no search, so the heading and the count of all items return.
        search.Value = " ";
        Assert.Equal(("YOUR BAGS", "5 / 30"), (visit.BagsText("iv_headcap"), visit.BagsText("iv_count")));

        (string Button, string Shown)[] steps =
        [
            ("iv_sortb", "Ember Garnet,Moon Iron Ore,Nightwarden,Reedcutter,Small Amrita"),
            ("iv_sortb", "Nightwarden,Ember Garnet,Moon Iron Ore,Reedcutter,Small Amrita"),
            ("iv_sortb", "Small Amrita,Moon Iron Ore,Ember Garnet,Reedcutter,Nightwarden"),
            ("iv_ft_1", "Reedcutter,Nightwarden"), ("iv_ft_3", "Moon Iron Ore,Ember Garnet"), ("iv_filter", ""), ("iv_ft_2", "Small Amrita"),
        ];
        // Each click builds on the ones before. The third order stays in force while filtering,
        // which is why the Reedcutter comes before the Nightwarden.
        foreach (var (button, shown) in steps)
        {
            await visit.ClickInBags(button);
            Assert.Equal(shown, string.Join(',', visit.NamesInTheGrid));
        }
        Assert.Equal(("MATCHES  1", "CONSUMABLE"), (visit.BagsText("iv_headcap"), visit.BagsText("iv_filter_t")));

        // The first type of all comes to the bags.
        await visit.Arrange("give Reed Arrows 5");
        await visit.Painted();
        // The filter has to hold on to its type and not to its place in the list, which has just
        // shifted.
        Assert.Equal("CONSUMABLE", visit.BagsText("iv_filter_t"));
    });

    [Fact]
    public void Items_without_name_icon_or_sane_count_still_get_a_cell() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenBags();
        visit.Inventory.bags[0].items[0] = new() { itemId = new(71), count = 0 };
        visit.Inventory.bags[0].items[1] = new() { itemId = new(72), name = "<b>bold</b> words here", count = 2_000_000_000 };
        Selvane.SelvaneEventSystem.DispatchEvent(Selvane.EVENTS.INVENTORY_UPDATE, "");
        await visit.Painted();
        // A missing name gives "?", a count of 0 gives no number, and the name with markup is
        // taken as plain text, giving the first characters of its first two words.
        Assert.Equal(["?", "<W", "2,000,000,000"], visit.Bags.Need("iv_cells").FindAll<Label>().Select(label => label.ShownText));
        await visit.OpenCard(visit.Cell(""));
        Assert.Contains("DROP", Visit.Verbs);
    });
}
