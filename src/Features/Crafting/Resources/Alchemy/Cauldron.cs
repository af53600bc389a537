/*
 * Runs the cauldron station: the recipes by family, the details of the selected one and the slots
 * below. The selection lives in recipeSel and choiceSel, which presses change and Paint shows.
 * BrewBlock alone decides whether a recipe can be brewed; the row marks, the first selection, the
 * button and the press itself all go through it. Brew and Collect reach the source only after
 * TakeBrewLock, whose lock they share. BrewSlots uses the static helpers for its own cards.
 */
using static Qel.QelResourcesWindow;

namespace Qel;

/// <summary>The recipes, and whether the selected one can be brewed now.</summary>
sealed class Cauldron : ResourcesPart
{
    /// <summary>Seconds after BREW or COLLECT in which neither is taken again, unless the server refuses.</summary>
    const double BrewLock = 1.5;

    readonly KeyedList<string, ListedRecipe> recipeRows;
    readonly KeyedList<int, ListedChoice> choiceChips;
    readonly Ingredients ingredients;
    readonly BrewSlots slots;
    /// <summary>
    /// scrolledTo is the recipe last scrolled into view, so that later paints leave the player's
    /// own scrolling alone.
    /// </summary>
    string recipeSel = "", scrolledTo = "";
    int choiceSel;
    /// <summary>
    /// A moment on the clock of Now, up to which presses are ignored; 0 means no lock.
    /// </summary>
    double brewLockUntil;

    /// <param name="Caption">The name of its family above the first of it; else empty.</param>
    sealed record ListedRecipe(AlchemyRecipe Recipe, string Caption);

    sealed record ListedChoice(int Index, string Word);

    public Cauldron(Wiring wiring, Element root, IResources resources) : base(root, resources)
    {
        recipeRows = Rows<string, ListedRecipe>("rs_recipes", "recipe", static listed => listed.Recipe.id, PaintRecipeRow);
        recipeRows.OnButton("row", listed =>
        {
            QelUIAudio.Tick();
            // Selecting the same recipe again would throw away the choice made for it.
            if (listed.Recipe.id != recipeSel) Select(listed.Recipe.id);
            resources.PaintSoon();
        });
        choiceChips = Rows<int, ListedChoice>(
            "rs_choice_row", "choice", static one => one.Index, PaintChoice, one => choiceSel = one.Index);
        wiring.Tap(Need("rs_brew"), BrewPressed);
        ingredients = new(root, resources);
        slots = new(root, resources, Collect);
    }

    /// <summary>"45 MIN", "1 H", "2 H 15 MIN".</summary>
    public static string BrewTime(int minutes) =>
        minutes < 60 ? $"{minutes} MIN" : minutes % 60 == 0 ? $"{minutes / 60} H" : $"{minutes / 60} H {minutes % 60} MIN";

