/*
 * Shows the claim underfoot and the pages for building on it, while ClaimDesk holds the state and
 * carries out the deeds. The window wires its controls to the desk in registerUI, and tells it
 * when it opens, closes and passes a frame. The desk answers through IClaimWindow: Paint redraws
 * everything from the desk's present state, and ReturnMaterials empties slots whose items were not
 * accepted. Controls are therefore set from the desk, not from each other.
 */
using Qel;

namespace Selvane;

/// <summary>The window for land, in the framework's documents. What it does is <see cref="ClaimDesk"/>'s.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed partial class UISelvaneWorldBuilder : UISelvaneWindowBase, ILandDoor, IClaimWindow
{
    /// <summary>
    /// The layout numbers its material slots from 1 to this.
    /// </summary>
    const int Slots = 6;
    const long CountEveryMs = 1000;

    /// <summary>The pages' names in the layout.</summary>
    static readonly Dictionary<ClaimPage, string> pages = new()
    {
        [ClaimPage.Objects] = "build-objects-panel", [ClaimPage.Edit] = "edit-object-panel", [ClaimPage.Construct] = "construct-panel",
        [ClaimPage.Create] = "create-panel", [ClaimPage.Sell] = "sell-claim-panel", [ClaimPage.Permissions] = "permissions-panel",
        [ClaimPage.Upgrade] = "upgrade-panel",
    };

    /// <summary>
    /// One desk for the life of the window; page, category and upgrade offer are read from it,
    /// facts about the claim from the type's static members.
    /// </summary>
    readonly ClaimDesk desk;
    readonly List<UISelvaneLimitDisplay> limitsList = [];
    readonly List<UISelvaneBuildMaterialSlot> requiredItems = [];
    UISelvaneBuildObjectsList buildObjectList = null!;

    /// <summary>It stands at the left edge, so that the ground stays in view.</summary>
    public UISelvaneWorldBuilder() : base("framework/land")
    {
        showOnCenter = false;
        desk = new(this);
    }

    public override string MenuBarButton => "toolbar-worldbuilder";
    /// <summary>Items that can be built begin to be placed. All others are used as ever.</summary>
    public override ItemTaker<UISelvaneActivatable>? TakesItems => new(ItemWork.AsUsual);
    public bool Showing => IsVisible;
    bool IClaimWindow.IsOpen => IsVisible;

    public void SaveObjectChanges() => desk.SaveObjectChanges();

    public override void Show()
    {
        base.Show();
        desk.Open();
    }

    public override void Hide()
    {
        // Read before the base hides the window, so that the desk is closed once for each opening
        // and not by a Hide of a closed window.
        var wasOpen = IsVisible;
        base.Hide();
        if (wasOpen) desk.Close();
    }

    void IClaimWindow.ReturnMaterials()
    {
        // Each slot decides for itself, by whether WorldBuilder still lists its item among those
        // placed.
        foreach (var slot in requiredItems) slot.ReturnUnlessPlaced();
    }

    /// <summary>
    /// Safe to repeat, and meant to be complete: each call sets the visibility of every page and
    /// deed anew, so nothing depends on what was painted before. Details are filled only for the
    /// page that is open.
    /// </summary>
    void IClaimWindow.Paint()
    {
        Need<Label>("claim-name").Plain = ClaimDesk.Name;
        Need<Label>("claim-type").Text = ClaimDesk.Type;
        Need<Label>("size").Text = ClaimDesk.Size;
        Need<Label>("status").Text = ClaimDesk.Status;
        Need<Label>("no-claim").Displayed = ClaimDesk.Claim is null;
        foreach (var part in (string[])["claim-head", "claim-facts", "tax-terms"]) Need<Element>(part).Displayed = ClaimDesk.Claim is not null;
        Need<Label>("tax-info").Text = ClaimDesk.TaxTerms;
        Need<Element>("tax-status-title").Displayed = Need<Label>("tax-status").Displayed = ClaimDesk.ShowsTaxTime;
        Need<Label>("tax-status").Text = ClaimDesk.TaxTimeLeft;

        Need<Button>("buy-button").Displayed = ClaimDesk.MayBuy;
        Need<Button>("create-button").Displayed = ClaimDesk.MayCreate && desk.Page != ClaimPage.Create;
        Need<Button>("pay-tax-button").Displayed = ClaimDesk.MayPayTax;
        foreach (var deed in (string[])["sell-button", "delete-button", "permissions-button", "upgrade-button"])
            Need<Button>(deed).Displayed = ClaimDesk.IsOwn;
        // Must follow the buttons above, as it goes by which of its children are displayed; with
        // none, the whole bar disappears.
        Need<Element>("deeds").Displayed = Need<Element>("deeds").Children.Any(static deed => deed.Displayed);

        // ClaimPage.None has no entry in the table, so turning to it hides all the panels.
        foreach (var (page, name) in pages) Need<Element>(name).Displayed = desk.Page == page;
        if (desk.Page == ClaimPage.Objects) PaintObjects();
        if (desk.Page == ClaimPage.Edit)
            (Need<Label>("selected-object-name").Text, Need<Label>("mode").Text) = (ClaimDesk.PieceName, ClaimDesk.WheelMode);
        if (desk.Page == ClaimPage.Construct) PaintNeeds();
        if (desk.Page == ClaimPage.Permissions) Need<ListView>("permissions-list").Items = ClaimDesk.Claim?.permissions ?? [];
        if (desk.Page == ClaimPage.Upgrade) PaintUpgrade();
    }

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        desk.Listen(Wiring);
        buildObjectList = new(Need<ListView>("list-grid"));
        Wiring.Click(Need<Button>("limits-button"), desk.ShowLimits);
        Wiring.Click(Need<Button>("pay-tax-button"), ClaimDesk.PayTax);
        Wiring.On<ValueChange<int>>(Need<UIDropdown>("category-dropdown"), change => desk.ChangeCategory(change.Value));

        Wiring.Click(Need<Button>("select-object-button"), desk.StartSelectObject);
        Wiring.Click(Need<Button>("move-button"), ClaimDesk.StartMoveItem);
        Wiring.Click(Need<Button>("change-mode-button"), desk.ChangeEditMode);
        Wiring.Click(Need<Button>("edit-remove-button"), desk.RemoveItem);
        Wiring.Click(Need<Button>("edit-save-button"), desk.SaveObjectChanges);
        Wiring.Click(Need<Button>("construct-edit-button"), desk.ShowEditObjectPanel);
        Wiring.Click(Need<Button>("construct-cancel-button"), desk.SaveObjectChanges);
        Wiring.Click(Need<Button>("construct-build-button"), () => WorldBuilder.Instance!.ImproveBuildObject());
        Wiring.Click(Need<Button>("construct-remove-button"), desk.RemoveItem);
        // Slots of an earlier registration belong to its layout and must not be painted again.
        requiredItems.Clear();
        // A number that the layout lacks is skipped, so the list may be shorter than six and its
        // indices close up over the gap.
        for (var slot = 1; slot <= Slots; slot++)
            if (window.Need("construct-panel").Find($"build-material-slot-{slot}") is { } place) requiredItems.Add(new(place));

        // Creates the price panels and the upgrade's cost display, without which the claim forms
        // and PaintUpgrade would meet null.
        RegisterClaim();
        Wiring.Every(window, CountEveryMs, () =>
        {
            // The clock alone is rewritten every second; a full Paint is not needed for it.
            if (IsVisible) Need<Label>("tax-status").Text = ClaimDesk.TaxTimeLeft;
        });
        return true;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        // The desk follows the player's doings frame by frame, but only while the window is open.
        if (IsVisible) desk.Follow();
    }

    void PaintObjects()
    {
        var categories = Need<UIDropdown>("category-dropdown");
        string[] names = [.. ClaimDesk.Categories.Select(static category => Translations.Say(category.name))];
        // The choices are replaced only when the translated names differ, so that an ordinary
        // repaint leaves the dropdown alone.
        if (!names.SequenceEqual(categories.Choices)) categories.Options(names);
        // Silent, because a change event would call ChangeCategory in the midst of painting.
        categories.SetSilently(desk.ChosenCategory);
        // The dropdown takes the chosen position, the list the category's id; the desk supplies
        // both.
        buildObjectList.changeCategory(desk.Category);

        var limits = ClaimDesk.Limits.ToArray();
        var grid = Need<Element>("limits-grid");
        // Shown only when the player has asked for the limits and there are some.
        Need<Element>("limits-panel").Displayed = desk.ShowsLimits && limits.Length > 0;
        while (limitsList.Count < limits.Length) limitsList.Add(new(Layout.Need("framework/limit-row").CreateOne(), grid));
        // Rows are added as needed and never removed: after five limits, a claim with three fills
        // rows 0 to 2 and hides 3 and 4.
        foreach (var (place, row) in limitsList.Index())
        {
            if (place < limits.Length) row.Show();
            else row.Hide();
            if (place < limits.Length) row.Display(limits[place].Count, Translations.Say(limits[place].Name));
        }
    }

    void PaintNeeds()
    {
        Need<Label>("construct-object-name").Text = ClaimDesk.PieceName;
        Need<Label>("selected-object-status").Text = ClaimDesk.PieceStatus;
        // Copied to an array, so that needs can be matched to slots by position; without a piece
        // it is empty and every slot is cleared.
        KeyValuePair<int, int>[] needs = [.. ClaimDesk.Piece?.itemReqs ?? []];
        foreach (var (place, slot) in requiredItems.Index())
        {
            // Past the end this yields zeros, which is why the place is compared with the length
            // before the id is used.
            var (item, count) = needs.ElementAtOrDefault(place);
            // A null item hides the slot and gives back a copy that it held. With two needs, slots
            // 0 and 1 are filled and the rest emptied; needs beyond the last slot are not shown.
            slot.UpdateBuildingSlotData(place < needs.Length ? Inventory.Instance?.GetItemByTemplateID(item) : null, count);
        }
    }
}
