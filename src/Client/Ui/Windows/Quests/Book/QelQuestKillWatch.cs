/*
 * Combat events mark each target the player strikes with its name and the time of the blow, and
 * the frame tick looks at the marked objects again until one is dead, gone or too long unstruck. A
 * death is reported to the quest book by name and handed on to the prana trail. Marks and counted
 * corpses are kept per character. The same Runner passes bag, error and quest log events to the
 * book, and flushes it on pause and quit.
 */
using Selvane;

namespace Qel;

/// <summary>Counts kills for the quest book: whatever the player has struck and then sees dead, whoever dealt the last blow.</summary>
public static class QelQuestKillWatch
{
    /// <summary>In seconds: how long something is watched after the player's last blow, and the time between two looks.</summary>
    public const float Expire = 90, TickEvery = 0.25f;

    readonly record struct Mark(string name, double at);

    sealed class Watched
    {
        public readonly Dictionary<long, Mark> marks = [];
        /// <summary>Corpses that have been counted, for as long as they lie there.</summary>
        public readonly HashSet<long> credited = [];
    }

    static readonly PerCharacter<Watched> watched = new();
    static double nextTick;

    public sealed class Runner : ListeningComponent
    {
        protected override void Listen(Wiring wiring)
        {
            wiring.Event(EVENTS.COMBAT_EVENT, OnCombat);
            wiring.Event(EVENTS.INVENTORY_UPDATE, QelQuestBook.BagsChanged);
            wiring.Event(EVENTS.ERROR_MESSAGE, QelQuestBook.DoubtHandIn);
            wiring.Events([EVENTS.QUEST_LOG_UPDATE, "QUEST_HISTORY_LOG_UPDATE"], QelQuestBook.ServerLogChanged);
        }

        protected override void OnFrame() => Tick();
        protected override void OnQuit() => QelQuestBook.Flush();

        protected override void OnPause(bool paused)
        {
            if (paused) QelQuestBook.Flush();
        }
    }

    [StandsIn(Setups.Game)]
    static void Boot(SceneObject owner) => owner.Add<Runner>();

    static void OnCombat(SelvaneEventData combat)
    {
        if (new CombatWords(combat.eventArgs) is not { IsByPlayer: true, IsOnPlayer: false, TargetOid: not 0 and var target }) return;
        var mine = watched.Value;
        // Blows on a counted corpse must not mark it again, or the next look would count it twice.
        if (mine.credited.Contains(target)) return;
        // Later blows keep the first name and only renew the time.
        var name = mine.marks.TryGetValue(target, out var mark) ? mark.name : NameOf(ClientAPI.GetObjectNode(target));
        if (!string.IsNullOrEmpty(name)) mine.marks[target] = new(name, Clock.UnscaledTime);
    }

    static void Tick()
    {
        var now = Clock.UnscaledTime;
        var mine = watched.Value;
        // With nothing to watch, nextTick stays behind, so a first mark is looked at in the next
        // frame.
        if (now < nextTick || mine.marks.Count + mine.credited.Count == 0) return;
        nextTick = now + TickEvery;
        // An id whose object is gone or alive again can count anew.
        mine.credited.RemoveWhere(static oid => !IsDead(ClientAPI.GetObjectNode(oid)));
        foreach (var (oid, mark) in mine.marks)
        {
            var node = ClientAPI.GetObjectNode(oid);
            // Removing during the loop is allowed for a Dictionary; adding would break it. A mark
            // that has just expired still counts below if its creature is dead.
            if (node is null || IsDead(node) || now - mark.at > Expire) mine.marks.Remove(oid);
            if (!IsDead(node)) continue;
            mine.credited.Add(oid);
            QelQuestBook.ReportKillByName(mark.name);
            QelPranaTrail.FromCorpse(oid);
        }
    }

    static string? NameOf(SelvaneObjectNode? node) =>
        node is not null && node.Properties.GetValueOrDefault("displayName").Is(out string? shown) && shown is { Length: > 0 } ? shown : node?.Name;

    static bool IsDead(SelvaneObjectNode? node) => node is not null && node.Properties.GetValueOrDefault("deadstate").Is(out bool dead) && dead;

    [OnLoad(StartStep.GameParts)]
    static void Reset() => nextTick = 0;
}
