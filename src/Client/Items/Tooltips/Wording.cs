namespace Selvane;

/// <summary>How tooltips spell names and numbers.</summary>
static class Wording
{
    /// <summary>Stands in the designers' lists where nothing was chosen.</summary>
    const string Nothing = "~ none ~";

    public static string Say(string term) => Translations.Say(term);
    public static string Capital(string term) => SelvaneInventoryItem.FirstCharToUpper(Say(term));

    /// <summary>A name or a description, which stays as it is when it has no translation.</summary>
    public static string OfItem(string text) => SelvaneInventoryItem.Translate(text);
    public static string OfAbility(string text) => Translations.Find("Ability/" + text) ?? text;

    public static string Required(string what) => $"{Say("Required")} {what}";
    public static string Signed(int amount) => amount > 0 ? $"+{amount}" : $"{amount}";
    public static bool IsChosen(string choice) => choice is not ("" or Nothing);
}
