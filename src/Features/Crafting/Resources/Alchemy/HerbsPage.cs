/*
 * Paints the plant pages' tiles and the panel of one selected plant, with its stocks, maps and
 * recipes. Taps and Select store a key in plantSel, and Paint looks that key up in the alchemy
 * source. Paint sets the veil first and stops there while alchemy is not live. It then settles the
 * selection before it fills the two beds, because each tile compares its own key with plantSel,
 * and fills the panel last. Item counts come from the bags through Have.
 */
using static Qel.Garden;
using static Qel.QelResourcesWindow;

namespace Qel;

/// <summary>The herbarium: every plant, where it grows and what it goes into.</summary>
sealed class HerbsPage : ResourcesPage
{
    /// <summary>
    /// The rest is summed up in one further chip: 14 recipes give 12 chips and "+2 more".
    /// </summary>
    const int MostRecipeChips = 12;

    readonly KeyedList<string, AlchemyPlant> herbTiles, fruitTiles;
    /// <summary>
    /// A key and not the plant itself, so it is looked up again at each paint. Empty selects
    /// nothing, and Paint then falls back to the first plant.
    /// </summary>
    string plantSel = "";

    /// <summary>The plant whose panel was last scrolled to its top.</summary>
    string paintedPlant = "";

    /// <summary>
    /// Matches by the plant's key, so an ingredient given by item id alone is not found here. Empty
    /// while there is no source.
    /// </summary>
    static IEnumerable<AlchemyRecipe> RecipesWith(string plant) =>
        Alchemy?.Recipes.Where(recipe => recipe.ings.Any(ingredient => ingredient.key == plant)) ?? [];

    public HerbsPage(Wiring wiring, Element root, IResources resources) : base(root, resources)
    {
        herbTiles = Bed("rs_herb_tiles");
        fruitTiles = Bed("rs_fruit_tiles");
        wiring.Tap(Need("rs_plant_mortar"), () => resources.ShowMortar(plantSel));
        // Takes the first match in the source's order. Without a match it passes null, which
        // leaves the cauldron's selection as it is.
        wiring.Tap(Need("rs_plant_recipes"), () => resources.ShowCauldron(RecipesWith(plantSel).FirstOrDefault()?.id));

        // Both beds write the same plantSel, so a choice in one bed replaces that in the other.
        KeyedList<string, AlchemyPlant> Bed(string host) =>
            Rows<string, AlchemyPlant>(host, "plant", static plant => plant.key, PaintPlantTile, plant => plantSel = plant.key);
    }

    /// <summary>
    /// A bloom takes precedence over the counts. What is not fruit counts as a herb: 10 plants with
    /// 4 fruit give "6 HERBS · 4 FRUIT".
    /// </summary>
    public override string TabLine
    {
        get
        {
            if (LiveAlchemy is not { } source) return "SOON";
            if (source.Bloom.Length > 0) return $"BLOOM · {source.Bloom.ToUpperInvariant()}";
            var fruit = source.Plants.Count(IsFruit);
            return $"{source.Plants.Count - fruit} HERBS · {fruit} FRUIT";
        }
    }

    public void Select(string plant) => plantSel = plant;

    public override void Paint()
    {
        Garden.PaintVeil(Root, "rs_herbs_soon", "rs_herbs_body", "THE HERBARIUM");
        if (LiveAlchemy is not { } source) return;

        Show("rs_bloom", source.Bloom.Length > 0);
        SetPlain("rs_bloom_v", source.Bloom.ToUpperInvariant());
        // Replaces an empty or unknown key, and must come before the beds are shown, or no tile
        // would be marked as selected.
        if (PlantOf(plantSel) is null) plantSel = source.Plants.FirstOrDefault()?.key ?? "";
        herbTiles.Show(source.Plants.Where(IsHerb));
        fruitTiles.Show(source.Plants.Where(IsFruit));
        Show("rs_herb_bed", herbTiles.Items.Count > 0);
        Show("rs_fruit_bed", fruitTiles.Items.Count > 0);
        Show("rs_plant", PlantOf(plantSel) is not null);
        if (PlantOf(plantSel) is { } plant) PaintPlant(plant);
    }

