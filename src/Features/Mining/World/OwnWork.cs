using Selvane;
using static Qel.QelMineNet;

namespace Qel;

/// <summary>The player's own work on a node: how it begins, how it is broken off, and the words on its end.</summary>
sealed class OwnWork(Action<string> tell)
{
    const float MoveCancel = 1.2f;
    /// <summary>The seconds for which a start waits for its answer.</summary>
    const float StartPatience = 3;

    Vector3 mineStartPos;
    Session? lastSession;

    /// <summary>The player has left the work, by foot or by dying.</summary>
    public event Action? WalkedOff, Died;

    public static bool Mounted(SelvanePlayer player) => player.Properties.GetValueOrDefault("mount").Is(out string? mount) && mount.Length > 0;
    static bool Dead(SelvanePlayer player) => player.Properties.GetValueOrDefault("deadstate").ToBool();
    public static string DismountTo(int node) => $"Dismount to {Verb(Nodes.GetValueOrDefault(node)).ToLowerInvariant()}.";

    public void Listen(Wiring wiring)
    {
        Began += OnBegan;
        Finished += OnFinished;
        Stopped += OnStopped;
        Refused += OnRefused;
        wiring.Event("COMBAT_EVENT", OnCombat);
        wiring.AtEnd(() =>
        {
            Began -= OnBegan;
            Finished -= OnFinished;
            Stopped -= OnStopped;
            Refused -= OnRefused;
        });
    }

    /// <summary>Starts work on a node, or gives up the work that runs.</summary>
    /// <param name="nearest">0 for none in reach.</param>
    public void PressMine(int nearest)
    {
        if (Current is not null) Cancel();
        else if (nearest == 0 || QelSafeClient.Player is not { } player) return;
        else if (Mounted(player)) tell(DismountTo(nearest));
        else
        {
            BeginLocal(player, nearest, auto: false);
            HandWork.Begin(static () => Current is not null || PendingStartNode != 0);
        }
    }

    public void BeginLocal(SelvanePlayer player, int node, bool auto)
    {
        if (Nodes.TryGetValue(node, out var known) && (known.pos - player.Position).Flat is { SquaredLength: > 0.01f } way)
        {
            // Who was set down by the server a moment ago is still being turned its way.
            player.StopTurning();
            player.Orientation = Quaternion.Look(way.Normalised, Vector3.Up);
        }
        mineStartPos = player.Position;
        Start(node, auto);
    }

    public void TickSession(SelvanePlayer player, Vector3 pos)
    {
        if (Current is null)
        {
            if (PendingStartNode != 0 && Clock.UnscaledTime - PendingStartAt > StartPatience) Cancel();
        }
        else if ((pos - mineStartPos).Flat.Length > MoveCancel)
        {
            Cancel();
            WalkedOff?.Invoke();
        }
        else if (Dead(player))
        {
            Cancel();
            Died?.Invoke();
        }
    }

    void OnBegan(Session session)
    {
        if (session != lastSession) (lastSession, mineStartPos) = (session, QelSafeClient.Player?.Position ?? mineStartPos);
    }

    void OnFinished(Result result)
    {
        lastSession = null;
        if (result.items.Count > 0) tell(string.Join("   ", result.items.Select(ItemNames.Gained)));
        if (result.rare > 0) tell($"RARE FIND! {ItemNames.OrNumber(result.rare)}");
        if (result.unknown) tell("The veins answered slowly. If a crystal is missing from your bag, a Game Master can restore it.");
        if (result.mailed) tell("Your bags are full - this vein's yield was sent to your mail.");
        if (result.broke) tell("Your pickaxe broke. Mend it in RESOURCES.");
    }

    void OnStopped(int node, string why) => lastSession = null;

    void OnRefused(string code, string text)
    {
        if (text.Length > 0) tell(text);
    }

    void OnCombat(SelvaneEventData news)
    {
        if (new CombatWords(news.eventArgs) is not { IsDamage: true, IsOnPlayer: true }) return;
        Cancel();
        if (Travelling)
        {
            TravelCancel();
            tell("The blow broke your attunement.");
        }
    }
}
