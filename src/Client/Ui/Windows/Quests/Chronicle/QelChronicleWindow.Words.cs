/*
 * Turns a quest and its state into the sentences and headings of the page, and reads the server's
 * quest log lines. Note picks the wording by kind of quest first and by state second, handing over
 * to GivenNote, TitleNote, LockedWords or DoneWords. NextOf finds the quest to follow and serves
 * the note, the button's label and the step to the next page alike. The methods are static and
 * keep nothing between calls.
 */
using System.Globalization;
using State = Qel.QelQuestBook.State;

namespace Qel;

// What a page says of its quest.
public sealed partial class QelChronicleWindow
{
    /// <summary>Reads a line of the server's quest log, such as "Wolf pelts: 3/10" or "Boss: 0/1 (Complete)". False without a name.</summary>
    public static bool ParseObjective(string? s, out string name, out int now, out int max, out bool complete)
    {
        // A null string becomes an empty span, so it ends with an empty name and false.
        var line = s.AsSpan().Trim();
        var bracket = line.LastIndexOf('(');
        // Leaving out the first letter accepts both "Complete" and "complete". "Boss: 0/1
        // (Complete)" is cut to "Boss: 0/1 ", while a bracket inside a name, as in "Wolf (grey):
        // 3/10", stays because the line does not end with it.
        complete = bracket >= 0 && line.EndsWith(')') && line[bracket..].Contains("omplete", StringComparison.Ordinal);
        if (complete) line = line[..bracket];

        // The last colon parts name from counts, so "Camp: Wolves: 3/10" keeps the name "Camp:
        // Wolves". Without a colon the whole line is the name and the counts are 0 and 0.
        var colon = line.LastIndexOf(':');
        name = (colon < 0 ? line : line[..colon]).Trim().ToString();
        // The slash needs something before it: "3/10" gives 3 and 10, but "/10" gives 0 and 0.
        var counts = colon < 0 ? [] : line[(colon + 1)..].Trim();
        (now, max) = counts.IndexOf('/') is > 0 and var slash ? (Number(counts[..slash]), Number(counts[(slash + 1)..])) : (0, 0);
        // A maximum of 0 says nothing about being complete; only the bracket can then.
        complete |= max > 0 && now >= max;
        return name.Length > 0;

        // Spaces around the digits are allowed, so "3 / 10" reads well. Text that is no number, or
        // too large for an int, counts as 0.
        static int Number(ReadOnlySpan<char> text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;
    }

    /// <summary>The quest that follows on this one for the player, else the one at which its line stands.</summary>
    public static QuestDef? NextOf(QuestDef q) =>
        QelQuestBook.Line(q.line).FirstOrDefault(later => later.after.Contains(q.id) && QelQuestBook.StateOf(later) switch
        {
            State.Done => false,
            State.Locked => QelQuestBook.TribeOk(later),
            _ => true,
        }) ?? QelQuestBook.Current(q.line);

    static string LineName(QuestDef q) => q.IsMain ? "MAIN STORY" : QelQuestBook.LineInfo(q.line)?.title ?? "";

    /// <summary>
    /// Places count from 0 and acts from 1, so the first act asks for Roman(1). An unknown chapter
    /// gives an empty string.
    /// </summary>
    static string ChapterNumeral(string chapter) => Acts.FindIndex(act => act.id == chapter) is >= 0 and var place ? Roman(place + 1) : "";

    /// <summary>
    /// step counts from 1; PaintScroll adds one to the index. The kinds are tried in the order
    /// main, given, title, and what is left is one of Apva's Orders.
    /// </summary>
    static string Heading(QuestDef q, int step, int steps)
    {
        var place = q.IsMain ? $"{LineName(q)}  ·  ACT {ChapterNumeral(q.chapter)}  ·  STEP {step} OF {steps}"
            : QelTitleQuestLine.IsGiven(q) ? $"{q.giver.ToUpperInvariant()}  ·  {LineName(q)}"
            : QelTitleQuestLine.Is(q) ? $"TITLE SCROLL  ·  {step} OF {steps}  ·  THE SERVER COUNTS THIS ONE"
            : $"APVA'S ORDER  ·  {LineName(q)}  ·  ORDER {step} OF {steps}";
        return $"{place}  ·  {QelLevel.Text(q.level, upper: true)}";
    }

    static string WhereWords(QuestObjective o)
    {
        // Crafting is asked first, so a crafted item never shows a place, even if it has one.
        if (o.IsCrafted) return "CRAFTED  ·  NOT A MONSTER DROP";
        if (!o.HasWhere) return "WHERE IT IS FOUND IS NOT CHARTED YET";
        // The pattern is translated before the region goes in, so one entry for "IN {0}" serves
        // all regions.
        var place = QelLocalize.T("IN {0}").Replace("{0}", QelLocalize.T(QelQuestNav.RegionName(o.where.scene)));
        return QelQuestNav.SameMap(o.where.scene, Scenes.Active.Name) ? $"{place}  ·  YOU ARE HERE" : place;
    }

    /// <summary>
    /// The last arm is for Done, as the other four states are named.
    /// </summary>
    static string Note(QuestDef q, State state) => QelTitleQuestLine.IsGiven(q) ? GivenNote(q, state) : QelTitleQuestLine.Is(q) ? TitleNote(state) : state switch
    {
        State.Locked => LockedWords(q),
        State.Available => "Take it here - no need to find the giver.",
        State.Active => "Kills count while you play; items count from your bags. Tap GO to walk to the next one.",
        State.Ready => "Every objective is met - hand it in.",
        _ => DoneWords(q),
    };

    /// <summary>
    /// The last arm takes in both Locked and Available.
    /// </summary>
    static string GivenNote(QuestDef q, State state) => state switch
    {
        State.Active => "Kills count while you play; items count from your bags. Tap GO to walk to the next one.",
        State.Ready when QelTitleQuestLine.EndsAtGiver(q) => $"Every objective is met. Go back to {q.giver}, and choose your reward.",
        State.Ready => "Every objective is met - hand it in.",
        State.Done => "Handed in.",
        _ => $"{q.giver} gives it to you in person.",
    };

    /// <summary>
    /// Here too the last arm stands for Locked and Available: the quest has not been begun.
    /// </summary>
    static string TitleNote(State state) => state switch
    {
        State.Active => "The server counts these kills and items itself. Tap GO to walk to the next one.",
        State.Ready => "Every objective is met. Hand it in here; the server binds the name.",
        State.Done => "Handed in. The name is bound - it is yours in THE LEDGER OF NAMES.",
        _ => "A title quest is bought in THE LEDGER OF NAMES, with its price on the button. It appears here once it is yours.",
    };

    static string DoneWords(QuestDef q)
    {
        if (NextOf(q) is not { } next) return q.IsMain ? "Handed in. This part of the story is finished." : "Handed in. Every order here is done.";
        // The switch binds tighter than the plus, so it only chooses the ending that is joined to
        // the first sentence.
        return $"Handed in. Next: \"{next.title}\"." + QelQuestBook.StateOf(next) switch
        {
            State.Active or State.Ready => " It is already in your hands.",
            State.Locked => $" It opens at {QelLevel.Word(QelQuestBook.OpensAt(next))}.",
            _ => " It is open now.",
        };
    }

    static string LockedWords(QuestDef q)
    {
        // The reasons go from the firmest to the mildest: another tribe's step, then a level not
        // yet reached, then an earlier quest. Several tribes are parted by a slash, so "A/B" reads
        // "A and B".
        if (!QelQuestBook.TribeOk(q)) return $"This version of the step belongs to the {q.tribe.Replace("/", " and ")} - yours is beside it.";
        if (QelQuestBook.Unlocked(q)) return $"Opens at {QelLevel.Word(QelQuestBook.OpensAt(q))} - Apva's Orders are the way there.";
        // Only the first of the quests in after is named, even if there are more.
        return q.after is [var first, ..] && QelQuestBook.Get(first) is { } earlier
            ? $"Opens once \"{earlier.title}\" is handed in."
            : "Opens later in the story.";
    }

    /// <summary>
    /// Asks in the same order as LockedWords, so button and note give the same reason.
    /// </summary>
    static string ShortLock(QuestDef q) =>
        !QelQuestBook.TribeOk(q) ? "ANOTHER TRIBE'S STEP" : QelQuestBook.Unlocked(q) ? $"FROM {QuestWords.OpeningLevel(q)}" : "LOCKED";
}
