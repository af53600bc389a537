/*
 * Shows one cell for each ingredient of a recipe, with its name, origin, and the amount held
 * against the amount needed. Show hands the ingredients to the keyed list, which paints them
 * through PaintIngredient. IngTid turns an ingredient into an item id, on which counts, icons and
 * crystal lookups rest. IngGo decides both whether a cell can be tapped and where the tap leads,
 * so the two cannot follow different rules.
 */
using static Qel.Garden;
using static Qel.QelResourcesWindow;

namespace Qel;

/// <summary>The ingredients of a recipe: each cell says where its own comes from, and leads there.</summary>
sealed class Ingredients : ResourcesPart
{
    readonly IResources resources;
    readonly KeyedList<AlchemyIng, AlchemyIng> ingCells;

    public Ingredients(Element root, IResources resources) : base(root, resources)
    {
        this.resources = resources;
        ingCells = Rows<AlchemyIng, AlchemyIng>("rs_ings", "ingredient", static one => one, PaintIngredient, one => IngGo(one)?.Invoke());
    }

    /// <summary>
    /// Sums the shortfalls, where a surplus of one ingredient does not offset another: needing 5
    /// with 3 held and 2 with 9 held gives 2 + 0 = 2. The cast keeps the subtraction out of int
    /// overflow.
    /// </summary>
    public long Missing(AlchemyRecipe recipe) => recipe.ings.Sum(ingredient => Math.Max(0, (long)ingredient.n - Have(IngTid(ingredient))));

    /// <summary>
    /// An explicit item id wins; otherwise the kind picks one of the plant's items, with fresh for
    /// a kind not listed. Gives 0 when the plant is unknown.
    /// </summary>
    static int IngTid(AlchemyIng ingredient) =>
        ingredient.tid > 0 ? ingredient.tid
        : PlantOf(ingredient.key) is not { } plant ? 0
        : ingredient.kind switch { "sacred" => plant.sacredTid, "golden" => plant.rareTid, "ess" => plant.essenceTid, _ => plant.freshTid };

    static string IngLabel(AlchemyIng ingredient, AlchemyPlant? plant) => ingredient.label.Length > 0 ? ingredient.label : ingredient.kind switch
    {
        "herb" => $"Fresh {plant?.name}",
        "sacred" => $"Sacred {plant?.name}",
        "fruit" => plant?.name ?? "",
        "golden" => RareName(plant),
        "ess" => $"{plant?.name} Essence",
        _ => ItemNames.Of(IngTid(ingredient)),
    };

    /// <summary>
    /// The ingredient's own text wins over the one made from its kind. The essence line reads the
    /// Mortar's ratio, so it agrees with what the Mortar shows.
    /// </summary>
    static string IngFrom(AlchemyIng ingredient, AlchemyPlant? plant) => ingredient.from.Length > 0 ? ingredient.from : ingredient.kind switch
    {
        "herb" => $"Grows on {MapList(plant)}",
        "sacred" => $"Found now and then when picking {plant?.name}",
        "fruit" => $"Shake the trees on {MapList(plant)}",
        "golden" => "A rare find when shaking Kalpa Apple trees",
        "ess" => $"Grind {Count(Mortar.GrindRatio)} Fresh {plant?.name} at the Mortar",
        "seed" => "A rare find when picking herbs",
        "cut" => "Refine five Rough at the Refinery",
        _ => "Drops from monsters",
    };

    /// <summary>Null for what no page has to offer.</summary>
    Action? IngGo(AlchemyIng ingredient)
    {
        // Plant kinds need a plant that can be found, and "cut" needs a crystal family that lists
        // the item; failing that, the case falls through to null and the cell is disabled.
        return (ingredient.kind, PlantOf(ingredient.key)) switch
        {
            ("herb" or "sacred" or "fruit" or "golden", { } plant) => () => resources.ShowPlant(plant.key),
            ("ess", { } plant) => () => resources.ShowMortar(plant.key),
            ("cut", _) when QelMineNet.FamilyOrder.Find(HasIt) is { } family => () => resources.ShowCrystal(family),
            _ => null,
        };

        bool HasIt(string family) => FoundationAsks.Owns(QelMineNet.FamilyOf(family), IngTid(ingredient));
    }

    public void Show(AlchemyRecipe recipe) => ingCells.Show(recipe.ings);

    void PaintIngredient(Element cell, AlchemyIng ingredient)
    {
        var plant = PlantOf(ingredient.key);
        var tid = IngTid(ingredient);
        var icon = cell.Need("ico");
        cell.Enabled = IngGo(ingredient) is not null;
        cell.Classes.Set("rs__ing--go", cell.Enabled);
        cell.Classes.Set("rs__ing--short", Have(tid) < ingredient.n);
        cell.Need("well").Classes.Set("rs__ing-well--gold", ingredient.kind is "sacred" or "golden");
        SetShown(cell, "tag", ingredient.kind == "ess");

        // Fresh kinds pass no item id, so the painting stands for them. The made and rare kinds
        // pass their own item and keep the painting for when it has no icon.
        if (ingredient.kind is "herb" or "fruit") PlantArt(icon, plant);
        else if (ingredient.kind is "ess" or "sacred" or "golden") ItemOrPlant(icon, tid, plant);
        else SetIcon(icon, tid, "rs__ing-ico--none");

        SetPlain(cell, "t", IngLabel(ingredient, plant));
        SetPlain(cell, "f", IngFrom(ingredient, plant));
        SetPlain(cell, "v", $"{QelNum.N(Have(tid))} / {ingredient.n}");
    }
}
