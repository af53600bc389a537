/*
 * Draws the land window and passes its clicks on. The desk keeps the open page and the player's
 * choices, and is told of events, opening, closing and each frame while the window is open. Paint
 * and ReturnMaterials are the way back, called through IClaimWindow. Paint reads the whole state
 * anew and then fills only the page that is open; between paints OnFrame renews nothing but the
 * tax time.
 */
using Qel;

namespace Selvane;

/// <summary>
/// The window for land: what the claim under the player's feet is, and what can be built there. What it does is <see cref="ClaimDesk"/>'s.
/// </summary>
public sealed partial class CanvasWorldBuilder : CanvasWindowBase, ILandDoor, IClaimWindow
{
    public SceneObject claimHead = null!, claimFacts = null!, noClaim = null!;
    public CanvasLabel claimName = null!, claimType = null!, size = null!, status = null!;
    public CanvasLabel taxStatusText = null!, taxInfoText = null!;
    public SceneObject taxStatusTitle = null!, taxInfoTitle = null!;
    public SceneObject buyButton = null!, sellButton = null!, createButton = null!, deleteButton = null!;
    public SceneObject permissionsButton = null!, upgradeButton = null!, taxPayButton = null!;

    public SceneObject objectsPanel = null!, editObjectPanel = null!, constructObjectPanel = null!, createClaimPanel = null!;
    public SceneObject sellClaimPanel = null!, permissionsPanel = null!, upgradePanel = null!;

    // The list of buildings.
    public CanvasBuildObjectsList buildObjectList = null!;
    public CanvasDropDown buildingCategory = null!;
    public SceneObject limitsPanel = null!, limitsGrid = null!;
    public CanvasLimitDisplay limitPrefab = null!;

    // The selected piece.
    public CanvasLabel objectName = null!, editMode = null!, constructObjectName = null!, objectStatus = null!;
    /// <summary>
    /// The number of places is fixed by the layout; PaintNeeds hides those that a piece doesn't
    /// need.
    /// </summary>
    public List<CanvasBuildMaterialSlot> requiredItems = [];

    readonly List<CanvasLimitDisplay> limitsList = [];
    readonly ClaimDesk desk;
    /// <summary>
    /// The Clock.Time at which the tax time is next written.
    /// </summary>
    double nextCount;

    public CanvasWorldBuilder() => desk = new(this);

    /// <summary>Items that can be built begin to be placed. All others are used as ever.</summary>
    public override ItemTaker<CanvasSelvaneActivatable>? TakesItems => new(ItemWork.AsUsual);

    protected override object OpenPage => desk.Page;

    public bool Showing => IsOpen;

    // For the layout's controls.
    public void ShowObjectList() => desk.Turn(ClaimPage.Objects);
    public void ChangeCategory(int choice) => desk.ChangeCategory(choice);
    public void ShowLimits() => desk.ShowLimits();
    public void ShowEditObjectPanel() => desk.ShowEditObjectPanel();
    public void StartSelectObject() => desk.StartSelectObject();
    public void StartMoveItem() => ClaimDesk.StartMoveItem();
    public void ChangeEditMode() => desk.ChangeEditMode();
    public void RemoveItem() => desk.RemoveItem();
    public void SaveObjectChanges() => desk.SaveObjectChanges();
    public void BuildClicked() => WorldBuilder.Instance!.ImproveBuildObject();
    public void ClickPayTax() => ClaimDesk.PayTax();

    void IClaimWindow.ReturnMaterials()
    {
        // Hidden places are asked too. Each gives up its item only if WorldBuilder's
        // itemsPlacedToUpgrade no longer lists it.
        foreach (var slot in requiredItems) slot.ReturnUnlessPlaced();
    }

