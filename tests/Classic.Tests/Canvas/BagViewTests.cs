using Qel;
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>The canvas inventory as it sorts, narrows and makes room.</summary>
public class BagViewTests
{
    static CanvasInventory Bags => Find<CanvasInventory>();

    /// <summary>
    /// Looks a part up by its object name, so renaming one in the interface breaks the tests that
    /// use it.
    /// </summary>
    static CanvasBox Part(string name) => Bags.Object.FindFirst(name)!.Box!;

    /// <summary>
    /// Leaves out both hidden and empty places, so a filtered item and a missing one look the same
    /// here.
    /// </summary>
    static string[] Shown => [.. Bags.Places.Where(slot => slot.IsActive && slot.CurrentItem is not null).Select(slot => slot.CurrentItem!.name)];

    /// <summary>
    /// The item is a LongSword of quality 5. "type:SWORD" finds it by part of its type, whatever
    /// the case, and extra spaces do not matter. Words must follow the order of the name, so "of
    /// shard" fails, and a "type:" with nothing behind it does not match.
    /// </summary>
    [Theory]
    [InlineData("q:epic type:SWORD shard", true)]
    [InlineData("  shard   of", true)]
    [InlineData("of shard", false)]
    [InlineData("q:5", true)]
    [InlineData("q:rare", false)]
    [InlineData("q:rare q:golden", true)]
    [InlineData("type:", false)]
    [InlineData("type:axe", false)]
    public void A_search_asks_for_name_kind_and_quality(string query, bool isMet)
    {
        var shard = new SelvaneInventoryItem { name = "Shard of Dawn", itemType = "LongSword", quality = 5 };
        Assert.Equal(isMet, BagQuery.Parse(query).Matches(shard));
    }

    [Fact]
    public void One_press_puts_the_bags_in_order_in_the_realm_and_the_next_sends_nothing() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("give Lampwort 5", "give Moth Dagger");
        await visit.Game.Press(Key.I);
        await visit.Painted();
        // Splits 2 off the 5 Lampworts in the first slot, so that sorting has stacks to join as
        // well as items to move.
        Inventory.Instance!.CreateSplitStack(Bags.Slots[0].CurrentItem!, 2);
        await visit.Painted();

        await visit.Game.Click(Part("AutoSortButton"));
        // The button is disabled while the sorting is under way and comes back when it is done,
        // which is what the test waits for.
        Assert.False(Part("AutoSortButton").Get<CanvasButton>()!.Interactable);
        await visit.Game.Until(() => Part("AutoSortButton").Get<CanvasButton>()!.Interactable);
        await visit.Painted();
        // Three slots were filled before and two are now. The empty third one shows that 3 and 2
        // were joined to 5 again.
        var order = Bags.Slots.Take(3).Select(slot => (slot.CurrentItem?.name, slot.CurrentItem?.count)).ToArray();
        Assert.Equal([("Moth Dagger", 1), ("Lampwort", 5), (null, null)], order);

