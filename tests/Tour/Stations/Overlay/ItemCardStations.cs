using Qel;
using Selvane;
using static Qel.QelTooltip;
using static Tests.Visit;

/// <summary>The game's cards, each at a slot in another corner of the screen.</summary>
static class ItemCardStations
{
    const int Warded = 220281, RainOfSparks = 220562, Ring = 1107;

    [Station]
    static async Task Item_cards(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Answered();
        var sword = Piece("Nightwarden", sword =>
        {
            (sword.enchantLeval, sword.enchantId, sword.gear_score) = (9, 1, 366);
            sword.enchantStats = new() { ["gearScore"] = 418, ["dmg-base"] = 61, ["dmg-max"] = 78, ["nerve"] = 4 };
            sword.enchantEffects[Warded] = 2;
            sword.socketSlots["Gem"] = new() { [1] = Ring, [2] = 0 };
        });
        var helm = Piece("Helm of the Lamplit Watch", helm => (helm.setCount, helm.isBound) = (2, true));
        CardAction[] actions = [new("DROP", null) { danger = true }, new("EQUIP", null, primary: true), new("SPLIT", null, enabled: false)];

        await Show("compared", sword, 1, 0, slot => ShowItem(sword, slot, actions, compareWith: Piece("Reedcutter")));
        await Show("set", helm, 90, 88, slot => ShowItem(helm, slot));
        await Show("preview", helm, 1, 88, slot => ShowItemWithRows(helm, slot, "Drops from", [new("Ember Lord", "12%")]));
        await Show("ability", null, 90, 0, slot => ShowAbility(Abilities.Instance!.GetAbility(RainOfSparks), slot));

        async Task Show(string name, SelvaneInventoryItem? item, float left, float top, Action<Element> show)
        {
            var slot = QelItemSlot.Make(item, 136);
            (slot.Style.Position, slot.Style.Left, slot.Style.Top) = (Placement.Absolute, Length.Percent(left), Length.Percent(top));
            QelOverlay.Instance!.Root.Need("Screen").Add(slot);
            await tour.Seconds(0.1);
            show(slot);
            await visit.Answered();
            await tour.Seconds(1);
            await tour.Save($"overlay/card-{name}");
            slot.RemoveFromParent();
        }
    }
}
