/*
 * Turns the server's type words, titles and objective lines into what the windows show. All of it
 * is static and works on its arguments alone; Strip serves both SplitTitle and ParseObjective, and
 * the type tests rest on KindFor.
 */
using System.Globalization;
using Selvane;
using static System.FormattableString;

namespace Qel;

// The server's words for replies and objectives, which all sets of windows read alike.
public sealed partial class QelDialogueWindow
{
    /// <summary>
    /// Matching is exact, case included, so each spelling needs its own entry. An unknown word
    /// becomes "talk".
    /// </summary>
    public static string KindFor(string type) => type switch
    {
        "Quest" or "offered_quest" => "quest",
        "QuestProgress" or "progress_quest" or "QuestPregerss" => "progress",
        "Merchant" or "merchant" => "shop",
        "Bank" => "bank",
        "Repair" => "repair",
        "Auction" => "auction",
        "Mail" => "mail",
        "GearModification" => "upgrade",
        "GuildWarehouse" => "vault",
        "Ability" => "learn",
        _ => "talk",
    };

    public static bool IsQuestType(string type) => KindFor(type) is "quest" or "progress";
    public static bool IsNewQuest(string type) => KindFor(type) == "quest";
    /// <summary>
    /// KindFor cannot answer this, since it gives "talk" for unknown words too. TakeReply closes
    /// the card on those but keeps it open for a real dialogue.
    /// </summary>
    public static bool IsTalk(string type) => type is "Dialogue" or "dialogue";

    /// <summary>Takes the server's tags out of a title, and words them as a badge.</summary>
    public static (string Title, string Badge) SplitTitle(Option option)
    {
        var (title, isComplete) = Strip(option.title, "(Complete)");
        // The second form of the tag is tried only when the first is missing; a failed Strip hands
        // the title back unchanged.
        if (!isComplete) (title, isComplete) = Strip(title, NpcInteractionEntry.CompleteTag);
        (title, var isRepeatable) = Strip(title, "(Repeatable)");

        List<string> words = [];
        if (IsNewQuest(option.type)) words.Add("New quest");
        else if (IsQuestType(option.type)) words.Add(isComplete ? "Turn-in" : "In progress");
        // A finished "QuestProgress" title that is also repeatable gets three words: "Turn-in",
        // the term for complete, and "Repeatable".
        if (isComplete) words.Add(QuestTerms.Complete);
        if (isRepeatable) words.Add("Repeatable");
        return (title, string.Join(" · ", words));
    }

    /// <summary>
    /// Only the first occurrence is removed, and only then is the text trimmed: "Wolf Hunt
    /// (Complete)" becomes "Wolf Hunt".
    /// </summary>
    public static (string Text, bool Found) Strip(string text, string tag) =>
        text.IndexOf(tag, StringComparison.Ordinal) is >= 0 and var at ? (text.Remove(at, tag.Length).Trim(), true) : (text, false);

    /// <summary>Splits "Wolves slain: 3/5" into its name and "3 / 5". A line of any other form is all name.</summary>
    public static (string Name, string Value, bool Done) ParseObjective(string? line)
    {
        var (name, isDone) = Strip(line ?? "", "(Complete)");
        var colon = name.LastIndexOf(':');
        // Spaces around the numbers are allowed, so "Wolves slain: 3 / 5" reads the same as "3/5".
        // A number too large for an int fails, and the line stays all name.
        if (colon > 0 && name[(colon + 1)..].Split('/', 2) is [var left, var right] && IsWhole(left, out var have) && IsWhole(right, out var need))
            return (name[..colon].Trim(), Invariant($"{have} / {need}"), isDone || have >= need);
        return (name, "", isDone);

        static bool IsWhole(string text, out int number) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);
    }
}
