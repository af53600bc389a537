using static Qel.ForgePage;
using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

/// <summary>The item in the ring, with the level that it has and the one that it reaches for.</summary>
sealed class AltarStage : FormPart
{
    /// <param name="pressed">The player wants another item.</param>
    public AltarStage(Wiring wiring, Element root, Func<Item?> held, Action pressed) : base(root)
    {
        ForgeKit.WireTile(wiring, root, Piece("fg_stage_i"), held, pressed);
        for (var level = 1; level <= AltarOdds.TopRung; level++)
            Piece("fg_pips").Add(new Element { Classes = { "pip" }, IgnoresPointer = true });
    }

    /// <param name="prompt">What stands there for the name while there is no item.</param>
    /// <param name="outlook">None without an item.</param>
    public void Paint(Item? item, string prompt, Outlook? outlook)
    {
        var level = item?.enchantLeval ?? 0;
        var target = outlook?.Level;
        Wells.Fill(Piece("fg_ring_ico"), item);
        Show("fg_ring_empty", item is null);
        Show("fg_stage_i", item is not null);
        Set("fg_step_s", item?.ShownName ?? prompt);
        Set("fg_step_a", item is null ? "" : $"+{level}");
        Set("fg_step_b", target is null ? "" : $"+{target}");
        Show("fg_step_arrow", target is not null);
        Show("fg_step_b", target is not null);
        foreach (var (index, pip) in Piece("fg_pips").Children.Index())
        {
            pip.Classes.Set("pip--on", index < level);
            pip.Classes.Set("pip--next", index >= level && index < target);
        }
        Set("fg_stage_kind", outlook?.Kind ?? "TAP HERE TO CHOOSE");
        foreach (var (index, line) in Piece("fg_delta").FindAll<Label>("stg__delta").Index())
            line.Text = outlook?.Gains?.ElementAtOrDefault(index) ?? "";
    }
}
