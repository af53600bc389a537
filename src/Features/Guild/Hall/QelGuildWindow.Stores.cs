/*
 * Paints the workshop, the stores and the war room of the guild window. Closed rooms get a notice
 * card, while the workshop and the stores have pages that turn recipes or shop offers into Ware
 * records for one shared list. BuildWares has to run before either page is painted, because both
 * fill that list. The button on a plate runs the action held in its Ware, which asks for an
 * amount, sends the request and starts waiting. A craft is settled by the bag count or by a
 * crafting message, a purchase by its id in the purchases set.
 */
using Selvane;

namespace Qel;

// The rooms that are not open yet, and the pages that wait behind their locks.
public sealed partial class QelGuildWindow
{
    /// <summary>A ware of the stores, or something to make in the workshop.</summary>
    /// <param name="Why">Why the button is off, in place of its caption; null when it is live.</param>
    sealed record Ware(int Key, int Item, string Name, string State, string Line, string Price, string Caption, string? Why, Action Choose);

    /// <summary>
    /// Null until BuildWares has run. Workshop and stores share it, so each page hands it the full
    /// set of its own wares when it paints.
    /// </summary>
    KeyedList<int, Ware> wares = null!;
    /// <summary>Those without an answer.</summary>
    readonly HashSet<string> purchases = [];

    /// <summary>Their pages are ready, but no server opens them yet.</summary>
    public static bool WorkshopLocked { get; set; } = true;
    /// <summary>
    /// Read by ClosedBar together with WorkshopLocked: clearing a flag changes that room's bar from
    /// the coming-soon text to the working one.
    /// </summary>
    public static bool StoresLocked { get; set; } = true;

    void BuildWares()
    {
        wares = new(parts["gl_wares"], "guild/ware", static ware => ware.Key, BindWare) { SelectedClass = null };
        // The handler knows nothing of crafting or buying; it runs the Choose action that WareOf
        // put in the record, so one list can serve both rooms.
        wares.OnButton("act", static ware =>
        {
            QelUIAudio.Tick();
            ware.Choose();
        });
    }

    /// <summary>
    /// Fills the one card that the closed rooms share. It reads the current room as well as its
    /// arguments, so room must be set before the call.
    /// </summary>
    void PaintComingSoon(string title, string line, string art, string pip = "COMING SOON")
    {
        RStat(room == Room.War ? "NOT OPEN YET" : "COMING SOON");
        parts.Write("gl_soont", title);
        parts.Write("gl_soons", line);
        parts.Write("gl_soonpip", pip);
        // The lock and the war panel exclude each other: the war room shows its own panel, any
        // other room the lock.
        parts.Show("gl_soonlock", room != Room.War);
        parts.Show("gl_war", room == Room.War);
        QelWindowGround.Paint(parts["gl_soonart"], art);
        // The card itself explains the closed room, so no empty-list message is wanted beside it.
        Empty(null);
    }

    void PaintClosed()
    {
        switch (room)
        {
            case Room.Workshop:
                PaintComingSoon("THE WORKSHOP",
                    "The forge of the house is being raised. Guild recipes arrive with an upcoming update.", "forge");
                break;
            case Room.Stores:
                PaintComingSoon("THE STORES", "The house stores are being stocked. Guild wares arrive with an upcoming update.", "zurorud");
                break;
            default:
                PaintComingSoon("FORTRESS WAR", "Ashram against ashram, for the fortress at Durga. One arena, every house that signs, "
                    + "and a fortress that belongs to whoever holds it when the horn goes.", "arena-durga", "NEXT UPDATE");
                break;
        }
    }

