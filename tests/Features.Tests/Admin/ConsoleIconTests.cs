/*
 * Checks how the admin console gets its icons and when it stops asking for them. Two tests use a
 * catalogue of one made-up entry whose fetch function they control, one drives the real item icon
 * cache through the console, and one steps an IconChain by hand. In the catalogue, an answer is
 * kept until RefreshIcons allows another request.
 */
using Qel;
using Selvane;

namespace Tests.Admin;

public class ConsoleIconTests
{
    /// <summary>
    /// The with expression works on a copy, so the shared SkillList kind keeps its own reader and
    /// icon source.
    /// </summary>
    static AdminCatalog Catalog(Func<int, Picture?> fetch) =>
        new(CatalogKind.SkillList with { Read = () => [new(7, "Weaving", "skill")], FetchIcon = fetch });

    [Fact]
    public void A_stand_in_gives_way_to_the_icon_that_comes_later() => Visit.ToTheWorld(visit =>
    {
        var sent = SelvaneSettings.Instance!.defaultItemIcon;
        var catalog = Catalog(_ => sent);
        var entry = catalog.FindEntry(7);
        Assert.Same(sent, catalog.IconFor(entry));

        sent = Texture.FromPixels(16, 16, new byte[16 * 16 * 4]);
        catalog.RefreshIcons();
        Assert.Same(sent, catalog.IconFor(entry));
        return Task.CompletedTask;
    });

    [Fact]
    public void An_icon_that_the_server_lacks_is_asked_for_twice() => Visit.ToTheWorld(visit =>
    {
        var asks = 0;
        var catalog = Catalog(_ =>
        {
            asks++;
            return null;
        });
        // Two calls in one round make a single request, since the missing icon is remembered until
        // the refresh. Over the five rounds asks reads 1, 2, 2, 2, 2.
        for (var answer = 0; answer < 5; answer++)
        {
            catalog.IconFor(catalog.FindEntry(7));
            catalog.IconFor(catalog.FindEntry(7));
            Assert.Equal(Math.Min(answer + 1, 2), asks);
            catalog.RefreshIcons();
        }
        return Task.CompletedTask;
    });

    [Fact]
    public void Loading_goes_on_behind_the_closed_console_until_all_are_there() => Visit.ToTheWorld(async visit =>
    {
        var cache = SelvanePrefabManager.Instance!;
        await visit.OpenConsole();
        await visit.InConsole("adm_nav_icons");
        await visit.Game.Until(() => cache.GetCountLoadedItemIcons() == cache.GetCountItems());
        // The cache asks for no icon twice within two seconds.
        await visit.Game.Seconds(2.5);
        cache.loadOnStartup = false;
        // Marks these items as not loaded and changes their paths, so that the cache has icons to
        // ask for again.
        foreach (var item in cache.GetItemPrefabData().Where(item => item.itemType is "Weapon" or "Armor"))
            (item.iconloaded, item.iconPath) = (false, $"lost/{item.templateId}");
        await visit.InConsole("adm_nav_icons");
        // At least eleven icons must be missing, so that work is left when the window closes.
        Assert.True(cache.GetCountLoadedItemIcons() < cache.GetCountItems() - 10);
        await visit.WriteInConsole("adm_ic_part", "4");
        await visit.Game.Click(visit.AdminConsole.Need("adm_ic_items_b"));
        QelAdminWindow.Close();
        await visit.Game.Until(() => cache.GetCountLoadedItemIcons() == cache.GetCountItems());

        await visit.Game.Seconds(0.5);
        await visit.OpenConsole();
        await visit.InConsole("adm_ic_items_b");
        Assert.Equal(("Every item icon is loaded.", "LOAD"), (visit.ConsoleText("adm_foot"), visit.ConsoleText("adm_ic_items_t")));
    });

    [Fact]
    public void Loading_stops_when_an_answer_brought_nothing_new() => Visit.ToTheWorld(async visit =>
    {
        var (loaded, batches) = (0, 0);
        var chain = new IconChain("items", "", "", _ => (loaded, 10), (_, _) => batches++);
        chain.Start(5);
        await visit.Game.Frames();
        loaded = 5;
        chain.GoOn(5);
        // A second call within the same frame neither sends a batch nor stops the chain: the count
        // stays at 2, one from Start and one from the first GoOn.
        chain.GoOn(5);
        Assert.Equal((2, true), (batches, chain.IsRunning));

        await visit.Game.Frames();
        // One frame later the loaded count is still 5, as it was at the last batch, so the chain
        // ends although 10 are wanted.
        chain.GoOn(5);
        Assert.Equal((2, false), (batches, chain.IsRunning));
    });
}
