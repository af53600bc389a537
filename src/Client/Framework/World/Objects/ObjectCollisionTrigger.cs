namespace Selvane;

/// <summary>Shows things while the player is within its trigger.</summary>
public sealed class ObjectCollisionTrigger : Component, IRegionVisitor
{
    public InstancePortal.Trigger trigger;
    public List<SceneObject> objects = [];

    public void EnterTrigger() => Show(true);
    public void LeaveTrigger() => Show(false);

    /// <summary>For a control that is bound to it.</summary>
    public void OnClick()
    {
        if (trigger == InstancePortal.Trigger.Click) EnterTrigger();
    }

    public void OnEntered(Collider other)
    {
        if (ClientAPI.IsPlayer(other)) EnterTrigger();
    }

    public void OnLeft(Collider other)
    {
        if (ClientAPI.IsPlayer(other)) LeaveTrigger();
    }

    void Show(bool on)
    {
        foreach (var thing in objects) thing.Live()?.Active = on;
    }
}
