/*
 * Paints the item in the ring: its level, the level that a success would bring, the pips between
 * them, a line on its kind and, for an upgrade, the stats that would change. BuildStage lays the
 * pips once, and PaintStage recolours them from Cur and Level. TargetLevel and KindLine answer
 * according to the open tab, and Gains compares the quoted stats with the item's present ones.
 */
using static Qel.AltarItems;
using static Qel.AltarOdds;
using static Qel.GemSockets;
using static Qel.TransferLadder;
using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

// The item in the ring, with the level that it has and the one that it reaches for.
public sealed partial class QelForgeWindow
{
    const string LeastDamage = "dmg-base", MostDamage = "dmg-max";

    void BuildStage(Wiring wiring)
    {
        WireTile(wiring, "fg_stage", () => Cur, PickCurrent);
        // One pip stands for each level. PaintStage counts on their order: the child at index 0 is
        // level 1.
        for (var level = 1; level <= TopRung; level++) Piece("fg_pips").Add(new Element { Classes = { "pip" }, IgnoresPointer = true });
    }

    void PaintStage()
    {
        var item = Cur;
        var level = Level;
        var target = item is null ? null : TargetLevel(item);
        fxChosen = item is not null;
        Icon(Piece("fg_ring_ico"), item);
        Show("fg_ring_empty", item is null);
        Show("fg_stage_i", item is not null);
        Set("fg_step_s", item?.ShownName ?? (tab == TabTransfer ? "Choose the receiver" : "Choose the item"));
        Set("fg_step_a", item is null ? "" : $"+{level}");
        Set("fg_step_b", target is null ? "" : $"+{target}");
        Show("fg_step_arrow", target is not null);
        Show("fg_step_b", target is not null);
        foreach (var (index, pip) in Piece("fg_pips").Children.Index())
        {
            // At level 3 with a target of 5, pips 0 to 2 are on, and 3 and 4 are next. A null
            // target makes the second comparison false, so no pip is marked as next.
            pip.Classes.Set("pip--on", index < level);
            pip.Classes.Set("pip--next", index >= level && index < target);
        }
        Set("fg_stage_kind", item is null ? "TAP HERE TO CHOOSE" : KindLine(item));
        var gains = tab == TabUpgrade && item is not null && Quoted is { } quoted ? Gains(item, quoted.stats).ToList() : [];
        // The labels are fixed in number. Those without a gain are blanked, which clears the last
        // item's text, and gains beyond the last label are not shown.
        foreach (var (index, line) in Piece("fg_delta").FindAll<Label>("stg__delta").Index()) line.Text = gains.ElementAtOrDefault(index) ?? "";
    }

    /// <summary>
    /// The arms run from certain to estimated. An item at the top has no target, nor has a refused
    /// transfer. The altar's accepted answer comes next, and then a local estimate: same-tier
    /// donors at +12 and +9 promise +9, the lowest, and donors of another tier promise TopRung. An
    /// upgrade without any answer is taken as one level up. The socket tabs have no target.
    /// </summary>
    int? TargetLevel(Item item) => tab switch
    {
        _ when item.enchantLeval >= TopRung => null,
        TabTransfer when Refused => null,
        TabTransfer when Accepted is { } transfer => transfer.qelLevel,
        TabTransfer when Donors is [var first, ..] donors && TierOf(first) >= 0 && TierOf(first) == TierOf(item) =>
            Math.Min(TopRung, donors.Min(donor => donor.enchantLeval)),
        TabTransfer => TopRung,
        TabUpgrade => Accepted?.LevelOnSuccess ?? (Quoted is { nextLevel: >= 0 } plain ? plain.nextLevel : item.enchantLeval + 1),
        _ => null,
    };

    string KindLine(Item item) => tab switch
    {
        TabUpgrade => $"{Family(item).ToUpperInvariant()}  ·  {(IsWorn(item) ? "WORN" : "IN BAG")}",
        TabTransfer => "RECEIVER  ·  " + (TierOf(item) < 1 ? "NOT ON THE LADDER" : TierCaption(TierOf(item))),
        _ => Sockets(item).Count is > 0 and var all ? $"{Filled(item)} OF {all} SOCKETS SET" : "NO SOCKETS",
    };

    static string TierCaption(int tier) => $"{TierWord(tier).ToUpperInvariant()} TIER";

    /// <summary>What a success would change, the damage first.</summary>
    static IEnumerable<string> Gains(Item item, List<StatLine> stats)
    {
        // The last entry of a name wins, and a stat that is not quoted keeps its present value. If
        // just the maximum goes from 20 to 25 on a 10–20 weapon, the line still reads 10–20 →
        // 10–25.
        int Next(string name) => stats.FindLast(stat => stat.name == name)?.value ?? StatNow(item, name);

        if (stats.Exists(stat => stat.name is LeastDamage or MostDamage))
        {
            var now = $"{N(StatNow(item, LeastDamage))}–{N(StatNow(item, MostDamage))}";
            yield return $"Damage  {now}  →  {N(Next(LeastDamage))}–{N(Next(MostDamage))}";
        }
        // Damage already has its joined line above, so both its stats are skipped here. Others
        // appear when their value differs.
        foreach (var (name, value) in stats)
            if (name is not (LeastDamage or MostDamage) && value != StatNow(item, name))
                yield return $"{ForgeWords.Pretty(name)}  {N(StatNow(item, name))}  →  {N(value)}";
    }
}
