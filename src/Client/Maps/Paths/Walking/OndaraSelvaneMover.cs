/*
 * Turns each requested point into a point on the ground, gives it to the input controller's auto
 * path, and remembers it in `_issued`. While `_hasOrder` is set, the properties judge the order
 * live by comparing the controller with that point. `OnFrame` then closes the order, storing the
 * outcome in `LastStop`.
 */
using Selvane;

namespace Qel;

/// <summary>Leads the player through the input controller, and notices when he arrives or takes over.</summary>
[Order(ComponentStep.Arrivals)]
public sealed class OndaraSelvaneMover : Component, IOndaraMover
{
    /// <summary>
    /// Squared, 0.15 gives 0.0225, so input must exceed a length of 0.15 to count. A cast from 3 m
    /// up is 2 * 3 + 800 = 806 m long and ends 803 m below the point.
    /// </summary>
    const float ReplacedBeyond = 2, ByHandSquared = 0.0225f, CastBelow = 800;

    SelvaneUniversalInput? _ctrl;
    OndaraObstructionSensor? _sensor;
    Vector3 _issued;
    bool _hasOrder, _manualIntent;

    public bool HasDestination => _hasOrder && Ctrl is { AutoPathActive: true, AutoPathArrived: false } && !OrderReplaced;
    /// <summary>
    /// True only until `OnFrame` closes the order; from then on `LastStop` tells of it.
    /// </summary>
    public bool LastOrderManual => _hasOrder && (OrderReplaced || _manualIntent);
    public OndaraMoverStop LastStop { get; private set; }
    public Vector3 LastObstructionPoint => _sensor.Live()?.Point ?? Vector3.Zero;
    public double LastObstructionTime => _sensor.Live()?.Time ?? OndaraObstructionSensor.Never;
    public Vector3 Position => (Body ?? Object).Position;
    public bool IsHeld => Feet.AreHeld;

    static SceneObject? Body => ClientAPI.GetPlayerObject()?.SceneObject.Live();
    SelvaneUniversalInput? Ctrl => _ctrl = _ctrl.Live() ?? ClientAPI.GetInputController() as SelvaneUniversalInput;
    /// <summary>Somebody else, mostly the player with a click, has given the controller another point.</summary>
    bool OrderReplaced => Ctrl is { } controller && Vector3.Distance(controller.AutoPathPosition, _issued) > ReplacedBeyond;

    public void SetDestinationOnGround(Vector3 point, float castFrom, Leadership? lead)
    {
        if (Ctrl is not { } controller) return;
        _issued = GroundBelow(point, castFrom);
        _hasOrder = true;
        _manualIntent = false;
        LastStop = OndaraMoverStop.None;
        controller.AutoPathMoveTo(_issued, lead);
        // The sensor sits on the body, so a new body gets its own with the next order.
        _sensor = _sensor.Live() ?? Body?.Get<OndaraObstructionSensor>() ?? Body?.Add<OndaraObstructionSensor>();
    }

    public void Halt()
    {
        // `LastStop` is left alone, so an order halted midway still reads `None`.
        _hasOrder = false;
        Ctrl?.AutoPathCancel();
    }

    protected override void OnFrame()
    {
        if (!_hasOrder || Ctrl is not { } controller) return;
        if (SelvaneInputSystemManager.Instance.MoveVector.SquaredLength > ByHandSquared)
        {
            controller.AutoPathCancel();
            // Makes `LastOrderManual` true, so the order closes as `PlayerInput` further down in
            // this same frame, even if the controller has arrived.
            _manualIntent = true;
        }
        // Nobody walks on from where he rises again.
        if (QelSafeClient.Player?.MobController is MobController3D { LiesDead: true }) Halt();
        else if (LastOrderManual) (LastStop, _hasOrder) = (OndaraMoverStop.PlayerInput, false);
        else if (controller.AutoPathArrived) (LastStop, _hasOrder) = (OndaraMoverStop.Arrived, false);
    }

    /// <summary>The head of somebody who stands there is no ground.</summary>
    static Vector3 GroundBelow(Vector3 point, float castFrom) =>
        Physics.RayAll(point + Vector3.Up * castFrom, Vector3.Down, 2 * castFrom + CastBelow, triggers: false)
            .Where(hit => hit.Collider is not Mover)
            .Select(hit => hit.Point)
            .FirstOrDefault(point);
}