    /// <summary>
    /// Sets every part from the present state and relies on nothing painted before, so it can
    /// follow any change.
    /// </summary>
    void IClaimWindow.Paint()
    {
        noClaim.Active = ClaimDesk.Claim is null;
        claimHead.Active = claimFacts.Active = ClaimDesk.Claim is not null;
        claimName.Plain = ClaimDesk.Name;
        claimType.Text = ClaimDesk.Type;
        size.Text = ClaimDesk.Size;
        status.Text = ClaimDesk.Status;
        taxInfoTitle.Active = taxInfoText.Object.Active = ClaimDesk.Claim is not null;
        taxInfoText.Text = ClaimDesk.TaxTerms;
        taxStatusTitle.Active = taxStatusText.Object.Active = ClaimDesk.ShowsTaxTime;
        taxStatusText.Text = ClaimDesk.TaxTimeLeft;

        buyButton.Active = ClaimDesk.MayBuy;
        // The button goes while its own form is open.
        createButton.Active = ClaimDesk.MayCreate && desk.Page != ClaimPage.Create;
        taxPayButton.Active = ClaimDesk.MayPayTax;
        sellButton.Active = deleteButton.Active = permissionsButton.Active = upgradeButton.Active = ClaimDesk.IsOwn;

        // The page has one value, so at most one of these panels is active, and turning to
        // ClaimPage.None closes them all.
        objectsPanel.Active = desk.Page == ClaimPage.Objects;
        editObjectPanel.Active = desk.Page == ClaimPage.Edit;
        constructObjectPanel.Active = desk.Page == ClaimPage.Construct;
        createClaimPanel.Active = desk.Page == ClaimPage.Create;
        sellClaimPanel.Active = desk.Page == ClaimPage.Sell;
        permissionsPanel.Active = desk.Page == ClaimPage.Permissions;
        upgradePanel.Active = desk.Page == ClaimPage.Upgrade;
        // What changes behind a closed page is not painted; it shows at the first Paint with that
        // page open.
        if (objectsPanel.Active) PaintObjects();
        if (editObjectPanel.Active) (objectName.Text, editMode.Text) = (ClaimDesk.PieceName, ClaimDesk.WheelMode);
        if (constructObjectPanel.Active) PaintNeeds();
        if (permissionsPanel.Active) permissions.Refresh();
        if (upgradePanel.Active) PaintUpgrade();
    }

    protected override void Listen(Wiring wiring) => desk.Listen(wiring);
    protected override void Shown() => desk.Open();
    protected override void Hidden() => desk.Close();

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!IsOpen) return;
        // Runs in every frame while the window is open, so it stands before the check that lets
        // the rest through once a second.
        desk.Follow();
        if (Clock.Time < nextCount) return;
        nextCount = Clock.Time + 1;
        // The time runs down without any event, so it can't wait for the next Paint.
        taxStatusText.Text = ClaimDesk.TaxTimeLeft;
    }

    void PaintObjects()
    {
        string[] categories = [.. ClaimDesk.Categories.Select(static category => Translations.Say(category.name))];
        // New options would close the list while the player chooses.
        if (!categories.SequenceEqual(buildingCategory.Options)) buildingCategory.Options = categories;
        // Silently, because this is not a choice of the player's and must not come back through
        // ChangeCategory in the middle of painting.
        buildingCategory.SetSilently(desk.ChosenCategory);
        // ChosenCategory is the place in the drop-down, Category the id that the offer is made by;
        // the two are not interchangeable.
        buildObjectList.changeCategory(desk.Category);

        var limits = ClaimDesk.Limits.ToArray();
        // The player's wish alone isn't enough: without any limits the panel stays hidden.
        limitsPanel.Active = desk.ShowsLimits && limits.Length > 0;
        // Has to come before the loop, which reaches the cells by their place. Cells left from a
        // longer list are hidden.
        limitsList.Fit(limitsGrid, limitPrefab, limits.Length);
        foreach (var (place, (count, name)) in limits.Index()) limitsList[place].Display(count, name);
    }

    void PaintNeeds()
    {
        constructObjectName.Text = ClaimDesk.PieceName;
        objectStatus.Text = ClaimDesk.PieceStatus;
        // An array, so that needs can be reached by place. Without a piece it is empty, and all
        // the places are hidden.
        KeyValuePair<int, int>[] needs = [.. ClaimDesk.Piece?.itemReqs ?? []];
        foreach (var (place, slot) in requiredItems.Index())
        {
            slot.Object.Active = place < needs.Length;
            var (item, count) = needs.ElementAtOrDefault(place);
            // Past the end ElementAtOrDefault gives item 0 and count 0, which must not be looked
            // up as an id, hence the second test. With two needs and four places, the last two get
            // null. That matters for hidden places as well: UpdateBuildingSlotData discards what
            // was laid there when the material changes.
            slot.UpdateBuildingSlotData(place < needs.Length ? Inventory.Instance?.GetItemByTemplateID(item) : null, count);
        }
    }
}