    void PaintPlantTile(Element tile, AlchemyPlant plant)
    {
        // Widened to long before the addition, so that two large int counts cannot overflow.
        var held = (long)Have(plant.freshTid) + Have(IsHerb(plant) ? plant.sacredTid : plant.rareTid);
        tile.Classes.Set("rs__ptile--on", plant.key == plantSel);
        tile.Classes.Set("rs__ptile--bloom", IsInBloom(plant));
        tile.Need("glow").Style.Tint = PlantTint(plant);
        PlantArt(tile.Need("art"), plant);
        SetPlain(tile, "n", plant.name.ToUpperInvariant());
        SetPlain(tile, "c", held > 0 ? $"{QelNum.N(held)} in your bags" : "none yet");
        tile.Need("c").Classes.Set("rs__tile-c--dim", held == 0);
    }

    void PaintPlant(AlchemyPlant plant)
    {
        // Back to the top only for another plant; a repaint of the same one keeps the player's
        // place in the text.
        if (paintedPlant != plant.key) Root.Need<ScrollView>("rs_plant_info").Offset = default;
        paintedPlant = plant.key;

        var isHerb = IsHerb(plant);
        Need("rs_plant_glow").Style.Tint = PlantTint(plant);
        PlantArt(Need("rs_plant_art"), plant);
        SetPlain("rs_plant_k", (isHerb ? "HERB" : "FRUIT TREE") + (plant.role.Length > 0 ? $"  ·  {plant.role.ToUpperInvariant()}" : ""));
        SetPlain("rs_plant_n", plant.name);
        SetPlain("rs_plant_note", plant.note);

        SetFact("rs_pkv1", isHerb ? "Fresh" : "In your bags", QelNum.N(Have(plant.freshTid)));
        SetFact("rs_pkv2", isHerb ? "Sacred" : RareName(plant), QelNum.N(Have(isHerb ? plant.sacredTid : plant.rareTid)));
        SetPlain("rs_pkv3", QelNum.N(Have(plant.essenceTid)));
        Show("rs_pkv2_row", isHerb || plant.rareTid > 0);
        Show("rs_pkv3_row", isHerb);
        Show("rs_plant_mortar", isHerb);

        FillChips("rs_plant_maps", MapChips(plant), "Not planted yet");
        FillChips("rs_plant_makes", RecipeChips(plant), "No recipe asks for it yet");
    }

    /// <summary>
    /// Goes through plant.maps, so a map named only in mainIn gets no chip.
    /// </summary>
    static IEnumerable<Label> MapChips(AlchemyPlant plant) => plant.maps
        .Where(static map => map.Length > 0)
        .Select(map => plant.mainIn.Contains(map) ? Chip($"{map}  ·  MAIN", "main") : Chip(map));

    static IEnumerable<Label> RecipeChips(AlchemyPlant plant)
    {
        // Made into a list because it is both walked and counted, which would otherwise run the
        // query again.
        var recipes = RecipesWith(plant.key).OrderBy(static recipe => recipe.rank).ToList();
        foreach (var recipe in recipes.Take(MostRecipeChips)) yield return Chip(recipe.name, "make");
        if (recipes.Count > MostRecipeChips) yield return Chip($"+{recipes.Count - MostRecipeChips} more", "dim");
    }

    void FillChips(string name, IEnumerable<Label> chips, string none)
    {
        var host = Need(name);
        host.Clear();
        foreach (var one in chips) host.Add(one);
        // Judged by what was really added, since the chips arrive as a lazy sequence.
        if (host.Children.Count == 0) host.Add(Chip(none, "dim"));
    }

    static Label Chip(string text, string? look = null)
    {
        // Escaped, so that a name with markup characters shows as plain text.
        var label = new Label { Text = RichText.Escape(text), Classes = { "rs__mapchip", "k-clip" }, IgnoresPointer = true };
        SetVariant(label, "rs__mapchip--", look);
        return label;
    }
}
