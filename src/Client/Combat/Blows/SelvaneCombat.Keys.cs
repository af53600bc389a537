using Qel;

namespace Selvane;

// The keys that dodge, and the one that is held to attack other players.
public sealed partial class SelvaneCombat
{
    /// <summary>The "pvpMode" in which players are attacked only while a key is held.</summary>
    const int PvpByKey = 2;

    /// <summary>When each direction was tapped, unless that tap completed a pair.</summary>
    readonly Dictionary<Vector3, double> firstTaps = [];

    static SelvaneInputSystemManager Controls => SelvaneInputSystemManager.Instance;

    static Vector3? TappedDirection =>
        Controls.ForwardWasPressed ? Vector3.Forward
        : Controls.BackwardWasPressed ? -Vector3.Forward
        : Controls.LeftWasPressed || Controls.StrafeLeftWasPressed ? -Vector3.Right
        : Controls.RightWasPressed || Controls.StrafeRightWasPressed ? Vector3.Right
        : null;

    /// <summary>Unlike a slot, it minds the global cooldown only if its definition says so.</summary>
    static bool DodgeCoolsDown =>
        Abilities.Instance is { dodgeAbility: > 0 } abilities && abilities.GetDefinition(abilities.dodgeAbility) is { } dodge
        && abilities.GetCooldown(dodge.cooldownType, dodge.globalcd)?.expiration > Clock.Time;

    /// <summary>Asks for a step to the player's left.</summary>
    public void Dodge()
    {
        if (QelSafeClient.Player?.SceneObject is not { } body) return;
        var way = body.Rotation * -Vector3.Right;
        NetworkAPI.SendRequest("sv.DODGE_REQ", new() { ["x"] = way.X, ["y"] = way.Y, ["z"] = way.Z });
    }

    protected override void OnFrame()
    {
        if (QelSafeClient.Player is not { SceneObject: { } body } player || SelvaneSettings.Instance is not { } chosen) return;
        var isTyping = QelSafeClient.UIHasFocus();
        if (QelSafeClient.Stat(player, "pvpMode") == PvpByKey) ReadPvpKey(isTyping);
        if (isTyping) return;
        if (!chosen.GetKeySettings().dodgeDoubleTap)
        {
            if (Controls.DodgeWasPressed && MayDodge()) NetworkAPI.SendRequest("combat.DODGE");
        }
        else if (TappedDirection is { } direction && MayDodge() && CompletesPair(direction, chosen.maxTimeBetweenDoubleTap))
        {
            (player.MobController as MobController3D)?.dodgeOrientation = Quaternion.Look(body.Forward.Flat) * direction;
            NetworkAPI.SendRequest("combat.DODGE");
        }
    }

    /// <summary>A release always counts, or the attack would go on.</summary>
    static void ReadPvpKey(bool isTyping)
    {
        if (Controls.PvpAttackWasPressed && !isTyping) NetworkAPI.SendRequest("combat.pvpAttack", new() { ["state"] = 1 });
        if (Controls.PvpAttackWasReleased) NetworkAPI.SendRequest("combat.pvpAttack", new() { ["state"] = 0 });
    }

    static bool MayDodge()
    {
        if (!DodgeCoolsDown) return true;
        SelvaneLogger.LogDebugMessage("Dodge Cooldown not expired");
        return false;
    }

    bool CompletesPair(Vector3 direction, double within)
    {
        if (firstTaps.Remove(direction, out var first) && Clock.Time - first <= within) return true;
        firstTaps[direction] = Clock.Time;
        return false;
    }
}
