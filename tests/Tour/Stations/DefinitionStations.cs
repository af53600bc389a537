using Selvane;

/// <summary>The things of the game as the definition server describes them, with the icons that it sends.</summary>
static class DefinitionStations
{
    [Station(201)]
    static async Task What_the_world_is_made_of(Tour tour)
    {
        await tour.Until(() => SelvanePrefabManager.Instance is { } cache && cache.GetCountLoadedItemIcons() is > 0 and var icons && icons == cache.GetCountItems());
        await KitStations.Show(tour, "definitions", "world", root =>
        {
            var things = root.Find("things")!;
            var cache = SelvanePrefabManager.Instance!;
            foreach (var item in cache.GetItemPrefabData()) Add(things, item.name, Rarity(item.quality), cache.GetItemIconByID(item.templateId));
            foreach (var ability in cache.GetAbilityPrefabData()) Add(things, ability.name, 0, cache.GetAbilityIconByID(ability.id));
            foreach (var skill in cache.GetSkillPrefabData()) Add(things, skill.skillname, 0, cache.GetSkillIconByID(skill.id));
            foreach (var currency in cache.GetCurrencyPrefabData()) Add(things, currency.name, 0, cache.GetCurrencyIconByID(currency.id));
            foreach (var race in cache.GetRaceData().Values)
            {
                Add(things, race.name, 0, cache.GetRaceIconByID(race.id));
                foreach (var offered in race.classList.Values) Add(things, offered.name, 0, cache.GetClassIconByID(race.id, offered.id));
            }
        });
    }

    [Station(206)]
    static async Task A_message_that_cannot_wait(Tour tour)
    {
        await tour.Seconds(3);
        var popup = UISelvaneDialogPopupManager.Instance!;
        popup.ShowDialogPopup(Translations.Say("Server version mismatch"));
        await tour.Seconds(0.3);
        await tour.Save("dialog");
        popup.HideDialogPopup();
    }

    static int Rarity(int quality) => quality switch { 8 => 2, 3 => 3, 4 => 4, 5 => 5, 17 => 6, 18 => 7, _ => 1 };

    static void Add(Element things, string? name, int rarity, Sprite? icon)
    {
        var cell = Resources.Load<Layout>("kit/cell")!.CreateOne();
        cell.Classes.Add($"k-cell--{rarity}");
        cell.Find<Icon>("icon")!.Style.BackgroundImage = icon;
        var thing = new Element { Classes = { "wd__thing" } };
        thing.Add(cell);
        thing.Add(new Label(name ?? "") { Classes = { "t-micro" } });
        things.Add(thing);
    }
}
