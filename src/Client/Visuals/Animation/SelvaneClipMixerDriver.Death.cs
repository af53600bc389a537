/*
 * Turns a node's dead state into the fall and back into standing. RefreshDead plays the death at
 * once or leaves it with CombatImpactSync, which calls RecheckDeath when the blow has landed or
 * the wait has run out. Meanwhile _deathPending keeps further changes from queueing the death
 * again.
 */
using Selvane;

namespace Qel;

// Falling, but never before the player's blow or shot has arrived.
public sealed partial class SelvaneClipMixerDriver
{
    /// <summary>The longest that a death waits for the player's swing, in seconds.</summary>
    const float WaitsForSwing = 0.5f;

    bool _dead, _deathPending;

    bool IsToldDead => Property("deadstate").ToBool() && Text("state") != "spirit";

    void HandleDeadState(SelvaneObjectNode sender, PropertyChangeEventArgs args) => RefreshDead();

    void RefreshDead()
    {
        var show = IsToldDead;
        if (debugLog)
            Log.Info($"[DEATH-DBG] deadstate={Property("deadstate")}({Property("deadstate").Kind}) state='{Text("state")}' show={show}"
                + $" _dead={_dead} dieMale={dieMale?.Name} dieFemale={dieFemale?.Name} gender={GenderId}");
        if (show == _dead) return;
        if (!show) ClearDeath();
        else if (!_deathPending && !DeferDeath()) PlayDeath();
    }

    bool DeferDeath()
    {
        if (IsLocal || LocalPlayer is null) return false;
        var oid = _node!.Oid;
        var isShotAt = CombatImpactSync.HoldsDeath(oid);
        _deathPending = isShotAt || LocalImpactPending;
        // Target 0 keeps this entry out of HoldsDeath; under oid it would be its own reason to
        // wait, until the deadline.
        if (isShotAt) CombatImpactSync.DeferUntil(RecheckDeath, () => CombatImpactSync.HoldsDeath(oid), CombatImpactSync.ShotMaxWait, 0);
        else if (_deathPending) CombatImpactSync.Defer(RecheckDeath, WaitsForSwing);
        return _deathPending;
    }

    void RecheckDeath()
    {
        _deathPending = false;
        // A revival during the wait leaves RefreshDead nothing to undo, since _dead is still
        // false, so the state is read again here.
        if (!Destroyed && !_dead && IsToldDead) PlayDeath();
    }

    void PlayDeath()
    {
        _dead = true;
        if (_calibratePlayback) return;
        BreakOffSkill();
        ClearPose();
        _inOneShot = false;
        impact = null;
        _faceUntil = 0;
        RestWeapon(false);
        if ((IsFemale ? dieFemale ?? dieMale : dieMale ?? dieFemale) is not { } clip) return;
        if (debugLog) Log.Info($"[DEATH-DBG] PlayDeath clip={clip.Name} len={clip.Length} curves~partial?");
        Play(clip);
    }

    void ClearDeath()
    {
        // Cleared first, because Resume does nothing while this is set.
        _dead = false;
        RestWeapon(_mounted);
        Resume(fade);
    }
}
