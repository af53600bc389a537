using System.Runtime.CompilerServices;
using Qel;

namespace Selvane;

// Where received icons go: into the icon cache under their path, or, with the setting for it, into their definitions.
// The picture itself may be left out; it is then made from its file when somebody first looks at it.
public sealed partial class SelvanePrefabManager
{
    public void SaveItemsIcon(int id, Sprite? icon, string iconData, string? iconPath) =>
        SaveIcon(prefabsdatadata.items, id, icon, iconData, iconPath);
    public void SaveCurrencyIcon(int id, Sprite? icon, string iconData, string? iconPath) =>
        SaveIcon(prefabsdatadata.currencies, id, icon, iconData, iconPath);
    public void SaveAbilityIcon(int id, Sprite? icon, string iconData, string? iconPath) =>
        SaveIcon(prefabsdatadata.abilities, id, icon, iconData, iconPath);
    public void SaveEffectsIcon(int id, Sprite? icon, string iconData, string? iconPath) =>
        SaveIcon(prefabsdatadata.effects, id, icon, iconData, iconPath);
    public void SaveCrafringRecipeIcon(int id, Sprite? icon, string iconData, string? iconPath) =>
        SaveIcon(prefabsdatadata.craftRecipes, id, icon, iconData, iconPath);
    public void SaveBuildObjectIcon(int id, Sprite? icon, string iconData, string? iconPath) =>
        SaveIcon(prefabsdatadata.buildObjects, id, icon, iconData, iconPath);

    /// <summary>In the icon cache, a skill's icon counts only when it lies under the path that the skill names.</summary>
    public void SaveSkillIcon(int id, Sprite? icon, string iconData, string? iconPath)
    {
        if (useOldStoreIconsInDefinitions) SaveIcon(prefabsdatadata.skills, id, icon, iconData, iconPath);
        else SaveIcon(icon, iconData, iconPath);
    }

    /// <summary>An event that is not known yet becomes known by its icon.</summary>
    public void SaveGlobalEventIcon(int id, Sprite? icon, string iconData, string? iconPath)
    {
        SaveIcon(icon, iconData, iconPath);
        if (!prefabsdatadata.globalEvents.TryGetValue(id, out var worldEvent)) prefabsdatadata.globalEvents[id] = worldEvent = new() { id = id };
        if (useOldStoreIconsInDefinitions) (worldEvent.icon, worldEvent.iconData) = (icon, iconData);
    }

    /// <summary>Files an icon that belongs to no definition of its own.</summary>
    public void SaveIcon(Sprite? icon, string iconData, string? iconPath)
    {
        if (!useOldStoreIconsInDefinitions) Keep(iconPath, new() { icon = icon, iconData = iconData });
    }

    void Keep(string? path, SelvaneIconData fresh)
    {
        if (string.IsNullOrEmpty(path)) return;
        // Some icons come anew at every start. Those that are the same stay in the store, and as they are shown.
        if (prefabIconData.TryGetValue(path, out var known) && fresh is { icon: null, icon2d: null } && QelIconStore.IsSame(known, fresh)) return;
        prefabIconData[path] = fresh;
    }

    public void SaveResourceNodeIcon(int id, int settingId, Sprite? selectedIcon, string selectedIconData, string? selectedIconPath,
        Texture? cursorIcon, string cursorIconData, string? cursorIconPath, long date)
    {
        if (!prefabsdatadata.recourceNode.TryGetValue(id, out var profile)) prefabsdatadata.recourceNode[id] = profile = new() { id = id };
        if (!profile.settingList.TryGetValue(settingId, out var setting)) profile.settingList[settingId] = setting = new() { id = settingId };
        profile.date = date;
        setting.selectedIconPath = selectedIconPath;
        setting.cursorIconPath = cursorIconPath;
        if (useOldStoreIconsInDefinitions)
        {
            setting.selectedIcon = selectedIcon;
            setting.selectedIconData = selectedIconData;
            setting.cursorIcon = cursorIcon;
            setting.cursorIconData = cursorIconData;
            return;
        }
        SaveIcon(selectedIcon, selectedIconData, selectedIconPath);
        Keep(cursorIconPath, new() { icon2d = cursorIcon, iconData = cursorIconData });
    }

    void SaveIcon<T>(Dictionary<int, T> definitions, int id, Sprite? icon, string iconData, string? iconPath,
        [CallerMemberName] string caller = "") where T : IIcon
    {
        SelvaneLogger.LogDebugMessage($"Save {caller} id={id}");
        SaveIcon(icon, iconData, iconPath);
        if (!definitions.TryGetValue(id, out var definition)) return;
        if (useOldStoreIconsInDefinitions) (definition.icon, definition.iconData) = (icon, iconData);
        definition.iconloaded = true;
    }
}
