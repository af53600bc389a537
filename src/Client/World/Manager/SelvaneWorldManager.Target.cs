using System.Globalization;

namespace Selvane;

// The player's target, and what is watched on all objects.
public sealed partial class SelvaneWorldManager
{
    readonly Dictionary<string, ObjectPropertyChangeEventHandler[]> objectPropertyChangeHandlers = [];

    /// <summary>Through what the player moves.</summary>
    public SelvaneInputController? ActiveInputController { get; private set; }

    public SelvaneMobNode? Target { get; private set; }

    /// <summary>-1 for none.</summary>
    public long TargetId
    {
        get;
        set
        {
            if (field != -1) GetObjectNode(field)?.SceneObject?.Send("StopTarget", required: true);
            field = value;
            Target = value == -1 ? null : GetObjectNode(value) as SelvaneMobNode;
            SelvaneEventSystem.DispatchEvent(EVENTS.PLAYER_TARGET_CHANGED, Target?.Oid.ToString(CultureInfo.InvariantCulture) ?? "");
            Target?.SceneObject?.Send("StartTarget");
        }
    } = -1;

    /// <summary>Calls the handler whenever the property changes on any object.</summary>
    public void RegisterObjectPropertyChangeHandler(string propertyName, ObjectPropertyChangeEventHandler handler) =>
        Handlers.Add(objectPropertyChangeHandlers, propertyName, handler);

    public void RemoveObjectPropertyChangeHandler(string propertyName, ObjectPropertyChangeEventHandler handler) =>
        Handlers.Remove(objectPropertyChangeHandlers, propertyName, handler);

    public void OnObjectPropertyChange(string propertyName, SelvaneObjectNode node)
    {
        if (!objectPropertyChangeHandlers.TryGetValue(propertyName, out var handlers)) return;
        var args = new ObjectPropertyChangeEventArgs(node.Oid, propertyName);
        foreach (var handler in handlers) handler(node, args);
    }

    public void InputControllerActivated(SelvaneInputController controller)
    {
        ActiveInputController = controller;
        if (Player is { } player) controller.Target = player.GetControllingTransform();
    }

    /// <summary>What the server says of a character's movement goes to what moves its body.</summary>
    void RegisterControllerProperties()
    {
        OnController("jump", (node, controller, value) =>
        {
            if (node != Player && (bool)value) controller.LastJumpButtonTime = (float)Clock.Time;
        });
        OnController("rotating", (node, controller, value) =>
        {
            if (node != Player) controller.RotatingDirection = (float)value;
        });
        OnController("movement_speed", (node, controller, _) =>
        {
            if (node != Player) return;
            Player.TakeRunSpeed();
            if (controller.RunSpeed == 0) StopPlayer(Player);
        });
        OnController("follow_terrain", (_, controller, value) => controller.FollowTerrain = (bool)value);
        OnController("facing", (_, controller, value) => controller.Target = ((OID?)value)?.ToLong() ?? -1);
    }

    void OnController(string propertyName, Action<SelvaneObjectNode, SelvaneMobController, EncodedValue> change) =>
        RegisterObjectPropertyChangeHandler(propertyName, (node, _) =>
        {
            if (node.MobController is { } controller) change(node, controller, node.GetProperty(propertyName));
        });

    void StopPlayer(SelvanePlayer player)
    {
        player.LastDirection = Vector3.Zero;
        player.SetDirection(Vector3.Zero, player.Position, CurrentTime);
        player.dirUpdate = player.dirUpdate with { dirty = true };
        SendDirLocOrientMessage(player, (float)Clock.Time);
    }
}
