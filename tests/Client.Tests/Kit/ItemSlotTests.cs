/*
 * Checks the initials that stand for an item and the labels that QelItemSlot.Fill puts into a grid
 * of cells.
 */
using Qel;
using Selvane;

namespace Tests.Kit;

public class ItemSlotTests
{
    [Theory]
    [InlineData("Iron Sword", "IS")]
    [InlineData("Sword", "SW")]
    [InlineData("x", "X")]
    [InlineData(" helm  of the watch", "HO")]
    [InlineData(" ", "?")]
    [InlineData(null, "?")]
    public void Initials_come_from_the_first_two_words(string? name, string initials) => Assert.Equal(initials, QelItemSlot.Initials(name));

    [Fact]
    public void A_cell_shows_count_time_and_wear() => KitScreen.Show("", async (game, root) =>
    {
        const int Orb = 508600;
        // Six items for seven cells, so the last stays empty. A count of 1 is not written, the
        // Orb's count reads as minutes (125 is 2h 5m), and the wear mark appears at 20 of 100 but
        // not at 21.
        SelvaneInventoryItem[] items =
        [
            new() { name = "One" }, new() { name = "Many", count = 1250 },
            new() { name = "Orb", templateId = Orb }, new() { name = "Orb", templateId = Orb, count = 125 },
            new() { name = "Worn", durability = 20, maxDurability = 100 }, new() { name = "Sound", durability = 21, maxDurability = 100 },
        ];
        QelItemSlot.Fill(root, items, 7, 112);
        await game.Frames();
        Assert.Equal(["ON", "MA 1250", "OR 1m", "OR 2h 5m", "WO !", "SO", ""],
            root.Children.Select(cell => string.Join(' ', cell.FindAll<Label>().Where(label => label.IsShown).Select(label => label.Text))));
    });
}