    /// <summary>
    /// The arms with a when guard must stay above the plain ones for the same room, or the unlocked
    /// texts could not be reached. Names come from RoomNames by the number of the room, so that
    /// table has to keep the order of the Room enum.
    /// </summary>
    Bar ClosedBar() => room switch
    {
        Room.Workshop when !WorkshopLocked =>
            new(RoomNames[(int)room].Name, "", "The house lends its forge, and your bags the materials.", []),
        Room.Stores when !StoresLocked =>
            new(RoomNames[(int)room].Name, "", "What is on the shelf grows with the exams that the house has passed.", []),
        Room.Workshop => new(RoomNames[(int)room].Name, "COMING SOON", "The forge is being raised.", []),
        Room.Stores => new(RoomNames[(int)room].Name, "COMING SOON", "The stores are being stocked.", []),
        _ => new(RoomNames[(int)room].Name, "NOT OPEN YET", "Ashram against ashram, for the fortress at Durga.", []),
    };

    void PaintWorkshop()
    {
        var craft = Src.Craft;
        RStat(craft.valid ? $"THE WORKSHOP{Dot}TIER {craft.tier}{Dot}GUILD LEVEL {craft.guildLevel}" : "NOT OPEN YET");
        // An invalid craft state shows an empty list, so no recipes from an earlier paint stay on
        // the page.
        wares.Show(craft.valid ? craft.recipes.Select(WareOf) : []);
        Empty(!craft.valid ? "The workshop opens with an upcoming update."
            : craft.recipes.Count == 0 ? "The house has unlocked no recipes. Recipes are granted by exam tier and guild level."
            : null);
    }

    /// <summary>
    /// Turns a recipe into a plate. State and button text both test the lock first and the
    /// materials second: an unlocked recipe with makeable 0 reads SHORT and MATERIALS SHORT, and
    /// with makeable 3 it reads CAN MAKE 3 and the button is live unless a request is under way.
    /// </summary>
    Ware WareOf(QelRecipeInfo recipe)
    {
        // A recipe name that is null or empty gives way to the name of the item it makes.
        var name = Src.RecipeName(recipe.id) is { Length: > 0 } known ? known : Src.ItemName(recipe.result);
        var makeable = Src.Craftable(recipe.id);
        var inputs = Src.RecipeInputs(recipe.id);
        return new(recipe.id, recipe.result, name.ToUpperInvariant(),
            !recipe.unlocked ? $"TIER {recipe.reqTier}{Dot}LEVEL {recipe.reqLevel}" : makeable < 1 ? "SHORT" : $"CAN MAKE {N(makeable)}",
            inputs.Count == 0 ? "The recipe is not in your book yet."
                : string.Join(Dot, inputs.Select(static input => $"{Src.ItemName(input.Item)} {Src.BagCount(input.Item)}/{input.Count}")),
            "", "MAKE", !recipe.unlocked ? "LOCKED" : makeable < 1 ? "MATERIALS SHORT" : IsBusy ? Sending : null,
            () => AskCraft(recipe, name, makeable));
    }

    /// <summary>
    /// The cap on the typed amount is the makeable count from when the plate was built, not a fresh
    /// count.
    /// </summary>
    void AskCraft(QelRecipeInfo recipe, string name, int makeable) => Ask(Joined("MAKE", name.ToUpperInvariant()),
        $"Materials leave your bags and the result returns to them. Your bags can make {N(makeable)} right now.", "MAKE", text =>
        {
            var amount = (int)TypedAmount.Read(text);
            // Counted after the player confirms and before the request goes out, so the wait
            // compares with the stock just before this craft. Any rise above it counts as done.
            var before = Src.BagCount(recipe.result);
            Src.CraftItem(recipe.id, amount, NewUuid());
            StartFlight("CRAFT", $"Making {N(amount)} x {name}...", () => Src.BagCount(recipe.result) > before, "The ashram answered.");
        }, new() { Text = "1", Objection = text => TypedAmount.Objection(text, makeable, static most => $"Your bags can make {most}.") });

