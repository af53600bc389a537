using Selvane;

namespace Qel;

/// <summary>
/// The main story and Apva's orders. The server knows nothing of them: a quest's state is worked out each time from the catalogue,
/// the journal, the player and the bags. Only title quests run on the server, and <see cref="QelTitleQuestLine"/> answers for those.
/// </summary>
public static partial class QelQuestBook
{
    /// <summary>The most that can be in hand, and followed.</summary>
    public const int ActiveCap = 8, TrackCap = 3;
    /// <summary>A quest opens so many levels below its own.</summary>
    public const int LevelGrace = 3;

    public enum State { Locked, Available, Active, Ready, Done }

    static readonly InFlight<(QuestDef Quest, Action? Done)?> handedIn = new(seconds: 8);

    /// <summary>The journal, the bags or the server's quest log have changed.</summary>
    public static event Action? Changed;

    /// <summary>The objective in this place has counted one more.</summary>
    public static event Action<QuestDef, int>? Progressed;

    public static int PlayerLevel
    {
        get
        {
            var level = QelSafeClient.Player?.Properties.GetValueOrDefault("level") ?? default;
            return level.Is(out int whole) ? whole : level.Is(out long wide) ? unchecked((int)wide) : 0;
        }
    }

    /// <summary>The first of these properties of the player that holds a text.</summary>
    public static string PlayerText(params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
            if (QelSafeClient.Player is { } player && player.Properties.GetValueOrDefault(name).Is(out string? text) && text is { Length: > 0 })
                return text;
        return "";
    }

    public static State StateOf(QuestDef? q)
    {
        if (q is null) return State.Locked;
        if (QelTitleQuestLine.Is(q)) return QelTitleQuestLine.StateOf(q);
        if (IsDone(q.id)) return State.Done;
        if (IsActive(q.id)) return Complete(q) ? State.Ready : State.Active;
        return Unlocked(q) && LevelOk(q) ? State.Available : State.Locked;
    }

    public static bool IsInHand(QuestDef? q) => StateOf(q) is State.Active or State.Ready;

    /// <summary>Everything is allowed to a player of whom nothing is known yet.</summary>
    public static bool TribeOk(QuestDef? q)
    {
        if (q is null || q.tribe.Length == 0) return true;
        var race = PlayerText("raceName", "race");
        var calling = PlayerText("aspectName", "className", "job");
        if (race.Length == 0 && calling.Length == 0) return true;
        return q.tribe.Split('/', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Any(word =>
            race.Contains(word, StringComparison.OrdinalIgnoreCase) || calling.Contains(word, StringComparison.OrdinalIgnoreCase));
    }

    public static bool Unlocked(QuestDef? q) => q is not null && (q.after.Length == 0 || q.after.Any(IsDone)) && TribeOk(q);
    public static int OpensAt(QuestDef? q) => q is null or { IsMain: true, after: [] } ? 1 : Math.Max(q.level - LevelGrace, 1);
    public static bool LevelOk(QuestDef? q) => q is not null && PlayerLevel >= OpensAt(q);

    public static string LockReason(QuestDef? q)
    {
        if (q is null) return "";
        if (QelTitleQuestLine.Is(q)) return QelTitleQuestLine.LockReason(q);
        if (!TribeOk(q)) return $"FOR {q.tribe.ToUpperInvariant()}";
        if (Unlocked(q)) return LevelOk(q) ? "" : $"FROM {QelLevel.Text(OpensAt(q), upper: true)}";
        return q.after is [var first, ..] && Get(first) is { } earlier ? $"AFTER  {earlier.title.ToUpperInvariant()}" : "NOT YET";
    }

    public static bool CanAccept(QuestDef? q, out string why)
    {
        why = QelTitleQuestLine.Is(q) ? QelTitleQuestLine.LockReason(q) : StateOf(q) switch
        {
            State.Locked => LockReason(q),
            State.Available => ActiveCount < ActiveCap ? "" : $"YOUR JOURNAL IS FULL  ({ActiveCap})",
            State.Done => "ALREADY DONE",
            _ => "ALREADY TAKEN",
        };
        return q is not null && why.Length == 0;
    }

    /// <summary>Where a line stands: at the quest in hand, else at one that is open, else at the player's next that is not done.</summary>
    public static QuestDef? Current(string? lineId)
    {
        var line = Line(lineId).Where(static q => !QelTitleQuestLine.IsUnheard(q)).ToList();
        return line.FirstOrDefault(IsInHand)
            ?? line.FirstOrDefault(static q => StateOf(q) == State.Available)
            ?? line.FirstOrDefault(static q => StateOf(q) != State.Done && TribeOk(q));
    }

    /// <summary>Accepts a quest, which is followed at once if there is room.</summary>
    public static bool Accept(QuestDef q)
    {
        if (!CanAccept(q, out _)) return false;
        Journal.active.Add(q.id);
        FollowIfRoom(q);
        return true;
    }

    public static void FollowIfRoom(QuestDef? q)
    {
        if (q is not null && !IsTracked(q.id) && Tracked.Count < TrackCap) Journal.tracked.Add(q.id);
        Commit();
    }

    public static void Abandon(QuestDef? q)
    {
        if (q is null || QelTitleQuestLine.Is(q) || !IsActive(q.id)) return;
        LetGo(q);
        Commit();
    }

    /// <param name="done">Called once it is over: at once, or when the server has taken a quest that runs there.</param>
    /// <returns>False when nothing came of it.</returns>
    public static bool HandIn(QuestDef q, Action? done = null)
    {
        if (StateOf(q) != State.Ready) return false;
        if (QelTitleQuestLine.Is(q)) return handedIn.Begin((q, done)) && (QelTitleQuestLine.HandIn(q) || !handedIn.Land());
        if (!ConsumeItems(q)) return false;
        Journal.doneSet.Add(q.id);
        LetGo(q);
        Commit();
        done?.Invoke();
        return true;
    }

    /// <summary>Takes in the server's log. Only its history ends a title quest: it may have refused the reward to full bags.</summary>
    public static void ServerLogChanged()
    {
        foreach (var q in Tracked.Select(Get).Where(static q => QelTitleQuestLine.Is(q) && StateOf(q) == State.Done).ToArray()) SetTracked(q, on: false);
        Changed?.Invoke();
        if (handedIn.About is var (asked, done) && StateOf(asked) == State.Done && handedIn.Land()) done?.Invoke();
    }

    /// <summary>A refusal does not say of what: the next try may begin, and what the server takes after all is celebrated.</summary>
    public static void DoubtHandIn() => handedIn.Doubt();

    /// <summary>Accepts the next step of the main story after one that was handed in, if it is open.</summary>
    public static QuestDef? AcceptNext(QuestDef? handedIn) =>
        handedIn is { IsMain: true } && Current(handedIn.line) is { } next && next != handedIn && Accept(next) ? next : null;

    /// <summary>Following one too many drops the oldest.</summary>
    public static void SetTracked(QuestDef? q, bool on)
    {
        if (q is null || IsTracked(q.id) == on) return;
        var tracked = Journal.tracked;
        if (on && tracked.Count >= TrackCap) tracked.RemoveAt(0);
        if (on) tracked.Add(q.id);
        else tracked.Remove(q.id);
        Commit();
    }

    static void LetGo(QuestDef q)
    {
        var journal = Journal;
        journal.active.Remove(q.id);
        journal.tracked.Remove(q.id);
        for (var objective = 0; objective < q.objectives.Count; objective++) journal.killCount.Remove(KillKey(q.id, objective));
    }

    static void Commit()
    {
        Persist(now: true);
        Changed?.Invoke();
    }
}
