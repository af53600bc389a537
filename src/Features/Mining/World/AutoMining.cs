/*
 * Runs auto-mining as a loop that TickAuto drives: without a target it searches, with one it walks
 * there, and on arrival it begins the work through OwnWork. Events then tell how the work went and
 * either send it searching again or switch it off. Between ticks the loop rests on autoTarget, 0
 * for none, and nextAuto, the earliest time for the next step. AutoOn changes only in SetAuto,
 * which also takes or leaves the lead over the feet. Listen has to be called for the events to
 * arrive.
 */
using Selvane;
using static Qel.QelMineNet;
using static Qel.QelMineWorld;

namespace Qel;

/// <summary>Finds the nearest vein, walks beside it, mines it, and again; until the player takes over or something is in the way.</summary>
sealed class AutoMining
{
    const float AutoPause = 0.7f, AutoSkipSeconds = 60;
    /// <summary>
    /// The number of veins given up in a row, without arriving at one, after which auto-mining
    /// ends.
    /// </summary>
    const int AutoGiveUp = 4;

    readonly OwnWork work;
    readonly Action<string> tell;
    readonly VeinSearch search = new();
    readonly VeinWalk walk = new();
    /// <summary>
    /// Negative infinity makes IsCarried false until the first travel is done.
    /// </summary>
    double nextAuto, carriedAt = double.NegativeInfinity;
    int autoTarget, autoFails;
    Leadership? lead;

    public AutoMining(OwnWork work, Action<string> tell)
    {
        this.work = work;
        this.tell = tell;
        // Walking that auto-mining does itself also leaves the work behind, so only other movement
        // switches it off.
        work.WalkedOff += () =>
        {
            if (AutoOn && !walk.AutoWalking) SetAuto(false, $"You moved - {AutoWord} paused.");
        };
        work.Died += () => SetAuto(false, null);
    }

    public bool AutoOn { get; private set; }
    public string AutoState { get; private set; } = "";

    static double Now => Clock.UnscaledTime;

    /// <summary>The veins take the player to another chamber. The word of it may come before the body or after it.</summary>
    bool IsCarried => Travelling || Now - carriedAt < 1;

    public void Listen(Wiring wiring)
    {
        Began += OnBegan;
        Finished += OnFinished;
        Stopped += OnStopped;
        Refused += OnRefused;
        TravelStage += OnTravel;
        OndaraPathFollower.NoRoute += OnNoRoute;
        wiring.AtEnd(() =>
        {
            Began -= OnBegan;
            Finished -= OnFinished;
            Stopped -= OnStopped;
            Refused -= OnRefused;
            TravelStage -= OnTravel;
            OndaraPathFollower.NoRoute -= OnNoRoute;
        });
    }

    public void ToggleAuto()
    {
        if (AutoOn) SetAuto(false, $"{AutoName} off.");
        else if (WhyNotAuto() is { } why) tell(why);
        else SetAuto(true, $"{AutoName} on. Move to take control.");
    }

    /// <summary>
    /// Null means that auto-mining may start. The checks go from the place to the pickaxe: a usable
    /// one leaves only AUTO battle in the way, and without one the answer depends on whether the
    /// player owns any at all.
    /// </summary>
    static string? WhyNotAuto() =>
        !CanAuto ? "There are no veins here. Herbs and fruit are gathered by hand."
        : ActivePick() is not null ? AutoPlayHandler.AnyActive ? "Stop AUTO battle first." : null
        : OwnsAnyPick() ? "Your pickaxe is broken. Mend it in RESOURCES."
        : "You need a pickaxe first. The Trial in RESOURCES gives one.";

    /// <summary>
    /// Calling it with the present state changes nothing but still tells the reason; a null reason
    /// is silent. Target, failures and search are reset both on start and on stop.
    /// </summary>
    public void SetAuto(bool on, string? why)
    {
        if (on != AutoOn)
        {
            AutoOn = on;
            AutoState = on ? "searching" : "";
            StartAfresh(0.2f);
            if (on) lead = Feet.Take(Leader.AutoMining, OnLeadLost);
            else
            {
                Feet.Leave(lead);
                walk.StopWalk();
            }
        }
        if (why is not null) tell(why);
    }

    void OnLeadLost(LeadLoss ending)
    {
        // It was auto-mining itself that the veins carried to another chamber.
        if (ending.What == Happening.IsSetDown && IsCarried) lead = Feet.Take(Leader.AutoMining, OnLeadLost);
        else SetAuto(false, ending switch
        {
            { What: Happening.Dies } => null,
            { What: Happening.IsStruck } => $"You were struck - {AutoWord} stopped.",
            { What: Happening.IsSetDown } => $"{AutoName} ended.",
            { Next: Leader.AutoBattle } => $"AUTO battle took over - {AutoWord} off.",
            _ => $"You took control - {AutoWord} off.",
        });
    }

    void StartAfresh(float delay)
    {
        // Forgets everything, the count of failures and the state of the search included.
        // SearchAgain drops only the target, so veins that are being skipped stay skipped after
        // one is finished.
        autoTarget = 0;
        autoFails = 0;
        nextAuto = Now + delay;
        search.StartAfresh();
    }

    void SearchAgain(float delay)
    {
        autoTarget = 0;
        nextAuto = Now + delay;
        AutoState = "searching";
    }

