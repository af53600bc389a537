using Diya.Art;

namespace Selvane;

/// <summary>
/// Turns what the server says of a character into what is drawn: the gear of every slot, weapons drawn or put away, skins, costume and wig,
/// and another model altogether. The previews of windows have one too, without a node; they are dressed by the character they show.
/// </summary>
public sealed partial class SelvaneMobAppearance : SocketTable
{
    /// <summary>The face that frames show for this model.</summary>
    public Picture? portraitIcon { get => field ?? Qel.Busts.Of(Object.MadeFrom); set; }

    /// <summary>The node that has these looks, where that is not the one on the same object.</summary>
    public SelvaneNode? node;

    /// <summary>The ids that choose among the variants of a display; -1 while unknown.</summary>
    public int gender = -1, race = -1, aspect = -1;

    public bool dead;

    /// <summary>Each property is followed once: the node would call a handler as often as it was registered.</summary>
    readonly HashSet<string> followed = [];
    PropertyWatch? watch;

    SelvaneNode? OwnNode => Get<SelvaneNode>();

    /// <summary>The node that it was given, else the one on the same object.</summary>
    public SelvaneNode? Wearer => node.Live() ?? OwnNode;

    [Notice]
    public void ObjectNodeReady()
    {
        if (OwnNode is not { } own) return;
        Unbind();
        watch = new(own);
        SelvaneEventSystem.RegisterEvent(EVENTS.SLOTS_UPDATE, OnEvent);
        Follow("model", ModelHandler);
        FollowSlots();
        Follow(Qel.QelSkinWear.WireProperty, HandleSkinWear);
        Follow("combatstate", HandleCombatState);
        if (own.PropertyExists("combatstate"))
        {
            inCombat = own.CheckBooleanProperty("combatstate");
            SetWeaponsAttachmentSlot();
        }
        SelvaneLogger.LogInfoMessage($"Registered display properties for: {Name}");
        Follow("deadstate", HandleDeadState);
        dead = own.CheckBooleanProperty("deadstate");
        Follow("weaponIsDrawn", HandleTest);
        Follow("weaponIsDrawing", HandleTest);
        Follow("emoteAnim", HandleEmoteAnim);
        ApplyEmoteAnimFromProperty();
        Follow("sitState", HandleSitState);
        ApplySitStateFromProperty();
        RequestMeshRecombine();
    }

    protected override void OnDestroyed() => Unbind();

    /// <summary>The table of slots has come or changed.</summary>
    void OnEvent(SelvaneEventData slotsUpdate) => FollowSlots();

    void FollowSlots()
    {
        foreach (var property in SlotNames.Select(DisplayProperty))
        {
            Follow(property, EquipPropertyHandler);
            if (OwnNode?.PropertyExists(property) is true) UpdateEquipDisplay(property, Text(property));
        }
    }

    void Follow(string property, PropertyChangeEventHandler handler)
    {
        if (followed.Add(property)) watch?.On(property, handler);
    }

    void Unbind()
    {
        SelvaneEventSystem.UnregisterEvent(EVENTS.SLOTS_UPDATE, OnEvent);
        watch?.End();
        followed.Clear();
    }

    void HandleDeadState(SelvaneObjectNode sender, PropertyChangeEventArgs args) => dead = sender.CheckBooleanProperty("deadstate");

    void HandleTest(SelvaneObjectNode sender, PropertyChangeEventArgs args) =>
        SelvaneLogger.LogDebugMessage($"HandleTest Property: {args.PropertyName} -> {Value(OwnNode, args.PropertyName)}");

    /// <summary>The nearest object of that name at or below the model's root.</summary>
    public SceneObject? FindDeepChild(string name) => name.Length == 0 ? null : Object.FindNearest(name);

    /// <summary>The parts of the body have changed, so the one mesh that stands in for all of them has to be made anew.</summary>
    public void RequestMeshRecombine()
    {
        GetInChildren<BodyDetail>(inactive: true)?.Refit();
        if (RuntimeSkinnedMeshCombiner.GloballyEnabled) Object.GetOrAdd<RuntimeSkinnedMeshCombiner>().RequestCombine();
    }

    /// <summary>Takes race, class and gender from a character's node.</summary>
    void RefreshIds(SelvaneNode? from)
    {
        if (from is null) return;
        gender = Value(from, PROPS.CHARACTER_GENDER_ID).ToInt(-1);
        race = Value(from, PROPS.CHARACTER_RACE).ToInt(-1);
        aspect = Value(from, PROPS.CHARACTER_CLASS).ToInt(-1);
    }

    string? Text(string property) => Value(OwnNode, property).Is(out string? text) ? text : null;

    /// <summary>Most properties of looks may be absent, which is no reason for a warning.</summary>
    static EncodedValue Value(SelvaneNode? of, string property) => of?.PropertyExists(property) is true ? of.GetProperty(property) : default;
}
