using System.Globalization;
using Qel;

namespace Selvane;

// Choosing the ground on which an ability is to fall.
public sealed partial class Abilities
{
    /// <summary>In metres.</summary>
    const float FarthestGround = 1000;
    /// <summary>Below every window, and before the target is let go.</summary>
    const float EscapeOrder = float.MinValue / 2;

    int aoeRadius = 1, minRadius = 1, maxRadius = 1, aoeMarkerLayerMask;
    /// <summary>The share by which a stat of the player widens the range.</summary>
    float rangeMod;

    /// <summary>The ability whose area the player is placing; below 1 for none.</summary>
    public int abilityAoeId { get; private set; } = -1;

    /// <summary>The mark on the ground. It lies in the scene, and goes with it.</summary>
    public SceneObject? aoeObject { get => field.Live(); private set; }

    public bool isAbilityAoe => abilityAoeId > 0;
    public bool AoeInProgress => aoeObject is { Active: true };

    public void StartAoeAbility(int id, int minRadius, int maxRadius, Dictionary<string, string> param)
    {
        if (int.TryParse(param.GetValueOrDefault("aoeRadius"), CultureInfo.InvariantCulture, out var radius)) aoeRadius = radius;
        this.minRadius = minRadius;
        this.maxRadius = maxRadius;
        abilityAoeId = -1;
        aoeObject?.Destroy();
        aoeObject = null;
        if (Definitions.FindAbilityPrefab(id) is not { } ability || QelSafeClient.Player is not { } player) return;
        aoeObject = LoadModel(ability.aoePrefab, ability.aoePrefab, AoeAbilityObject.Usual)?.Make(player.Position, Quaternion.Identity);
        if (aoeObject is null) Log.Error("Prefab for Aoe Localization Ability is not assign");
        QelAoECircle.PrepareIndicator(aoeObject);
        aoeObject?.LocalScale = Vector3.One * QelAoEPlace.MarkerScale(aoeRadius);
        abilityAoeId = id;
        var bands = character.Value.Range;
        rangeMod = player.PropertyExists(bands.Stat) ? bands.Sum(QelSafeClient.Stat(player, bands.Stat)) / 100f : 0;
    }

    /// <summary>Casts where the mark stands. False when nothing is being placed.</summary>
    public bool QelConfirmAoe()
    {
        if (!isAbilityAoe || aoeObject is not { Active: true } marker) return false;
        AbilityCommand.SendToGround(abilityAoeId, marker.Position);
        QelCancelAoe();
        return true;
    }

    public void QelCancelAoe()
    {
        abilityAoeId = -1;
        aoeObject?.Active = false;
    }

    bool LeaveArea()
    {
        if (!isAbilityAoe) return false;
        QelCancelAoe();
        return true;
    }

    void LoadSettings() => aoeMarkerLayerMask = Resources.Load<AbilitySettings>("Settings/AbilitySettings")?.aoeMarkerLayerMask ?? 0;

    void PlaceArea()
    {
        // The click that casts it neither leads there nor uses what stands there.
        WorldClicks.Take();
        var controls = SelvaneInputSystemManager.Instance;
        // A mark that is gone tells of a change of scene.
        if (aoeObject is not { } marker || QelSafeClient.Player is not { } player || player.CheckBooleanProperty("deadstate"))
        {
            QelCancelAoe();
            return;
        }
        if (AimedGround(player.Position) is { } point)
        {
            marker.Position = point;
            var distance = Vector3.Distance(player.Position, point);
            var looks = marker.Get<AoeAbilityObject>();
            if (distance > minRadius * (1 - rangeMod) && distance < maxRadius * (1 + rangeMod)) looks?.SetPositive();
            else looks?.SetNegative();
            if (Input.WorldWasClicked && !SelvaneCursor.PointsAtUI)
            {
                // The second click of a double one does not mean the ground there.
                WorldUse.MakesWay();
                QelConfirmAoe();
            }
        }
        if (controls.RightClickWasPressed) QelCancelAoe();
    }

    /// <summary>Under the middle of the view, or under the pointer while that is free: in play with a mouse, or beside a window.</summary>
    Vector3? AimedGround(Vector3 player)
    {
        if (Camera.Main is not { Object: var eye } camera) return null;
        // A pointer that holds the skill's slot aims at nothing.
        var isPointing = QelDesktopMode.On && !SelvaneCursor.PointsAtUI;
        var ray = isPointing || SelvaneSettings.Instance is { } windows && (windows.isWindowOpened() || windows.isMenuBarOpened)
            ? camera.ScreenRay(SelvaneInputSystemManager.Instance.ScreenPoint)
            : new Ray(eye.Position + eye.Forward * Vector3.Distance(eye.Position, player), eye.Forward);
        return Physics.Ray(ray, out var hit, FarthestGround, aoeMarkerLayerMask) && hit.Object.Tag is not ("Player" or "Enemy") ? hit.Point : null;
    }
}
