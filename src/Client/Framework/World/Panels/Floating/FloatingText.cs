namespace Selvane;

/// <summary>A number or word of the fight over somebody's head: what it says, and where it starts.</summary>
public readonly record struct FloatingText(string Text, Vector2 Start, bool IsCritical)
{
    /// <summary>Wounds stand to the player's right and cures to the left; above others, numbers are strewn.</summary>
    const int BesideThePlayer = 225, Strewn = 70;
    const int LettersInALine = 60, MostLetters = 240;

    public static FloatingText Of(string kind, string message, bool isSelf)
    {
        var isCritical = kind is "CombatDamageCritical" or "CombatHealCritical";
        return kind switch
        {
            "CombatDamage" or "CombatDamageCritical" when isSelf => new(isCritical && message == "0" ? message : "- " + message,
                new(BesideThePlayer, 0), isCritical),
            "CombatHeal" or "CombatHealCritical" when isSelf => new("+ " + message, new(-BesideThePlayer, 0), isCritical),
            "CombatDamage" or "CombatDamageCritical" or "CombatHeal" or "CombatHealCritical" =>
                new(message, new(Chance.Range(-Strewn, Strewn), Chance.Range(-Strewn, Strewn)), isCritical),
            "CombatExpGained" => new("Exp: " + message, Vector2.Zero, false),
            _ => new(message, Vector2.Zero, false),
        };
    }

    /// <summary>
    /// Breaks before the first blank after every sixty letters. A bubble has room for four such lines, and none for the marks of a link or a
    /// bold word, which the chat does not show either.
    /// </summary>
    public static string Broken(string text)
    {
        text = Qel.ChatText.StripMarkup(text);
        if (text.Length > MostLetters) text = text[..MostLetters] + "…";
        var lines = text.Length / LettersInALine;
        for (var line = 1; line <= lines; line++)
            if (text.IndexOf(' ', line * LettersInALine) is > 0 and var blank && text[blank - 1] != '\n') text = text.Insert(blank, "\n");
        return text;
    }
}
