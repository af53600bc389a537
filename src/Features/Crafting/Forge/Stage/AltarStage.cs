using static Qel.ForgePage;
using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

/// <summary>The item in the ring, with the level that it has and the one that it reaches for.</summary>
sealed class AltarStage
{
    readonly NamedParts parts;

    /// <param name="pressed">The player wants another item.</param>
    public AltarStage(Wiring wiring, Element root, Func<Item?> held, Action pressed)
    {
        parts = new(root);
        ForgeKit.WireTile(wiring, root, parts["fg_stage_i"], held, pressed);
        for (var level = 1; level <= AltarOdds.TopRung; level++)
            parts["fg_pips"].Add(new Element { Classes = { "pip" }, IgnoresPointer = true });
    }

    /// <param name="prompt">What stands there for the name while there is no item.</param>
    /// <param name="outlook">None without an item.</param>
    public void Paint(Item? item, string prompt, Outlook? outlook)
    {
        var level = item?.enchantLeval ?? 0;
        var target = outlook?.Level;
        Wells.Fill(parts["fg_ring_ico"], item);
        parts.Show("fg_ring_empty", item is null);
        parts.Show("fg_stage_i", item is not null);
        parts.Set("fg_step_s", item?.ShownName ?? prompt);
        parts.Set("fg_step_a", item is null ? "" : $"+{level}");
        parts.Set("fg_step_b", target is null ? "" : $"+{target}");
        parts.Show("fg_step_arrow", target is not null);
        parts.Show("fg_step_b", target is not null);
        foreach (var (index, pip) in parts["fg_pips"].Children.Index())
        {
            pip.Classes.Set("pip--on", index < level);
            pip.Classes.Set("pip--next", index >= level && index < target);
        }
        parts.Set("fg_stage_kind", outlook?.Kind ?? "TAP HERE TO CHOOSE");
        var gains = outlook?.Gains ?? [];
        parts.Mark("fg_delta", "stg__deltas--many", gains.Count > 2);
        parts["fg_delta"].Refill(gains.Select(static gain => new Label(gain) { Classes = { "stg__delta", "num" } }));
    }
}
