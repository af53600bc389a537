/*
 * Answers questions about one inventory item for the altar: what it is, which parameters its
 * effects carry and which words describe it. Effects pairs up the item's effect lists, and
 * StoneGrade, AidKind and DecreaseOf each pick one pair from it. AltarOdds builds on AidKind and
 * DecreaseOf, and TransferLadder on ClassOf. Nothing here holds state, and a null item gives a
 * neutral answer (false, 0, -1 or an empty text) instead of an exception.
 */
using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

/// <summary>Tells gear, stones and aids apart, and names their kinds.</summary>
public static class AltarItems
{
    public const string StoneSub = "Altar Stone", StoneEffect = "QelAltarStone", AidSub = "Altar Aid", AidEffect = "QelAltarAid";

    public static long Oid(Item? item) => item?.itemId?.ToLong() ?? 0;

    public static bool HasEffectType(Item? item, string type) => item?.itemEffectTypes.Contains(type) is true;
    public static bool IsStone(Item? item) => item?.subType == StoneSub || HasEffectType(item, StoneEffect);
    public static bool IsAid(Item? item) => item?.subType == AidSub || HasEffectType(item, AidEffect);
    public static bool IsVoucher(Item? item) => AidKind(item) is "discount" or "rateup";
    public static bool Enchantable(Item? item) => item?.enchantId >= 1;
    /// <summary>
    /// Covers the same ids that Family calls One-Hand, Two-Hand, Body and Small; a null id or item
    /// fails the pattern.
    /// </summary>
    public static bool ClosedLadder(Item? item) => item?.enchantId is >= 17 and <= 20;

    /// <summary>-1 for what has none.</summary>
    public static int StoneGrade(Item? item) =>
        Effects(item, StoneEffect).FirstOrDefault(effect => effect is { Name: "grade" or null, Value: not null }).Value ?? -1;

    /// <summary>
    /// Skips unnamed entries and "param2", so the first other name is the kind. With no match the
    /// default pair has a null name, which becomes "".
    /// </summary>
    public static string AidKind(Item? item) =>
        Effects(item, AidEffect).FirstOrDefault(effect => effect.Name is not (null or "param2")).Name ?? "";

    /// <summary>The levels to which a "decrease" aid limits a fall.</summary>
    public static int DecreaseOf(Item? aid) => Effects(aid, AidEffect).FirstOrDefault(effect => effect.Name == "decrease").Value ?? 0;

    public static string AidWords(string kind) => kind switch
    {
        "jade" => "Softens a failure",
        "discount" => "Lowers the fee",
        "rateup" => "Raises the chance",
        "protect" => "Keeps the stone on a failure",
        "decrease" => "Limits what a failure takes",
        "bonus" => "A success climbs two",
        _ => "See its card",
    };

    public static string RateUpWords(Item? aid) => AidKind(aid) == "rateup" ? $" {aid!.name}" : "";

    /// <summary>
    /// The order of the arms matters: enchantId is tried before itemType, so a weapon with id 17 is
    /// "One-Hand" and not "Weapon".
    /// </summary>
    public static string Family(Item? item) => item switch
    {
        null => "",
        { enchantId: 7 or 14 } => "Charm",
        { enchantId: 17 } => "One-Hand",
        { enchantId: 18 } => "Two-Hand",
        { enchantId: 19 } => "Body",
        { enchantId: 20 } => "Small",
        { enchantId: < 1 } => "Not upgradable",
        { itemType: "Weapon" } => "Weapon",
        _ => item.slot.Length > 0 ? item.slot : "Gear",
    };

    /// <summary>Upgrades move only between items of one class.</summary>
    public static string ClassOf(Item? item) => item switch
    {
        null => "",
        { slot: "Charm" } => "Charm",
        { subType: "Shield" } => "Shield",
        { itemType: "Weapon" } => "Weapon",
        _ => $"Armor:{item.slot}",
    };

    /// <summary>
    /// An item without a slot has the class "Armor:", which would otherwise be shortened to
    /// nothing; "Armor:Head" becomes "head".
    /// </summary>
    public static string ClassWords(Item? item) => ClassOf(item) switch
    {
        "Armor:" => "armour",
        var kind => kind.Replace("Armor:", "").ToLowerInvariant(),
    };

    /// <summary>
    /// The null arm has to stay first, because the later ones read the item without a check.
    /// </summary>
    public static long StatNow(Item? item, string name) => name switch
    {
        _ when item is null => 0,
        "dmg-base" => item.Damage.Least,
        "dmg-max" => item.Damage.Most,
        _ => item.StatOf(name) ?? item.GainOf(name),
    };

    /// <summary>
    /// The lists run in parallel: a type at index 2 owns the name and the value at index 2. A names
    /// list that is too short gives null. With a null item the sequence is empty, so the select
    /// never touches it.
    /// </summary>
    static IEnumerable<(string? Name, int? Value)> Effects(Item? item, string type) =>
        from effect in (item?.itemEffectTypes ?? []).Index()
        where effect.Item == type
        select (item!.itemEffectNames.ElementAtOrDefault(effect.Index), item.itemEffectValues.ElementAtOrDefault(effect.Index).AsInt());
}
