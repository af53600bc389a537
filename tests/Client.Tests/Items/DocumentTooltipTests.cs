/*
 * Shows items on the tooltip card of the "documents" interface and reads the outcome back from its
 * element tree. Lines and Offered look at the tree each time they are asked, so they reflect the
 * latest Show or ActivatePanel. Slot takes the place of an inventory slot and records what the
 * card's buttons ask of it.
 */
using Selvane;
using static Tests.Visit;

namespace Tests.Items;

public sealed class DocumentTooltipTests
{
    static UISelvaneTooltip Tooltip => UISelvaneTooltip.Instance!;
    static Element Root => Tooltip.uiDocument!.Root!;
    /// <summary>
    /// Rows are recognised by their UserData; children that carry anything else are passed over.
    /// </summary>
    static IEnumerable<UISelvaneTooltipAttributeRow> Lines =>
        Root.Need("attributesContainer").Children.Select(line => line.UserData).OfType<UISelvaneTooltipAttributeRow>();

    /// <summary>
    /// A displayed use-section followed by a divide-section reads "use divide", in tree order.
    /// </summary>
    static string Offered => string.Join(' ',
        from section in Root.Descendants where section.Name.EndsWith("-section") && section.Displayed select section.Name.Split('-')[0]);

    static void InTheWorld(Func<Visit, Task> body) => ToTheWorld(body, new() { Ui = "documents" });

    sealed record Slot(string state, SelvaneInventoryItem? item) : ITooltipSlot
    {
        /// <summary>
        /// Keeps the requests in the order they came, so a test can check both their order and
        /// their number.
        /// </summary>
        public List<string> Asked { get; } = [];

        public void OnClick() => Asked.Add("click");
        public void Divide(int count) => Asked.Add($"divide {count}");
    }

    /// <summary>
    /// A and B fill one line. The heading cuts C off, the socket takes the free half beside D, and
    /// the full row F leaves E alone and makes G start afresh.
    /// </summary>
    [Fact]
    public void Half_rows_share_a_line_until_something_ends_it() => InTheWorld(_ =>
    {
        var text = new TooltipText();
        text.Half("A", "1", against: [Comparison.New]);
        text.Half("B", "2");
        text.Half("C", "3");
        text.Heading("Title");
        text.Half("D", "4");
        text.Socket("S");
        text.Half("E", "5");
        text.Full("F", "6");
        text.Half("G", "7");
        Tooltip.Show(null, text);

        Assert.Equal(["AB", "C", "DS", "E", "F", "G"], Lines.Select(line => line.LeftText!.Text + line.RightText!.Text));
        Assert.Contains("tooltip-attribute-new", Lines.First().LeftCompare!.Classes);
        // B was given no comparison, so its mark stays hidden although A on the same line has one.
        Assert.False(Lines.First().RightCompare!.Displayed);

        Tooltip.Show(null);
        Assert.Empty(Lines);
        return Task.CompletedTask;
    });

    [Fact]
    public void The_buttons_follow_the_slot_and_reach_it_without_closing_the_card() => InTheWorld(async visit =>
    {
        var potions = Piece("Small Amrita", item => item.count = 20);
        (string State, SelvaneInventoryItem Item, string Offered)[] cases =
        [
            ("Inventory", Piece("Reedcutter"), "equip"), ("Inventory", Piece("Lampwort"), ""), ("Equip", Piece("Reedcutter"), "unequip"),
            ("Bank", potions, "move"), ("Merchant", potions, "buy"), ("Upgrade", potions, "clean"), ("Inventory", potions, "use divide"),
        ];
        potions.ShowUITooltip(null);
        foreach (var (state, item, offered) in cases)
        {
            Tooltip.ActivatePanel(state, item);
            Assert.Equal(offered, Offered);
        }

        var slot = new Slot("Inventory", potions);
        Tooltip.uISelvaneActivatable = slot;
        await visit.Game.Seconds(0.3);
        var field = Root.Need<TextField>("divide-input");
        foreach (var (typed, kept) in new[] { ("500", "199"), ("0", "1"), ("", "1"), ("x", "1"), ("11", "11") })
        {
            field.Value = typed;
            Assert.Equal(kept, field.Value);
        }
        // The first button raises the 11 left in the field to 12. Use is pressed twice in a row,
        // yet only one click may reach the slot.
        foreach (var button in new[] { "increase-button", "divide-button", "use-button", "use-button" }) await visit.Game.Click(Root.Need(button));
        Assert.Equal(["divide 12", "click"], slot.Asked);
        Assert.True(Tooltip.IsVisible);

        // The amount still in the field is too large for a stack of 5 and drops to 4, so one piece
        // stays behind.
        Tooltip.ActivatePanel("Inventory", Piece("Small Amrita", item => item.count = 5));
        Assert.Equal("4", field.Value);

        await visit.Game.Click(Root.Need("Title"));
        await visit.Game.Seconds(0.3);
        Assert.False(Root.Need("tooltipContainer").Displayed);
    });

    /// <summary>
    /// The ability scroll opens a second card beside the first. A plain item shown next has no use
    /// for it, so it must disappear without the tooltip being closed in between.
    /// </summary>
    [Fact]
    public void The_next_item_takes_the_side_card_of_the_last_away() => InTheWorld(async visit =>
    {
        var scroll = Piece("Lampwort", item => item.name = "TeachAbility Strike");
        scroll.AddItemEffect("UseAbility", "220550", "1");
        scroll.ShowUITooltip(null);
        await visit.Game.Seconds(0.3);
        Assert.Equal("Strike", Root.Need("AdditionalTooltip").Need<Label>("Title").Text);
        Assert.True(Root.Need("AdditionalTooltip").IsShown);

        Piece("Lampwort").ShowUITooltip(null);
        await visit.Game.Seconds(0.3);
        Assert.False(Root.Need("AdditionalTooltip").IsShown);
    });

    /// <summary>
    /// Two hides and then three more make the 5 in brackets. Nobody shows the card again after the
    /// second gift, so it has to renew itself.
    /// </summary>
    [Fact]
    public void An_open_card_follows_the_next_snapshot() => InTheWorld(async visit =>
    {
        await visit.Try("give River Hide 2");
        Inventory.Instance!.GetInventoryItem(1404)!.ShowUITooltip(null);
        await visit.Try("give River Hide 3");
        Assert.Equal("Weight: 1(5)", Root.Need<Label>("Weight").Text);
    });
}
