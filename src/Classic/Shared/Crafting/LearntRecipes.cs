using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>The crafting recipes that the player has learnt, as the server tells them: by their numbers, in words.</summary>
public static class LearntRecipes
{
    public static IEnumerable<int> Ids
    {
        get
        {
            var told = QelSafeClient.Player?.Properties.GetValueOrDefault("recipes") ?? default;
            if (told.Boxed is not IEnumerable<EncodedValue> recipes) yield break;
            foreach (var recipe in recipes)
                if (int.TryParse(recipe.ToString(), CultureInfo.InvariantCulture, out var id)) yield return id;
        }
    }
}
