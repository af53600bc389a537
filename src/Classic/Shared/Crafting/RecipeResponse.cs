namespace Selvane;

/// <summary>Hears which recipe the player has chosen.</summary>
public delegate void RecipeResponse(SelvaneCraftingRecipe recipe);
