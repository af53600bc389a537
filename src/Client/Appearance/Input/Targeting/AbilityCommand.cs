/*
 * Tells the player's object to halt, then a moment later builds the command from what is selected
 * and aimed at by then; AimPoint adds coordinates only while a crosshair is in use.
 */
using Qel;

namespace Selvane;

/// <summary>Asks the server for an ability, with the building that is selected and the point that the crosshair is on.</summary>
static class AbilityCommand
{
    // In seconds.
    const float Halts = 0.05f, Waits = 0.01f;

    /// <param name="whom">Asked when the command goes out.</param>
    public static IEnumerable<Wait?> SendAfterHalt(int id, Func<long> whom)
    {
        QelSafeClient.Player?.SceneObject?.Send("NoMove", Halts);
        yield return Wait.Seconds(Waits);
        var building = WorldBuilder.Instance?.SelectedObject.Live();
        // With no building selected, ability 12 gives "/ability 12 -1 -1"; the invariant format
        // keeps the decimal point in every locale.
        var command = FormattableString.Invariant($"/ability {id} {building?.claimID ?? -1} {building?.id ?? -1}");
        if (AimPoint(id) is { } point) command += FormattableString.Invariant($" {point.X} {point.Y} {point.Z}");
        NetworkAPI.SendTargetedCommand(whom(), command);
    }

    static Vector3? AimPoint(int id)
    {
        if (Camera.Main?.Object is not { } eye || !IsAiming(eye) || QelSafeClient.Player is not { } player) return null;
        if (Abilities.Instance?.GetAbility(id) is not { } ability) return null;
        var reach = ability is { targetType: TargetType.AoE, aoeType: "PlayerRadius" } ? ability.aoeRadius : ability.maxRange;
        // Starting as far ahead as the player is away keeps the ray from hitting what lies before
        // that: at 4 m and a reach of 20, a miss gives the point 24 m from the camera.
        var from = eye.Position + eye.Forward * Vector3.Distance(eye.Position, player.Position);
        return Physics.Ray(from, eye.Forward, out var hit, reach, ClientAPI.Instance!.playerLayer) ? hit.Point : from + eye.Forward * reach;
    }

    static bool IsAiming(SceneObject eye) =>
        eye.Get<SelvaneUniversalInput>()?.ControllerSettings is { softTargetMode: true, showCrosshair: true }
        || eye.Get<VySoftTargeting>() is { softTargetMode: true, showCrosshair: true };
}
