/*
 * Lets members make items by those recipes of the world's book that name the guild workshop as
 * their place. Lacking decides by the guild's exams and level whether a recipe is open, and the
 * list, the news after a GuildRose and the making itself all ask it. The class keeps no state of
 * its own.
 */
namespace Realm;

/// <summary>Recipes that a guild unlocks for its members. They take no station, no skill and no time.</summary>
[Feature]
public sealed class GuildWorkshop(World world) : Feature(world)
{
    /// <summary>The "at" of its recipes: no station of the world is called so, and nobody makes them at one.</summary>
    const string Here = "Guild Workshop";
    const int MostAtOnce = 1000;

    Guilds Guilds => World.Get<Guilds>();

    /// <summary>
    /// Runs through the book again at each use.
    /// </summary>
    IEnumerable<Definition> Recipes => World.Book["recipes"].Where(IsKeptByGuilds);

    public static bool IsKeptByGuilds(Definition recipe) => recipe.Text("at") == Here;

    /// <summary>The code of what the guild still lacks, and how much it needs; null for nothing.</summary>
    static (string Code, int Needed)? Lacking(Guild guild, Definition recipe) =>
        guild.Exams < recipe.Int("exams") ? ("GuildCraftTierLow", recipe.Int("exams"))
        : guild.Level < recipe.Int("guild level") ? ("GuildCraftGuildLevelLow", recipe.Int("guild level"))
        : null;

    [On]
    void TellUnlocked(GuildRose rise)
    {
        // Tells of a recipe at the step that meets its last need. One that asks for 2 exams and
        // level 3 is announced when a guild of level 3 passes its second exam, and not at the
        // third, as neither need then exceeds the old numbers.
        foreach (var recipe in Recipes.Where(recipe => Lacking(rise.Guild, recipe) is null
            && (recipe.Int("exams") > rise.Exams || recipe.Int("guild level") > rise.Level)))
            foreach (var member in Guilds.Online(rise.Guild)) member.Report("general_event", "GuildRecipeUnlocked", text: recipe.Name);
    }

    [Request(Guilds.Command, Guilds.Verb, "craftInfo")]
    void Tell(Player player)
    {
        if (Guilds.GuildOf(player) is not { } guild) return;
        var book = new Properties { ["tier"] = guild.Exams, ["guildLevel"] = guild.Level, ["numRecipes"] = Recipes.Count() };
        // Locked recipes are listed too, with what they ask for. Only the first product is shown,
        // so a recipe must make at least one item.
        foreach (var (row, recipe) in Recipes.Index())
            book.AddRow($"r{row}", new Properties
            {
                ["Id"] = recipe.Id, ["Result"] = recipe.Amounts("makes", "items")[0].Id, ["ReqTier"] = recipe.Int("exams"),
                ["ReqLevel"] = recipe.Int("guild level"), ["Unlocked"] = Flag(Lacking(guild, recipe) is null),
            });
        player.Tell("guildCraftV1", book);
    }

    [Request("crafting.CRAFT_ITEM", "guildRecipe", true)]
    void Make(Player player, Properties request)
    {
        var count = request.Need<int>("count");
        var recipe = World.Book.Find("recipes", request.Need<int>("RecipeId"));
        // The id may name any recipe in the book, so those of ordinary stations must be turned
        // away here.
        if (recipe is null || !IsKeptByGuilds(recipe) || count is < 1 or > MostAtOnce) throw new Refusal("The workshop does not make that.");
        // Lacking gives null for an open recipe, which the pattern in the next branch does not
        // match, so control falls through to the making.
        if (Guilds.GuildOf(player) is not { } guild) player.Report("error_event", "GuildCraftNoGuild");
        else if (Lacking(guild, recipe) is var (code, needed)) player.Report("error_event", code, needed);
        else
        {
            // All ingredients and products share one deal: with 3 taken and 2 made by the recipe,
            // a count of 5 takes 15 and gives 10.
            var deal = Ledger.Deal();
            foreach (var (name, each) in recipe.Goods("from")) deal.Take(player, name, each * count);
            foreach (var (name, each) in recipe.Goods("makes")) deal.Give(player, name, each * count);
            if (!deal.CloseOrTell(player)) return;
            foreach (var (name, each) in recipe.Goods("makes")) World.Raise(new Crafted(player, name, each * count));
        }
    }
}
