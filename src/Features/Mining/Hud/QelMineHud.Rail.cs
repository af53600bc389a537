/*
 * Mirrors the running work or the attuning onto the cast rail. PaintRail compares the present
 * state with what was last handed over and starts a new cast when it differs or when an event has
 * set railDirty; the other events end the cast. MineCast and AttuneCast describe a cast, partly
 * through callbacks that give progress and time left while it runs. ListenForCasts hooks up the
 * events and, at the end, unhooks them and ends the cast.
 */
using static Qel.QelMineNet;

namespace Qel;

// Hands the work and the attuning to the cast rail.
public sealed partial class QelMineHud
{
    enum RailKind { None, Mining, Attuning }

    RailKind railKind;
    /// <summary>
    /// 0 while no cast is held, which is also what StartCast gives when it starts none.
    /// </summary>
    int railToken;
    /// <summary>The node or chamber of the cast, and whether it is shown as auto-mining.</summary>
    (int Subject, bool IsAuto) railShows;
    /// <summary>The server has named new times.</summary>
    bool railDirty;
    /// <summary>
    /// PaintRail does nothing before this time, so a rail that gave no token is asked once a second
    /// and not in every frame.
    /// </summary>
    double railRetryAt;

    void ListenForCasts(Wiring wiring)
    {
        Began += OnBegan;
        Finished += OnFinished;
        Stopped += OnStopped;
        TravelStage += OnTravelStage;
        wiring.AtEnd(() =>
        {
            Began -= OnBegan;
            Finished -= OnFinished;
            Stopped -= OnStopped;
            TravelStage -= OnTravelStage;
            EndRail(completed: false);
        });
    }

    void OnBegan(Session session) => railDirty = true;

    void OnFinished(Result result)
    {
        // The kind is checked so that word of mining does not end an attuning.
        if (railKind == RailKind.Mining) EndRail(completed: true);
    }

    void OnStopped(int node, string why)
    {
        if (railKind == RailKind.Mining) EndRail(completed: false);
    }

    void OnTravelStage(string stage, int room)
    {
        // A new cast stage restarts the cast with fresh times. Any other stage ends it, and only
        // "done" counts as completed.
        if (stage == "cast") railDirty = true;
        else if (railKind == RailKind.Attuning) EndRail(completed: stage == "done");
    }

    /// <summary>
    /// May be called with no cast held, as OnFrame does in every frame outside the mining map.
    /// railShows keeps its old value, but with the kind at None the next work still differs and
    /// gets a cast.
    /// </summary>
    void EndRail(bool completed)
    {
        QelCastRail.EndCast(railToken, completed);
        railToken = 0;
        railKind = RailKind.None;
        railDirty = false;
    }

    void PaintRail()
    {
        if (Clock.UnscaledTime < railRetryAt) return;
        // Work goes before travel; with neither, the kind is None and the cast is ended.
        var (kind, shows) = Current is { } work ? (RailKind.Mining, (work.node, Auto(work)))
            : Travelling ? (RailKind.Attuning, (TravelRoom, false))
            : default;
        if (kind == RailKind.None) EndRail(completed: false);
        else if (railDirty || (kind, shows) != (railKind, railShows))
        {
            // Without a token the kind stays None, so the comparison above differs again and the
            // start is repeated after the wait.
            railToken = QelCastRail.StartCast(Current is { } session ? MineCast(session) : AttuneCast());
            railKind = railToken == 0 ? RailKind.None : kind;
            railShows = shows;
            railDirty = false;
            if (railToken == 0) railRetryAt = Clock.UnscaledTime + 1;
        }
    }

    QelCastRail.CastSpec MineCast(Session session)
    {
        var node = Nodes.GetValueOrDefault(session.node);
        var state = StateOf(session.node);
        var isAuto = Auto(session);
        var rarity = state?.var switch { VarRich => "RICH", VarSacred when node is { IsHerb: true } => "SACRED", _ => null };
        // The rail counts only the glints that are still to come.
        List<int> glints =
            isAuto || session.durS <= 0 ? [] : [.. Enumerable.Range(0, session.glintAt.Length).Where(i => session.glintAt[i] >= 0)];
        // The rail numbers its marks from 0 over the listed glints, so indices are translated both
        // ways. With glintAt of -1, 12, 15 the list is 1, 2: striking mark 0 strikes glint 1, and
        // live glint 2 is mark 1. No live glint is -1 on both sides.
        return new()
        {
            verb = (isAuto ? "AUTO-" : "") + Acting(node), target = NodeName(node, state).Replace(" - ", " · "),
            sprite = IconSprite(NodeIcon(node, state)), chip = isAuto ? "AUTO" : rarity, chipRich = !isAuto && rarity is not null,
            seconds = MathF.Max(session.durS, 0.1f), progress = () => session.Progress, secondsLeft = () => session.Left, cancel = GiveUp,
            glints = glints.Count == 0 ? null : glints.ConvertAll(MarkOf),
            liveGlint = () => glints.IndexOf(LiveGlint()),
            strike = mark => Strike(mark >= 0 && mark < glints.Count ? glints[mark] : -1),
        };

        // X is where the glint opens as a share of the work, Y the width of its window in the same
        // measure. A start at 100, a duration of 10 and a glint at 104 give X = 0.4. The duration
        // is above 0 here, since otherwise the list is empty.
        Vector2 MarkOf(int glint) =>
            new(Maths.Clamp01((float)(session.glintAt[glint] - session.StartAt) / session.durS), StrikeWindowMs / 1000f / session.durS);
    }

    /// <summary>
    /// Auto goes off before the work is cancelled, so giving up ends both. The toggle is called
    /// only while auto is on, as it would otherwise switch it on.
    /// </summary>
    void GiveUp()
    {
        if (QelMineWorld.AutoOn) QelMineWorld.ToggleAuto();
        Cancel();
        EndRail(completed: false);
    }

    static QelCastRail.CastSpec AttuneCast()
    {
        // The times are copied when the cast starts, so a running cast does not follow later
        // changes; a new one has to be started for them. Of 10 seconds with 4 left, progress is
        // 0.6.
        var seconds = TravelDur;
        var endAt = TravelEndAt;
        var chamber = Chambers.GetValueOrDefault(TravelRoom);
        return new()
        {
            verb = "ATTUNING", target = chamber?.name ?? "The Veins", sprite = chamber is null ? null : IconSprite(IconOf(chamber.id)),
            seconds = seconds, progress = () => 1 - Left() / seconds, secondsLeft = Left, cancel = TravelCancel,
        };

        float Left() => (float)Math.Max(endAt - Clock.UnscaledTime, 0);
    }
}
