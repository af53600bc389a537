using Selvane;

namespace Qel;

// The player's work at a door: it takes its time, and a step, a blow or another door breaks it off.
public sealed partial class QelDoor
{
    /// <summary>In metres.</summary>
    public float moveTolerance = 0.3f;
    /// <summary>How long the server is given to begin the opening.</summary>
    public float responseGraceSeconds = 3;

    double castPressedAt;
    Vector3 castPressPos;
    bool castSawOpening;

    /// <summary>The one door that the player is opening.</summary>
    public static QelDoor? Casting { get => field.Live(); private set; }

    public bool IsLocalCast => Casting == this;
    public bool ShowsCastBar => IsLocalCast || IsOpening;

    public float OpeningProgress => !ShowsCastBar ? 0
        : Maths.Clamp01((float)(Clock.UnscaledTime - (IsLocalCast ? castPressedAt : StateObservedAt)) / MathF.Max(CastSeconds, 0.01f));

    public void Press()
    {
        if (ShowsCastBar) Cancel("pressed");
        else RequestOpen();
    }

    /// <summary>False when nothing was sent.</summary>
    public bool RequestOpen()
    {
        if (Oid == 0 || !IsClosed || QelSafeClient.Player is not { } player) return false;
        if (!IsLocalCast)
        {
            Casting?.Cancel("another door");
            SelvaneEventSystem.RegisterEvent(EVENTS.COMBAT_EVENT, OnCombat);
        }
        Send(ExtDoorOpen);
        Casting = this;
        HandWork.Begin(() => IsLocalCast);
        castPressedAt = Clock.UnscaledTime;
        castPressPos = player.Position;
        castSawOpening = false;
        return true;
    }

    /// <param name="reason">Neither sent nor shown.</param>
    public bool Cancel(string reason)
    {
        var canTell = Oid != 0 && QelSafeClient.HasPlayer;
        if (canTell) Send(ExtDoorCancel);
        EndCast();
        return canTell;
    }

    void CheckCast()
    {
        castSawOpening |= IsOpening;
        var wasRefused = IsClosed && (castSawOpening || Clock.UnscaledTime - castPressedAt > responseGraceSeconds);
        if (QelSafeClient.Player is not { } player || IsOpen || wasRefused) EndCast();
        else if (player.CheckBooleanProperty("deadstate")) Cancel("dead");
        else if (Vector3.Distance(player.Position, castPressPos) > moveTolerance) Cancel("moved");
    }

    void OnCombat(SelvaneEventData combat)
    {
        if (new CombatWords(combat.eventArgs) is { IsDamage: true, IsOnPlayer: true }) Cancel("hit");
    }

    void EndCast()
    {
        if (!IsLocalCast) return;
        Casting = null;
        SelvaneEventSystem.UnregisterEvent(EVENTS.COMBAT_EVENT, OnCombat);
    }

    void Send(string request) => NetworkAPI.SendRequest(request, new() { ["doorOid"] = Oid });
}
