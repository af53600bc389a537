using Selvane;
using static System.FormattableString;

namespace Qel;

/// <summary>All in which the console's three catalogues differ.</summary>
/// <param name="Command">Takes an id and a count.</param>
/// <param name="Verb">The caption of the button that sends it.</param>
/// <param name="RecentPrefsKey">Where the ids last sent are kept.</param>
/// <param name="EmptyNote">Shown when the client has none of them.</param>
/// <param name="IconEvent">Tells that icons of this kind have come.</param>
/// <param name="Read">What the client has loaded of them.</param>
/// <param name="FetchIcon">Asks the server for the icon of an id, unless it can give it at once.</param>
public sealed record CatalogKind(
    string Title, string Command, string Verb, string RecentPrefsKey, string EmptyNote, string IconEvent,
    Func<IEnumerable<CatalogEntry>?> Read, Func<int, Picture?> FetchIcon)
{
    const string RecentKey = "qel.admin.recent";

    public static readonly CatalogKind Items = new(
        "ITEMS", "/gi", "GET ITEM", RecentKey, "No item templates are loaded yet - the prefab manager fills them after login.",
        EVENTS.ITEM_ICON_UPDATE, ReadItems, AskItemIcon);

    public static readonly CatalogKind Currencies = new(
        "CURRENCY", "/getCurrency", "GET CURRENCY", $"{RecentKey}.currency", "No currencies are loaded yet.",
        EVENTS.CURRENCY_ICON_UPDATE, ReadCurrencies, static id => Inventory.Instance?.currencies.GetValueOrDefault(id)?.Icon);

    public static readonly CatalogKind SkillList = new(
        "SKILLS", "/getSkillCurrent", "GET SKILL", $"{RecentKey}.skill", "No skills are loaded yet.",
        EVENTS.SKILL_UPDATE, ReadSkills, static id => Skills.Instance?.SkillsList.GetValueOrDefault(id)?.Icon);

    /// <summary>In the order of their sections.</summary>
    public static readonly CatalogKind[] All = [Items, Currencies, SkillList];

    /// <summary>Stands for an icon that has not come: nothing for an item.</summary>
    public Picture? StandInIcon => this == Items ? null : SelvaneSettings.Instance?.defaultItemIcon;

    static SelvanePrefabManager? Definitions => SelvanePrefabManager.Instance;

    static IEnumerable<CatalogEntry>? ReadItems() => Definitions?.GetItemPrefabData().Select(static item =>
        new CatalogEntry(item.templateId, item.name ?? "", Meta(item.itemType, item.subType, item.slot))
        {
            Quality = item.quality,
            Stack = item.stackLimit,
            IconPath = item.iconPath,
        });

    static IEnumerable<CatalogEntry>? ReadCurrencies() => Inventory.Instance?.currencies.Values.Select(static currency =>
        new CatalogEntry(currency.id, currency.name, Invariant($"currency  max {currency.max}"))
        {
            IconPath = Definitions?.prefabsdatadata.currencies.GetValueOrDefault(currency.id)?.iconPath,
        });

    static IEnumerable<CatalogEntry>? ReadSkills() => Skills.Instance?.SkillsList.Values.Select(static skill =>
        new CatalogEntry(skill.id, skill.skillname, skill.talent ? "talent" : "skill")
        {
            IconPath = Definitions?.prefabsdatadata.skills.GetValueOrDefault(skill.id)?.iconPath,
        });

    static string Meta(params string?[] parts) => InWords.Joined("  ", parts);

    static Picture? AskItemIcon(int id)
    {
        SelvaneNetworkHelper.Instance?.GetIconPrefabs(new() { ["objs"] = Invariant($"{id};") }, "ItemIcon");
        return null;
    }
}
