namespace Selvane;

// The piece that hangs on the pointer: a plan of a new one, or one that stands already and is moved.
public sealed partial class WorldBuilderInterface
{
    ClaimObject? currentClaimObject;
    /// <summary>The piece stands on the claim already. Whatever breaks the move off puts it back, where a mere plan is thrown away.</summary>
    bool isMove;
    /// <summary>The parts that have to fit into a place.</summary>
    readonly List<Renderer> meshes = [];
    readonly List<Collider> switchedOff = [];
    SelvaneInputController? stillView;
    float currentVerticalOffset;

    public SceneObject? currentReticle { get; private set; }

    bool HoldsSomething => currentReticle is not null;

    /// <summary>Begins to place something that is built from materials.</summary>
    public void StartPlaceBuildObject(int buildTemplateID) => StartPlace(buildTemplateID, null);

    void StartPlaceItem(OID? itemId)
    {
        if (itemId is null || Inventory.Instance?.GetInventoryItem(itemId) is not { } item) return;
        if (item.EffectsOf("ClaimObject") is [var builds, ..]) StartPlace(builds.Number, item);
    }

    void StartPlace(int templateId, SelvaneInventoryItem? item)
    {
        if (Builder is not { activeClaim: { } claim } builder || builder.GetBuildObjectTemplate(templateId) is not { } template) return;
        if (!claim.IsOpenToPlayer || claim.claimType > 0 && template.validClaimTypes.Count > 0 && !builder.MayStandOn(template, claim))
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say("That object cannot be placed in this Claim"));
            return;
        }
        ClearCurrentReticle();
        if (Resources.Load<Template>(template.gameObject) is not { } model)
        {
            Log.Warning($"There is no template \"{template.gameObject}\" for \"{template.buildObjectName}\". Two resources may not have one name.");
            return;
        }
        buildTemplate = template;
        itemBeingPlaced = item;
        // The last piece would bring its page back, and end the plan as soon as it is out of reach.
        builder.SelectedObject = null;
        builder.buildingState = WorldBuildingState.PlaceItem;
        GetHitLocation();
        Hold(model.Make(hitPoint, Quaternion.Identity), isMove: false);
    }

    /// <summary>Begins to move a piece that stands on the active claim.</summary>
    public void StartMove(ClaimObject piece)
    {
        ClearCurrentReticle();
        Builder?.buildingState = WorldBuildingState.MoveItem;
        Hold(piece.Object, isMove: true);
    }

    void Hold(SceneObject held, bool isMove)
    {
        currentReticle = held;
        this.isMove = isMove;
        currentClaimObject = held.GetInChildren<ClaimObject>(inactive: true) ?? held.Add<ClaimObject>();
        meshes.Clear();
        if (currentClaimObject.placementMeshes.Count > 0) meshes.AddRange(currentClaimObject.placementMeshes);
        else meshes.AddRange(held.GetAllInChildren<MeshRenderer>());
        // Or it would lie in the way of its own pointer.
        foreach (var solid in held.GetAllInChildren<Collider>())
        {
            solid.Enabled = false;
            switchedOff.Add(solid);
        }
        stillView = ClientAPI.GetInputController();
        stillView?.MouseWheelDisabled = true;
    }

    /// <summary>Breaks off what the pointer does. A plan goes; a piece that was being moved returns to its place.</summary>
    public void ClearCurrentReticle()
    {
        var held = currentClaimObject.Live();
        var wasMove = isMove;
        LetGo();
        if (!wasMove) held?.Object.Destroy();
        else held?.ReturnToPlace();
    }

    /// <summary>Lets a piece be that goes away or is replaced.</summary>
    internal void LetGoOf(ClaimObject piece)
    {
        if (piece == currentClaimObject) ClearCurrentReticle();
    }

    void LetGo()
    {
        if (!HoldsSomething) return;
        foreach (var solid in switchedOff) solid.Live()?.Enabled = true;
        switchedOff.Clear();
        meshes.Clear();
        currentClaimObject.Live()?.ResetHighlight();
        currentReticle = null;
        currentClaimObject = null;
        isMove = false;
        itemBeingPlaced = null;
        stillView.Live()?.MouseWheelDisabled = false;
        stillView = null;
    }
}
