using Qel;

namespace Selvane;

/// <summary>An item as it lies in the world. It stays after it was picked up, until the server no longer reports it.</summary>
public sealed partial class GroundItemDisplay : Component, IPointerTarget
{
    const float LootEffectSeconds = 10;

    /// <summary>Shown where the item is picked up.</summary>
    public Template? lootEffectObject;
    public string lootCoordEffect = "";
    /// <summary>Of the label above the item, in metres.</summary>
    public float height = 0.6f;

    public long lootId;
    public int templateId = -1, stack = -1;
    public int gridLocX, gridLocY, gridLocZ;
    public UISelvaneGroundItemDisplay? uiElementItem;
    public GroundItemDisplayCanvas? uiElement;

    string? action;
    static long pressedInFrame = -1;

    public new long Id => lootId;
    public int TemplateId => templateId;
    public string TextName { get; private set; } = "";

    /// <summary>Null until it has come.</summary>
    public ItemPrefabData? Definition => SelvanePrefabManager.Instance?.GetItemTemplateByID(templateId);

    public Colour QualityColour => SelvaneSettings.Instance?.ItemQualityColor(Definition?.quality ?? 1) ?? Colour.White;

    /// <summary>Where the label belongs.</summary>
    public Vector3 getPointPosition() => Object.Position + Vector3.Up * height;

    public void Setup(long lootId, int templateId, int stack, string textName, Vector3 startLoc, Vector3 destLoc,
        int gridLocX, int gridLocY, int gridLocZ)
    {
        this.lootId = lootId;
        this.templateId = templateId;
        this.stack = stack;
        TextName = textName;
        this.gridLocX = gridLocX;
        this.gridLocY = gridLocY;
        this.gridLocZ = gridLocZ;
        BeginFall(startLoc, destLoc);
        ShowName();
        uiElementItem?.Hide();
    }

    public void Loot()
    {
        QelGroundLoot.OnClaim(this);
        lootEffectObject?.Make(Object.Position, Object.Rotation).DestroyAfter(LootEffectSeconds);
        if (lootCoordEffect.Length > 0)
        {
            var player = OID.fromLong(ClientAPI.GetPlayerOid());
            CoordinatedEffectSystem.ExecuteCoordinatedEffect(lootCoordEffect,
                new() { ["sourceOID"] = player, ["targetOID"] = player, ["ceId"] = -1L });
        }
        NetworkAPI.SendRequest("inventory.LOOT_GROUND", new() { ["o0"] = lootId, ["num"] = 1 });
        SelvaneInventoryAudioManager.Play(templateId, static sounds => sounds.pick_up, Object);
    }

    /// <summary>
    /// Picks it up. A click on a corpse in which it lies means the corpse, with all its loot. A player who aims with the crosshair strikes with the
    /// same button, unless a window has freed the pointer.
    /// </summary>
    public void OnPointerPressed()
    {
        var isPointerFree = SelvaneSettings.Instance is { } settings && (settings.isWindowOpened() || settings.isMenuBarOpened);
        if (!isPointerFree && IsAiming || SelvaneCursor.PointsAtUI || WorldClicks.AreTaken) return;
        pressedInFrame = Clock.Frame;
        if (PointedCorpse is { } corpse) GroundLootManager.Instance?.Search(corpse);
        else GroundLootManager.Instance?.Fetch(this);
    }

    /// <summary>A corpse yields the pointer to what it hides.</summary>
    static SelvaneNode? PointedCorpse =>
        Camera.Main is { } camera && Physics.Ray(camera.ScreenRay(Input.Pointer), out var hit, layers: ~Layers.Mask(Layers.IgnoreRays))
            && hit.Collider.YieldsPointer && hit.Object.GetInParents<SelvaneNode>() is { } node && node.CheckBooleanProperty("lootable")
            ? node : null;

    /// <summary>A near server takes the drop away within the frame of the press, so looking under the pointer cannot tell.</summary>
    public static bool TookThisPress => pressedInFrame == Clock.Frame;

    static bool IsAiming => ClientAPI.GetInputController()?.ControllerSettings is { softTargetMode: true }
        || Camera.Main?.Get<VySoftTargeting>() is { softTargetMode: true };

    /// <summary>Writes the item's name on its label and into its prompt.</summary>
    internal void ShowName()
    {
        var name = SelvaneInventoryItem.Translate(Definition?.name ?? "Item");
        var caption = stack > 1 ? $"{stack} {name}" : name;
        uiElementItem?.Write(caption, QualityColour);
        if (uiElement.Live()?.text is { } label) (label.Plain, label.Colour) = (caption, QualityColour);
        if (Definition is null || Get<ContextInfo>() is not { } prompt) return;
        action ??= prompt.actionName;
        prompt.actionName = $"{action} {name}";
    }

    protected override void OnStarted() => Object.GetOrAdd<SelvaneNode>().AddLocalProperty("lootable", true);

    protected override void OnDestroyed()
    {
        uiElementItem?.Delete();
        uiElement.Live()?.Object.Destroy();
    }
}

/// <summary>For a child of a drop that has a collider of its own. No played scene has it.</summary>
public sealed class GroundItemDisplayChild : Component, IPointerTarget
{
    public GroundItemDisplay? parent;

    public void OnPointerPressed() => parent.Live()?.OnPointerPressed();
}
