/*
 * Carries a scene's movement and targeting values as plain data. CameraScenesSettings.GetSceneInfo
 * chooses it as a whole, apart from the camera's settings, so a scene can replace one and keep the
 * default of the other.
 */
using System.Text.Json.Serialization;

namespace Selvane;

/// <summary>How the player walks and picks targets in a scene.</summary>
public sealed class ControllerSettings
{
    public bool allowKeyMovement = true;
    public bool rotateCharacterToMoveVector, rotateCharacterToCameraView, mouseLeftAndRightAutoRun;
    public float rotateSpeed = 5;

    public bool allowClickMovement = true;
    /// <summary>
    /// One bit for each layer: layers 0 and 20 make 1 + 1048576 = 1048577. Left unset it is 0,
    /// which holds no layer.
    /// </summary>
    [JsonConverter(typeof(LayerNames))]
    public int clickLayerMask;
    public float clickMaxDistance = 1000;
    /// <summary>Shows where a click leads.</summary>
    public Template? particleIndicator;
    public float particleLife = 1, particleYOffset = 0.2f;

    public float targetRadius = 2;
    public float harvestDelay = 0.5f;
    public Key tabTargetKey;
    public bool targetNeutral, targetFriendly;
    public float maxTargetDistance = 60, sphereCastRadius = 0.25f;
    /// <summary>In seconds.</summary>
    public float diffTimeResetTarget = 2;
    public Template? canvasCrosshairPrefab;
    public bool showCrosshair = true;
    public bool softTargetMode, autoSelectTargetByCrosshair, LoseLock;
    [JsonConverter(typeof(LayerNames))]
    public int targetableMask;

    public bool _canRun = true, _canRoate = true, rootMotion = true;
}
