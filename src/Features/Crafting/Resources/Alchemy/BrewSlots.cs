/*
 * Draws the row of brew slots and tells Cauldron whether one is free. Paint takes one brew for
 * each card from BrewIn, SlotState reduces it to a single word, and PaintSlot derives the card's
 * look, button and texts from that word. Cauldron calls Paint with its own and again at each tick,
 * which keeps the countdown moving. A press on a card's button hands its slot number to the
 * collect callback.
 */
using static Qel.QelResourcesWindow;

namespace Qel;

/// <summary>The slots along the foot of the cauldron, each free, locked, brewing, or waiting to be collected.</summary>
sealed class BrewSlots : ResourcesPart
{
    /// <summary>The server says how many are open; more cards than this would not fit.</summary>
    const int MostSlots = 6;

    readonly KeyedList<int, AlchemyBrew> slotCards;

    /// <param name="collect">Is given the slot.</param>
    public BrewSlots(Element root, IResources resources, Action<int> collect) : base(root, resources)
    {
        slotCards = Rows<int, AlchemyBrew>("rs_slots", "brew-slot", static brew => brew.slot, PaintSlot);
        slotCards.OnButton("go", brew => collect(brew.slot));
    }

    /// <summary>
    /// Without alchemy data one slot still counts as open.
    /// </summary>
    static int OpenSlots => Math.Clamp(Alchemy?.SlotsMax ?? 1, 1, MostSlots);

    /// <summary>
    /// Only an empty state is free: a brew that is done or failed holds its slot until it is
    /// collected.
    /// </summary>
    public static bool HasFreeSlot => Enumerable.Range(0, OpenSlots).Any(static slot => BrewIn(slot).state.Length == 0);

    /// <summary>
    /// A slot without a brew gets a blank one that carries the number, which the card needs as its
    /// key.
    /// </summary>
    static AlchemyBrew BrewIn(int slot) => Alchemy?.Brews.Find(brew => brew.slot == slot) ?? new() { slot = slot };

    /// <summary>
    /// Slots count from 0, so with 3 open a blank slot 2 is free and a blank slot 3 is locked.
    /// </summary>
    static string SlotState(AlchemyBrew brew) => brew.state switch
    {
        "brewing" or "done" or "failed" or "locked" => brew.state,
        "" when brew.slot >= OpenSlots => "locked",
        _ => "free",
    };

    /// <summary>
    /// Shows a card for each brew, but no fewer than the open slots and no more than six: 2 brews
    /// with 3 open slots give 3 cards, 8 brews give 6. OpenSlots never exceeds MostSlots, which
    /// Clamp requires of its bounds.
    /// </summary>
    public void Paint() => slotCards.Show(Enumerable.Range(0, Math.Clamp(Alchemy?.Brews.Count ?? 0, OpenSlots, MostSlots)).Select(BrewIn));

    static void PaintSlot(Element card, AlchemyBrew brew)
    {
        var state = SlotState(brew);
        var recipe = Cauldron.RecipeOf(brew.recipe);
        // Falls to zero or below once the end has passed; a brew whose state is still "brewing"
        // then reads FINISHING.
        var left = brew.endAt - Now;
        SetVariant(card, "rs__bslot--", state);

        var collect = card.Need("go");
        SetShown(card, "go", state is "done" or "failed");
        collect.Classes.Set("rw-cta", state != "failed");
        collect.Classes.Set("rw-btn", state == "failed");
        SetShown(card, "pb", state == "brewing");
        // A brew of 100 seconds with 25 left fills 0.75. The lower bound of 1 prevents a division
        // by zero when start and end are equal.
        card.Need("pf").FillTo((float)(1 - left / Math.Max(1, brew.endAt - brew.startAt)), 1);

        var icon = card.Need("ico");
        // Includes the null test that lets OutTid below take the recipe without another check.
        var holdsBrew = recipe is not null && state is not ("free" or "locked");
        SetVariant(icon, "rs__bslot-ico--", holdsBrew ? null : state == "locked" ? "lock" : "free");
        Cauldron.OutIcon(icon, holdsBrew ? Cauldron.OutTid(recipe!, brew.choice) : 0);

        var name = recipe?.name ?? "A brew";
        var (kicker, title, line) = state switch
        {
            "brewing" => (left > 0 ? "BREWING" : "FINISHING", name, QelResourcesWindow.Clock(left)),
            "done" => ("READY", Cauldron.WithYield(name, recipe), ""),
            "failed" => ("THE BREW FAILED", name, "Half the herbs come back."),
            "locked" => ($"SLOT {brew.slot + 1}", brew.lockWhy.Length > 0 ? $"Opens with {brew.lockWhy}" : "Locked", ""),
            _ => ($"SLOT {brew.slot + 1}", QelLocalize.T("Free", "Slot"), "Choose a recipe and brew."),
        };
        SetPlain(card, "k", kicker);
        SetPlain(card, "n", title);
        SetPlain(card, "t", line);
    }
}
