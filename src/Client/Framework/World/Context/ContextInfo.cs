using Qel;

namespace Selvane;

/// <summary>The prompt over a usable object, and the action of its key.</summary>
public sealed class ContextInfo : Component
{
    /// <summary>From the object's origin, in metres.</summary>
    public Vector3 targetPosition = Vector3.Up;
    public Picture? contextSpriteIcon;
    public string contextNameString = "";
    /// <summary>The action of the key, such as "Loot"; empty for none.</summary>
    public string actionName = "";
    // Where the name stands, and the key with its action: in layout units, from the point over the object.
    public float contextObjectXOffset, contextObjectYOffset, contextInteractXOffset, contextInteractYOffset;
    /// <summary>Seconds for which the key is held.</summary>
    public float interactTime = 0.25f;

    public SelvaneNode? parentNode => field.Live() ?? (field = Get<SelvaneNode>());
    public bool isLoot => Get<GroundItemDisplay>() is not null;
    /// <summary>Whether the name, and the key with its action, are not to be shown.</summary>
    public bool hideContext { get; private set; }
    public bool hideInteract { get; private set; }

    public Vector3 getPointPosition() => Object.Position + targetPosition;

    /// <summary>The prompt of an object, or of the one that it is a part of; made for a usable one that has none.</summary>
    public static ContextInfo? Of(SceneObject thing)
    {
        if (thing.GetInParents<ContextInfo>() is { } known) return known;
        return thing.Tag == InteractWithObject.Tag && thing.GetInParents<SelvaneNode>() is { } node ? node.Object.Add<ContextInfo>() : null;
    }

    /// <summary>Looks anew at what the server says of the object. A later word holds over an earlier one.</summary>
    public void UpdateContext()
    {
        hideContext = false;
        if (isLoot)
        {
            hideContext = true;
            hideInteract = false;
            return;
        }
        if (parentNode is not { } node) return;
        if (Get<ClaimObject>() is { } piece) contextNameString = piece.TemplateName;
        else if (node.FindProperty("displayName").Is(out string? name) && name.Length > 0) contextNameString = name;
        else if (node.FindProperty(PROPS.TITLE).Is(out string? title) && title.Length > 0) contextNameString = title;
        actionName = ActionOf(node);
        hideInteract = actionName.Length == 0;
        // A body in the world has its name over the head already.
        hideContext = hideInteract || node.Get<SelvaneMobName>() is not null;
    }

    string ActionOf(SelvaneNode node)
    {
        if (Get<QelPortal>() is { routes.Count: > 0 } || Get<QelRarirToken>() is not null) return "Interact";
        // The same key calls the player's own work off.
        if (Get<QelDoor>() is { } door) return door.IsLocalCast ? "Cancel" : door.IsClosed ? "Open" : "";
        if (node.FindProperty("active").Is(out bool active) && !active) return "";
        if (Get<ClaimObject>() is { } piece) return piece.InteractiveCheck() ? "Interact" : "";
        if (Get<InteractiveObject>() is not null) return "Interact";
        if (node.CheckBooleanProperty("lootable")) return "Loot";
        if (node.PropertyExists("skinnableLevel")) return "Skin";
        if (node.CheckBooleanProperty("itemavailable")) return "Loot";
        if (node.CheckBooleanProperty("Usable")) return "Interact";
        if (node.CheckBooleanProperty("deadstate")) return "";
        if (node.CheckBooleanProperty("bankteller")) return "Access Bank";
        if (node.FindProperty("dialogue_available").ToInt() > 0) return "Talk";
        if (node.CheckBooleanProperty("playerShop") || node.CheckBooleanProperty("itemstosell")) return "Shop";
        if (node.CheckBooleanProperty("questconcludable")
            || node.CheckBooleanProperty("questavailable") || node.CheckBooleanProperty("questinprogress"))
            return "Talk";
        return Get<ResourceNode>() is { Active: true } ? "Harvest" : "";
    }
}
