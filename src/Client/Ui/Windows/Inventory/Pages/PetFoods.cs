/*
 * Lists the foods a pet can be fed and remembers which one the player picked. Show turns each food
 * slot into a row keyed by its tier, and Bind fills the row; a click changes Chosen and calls back
 * to the owner, which must repaint for the new mark to appear. The static RestorePercent and
 * SmartTier work out what a food heals and which one suits the pet now, for the list's highlight
 * and the feed button's caption.
 */
namespace Qel;

/// <summary>The pet's foods. The player chooses one, or leaves the choice to the server.</summary>
sealed class PetFoods
{
    public const int Smart = -1;

    const int Pictures = 4;

    sealed record Food(int Tier, InvItem? Item, bool IsSmart);

    readonly KeyedList<int, Food> rows;

    public PetFoods(Element host, Action changed) => rows = new(host, "inventory/pet-food", food => food.Tier, Bind)
    {
        SelectedClass = null,
        Clicked = (food, _) =>
        {
            // Tapping the chosen tier again returns to Smart, so no separate row is needed for it.
            Chosen = Chosen == food.Tier ? Smart : food.Tier;
            changed();
        },
    };

    /// <summary>A tier, or <see cref="Smart"/>.</summary>
    public int Chosen { get; private set; } = Smart;

    /// <summary>The digits behind the last "+" of its name.</summary>
    public static int RestorePercent(InvItem? food)
    {
        // A null food gives a null index and a name without "+" gives -1; both end here as 0.
        // "Stew +25%" goes on to yield 25.
        if (food?.definedName.LastIndexOf('+') is not (>= 0 and int plus)) return 0;
        var digits = string.Concat(food.definedName.Skip(plus + 1).TakeWhile(char.IsAsciiDigit));
        return digits.AsInt() ?? 0;
    }

    /// <summary>The first food at hand that heals all that is missing, else the last at hand; -1 for none.</summary>
    public static int SmartTier(InvPet pet)
    {
        if (pet.maxHp < 1) return -1;
        // Long arithmetic keeps the subtraction and the percent product from overflowing int. With
        // 120 of 200 HP, 80 are missing: a +25 food heals 50 and is passed over, a +40 food heals
        // 80 and is taken.
        var missing = (long)pet.maxHp - pet.hp;
        var enough = Array.FindIndex(pet.foodSlots, food => food is { count: > 0 } && (long)RestorePercent(food) * pet.maxHp / 100 >= missing);
        return enough >= 0 ? enough : Array.FindLastIndex(pet.foodSlots, food => food is { count: > 0 });
    }

    public void Show(InvPet pet)
    {
        // The smart mark shows only while the choice is open; -1 matches no tier.
        var smart = Chosen == Smart ? SmartTier(pet) : -1;
        rows.Show(pet.foodSlots.Select((item, tier) => new Food(tier, item, tier == smart)));
    }

    public string FeedCaption(InvPet pet)
    {
        if (Chosen == Smart) return "SMART FEED";
        var percent = RestorePercent(pet.foodSlots.ElementAtOrDefault(Chosen));
        return $"FEED  {InventoryWords.Roman(Chosen)}{(percent > 0 ? $"  +{percent}%" : "")}";
    }

    void Bind(Element row, Food food)
    {
        row.Name = $"iv_food_{food.Tier}";
        row.Classes.Set("food--none", food.Item is not { count: > 0 });
        row.Classes.Set("food--sel", food.Tier == Chosen);
        row.Classes.Set("food--smart", food.IsSmart);
        row.Need<Label>("tier").Text = InventoryWords.Roman(food.Tier);
        row.Need<Label>("count").Text = $"×{Math.Max(food.Item?.count ?? 0, 0)}";
        row.Need<Label>("percent").Text = RestorePercent(food.Item) is > 0 and var percent ? $"+{percent}%" : "—";
        var icon = row.Need("icon");
        icon.Classes.Add($"food__i--t{Math.Min(food.Tier, Pictures - 1)}");
        icon.Style.BackgroundImage = food.Item?.icon;
    }
}