    public void TickAuto(SelvanePlayer player, Vector3 pos)
    {
        // The walk is told the position even while auto-mining is off, so this comes before the
        // return.
        walk.Watch(pos);
        if (!AutoOn) return;
        if (HandWork.IsUnderWay) walk.Pause();
        // Nothing is decided while work runs, a start is pending, the player travels or works by
        // hand, or the pause lasts. Leaving the area where auto is possible ends it regardless of
        // these.
        if (!CanAuto) SetAuto(false, $"{AutoName} ended.");
        else if (Current is not null || PendingStartNode != 0 || Travelling || Now < nextAuto || HandWork.IsUnderWay) return;
        else if (autoTarget == 0) Search(pos);
        else if (IsLive(autoTarget) && Nodes.TryGetValue(autoTarget, out var vein)) Approach(player, pos, vein);
        else
        {
            // The vein is no longer live or known; the next tick finds no target and searches.
            autoTarget = 0;
            walk.StopWalk();
        }
    }

    void Search(Vector3 pos)
    {
        // Checked at each search, since the pickaxe may have changed since auto-mining was
        // switched on.
        if (ActivePick() is null)
        {
            SetAuto(false, OwnsAnyPick() ? $"Your pickaxe broke - {AutoWord} off. Mend it in RESOURCES." : $"{AutoName} ended.");
        }
        else if (search.NearestVein(pos) is { } vein)
        {
            autoTarget = vein.id;
            // When the player already stands beside the vein no walk is begun, and Approach
            // arrives on the next tick.
            if (!VeinWalk.IsBeside(vein, pos)) WalkBeside(vein, pos);
        }
        else
        {
            AutoState = "waiting for a vein";
            nextAuto = Now + 2;
        }
    }

    void Approach(SelvanePlayer player, Vector3 pos, NodeDef vein)
    {
        // A walk that is stuck within prompt reach counts as an arrival. Stuck farther off, or
        // walking too long, the vein is given up.
        var isStalled = walk.IsStalled;
        if (VeinWalk.IsBeside(vein, pos) || isStalled && (vein.pos - pos).Flat.Length <= NodesInReach.PromptReach) Arrive(player, vein);
        else if (!walk.AutoWalking) WalkBeside(vein, pos);
        else if (isStalled || walk.IsTooLong) GiveUpOne(AutoSkipSeconds);
    }

    void Arrive(SelvanePlayer player, NodeDef vein)
    {
        walk.StopWalk();
        // Until the body has come to rest each tick returns here; the target is kept, so it
        // arrives again on the next one.
        if (!walk.Settled) return;
        if (OwnWork.Mounted(player))
        {
            SetAuto(false, OwnWork.DismountTo(vein.id));
            return;
        }
        AutoState = "mining";
        autoFails = 0;
        // Keeps the next ticks from beginning the same work again for a second, until Current or
        // PendingStartNode shows it.
        nextAuto = Now + 1;
        work.BeginLocal(player, vein.id, auto: true);
    }

    void WalkBeside(NodeDef vein, Vector3 pos)
    {
        if (VeinWalk.WhyNot() is { } why)
        {
            SetAuto(false, why);
            return;
        }
        AutoState = "walking";
        walk.WalkBeside(vein, pos, lead);
    }

    void GiveUpOne(float skipSeconds)
    {
        // Skip needs the target, so it comes before the target is cleared. The fourth vein given
        // up in a row ends auto-mining.
        search.Skip(autoTarget, skipSeconds);
        walk.StopWalk();
        autoTarget = 0;
        nextAuto = Now + 0.5;
        if (++autoFails >= AutoGiveUp) SetAuto(false, $"{AutoName} cannot reach anything from here. Walk closer and try again.");
    }

    void OnBegan(Session session)
    {
        if (AutoOn) AutoState = "mining";
    }

    void OnFinished(Result result)
    {
        // A broken pickaxe switches auto off first, so the next line then starts no new search.
        if (result.broke) SetAuto(false, null);
        if (AutoOn) SearchAgain(AutoPause);
    }

    void OnStopped(int node, string why)
    {
        // Another one is the player's own work, after which it goes on.
        if (!AutoOn || why == "travel" || node != autoTarget) return;
        // A vein that is gone or taken only costs a short pause; any other ending switches auto
        // off without a word.
        if (why is "gone" or "busy") SearchAgain(0.3f);
        else SetAuto(false, null);
    }

    void OnRefused(string code, string text)
    {
        // A refusal for cooldown leaves the target as it is, so the start is tried again once
        // nextAuto has passed.
        if (!AutoOn || code == "cooldown") return;
        // Without the skip, the search could pick the same vein again at once.
        if (code == "far") search.Skip(autoTarget, seconds: 15);
        if (code is "gone" or "busy" or "far") (autoTarget, nextAuto) = (0, Now + 0.4);
        else SetAuto(false, null);
    }

    void OnTravel(string stage, int room)
    {
        if (stage == "cast") walk.StopWalk();
        if (stage != "done") return;
        // Noted whether auto is on or not. Being set down within the next second then counts as
        // carried, and OnLeadLost takes the lead again instead of ending.
        carriedAt = Now;
        if (AutoOn) StartAfresh(1.2f);
    }

    void OnNoRoute(Vector3 destination, float distance)
    {
        // Only a walk of its own counts here. The vein is skipped for 60 x 1.5 = 90 seconds,
        // longer than one where the walk got stuck.
        if (AutoOn && autoTarget != 0 && walk.AutoWalking) GiveUpOne(AutoSkipSeconds * 1.5f);
    }
}
