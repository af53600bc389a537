/*
 * Decides which recipes a player may use. Knows is the test that learning, crafting and the recipe
 * list share. The "recipes" property is a copy of that list, so it is filled on arrival and again
 * after each page learnt.
 */
namespace Realm;

// Most recipes are common knowledge. The others are learnt from a page, which is used up.
public sealed partial class Workshops
{
    [Saved("recipes")]
    sealed record Lore
    {
        public HashSet<int> Recipes { get; init; } = [];
    }

    bool Knows(Player player, Definition recipe) => !recipe.Flag("learnt from a page") || player.State<Lore>().Recipes.Contains(recipe.Id);

    IEnumerable<Definition> RecipesOf(Player player) =>
        World.Book["recipes"].Where(recipe => !GuildWorkshop.IsKeptByGuilds(recipe) && Knows(player, recipe));

    List<object?> Described(Player player) => [.. RecipesOf(player).Select(static recipe => $"{recipe.Id}")];

    [On]
    void Remember(Arriving arrival) => arrival.Player.Properties["recipes"] = Described(arrival.Player);

    [Use("Recipe")]
    void Learn(Player player, Item page)
    {
        var recipe = World.Book.Find("recipes", Ledger.DefinitionOf(page).Text("teaches"))!;
        if (Knows(player, recipe)) throw new Refusal("You know that already.");
        // The page is paid before the recipe is added, so a deal that does not close teaches
        // nothing.
        if (!Ledger.Deal().Take(player, page.Id, 1).CloseOrTell(player)) return;
        player.State<Lore>().Recipes.Add(recipe.Id);
        player.Set("recipes", Described(player));
    }
}
