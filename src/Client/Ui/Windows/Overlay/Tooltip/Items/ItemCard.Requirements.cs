/*
 * Turns each requirement of the item into a row and marks those that the player fails.
 * Requirements walks the list and Judge gives the words and the verdict, with JudgeTribes
 * answering for all tribes together. PlayerNumber and PlayerWord give null for what is unknown,
 * and a comparison with null is false, so such a requirement is not marked.
 */
using Selvane;
using static Qel.CardWords;
using static Qel.QelTooltip;

namespace Qel;

// Who may use an item. What is not known of the player is not held against him.
sealed partial class ItemCard
{
    int RequiredLevel => item.RequiredLevel;

    static int? PlayerNumber(string property) => QelSafeClient.OfPlayer(property).Is(out int number) ? number : null;
    /// <summary>
    /// Blank text counts as unknown, like a missing property.
    /// </summary>
    static string? PlayerWord(string property) =>
        QelSafeClient.OfPlayer(property).Is(out string? word) && word.Trim() is not "" ? word.Trim() : null;
    /// <summary>
    /// An own level of 0 or less counts as unknown. For level 20, a player of 12 is marked, but one
    /// of 0 is not.
    /// </summary>
    static bool IsAbovePlayer(int level) => PlayerNumber("level") is > 0 and var own && own < level;
    static bool PlayerDiffers(string property, int wanted) => PlayerNumber(property) is { } own && own != wanted;

    void Requirements(Element section)
    {
        // All the Race lines share one row, since JudgeTribes gathers them itself. The first one
        // writes it and the later ones are skipped.
        var tribesTold = false;
        foreach (var need in item.Requirements)
        {
            if (need.Kind == "Race" && tribesTold) continue;
            tribesTold |= need.Kind == "Race";
            var (key, value, isUnmet) = Judge(need);
            section.Row(key, value, BadIf(isUnmet), delta: isUnmet ? new("NOT MET", -1) : null);
        }
    }

    (string Key, string Value, bool IsUnmet) Judge(ItemLine need) => need.Kind switch
    {
        "Race" => JudgeTribes(),
        "Level" => ("Required level", need.Number > 0 ? QelLevel.Text(need.Number) : need.Value, IsAbovePlayer(need.Number)),
        "Class" => ("Required class", Tr(need.Name), PlayerDiffers("aspect", need.Number)),
        "Skill Level" => ($"Required {Tr(need.Name)}", need.Value, Skills.Instance?.GetPlayerSkillLevel(need.Name) < need.Number),
        "Stat" => ($"Required {StatName(need.Name)}", need.Value, PlayerNumber(need.Name) < need.Number),
        "Faction" => ("Required god", God(need), PlayerDiffers("faction", need.Number)),
        _ => ($"{Tr(need.Kind)} {Tr(need.Name)}".TrimEnd(), need.Value, false),
    };

    static string God(ItemLine need) => Gods.NameOf(need.Number, Tr(need.Name));

    /// <summary>Any one of the tribes will do.</summary>
    (string Key, string Value, bool IsUnmet) JudgeTribes()
    {
        var tribes = item.Requirements.Where(need => need.Kind == "Race" && need.Name.Length > 0).Select(need => need.Name).ToList();
        // The player's tribe may match the raw name or its translation, in any case. Without a
        // named tribe, or without the player's own, nothing counts as unmet.
        var isUnmet = tribes.Count > 0 && (PlayerWord("raceName") ?? PlayerWord("race")) is { } own
            && !tribes.Concat(tribes.Select(Tr)).Contains(own, StringComparer.OrdinalIgnoreCase);
        return ("Required tribe", string.Join(", ", tribes.Select(Tr)), isUnmet);
    }
}
