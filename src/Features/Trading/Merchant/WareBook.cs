using System.Globalization;
using Selvane;
using static Qel.QelMerchantWindow;

namespace Qel;

/// <summary>The definitions of the wares, and what a merchant makes of an item.</summary>
sealed class WareBook
{
    /// <summary>Each lookup makes a new item, and names a missing one in the log.</summary>
    readonly Dictionary<int, SelvaneInventoryItem?> templates = [];

    public static string TypeOf(SelvaneInventoryItem? item) => item?.itemType.Trim().ToUpperInvariant() ?? "";

    public static string[] TypesOf(IEnumerable<SelvaneInventoryItem?> items) =>
        [.. items.Select(TypeOf).Where(static type => type.Length > 0).Distinct().Order(StringComparer.Ordinal)];

    public static bool IsJunk(SelvaneInventoryItem item) => $"{item.itemType} {item.subType}".Contains("JUNK", StringComparison.OrdinalIgnoreCase);

    /// <summary>Why the merchant will not take it; empty when he will.</summary>
    public static string Unsellable(SelvaneInventoryItem item) => item switch
    {
        { isBound: true } => "BOUND - CANNOT SELL",
        { sellable: false } => "CANNOT BE SOLD",
        { cost: < 1 } => "WORTH NOTHING HERE",
        _ => "",
    };

    public static int ReqLevel(SelvaneInventoryItem? template)
    {
        if (template is null) return 0;
        if (template.reqLevel > 0) return template.reqLevel;
        foreach (var (type, value) in template.itemReqTypes.Zip(template.itemReqValues))
            if (type == "Level" && int.TryParse(value, CultureInfo.InvariantCulture, out var level)) return level;
        return 0;
    }

    public SelvaneInventoryItem? Template(int templateId) =>
        templates.TryGetValue(templateId, out var known) ? known : templates[templateId] = Src.Template(templateId);

    public string NameOf(int templateId) => Template(templateId)?.ShownName ?? $"Item #{templateId}";

    public void Forget() => templates.Clear();
}
