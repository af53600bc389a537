/*
 * Tests the village map, the journal's ways to a quest giver and the portal panel, worked by keys
 * and clicks. On the map a click on a row or on the ground sets a pin, the path button or the
 * journal sets the player walking, and the pin disappears on arrival. The tests therefore take a
 * missing pin as the sign that the walk is over. Arrive comes first where the map is used at once,
 * because it waits until the world can be walked and the map can be seen.
 */
using Qel;
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>The canvas's map, worked by keys and pointer in the village.</summary>
public class MapTests
{
    /// <summary>
    /// Looked up anew at each use, so no reference from an earlier scene is kept.
    /// </summary>
    static OndaraMinimap Map => Find<OndaraMinimap>();

    static async Task Arrive(Visit visit)
    {
        await visit.GoTo("Qel_MainWorld");
        // A walk needs the Follower and a click needs a visible map, and neither has to be there
        // as soon as the scene is.
        await visit.Game.Until(() => Journeys.Follower is not null && Map.Get<CanvasGroup>()!.Shown);
        await visit.Settle();
    }

    [Fact]
    public void Whoever_is_found_on_the_map_is_walked_to_and_the_pin_goes_at_the_end() => OnTheCanvas(async visit =>
    {
        await Arrive(visit);
        // The menu holds the player in place, and the map opens over it.
        await visit.Game.Press(Key.Escape);
        Assert.True(Find<CanvasGameMenu>().IsOpen);
        await visit.Game.Press(Key.M);
        await visit.Game.Seconds(1);
        Assert.True(Map.IsFullMap && Map.Box.Size == Map.fullSize);
        await visit.Game.Click(Map.Object.FindFirst("search")!.Box!);
        await visit.Game.Type("oren");
        await visit.Game.Frames(2);
        // The search gives no order to rely on, so the rows are sorted by their upper edge from
        // top to bottom. The heading is then at 1 and the person found at 2.
        OndaraMapRow[] rows = [.. Scenes.FindComponents<OndaraMapRow>().OrderByDescending(static row => row.Box.Corners.TopLeft.Y)];
        Assert.Equal(["NPCS", "Smith · NPC"], [rows[1].heading!.Text, rows[2].sub!.Text]);
        await visit.Game.Click(rows[2]);
        Assert.Equal("Oren", Map.Pinned!.Name);

        // Kept now, because the pin is gone once the player has arrived.
        var goal = Map.Pinned.World;
        await visit.Game.Frames(2);
        await visit.Game.Click(Map.autoPathButton!);
        Assert.False(Map.IsFullMap);
        await visit.Game.Until(() => Map.Pinned is null, seconds: 60);
        // Flat leaves height out of the distance, and stopping up to 6 units short counts as
        // arrived.
        Assert.InRange((visit.Player.Position - goal).Flat.Length, 0, 6);
        await visit.Game.Press(Key.M);
        await visit.Game.Seconds(1);
        Assert.Equal("", Scenes.FindComponent<OndaraMandalaPanel>()!.search!.Text);
    });

    [Fact]
    public void A_click_pins_the_ground_under_the_pointer_and_Escape_makes_the_map_small_again() => OnTheCanvas(async visit =>
    {
        await Arrive(visit);
        await visit.Game.Click(Map);
        await visit.Game.Seconds(1);
        var face = Map.face.Box.OnScreen;
        var coords = MapChart.Current!.Coords;
        // Clicks at 60 percent of the width and 25 percent of the height. On a face 500 wide that
        // begins at 100, x would be 400. The pin's world position, turned back into map
        // coordinates, must give the same fractions.
        await visit.ClickAt(new(face.X + face.Width * 0.6f, face.Y + face.Height * 0.25f));
        Assert.True(Vector2.Distance(new(0.6f, 0.25f), coords.WorldToMap(Map.Pinned!.World)) < 0.01f, $"{Map.Pinned}");
        await visit.Game.Press(Key.Escape);
        Assert.False(Map.IsFullMap);
    });

    [Fact]
    public void The_journal_leads_to_whoever_gives_a_quest_from_afar_by_the_gate() => OnTheCanvas(async visit =>
    {
        // Opens the journal and clicks the button that the function picks. The page is looked up
        // after opening, so the helper also works after a change of scene.
        async Task Press(Func<CanvasQuestJournalDetail, CanvasButton?> button)
        {
            await visit.PressTool("JournalPanel");
            await visit.Game.Click(button(Scenes.FindComponent<CanvasQuestJournalDetail>()!)!);
            await visit.Game.Frames(2);
        }

        await Press(page => page.instantMoveButton);
        await visit.Game.Until(() => Scenes.Active.Name == "Qel_MainWorld" && GameWindow.IsWorldReady && Journeys.Follower is not null);
        await visit.Settle();
        // The journal closes by itself, and whoever gives the quest becomes the pin to which the
        // player walks.
        await Press(page => page.walkMoveButton);
        Assert.Equal((false, "Maive"), (CanvasQuestJournalPanel.Instance!.IsOpen, Map.Pinned?.Name));
        await visit.Game.Until(() => Map.Pinned is null, seconds: 60);
    });

    [Fact]
    public void A_journey_is_paid_and_made_and_what_is_barred_says_why() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("give Verida 80");
        await visit.PressTool("PortalPanel");
        var panel = Scenes.FindComponent<CanvasPortalPanel>()!;
        // Selects a destination by its label and returns the enter button, whose state depends on
        // that choice.
        async Task<CanvasButton> Choose(string place)
        {
            await visit.Game.Click(Scenes.FindComponents<CanvasPortalButton>().Single(row => row.nameLabel!.Text == place));
            await visit.Game.Frames(2);
            return panel.enterButton!;
        }

        Assert.False((await Choose("The Red Earth")).Interactable);
        Assert.Equal("Needs LV 20+ - you are Level 1", panel.reason!.Text);
        await visit.Game.Click(await Choose("The Fields"));
        await visit.Game.Seconds(0.5);
        await visit.Game.Press(Key.Return);
        await visit.Game.Until(() => Scenes.Active.Name == "Qel_MainWorld");
        // The journey costs 50 of the 80 Verida, taken after Return has confirmed the question.
        Assert.Equal(30, visit.Inventory.GetMainCurrency(1)!.current);
    });

    [Fact]
    public void The_way_home_from_a_battlefield_is_told_to_take_its_time() => OnTheCanvas(async visit =>
    {
        await visit.GoTo("Qel_AnakaVedid");
        await visit.PressTool("PortalPanel");
        // No row is chosen before: on a battlefield the panel offers the way home by itself.
        await visit.Game.Click(Scenes.FindComponent<CanvasPortalPanel>()!.enterButton!);
        await visit.Game.Frames(2);
        Assert.StartsWith("No item needed. Stand still for 20 seconds", visit.Notice("ov_cnf_msg"));
    });

    /// <summary>
    /// A maximum of 0 means no upper bound, and a minimum of 1 without one gives no text at all. A
    /// level of 120 is written as Ridez 21, which is 99 less.
    /// </summary>
    [Theory]
    [InlineData(1, 0, ""), InlineData(10, 40, "Lv 10 - Lv 40"), InlineData(120, 0, "Ridez 21+"), InlineData(1, 40, "Lv 1 - Lv 40")]
    public void A_destination_names_the_levels_that_it_is_for(int min, int max, string text) =>
        Assert.Equal(text, CanvasPortalButton.LevelRange(min, max));
}
