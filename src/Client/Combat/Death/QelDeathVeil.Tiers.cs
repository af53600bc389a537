/*
 * Offers the items that revive the fallen on the spot, one button per tier. BuildTiers creates the
 * buttons once, RefreshTiers writes counts, soulbound share and icon from the inventory, and
 * UseTier activates an item and refreshes. The order of ids within a tier decides which item is
 * used first.
 */
using Selvane;

namespace Qel;

// The items with which the fallen rise where they lie.
public sealed partial class QelDeathVeil
{
    /// <param name="ids">Item templates, the soulbound one first.</param>
    sealed record Tier(string item, int[] ids, string effect)
    {
        /// <summary>
        /// Built from the last id, so each tier needs a different one; BuildTiers and RefreshTiers
        /// find the same button through it.
        /// </summary>
        public string ButtonName => $"ov_tier_{ids[^1]}";
    }

    static readonly int[] SilfrijanIds = [505396, 502610], HqSilfrijanIds = [502611];
    static readonly Tier[] tiers = [new("SILFRIJAN", SilfrijanIds, "refunds 50 %"), new("H.Q. SILFRIJAN", HqSilfrijanIds, "refunds 100 %")];

    /// <summary>
    /// A stack with a count below 1 is still one item. Without an inventory the answer is 0.
    /// </summary>
    static int CountHeld(int templateId) =>
        Inventory.Instance?.CarriedItems.Where(item => item.templateId == templateId).Sum(static item => Math.Max(1, item.count)) ?? 0;

    static SelvaneInventoryItem? FirstHeld(Tier tier) =>
        tier.ids.Select(static id => Inventory.Instance?.GetInventoryItem(id)).FirstOrDefault(static item => item is not null);

    void BuildTiers()
    {
        foreach (var tier in tiers)
        {
            var words = new Element { IgnoresPointer = true };
            words.Add(new Label { Classes = { "tier__n" }, IgnoresPointer = true });
            words.Add(new Label { Classes = { "tier__e" }, IgnoresPointer = true });
            var button = new Button { Name = tier.ButtonName, Classes = { "tier" } };
            button.Add(new() { Classes = { "tier__i" }, IgnoresPointer = true });
            button.Add(words);
            built.Click(button, () => UseTier(tier));
            veil.Need("ov_veil_tiers").Add(button);
        }
    }

    void RefreshTiers()
    {
        foreach (var tier in tiers)
        {
            var button = veil.Need(tier.ButtonName);
            var held = tier.ids.Sum(CountHeld);
            // Only a tier with several ids has a soulbound kind. Holding 2 of those among 5 reads
            // "x5" and "2 soulbound first"; if all are bound, just "soulbound".
            var bound = tier.ids.Length > 1 ? CountHeld(tier.ids[0]) : 0;
            button.Classes.Set("tier--none", held == 0);
            button.FindByClass<Label>("tier__n")!.Plain = $"{tier.item}  x{held}";
            button.FindByClass<Label>("tier__e")!.Plain =
                QelLocalize.T(bound == 0 ? tier.effect : bound < held ? $"{tier.effect}  ·  {bound} soulbound first" : $"{tier.effect}  ·  soulbound");
            // With none held, the first id still supplies an icon for the greyed entry.
            var shown = FirstHeld(tier)?.templateId ?? tier.ids[0];
            LateIcon.Show(button.FindByClass("tier__i")!, () => Inventory.Instance?.GetItemByTemplateID(shown)?.Icon);
        }
    }

    void UseTier(Tier tier)
    {
        FirstHeld(tier)?.Activate();
        RefreshTiers();
    }
}