    public static string CapLine(AlchemyRecipe recipe)
    {
        // A negative capLeft means no cap, while 0 means a cap that is used up, which BrewBlock
        // refuses.
        if (recipe.cap.Length == 0 || recipe.capLeft < 0) return "No cap";
        // A cap that mentions neither week nor month is taken as daily: "3 per WEEK" with 2 left
        // gives "2 left this week".
        var period = IsEach("week") ? "this week" : IsEach("month") ? "this month" : "today";
        return $"{QelNum.N(recipe.capLeft)} left {period}";

        bool IsEach(string word) => recipe.cap.Contains(word, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>The word that tells a choice from the others: "CALM" for the Draught of Calm.</summary>
    public static string ChoiceWord(string name, string recipe)
    {
        // The last " of " decides. Without one, the recipe's name is cut from the front: "Tonic
        // Red" of the recipe "Tonic" gives "RED". A name equal to the recipe's leaves nothing and
        // becomes "CHOICE".
        var word = name.LastIndexOf(" of ", StringComparison.OrdinalIgnoreCase) is >= 0 and var of ? name[(of + " of ".Length)..]
            : recipe.Length > 0 && name.StartsWith(recipe, StringComparison.OrdinalIgnoreCase) ? name[recipe.Length..].Trim()
            : name;
        return word.Length == 0 ? "CHOICE" : word.ToUpperInvariant();
    }

    public static AlchemyRecipe? RecipeOf(string id) => id.Length == 0 ? null : Alchemy?.Recipes.Find(recipe => recipe.id == id);

    /// <summary>
    /// An index outside the list is moved to the nearest choice, so -1 reads as the first. Null
    /// only when the recipe has no choices.
    /// </summary>
    static AlchemyChoice? ChoiceOf(AlchemyRecipe recipe, int choice) =>
        recipe.choices.Length == 0 ? null : recipe.choices[Math.Clamp(choice, 0, recipe.choices.Length - 1)];

    /// <summary>
    /// A choice without an item id of its own falls back to that of the recipe.
    /// </summary>
    public static int OutTid(AlchemyRecipe recipe, int choice) =>
        ChoiceOf(recipe, choice) is { tid: > 0 and var tid } ? tid : recipe.outTid;

    public static void OutIcon(Element icon, int tid) => SetIcon(icon, tid, "rs__out--none");

    public static string WithYield(string name, AlchemyRecipe? recipe) => recipe?.qty > 1 ? $"{QelLocalize.T(name)}  ×{recipe.qty}" : name;

    /// <summary>
    /// Without alchemy data the comparison with null is false, so nothing counts as above the rank.
    /// </summary>
    static bool IsAboveRank(AlchemyRecipe recipe) => Alchemy?.Rank < recipe.rank;

    /// <summary>The first reason why it cannot be brewed now; empty when it can.</summary>
    string BrewBlock(AlchemyRecipe recipe) =>
        IsAboveRank(recipe) ? $"Opens at alchemy rank {recipe.rank}."
        : recipe.capLeft == 0 ? $"Brewed as often as its cap allows ({recipe.cap})."
        : ingredients.Missing(recipe) is > 0 and var missing ? $"Short of {missing} ingredient{(missing == 1 ? "" : "s")}."
        : Purse(Verida) < recipe.fee ? "Not enough Verida for the fee."
        : !BrewSlots.HasFreeSlot ? "Every open slot is brewing. Collect a brew or wait for one."
        : "";

    /// <summary>
    /// BrewBlock stops at its first obstacle, so a recipe above the rank that also lacks herbs
    /// reports the rank alone.
    /// </summary>
    bool CanBrew(AlchemyRecipe recipe) => BrewBlock(recipe).Length == 0;

    /// <summary>
    /// Prefers a recipe that can be brewed now, then one within the rank, then the first of all; ""
    /// for an empty list.
    /// </summary>
    string FirstBrewable(List<AlchemyRecipe> recipes) =>
        (recipes.Find(CanBrew) ?? recipes.Find(static recipe => !IsAboveRank(recipe)) ?? recipes.FirstOrDefault())?.id ?? "";

    /// <summary>
    /// The choice is an index into one recipe's own list, so it cannot carry over to another.
    /// </summary>
    public void Select(string recipe)
    {
        recipeSel = recipe;
        choiceSel = 0;
    }

    /// <summary>Shows how far the brews are.</summary>
    public void Tick() => slots.Paint();

    /// <summary>Lets the next press count at once, after a refusal.</summary>
    public void Unlock() => brewLockUntil = 0;

    void Collect(int slot)
    {
        // The source is tested first, so that a press without one does not start the lock.
        if (LiveAlchemy is not { } source || !TakeBrewLock()) return;
        QelUIAudio.Tick();
        source.Collect(slot);
    }

    void BrewPressed()
    {
        // Asks CanBrew again, as herbs, purse or slots may have changed since the button was
        // painted. TakeBrewLock has to come last: it starts the lock, which a press that fails
        // another test must not do. A recipe without choices sends -1.
        if (LiveAlchemy is { } source && RecipeOf(recipeSel) is { } recipe && CanBrew(recipe) && TakeBrewLock())
            source.Brew(recipe.id, recipe.choices.Length > 0 ? choiceSel : -1);
    }

    /// <summary>
    /// Tests and sets in one step, so call it only when the request will follow. Taken at 10.0 it
    /// refuses until 11.5, for brewing and collecting alike.
    /// </summary>
    bool TakeBrewLock()
    {
        if (Now < brewLockUntil) return false;
        brewLockUntil = Now + BrewLock;
        return true;
    }

    public void Paint(IAlchemySource source)
    {
        // Chooses only when the selection no longer names a known recipe, as at the first paint;
        // otherwise the player's pick stays.
        if (RecipeOf(recipeSel) is null) Select(FirstBrewable(source.Recipes));
        // The place is counted after the filter, so it restarts at 0 in each family and only the
        // first row gets the caption. A recipe whose family is not in Families is not listed.
        recipeRows.Show(source.Families.SelectMany(family => source.Recipes
            .Where(recipe => recipe.family == family.key)
            .Select((recipe, place) => new ListedRecipe(recipe, place == 0 ? family.name.ToUpperInvariant() : ""))));
        // Comes after the rows are shown, because it looks for the row of the selected recipe.
        ScrollToSelection();
        Show("rs_recipe", RecipeOf(recipeSel) is not null);
        if (RecipeOf(recipeSel) is { } selected) PaintRecipe(selected);
        slots.Paint();
    }

    void ScrollToSelection()
    {
        // Without a row scrolledTo is left unchanged, so the next paint tries again.
        if (scrolledTo == recipeSel || recipeRows.RowOf(recipeSel) is not { } row) return;
        scrolledTo = recipeSel;
        // A new row has no position until the layout has run, so the scroll waits for it.
        row.Schedule.AfterLayout(() => Root.Need<ScrollView>("rs_recipes_scroll").ScrollTo(row));
    }

    void PaintRecipeRow(Element entry, ListedRecipe listed)
    {
        var row = entry.Need("row");
        var recipe = listed.Recipe;
        SetPlain(entry, "caption", listed.Caption);
        row.Classes.Set("rs__rec--on", recipe.id == recipeSel);
        row.Classes.Set("rs__rec--lock", IsAboveRank(recipe));
        row.Classes.Set("rs__rec--ready", CanBrew(recipe));
        OutIcon(row.Need("ico"), OutTid(recipe, 0));
        SetPlain(row, "n", WithYield(recipe.name, recipe));
        SetPlain(row, "t", IsAboveRank(recipe) ? $"RANK {recipe.rank}" : BrewTime(recipe.brewMin));
    }

    void PaintRecipe(AlchemyRecipe recipe)
    {
        // The list may be shorter than when the choice was made. Max keeps the upper bound at 0
        // for a recipe without choices, as Clamp throws when it is below the lower one.
        choiceSel = Math.Clamp(choiceSel, 0, Math.Max(0, recipe.choices.Length - 1));
        var made = OutTid(recipe, choiceSel);
        OutIcon(Need("rs_recipe_ico"), made);
        // A choice with a name of its own replaces that of the recipe; an empty one does not.
        SetPlain("rs_recipe_n", WithYield(ChoiceOf(recipe, choiceSel)?.name is { Length: > 0 } name ? name : recipe.name, recipe));
        SetPlain("rs_recipe_does", recipe.does);
        SetPlain("rs_recipe_rank", $"{recipe.rank}");
        Need("rs_recipe_rank_c").Classes.Set("rs__stat--short", IsAboveRank(recipe));
        SetPlain("rs_recipe_time", BrewTime(recipe.brewMin));
        SetPlain("rs_recipe_odds", $"{recipe.successPct}%");
        SetPlain("rs_recipe_cap", CapLine(recipe));
        SetPlain("rs_recipe_hold", QelNum.N(Have(made)));

        Show("rs_choices", recipe.choices.Length > 0);
        choiceChips.Show(recipe.choices.Select((choice, index) => new ListedChoice(index, ChoiceWord(choice.name, recipe.name))));
        ingredients.Show(recipe);

        // Read once for the text, its style and the button, so that the three agree.
        var block = BrewBlock(recipe);
        SetPlain("rs_recipe_fee", QelNum.N(recipe.fee));
        // Tested apart from the block, which may name an earlier obstacle: the fee is marked as
        // short even while the text speaks of missing ingredients.
        Need("rs_recipe_cost").Classes.Set("rs__cost--short", Purse(Verida) < recipe.fee);
        SetPlain("rs_recipe_why", block.Length > 0 ? block
            : recipe.successPct < 100 ? "A failed brew gives back half the herbs. The fee and the parts are lost."
            : "Nothing can fail at this rank.");
        Need("rs_recipe_why").Classes.Set("rs__why--block", block.Length > 0);
        SetLive(Need("rs_brew"), block.Length == 0);
    }

    void PaintChoice(Element button, ListedChoice choice)
    {
        button.Classes.Set("rw-chip--on", choice.Index == choiceSel);
        SetPlain(button, "t", choice.Word);
    }
}
