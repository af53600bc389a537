/*
 * Opens the tooltip for items made up on the spot, for a recipe and for abilities, and saves a
 * picture of each. Piece yields an item by name and a callback fills in what its card should say.
 * Show places the pointer, opens the tooltip and picks the panel for a state such as Inventory or
 * Merchant. Save waits for outstanding answers and a second more before the picture.
 */
using Selvane;
using static Tests.Visit;

/// <summary>The framework's tooltip with all that an item, a recipe and an ability can say.</summary>
static class TooltipStations
{
    const int Warded = 220281, Strike = 220550, RainOfSparks = 220562, MendingBreath = 220563, Ring = 1107;

    [Station(Ui = "documents")]
    static async Task Tooltips(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Answered();
        var tooltip = UISelvaneTooltip.Instance!;

        // Set up before the first card, so that the Nightwarden's has a weapon in use to be
        // measured against: gear score 180 against 366.
        Believe(Piece("Reedcutter", worn =>
        {
            worn.AddItemEffect("Stat", "muscle", "15");
            worn.gear_score = 180;
            worn.weaponSpeed = 1600;
        }));
        await Show("weapon", "Inventory", Piece("Nightwarden", sword =>
        {
            sword.enchantLeval = 9;
            sword.enchantId = 1;
            sword.gear_score = 366;
            sword.enchantStats = new() { ["gearScore"] = 418, ["dmg-base"] = 61, ["dmg-max"] = 78, ["nerve"] = 4 };
            sword.enchantEffects[Warded] = 2;
            // Socket 1 holds a ring's id and socket 2 holds 0, to show a filled and an empty one
            // on the same card.
            sword.socketSlots["Gem"] = new() { [1] = Ring, [2] = 0 };
        }));
        await Show("set", "Equip", Piece("Helm of the Lamplit Watch", helm =>
        {
            helm.setCount = 2;
            helm.isBound = true;
            helm.AddItemRequirement("Skill Level", "Smithing", "0");
        }));
        await Show("building", "Merchant", Piece("Lamp Post Plans"));
        await Show("stack", "Inventory", Piece("Small Amrita", potion => potion.count = 20));
        await Show("teacher", "Bank", Piece("Lamp Post Plans", scroll =>
        {
            // The plans are made over into a teaching scroll. Their own effects must go first,
            // because AddItemEffect adds to those already there.
            scroll.ClearEffects();
            scroll.name = "TeachAbility Sparks";
            scroll.tooltip = "Read it once, outdoors.";
            scroll.AddItemEffect("UseAbility", $"{RainOfSparks}", "0");
        }));

        // The cast settles which overload the null is meant for.
        Inventory.Instance!.GetCraftingRecipe(2)!.ShowTooltip((Element?)null);
        await Save("recipe");

        // Moves the pointer close to the edge of the screen before three ability tooltips are
        // opened together for one picture.
        await tour.Click(0.95f, 0.1f);
        Abilities.Instance!.GetAbility(RainOfSparks)!.ShowUITooltip(null);
        Abilities.Instance.GetAbility(Strike)!.ShowUIAdditionalTooltip();
        Abilities.Instance.GetAbility(MendingBreath)!.ShowUIAdditionalTooltip2();
        await Save("abilities-at-the-edge");

        async Task Show(string name, string state, SelvaneInventoryItem item)
        {
            // The tooltip is given no element to stand by, so the pointer is put on the same spot
            // each time.
            await tour.Click(0.2f, 0.5f);
            item.ShowUITooltip(null);
            tooltip.ActivatePanel(state, item);
            await Save(name);
        }

        async Task Save(string name)
        {
            await visit.Answered();
            await tour.Seconds(1);
            await tour.Save($"items/tooltip-{name}");
        }
    }
}
