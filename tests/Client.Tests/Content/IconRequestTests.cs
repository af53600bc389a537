/*
 * Checks which icon requests SelvanePrefabManager sends, by reading the "GetIconPrefabs" lines
 * that they leave in the log. The test fills the cache with definitions, some with an icon already
 * saved or without an icon path, and then compares the requests that each call adds.
 */
using Selvane;

namespace Tests.Contents;

public class IconRequestTests
{
    [Fact]
    public void Missing_icons_are_asked_for_in_batches_each_once_and_none_where_the_server_has_none() => Play(async game =>
    {
        _ = new SelvaneNetworkHelper(new SelvaneWorldManager());
        var cache = new SceneObject("Definitions").Add<SelvanePrefabManager>();
        await game.Frames(2);
        for (var id = 1; id <= 7; id++) cache.SaveItem(new() { templateId = id, iconPath = id == 2 ? "" : $"icon {id}" });
        cache.SaveItemsIcon(4, null, "", "icon 4");

        // Counts the logged requests before the call and compares only those after that point, so
        // each expectation stands alone. A null request means that the call must add none.
        void Expect(string? request, Action ask)
        {
            var before = Requests();
            ask();
            Assert.Equal(request is null ? [] : [request], Requests()[before.Length..]);
        }
        // Item 2 has no icon path and item 4 already has its icon, so a batch of three is 1, 3 and
        // 5. The next holds the remaining 6 and 7.
        Expect("ItemIcon 1;3;5;", () => cache.LoadItemIcons(3));
        Expect("ItemIcon 6;7;", () => cache.LoadItemIcons(3));
        Expect(null, () => cache.LoadItemIcons(3));
        Expect(null, () => cache.GetItemIconByID(1));
        // Nobody knows an item 8, and the second has no icon.
        Expect(null, () => cache.GetItemIconByID(8));
        Expect(null, () => cache.GetItemIconByID(2));
        Assert.Equal(2, cache.GetCountLoadedItemIcons());

        Expect("ResourceNodeIcon 3|0;", () => cache.LoadResourceNodeData(3, 0));
        Expect(null, () => cache.LoadResourceNodeData(3, -1));
        Expect(null, () => cache.LoadResourceNodeData(0, 2));

        foreach (var id in new[] { 1, 2, 3 }) cache.SaveCurrency(new() { id = id, iconPath = $"coin {id}" });
        cache.SaveCurrencyIcon(2, null, "AAAA", "coin 2");
        Expect("CurrencyIcon 1;3;", () => cache.LoadAllCurrency());
    }, new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly] });

    static string[] Requests()
    {
        const string Start = "GetIconPrefabs ";
        return [.. Log.Recent.Where(line => line.Text.StartsWith(Start)).Select(line => line.Text[Start.Length..])];
    }
}
