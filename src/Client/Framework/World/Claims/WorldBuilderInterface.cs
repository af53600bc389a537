namespace Selvane;

/// <summary>
/// Turns the pointer into a builder's hand: a piece hangs on it, shows whether it may stand where it is, and is set down by a click.
/// </summary>
[Service]
public sealed partial class WorldBuilderInterface : ListeningComponent
{
    /// <summary>How far the pointer reaches, in metres.</summary>
    const float Reach = 200;

    public bool snap = true;
    /// <summary>The grid of pieces that have none of their own, in metres.</summary>
    public float snapGap = 0.5f;
    /// <summary>By how much a notch of the wheel turns a piece, in degrees, and lifts it, in metres.</summary>
    public float rotationAmount = 90, verticalMovementAmount = 0.5f;
    public MouseWheelBuildMode mouseWheelBuildMode;
    /// <summary>How high a foundation beside another may stand over the ground; in metres.</summary>
    public float baseOverTerrainThreshold = 1;
    public int collisionPlacementLayer, objectSelectLayers;
    /// <summary>The player's gesture while something is set down.</summary>
    public Template? placementCoordEffect;

    SelvaneInventoryItem? itemBeingPlaced;
    SelvaneBuildObjectTemplate? buildTemplate;
    ClaimObject? hoverObject;
    bool wasShift;
    int usedClickIn = -1;

    public static WorldBuilderInterface? Instance { get; private set; }

    /// <summary>A click sets something down or picks a piece; also in the rest of the frame in which it has done so.</summary>
    public static bool TakesClicks => Instance is { } hand
        && (hand.HoldsSomething || hand.usedClickIn == Clock.Frame || Builder?.buildingState == WorldBuildingState.SelectItem);

    static SelvaneInputSystemManager Controls => SelvaneInputSystemManager.Instance;
    static WorldBuilder? Builder => WorldBuilder.Instance;

    /// <summary>The item whose piece hangs on the pointer; null for one that is built from materials.</summary>
    public SelvaneInventoryItem? ItemBeingPlaced() => itemBeingPlaced;

    public void LoadSettings()
    {
        var settings = Resources.Load<WorldBuilderSettings>("Settings/WorldBuilderSettings") ?? new();
        snap = settings.snap;
        snapGap = settings.snapGap;
        rotationAmount = settings.rotationAmount;
        mouseWheelBuildMode = (MouseWheelBuildMode)settings.mouseWheelBuildMode;
        verticalMovementAmount = settings.verticalMovementAmount;
        baseOverTerrainThreshold = settings.baseOverTerrainThreshold;
        collisionPlacementLayer = settings.collisionPlacementLayer;
        objectSelectLayers = settings.objectSelectLayers;
        placementCoordEffect = settings.placementCoordEffect;
    }

    /// <summary>Lets the player pick one of the pieces on the active claim, if it is the player's own.</summary>
    public void StartSelectObject()
    {
        ClearCurrentReticle();
        if (Builder is not { activeClaim.playerOwned: true } builder) return;
        builder.buildingState = WorldBuildingState.SelectItem;
        foreach (var piece in builder.activeClaim.claimObjects.Values) piece.Live()?.ResetHighlight();
    }

    protected override void Listen(Wiring wiring)
    {
        if ((Instance ??= this) != this) return;
        wiring.Event(EVENTS.START_BUILD_CLAIM_OBJECT, news =>
        {
            if (int.TryParse(news.eventArgs[0], out var id)) StartPlaceBuildObject(id);
        });
        wiring.Event(EVENTS.PLACE_CLAIM_OBJECT, news =>
        {
            if (news.eventArgs[0] is { } id) StartPlaceItem(OID.fromString(id));
        });
        wiring.Event(EVENTS.CLAIM_OBJECT_CLICKED, news =>
        {
            if (Builder is { buildingState: WorldBuildingState.SelectItem, activeClaim: { } claim } && int.TryParse(news.eventArgs[0], out var id)
                && claim.claimObjects.GetValueOrDefault(id).Live() is { } piece) StartMove(piece);
        });
        wiring.Event(EVENTS.CLAIM_CHANGED, () =>
        {
            ClearCurrentReticle();
            Builder?.buildingState = WorldBuildingState.None;
        });
        wiring.AtEnd(ClearCurrentReticle);
    }

    protected override void OnStarted()
    {
        if (Instance == this) LoadSettings();
    }

    protected override void OnFrame()
    {
        if (Instance != this || Builder is not { } builder) return;
        var state = builder.buildingState;
        // Whoever has changed the state meanwhile has broken the work off.
        var isBrokenOff = currentReticle.Live() is null || state is not (WorldBuildingState.PlaceItem or WorldBuildingState.MoveItem);
        if (HoldsSomething && isBrokenOff) ClearCurrentReticle();
        if (state != WorldBuildingState.SelectItem) PointAt(null);
        if (builder.activeClaim is not { IsOpenToPlayer: true } claim || SelvaneCursor.Instance is null || SelvaneCursor.PointsAtUI) return;
        if (state == WorldBuildingState.SelectItem) PickPiece(builder, claim);
        else if (HoldsSomething) GuidePiece(builder);
    }

    void PickPiece(WorldBuilder builder, Claim claim)
    {
        var ray = Camera.Main?.ScreenRay(Controls.ScreenPoint);
        if (ray is null || !Physics.Ray(ray.Value, out var hit, layers: objectSelectLayers, triggers: false) || PieceOf(hit.Object) is not { } piece)
        {
            PointAt(null);
            return;
        }
        if (claim.claimObjects.GetValueOrDefault(piece.id) != piece) return;
        PointAt(piece);
        if (!Input.WorldWasClicked) return;
        PointAt(null);
        Router.CountOnce();
        usedClickIn = Clock.Frame;
        builder.SelectedObject = piece;
        piece.Highlight();
    }

    static ClaimObject? PieceOf(SceneObject pointed) => pointed.GetInParents<ClaimObject>() ?? pointed.GetInChildren<ClaimObject>();

    void PointAt(ClaimObject? piece)
    {
        if (piece == hoverObject) return;
        hoverObject.Live()?.ResetHighlight();
        hoverObject = piece;
        piece?.Highlight();
    }
}