    /// <summary>
    /// The workshop has no answer of its own. Some servers only fill the bags, others have the crafting service say how it went; a failure
    /// comes as an error.
    /// </summary>
    void OnCrafted(ReplyReader reply)
    {
        var kind = reply.Text("PluginMessageType");
        // Crafting messages can arrive when no craft is being waited for, or after the bag count
        // has already settled it; those are dropped here, so they can't end the wait of another
        // verb.
        if (FlightVerb != "CRAFT" || kind is not ("CraftingCompleted" or "CraftingInterrupted")) return;
        // Ends the wait by hand, because the message has answered before the bag count did.
        flight = null;
        if (kind == "CraftingCompleted") Say("The ashram answered.", Receipt.Kind.Good);
        else Say("The work was interrupted.", Receipt.Kind.Bad);
    }

    void PaintStores()
    {
        var shop = Src.Shop;
        RStat(!shop.valid ? "NOT OPEN YET"
            : !shop.unlocked ? $"THE STORES{Dot}LOCKED"
            : $"THE STORES{Dot}TIER {shop.tier}{Dot}{InWords.Counted(shop.items.Count, "OFFER")}");
        wares.Show(shop is { valid: true, unlocked: true } ? shop.items.Select(WareOf) : []);
        // The tests run from the widest cause to the narrowest. With the shop locked, unlockTier 0
        // gives the general line, while unlockTier 3 gives "at exam 3".
        Empty(!shop.valid ? "The stores open with an upcoming update."
            : !shop.unlocked && shop.unlockTier < 1 ? "The stores are not open for this house yet."
            : !shop.unlocked ? $"The stores open for the house at exam {shop.unlockTier}."
            : shop.items.Count == 0 ? "The shelf is empty. What is on it is decided by the server's merchant table for this tier."
            : null);
    }

    Ware WareOf(QelShopItem offer)
    {
        var held = Src.Currency(offer.currency);
        var name = Src.ItemName(offer.id);
        // The shortfall is for a single piece: holding 30 against a cost of 45 reads SHORT 15. It
        // goes before the busy text. The offerRev is read when the button is pressed, whereas the
        // offer and its name date from the paint.
        return new(offer.id, offer.id, name.ToUpperInvariant(), $"YOU HOLD {N(held)}", Src.CurrencyName(offer.currency), N(offer.cost), "BUY",
            held < offer.cost ? $"SHORT {N(offer.cost - held)}" : IsBusy ? Sending : null, () => AskBuy(offer, name, Src.Shop.offerRev));
    }

    void AskBuy(QelShopItem offer, string name, int offerRev) => Ask(Joined("BUY", name.ToUpperInvariant()),
        $"{N(offer.cost)} each. The server re-prices at purchase, so what it charges is what the shelf says at that moment.", "BUY", text =>
        {
            var uuid = NewUuid();
            var amount = (int)TypedAmount.Read(text);
            // The id is in the set before the request leaves, so OnPurchase can recognise the
            // answer however soon it comes.
            purchases.Add(uuid);
            Src.Buy(uuid, offer.id, amount, offerRev);
            StartTracked("BUY", uuid, $"Buying {N(amount)} x {name}...");
        }, new() { Text = "1", Objection = static text => TypedAmount.Objection(text, 0, static most => most) });

    /// <summary>
    /// Only the outcome PURCHASED yields a success text; any other yields null. The shop request is
    /// handed along as the follow-up.
    /// </summary>
    void OnPurchase() =>
        TakeAnswers(purchases, static answer => answer.Outcome == "PURCHASED" ? "Bought." : null, "The purchase was refused.", Src.RequestShop);

    static void BindWare(Element plate, Ware ware)
    {
        LateIcon.Show(plate.Need("icon"), () => Src.ItemIcon(ware.Item));
        plate.Need<Label>("name").Text = ware.Name;
        plate.Need<Label>("state").Text = ware.State;
        plate.Need<Label>("line").Text = ware.Line;
        plate.Need<Label>("price").Text = ware.Price;
        var act = plate.Need<Button>("act");
        // A reason in Why does two jobs: it replaces the caption and turns the button off, so the
        // two can't disagree.
        act.Text = ware.Why ?? ware.Caption;
        act.Enabled = ware.Why is null;
    }
}
