/*
 * Drives crafting and gathering against a realm and reads the results from the Crafting singleton
 * and from overheard events. Grid changes and recipe requests are sent to the realm, and its
 * answers fill the recipe, results and loot. Stations and resource nodes are placed near the
 * player, since distance decides whether they stay in use. The last test feeds hand-made messages
 * to the client to see how it treats bad rows.
 */
using Qel;
using Selvane;

namespace Tests.Services;

public class CraftingTests
{
    const int Vein = 7, Amrita = 3;

    static Crafting Crafting => Crafting.Instance!;

    /// <summary>
    /// Builds a thing at the given place with one component, which setUp fills in before the test
    /// uses it.
    /// </summary>
    static SceneObject Put<T>(Vector3 place, Action<T> setUp) where T : Component, new() => SceneObject.Build("Thing", thing =>
    {
        thing.Position = place;
        thing.Add(setUp);
    });

    [Fact]
    public void The_grid_is_recognised_and_made_and_the_book_says_what_is_lacking() => Visit.ToTheWorld(async visit =>
    {
        visit.Listen(EVENTS.CASTING_STARTED, EVENTS.ANNOUNCEMENT, EVENTS.ERROR_MESSAGE);
        Crafting.SetGridItem(4, await visit.Receive("Lampwort", 3), send: true);
        await visit.Answered();
        // Three Lampwort in slot 4 are recognised as recipe 3, which yields two Small Amrita.
        Assert.Equal((Amrita, "Small Amrita", 2), (Crafting.recipeID, Crafting.ResultItems.Single().name, Crafting.ResultItems[0].count));

        Crafting.CraftItem();
        await visit.Game.Until(() => Crafting.GridItems[4].item is null);
        // The grid has used up the three herbs, so the same recipe asked for from the book must
        // fail for want of Lampwort. Hence a single cast was started and a single error told.
        Crafting.CraftItemBook(Amrita, 1);
        await visit.Answered();
        Assert.Equal("2", visit.Told(EVENTS.CASTING_STARTED).Single()[0]);
        Assert.Contains(["Item Created Small Amrita x2"], visit.Told(EVENTS.ANNOUNCEMENT));
        Assert.Equal([["You have too little Lampwort."]], visit.Told(EVENTS.ERROR_MESSAGE));
    });

    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_station_that_is_left_or_gone_gives_back_what_lay_in_the_grid(bool vanishes) => Visit.ToTheWorld(async visit =>
    {
        visit.Listen(EVENTS.CLOSE_CRAFTING_STATION);
        var ore = await visit.Receive("Moon Iron Ore", 3);
        // The station stands 4.9 away. Moving it by 0.2 puts it at 5.1, which is already too far.
        var refinery = Put<CraftingStation>(visit.Player.Position + new Vector3(4.9f, 0, 0), station => station.stationType = "Refinery");
        refinery.Get<CraftingStation>()!.ActivateCraftingStation();
        // Marks the whole stack as in use, so the later count of 0 shows that closing the station
        // released it.
        ore.AlterUseCount(3);
        Crafting.SetGridItem(0, ore, send: true);
        await visit.Answered();
        Assert.Equal("Moon Iron", Crafting.recipeName);

        if (vanishes) refinery.Destroy();
        else refinery.Position += new Vector3(0.2f, 0, 0);
        await visit.Game.Frames(5);
        Assert.Equal((0, null, 0), (ore.usedCount, Crafting.GridItems[0].item, Crafting.ResultItems.Count));
        Assert.Single(visit.Told(EVENTS.CLOSE_CRAFTING_STATION));
    });

    [Fact]
    public void A_node_gets_the_state_that_came_before_it_is_used_up_and_is_walked_away_from() => Visit.ToTheWorld(async visit =>
    {
        var vein = Put<ResourceNode>(visit.Player.Position + Vector3.Forward, node => (node.id, node.profileId) = (Vein, 1));
        var node = vein.Get<ResourceNode>()!;
        // The icon arrives after the node is created, so waiting for it ensures that the node's
        // settings have come too.
        await visit.Game.Until(() => node.selectedIcon is not null);
        Assert.Equal((0, 1, 0.5f), (node.SettingId, node.cooldown, node.deactivateDelay));

        node.HarvestResource();
        await visit.Game.Until(() => !node.Active);
        Assert.Contains(Scenes.FindComponents<CoordAnimation>(), static effect => effect.Object.Name.StartsWith("VeinSpent", StringComparison.Ordinal));
        // The node turns inactive first, and its object disappears later, after the deactivation
        // delay. The wait therefore covers both the loot and the object.
        await visit.Game.Until(() => Crafting.ResourceLoot.Count == 2 && !vein.Active);
        await visit.Painted();
        Assert.True(QelGatherWindow.IsOpen);
        // The node was one step ahead and is now five away, which closes the window and clears the
        // current node.
        vein.Position += Vector3.Forward * 4;
        await visit.Game.Until(() => !QelGatherWindow.IsOpen);
        Assert.Equal(-1, Crafting.CurrentResourceNode);
        await visit.Answered();
        // The loot is in the bag although the test never took it from the window.
        Assert.Equal((3, 1), (visit.Carried("Moon Iron Ore").count, visit.Carried("Ember Garnet").count));
    });

    [Fact]
    public void What_cannot_be_read_or_is_not_defined_costs_only_its_own_row() => Visit.ToTheWorld(async visit =>
    {
        visit.Listen("RESOURCE_NODE_UPDATE");
        // The first result has an id without a definition and is dropped; the second must remain
        // with its count of 3.
        await visit.Hear("CraftingGridMsg", new()
        {
            ["recipeID"] = 1, ["recipeName"] = "Two", ["recipeItem"] = -1, ["numResults"] = 2,
            ["resultItem0"] = 987_654, ["resultItemCount0"] = 1, ["resultItem1"] = 1001, ["resultItemCount1"] = 3,
        });
        Assert.Equal(3, Crafting.ResultItems.Single().count);

        Dictionary<string, EncodedValue> icons = new() { ["num"] = 2 };
        // Row 0 carries an unreadable picture and row 1 an empty one, under profiles 50 and 51.
        // The first is logged, and the second must still be registered.
        foreach (var (row, picture) in new[] { "no picture!", "" }.Index())
        {
            icons[$"p{row}pid"] = 50 + row;
            icons[$"p{row}set"] = 0;
            icons[$"p{row}date"] = 1L;
            foreach (var key in (string[])["icons", "icons2", "iconc", "iconc2"]) icons[$"p{row}{key}"] = picture;
        }
        visit.Game.Expect("p0icon");
        Crafting.HandleResourceNodeIcon(icons);
        await visit.Game.Frames(2);
        Assert.Contains(SelvanePrefabManager.Instance!.GetResourceNodePrefabData(), profile => profile.id == 51);
        Assert.NotEmpty(visit.Told("RESOURCE_NODE_UPDATE"));
    });
}
