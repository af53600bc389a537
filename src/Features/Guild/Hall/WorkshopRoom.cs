/*
 * Shows the guild's recipes as wares on a shelf and sends requests to craft them. Enter asks for
 * the crafting state, Paint turns whatever Src.Craft holds by then into wares through WareOf, and
 * the action of a ware opens AskCraft. A confirmed craft runs as a flight on the desk, which ends
 * once the bags hold more of the result or when OnCrafted gets word from the server.
 */
using Selvane;
using static Qel.GuildWords;

namespace Qel;

/// <summary>The house's workshop, which works with the materials in the player's bags.</summary>
sealed class WorkshopRoom : IGuildRoom
{
    readonly WareShelf shelf;
    readonly GuildDesk desk;

    public WorkshopRoom(Wiring wiring, WareShelf shelf, GuildDesk desk)
    {
        this.shelf = shelf;
        this.desk = desk;
        wiring.Reply("CraftingMsg", OnCrafted);
    }

    GuildSource Src => desk.Src;

    public void Enter() => Src.RequestCraft();

    public RoomSign Paint()
    {
        var craft = Src.Craft;
        shelf.Show(craft.valid ? craft.recipes.Select(WareOf) : []);
        return !craft.valid ? new("NOT OPEN YET", "The workshop opens with an upcoming update.")
            : new($"THE WORKSHOP{Dot}TIER {craft.tier}{Dot}GUILD LEVEL {craft.guildLevel}", craft.recipes.Count > 0 ? null
                : "The house has unlocked no recipes. Recipes are granted by exam tier and guild level.");
    }

    public RoomBar Bar() => new("", "The house lends its forge, and your bags the materials.", []);

    GuildWare WareOf(QelRecipeInfo recipe)
    {
        // A missing or empty recipe name gives way to the name of the item that the recipe makes.
        var name = Src.RecipeName(recipe.id) is { Length: > 0 } known ? known : Src.ItemName(recipe.result);
        // Counted when the ware is built and handed on to AskCraft, where the same number is the
        // upper limit for the typed amount.
        var makeable = Src.Craftable(recipe.id);
        var inputs = Src.RecipeInputs(recipe.id);
        return new(recipe.id, recipe.result, name.ToUpperInvariant(),
            !recipe.unlocked ? $"TIER {recipe.reqTier}{Dot}LEVEL {recipe.reqLevel}" : makeable < 1 ? "SHORT" : $"CAN MAKE {N(makeable)}",
            inputs.Count == 0 ? "The recipe is not in your book yet."
                : string.Join(Dot, inputs.Select(input => $"{Src.ItemName(input.Item)} {Src.BagCount(input.Item)}/{input.Count}")),
            "", "MAKE", !recipe.unlocked ? "LOCKED" : makeable < 1 ? "MATERIALS SHORT" : desk.BusyReason,
            () => AskCraft(recipe, name, makeable));
    }

    void AskCraft(QelRecipeInfo recipe, string name, int makeable) => desk.Ask(Joined("MAKE", name.ToUpperInvariant()),
        $"Materials leave your bags and the result returns to them. Your bags can make {N(makeable)} right now.", "MAKE", text =>
        {
            var amount = (int)TypedAmount.Read(text);
            // Read before the request goes out, because the flight compares against it: with 4 in
            // the bags beforehand, a count of 5 ends the flight.
            var before = Src.BagCount(recipe.result);
            if (!PaidRequests.Went(() => Src.CraftItem(recipe.id, amount, GuildDesk.NewUuid()))) return;
            desk.StartFlight("CRAFT", $"Making {N(amount)} x {name}...", () => Src.BagCount(recipe.result) > before, "The ashram answered.");
        }, new() { Text = "1", Objection = text => TypedAmount.Objection(text, makeable, static most => $"Your bags can make {most}.") });

    /// <summary>
    /// The workshop has no answer of its own. Some servers only fill the bags, others have the crafting service say how it went; a failure
    /// comes as an error.
    /// </summary>
    void OnCrafted(ReplyReader reply)
    {
        var kind = reply.Text("PluginMessageType");
        // Without a craft in flight there is nothing to end, for instance when the bag count has
        // already ended it, so the message is dropped.
        if (desk.FlightVerb != "CRAFT" || kind is not ("CraftingCompleted" or "CraftingInterrupted")) return;
        if (kind == "CraftingCompleted") desk.EndFlight("The ashram answered.", Receipt.Kind.Good);
        else desk.EndFlight("The work was interrupted.", Receipt.Kind.Bad);
    }
}
