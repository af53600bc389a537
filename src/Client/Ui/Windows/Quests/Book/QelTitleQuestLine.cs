using System.Diagnostics.CodeAnalysis;
using Selvane;
using State = Qel.QelQuestBook.State;

namespace Qel;

/// <summary>
/// Quests that run on the server, but stand in the book like the others: those of titles are bought in the ledger, and those in the line
/// of a region are given by somebody who lives there. Nothing is stored of them: they are found in the server's quest log by their titles.
/// </summary>
public static class QelTitleQuestLine
{
    public const string Kind = "title", LockWords = "BOUGHT IN THE LEDGER OF NAMES";

    static Quests? Log => Quests.Instance;

    public static bool Is([NotNullWhen(true)] QuestDef? q) => q is { kind: Kind };

    /// <summary>Whether somebody in a region gives the quest, and the ledger knows nothing of it.</summary>
    public static bool IsGiven([NotNullWhen(true)] QuestDef? q) => Is(q) && q.line != Kind;

    /// <summary>Whether its giver has not yet said a word of it.</summary>
    public static bool IsUnheard(QuestDef? q) => IsGiven(q) && !Shown(q);

    /// <summary>Whether the book shows a line: of the server's quests only those that the player has, or can begin.</summary>
    public static bool IsListed(QuestDef q) => !Is(q) || Shown(q);

    /// <summary>A reward has to be chosen face to face.</summary>
    public static bool EndsAtGiver(QuestDef? q) => IsGiven(q) && Quests.QuestHasRewardChoice(Entry(q));

    /// <summary>The place where it is begun, in words.</summary>
    public static string LockReason(QuestDef q) => IsGiven(q) ? $"ASK {q.giver.ToUpperInvariant()}" : LockWords;

    /// <summary>Follows a quest that somebody has just given the player, like an order that is taken.</summary>
    public static void Taken(QuestLogEntry entry) =>
        QelQuestBook.FollowIfRoom(QelQuestBook.Catalogue.quests.Find(q => IsGiven(q) && Same(q.title, entry.Title)));

    public static QuestLogEntry? Entry(QuestDef q) => Log?.questLogEntries.Find(entry => Same(entry.Title, q.title));

    public static bool InHistory(QuestDef q) => Log?.questHistoryLogEntries.Exists(entry => Same(entry.Title, q.title)) is true;

    /// <summary>The book lists it once it is the player's, or on offer in the ledger.</summary>
    public static bool Shown(QuestDef? q) =>
        Is(q) && (Entry(q) is not null || InHistory(q) || Door<ITitleQuests>.Window?.ChainQuests().Contains(q.dbId) is true);

    public static State StateOf(QuestDef q)
    {
        if (InHistory(q)) return State.Done;
        if (Entry(q) is not { } entry) return State.Available;
        return entry.Complete || AllMet(q) ? State.Ready : State.Active;
    }

    public static bool AllMet(QuestDef q) => q.objectives.Count > 0 && QelQuestBook.Complete(q);

    /// <summary>The progress of an objective: from the server's line of the same name, else from the one in the same place.</summary>
    public static int Progress(QuestDef q, int objective)
    {
        if (q.objectives.ElementAtOrDefault(objective) is not { } o) return 0;
        if (InHistory(q)) return o.count;
        if (Strings(Entry(q)) is not { } lines) return 0;
        var key = Key(o.name);
        var line = lines.Find(text => QelChronicleWindow.ParseObjective(text, out var name, out _, out _, out _) && Key(name) == key)
            ?? lines.ElementAtOrDefault(objective);
        if (!QelChronicleWindow.ParseObjective(line, out _, out var now, out var max, out var complete)) return 0;
        return complete && max > 0 ? Math.Max(now, max) : Math.Min(o.count, now);
    }

    /// <summary>Hands it in. It is done only when the server's history has it.</summary>
    public static bool HandIn(QuestDef q) => Log?.TurnInFromJournal(Entry(q)) is true;

    /// <summary>The objective lines of the grade that has been reached.</summary>
    static List<string>? Strings(QuestLogEntry? e) =>
        e is { gradeInfo: { Count: > 0 } grades } ? grades[Math.Clamp(e.GradeReached, 0, grades.Count - 1)].objectives : null;

    static bool Same(string a, string b) =>
        a.Length > 0 && b.Length > 0 && a.AsSpan().Trim().Equals(b.AsSpan().Trim(), StringComparison.OrdinalIgnoreCase);

    static string Key(string s) => string.Concat(s.Replace("(Legacy)", "").Where(char.IsLetterOrDigit)).ToLowerInvariant();
}
