/*
 * Reads the recipes from their definitions, with defaults for some values that an entry leaves
 * out, and writes them as catalog rows for the client. Requests and saved brews hold only a
 * recipe's key, and RecipeOf leads from it back to the recipe.
 */
namespace Realm;

public sealed partial class Alchemy
{
    sealed class Recipe(Definition entry)
    {
        public string Key { get; } = entry.Text("key");
        public string Family { get; } = entry.Text("family");
        public string Name => entry.Name;
        public string Does { get; } = entry.Text("does");
        /// <summary>More than one is a choice.</summary>
        public int[] Makes { get; } = entry.Links("makes", "items");
        public int Count { get; } = entry.Int("count", 1);
        public (int Id, int Count)[] From { get; } = entry.Amounts("from", "items");
        public int Rank { get; } = entry.Int("rank", 1);
        public int Chance { get; } = entry.Int("chance", 100);
        public int Minutes { get; } = entry.Int("minutes");
        public long Fee { get; } = entry.Long("fee");
        public int Experience { get; } = entry.Int("experience");
        /// <summary>So often in each <see cref="Period"/>; 0 for no cap.</summary>
        public int Cap { get; } = entry.Int("cap");
        public string Period { get; } = entry.Text("each", "none");
    }

    readonly Recipe[] recipes;

    /// <summary>
    /// Null for an unknown key: Begin refuses then, while Collect carries on without the recipe.
    /// </summary>
    Recipe? RecipeOf(string key) => Array.Find(recipes, recipe => recipe.Key == key);

    /// <summary>
    /// Needs at least one product in Makes. The column of choices stays empty for a single product.
    /// SourceOf brings its own colon, so each ingredient has four fields, as in "part::12:3".
    /// </summary>
    string RowOf(Recipe recipe) => TextRows.Row(
        recipe.Key, recipe.Family, recipe.Name, recipe.Does, recipe.Makes[0], recipe.Count, recipe.Rank, recipe.Chance, recipe.Minutes,
        recipe.Fee, recipe.Cap, recipe.Period,
        recipe.Makes.Length > 1 ? string.Join(',', recipe.Makes.Select(item => $"{item}:{NameOf(item)}")) : "",
        string.Join(',', recipe.From.Select(need => $"{SourceOf(need.Id)}:{need.Id}:{need.Count}")));

    /// <summary>The kind of an ingredient and its plant, by which the client tells where it comes from.</summary>
    string SourceOf(int item)
    {
        if (Mining.Plants.FirstOrDefault(plant => plant.Forms.Contains(item)) is { } plant)
        {
            // The position of the item in the plant's Forms picks the word, so both arrays must
            // keep the order of Forms and cover its length.
            string[] forms = plant.Kind == "herb" ? ["herb", "sacred", "ess"] : ["fruit", "golden"];
            return $"{forms[Array.IndexOf(plant.Forms, item)]}:{plant.Key}";
        }
        if (Mining.Crystals.Any(crystal => crystal.Form(1) == item)) return "cut:";
        return World.Book.Find("items", item)!.Text("kind") == "Seed" ? "seed:" : "part:";
    }
}
