using Selvane;
using static Qel.KitElements;

namespace Qel;

/// <summary>The pieces that more than one page of the patronage window is made of.</summary>
static class PatronPieces
{
    /// <summary>The first of these items that there is lends the wing skin its icon.</summary>
    static readonly int[] WingIconIds = [502209, 501692];

    /// <summary>A line in place of a list that could not be read or has not come.</summary>
    public static Element Notice(string text) => Group("pt__rule", Words(text, "pt__rulev"));

    public static Element PerkIcon(string block, PatronOffer.Perk perk) => Group(block).With($"pt__benico--{perk.icon}", perk.icon.Length > 0);

    /// <summary>The element keeps the glyph of its class until the item's icon is there.</summary>
    public static void ShowItemIcon(Element icon, SelvaneInventoryItem? item)
    {
        if (item is not null) LateIcon.ShowWhenThere(icon, () => item.Icon, () => icon.Style.Tint = Colour.White);
    }

    public static SelvaneInventoryItem? WingItem() =>
        WingIconIds.Select(static id => Inventory.Instance?.GetItemByTemplateID(id)).FirstOrDefault(static item => item is not null);
}
