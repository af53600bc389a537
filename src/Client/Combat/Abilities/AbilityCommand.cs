using Qel;
using static System.FormattableString;

namespace Selvane;

/// <summary>Asks the server for an ability, with the building that is selected and the point that is aimed at.</summary>
static class AbilityCommand
{
    // In seconds.
    const float Halts = 0.05f, Waits = 0.01f;
    /// <summary>In metres.</summary>
    const float FarthestPointed = 100;
    /// <summary>In metres: who aims at the ground means whoever stands there.</summary>
    const float AboveGround = 0.8f;

    /// <summary>The click walk of a player who aims with the pointer; null for any other.</summary>
    public static PointAndClick? PointerAim =>
        Camera.Main?.Object is { } eye && eye.Get<SelvaneUniversalInput>()?.ControllerSettings is null or { allowClickMovement: true }
            ? eye.Get<ClickToMoveInputController>()?.clicks
            : null;

    /// <param name="whom">Asked when the command goes out.</param>
    public static IEnumerable<Wait?> SendAfterHalt(int id, Func<long> whom)
    {
        QelSafeClient.Player?.SceneObject?.Send("NoMove", Halts);
        yield return Wait.Seconds(Waits);
        SendAimed(id, whom());
    }

    /// <summary>With the point under the crosshair, where there is one.</summary>
    public static void SendAimed(int id, long whom) => Send(id, whom, AimPoint(id));

    /// <summary>At the target, or where the pointer aims, to which the player then turns. False when that is nothing.</summary>
    public static bool SendWithAim(int id)
    {
        if (PointerAim is not { } clicks)
        {
            SendAimed(id, ClientAPI.GetTargetOid());
            return true;
        }
        if (Pointed(ClientAPI.Instance!.playerLayer)?.Point is not { } aim)
        {
            if (Pointed(clicks.layerMask) is not { } ground) return false;
            aim = ground.Point + Vector3.Up * AboveGround;
        }
        if (QelSafeClient.Player?.SceneObject.Live() is { } body && (aim - body.Position).Flat is { SquaredLength: > 0.0001f } way)
            body.Rotation = Quaternion.Look(way);
        Send(id, ClientAPI.GetPlayerOid(), aim);
        return true;
    }

    public static void Send(int id, long whom, Vector3? point = null)
    {
        Abilities.AwaitCast(id);
        var building = WorldBuilder.Instance?.SelectedClaimObject;
        var command = Invariant($"/ability {id} {building?.claimID ?? -1} {building?.id ?? -1}");
        NetworkAPI.SendTargetedCommand(whom, point is { } aimed ? $"{command} {Words(aimed)}" : command);
    }

    public static void SendToGround(int id, Vector3 point)
    {
        Abilities.AwaitCast(id);
        QelAoECircle.AimedAt(id, point);
        NetworkAPI.SendTargetedCommand(ClientAPI.GetPlayerOid(), Invariant($"/abilityloc {id} {Words(point)}"));
    }

    /// <summary>The nearest thing under the pointer on these layers.</summary>
    public static Hit? Pointed(int layers) =>
        Camera.Main?.ScreenRay(SelvaneInputSystemManager.Instance.ScreenPoint) is { } ray
        && Physics.Ray(ray, out var hit, FarthestPointed, layers) ? hit : null;

    static string Words(Vector3 point) => Invariant($"{point.X} {point.Y} {point.Z}");

    /// <summary>The point under the crosshair within an ability's reach; null without a crosshair.</summary>
    public static Vector3? AimPoint(int id)
    {
        if (Camera.Main?.Object is not { } eye || !IsAiming(eye) || QelSafeClient.Player is not { } player) return null;
        if (Abilities.Instance?.GetDefinition(id) is not { } ability) return null;
        var reach = ability is { targetType: TargetType.AoE, aoeType: "PlayerRadius" } ? ability.aoeRadius : ability.maxRange;
        var from = eye.Position + eye.Forward * Vector3.Distance(eye.Position, player.Position);
        return Physics.Ray(from, eye.Forward, out var hit, reach, ClientAPI.Instance!.playerLayer) ? hit.Point : from + eye.Forward * reach;
    }

    static bool IsAiming(SceneObject eye) =>
        eye.Get<SelvaneUniversalInput>()?.ControllerSettings is { softTargetMode: true, showCrosshair: true }
        || eye.Get<VySoftTargeting>() is { softTargetMode: true, showCrosshair: true };
}
