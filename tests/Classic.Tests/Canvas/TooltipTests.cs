/*
 * Checks the canvas tooltip: where it stands, how its rows are laid out, how an item is compared
 * with what is worn, and which buttons it offers. Most tests run on a bare canvas of 1920 by 1080
 * where one unit is one pixel, so places can be compared as plain numbers. They put a small target
 * on it, show the shared tooltip beside it and read the result from the screen. Comparison and
 * drops need a living world instead.
 */
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

public class TooltipTests
{
    static CanvasTooltip Tooltip => CanvasTooltip.Instance!;
    static Rect Area => Tooltip.Object.Box!.OnScreen;

    [Fact]
    public void It_stands_beside_its_target_whole_on_the_screen_and_goes_with_it() => OnABareCanvas(async game =>
    {
        var target = Put("""<Box size="60"><CanvasGroup/></Box>""");
        void ShowAt(float x, float y, int rows = 3)
        {
            target.Position = new(x, y);
            var text = new TooltipText();
            for (var row = 0; row < rows; row++) text.Full("Muscle", "12");
            Tooltip.Show(target, text);
        }

        ShowAt(500, 800);
        // The target is 60 wide around x = 500, so its right edge is at 530, and a gap of 18 gives
        // 548.
        Assert.Equal((548, 818), (Area.X, Area.Bottom));
        ShowAt(1800, 800);
        // On the right there would be too little room, so it changes sides: 1800 - 30 - 18 = 1752.
        Assert.Equal((1752, 818), (Area.Right, Area.Bottom));
        ShowAt(500, 40);
        // Near the top it is pushed down until a margin of 16 is left.
        Assert.Equal(16, Area.Y);

        var height = Area.Height;
        ShowAt(500, 800, rows: 300);
        await game.Frames(2);
        // The screen less 16 above and below is 1048, and 72 percent of that is about 754.6.
        // Beyond this height the text scrolls, and the scale stays at one.
        Assert.Equal((1080 - 32) * 0.72f, Area.Height, 0.1f);
        Assert.Equal(Vector3.One, Tooltip.Object.LocalScale);
        var view = Tooltip.main.GetInChildren<CanvasScrollView>()!.Box;
        var bar = Tooltip.main.GetInChildren<CanvasScrollBar>()!.Box;
        Assert.Equal(view.Height, bar.Height, 0.1f);
        ShowAt(500, 800);
        // A short text after the long one must give back the old height and lose the scroll bar,
        // since the same tooltip is used again.
        Assert.Equal((height, null), (Area.Height, Tooltip.main.GetInChildren<CanvasScrollBar>()));

        // Nobody calls the tooltip here: hiding the target is enough to take it away by the next
        // frame.
        target.Get<CanvasGroup>()!.Shown = false;
        await game.Frames();
        Assert.False(Tooltip.IsVisible);
        Tooltip.Show(null);
        await game.Frames();
        Assert.False(Tooltip.IsVisible);
    });

    [Fact]
    public void Two_half_rows_share_a_line_and_anything_else_begins_a_new_one() => OnABareCanvas(game =>
    {
        var text = new TooltipText();
        foreach (var half in new[] { "a", "b", "c" }) text.Half(half, "");
        text.Full("d");
        text.Half("e", "");
        text.Heading("f");
        text.Socket("g");
        text.Half("h", "");
        // Half a line is too short for it.
        text.Half("i", "");
        text.Half("a-rather-long-name", "12 (7)");
        Tooltip.Show(Put("<Box/>"), text);
        var lines = Tooltip.main.contentPanel!.Children.Select(line => string.Concat(TextsOn(line.Box!)));
        // a and b pair up, c and e stay alone because a full row and a heading follow, and the
        // socket g counts as half a row and takes h beside it. Text without content is left out by
        // TextsOn.
        Assert.Equal("ab c d e f gh i a-rather-long-name12 (7)", string.Join(' ', lines).Trim());
        return Task.CompletedTask;
    });

