using Qel;

namespace Selvane;

/// <summary>
/// Sits on the camera, and asks the server to start and stop the player's blows; between the two the server swings by itself.
/// -1 stands for no target.
/// </summary>
public sealed partial class AutoAttackController : Component
{
    const string Strike = "strike";
    /// <summary>For so many seconds after an ability nothing walks the player anywhere.</summary>
    const float CastHolds = 1.5f;
    const double RepeatsCountFor = 1;

    long currentTargetOid = -1, lastAttackedOid = -1;
    bool serverStrikeActive;

    string _lastStrikeLine = "";
    double _lastStrikeLineAt = -10;
    int _strikeLineSuppressed;

    public static AutoAttackController? Instance { get; private set; }

    public bool CastHoldsChase =>
        LocalCaster is { IsCasting: true, Phase: not CastPhases.Hit } || Clock.Time - Abilities.PlayerLastAbilityCastTime < CastHolds;

    AutoChaseHandler? Chase => Get<AutoChaseHandler>();

    /// <summary>The foe that a stop names.</summary>
    long LastStruck => currentTargetOid > 0 ? currentTargetOid : lastAttackedOid > 0 ? lastAttackedOid : ClientAPI.GetTargetOid();

    protected override void OnCreated() => Instance = this;

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }

    /// <summary>An input controller has sent the start of an attack itself.</summary>
    public void NotifyAttackStarted(long targetOid)
    {
        if (targetOid < 1) return;
        currentTargetOid = lastAttackedOid = targetOid;
        serverStrikeActive = true;
    }

    /// <summary>The selection is gone: stop striking, and walking up to it.</summary>
    public void NotifyTargetLost()
    {
        Forget();
        Chase?.Abandon("target lost");
    }

    public void SendStrikeForced(bool strike)
    {
        serverStrikeActive = strike;
        var oid = strike ? currentTargetOid : LastStruck;
        if (oid <= 0)
        {
            Log.Info($"[ATK] SendStrikeForced({strike}) skipped — oid<=0.");
            return;
        }
        LogStrike($"[ATK] >>> (forced) SendAttackMessage(oid={oid}, strike={strike})");
        NetworkAPI.SendAttackMessage(oid, Strike, strike);
    }

    void Forget()
    {
        _resumeOid = -1;
        Chase?.DisarmFollow("target lost");
        SendStrikeForced(false);
        engagedTargetOid = currentTargetOid = lastAttackedOid = -1;
    }

    void LogStrike(string line)
    {
        if (line == _lastStrikeLine && Clock.Time - _lastStrikeLineAt < RepeatsCountFor)
        {
            _strikeLineSuppressed++;
            return;
        }
        Log.Info(_strikeLineSuppressed > 0 ? $"{line} [+{_strikeLineSuppressed} same in the last 1 s]" : line);
        _lastStrikeLine = line;
        _lastStrikeLineAt = Clock.Time;
        _strikeLineSuppressed = 0;
    }
}
