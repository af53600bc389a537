/*
 * Draws pages of everything the definition server describes, each thing with its name and icon,
 * and pictures a dialog of the game's own popup. The first station waits until the cache is full,
 * then Described lists the things, they are cut into pages, and Add puts each one into the page
 * that KitStations shows. Names and icons come from the cache alone, so no world is entered.
 */
using Selvane;

/// <summary>The things of the game as the definition server describes them, with the icons that it sends.</summary>
static class DefinitionStations
{
    const int ThingsOnAPage = 60;

    [Station(201)]
    static async Task What_the_world_is_made_of(Tour tour)
    {
        // The count must be above zero as well as equal to the items, since before the definitions
        // arrive both are zero and would pass as complete.
        await tour.Until(() => SelvanePrefabManager.Instance is { } cache
            && cache.GetCountLoadedItemIcons() is > 0 and var icons && icons == cache.GetCountItems());
        // Pages are counted from zero, so one is added for the name: 130 things give definitions-1
        // and definitions-2 with 60 each and definitions-3 with 10.
        foreach (var (page, things) in Described(SelvanePrefabManager.Instance!).Chunk(ThingsOnAPage).Index())
        {
            await KitStations.Show(tour, $"definitions-{page + 1}", "world", root =>
            {
                foreach (var (name, rarity, icon) in things) Add(root.Find("things")!, name, rarity, icon);
            });
        }
    }

    [Station(206)]
    static async Task A_message_that_cannot_wait(Tour tour)
    {
        await tour.Seconds(3);
        var popup = UISelvaneDialogPopupManager.Instance!;
        popup.ShowDialogPopup(Translations.Say("Server version mismatch"));
        await tour.Seconds(0.3);
        await tour.Save("dialog");
        // The popup is hidden again, so that it does not stay over whatever is shown next.
        popup.HideDialogPopup();
    }

    /// <summary>
    /// The list is made lazily, a page at a time as Chunk asks for it, so the cache must not change
    /// while the pages are being drawn.
    /// </summary>
    static IEnumerable<(string? Name, int Rarity, Sprite? Icon)> Described(SelvanePrefabManager cache)
    {
        // Items alone have a quality to turn into a rarity; the other kinds are given 0.
        foreach (var item in cache.GetItemPrefabData())
            yield return (item.name, Rarity.OfQuality(item.quality), cache.GetItemIconByID(item.templateId));
        foreach (var ability in cache.GetAbilityPrefabData()) yield return (ability.name, 0, cache.GetAbilityIconByID(ability.id));
        foreach (var skill in cache.GetSkillPrefabData()) yield return (skill.skillname, 0, cache.GetSkillIconByID(skill.id));
        foreach (var currency in cache.GetCurrencyPrefabData()) yield return (currency.name, 0, cache.GetCurrencyIconByID(currency.id));
        // A race is followed at once by its own classes, whose icons need both ids because they
        // are looked up by race and class.
        foreach (var race in cache.GetRaceData().Values)
        {
            yield return (race.name, 0, cache.GetRaceIconByID(race.id));
            foreach (var offered in race.classList.Values) yield return (offered.name, 0, cache.GetClassIconByID(race.id, offered.id));
        }
    }

    /// <summary>
    /// A thing without a name still gets its cell, with an empty label, so a gap in the definitions
    /// shows in the picture and does not stop the page.
    /// </summary>
    static void Add(Element things, string? name, int rarity, Sprite? icon)
    {
        var cell = Layout.Need("kit/cell").CreateOne();
        cell.Classes.Add($"k-cell--{rarity}");
        cell.Find<Icon>("icon")!.Style.BackgroundImage = icon;
        var thing = new Element { Classes = { "wd__thing" } };
        thing.Add(cell);
        thing.Add(new Label(name ?? "") { Classes = { "t-micro" } });
        things.Add(thing);
    }
}
