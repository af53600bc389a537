using Qel;

namespace Selvane;

/// <summary>A way into another place. Whoever walks into it asks to be let in, and so does a click where it takes clicks.</summary>
public sealed class InstancePortal : Component, IPointerTarget, IRegionVisitor
{
    public enum Trigger { Collide, Click }

    /// <summary>Seconds between two requests.</summary>
    const float Pause = 2;
    /// <summary>In metres. A walk that ends so near is meant to lead here.</summary>
    const float AtHand = 3;

    public Trigger trigger;
    public int instanceID;
    /// <summary>Where one arrives: by name or by place, as the server has it.</summary>
    public string markerName = "";
    public Vector3 loc;

    double activeTime;
    bool isPointedAt;

    public void EnterInstance()
    {
        if (Clock.Time <= activeTime) return;
        NetworkAPI.SendRequest("sv.CHANGE_INSTANCE", new() { ["instanceID"] = instanceID, ["marker"] = markerName, ["loc"] = loc });
        activeTime = Clock.Time + Pause;
    }

    public void OnEntered(Collider other)
    {
        if (ClientAPI.IsPlayer(other) && !IsOnTheWay) EnterInstance();
    }

    /// <summary>The player is being led past it to another place; carried off here, he would never arrive there.</summary>
    bool IsOnTheWay => Journeys.Follower is { IsTravelling: true } walk && Vector3.Distance(walk.FinalDestination, Object.Position) > AtHand;

    void IPointerTarget.OnPointerOver() => isPointedAt = true;
    void IPointerTarget.OnPointerLeft() => isPointedAt = false;

    void IPointerTarget.OnPointerReleased()
    {
        if (isPointedAt && trigger == Trigger.Click) EnterInstance();
    }

    protected override void OnStarted() => activeTime = Clock.Time;
}
