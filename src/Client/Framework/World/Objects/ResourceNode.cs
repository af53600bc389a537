namespace Selvane;

/// <summary>Something in the world that can be harvested. The server says when, through <see cref="Crafting"/>.</summary>
public sealed partial class ResourceNode : Component
{
    /// <summary>Pointer and walk may both ask in the same moment; in seconds.</summary>
    const float SameInteraction = 0.05f;

    public int id = -1, profileId = -1;
    /// <summary>In metres.</summary>
    public float maxDistanceInteraction = 4;
    /// <summary>In seconds: between two harvests, and from being used up to being gone.</summary>
    public float cooldown = 2, deactivateDelay;
    public string? activateCoordEffect, deactivateCoordEffect;
    /// <summary>One for each variety. Without any, the whole object comes and goes.</summary>
    public List<SceneObject> subProfileModels = [];
    /// <summary>It is one level of detail of its parent, which comes and goes in its place.</summary>
    public bool isLODChild;
    public Sprite? selectedIcon;
    public Texture? cursorIcon;

    double lastInteractionTime = double.NegativeInfinity, cooldownEnds;

    /// <summary>The variety that grows here now.</summary>
    public int SettingId
    {
        get;
        set
        {
            field = value;
            TakeIcons();
        }
    } = -1;

    /// <summary>Whether there is something to harvest.</summary>
    public bool Active
    {
        get;
        set
        {
            var was = field;
            field = value;
            if (value != was && (value ? activateCoordEffect : deactivateCoordEffect) is { Length: > 0 } effect)
                CoordinatedEffectSystem.ExecuteCoordinatedEffect(effect, new() { ["gameObject"] = EncodedValue.Of(Object), ["ceId"] = -1L });
            if (value != was) Get<Qel.OndaraMapMarker>()?.Enabled = value;
            if (was && !value) Clock.Later(deactivateDelay, () => this.Live()?.ShowAsItIs());
            else ShowAsItIs();
        }
    } = true;

    public void HarvestResource()
    {
        if (Clock.Time - lastInteractionTime < SameInteraction) return;
        lastInteractionTime = Clock.Time;
        if (AutoChaseHandler.DistanceTo(Object) > maxDistanceInteraction) Refuse("You are too far away from the object to use it");
        else if (Clock.Time < cooldownEnds) Refuse("You cannot perform that action yet");
        else
        {
            Crafting.Instance!.HarvestResource(id);
            cooldownEnds = Clock.Time + cooldown;
            SelvaneLogger.LogInfoMessage("Sending harvest resource");
        }
    }

    SelvaneNode Node => Object.GetOrAdd<SelvaneNode>();

    internal void TakeIcons()
    {
        if (SelvanePrefabManager.Instance is not { } definitions || definitions.LoadResourceNodeData(profileId, SettingId) is null) return;
        selectedIcon = definitions.GetResourceNodeIconById(profileId, SettingId);
        cursorIcon = definitions.GetResourceNodeCursorIconById(profileId, SettingId);
    }

    protected override void OnStarted()
    {
        Node.AddLocalProperty("targetable", false);
        Node.AddLocalProperty("active", Active);
        ObjectChildMouseDetector.AddBelow(this);
        Crafting.Instance?.RegisterResourceNode(this);
    }

    /// <summary>The next scene may have brought its own node of this id already.</summary>
    protected override void OnDestroyed()
    {
        if (Crafting.Instance is { } crafting && (crafting.GetResourceNode(id) ?? this) == this) crafting.RemoveResourceNode(id);
    }

    static void Refuse(string why) => SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say(why));

    void ShowAsItIs()
    {
        Node.AddLocalProperty("active", Active);
        if (isLODChild) Object.Parent?.Active = Active;
        else if (subProfileModels.Count == 0) Object.Active = Active;
        if (subProfileModels.Count == 0) return;
        foreach (var (variety, model) in subProfileModels.Index()) model.Active = Active && variety == SettingId;
        // What is used up cannot be clicked either.
        Get<Collider>()?.Enabled = Active;
    }
}
