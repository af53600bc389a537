using System.Globalization;
using Qel;

namespace Selvane;

// The player's target, and what is watched on all objects.
public sealed partial class SelvaneWorldManager
{
    readonly Dictionary<string, ObjectPropertyChangeEventHandler[]> objectPropertyChangeHandlers = [], shownOnBodies = [];

    /// <summary>Through what the player moves.</summary>
    public SelvaneInputController? ActiveInputController { get; private set; }

    public SelvaneMobNode? Target { get; private set; }

    /// <summary>-1 for none.</summary>
    public long TargetId
    {
        get;
        set
        {
            var isOther = value != field;
            if (field != -1) GetObjectNode(field)?.SceneObject?.Send("StopTarget", required: true);
            field = value;
            Target = value == -1 ? null : GetObjectNode(value) as SelvaneMobNode;
            if (isOther) Feet.Meet(Happening.ChoosesOther);
            // Also the same one, when the player chooses him now.
            SelvaneCombat.Instance?.TurnedOn = 0;
            SelvaneEventSystem.DispatchEvent(EVENTS.PLAYER_TARGET_CHANGED, Target?.Oid.ToString(CultureInfo.InvariantCulture) ?? "");
            Target?.SceneObject?.Send("StartTarget");
        }
    } = -1;

    /// <summary>
    /// Calls the handler whenever the property changes on any object. What a body shows for as long as the property says so belongs to
    /// <see cref="ShowOnBodies"/>.
    /// </summary>
    public void RegisterObjectPropertyChangeHandler(string propertyName, ObjectPropertyChangeEventHandler handler) =>
        Handlers.Add(objectPropertyChangeHandlers, propertyName, handler);

    /// <summary>
    /// Calls the handler at every change, and also when an object that has the property gets a body: most of what is said of newcomers comes
    /// before they have one.
    /// </summary>
    public void ShowOnBodies(string propertyName, ObjectPropertyChangeEventHandler handler)
    {
        RegisterObjectPropertyChangeHandler(propertyName, handler);
        Handlers.Add(shownOnBodies, propertyName, handler);
    }

    /// <summary>Ends either.</summary>
    public void RemoveObjectPropertyChangeHandler(string propertyName, ObjectPropertyChangeEventHandler handler)
    {
        Handlers.Remove(objectPropertyChangeHandlers, propertyName, handler);
        Handlers.Remove(shownOnBodies, propertyName, handler);
    }

    public void OnObjectPropertyChange(string propertyName, SelvaneObjectNode node)
    {
        if (!objectPropertyChangeHandlers.TryGetValue(propertyName, out var handlers)) return;
        var args = new ObjectPropertyChangeEventArgs(node.Oid, propertyName);
        foreach (var handler in handlers) handler(node, args);
    }

    internal void ShowOnNewBody(SelvaneObjectNode node)
    {
        foreach (var (propertyName, handlers) in shownOnBodies)
        {
            if (!node.PropertyExists(propertyName)) continue;
            var args = new ObjectPropertyChangeEventArgs(node.Oid, propertyName);
            foreach (var handler in handlers) handler(node, args);
        }
    }

    public void InputControllerActivated(SelvaneInputController controller)
    {
        ActiveInputController = controller;
        if (Player is { } player) controller.Target = player.GetControllingTransform();
    }

    /// <summary>Hands the server's news of a character's movement to the controller of the body.</summary>
    void RegisterControllerProperties()
    {
        // A jump that was told earlier is over.
        RegisterObjectPropertyChangeHandler("jump", OnController((node, controller, value) =>
        {
            if (node != Player && (bool)value) controller.LastJumpButtonTime = (float)Clock.Time;
        }));
        ShowOnBodies("rotating", OnController((node, controller, value) =>
        {
            if (node is not SelvanePlayer) controller.RotatingDirection = (float)value;
        }));
        ShowOnBodies("movement_speed", OnController((node, controller, _) =>
        {
            if (node is not SelvanePlayer player) return;
            player.TakeRunSpeed();
            if (controller.RunSpeed == 0) StopPlayer(player);
        }));
        ShowOnBodies("follow_terrain", OnController((_, controller, value) => controller.FollowTerrain = (bool)value));
        ShowOnBodies("facing", OnController((_, controller, value) => controller.Target = ((OID?)value)?.ToLong() ?? -1));
    }

    static ObjectPropertyChangeEventHandler OnController(Action<SelvaneObjectNode, SelvaneMobController, EncodedValue> change) => (node, args) =>
    {
        if (node.MobController is { } controller) change(node, controller, node.GetProperty(args.PropName));
    };

    void StopPlayer(SelvanePlayer player)
    {
        player.LastDirection = Vector3.Zero;
        player.SetDirection(Vector3.Zero, player.Position, CurrentTime);
        player.dirUpdate = player.dirUpdate with { dirty = true };
        SendDirLocOrientMessage(player, (float)Clock.Time);
    }
}
