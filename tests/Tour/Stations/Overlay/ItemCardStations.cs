/*
 * Pictures item, pet, ability, recipe and plain cards of QelTooltip with the slot at varying
 * corners and edges, so that the card has to find room on differing sides. Both stations build
 * their data first and then call Show once per card. Show makes a slot, places it, moves the
 * pointer on it so that the given callback opens the card, saves the picture and clears up. The
 * cards share one static tooltip, so a card must be hidden before the next slot is made.
 */
using Qel;
using Selvane;
using static Qel.QelTooltip;
using static Tests.Visit;

/// <summary>The game's cards, each shown by the pointer on a slot at another edge of the screen.</summary>
static class ItemCardStations
{
    const int Warded = 220281, RainOfSparks = 220562, Ring = 1107;

    [Station]
    static async Task Item_cards(Tour tour)
    {
        var visit = await tour.EnterWorld();
        var sword = Piece("Nightwarden", sword =>
        {
            sword.enchantLeval = 9;
            sword.enchantId = 1;
            sword.gear_score = 366;
            // The gear score here is 418 against 366 on the piece itself, so a card that reads the
            // wrong one of the two shows it.
            sword.enchantStats = new() { ["gearScore"] = 418, ["dmg-base"] = 61, ["dmg-max"] = 78, ["nerve"] = 4 };
            sword.enchantEffects[Warded] = 2;
            sword.socketSlots["Gem"] = new() { [1] = Ring, [2] = 0 };
        });
        var helm = Piece("Helm of the Lamplit Watch", helm => (helm.setCount, helm.isBound) = (2, true));
        // One button each of the dangerous, the primary and the disabled kind; just the first card
        // is given them.
        CardAction[] actions = [new("DROP", null) { danger = true }, new("EQUIP", null, primary: true), new("SPLIT", null, enabled: false)];
        Believe(Piece("Reedcutter"));

        await Show(tour, visit, "compared", sword, 0, 0, slot => ShowItem(sword, slot, actions));
        await Show(tour, visit, "compared-at-the-right", sword, 1, 0.5f, slot => ShowItem(sword, slot));
        await Show(tour, visit, "set", helm, 1, 1, slot => ShowItem(helm, slot));
        await Show(tour, visit, "preview", helm, 0, 1, slot => ShowItemWithRows(helm, slot, "Drops from", [new("Ember Lord", "12%")]));
    }

    [Station]
    static async Task Cards_of_pets_orbs_and_what_is_no_item(Tour tour)
    {
        var visit = await tour.EnterWorld();
        var pet = await visit.Receive("Kala Ratri");
        var stranger = Piece("Kala Ratri");
        var orb = await visit.Receive("Orb of Mending", 125);
        orb.Activate();
        var dagger = Piece("Moth Dagger");
        var recipe = new SelvaneCraftingRecipe
        {
            recipeName = "Moth Daggers", createsItems = [dagger.templateId], createsItemsCounts = [2], stationReq = "Anvil", skillLevelReq = 12,
            itemsReq = [Piece("Moon Iron").templateId, Piece("River Hide").templateId], itemsReqCounts = [3],
        };
        var flame = Resources.Load<Picture>("relief/fire/Fire");
        // The first card below is drawn for this item with template id 0, while its slot holds the
        // pet that was really received.
        stranger.templateId = 0;

        await Show(tour, visit, "pet-syncing", pet, 0.5f, 0, slot => ShowItem(stranger, slot));
        await Show(tour, visit, "pet", pet, 0, 0.5f, slot => ShowItem(pet, slot));
        await Show(tour, visit, "orb", orb, 0.5f, 1, slot => ShowItem(orb, slot));
        await Show(tour, visit, "ability", null, 1, 0, slot => ShowAbility(Abilities.Instance!.GetAbility(RainOfSparks), slot));
        await Show(tour, visit, "recipe", dagger, 1, 1, slot => ShowRecipe(recipe, slot));
        await Show(tour, visit, "simple", null, 0, 1, slot =>
            ShowSimple("Emberbrand", "Effect", "It burns until water finds it.", flame, slot, [new("Stacks", "3")]));
        await Show(tour, visit, "mini", null, 0, 0.5f, slot => ShowMini("HELMET  ·  EMPTY", slot));
    }

    /// <param name="across">With <paramref name="down"/> the place of the slot, from 0 to 1.</param>
    static async Task Show(Tour tour, Visit visit, string name, SelvaneInventoryItem? item, float across, float down, Action<Element> show)
    {
        const float Side = 136;
        var slot = QelItemSlot.Make(item, Side);
        slot.Style.Position = Placement.Absolute;
        slot.Style.Left = Length.Percent(across * 100);
        slot.Style.Top = Length.Percent(down * 100);
        // Pulls the slot back by its own share of its size, so that it stays on the screen. At 1
        // the left edge stands at 100% and moves back 136, flush with the right border; at 0.5 it
        // moves back 68 and is centred; at 0 it stays.
        slot.Style.Translate = new Vector2(across, down) * -Side;
        slot.IgnoresPointer = false;
        // The callback runs when the pointer enters, so the handler must be set before PointAt,
        // and the short wait after adding gives the slot time to be laid out.
        slot.On<PointerEnter>(_ => show(slot));
        visit.Above("Screen").Add(slot);
        await tour.Seconds(0.1);
        await tour.PointAt(slot);
        await visit.Answered();
        await tour.Seconds(1);
        await tour.Save($"overlay/card-{name}");
        slot.RemoveFromParent();
        // Taking the slot away is not relied on to close its card, which would otherwise stand in
        // the next picture.
        HideForOtherStack();
    }
}
