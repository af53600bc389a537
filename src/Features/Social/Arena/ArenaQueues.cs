using Selvane;
using static Qel.QelArenaWindow;

namespace Qel;

/// <summary>Joining and leaving the queues of the arenas. The server sends no clock for them, so the client keeps its own.</summary>
sealed class ArenaQueues(SelvaneSource source, Action repaint, Func<float, Action, Routine> after)
{
    const float PendingWindow = 8, RefreshAfter = 1.5f;
    const string Silence = "No answer from the server yet. The list refreshes when it does - try again if it stays silent.";

    /// <summary>A request that waits for the server's answer.</summary>
    public sealed record Pending(int ArenaId, bool IsLeaving);

    /// <param name="IsFromTap">The wait began with a request of this client's.</param>
    sealed record Wait(double Since, bool IsFromTap);

    readonly InFlight<Pending> pending = new(PendingWindow);
    readonly Dictionary<int, Wait> waits = [];
    Routine? refresh;

    /// <summary>Why the last request has come to nothing: the server's refusal, or its silence.</summary>
    public string Trouble { get; private set; } = "";

    public bool IsBusy => pending.IsBusy;

    public Pending? RequestFor(ArenaEntry arena) =>
        pending is { IsBusy: true, About: { } request } && request.ArenaId == arena.ArenaId ? request : null;

    /// <summary>Another arena in whose queue the player is already.</summary>
    public ArenaEntry? QueuedOther(ArenaEntry arena) => source.Arenas.FirstOrDefault(other => other.ArenaId != arena.ArenaId && source.Queued(other));

    public string QueueClock(ArenaEntry arena) => ClockText.Minutes(Clock.UnscaledTime - waits.GetValueOrDefault(arena.ArenaId)?.Since ?? 0);

    public bool IsFromTap(ArenaEntry arena) => waits.GetValueOrDefault(arena.ArenaId) is { IsFromTap: true };

    public void Enqueue(ArenaEntry arena, bool withParty) => Request(arena, withParty ? source.JoinGroup : source.JoinSolo, isLeaving: false);

    public void Leave(ArenaEntry arena) => Request(arena, source.Leave, isLeaving: true);

    void Request(ArenaEntry arena, Action<ArenaEntry> send, bool isLeaving)
    {
        if (!pending.Begin(new(arena.ArenaId, isLeaving), silent: () => Tell(Silence))) return;
        Trouble = "";
        send(arena);
        QelUIAudio.Confirm();
        refresh?.Stop();
        refresh = after(RefreshAfter, source.RequestList);
        repaint();
    }

    public void EndWith(string refusal)
    {
        if (refusal.Length == 0 || !pending.IsBusy) return;
        pending.Land();
        Tell(refusal);
    }

    void Tell(string trouble)
    {
        Trouble = trouble;
        repaint();
    }

    public void ForgetTrouble() => Trouble = "";

    /// <summary>The server has said in which queues the player is.</summary>
    public void SettleQueue()
    {
        var queued = source.QueuedIds;
        foreach (var id in waits.Keys.Except(queued).ToArray()) waits.Remove(id);
        foreach (var id in queued) waits.TryAdd(id, new(Clock.UnscaledTime, IsFromTap: pending.About == new Pending(id, IsLeaving: false)));
        pending.LandIf(request => queued.Contains(request.ArenaId) != request.IsLeaving);
        if (Trouble == Silence) Trouble = "";
    }

    /// <summary>A match is set up, and no queue counts any more.</summary>
    public void LeaveTheQueues()
    {
        waits.Clear();
        pending.Land();
        Trouble = "";
    }
}
