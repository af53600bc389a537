/*
 * Puts the service's results and refusals into words and hands them to the listeners of Said, with
 * a flag for warnings. OnResult builds its sentence from the kind of result, while OnRefused takes
 * the server's text as it stands. Both go through Say, which drops empty text, so a result of an
 * unknown kind tells the player nothing.
 */
namespace Qel;

// What the player is told of a grind, a brew and a refusal.
public sealed partial class QelAlchemySource
{
    void OnResult(QelAlchNet.Result result)
    {
        var tail = result.mailed ? " Your bags were full, so it went to your mail." : "";
        var sentence = result.what switch
        {
            "grind" => $"Ground {result.times} {EssenceName(result)}.{tail}",
            "brew" => $"Brewing {QelAlchNet.RecipeOf(result.recipe)?.name ?? "your recipe"}. Ready in {Span(TimeLeft(result))}.",
            "done" => ItemsLine(result) + (result.xp >= 1 ? $"  +{QelNum.N(result.xp)} alchemy XP." : "") + tail,
            "failed" => "The brew failed." + (result.items.Count == 0 ? " Nothing could be saved." : $" Saved: {ItemsLine(result)}") + tail,
            _ => "",
        };
        Say(sentence, warn: result.what == "failed");
    }

    void OnRefused(string code, string text)
    {
        Say(text, warn: true);
        // After these codes the player's state is asked for anew. The ask is not forced, so a run
        // of refusals keeps to the service's gap.
        if (code is "gone" or "slot" or "cap") QelAlchNet.AskMe(force: false);
    }

    void Say(string text, bool warn)
    {
        if (text.Length > 0) Listeners.Tell("[QEL Alchemy] said", Said, text, warn);
    }

    /// <summary>
    /// Without an item name it builds one from the plant, and says "herb Essence" if the plant is
    /// unknown too.
    /// </summary>
    static string EssenceName(QelAlchNet.Result result) =>
        ItemNames.Of(result.tid) is { Length: > 0 } name ? name : $"{QelAlchNet.PlantOf(result.plant)?.name ?? "herb"} Essence";

    static string ItemsLine(QelAlchNet.Result result) =>
        result.items.Count == 0 ? "" : string.Join(", ", result.items.Select(ItemNames.Gained)) + ".";

    static long TimeLeft(QelAlchNet.Result result) => result.endMs - QelAlchNet.ServerNow(result.now);

    /// <summary>Rounded up: "45 s", "12 min", "1 h 30 min".</summary>
    static string Span(long ms)
    {
        // Rounds up to seconds first and then to minutes: 59001 ms make 60 s and so "1 min", and
        // 3541 s make 60 minutes and so "1 h". A time that has passed gives "0 s".
        var seconds = Math.Max(0, (ms + 999) / 1000);
        if (seconds < 60) return $"{seconds} s";
        return Math.DivRem((seconds + 59) / 60, 60) switch
        {
            (0, var minutes) => $"{minutes} min",
            (var hours, 0) => $"{hours} h",
            var (hours, minutes) => $"{hours} h {minutes} min",
        };
    }
}