    [Fact]
    public void What_is_worn_stands_beside_an_item_and_each_side_is_marked_against_the_other() => OnTheCanvas(visit =>
    {
        var sword = Visit.Piece("Nightwarden", hovered =>
        {
            hovered.damageValue = 20;
            hovered.damageMaxValue = 30;
            hovered.weaponSpeed = 1200;
        });
        SelvaneInventoryItem Worn(int level, int damage) => Visit.Piece("Reedcutter", worn =>
        {
            worn.slot = sword.slot;
            worn.enchantLeval = level;
            worn.damageValue = damage;
            worn.damageMaxValue = damage;
        });
        // The hovered sword does 20 to 30, with 25 in the middle, so the three worn ones lie
        // below, level with and above it.
        Visit.Believe(Worn(1, 10), Worn(2, 25), Worn(3, 40));
        sword.ShowTooltip(Put("<Box/>"));

        string[] main = TextsOn(Tooltip.main), first = TextsOn(Tooltip.additionalTooltip!), second = TextsOn(Tooltip.additionalTooltip2!);
        Assert.Equal(("Nightwarden", "Reedcutter +1", "+3 Reedcutter"), (main[0], first[0], second[0]));
        Assert.EndsWith(" - Normal Attack Speed", main[1]);
        Assert.DoesNotContain("Attack Speed", first[1]);
        // One mark for each worn piece, in their order: sprite 2 for beating 10, 4 for matching 25
        // and 3 for falling short of 40. The worn pieces show the opposite mark in their own
        // tooltips.
        Assert.Contains("Damage <sprite=2><sprite=4><sprite=3>", main);
        Assert.Contains("Damage <sprite=3>", first);
        Assert.Contains("Damage <sprite=2>", second);

        Visit.Piece("Lampwort").ShowTooltip(Put("<Box/>"));
        // The side tooltips outlive the comparison and must be switched off for an item that has
        // nothing to compare.
        Assert.False(Tooltip.additionalTooltip!.IsActive || Tooltip.additionalTooltip2!.IsActive);

        // The recipe knows its product just by template id, and the item is looked up from that
        // for the side tooltip.
        var recipe =
            new SelvaneCraftingRecipe { recipeID = 987654, recipeName = "A dagger", createsItems = [Visit.Piece("Moth Dagger").templateId] };
        recipe.ShowTooltip(Put("<Box/>"));
        Assert.Equal("Moth Dagger", TextsOn(Tooltip.additionalTooltip)[0]);
        return Task.CompletedTask;
    });

    [Theory]
    [InlineData("Inventory", "Weapon", 1, "Equip")]
    [InlineData("Inventory", "Consumable", 5, "Split Use")]
    [InlineData("Inventory", "Ammo", 1, "Use")]
    [InlineData("Inventory", "Material", 1, "")]
    [InlineData("Equip", "Weapon", 1, "Unequip")]
    [InlineData("Merchant", "Weapon", 1, "Buy")]
    [InlineData("Bank", "Weapon", 1, "Move")]
    public void The_buttons_of_an_item_follow_its_slot(string state, string type, int count, string buttons) => OnABareCanvas(game =>
    {
        var panel = Tooltip.Get<ItemOption>()!;
        // The tooltip has to be up first, since ActiveInTree depends on the elements above a
        // button too.
        Tooltip.Show(Put("<Box/>"));
        panel.ActivatePanel(state, new() { itemType = type, count = count });
        Assert.Equal(buttons, string.Join(' ', panel.buttons!.Children.Where(static button => button.ActiveInTree).Select(static button => button.Name)));
        return Task.CompletedTask;
    });

    [Theory]
    [InlineData("500", 199)]
    [InlineData("0", 1)]
    [InlineData("", 1)]
    [InlineData("42", 42)]
    public void The_count_to_divide_stays_within_its_limits(string typed, int count) => OnABareCanvas(game =>
    {
        var panel = Tooltip.Get<ItemOption>()!;
        panel.divideCount!.Text = typed;
        // Setting the text already clamps it to 1 to 199 and writes the result back, with an empty
        // field counted as 1.
        Assert.Equal((count, $"{count}"), (panel.count, panel.divideCount.Text));
        // The next stack may be smaller.
        panel.ActivatePanel("Inventory", new() { itemType = "Consumable", count = 10 });
        // A stack of 10 can give away 9 at most, so 199 and 42 become 9 while 1 stays.
        Assert.Equal($"{Math.Min(count, 9)}", panel.divideCount.Text);
        return Task.CompletedTask;
    });

    [Fact]
    public void The_names_of_drops_keep_off_each_other_and_a_click_picks_one_up() => OnTheCanvas(async visit =>
    {
        await visit.Scatter(new(0, 0, 2), ("Moon Iron Ore", 20), ("Lampwort", 1), ("Ember Garnet", 3));
        await visit.Landed(3);
        await visit.Game.Frames(2);
        // The labels are kept from before the click, so that the one that vanishes can still be
        // asked whether it was destroyed.
        var labels = Array.ConvertAll(visit.Drops, drop => drop.uiElement!);
        Assert.DoesNotContain(labels, one => labels.Any(other => other != one && one.Box.OnScreen.Overlaps(other.Box.OnScreen)));

        await visit.Game.Click(labels.Single(label => label.text!.Text == "20 Moon Iron Ore"));
        await visit.Game.Until(() => visit.Inventory.CarriedItems.Any(item => item.name == "Moon Iron Ore"));
        await visit.Game.Until(() => labels.Count(label => label.Destroyed) == 1);
    });
}
