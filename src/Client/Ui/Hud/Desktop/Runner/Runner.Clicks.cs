using Selvane;

namespace Qel;

public static partial class QelDesktopMode
{
    // A click into the world, and the walk to the ground that it falls on.
    public sealed partial class Runner
    {
        /// <summary>A mouse that has moved by more pixels was dragged.</summary>
        const float ClickSlop = 16;
        // In metres.
        const float ClickReach = 400, ObstacleReach = 25, NeverBlocked = 1.5f, ChestHeight = 1.2f, KneeHeight = 0.6f;
        /// <summary>Ground faces upwards by at least this much; what is steeper is a wall.</summary>
        const float Walkable = 0.6f;
        const float ClickVolume = 0.9f;

        readonly ClickPoint marker = new();
        Vector2 downAt;
        bool downValid, downOverUi;
        long lastTarget, targetAtPress;
        SoundClip? clickClip;

        void TrackTarget() => lastTarget = QelSafeClient.HasPlayer ? ClientAPI.GetTargetOid() : 0;

        void ClickToMove()
        {
            marker.Expire(Me);
            if (Input.WasPressed(Key.Mouse0))
            {
                downAt = Input.Pointer;
                targetAtPress = lastTarget;
                // A press that places an area skill, and one that a tool waits for, lead nowhere either.
                downOverUi = SelvaneCursor.PointsAtUI || Abilities.Instance is { isAbilityAoe: true } || WorldClicks.AreTaken;
                // A drop hears the press itself, and may be in the bags before the release, which would then meet what lay behind it.
                downValid = !GroundItemDisplay.TookThisPress && (Camera.Main is not { } view || !PointsAtDrop(view.ScreenRay(downAt)));
            }
            if (!downValid || !Input.WasReleased(Key.Mouse0)) return;
            downValid = false;
            if (downOverUi || !Input.HasFocus || Vector2.Distance(downAt, Input.Pointer) > ClickSlop) return;
            if (Me is not { } me || Camera.Main is not { } camera) return;

            var ray = camera.ScreenRay(Input.Pointer);
            if (PointsAtDrop(ray)) return;
            if (PickNode(ray) is { } node) ClickNode(node);
            else ClickScenery(me, ray);
        }

        void ClickScenery(SceneObject me, Ray ray)
        {
            var metWall = false;
            foreach (var hit in Along(ray, ClickReach, triggers: false))
            {
                if (IsMine(hit.Object) || marker.Holds(hit.Object)) continue;
                if (NodeOf(hit.Object) is { } node)
                {
                    ClickNode(node);
                    return;
                }
                if (hit.Object.GetInParents<GroundItemDisplay>() is not null
                    || hit.Object.GetInParents<ClaimObject>()?.InteractiveCheck() is true) return;
                if (hit.Normal.Y >= Walkable)
                {
                    ClickGround(hit.Point, routed: metWall || Blocked(me, hit.Point));
                    return;
                }
                metWall = true;
            }
            if (metWall) StopChase("wall click");
        }

        void ClickGround(Vector3 point, bool routed)
        {
            if (ClientAPI.GetTargetOid() > 0) ClientAPI.ClearTarget();
            StopChase("ground click");
            WalkTo(point, routed);
            marker.ShowMarker(point);
            ClickSound();
        }

        /// <summary>Whether something steep stands between the player and a point. Hills and creatures do not count.</summary>
        static bool Blocked(SceneObject me, Vector3 point)
        {
            var from = me.Position + Vector3.Up * ChestHeight;
            var way = point + Vector3.Up * KneeHeight - from;
            if (way.Length < NeverBlocked) return false;
            return Physics.RayAll(from, way.Normalised, MathF.Min(way.Length, ObstacleReach), triggers: false).Any(hit =>
                hit.Normal.Y < Walkable && hit.Collider is not GroundCollider
                && !IsMine(hit.Object) && NodeOf(hit.Object) is null);
        }

        void ClickSound()
        {
            clickClip ??= Resources.Load<SoundClip>("UI/Desktop/qel_click_pickTerrain");
            Object.GetOrAdd<SoundSource>().PlayOnce(clickClip, ClickVolume);
        }

        /// <summary>All that a ray meets, the nearest first.</summary>
        static IEnumerable<Hit> Along(Ray ray, float length, int layers = Layers.All, bool triggers = true) =>
            Physics.RayAll(ray.Origin, ray.Direction, length, layers, triggers).OrderBy(hit => hit.Distance);

        /// <summary>The player's body, or what that rides.</summary>
        static bool IsMine(SceneObject thing) =>
            QelSafeClient.Player is { } player
            && (player.SceneObject?.Holds(thing) is true || player.GetControllingTransform()?.Holds(thing) is true);
    }
}
