using System.Runtime.CompilerServices;
using Qel;

namespace Selvane;

// Icons for whoever shows them. One that is missing is asked for, at first at once, then every two seconds while nothing else waits for the server.
public sealed partial class SelvanePrefabManager
{
    const int AskAgainAfter = 2;
    /// <summary>Effects are counted often, so their icons are asked for less often by that.</summary>
    const int CountAsksAgainAfter = 5;
    /// <summary>No icon is wider or higher, in pixels.</summary>
    const int LargestIcon = 4096;
    /// <summary>Nor is its file larger, in bytes.</summary>
    const int LargestIconFile = 4 << 20;

    // When each icon was last asked for, in seconds of game time.
    readonly Dictionary<int, float> itemIconGet = [], abilityIconGet = [], skillIconGet = [], currencyIconGet = [], effectsIconGet = [],
        globalEventsIconGet = [], craftRecipesIconGet = [], buildObjectsIconGet = [];
    readonly Dictionary<string, float> resourceIconGet = [];
    readonly Dictionary<(string Kind, int Id), float> definitionGet = [];

    /// <summary>The icon of a path, or null.</summary>
    public Sprite? GetIcon(string? path)
    {
        if (FindEntry(path) is not { } entry) return null;
        return entry.icon ??= QelIconStore.Has(entry) ? new(Decode(QelIconStore.Bytes(entry))) : null;
    }

    /// <summary>The icon of a path as a texture, or null.</summary>
    public Texture? GetIcon2d(string? path)
    {
        if (FindEntry(path) is not { } entry) return null;
        return entry.icon2d ??= QelIconStore.Has(entry) ? Decode(QelIconStore.Bytes(entry)) : null;
    }

    SelvaneIconData? FindEntry(string? path, [CallerMemberName] string caller = "")
    {
        if (path is not null && prefabIconData.TryGetValue(path, out var entry)) return entry;
        SelvaneLogger.LogDebugMessage($"SelvanePrefabManager.{caller}: not found icon {path}");
        return null;
    }

    public Sprite? GetItemIconByID(int templateId) => FindIconOrAsk(prefabsdatadata.items, templateId, itemIconGet, "ItemIcon");
    public Sprite? GetAbilityIconByID(int id) => FindIconOrAsk(prefabsdatadata.abilities, id, abilityIconGet, "AbilityIcon");
    public Sprite? GetEffectIconByID(int id) => FindIconOrAsk(prefabsdatadata.effects, id, effectsIconGet, "EffectIcon");
    public Sprite? GetSkillIconByID(int id) => FindIconOrAsk(prefabsdatadata.skills, id, skillIconGet, "SkillIcon");
    public Sprite? GetCraftingRecipeIconByID(int id) => FindIconOrAsk(prefabsdatadata.craftRecipes, id, craftRecipesIconGet, "CraftingRecipeIcon");
    public Sprite? GetBuildingObjectIconByID(int id) => FindIconOrAsk(prefabsdatadata.buildObjects, id, buildObjectsIconGet, "BuildingObjectIcon");
    public Sprite? GetCurrencyIconByID(int id) => FindIconOrAsk(prefabsdatadata.currencies, id, currencyIconGet, "CurrencyIcon");
    public Sprite? GetGlobalEventIconByID(int id) => FindIconOrAsk(prefabsdatadata.globalEvents, id, globalEventsIconGet, "GlobalEvents");

    // These come with their definitions and are never asked for.
    public Sprite? GetRaceIconByID(int raceId) => IconOf(prefabsdatadata.races.GetValueOrDefault(raceId));
    /// <summary>By the name that a server tells of a player, in whatever case.</summary>
    public Sprite? FindRaceIcon(string? name) =>
        IconOf(prefabsdatadata.races.Values.FirstOrDefault(race => race.name.Equals(name, StringComparison.OrdinalIgnoreCase)));
    public Sprite? GetClassIconByID(int raceId, int classId) => IconOf(FindClass(raceId, classId));
    public Sprite? GetGenderIconByID(int raceId, int classId, int genderId) =>
        IconOf(FindClass(raceId, classId)?.genderList.GetValueOrDefault(genderId));

    ClassData? FindClass(int raceId, int classId) => prefabsdatadata.races.GetValueOrDefault(raceId)?.classList.GetValueOrDefault(classId);

    public Sprite? GetResourceNodeIconById(int profileId, int settingId)
    {
        if (FindNode(profileId, settingId) is not { } setting) return null;
        if (!useOldStoreIconsInDefinitions) return GetIcon(setting.selectedIconPath);
        return setting.selectedIcon ??= DecodeOwn(setting.selectedIconData) is { } picture ? new(picture) : null;
    }

    public Texture? GetResourceNodeCursorIconById(int profileId, int settingId)
    {
        if (FindNode(profileId, settingId) is not { } setting) return null;
        if (!useOldStoreIconsInDefinitions) return GetIcon2d(setting.cursorIconPath);
        return setting.cursorIcon ??= DecodeOwn(setting.cursorIconData);
    }

    /// <summary>A variety of a resource node; when it is not known it is asked for, and null until it has come.</summary>
    public RecourceNodeProfileSettingData? LoadResourceNodeData(int profileId, int settingId)
    {
        if (profileId < 1 || settingId < 0) return null;
        if (FindNode(profileId, settingId) is { } setting) return setting;
        var node = $"{profileId}|{settingId}";
        if (MayAsk(resourceIconGet, node)) AskForIcons("ResourceNodeIcon", [node]);
        return null;
    }

    RecourceNodeProfileSettingData? FindNode(int profileId, int settingId) =>
        prefabsdatadata.recourceNode.GetValueOrDefault(profileId)?.settingList.GetValueOrDefault(settingId);

    Sprite? FindIconOrAsk<T>(Dictionary<int, T> definitions, int id, Dictionary<int, float> asked, string request) where T : class, IIcon
    {
        if (!definitions.TryGetValue(id, out var definition)) return null;
        if (IconOf(definition) is { } icon) return icon;
        if (definition.iconPath is { Length: > 0 } && MayAsk(asked, id)) AskForIcons(request, [id]);
        return null;
    }

    Sprite? IconOf(IIcon? definition)
    {
        if (definition is null) return null;
        if (!useOldStoreIconsInDefinitions) return GetIcon(definition.iconPath);
        return definition.icon ??= DecodeOwn(definition.iconData) is { } picture ? new(picture) : null;
    }

    /// <summary>The picture that a definition keeps itself, if it does.</summary>
    static Texture? DecodeOwn(string iconData) => iconData.Length > 0 ? Decode(Convert.FromBase64String(iconData)) : null;

    /// <summary>Makes an icon of a file. One that is no picture shows as nothing, and is not asked for again.</summary>
    static Texture Decode(byte[]? file) =>
        (file is null or { Length: > LargestIconFile } ? null : PictureLoader.DecodeSoon(file, LargestIcon))
            ?? Texture.FromPixels(2, 2, new byte[16]);

    /// <summary>Whether it is time to ask for something, which then counts as asked for now.</summary>
    static bool MayAsk<T>(Dictionary<T, float> asked, T what, int after = AskAgainAfter) where T : notnull
    {
        var now = (float)Clock.Time;
        if (asked.TryGetValue(what, out var last) && (now <= last + after || Network?.GetPrefabQueueSize() > 0)) return false;
        asked[what] = now;
        return true;
    }

    static void AskForIcons<T>(string request, List<T> wanted)
    {
        if (wanted.Count > 0) Network?.GetIconPrefabs(new() { ["objs"] = string.Concat(wanted.Select(static thing => $"{thing};")) }, request);
    }
}
