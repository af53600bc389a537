/*
 * Shows what the next guild level needs and lets the player give items towards it. ShowResources
 * opens the panel and the bags; from then on TakesItems leads used items to PlaceItem, which
 * reports a refusal or opens the count question. resourceItem and resourceItemCount carry that
 * question until SendResource or CancelResource ends it. RegisterResources must run before the
 * rest, as it finds the elements.
 */
namespace Selvane;

// What the guild gathers for its next level. While it is shown, using an item of the bags offers it.
public sealed partial class UISelvaneGuildPanel
{
    /// <summary>
    /// Displays are sought under the numbers 0 to 19. A layout may have fewer, since those not
    /// found are left out.
    /// </summary>
    const int MostDisplays = 20;

    readonly PieceCount resourceItemCount = new();
    readonly BagsAtHand bags = new();
    UISelvaneItemDisplay[] resourceRequired = [], resourceCollected = [];
    Element resourcePanel = null!, resourceCountPanel = null!;
    UISelvaneItemDisplay resourceItemDisplay = null!;
    UITextField resourceCount = null!;
    Button levelUpButton = null!;
    /// <summary>
    /// The item that the count question is about, or null when none is being asked.
    /// </summary>
    SelvaneInventoryItem? resourceItem;

    static GuildLevelling Levelling => new(Guild);

    public override ItemTaker<UISelvaneActivatable>? TakesItems =>
        resourcePanel.Displayed ? new(ItemWork.Give, PlaceItem) : null;

    public void ShowResources()
    {
        HideRankPopup();
        // Must come before UpdateShowResources, which fills the item displays only while the panel
        // is displayed.
        resourcePanel.Displayed = true;
        bags.Open(this);
        UpdateShowResources();
    }

    public void CloseResources()
    {
        resourcePanel.Displayed = false;
        // The count question must not outlast the panel it belongs to.
        CancelResource();
        bags.Close();
    }

    public void UpdateShowResources()
    {
        var levelling = Levelling;
        level.Text = Guild.Level;
        levelProgress.Low = 0;
        // At least 1, so that the bar keeps a range when nothing is needed: 0 of 0 is drawn as 0
        // of 1.
        levelProgress.High = Math.Max(1, levelling.Needed);
        levelProgress.Value = levelling.Gathered;
        levelUpButton.Enabled = levelling.MayLevelUp;
        // Level, bar and button are kept current even while the panel is closed; the item displays
        // wait until it opens.
        if (!resourcePanel.Displayed) return;
        Fill(resourceRequired, levelling.Required);
        Fill(resourceCollected, levelling.Collected);
    }

    public void PlaceItem(UISelvaneActivatable activatable)
    {
        if (activatable is not { Link: null, item: { } item }) return;
        if (Levelling.Refusal(item) is { } why) SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, why);
        else ShowResourceCountPanel(item);
    }

    public void ShowResourceCountPanel(SelvaneInventoryItem item)
    {
        resourceItem = item;
        resourceItemDisplay.SetItemData(item);
        resourceCountPanel.Need<Label>("resource-name").Plain = SelvaneInventoryItem.Translate(item.name);
        // The count starts anew for each item, with the most that may be given of its template.
        resourceItemCount.Start(Levelling.MostToGive(item.templateId));
        resourceCount.SetSilently("1");
        resourceCountPanel.Displayed = true;
        // The click was in the bags, and another window may lie over the question.
        StayInFront();
    }

    public void ReduceMultipleCount() => Step(-1);
    public void IncreaseMultipleCount() => Step(1);

    /// <summary>Stays open while there is no count.</summary>
    public void SendResource()
    {
        if (resourceItemCount.Value < 1) return;
        // If the request did not go, the question stays open with its count. Without an item
        // nothing is sent and the question just closes.
        if (resourceItem is { } item && !PaidRequests.Went(() => Levelling.Give(item.templateId, resourceItemCount.Value))) return;
        CancelResource();
    }

    public void CancelResource()
    {
        resourceItem = null;
        resourceCountPanel.Displayed = false;
    }

    protected override void CloseLayer()
    {
        // One layer at a time: the first call closes the question, and only the next one reaches
        // the base window.
        if (resourceCountPanel.Displayed) CancelResource();
        else base.CloseLayer();
    }

    public void LevelUpClick() => Guild.LevelUp();

    void RegisterResources(Element window)
    {
        resourcePanel = window.Need("resource-panel");
        resourceCountPanel = window.Need("resource-count-panel");
        resourceRequired = Displays("resource-item-req-");
        resourceCollected = Displays("resource-item-collected-");
        resourceItemDisplay = resourceCountPanel.Need<UISelvaneItemDisplay>("resource-item");
        resourceCount = resourceCountPanel.Need<UITextField>("resource-count");
        levelUpButton = resourcePanel.Need<Button>("level-up-button");

        Wiring.Click(window.Need("resource-button"), ShowResources);
        Wiring.Click(resourcePanel.Need("Window-close-button"), CloseResources);
        Wiring.Click(levelUpButton, LevelUpClick);
        Wiring.Click(resourceCountPanel.Need("resource-count-minus"), ReduceMultipleCount);
        Wiring.Click(resourceCountPanel.Need("resource-count-plus"), IncreaseMultipleCount);
        Wiring.Click(resourceCountPanel.Need("resource-add-button"), SendResource);
        Wiring.Click(resourceCountPanel.Need("resource-cancel-button"), CancelResource);
        Wiring.Return(resourceCount, SendResource);
        // Typing feeds the count and does not rewrite the field. Step goes the other way, from the
        // count to the field.
        Wiring.On<ValueChange<string>>(resourceCount, change => resourceItemCount.Type(change.Value));
        // The panel starts closed. This needs the elements found above, so it stands at the end.
        CloseResources();
    }

    UISelvaneItemDisplay[] Displays(string name) =>
        [.. Enumerable.Range(0, MostDisplays).Select(place => resourcePanel.Find<UISelvaneItemDisplay>($"{name}{place}"))
            .OfType<UISelvaneItemDisplay>()];

    void Step(int by)
    {
        resourceItemCount.Step(by);
        // Read back from the count, so the field shows what the step really led to.
        resourceCount.SetSilently($"{resourceItemCount.Value}");
    }

    static void Fill(UISelvaneItemDisplay[] displays, SelvaneInventoryItem[] items)
    {
        // Goes by displays, not by items: with 20 displays and 3 items, places 3 to 19 are given
        // null, and items beyond the last display are not shown.
        foreach (var (place, display) in displays.Index()) display.SetItemData(items.ElementAtOrDefault(place));
    }
}
