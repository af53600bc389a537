/*
 * Keeps the definition dictionaries and the icon cache, prefabIconData, in step while replies are
 * read. For the kinds that pass through Receive, a Save method runs for each row, then a Delete
 * method for each id to be removed. The generic Save drops the old definition's cached icon before
 * it files the new one; global events and races are written straight into the cache. What is
 * stored here is what the Load methods later name to the server.
 */
namespace Selvane;

// How received definitions enter the cache and leave it. A newer definition takes the place of the old one, whose icon is forgotten with it
// and asked for again.
public sealed partial class SelvanePrefabManager
{
    public void SaveStat(StatProfileData stat) => Save(prefabsdatadata.statProfiles, stat.id, stat, stat.name);
    public void SaveCurrency(CurrencyPrefabData currency) => Save(prefabsdatadata.currencies, currency.id, currency, currency.name);
    public void SaveSkill(SkillPrefabData skill) => Save(prefabsdatadata.skills, skill.id, skill, skill.skillname);
    public void SaveAbility(AbilityPrefabData ability) => Save(prefabsdatadata.abilities, ability.id, ability, ability.name);
    public void SaveEffects(EffectsPrefabData effect) => Save(prefabsdatadata.effects, effect.id, effect, effect.name);
    public void SaveWeaponProfile(WeaponProfileData profile) => Save(prefabsdatadata.weaponProfiles, profile.id, profile, profile.name);
    public void SaveItemAudioProfile(ItemAudioProfileData profile) => Save(prefabsdatadata.itemAudioProfiles, profile.id, profile, profile.name);
    /// <summary>
    /// Items are keyed by templateId, and MarkItems relies on that when it looks up the entries of
    /// a set's itemList.
    /// </summary>
    public void SaveItem(ItemPrefabData item) => Save(prefabsdatadata.items, item.templateId, item, item.name);
    public void SaveCrafringRecipe(CraftingRecipePrefabData recipe) => Save(prefabsdatadata.craftRecipes, recipe.recipeID, recipe, recipe.recipeName);
    public void SaveBuildObject(BuildObjPrefabData building) => Save(prefabsdatadata.buildObjects, building.id, building, building.buildObjectName);
    public void SaveQuest(QuestData quest) => Save(prefabsdatadata.quests, quest.id, quest, quest.title);
    public void SaveInteractiveObjectProfile(InteractiveObjectProfileData profile) =>
        Save(prefabsdatadata.interactiveObjectProfiles, profile.id, profile, profile.name);
    public void SaveSlotsProfile(SlotsProfileData profile) => Save(prefabsdatadata.slotsProfiles, profile.id, profile, profile.name);
    /// <summary>
    /// Does not go through Save, so the icon cached under the event's path stays.
    /// ReceiveGlobalEvents calls SaveGlobalEventIcon next, and Keep can then compare the two and
    /// leave an unchanged icon alone.
    /// </summary>
    public void SaveGlobalEvent(GlobalEventData worldEvent) => prefabsdatadata.globalEvents[worldEvent.id] = worldEvent;

    /// <summary>Also tells the items that they belong to the set.</summary>
    public void SaveItemSet(ItemSetPrefabData set)
    {
        Save(prefabsdatadata.itemSets, set.Setid, set, set.Name);
        MarkItems(set, set.Setid);
    }

    /// <summary>Also files the faction's icon, which comes with it.</summary>
    public void SaveFaction(FactionProfileData faction)
    {
        Save(prefabsdatadata.factionsProfiles, faction.id, faction, faction.name);
        // Comes after Save, which for an IIcon removes what is cached under the old path; the new
        // path may be the same.
        SaveIcon(faction.icon, faction.iconData, faction.iconPath);
    }

    /// <summary>Puts these races in place of all others, and files their icons, which come with them.</summary>
    public void SaveRaces(Dictionary<int, RaceData> races)
    {
        foreach (var race in races.Values)
        {
            Take(race);
            foreach (var offered in race.classList.Values)
            {
                Take(offered);
                foreach (var gender in offered.genderList.Values) Take(gender);
            }
        }
        prefabsdatadata.races = races;

        void Take(IIcon picture)
        {
            // No sprite is passed, so Keep may compare the data and leave an unchanged icon in
            // place, with any sprite it already has.
            SaveIcon(null, picture.iconData, picture.iconPath);
            // Only after SaveIcon has taken the data. With useOldStoreIconsInDefinitions set,
            // SaveIcon files nothing and the definition keeps its data.
            if (!useOldStoreIconsInDefinitions) picture.iconData = "";
        }
    }

    /// <summary>
    /// A plain Remove takes out the definition alone; the kinds that go through Delete lose their
    /// cached icon too.
    /// </summary>
    public void DeleteStat(int id) => prefabsdatadata.statProfiles.Remove(id);
    public void DeleteCurrency(int id) => Delete(prefabsdatadata.currencies, id);
    public void DeleteSkill(int id) => Delete(prefabsdatadata.skills, id);
    public void DeleteAbility(int id) => Delete(prefabsdatadata.abilities, id);
    public void DeleteEffect(int id) => Delete(prefabsdatadata.effects, id);
    public void DeleteItem(int id) => Delete(prefabsdatadata.items, id);
    public void DeleteWeaponProfile(int id) => prefabsdatadata.weaponProfiles.Remove(id);
    public void DeleteItemAudioProfile(int id) => prefabsdatadata.itemAudioProfiles.Remove(id);
    public void DeleteCrafringRecipe(int id) => Delete(prefabsdatadata.craftRecipes, id);
    public void DeleteBuildObject(int id) => Delete(prefabsdatadata.buildObjects, id);
    public void DeleteGlobalEvent(int id) => Delete(prefabsdatadata.globalEvents, id);
    public void DeleteQuest(int id) => prefabsdatadata.quests.Remove(id);
    public void DeleteInteractiveObjectProfile(int id) => prefabsdatadata.interactiveObjectProfiles.Remove(id);
    public void DeleteSlotsProfile(int id) => prefabsdatadata.slotsProfiles.Remove(id);
    public void DeleteFaction(int id) => prefabsdatadata.factionsProfiles.Remove(id);

    /// <summary>Also tells the items that they belong to no set any more.</summary>
    public void DeleteItemSet(int id)
    {
        // The removed set is still needed for its itemList. An unknown id changes nothing.
        if (prefabsdatadata.itemSets.Remove(id, out var set)) MarkItems(set, 0);
    }

    void MarkItems(ItemSetPrefabData set, int id)
    {
        // Items that are not cached are passed over: if set 7 lists 3 and 9 and only 3 is known,
        // item 3 gets setId 7 and nothing is created for 9.
        foreach (var template in set.itemList)
            if (prefabsdatadata.items.TryGetValue(template, out var item)) item.setId = id;
    }

    void Save<T>(Dictionary<int, T> definitions, int id, T definition, string? name)
    {
        SelvaneLogger.LogDebugMessage($"Save {typeof(T).Name} id={id} name={name}");
        // Save has no IIcon constraint as Delete has, so a type without icons gives null here and
        // ForgetIcon does nothing.
        if (definitions.TryGetValue(id, out var old)) ForgetIcon(old as IIcon);
        definitions[id] = definition;
    }

    void Delete<T>(Dictionary<int, T> definitions, int id) where T : IIcon
    {
        if (definitions.Remove(id, out var old)) ForgetIcon(old);
    }

    void ForgetIcon(IIcon? definition)
    {
        // Icons are cached by path, not by id, so a definition without a path has nothing to
        // remove.
        if (definition?.iconPath is { } path) prefabIconData.Remove(path);
    }
}