        await visit.Game.Click(Part("AutoSortButton"));
        // With the bags already in order there is nothing to wait for, so the button stays usable
        // right after the press.
        Assert.True(Part("AutoSortButton").Get<CanvasButton>()!.Interactable);
    });

    [Fact]
    public void The_player_chooses_which_goes_along_the_pet_or_the_artifact() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("level 20");
        foreach (var name in (string[])["Kala Ratri", "Lotus Lamp"]) (await visit.Receive(name)).Activate();
        var display = visit.Player.SceneObject!.Get<PetArtifactDisplayManager>()!;
        // Lists the active models of both containers together, so an exact match also proves that
        // the other companion is hidden.
        string[] Seen() =>
            [.. new[] { display.PetsContainer, display.ArtifactsContainer }.SelectMany(kind => kind!.Children)
                .Where(one => one.Active).Select(one => one.Name)];
        // Both are activated but the pet alone is seen. Waiting for the artifact's property as
        // well makes sure that it is known before the choice is made.
        await visit.Game.Until(() => Seen() is ["Pet_NightCub"] && visit.Player.PropertyExists("ArtifactDisplayID"));

        await visit.Game.Press(Key.I);
        await visit.Painted();
        await visit.Game.Click(Bags.Object.GetAllInChildren<CanvasLabel>().First(label => label.Text == "Companions"));
        await visit.Game.Click(Part("artifact"));
        await visit.Game.Until(() => Seen() is ["Artifact_LotusLamp"]);
        await visit.Answered();
        // The choice of the artifact is kept as 1 in the guest's properties, beyond what the scene
        // shows.
        Assert.Equal(1, visit.Guest.Properties.Find<int>("petArtifactChannel"));
    });

    [Fact]
    public void What_is_not_asked_for_is_hidden_until_the_window_opens_again() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("give Lampwort 5", "give Moth Dagger");
        await visit.Game.Press(Key.I);
        await visit.Painted();
        // One press of the filter hides the Lampwort and leaves the dagger.
        await visit.Game.Click(Part("FilterButton"));
        await visit.Game.Frames(2);
        Assert.Equal(["Moth Dagger"], Shown);

        // News of the bags does not bring the rest back.
        await visit.Receive("Small Amrita");
        await visit.Painted();
        Assert.Equal(["Moth Dagger"], Shown);

        Part("SearchField").Get<CanvasField>()!.Text = "lotus";
        await visit.Game.Frames(2);
        Assert.Contains("NO ITEMS MATCH", TextsOn(Part("ItemsPane")));

        // The search is emptied by hand, so it is the closing and opening that has to undo the
        // filter.
        Part("SearchField").Get<CanvasField>()!.Text = "";
        Bags.Hide();
        await visit.Game.Frames(2);
        Bags.Show();
        await visit.Game.Frames(2);
        // Lampwort, dagger and the Amrita that came in while hidden are all back, and the empty
        // places with them.
        Assert.Equal(3, Shown.Length);
        Assert.Equal(Bags.Places.Count(), Bags.Places.Count(slot => slot.IsActive));
    });

    [Fact]
    public void Beside_another_window_it_is_compact_and_it_never_leaves_the_screen() => OnTheCanvas(async visit =>
    {
        await visit.Game.Press(Key.I);
        await visit.Game.Frames(2);
        // The full width is kept to check that the window returns to exactly this size once the
        // other one closes.
        var wide = Bags.Object.Box!.Width;
        Assert.True(Part("EquipPane").IsActive);

        await visit.Game.Press(Key.C);
        await visit.Game.Frames(2);
        Assert.True(Bags.Object.Box.Width < wide && !Part("EquipPane").IsActive);
        await visit.Game.Press(Key.C);
        await visit.Game.Frames(2);
        Assert.Equal(wide, Bags.Object.Box.Width);

        // Puts the window far outside the screen; within two frames it has to be back with all
        // four edges inside.
        Bags.Object.Box.AnchoredPosition = new(5000, -900);
        await visit.Game.Frames(2);
        var area = Bags.Object.Box.OnScreen;
        Assert.True(area is { X: > 0, Y: > 0 } && area.Right < Screen.Width && area.Bottom < Screen.Height, $"{area}");
    });

    [Fact]
    public void Where_the_games_own_bags_stand_as_well_the_key_opens_them_alone() => Visit.ToTheWorld(async visit =>
    {
        // The canvas interface is added by hand to a world that has the other inventory window, so
        // both kinds of bags exist at once.
        Resources.Load<Template>("canvas/interface")!.Make();
        await visit.Game.Frames(2);
        Bags.Show();
        await visit.Game.Press(Key.I);
        // The key opens the other window and closes the canvas bags, although these were already
        // open. The second press must leave both closed.
        Assert.Equal((true, false), (QelInventoryWindow.IsOpen, Bags.IsOpen));
        await visit.Game.Press(Key.I);
        Assert.Equal((false, false), (QelInventoryWindow.IsOpen, Bags.IsOpen));
    });
}
