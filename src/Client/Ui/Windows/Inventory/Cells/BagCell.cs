/*
 * Paints a bag cell from its item, or from null when it is empty, handing null or false to each
 * layer that does not apply.
 */
namespace Qel;

/// <summary>One cell of the bags.</summary>
sealed class BagCell(InvRarityBorders rims) : SlotCell("cell")
{
    /// <summary>The letters of a running time that fit at the usual size.</summary>
    const int ShortTime = 4;

    protected override void Paint(InvItem? item)
    {
        PaintArt("i", item);
        var rim = item is { rarity: not InvRarity.Common } ? rims.For(item.rarity) : null;
        Mark("rim", rim is not null)?.Style.BackgroundImage = rim;
        PaintCount(item);
        Word("plus", item is { enchantLevel: > 0 } ? $"+{item.enchantLevel}" : null);
        Word("worn", item is { IsWorn: true } ? "!" : null);
        Word("orbon", item is not null && QelTimedOrbs.IsTimed(item.templateId) && QelTimedOrbs.IsOn(item.templateId) ? QelLocalize.T("ON") : null);
        Mark("lock", item is { bound: true });
    }

    void PaintCount(InvItem? item)
    {
        var isTime = item is not null && QelTimedOrbs.IsTimed(item.templateId);
        // A timed orb shows its text even when there is one of it, other items only from a count
        // of 2.
        var text = item is not null && (isTime || item.count > 1) ? QelTimedOrbs.CountText(item.templateId, item.count) : null;
        if (Word("n", text) is not { } count) return;
        count.Classes.Set("cell__n--time", isTime);
        count.Classes.Set("cell__n--tag", isTime);
        // A time of 5 letters counts as long, one of 4 does not, and a plain count never does. The
        // text cannot be null here, as the return above has dealt with that.
        count.Classes.Set("cell__n--long", isTime && text!.Length > ShortTime);
    }
}
