/*
 * Builds a fixed row of bag buttons once and afterwards only repaints them. PaintBags reads the
 * source anew on each call, and a click passes the seat's index and its button to the callback,
 * which looks up the bag itself.
 */
namespace Qel;

/// <summary>The row of the bags themselves: each seat holds one, waits for one, or is not to be had.</summary>
sealed class BagSeats
{
    const int Count = 6;

    readonly IInventorySource source;
    readonly List<(Element Chip, Element Picture)> seats = [];

    /// <summary>
    /// The lambda captures the seat and chip of its own turn of the loop, so each button reports
    /// its own index, from 0.
    /// </summary>
    public BagSeats(Wiring wiring, Element host, IInventorySource source, Action<int, Element> clicked)
    {
        this.source = source;
        foreach (var seat in Enumerable.Range(0, Count))
        {
            var chip = host.Hold(new Button { Name = $"iv_bag_{seat}", Classes = { "qel-slot", "bagchip" } });
            wiring.Click(chip, () => clicked(seat, chip));
            seats.Add((chip, chip.Hold(Pieces.Mark("bagchip__i"))));
        }
    }

    public void PaintBags()
    {
        foreach (var (seat, (chip, picture)) in seats.Index())
        {
            // Past the end of the list this is null, which marks the seat as locked; an inactive
            // bag marks it as empty.
            var bag = source.Bags.ElementAtOrDefault(seat);
            var seated = bag is { active: true } ? bag : null;
            chip.Classes.Set("bagchip--on", seated is not null);
            chip.Classes.Set("bagchip--empty", bag is { active: false });
            chip.Classes.Set("bagchip--locked", bag is null);
            // Goes through every rarity so that the class of an earlier bag is taken off. A seated
            // bag without an item counts as Common.
            foreach (var rarity in Enum.GetValues<InvRarity>())
                chip.Classes.Set(InvRarityBorders.ClassFor(rarity), seated is not null && rarity == (seated.bagItem?.rarity ?? InvRarity.Common));
            picture.Style.BackgroundImage = LateIcon.Usable(seated?.bagItem?.icon ?? seated?.icon);
        }
    }
}
