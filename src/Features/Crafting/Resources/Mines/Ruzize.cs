/*
 * Answers questions about chambers straight from the shared mining state and stores no results, so
 * each call, and each walk through one of its lazy sequences, sees the state of that moment.
 */
using static Qel.QelMineNet;

namespace Qel;

/// <summary>The chambers of Ruzize: which crystal wakes in each today, and which veins are awake.</summary>
static class Ruzize
{
    static readonly Colour plainCrystal = new(0.93f, 0.81f, 0.47f, 1);

    /// <summary>The chamber that the player stands in; 0 outside Ruzize.</summary>
    public static int Here() => InRuzize && QelSafeClient.Player is { } player ? ChamberAt(player.Position) : 0;

    /// <summary>
    /// Gives 0 when there are no hollows.
    /// </summary>
    public static int FirstHollow() => Hollows.FirstOrDefault()?.id ?? 0;

    public static IEnumerable<Chamber> Hollows =>
        RuzizeChambers.Values.Where(static chamber => !chamber.IsCamp).OrderBy(static chamber => chamber.id);

    /// <summary>
    /// Null for the camp, and for a hollow whose family of today is not found.
    /// </summary>
    public static Family? FamilyIn(Chamber chamber) => chamber.IsCamp ? null : FamilyOf(RuzizeFamilyToday(chamber.id));

    public static bool IsLode(Chamber chamber) => chamber.id == RuzizeLode && !chamber.IsCamp;

    public static Colour Tint(Family? family) => ResourcesPart.TintOf(family?.tint, plainCrystal);

    public static IEnumerable<NodeDef> VeinsOf(Chamber chamber) => Nodes.Values.Where(node => node.chamber == chamber.id && node.IsVein);

    /// <summary>
    /// Veins whose state is not known are left out, just like dark ones.
    /// </summary>
    public static IEnumerable<QelMineNet.NodeState> Awake(Chamber chamber) =>
        VeinsOf(chamber).Select(static vein => StateOf(vein.id)).OfType<QelMineNet.NodeState>().Where(static state => state.st != StDark);
}
