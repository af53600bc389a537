using Qel;

namespace Selvane;

/// <summary>The nearest thing that the player can do something with. The prompt shows it; its button and a key act on it.</summary>
[StandsIn(Setups.Game, Made.InEachScene)]
public sealed partial class InteractWithObject : ListeningComponent
{
    public enum InteractionType { None, Talk, Loot, Door }

    /// <summary>The tag without which a collider's object is not seen.</summary>
    public const string Tag = "InteractiveObject";

    const int MostColliders = 20;

    public Vector3 interactionBoxHalfSize = new(2, 1, 2);
    public float updateInterval = 0.1f;
    public Key interactionKey = Key.F;
    public bool autoLootAll = true;
    public float lootCheckDelay = 0.2f;

    readonly List<Collider> colliderBuffer = new(MostColliders);
    readonly List<SceneObject> objectsInSight = new(MostColliders);
    readonly List<SelvaneMobNode> mobs = [];
    SceneObject? nearestObject;
    InteractionType currentInteractionType;
    bool isProcessingLoot;

    public static InteractWithObject? Instance { get => field.Live(); private set; }

    public SelvaneNode? NearestObjectNode => nearestObject.Live()?.GetInParents<SelvaneNode>();
    public IWorldDoor? NearestDoor => nearestObject.Live()?.GetInParents<IWorldDoor>();
    public bool IsInteractionAvailable => currentInteractionType != InteractionType.None;
    public bool HasTarget => currentInteractionType == InteractionType.Door ? NearestDoor is { IsOpen: false } : IsInteractionAvailable;

    public string TargetName => NearestObjectNode is not { } node ? ""
        : node.FindProperty(PROPS.TITLE).Is(out string? name) && name is { Length: > 0 } ? name
        : node.Object.Name;

    /// <summary>"open", "loot", "enter", "use", "talk", "shop" or "gather"; empty when there is nothing to do.</summary>
    public string Verb => VerbOf(nearestObject.Live());
    /// <summary>Its verb is "loot" as well, but nobody loots an anvil.</summary>
    public bool IsAtStation => Verb == "loot" && NearestObjectNode is { } node && IsStation(node);

    static SceneObject? Body => QelSafeClient.Player?.SceneObject.Live();
    static bool IsLootListEmpty => Inventory.Instance is null or { loot.Count: 0, lootCurr.Count: 0 };

    protected override void OnCreated()
    {
        if ((Instance ??= this) != this) Object.Destroy();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.CLOSE_LOOT_WINDOW, LookPastLoot);
        wiring.Event(EVENTS.LOOT_UPDATE, () =>
        {
            if (IsLootListEmpty) LookPastLoot();
        });
    }

    protected override void OnStarted() => Every(updateInterval, Detect);

    protected override void OnFrame()
    {
        // Behind a window that fills the screen, a talk would begin unseen.
        if (HasTarget && !isProcessingLoot && NearestObjectNode is { Oid: var near } && !KeptLoot.IsIn(near) && !QelSafeClient.UIHasFocus()
            && QelHudSystem.Instance is not { IsSuppressed: true } && Router.Take(interactionKey)) Interact();
    }

    /// <summary>Looks once for the nearest thing to use.</summary>
    public void Detect()
    {
        if (isProcessingLoot || Body is not { } body) return;
        objectsInSight.Clear();
        colliderBuffer.Clear();
        // Whoever has fallen can use nothing, and what opened would lie out of reach behind the veil.
        if (!ClickWalk.IsDead(body))
        {
            Physics.InBox(body.Position + Vector3.Up * interactionBoxHalfSize.Y, interactionBoxHalfSize * 2, body.Rotation, colliderBuffer,
                ~Layers.Mask(Layers.Loot));
            if (FingerPlay.IsOn) SeeLoot(body.Position);
        }
        for (var i = 0; i < Math.Min(colliderBuffer.Count, MostColliders); i++)
            if (colliderBuffer[i].Object is { Tag: Tag } seen && !objectsInSight.Contains(seen)) objectsInSight.Add(seen);
        FindNearest();
    }

    /// <summary>Whoever fells with a spear stands farther off than the box reaches, and has no key that takes from all bodies around.</summary>
    void SeeLoot(Vector3 here)
    {
        ClientAPI.WorldManager.GetMobNodes(mobs);
        foreach (var mob in mobs)
        {
            if (mob.CheckBooleanProperty("lootable") && Vector3.Distance(here, mob.Position) < HandRange && !KeptLoot.IsIn(mob.Oid)
                && mob.SceneObject is { Tag: Tag } seen) objectsInSight.Add(seen);
        }
    }

    void FindNearest()
    {
        var here = Body?.Position ?? Object.Position;
        var least = float.MaxValue;
        nearestObject = null;
        foreach (var seen in objectsInSight)
        {
            // Every body has the tag, and a summon at heel or an emptied corpse must not hide what lies behind it.
            if (VerbOf(seen.Live()).Length == 0) continue;
            var distance = Vector3.SquaredDistance(seen.Position, here);
            // It is sensed from further away than it can be used.
            if (seen.Get<UsedInPlace>() is { radius: var reach } && distance >= reach * reach) continue;
            if (distance < least) (nearestObject, least) = (seen, distance);
        }
        // Anew each time: a foe that falls beside the player has loot, and an emptied corpse has none.
        currentInteractionType = Verb switch
        {
            "" => InteractionType.None,
            "open" => InteractionType.Door,
            "talk" or "shop" => InteractionType.Talk,
            _ => InteractionType.Loot,
        };
    }

    /// <summary>The nearest thing has been dealt with, so the next one is offered at once.</summary>
    void LookPast()
    {
        if (nearestObject is not null) objectsInSight.Remove(nearestObject);
        FindNearest();
    }

    void LookPastLoot()
    {
        if (currentInteractionType == InteractionType.Loot) LookPast();
    }

    static string VerbOf(SceneObject? thing) => thing?.GetInParents<SelvaneNode>() switch
    {
        null => "",
        _ when thing.GetInParents<IWorldDoor>() is not null => "open",
        var node when node.CheckBooleanProperty("lootable") => "loot",
        var node when IsInteractive(node) => thing.Get<InteractiveObject>() is { IsPortal: true } ? "enter" : "use",
        var node when Speaks(node) => "talk",
        var node when node.CheckBooleanProperty("playerShop") => "shop",
        var node when CanBeGathered(node) => "gather",
        var node when node.CheckBooleanProperty("Usable") || node.CheckBooleanProperty("itemavailable") || IsStation(node) => "loot",
        _ => "",
    };

    static bool IsInteractive(SelvaneNode node) => node.CheckBooleanProperty("interactveObject");
    static bool IsStation(SelvaneNode node) => node.PropertyExists("craftingStation");
    static bool CanBeGathered(SelvaneNode node) => node.PropertyExists("resourceNodeId") && node.CheckBooleanProperty("active");

    static bool Speaks(SelvaneNode node) =>
        node.CheckBooleanProperty("questconcludable") || node.CheckBooleanProperty("questavailable")
        || node.CheckBooleanProperty("questinprogress") || node.PropertyExists("dialogue_available")
        || node.CheckBooleanProperty("itemstosell") || node.CheckBooleanProperty("bankteller");
}
