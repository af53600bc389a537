using Qel;

namespace Selvane;

/// <summary>Something in the world that can be used: a lever, a chest, a portal. The server keeps its state.</summary>
public sealed partial class InteractiveObject : Component
{
    public const string InstancePortal = "InstancePortal";

    /// <summary>Pointer and key may both ask in the same moment; in seconds.</summary>
    const float SameInteraction = 0.05f;

    /// <summary>The number by which the server knows it; below 1 it hears nothing from there.</summary>
    public int id = -1;
    public int profileId = -1;
    public string? interactionType;
    /// <summary>The levels of those who may use a portal.</summary>
    public int minLevel = 1, maxLevel = 99;
    /// <summary>In metres.</summary>
    public float interactDistance = 9;
    /// <summary>Seconds between two uses.</summary>
    public float cooldown = 0.5f;
    /// <summary>Its states, in the order in which uses step through them: each the name of the effect that shows it.</summary>
    public string?[] activateCoordEffects = [];
    /// <summary>It is one level of detail of its parent, which is shown and hidden in its place.</summary>
    public bool isLODChild;
    /// <summary>Its state until the server has spoken; after that, see <see cref="Active"/>.</summary>
    public bool active;

    double cooldownEnds, lastInteractionTime = double.NegativeInfinity;

    public string currentState { get; private set; } = "";
    /// <summary>The server's conditions for its use; null until they are known.</summary>
    public InteractiveObjectProfileData? Profile { get; private set; }
    public bool IsPortal => interactionType == InstancePortal;

    /// <summary>Whether it is there to be seen and used.</summary>
    public bool Active
    {
        get => active;
        set
        {
            SelvaneLogger.LogDebugMessage($"Interactive Object active set {value}");
            if (value == active) return;
            active = value;
            if (!value) OnPointerLeft();
            Node.AddLocalProperty("active", value);
            foreach (var part in Object.Children.Prepend(Object))
            {
                part.Get<MeshRenderer>()?.Enabled = value;
                part.Get<Collider>()?.Enabled = value;
                if (part != Object) part.Active = value;
            }
        }
    }

    SelvaneNode Node => Object.GetOrAdd<SelvaneNode>();

    /// <summary>Makes the interaction prompt offer an object whose own component does the rest, to players of every level.</summary>
    public static void Offer(SceneObject owner, string interactionType, int? id, float radius, string displayName)
    {
        owner.Tag = InteractWithObject.Tag;
        var thing = owner.GetOrAdd<InteractiveObject>();
        thing.interactionType = interactionType;
        thing.highlight = false;
        thing.interactDistance = radius;
        thing.minLevel = 1;
        thing.maxLevel = 999;
        if (thing.id < 1 && id is { } given) thing.id = given;
        thing.Node.AddLocalProperty("interactveObject", true);
        thing.Node.AddLocalProperty(PROPS.TITLE, displayName);
    }

    /// <summary>True when the server has been asked; else the player has been told why not.</summary>
    public bool StartInteraction()
    {
        if (Clock.Time < lastInteractionTime + SameInteraction || QelSafeClient.Player is not { } player) return false;
        lastInteractionTime = Clock.Time;
        if (Hindrance(player) is { } reason)
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say(reason));
            return false;
        }
        if (!NetworkAPI.SendRequest("sv.INTERACT_WITH_OBJECT", new() { ["objectID"] = id, ["state"] = MoveToNextState() })) return false;
        if (!IsPortal) HandWork.Begin();
        cooldownEnds = Clock.Time + cooldown;
        return true;
    }

    /// <summary>The state to ask for. One that has none yet counts as being in its first.</summary>
    public string MoveToNextState()
    {
        var now = Array.FindIndex(activateCoordEffects, state => state is not null && (currentState.Length == 0 || state == currentState));
        return now < 0 ? "" : activateCoordEffects[(now + 1) % activateCoordEffects.Length] ?? "";
    }

    public void StateUpdated(string? state)
    {
        if (state is null or "" or "null" || state == currentState) return;
        currentState = state;
        CoordinatedEffectSystem.ExecuteCoordinatedEffect(state, new() { ["interObjId"] = id, ["ceId"] = -1L });
    }

    [Notice]
    public void ObjectNodeReady()
    {
        if (id > 0) InteractiveObjectsManager.Instance?.RegisterInteractiveObject(this);
        if (profileId < 1 || SelvanePrefabManager.Instance is not { } definitions) return;
        if (definitions.LoadInteractiveObjectProfilesData(profileId) is not { } profile) return;
        Profile = profile;
        interactionType = profile.interactionType;
        interactDistance = profile.interactDistance;
        minLevel = profile.minLevel;
        maxLevel = profile.maxLevel;
        cursorIcon = definitions.GetIcon2d(profile.iconPath);
    }

    protected override void OnStarted()
    {
        Node.AddLocalProperty("targetable", false);
        Node.AddLocalProperty("active", active);
        ObjectChildMouseDetector.AddBelow(this);
        Object.Broadcast(nameof(ObjectNodeReady));
    }

    protected override void OnDestroyed()
    {
        if (InteractiveObjectsManager.Instance is { } manager && manager.getInteractiveObject(id) == this)
            manager.RemoveInteractiveObject(id);
    }

    string? Hindrance(SelvanePlayer player)
    {
        var level = player.PropertyExists("level") ? QelSafeClient.Stat(player, "level") : 1;
        if (Vector3.Distance(player.Position, Object.Position) > interactDistance) return "You are too far away from the object to use it";
        if (IsPortal && level > maxLevel) return "You cannot permit enter to instance because you have level to heigh.";
        if (IsPortal && level < minLevel) return "You cannot permit enter to instance because you have level to low.";
        return Clock.Time < cooldownEnds ? "You cannot perform that action yet." : null;
    }
}
